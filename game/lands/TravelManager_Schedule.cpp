// Which island comes when, and what becomes of its save.
#include <cmath>

#include "game/assets/ABMgr.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"

using enum LandType;
using Island = TravelManager::Island;
using Offers = TravelManager::Offers;

// ---- what there is ----

Offers Offers::Present() {
    Offers offers;
    // The game's own islands come without dates; IsDue sets their start. The order matters, as
    // Begin takes the first offer that fits.
    for (auto [id, level] : LevelDataManager::GetSpecialActivityLevels()) offers.push_back({SpecialActvityLand, id});
    for (auto [id, level] : LevelDataManager::GetActivityLevels()) offers.push_back({CurrentActivityLand, id});
    // An empty list means that nothing is known, not that the downloaded islands are gone.
    // CheckRefresh treats the two differently.
    offers.hasList = !ABMgr::Inst()->List().empty();
    for (const QGameResItem& item : ABMgr::Inst()->List()) {
        std::string name = item.GroupName();
        if (name[0] != 'A') continue;
        const IABGroup* group = ABMgr::Inst()->GetABGroup(name);
        // The number after the A makes the level, so A12 gives the tag followed by 12. Dates of a
        // group that is present go before those of the list; without the group the offer isn't
        // here, and Begin passes over it.
        offers.push_back({item.ResourceId == QGameResItem::ChainFamily   ? ActivityLand_Chain
                          : item.ResourceId == QGameResItem::MagicFamily ? ActivityLand_Magic
                                                                         : ActivityLand_Server,
                          ConstUtils::Level_Activity_Tag + std::to_string(std::atoi(name.c_str() + 1)),
                          group ? group->StartTime : item.StartTime, group ? group->LimitEndTime : item.LimitEndTime,
                          group != nullptr});
    }
    return offers;
}

// ---- a stay ----

static constexpr int openDays = 4;

// None was ever set; in some time zones that is still 1969.
static bool IsNever(Date date) { return date.Year() < 1971; }

// The latest at which a stay that is chosen now can begin: today, or on Thursday of this week at 8.
static Date LatestStart(const Land& land) {
    Date today = TvDate::Now().Midnight();
    if (land.type != CurrentActivityLand) return today;
    int day = int(today.DayOfWeek());
    // Sunday is 0 and belongs to the week that ends with it: it goes back 3 days, Monday goes 3
    // days ahead, and Saturday goes back 2.
    return today.AddDays(day == 0 ? -3 : 4 - day).AddHours(8);
}

static bool IsUsed(const Island& island, const std::string& level) {
    return std::ranges::find(island.used, level) != island.used.end();
}

static void End(const Land& land, int stay) {
    Island &island = TravelManager::On(land.type), &past = TravelManager::On(land.past);
    DebugTool::Log("{0}时间活动结束", island.level);
    // Only lands with a period of their own use up their levels; the publisher may bring one back
    // under new dates.
    if (land.every && !IsUsed(island, island.level)) island.used.push_back(island.level);
    // Emptying the level makes room for Begin. The start stays, because IsDue counts the next
    // period from it.
    past.level = std::exchange(island.level, "");
    past.start = island.start;
    // Counts from now, not from the planned end, so SettledAt has to weigh it against the start of
    // the next one.
    past.end = TvDate::Now().AddSeconds(stay);
}

// Whether the next stay is due. Those of the game's own islands follow each other also while there is none to fill
// them.
static bool IsDue(const Land& land) {
    // The publisher's dates decide later, in Begin. For the game's own islands this function is
    // more than a question, since it moves the start.
    if (!land.every) return true;
    Island& island = TravelManager::On(land.type);
    TimeSpan passed = TvDate::Now() - island.start;
    if (!IsNever(island.start) && passed <= TimeSpan::FromDays(land.every) && !CheatManager::SkipsTravelCheck())
        return false;
    // The chain land also waits until Level_Activity_2 has had its turn on SpecialActvityLand.
    if (land.type == ActivityLand_Chain)
        return CheatManager::OpensChain() ||
               IsUsed(TravelManager::On(SpecialActvityLand), ConstUtils::Level_Activity_2);
    // Begin sets the start of these, once it has found an offer.
    if (land.isDownloaded) return true;
    bool isNextWeek = land.type == CurrentActivityLand && !IsNever(island.start);
    // Moves on by whole periods to keep the weekday and hour: with 7 days between islands and 16.5
    // days passed, floor gives 2 and the start moves 14 days.
    island.start =
        isNextWeek ? island.start.AddDays(std::floor(passed.TotalDays() / land.every) * land.every) : LatestStart(land);
    return true;
}

static void Begin(const Land& land, const Offers& offers) {
    if (!IsDue(land)) return;
    Island& island = TravelManager::On(land.type);
    Date now = TvDate::Now();
    for (const TravelManager::Offer& offer : offers) {
        if (offer.land != land.type || !offer.isHere || IsUsed(island, offer.level)) continue;
        const bool isInTime = CheatManager::SkipsTravelCheck() || (offer.start <= now && now < offer.end);
        // The dates of an offer count only where the land has no period of its own.
        if (!land.every && !isInTime) continue;
        int stage = land.type == ActivityLand_Magic ? Questions::MagicStage(offer.level) : 0;
        // Stage 0 means that this level has no turn in the VIP pass now.
        if (land.type == ActivityLand_Magic && !stage) continue;
        island.level = offer.level;
        island.stage = stage;
        if (land.isDownloaded) island.start = land.every ? LatestStart(land) : offer.start;
        // A stay with its own period lasts 4 days: begun on Thursday at 8, it ends on Monday at 8.
        island.end = land.every ? island.start.AddDays(openDays) : offer.end;
        DebugTool::Log("活动当前活动岛信息 name:{0} start:{1} end:{2}", island.level, island.start.ToText(),
                       island.end.ToText());
        // Told only when the island is complete, so listeners can read it through On. The first
        // offer that fits ends the search.
        return Moments::IslandOpens(land.type);
    }
    if (land.noneLeft) DebugTool::Log("{0}", land.noneLeft);
}

// Takes the publisher's dates over. False where they have moved on: another stay begins.
static bool MeetDates(Island& island, const TravelManager::Offer& offer) {
    if (IsNever(island.start)) island.start = offer.start;
    // The temporary island serves only to turn the date into its day. A start moved by hours
    // within that day is still the same stay.
    if (Island{.start = offer.start}.Stay() != island.Stay()) return false;
    island.end = offer.end;
    return true;
}

// A clock that was ahead for a while has begun a stay that is still to come, or ended one too early.
static void MeetClock(const Land& land, const Offers& offers, bool canGoOn) {
    Island &island = TravelManager::On(land.type), &past = TravelManager::On(land.past);
    const Date now = TvDate::Now();
    // After the clock is set back, the end would lie far ahead; this keeps the wait within the
    // usual seconds.
    past.end = std::min(past.end, now.AddSeconds(land.stay));
    // By hours a clock may differ where the player flies; then the island waits.
    if (island.start > std::max(now, LatestStart(land)).AddDays(1)) island = {.used = std::move(island.used)};
    // Only a past island that has already begun by the present clock can come back.
    if (!canGoOn || past.level.empty() || now < past.start) return;

    auto offer = std::ranges::find_if(offers, [&](const TravelManager::Offer& each) {
        return each.land == land.type && each.level == past.level && each.isHere;
    });
    if (offer == offers.end() || (!land.every && Island{.start = offer->start}.Stay() != past.Stay())) return;
    // Worked out anew, because the end in the past entry is the moment when the stay was closed.
    const Date end = land.every ? past.start.AddDays(openDays) : offer->end;
    if (now >= end) return;
    // It hasn't had its turn after all, and as a used one it couldn't be chosen again.
    std::erase(island.used, past.level);
    // Replaces whatever has begun in the meantime, without marking that as used. The list of used
    // levels is carried over, while the stage falls back to 0 and is set again below.
    island = {past.level, past.start, end, std::move(island.used)};
    if (land.type == ActivityLand_Magic) island.stage = Questions::MagicStage(island.level);
    // With no past island left, SettledAt asks for no wait.
    past = {};
}

// ---- each second ----

static void CheckRefresh(const Land& land, const Offers& offers) {
    Island& island = TravelManager::On(land.type);
    Date now = TvDate::Now();
    // Derived each time, since only the start is saved.
    if (land.every) island.end = island.start.AddDays(openDays);
    if (land.type == ActivityLand_GP) return;  // nothing chooses one
    bool isPassOver = land.type == ActivityLand_Magic && Questions::VipPassLeft() <= 0;
    // A magic island can't outlast the pass: with 2 days left of it, an island that has 3 to go
    // ends in 2.
    if (land.type == ActivityLand_Magic) island.end = std::min(island.end, now.AddSeconds(Questions::VipPassLeft()));
    // Without the list a downloaded island can't be checked, so it stays as it is, unless its pass
    // has run out.
    if (land.isDownloaded && !offers.hasList) {
        if (isPassOver && !island.level.empty()) End(land, land.stay);
        return;
    }

    // Must come before the search below, because it can change which level stands here.
    if (!CheatManager::SkipsTravelCheck()) MeetClock(land, offers, !isPassOver);
    auto offer = std::ranges::find(offers, island.level, &TravelManager::Offer::level);
    if (offer == offers.end()) {
        if (!island.level.empty() && offers.hasList) {
            DebugTool::LogError("活动岛资源包已过期或不存在：{0} 自动清除", island.level);
            // A downloaded island moves to the past with no extra seconds. One of the game's own
            // is just cleared and leaves the past entry alone.
            land.isDownloaded ? End(land, 0) : island.level.clear();  // the game has no such island any more
        }
    } else {
        // MeetDates also brings the end up to date, so it has to run before the end is compared.
        bool isAnother = !land.every && !MeetDates(island, *offer);
        const bool isOver = now > island.end && !CheatManager::SkipsTravelCheck();
        if (isAnother || isPassOver || isOver) End(land, land.stay);
    }
    // Asked again after End, so the next island can begin in the same second.
    if (island.level.empty() && !isPassOver) Begin(land, offers);
}

void TravelManager::CheckRefreshAll(const Offers& offers) {
    // SpecialActvityLand goes before ActivityLand_Chain, whose turn depends on the levels used up
    // there.
    for (LandType land : {SpecialActvityLand, CurrentActivityLand, ActivityLand_Server, ActivityLand_GP,
                          ActivityLand_Chain, ActivityLand_Magic})
        CheckRefresh(Land::Of(land), offers);
}

static const bool refreshes = Moments::EachSecond.Join(SecondTurn::Islands, "islands", [] {
    TravelManager::CheckRefreshAll();
    static Date checked;
    const Date before = std::exchange(checked, TvDate::Now());
    // True in the one pass in which the end of a past island is crossed: with passes at 12:04:59
    // and 12:05:01, an end at 12:05:00 counts in the second. On the first pass the earlier time is
    // an unset date, so ends from while the game was closed count too.
    if (std::ranges::any_of(Lands, [&](const Land& land) {
            const Date end = TravelManager::On(land.type).end;
            return land.isPast && before <= end && end < checked;
        }))
        TravelManager::ChangeSaves();
});

// ---- the saves of islands ----

static constexpr int k_stay = 40;
static int stayHere = 0;  // on which the player's island was entered

// Loading ignores the saved number and takes the stay of the island that stands there now. The
// saved one is read separately, through SavedStay.
static const bool kept = LevelShares::Keep<int>(
    k_stay, "stay", [](const Level&) { return stayHere; },
    [](const Level& level, int) { stayHere = TravelManager::On(TravelManager::LandOf(level.ID)).Stay(); });

namespace {
// Reads just the name and the stay out of the save of a level, so k_stay must be the key under
// which the stay is written above.
struct SavedStay : SaveFile<SavedStay> {
    std::string level;
    int stay = 0;
    static const SaveFields<SavedStay> fields;
};
}  // namespace
SAVE_FIELDS(SavedStay, Key(22, &R::level), Key(k_stay, &R::stay))

// One from before the database tells no name, and belongs to no stay.
static bool IsInUse(const SavedStay& saved) {
    if (saved.level.empty()) return false;
    // While the player is still on the island its save stays in place, even if its time is over.
    if (Game::CurrentLevel() && Game::CurrentLevel()->ID == saved.level) return true;
    const LandType land = TravelManager::LandOf(saved.level);
    // A past island keeps its save until its extra seconds have run out. A level that stands
    // nowhere gives None, where GoesOn finds no match.
    return Land::Of(land).isPast ? TravelManager::On(land).Left().ticks >= 0
                                 : TravelManager::GoesOn(land, saved.level, saved.stay);
}

void TravelManager::ChangeSaves() {
    for (const Land& land : Lands) {
        if (!land.saveKey) continue;
        const std::string here = land.saveKey, aside = here + "_Left";
        auto saved = TvSaveLoad::LoadLevelData<SavedStay>(here), last = TvSaveLoad::LoadLevelData<SavedStay>(aside);
        // What was put aside comes back only if its stay goes on and the place is empty or about
        // to be emptied.
        const bool isLeft = saved && !IsInUse(*saved), returns = last && (isLeft || !saved) && IsInUse(*last);
        if (!isLeft && !returns) continue;
        // Loaded before anything is written, as the two places may swap their contents.
        const std::shared_ptr<const ISyncObject> returned =
            returns ? TvSaveLoad::LoadLevelData(aside) : TvSaveLoad::Nothing();
        std::shared_ptr<const ISyncObject> left = TvSaveLoad::Nothing();
        if (isLeft) {
            DebugTool::Log("不同活动关卡使用了同一个存档键值进行存档清除逻辑 {0}", saved->level);
            if (auto whole = TvSaveLoad::LoadLevelData(here)) {
                // Listeners get the whole save before it is moved aside.
                Moments::IslandLeft(*whole);
                left = whole;
            }
        }
        SaveFiles files = TvSaveLoad::GetEssentialSaveObjects();
        files.emplace_back(here, returned);
        // There is room for one stay only: this replaces what was aside before, and empties the
        // place when that one has just returned.
        files.emplace_back(aside, left);
        TvSaveLoad::Save(files);
    }
}
// Entering another level is when an island that is over has been left, so its save is no longer
// held by IsInUse.
static const bool forgets = Moments::LevelEntered.Join("ended islands", [](Level&) { TravelManager::ChangeSaves(); });
