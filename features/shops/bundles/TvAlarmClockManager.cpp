/*
 * Decides which alarm clock is offered next, which star goals count as used for bringing one, and
 * what a purchase changes. Entering a home area or reaching a goal leads to CanSpawnAlarm and then
 * to Award, which notes goals in spawnedStarGoals. Bonuses on the board ask GetNextAlarmClock for
 * a clock that is neither bought nor shown. A purchase adds the clock to purchasedAlarmIds, from
 * which the sleep reduction is worked out. These three values are kept with the player's record.
 */
#include "features/shops/bundles/TvAlarmClockManager.h"

#include "engine/scene/Scene.h"
#include "features/shops/bundles/Component_AlarmBonus.h"
#include "features/shops/packs/TimedOffers.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/loot/LootBundle.h"
#include "game/save/records/PlayerRecord.h"

using Manager = TvAlarmClockManager;

// The numbers identify the values in the record, so they must stay as they are for existing saves
// to be read.
static const bool kept[]{
    PlayerShares::Keep(23, "stars that brought alarm clocks", &Manager::spawnedStarGoals),
    PlayerShares::Keep(24, "alarm clocks", &Manager::purchasedAlarmIds),
    PlayerShares::Keep(25, "shorter sleep of dragons", &Manager::totalSleepReduction),
};

// In rising order, which OnEnterHome needs to take the lowest ones by index, and
// GetAwardingStarGoals to prefer them.
static constexpr int starGoals[]{10, 15, 22, 40, 55, 70, 125, 135, 145};
static constexpr int passed = 6;  // of these; see OnEnterHome

template <class List, class Value>
static bool Has(const List& list, const Value& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// ---- the clocks ----

static std::vector<Component_AlarmBonus*> OnBoard() {
    std::vector<Component_AlarmBonus*> all = Scene::FindAll<Component_AlarmBonus>();
    // Bonuses that don't stand on a cell don't count as shown.
    std::erase_if(all, [](Component_AlarmBonus* each) { return !each->isOnCell(); });
    return all;
}
static int CountOnBoard() {
    // A clock still inside an orb counts too, or more could be brought while some wait to be
    // opened. Only the first thing in an orb is looked at.
    int count = int(OnBoard().size());
    for (DrawnObject* orb : DrawnObject::ObjectsOf(CategoryID::LootOrbs))
        count += orb->HasCustomLoot() &&
                 std::any_of(Manager::alarmClocks.begin(), Manager::alarmClocks.end(), [&](auto& clock) {
                     return clock.prefabName == orb->CustomLootBundle().GetPrefabAtIndex(0);
                 });
    return count;
}

template <class Test>
static TvAlarmClock* First(Test test) {
    // The result points into the list itself. Bonuses hold such pointers and are compared by
    // address, so the list must not be rebuilt or moved while they exist.
    auto& all = Manager::alarmClocks;
    auto found = std::find_if(all.begin(), all.end(), test);
    return found == all.end() ? nullptr : &*found;
}
TvAlarmClock* Manager::GetAlarmClockWithId(const std::string& id) {
    return First([&](auto& each) { return each.id == id; });
}
TvAlarmClock* Manager::GetAlarmClockWithStoreId(const std::string& storeId) {
    return First([&](auto& each) { return each.iapId == storeId; });
}
TvAlarmClock* Manager::GetNextAlarmClock() {
    if (alarmClocks.empty()) return nullptr;
    // Two bonuses on the board thus don't get the same clock. Null means that each clock is bought
    // or already shown.
    const auto shown = OnBoard();
    return First([&](const TvAlarmClock& each) {
        return !Has(purchasedAlarmIds, each.id) &&
               std::none_of(shown.begin(), shown.end(), [&](auto* bonus) { return bonus->AlarmClock() == &each; });
    });
}

// ---- stars bring them ----

static int StarCount() {
    const GoalManager::Goals goals = GoalManager::StarGoals();
    return int(std::count_if(goals.begin(), goals.end(), [](const auto& each) { return each->Complete(); }));
}

bool Manager::CanSpawnAlarm() {
    // Needs a clock that isn't bought, a goal that isn't used and fewer than three clocks on the
    // board or in orbs.
    return KessaryAppConfig::ALARM_BONUSES_ENABLED && purchasedAlarmIds.size() < alarmClocks.size() &&
           spawnedStarGoals.size() < std::size(starGoals) && CountOnBoard() < 3;
}

std::vector<int> Manager::GetAwardingStarGoals(int starCount) {
    // With nine clocks, seven bought and one on the board, one is left, so at most one goal is
    // returned even if several were reached. The counts are compared as int because the difference
    // can fall below zero, which then gives none.
    int left = alarmClocks.empty() ? 0 : int(alarmClocks.size()) - CountOnBoard() - int(purchasedAlarmIds.size());
    std::vector<int> awarding;
    for (int goal : starGoals)
        if (goal <= starCount && !Has(spawnedStarGoals, goal) && int(awarding.size()) < std::min(left, 3))
            awarding.push_back(goal);
    return awarding;
}

static void Award() {
    // The goals come as a list of their own, so adding to spawnedStarGoals doesn't disturb the
    // loop. Once noted, a goal isn't returned again.
    for (int goal : Manager::GetAwardingStarGoals(StarCount())) Manager::spawnedStarGoals.push_back(goal);
}
void Manager::OnStarCountUpdated() {
    if (Game::InAHomeArea() && CanSpawnAlarm()) Award();
}
void Manager::OnEnterHome() {
    if (!CanSpawnAlarm()) return;
    int stars = StarCount();
    // The first six goals are noted at once if they were reached, without the limit of three, so
    // Award passes over them. With 130 stars, 10 to 70 are noted here, and only 125 is left for
    // Award to consider.
    for (int i = 0; i < passed; ++i)
        if (starGoals[i] <= stars && !Has(spawnedStarGoals, starGoals[i])) spawnedStarGoals.push_back(starGoals[i]);
    Award();
}
static const bool joined[]{
    Moments::LevelEntered.Join(LevelTurn::AlarmClocks, "alarm clocks",
                               [](Level&) {
                                   if (Game::InAHomeArea()) Manager::OnEnterHome();
                               }),
    Moments::GoalReached.Join("alarm clocks",
                              [](Goal& goal, float) {
                                  // Fog goals don't count towards the stars, so they need no
                                  // check.
                                  if (!goal.IsFogGoal()) Manager::OnStarCountUpdated();
                              }),
};

// ---- buying ----

void Manager::OnPurchaseAlarm(const std::string& alarmStoreId) {
    const TvAlarmClock* clock = GetAlarmClockWithStoreId(alarmStoreId);
    if (!clock) return;
    // A clock that is bought again is not listed twice.
    if (!Has(purchasedAlarmIds, clock->id)) purchasedAlarmIds.push_back(clock->id);
    // Worked out from the number of clocks instead of added up, so a repeated purchase can't raise
    // it: three clocks give 45.
    totalSleepReduction = int(purchasedAlarmIds.size()) * 15;
    // The clock is no longer on offer, so each bonus that shows it leaves the board.
    for (Component_AlarmBonus* each : OnBoard())
        if (each->AlarmClock() == clock) each->Get<DrawnObject>()->DestroyDrawnObject();
    Modal_TimedBonus::Event_PurchaseSuccess(*clock);
}
// Only packs whose store id belongs to a known clock are accepted.
static const bool sold = PaidGoods::Join(
    "alarm_bonus_*", [](const Order& order) { Manager::OnPurchaseAlarm(order.pack); },
    [](const std::string& pack) { return Manager::GetAlarmClockWithStoreId(pack) != nullptr; });
