/*
 * Runs a trade from the choice of a quest to its reward, with its whole state in the saved record
 * quest. ChooseNewQuest draws a row of the table and writes everything the trade needs into that
 * record, rewards included. CollectItems then destroys things on the board and raises the
 * collected count, and CompleteQuest leaves the rucksacks by the ship and ends the quest. The
 * ship's component watches HasQuest, so it shows and hides itself without being called from here.
 */
#include "features/tasks/DailyQuestManager.h"

#include <limits>

#include "engine/tween/After.h"
#include "engine/tween/Tweens.h"
#include "features/activities/live/TvEventDefinition.h"
#include "features/rewards/eggs/TvEggBankManager.h"
#include "features/tasks/Component_DailyQuest_Ship.h"
#include "features/tasks/Modal_DailyQuest.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/LevelData.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/records/ObjectRecord.h"
#include "game/save/records/PlayerRecord.h"

// ---- saving ----

SAVE_FIELDS(SaveData_DailyQuest, Constant{-1, 1}, Key(0, &R::numOfTimesPlayerEnteredCamp),
            Key(1, &R::numOfQuestsCompleted), Key(2, &R::isEnabled), Key(3, &R::hasFeature),
            Key(4, &R::playerHasLookedAtQuest), Key(5, &R::lastRefreshTime), Key(6, &R::previousQuestId),
            Key(7, &R::hasActiveQuest), Key(8, &R::questId).While(&R::hasActiveQuest),
            Key(9, &R::questTextKey).While(&R::hasActiveQuest), Key(10, &R::requestedItemId).While(&R::hasActiveQuest),
            Key(11, &R::requestedItemCount).While(&R::hasActiveQuest),
            Key(12, &R::collectedItemCount).While(&R::hasActiveQuest),
            Key(13, &R::rewardedItemId).While(&R::hasActiveQuest),
            Key(14, &R::rewardItemCount).While(&R::hasActiveQuest), Key(15, &R::bonusChance).While(&R::hasActiveQuest),
            Key(16, &R::bonusItemId).While(&R::hasActiveQuest), Key(17, &R::bonusItemCount).While(&R::hasActiveQuest))

void DailyQuestManager::Restore(const SaveData_DailyQuest& saved) {
    quest = saved;
    // The configuration decides this and not the save, so a change of it also reaches players who
    // have a save already.
    quest.hasFeature = KessaryAppConfig::DAILY_QUEST_ENABLED;
    // An unset time becomes the one value that ShouldRefresh recognises as never chosen.
    if (!quest.lastRefreshTime) quest.lastRefreshTime = SyncTime::Greenwich0().ToFileTimeUtc();
}
static const bool kept = PlayerShares::Keep<SaveData_DailyQuest>(
    20, "daily quest", [] { return DailyQuestManager::quest; }, DailyQuestManager::Restore);

// ---- choosing ----

DailyQuestData::DailyQuestData(const ExcelRow& row)
    : questId(row["Quest ID"]),
      levelRange(std::optional<RangeI>(row["Level Range"]).value_or(RangeI{0, 0})),
      weight(row["Weight"]),
      requestedItemId(row["Requested Item ID"]),
      requestItemCount(std::optional<RangeI>(row["Requested Amount Range"]).value_or(RangeI{1, 1})),
      rewardLootTable(std::string(row["Reward 1 ID"])),
      rewardItemCount(row["Reward 1 Amount"]),
      bonusChance(row["Bonus Chance"]),
      bonusLootTable(std::string(row["Bonus Reward ID"])),
      bonusItemCount(row["Bonus Reward Amount"]) {}

// The table is read at the first call and kept. Pools hold bare pointers to these rows, so nothing
// may be removed from here.
static const std::vector<std::unique_ptr<const DailyQuestData>>& AllData() {
    static std::vector<std::unique_ptr<const DailyQuestData>> rows;
    if (rows.empty())
        for (const ExcelRow& row : ExcelTextDatabase({"_Data_DailyQuests"}).Rows)
            rows.push_back(std::make_unique<const DailyQuestData>(row));
    return rows;
}

bool DailyQuestManager::CanEnable() {
    if (KessaryAppConfig::TOBBEL_ENABLED() && !WorldMapManager::IsMirenRescued()) return false;
    // The first visit isn't enough; the count has to be 2 or more.
    return quest.numOfTimesPlayerEnteredCamp > 1 && quest.hasFeature;
}

// Rows without weight come only when all are.
const DailyQuestData* DailyQuestManager::GetRandomQuest(const std::vector<const DailyQuestData*>& pool) {
    int total = 0;
    for (const DailyQuestData* each : pool) total += each->weight;
    if (total < 1) return Globals::RandomElement(pool);
    // The draw walks through the weights. With weights 2 and 3 it lies between 0 and 4: a 3 isn't
    // below 2, so it becomes 1, which is below 3, and the second row is taken. So the rows come up
    // 2 and 3 times out of 5.
    int draw = Globals::RandomInt(0, total - 1);
    for (const DailyQuestData* each : pool) {
        if (draw < each->weight) return each;
        draw -= each->weight;
    }
    return nullptr;
}

void DailyQuestManager::ChooseNewQuest() {
    // An unfinished quest that is replaced counts as the previous one too, and has to be noted
    // before questId is overwritten.
    if (quest.hasActiveQuest) quest.previousQuestId = quest.questId;
    int won = LevelDataManager::GetNumLevelsWon();
    std::vector<const DailyQuestData*> pool;
    for (const auto& each : AllData())
        if (each->levelRange.Contains(won)) pool.push_back(each.get());
    // The same quest doesn't come twice in a row, unless it is the only one that fits the number
    // of levels won.
    if (pool.size() > 1) std::erase_if(pool, [](auto* each) { return each->questId == quest.previousQuestId; });
    // When no row fits, the first of the table stands in, so a player beyond all the ranges still
    // gets a quest.
    if (pool.empty() && !AllData().empty()) pool = {AllData().front().get()};
    const DailyQuestData* row = GetRandomQuest(pool);
    // Nothing has been changed up to here but previousQuestId, so a running quest goes on if no
    // row was found.
    if (!row) return;

    // The loot is drawn now and kept by its id, so the reward is settled when the quest is chosen
    // and not when it is completed. A row without a table leaves the id empty.
    auto oneOf = [](const LootTableRef& table) {
        return table ? Globals::RandomElement(table.Get()->GetAllLoots()) : std::string();
    };
    quest.hasActiveQuest = true;
    quest.questId = row->questId;
    // The number is padded to two digits, from 01 to 10, as in Daily_Quest_Giver_Intro_07.
    quest.questTextKey = fmt::format("Daily_Quest_Giver_Intro_{:02}", Globals::RandomInt(1, 10));
    quest.requestedItemId = row->requestedItemId;
    quest.requestedItemCount = row->requestItemCount.Random();
    quest.collectedItemCount = 0;
    quest.rewardedItemId = oneOf(row->rewardLootTable);
    quest.rewardItemCount = row->rewardItemCount;
    // The table holds a share and the record a percentage: 0.25 becomes 25.
    quest.bonusChance = row->bonusChance * 100;
    quest.bonusItemId = oneOf(row->bonusLootTable);
    quest.bonusItemCount = row->bonusItemCount;
    quest.lastRefreshTime = TvDate::UtcNow().ToFileTimeUtc();
    // This brings the indicator on the ship back and hides its progress until the player has
    // opened the new quest.
    quest.playerHasLookedAtQuest = false;
}

Date DailyQuestManager::GetNextRefreshTime() {
    return Date::FromFileTimeUtc(quest.lastRefreshTime).AddHours(KessaryAppConfig::MIREN_REFRESH_TIME);
}
bool DailyQuestManager::ShouldRefresh() {
    bool isNever = quest.lastRefreshTime == SyncTime::Greenwich0().ToFileTimeUtc();
    return isNever || TvDate::UtcNow() > GetNextRefreshTime();
}
// A clock that was set back makes nobody wait for years.
TimeSpan DailyQuestManager::GetTimeRemaining() {
    if (TvDate::UtcNow() > Date::FromFileTimeUtc(quest.lastRefreshTime)) return GetNextRefreshTime() - TvDate::UtcNow();
    return TimeSpan{std::numeric_limits<int64_t>::min()};
}
std::string DailyQuestManager::GetTimeRemainingFormatted() {
    return TvEventDefinition::FormatTimeSpan(GetTimeRemaining());
}

// ---- the present one ----

static std::vector<DrawnObject*> Requested() {
    const MatchObjectDefinition* kind = DailyQuestManager::GetRequestedItemDefinition();
    // DrawnObject::List is a type, so an unknown kind gives an empty list and not everything on
    // the board. The result is a copy, which lets CollectItems destroy things while it goes
    // through them.
    std::vector<DrawnObject*> things = kind ? DrawnObject::ObjectsOf(kind) : DrawnObject::List();
    std::erase_if(things, [](DrawnObject* each) { return each->Dead(); });
    return things;
}
int DailyQuestManager::GetCountOfRequestedItemAvailableInCamp() {
    // With 5 on the board and 3 still needed this is 3. The inner max matters because std::clamp
    // must not get an upper bound below the lower one, as it would if more had been collected than
    // requested.
    return std::clamp(int(Requested().size()), 0, std::max(GetRemainingItemCount(), 0));
}
int DailyQuestManager::GetBonusChance() { return int(std::lround(quest.bonusChance)); }
const MatchObjectDefinition* DailyQuestManager::GetRequestedItemDefinition() {
    return MatchObjectDefinition::Find(quest.requestedItemId);
}
const MatchObjectDefinition* DailyQuestManager::GetRewardItemDefinition() {
    return MatchObjectDefinition::Find(quest.rewardedItemId);
}

// ---- the ship ----

static constexpr const char* ship = "Miren_Ship";

DrawnObject* DailyQuestManager::GetShip() {
    const DrawnObject::List& ships = DrawnObject::ObjectsOf(MatchObjectDefinition::Find(ship));
    // The ship's component compares itself with this one to decide which ship stays, so both have
    // to go by the same order.
    return ships.empty() ? nullptr : ships.front();
}
void DailyQuestManager::SpawnShip() {
    constexpr Vec3 k_MirenSpawnPoint{5.6f, 5.9f, 0};
    DrawnObject* made = DrawnObject::Create(ship);
    if (!made) return;
    made->Root()->SetPosition(k_MirenSpawnPoint);
    made->Get<Component_DailyQuest_Ship>()->SpawnAnimation();
}
void DailyQuestManager::OnTap() { Modal_DailyQuest::Show(); }
static const bool answersTaps =
    CustomCalls::AddTap("CustomCall_OnTapMirenShip", [](Component_OnTapBehavior&) { DailyQuestManager::OnTap(); });

// ---- the trade ----

// What is handed over is gone and counted at once, so that nothing is taken twice or lost; a copy of it flies.
void DailyQuestManager::CollectItems() {
    DrawnObject* to = GetShip();
    int count = GetCountOfRequestedItemAvailableInCamp();
    if (!to || !HasQuest() || count < 1) return;
    std::vector<DrawnObject*> things = Requested();
    // The count is never above the number of things, so this only shortens the list and adds no
    // null pointers.
    things.resize(size_t(count));
    for (DrawnObject* each : things) {
        // The copy has to be made and placed while the thing still has a position to read. If
        // there is no copy, the thing is handed over all the same, just without a flight.
        if (DrawnObject* copy = DrawnObject::CreateIcon_ForInWorld(quest.requestedItemId)) {
            copy->Object().SetPosition(each->DrawnObjectPosition());
            Tweens::MoveTo(copy->Object(), to->DrawnObjectPosition(), 1)
                .InWorld()
                .Ease(Ease::InOutCubic)
                .OnEnd(copy, [copy] { copy->DestroyDrawnObject_UI_Icon(); });
        }
        each->DestroyDrawnObject(DeathReasonID::SoldOrTrashed);
        ++quest.collectedItemCount;
    }
}

void DailyQuestManager::CollectAvailableItemsFromCamp() {
    if (!Modal_DailyQuest::Hide()) return CollectItems();
    // The dialog gets a moment to go away before the things fly. The board may change in that
    // time, which is why CollectItems looks up the ship, the quest and the count itself.
    After(GetShip(), 0.5f, CollectItems);
}

// Puts count things of one kind into a sack that goes from the ship to a free cell. If the ship,
// the kind or the sack is missing, nothing is left.
static void LeaveRucksack(const char* name, const std::string& thing, int count) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(thing);
    DrawnObject* from = DailyQuestManager::GetShip();
    DrawnObject* sack =
        from && kind ? DrawnObject::CreateAtPointAndSwoopToFreeCell(name, from->DrawnObjectPosition2D()) : nullptr;
    if (!sack) return;
    // Whatever the bundle held before goes, so that the sack has just what the quest promised.
    sack->CustomLootBundle().Clear();
    for (int i = 0; i < count; ++i) sack->CustomLootBundle().AddLoot(DrawnObject::Create_SaveData(*kind));
}

void DailyQuestManager::CompleteQuest() {
    Modal_DailyQuest::Hide();
    // Whether enough was collected isn't asked here; the caller has to look at IsCompleted first.
    if (!HasQuest() || !GetShip()) return;  // a second tap
    LeaveRucksack("QuestGiver_Rucksack", quest.rewardedItemId, quest.rewardItemCount);
    // The draw is one of 100 numbers from 0 to 99. A chance of 25 beats 0 to 24, so it wins 25
    // times in 100; 100 always wins and 0 never does.
    if (quest.bonusChance > float(Globals::RandomInt(0, 99)))
        LeaveRucksack("QuestGiver_Rucksack_Bonus", quest.bonusItemId, quest.bonusItemCount);
    if (TvEggBankManager::IsFeatureActive())
        for (const std::string& egg : TvEggBankItemDropManager::TrySpawnEggBankItems(TvEggBankItemDropEvent::Miren))
            DrawnObject::CreateAtPointAndSwoopToFreeCell(egg, GetShip()->DrawnObjectPosition2D());
    ++quest.numOfQuestsCompleted;
    quest.previousQuestId = quest.questId;
    // The ship notices this in its next EachFrame, hides and removes its popup. It stays on the
    // board as an object, so GetShip still finds it.
    quest.hasActiveQuest = false;
}
