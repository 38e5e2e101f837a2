/*
 * Lives through stretches of play and prints what they brought. Play, BreakOff and Visit make the
 * frames coarse, call Live for a stretch and put the short frame back at the end. Live goes down
 * the list of habits again and again, and Count books what changed in the currencies under what he
 * did in between. Tell prints the sums since its last line and empties them, while TellAll prints
 * what was kept since the beginning. The lists and numbers in Habits belong to the whole program,
 * so two players at once would mix theirs.
 */
#include "tests/drive/LivingPlayer.h"

#include <fmt/format.h>

#include <array>
#include <ranges>

#include "engine/host/Clock.h"
#include "engine/text/Date.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/missions/MissionManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Spectator.h"
#include "game/devtools/CheatManager.h"
#include "game/economy/IslandLevels.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "tests/drive/Habits.h"
#include "tests/drive/Player.h"
#include "tests/drive/Shared.h"

static constexpr double coarse = 0.25;  // seconds in a frame
// What he tells in full; of all else he tells how much he has.
static constexpr std::pair<const char*, const char*> currencies[]{
    {"coins", "Emblems"}, {"energy", "Energy"}, {"pinwheels", "Winnower"}, {"gems", "Premium"}};

// Missions also where they come again.
static int missionsDone = 0, fogsCleared = 0;
static const bool counts = Moments::Done.Join("living player", [](const Deed& deed) {
    missionsDone += deed.id == DeedID::FinishMission;
    fogsCleared += deed.id == DeedID::ClearFog;
});

// Books the change since the last call under what he did in between. The first call finds no flows
// and only notes the amounts, so it has to come before he does anything. With 100 last time and
// 130 now, 30 goes to flow.in and to from[doing]; with 80 now, -20 goes to flow.out, which so
// stays at 0 or below.
void LivingPlayer::Count(const std::string& doing) {
    std::map<std::string, int64_t> now = Spectator::Currencies();
    const bool isFirst = flows.empty();
    for (const auto& [currency, flow] : flows) now.try_emplace(currency, 0);
    for (auto [currency, amount] : now) {
        Flow& flow = flows[currency];
        const int64_t change = isFirst ? 0 : amount - flow.last;
        flow.last = amount;
        (change > 0 ? flow.in : flow.out) += change;
        if (change) flow.from[doing] += change;
    }
    if (!Game::CurrentLevel()) return;  // on the world map
    risen.try_emplace(Game::CurrentLevel()->curLevel, played / 60);
    if (!Game::CurrentLevel()->IsOceanLevel()) return;
    for (RarityID rarity : {RarityID::Uncommon, RarityID::Rare, RarityID::Epic})
        for (const MatchObjectDefinition* fish : PetBagUtil::GetMaxLevelFishs(rarity))
            if (AtlasRedUtils::IsItemDiscoverd(fish)) grown.try_emplace(fish->Name(), played / 60);
}

// The end of another island may have sent him home.
void LivingPlayer::GoBack() {
    // The first call makes the island he is on his home; later ones bring him back to it. When
    // loading takes over 30 seconds it returns all the same, and Live tries again in its next
    // turn.
    if (island.empty()) island = Spectator::Level();
    if (Spectator::Level() == island) return;
    Game::Instance()->LoadLevel(island);
    Player::WaitFor([&] { return Spectator::Level() == island; }, 30);
}

// Since he told last, which may be some visits ago.
static int TimesWithoutEnergy() {
    // Looked up with find, for [] would put in an entry with 0 that Tell prints as something he
    // went without.
    auto found = Habits::missing.find("energy");
    return found == Habits::missing.end() ? 0 : found->second;
}

// With his finger.
static bool ObeysGuide() {
    // The guide is told before it is obeyed, while it still shows. The gestures need the short
    // frame: in coarse ones a tap of 0.05 seconds would last for two frames, half a second.
    Player::TellNews();
    Player::step = Player::shortStep;
    const bool hasObeyed = Player::ObeyGuide();
    Player::step = coarse;
    return hasObeyed;
}

// One visit. In each turn he obeys a guide or follows at most one habit, the first in the list
// that is due and finds something to do; then its time passes and Count books the result. What
// came in while he was away is booked before the loop, so that no habit gets the credit.
void LivingPlayer::Live(double seconds) {
    GoBack();
    Player::Wait(1);  // until the energy is there that came meanwhile
    Count("comes back");
    const double start = Clock::GameTime(), before = played;
    double lastDeed = start;
    // Below 0 it means that the energy lasted. Habits::missing may still hold counts of earlier
    // visits, so running out shows as a rise above without.
    minutesWithEnergy = -1;
    const int without = TimesWithoutEnergy();
    size_t panels = Habits::panels.size();
    for (double now = start; now - start < seconds; now = Clock::GameTime()) {
        played = before + now - start;
        if (Spectator::Level() != island) GoBack();
        // The turn ends here without Count, so what the guide brought is booked under whatever he
        // does next, and its time is neither idle nor in spent.
        if (!CheatManager::JumpGuide && ObeysGuide()) continue;
        const Habit* chosen = nullptr;
        for (const Habit& each : habits) {
            if (now < again[each.name]) continue;
            // The pause begins when he tries, whether or not there is something to do: with a
            // pause of 30, a try at second 100 puts the next at 130.
            again[each.name] = now + each.pause;
            if (!each.act()) continue;
            chosen = &each;
            break;
        }
        if (now - start < 60 && Habits::panels.size() > panels) asHeCame += " " + Habits::panels.back();
        panels = Habits::panels.size();
        // The last habit is cut off at the end of the visit: one of 10 seconds, begun 4 before the
        // end, waits for 4. Wait lets at least a frame pass, so the loop moves on even when
        // nothing is left.
        Player::Wait(std::min(chosen ? chosen->seconds : 1, start + seconds - Clock::GameTime()));
        const char* doing = chosen ? chosen->name : "waits";
        Count(doing);
        spent[doing] += Clock::GameTime() - now;
        if (chosen)
            lastDeed = Clock::GameTime();
        else {
            idle += Clock::GameTime() - now;
            longestIdle = std::max(longestIdle, Clock::GameTime() - lastDeed);
        }
        if (minutesWithEnergy < 0 && TimesWithoutEnergy() > without) minutesWithEnergy = (now - start) / 60;
    }
    played = before + Clock::GameTime() - start;
    GoBack();
}
// Who quits in the middle of a merge finds a thing in an orb.
static void ComeToRest() { Player::WaitFor(Spectator::IsBoardAtRest, 3); }

// ---- what he tells ----

// When he got which mission. The game may have been started anew since.
struct KnownMission {
    int id;
    double since;
};
static auto& known = Shared<std::array<KnownMission, 64>>();

// The mission that he has had for the longest time.
static std::string Oldest() {
    // since holds what was noted at the last call, now what is active today. A mission that is
    // gone isn't carried over, so if it comes again its days begin anew.
    std::map<int, double> since, now;
    for (const KnownMission& each : known)
        if (each.id) since[each.id] = each.since;
    const double today = double(Date::Now().ToUnixSeconds());
    const ActiveMission* oldest = nullptr;
    for (const MissionRef& each : MissionManager::Instance()->Active()) {
        if (each->missionData->isWaterDrop) continue;
        double& first = now[each->missionData->MissionId];
        first = since.try_emplace(each->missionData->MissionId, today).first->second;
        if (!oldest || first < now[oldest->missionData->MissionId]) oldest = each.get();
    }
    // Emptied first, so that places beyond the present missions hold id 0, which the loop above
    // skips. take stops the copy at the size of the array; with more missions those with the
    // highest ids are left out, as now is sorted by id.
    known = {};
    std::ranges::transform(now | std::views::take(known.size()), known.begin(), [](auto& each) {
        return KnownMission{each.first, each.second};
    });
    if (!oldest) return "no mission";
    const MissionRow& row = *oldest->missionData;
    return fmt::format("mission {} {} for {:.0f} days", row.MissionId, row.prefabName,
                       (today - now[row.MissionId]) / 86400);
}

static std::string Joined(const std::string& list, const std::string& next) {
    return list.empty() || next.empty() ? list + next : list + ", " + next;
}

// Of the island, since it was level 1.
static int Experience() {
    // curExp is only what was gained within the present level. On level 3 with 40 the sum is 40
    // plus what levels 1 and 2 asked for.
    const Level& island = *Game::CurrentLevel();
    int sum = island.curExp;
    for (int level = 1; level < island.curLevel; ++level)
        sum += IslandLevels::GetExpData(island.ID, level)->NextNeedExp;
    return sum;
}

// There must be a current level, for it is asked without a test. merges and missions are totals
// that run on, so the last ones are remembered and the difference is told: 150 merges after 120
// give 30.
void LivingPlayer::Tell(const std::string& when) {
    std::string line = fmt::format("{} level {} ({} experience)", when, Game::CurrentLevel()->curLevel, Experience());
    for (auto [name, currency] : currencies) {
        const Flow& flow = flows[currency];
        line += fmt::format("  {} {:+} {:+} = {}", name, flow.in, flow.out, flow.last);
    }
    if (minutesWithEnergy >= 0) line += fmt::format(" (lasted {:.0f} min)", minutesWithEnergy);
    const int mergesNow = Spectator::LevelProgress().merges, missionsNow = missionsDone;
    line += fmt::format("  {} merges, {} missions, {} dishes, {} fogs", mergesNow - merges, missionsNow - missions,
                        std::exchange(Habits::dishes, 0), std::exchange(fogsCleared, 0));
    merges = mergesNow;
    missions = missionsNow;
    if (idle > 0) line += fmt::format("  idle {:.0f}s, at most {:.0f}s", idle, longestIdle);
    idle = longestIdle = 0;

    std::string has, waiting, without;
    for (auto& [currency, flow] : flows) {
        if (flow.last > 0 &&
            std::ranges::count(currencies, currency, &std::pair<const char*, const char*>::second) == 0)
            has = Joined(has, fmt::format("{} {}", flow.last, currency));
        flow.in = flow.out = 0;
    }
    for (auto tells : waits) waiting = Joined(waiting, tells());
    for (const auto& [what, times] : std::exchange(Habits::missing, {}))
        without = Joined(without, fmt::format("{} {} times", what, times));
    if (Game::InAHomeArea()) {
        waiting = Joined(waiting, Oldest());
        line += fmt::format("  {} people, {} houses", DrawnObject::ObjectsOf(CategoryID::RoleEnd).size(),
                            DrawnObject::ObjectsOf(CategoryID::CompleteBuild).size());
    }
    if (!has.empty()) line += "  has: " + has;
    if (!waiting.empty()) line += "  waits: " + waiting;
    if (!without.empty()) line += "  missing: " + without;
    std::map<std::string, int> panels;
    for (const std::string& each : Habits::panels) ++panels[each];
    std::string opened;
    for (const auto& [name, times] : panels) opened = Joined(opened, fmt::format("{} {}", times, name));
    line += fmt::format("  panels by themselves: {} ({} as he came:{}; {})", Habits::panels.size(),
                        std::ranges::count(asHeCame, ' '), asHeCame, opened);
    asHeCame.clear();
    Habits::panels.clear();
    std::puts(line.c_str());
    std::fflush(stdout);
}

// reached keeps what earlier visits told, so a thing is printed at the first visit that has it,
// and a visit without news prints no line.
void LivingPlayer::TellReached(int visit) {
    std::string line;
    for (const std::string& each : Habits::Reached())
        if (reached.insert(each).second) line = Joined(line, each);
    if (!line.empty()) std::puts(fmt::format("visit {}: {}", visit, line).c_str());
}

void LivingPlayer::TellAll() const {
    std::string levels = "levels by minute:";
    for (auto [level, minute] : risen) levels += fmt::format(" {} {:.0f}", level, minute);
    std::puts(levels.c_str());
    std::string fish;
    for (const auto& [name, minute] : grown) fish = Joined(fish, fmt::format("{} {:.0f}", name, minute));
    if (!fish.empty()) std::puts(("grown by minute: " + fish).c_str());
    for (const auto& [name, flow] : flows) {
        std::string list;
        for (const auto& [doing, change] : flow.from) list = Joined(list, fmt::format("{} {:+}", doing, change));
        std::puts(fmt::format("{}: {}", name, list).c_str());
    }
    std::string minutes;
    for (const auto& [doing, seconds] : spent) minutes = Joined(minutes, fmt::format("{} {:.0f}", doing, seconds / 60));
    std::puts(("minutes: " + minutes).c_str());
    std::fflush(stdout);
}

void LivingPlayer::Play(int hours) {
    Player::step = coarse;
    Count("begins");
    for (int hour = 1; hour <= hours; ++hour) {
        Live(3600);
        ComeToRest();
        Tell(fmt::format("hour {}", hour));
    }
    TellAll();
    Player::step = Player::shortStep;
}

void LivingPlayer::BreakOff(double seconds) {
    Player::step = coarse;
    Live(seconds);
    // A merge that isn't done is undone.
    auto isMerging = [](DrawnObject* each) { return each->State() == MatchStateID::Matching; };
    Player::WaitFor([&] { return std::ranges::none_of(DrawnObject::GetAllDrawnObjects(), isMerging); }, 3);
    Player::step = Player::shortStep;
}

// In even steps over nine hours. The energy that came back meanwhile counts as his.
void LivingPlayer::Visit(int perDay, double minutes, int days) {
    // Three visits of 20 minutes begin 32400 / 2 = 16200 seconds apart, so 16200 - 1200 = 15000
    // lie between two, and the night takes 86400 - 1200 - 32400 = 52800. With the 3 times 1200
    // seconds of play that makes a day. A single visit has nothing between.
    constexpr double day = 24 * 3600, waking = 9 * 3600;
    const double visit = minutes * 60, between = perDay > 1 ? waking / (perDay - 1) - visit : 0;
    Player::step = coarse;
    Count("begins");
    for (int date = 1; date <= days; ++date) {
        for (int i = 0; i < perDay; ++i) {
            if (i > 0) Clock::Drive(between);
            Live(visit);
            ComeToRest();
            if (!Game::InAHomeArea()) TellReached((date - 1) * perDay + i + 1);
        }
        Tell(fmt::format("day {}", date));
        Clock::Drive(day - visit - (perDay > 1 ? waking : 0));
        Player::Wait(1);  // so that the night's energy is there when he quits
    }
    TellAll();
    Player::step = Player::shortStep;
}
