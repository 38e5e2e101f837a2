/*
 * Runs the races of home and of the islands: draws neighbours, lets them grow, adds the player's
 * points, and hands a finished race from running to past. CheckRefresh drives this each second:
 * levels are loaded and the hours counted before Renew looks at the calendar. End, Begun and GoOn
 * are the steps from one race to the next, and their inner order matters, because places are
 * worked out from others and the track's points and are lost once these are cleared. Save and
 * Restore turn both periods into one record for each land.
 */
#include "features/race/Race.h"

#include "features/collection/HeadUtils.h"
#include "features/passes/BattlePass.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/AudioManager.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"

using enum LandType;

static constexpr int opensRaces = 33;

std::deque<Race>& Race::All() {
    static std::deque<Race> all;
    if (!all.empty()) return all;
    // Home has to be added first, since Race::home is the front of this list. A deque leaves its
    // elements where they are while it grows, so the reference to its race that each period holds
    // stays valid.
    all.emplace_back("Race", "PastRace", "raceIconBase", Calendar{MainLand, &LevelData::races, Weekday::Thursday, 4});
    const struct {
        const char *id, *past, *icon;
        LandType land;
    } islands[]{{"WeeklyRace", "PastWeeklyRace", "raceIcon_CurrentActivity", CurrentActivityLand},
                {"ServerRace", "PastServerRace", "raceIcon_ServerActivity", ActivityLand_Server},
                {"GPRace", "PastGPRace", "raceIcon_GPActivity", ActivityLand_GP},
                {"ChainRace", "PastChainRace", "raceIcon_ChainActivity", ActivityLand_Chain},
                {"MagicRace", "PastMagicRace", "raceIcon_MagicActivity", ActivityLand_Magic}};
    for (const auto& each : islands)
        all.emplace_back(each.id, each.past, each.icon, Calendar{each.land, &LevelData::races});
    return all;
}
Race& Race::home = All().front();

Race* Race::On(LandType land) {
    auto found = std::ranges::find(All(), land, [](const Race& each) { return each.calendar.land; });
    return found == All().end() ? nullptr : &*found;
}

Race::Race(const char* id, const char* pastId, const char* icon, const Calendar& calendar)
    : Recurring(calendar), running(*this, id, {icon}), past(*this, pastId, {}), icon(icon) {
    // Set once here and not touched by Take or Clear; it makes LoadLevels add the prize for the
    // place.
    past.isOver = true;
}

// ---- who takes part ----

RacePeriod::RacePeriod(Race& race, const char* id, std::vector<const char*> icons)
    : EventPeriod(id, std::move(icons)), race(race) {}

// Counts those with strictly more points, which agrees with Ranking, where the player stands
// before equals: against 900, 800 and 800, a player with 800 is second.
int RacePeriod::CurrentRankIndex() const {
    return 1 +
           int(std::ranges::count_if(others, [&](const EventRaceItem& each) { return each.score > track.totalExp; }));
}

// Place 15 gives 1, places 16 to 30 give 0, place 31 gives -1. The clamp keeps the level within 0
// to 6, so the change is 0 for a good place at level 6 and for a bad one at level 0.
int RacePeriod::RankChange() const {
    if (!race.IsHome()) return 0;
    const int rank = CurrentRankIndex(), change = rank <= rises ? 1 : rank > stays ? -1 : 0;
    return std::clamp(rankLevel + change, 0, Race::MaxRankLevel) - rankLevel;
}

// The first three always wear a frame; the more there are, the more of the others do.
static int RandomFrame(int rank) {
    const std::vector<const HeadRow*> frames = HeadUtils::frames.ForRacers(0);
    if (frames.empty()) return 0;
    // The chance of no frame: 0.8 with one frame to choose from, 0.5 with four or more.
    const float bare = 0.9f - 0.1f * float(std::min<size_t>(frames.size(), 4));
    return rank > 3 && Globals::RandomFloat() < bare ? 0 : Globals::RandomElement(frames)->id;
}

void RacePeriod::Draw() {
    constexpr int randomCount = 50, heads = 7;
    others = EventRaceItem::Draw(randomCount);
    int rank = 0;
    for (EventRaceItem& each : others) {
        ++rank;
        // Points depend on the place in the drawn order and on the player's rank level, so a
        // higher level brings other opponents. The order needn't hold afterwards, since Ranking
        // sorts.
        each.score = RandomRankScore::Of(rank, race.IsHome()).GetInitScore(rank, rankLevel);
        each.roleIconIndex = Globals::RandomInt(0, rankLevel < 4 ? rankLevel + 2 : heads);
        each.frameIndex = RandomFrame(rank);
    }
    // Hours before the draw are already covered by the starting points, so growth counts from now.
    grownUntil = TvDate::Now();
}

// Each hour counts once, whether the player was there or not.
void RacePeriod::Grow() {
    // Restore sets this to false, so the first call after loading grows by the offline shares. It
    // turns true even if less than an hour has passed, and the hours after that count as online.
    const bool isOnline = std::exchange(isHere, true);
    // Nobody scores after the end, however late this is called.
    const Date until = std::min(TvDate::Now(), end);
    if (grownUntil > end.AddDays(1)) grownUntil = until;  // the clock was ahead
    // Parts of an hour stay for the next call: after 2 hours 50 minutes, two hours are counted and
    // grownUntil moves by two. If the clock was set back, the number is negative and nothing
    // grows.
    const int hours = int((until - grownUntil).TotalHours());
    if (name.empty() || hours < 1) return;
    grownUntil = grownUntil.AddHours(hours);
    // A sorted copy, so others can be emptied and filled again from it. The place taken here
    // chooses the growth parameters for all the hours counted at once, and the player's present
    // points serve for each of them.
    const std::vector<EventRaceItem> all = Ranking();
    others.clear();
    for (EventRaceItem each : all) {
        if (each.IsPlayer()) continue;
        const RaceParamData& by = RaceParamData::Of(each.rank);
        const float bonus = RandomRankScore::Of(each.rank, race.IsHome()).GetGrowMult(rankLevel);
        for (int i = 0; i < hours; ++i) each.Grow(track.totalExp, by, bonus, isOnline);
        others.push_back(std::move(each));
    }
}

// ---- what it pays ----

// Only home has levels. What a place pays is one more level of the race that is over, so that all is settled alike.
void RacePeriod::LoadLevels() {
    // Returns at once when levels are there, so it can be called each second. A period that is
    // over needs its neighbours, points and rankLevel set before this call, since the prize for
    // the place is fixed here.
    if (name.empty() || !track.levels.empty()) return;
    if (race.IsHome() && Info()) track.levels = TrackLevel::Read(Info()->LoadDataName);
    if (isOver) track.levels.push_back({.normalItems = RaceRewardData::Of(CurrentRankIndex(), rankLevel)});
}

void RacePeriod::Take(const RacePeriod& other) {
    EventPeriod::Take(other);
    grownUntil = other.grownUntil;
    rankLevel = other.rankLevel;
    others = other.others;
    // Running and past have different lists for the same race, so the levels aren't copied but
    // loaded anew by this period's own isOver.
    track.levels.clear();  // one that is over has one more
    LoadLevels();
}

// What has ended stays until the next one does: the clock may have been ahead.
void RacePeriod::OnClear() {
    if (!isOver) Clear();
}
// Leaves rankLevel as it is: it belongs to the player rather than to one race, and End adds the
// change to it after clearing.
void RacePeriod::Clear() {
    name.clear();
    grownUntil = {};
    others.clear();
    track.levels.clear();
    track.Clear();
}

// ---- on the screen ----

bool RacePeriod::IsInEventTime() const {
    const Hud* hud = Hud::Instance();
    // An island's race is hidden while the player is at home, unless TravelUtils lets that land's
    // events show there. Without a HUD only the calendar decides.
    return IsOpenOn(race.calendar.land) &&
           (race.IsHome() || !hud || !hud->isMainLand() || TravelUtils::ShowsEventsAtHome(race.calendar.land));
}
std::string RacePeriod::PanelName() const { return race.IsHome() ? "BuildRacePanel" : "BuildRacePanel_Activity"; }
std::string RacePeriod::Title() const { return Info() ? ScriptLocalization::Get(Info()->eventTitle) : ""; }
std::string RacePeriod::Description() const {
    if (isOver) return ScriptLocalization::Get("Races/Over");
    return Info() ? ScriptLocalization::Get(Info()->eventDes) : "";
}
BattlePassIconBase::Exp RacePeriod::IconExp() const {
    return {.now = track.totalExp, .picture = Info() ? Info()->eventIcon_1 : ""};
}

// ---- from one to the next ----

Race::Offer Race::Latest() {
    Offer offer = Recurring::Latest();
    if (offer.event.empty() || !IsHome()) return offer;
    // A newcomer hears of races when he can take part.
    if (!Questions::IsGuideDone(opensRaces)) offer.event.clear();
    // It counts something else than the pass does.
    const std::vector<std::string>& events = LevelDataManager::Item(offer.level)->races;
    if (offer.event.empty() || offer.number != BattlePass::home.running.number) return offer;
    // Numbers start at 1. When the race has the same number as the running pass it moves on by
    // two, or back to the first beyond the end: of four events, 1 becomes 3, 2 becomes 4, and both
    // 3 and 4 become 1.
    offer.number = offer.number + 2 > int(events.size()) ? 1 : offer.number + 2;
    offer.event = events[size_t(offer.number) - 1];
    return offer;
}

void Race::Begun() {
    running.LoadLevels();
    running.Draw();
}

void Race::End() {
    TvSaveLoad::Together together;
    // The last hours up to the end have to count before the place is read.
    running.Grow();
    // Read before OnClear empties the neighbours, as an empty list would put the player first.
    const int change = running.RankChange();
    if (running.HasProgress() || change) {
        // Settled before Take overwrites the points and claimed rewards of the older race.
        past.Settle();
        past.Take(running);
        past.isShown = false;
    } else
        running.start = {};  // should the clock have been ahead, it begins once more
    running.OnClear();
    // Added after Take, so the finished race keeps the level it was played at and pays by it,
    // while the next one is drawn at the new level.
    running.rankLevel += change;
}

// What its place has paid by then it doesn't pay again.
void Race::GoOn() {
    TvSaveLoad::Together together;
    running.Settle();
    // This also brings back the rankLevel the race was played at, which undoes the change that End
    // made.
    running.Take(past);
    past.Clear();
}

void Race::CheckRefresh() {
    running.LoadLevels();
    past.LoadLevels();
    // Before Renew, so that the neighbours have their hours when the calendar is looked at.
    running.Grow();
    Renew();
}

// Those of passes have begun by then.
static const bool refreshes = Moments::EachSecond.Join(SecondTurn::Events, "races", [] {
    for (Race& each : Race::All()) each.CheckRefresh();
});

// ---- what scores ----

bool Race::Counts(UIActivityEnum activity) const {
    // At home the activity has to be the one whose number the running race bears; on islands a
    // single kind counts, whichever race it is.
    return running.IsInEventTime() && int(activity) == (IsHome() ? running.number : int(UIActivityEnum::合成活动));
}

void Race::AddScore(int score) {
    if (running.name.empty() || score < 1) return;
    const int before = running.CurrentRankIndex();
    running.track.AddExp(score);
    // Tested after the points are added, so the sound can already play for the points that bring
    // the player to 50.
    if (running.IsQualified() && running.CurrentRankIndex() < before)
        AudioManager::Instance()->PlayByClipName("SFX_Overtaken");
}

void Race::PlayPoints(int score, SceneObject& start, FliesFrom from) const {
    const char* picture = IsHome() ? "CurrencyPrefab/RaceExp" : "CurrencyPrefab/RaceExp_Activity";
    Hud::Instance()->PlayBattlePassTween(icon, picture, score, start, from);
}

// Missions of islands give points as a currency.
static const bool takes = Moments::AmountChanged.Join("race points", [](CurrencyID currency) {
    const int amount = currency == CurrencyID::Race_ActivityLand ? Currencies::GetCurrencyAmount(currency) : 0;
    if (amount < 1) return;
    // Emptied before a race is looked for, so points that come while none is open here don't wait
    // for a later one. Should this change call the handler again, it finds an amount below 1 and
    // stops.
    Currencies::SetCurrencyAmount(currency, 0, true);
    Hud* hud = Hud::Instance();
    Race* race = hud ? Race::On(hud->curLandType) : nullptr;
    if (!race || !race->running.IsInEventTime()) return;
    race->AddScore(amount);
    race->PlayPoints(amount, hud->Object(), FliesFrom::Screen);
});

// ---- as it is saved ----

SAVE_FIELDS(SaveData_EventRace, Key(0, &R::lastRefreshTime), Key(1, &R::rankScore), Key(2, &R::scoreRewardMark),
            Key(3, &R::rankRewardReceived), Key(4, &R::saveData_RaceItems), Key(5, &R::rankLevel),
            Key(6, &R::currentEventId), Key(7, &R::rankIndex), Key(8, &R::lastRankScore),
            Key(9, &R::lastScoreRewardMark), Key(10, &R::lastRankLevel), Key(11, &R::lastRankIndex),
            Key(12, &R::lastRankRewardReceived), Key(13, &R::haveHandleLastEventData), Key(14, &R::lastOfflineTime),
            Key(15, &R::levelName), Key(16, &R::saveData_RaceItems_Last), Key(17, &R::lastEventId),
            Key(18, &R::isServerPass), Key(200, &R::land), Key(201, &R::endTime), Key(202, &R::eventName),
            Key(203, &R::lastEventName), Key(204, &R::lastStart), Key(205, &R::lastEnd),
            Key(206, &R::lastLevelName))

SaveData_EventRace Race::Save() const {
    // The two rank indexes, isServerPass and lastRankRewardReceived are written but not read by
    // Restore, which works from points, neighbours and haveHandleLastEventData.
    return {.levelName = running.level,
            .lastRefreshTime = ToSaved(running.start),
            .lastOfflineTime = ToSaved(running.grownUntil),
            .currentEventId = running.number,
            .rankScore = running.track.totalExp,
            .rankLevel = running.rankLevel,
            .rankIndex = running.CurrentRankIndex(),
            .scoreRewardMark = int(running.track.received[0]),
            .saveData_RaceItems = running.others,
            .isServerPass = calendar.land == ActivityLand_Server,
            .haveHandleLastEventData = !past.name.empty() && !past.isShown,
            .lastEventId = past.number,
            .lastRankScore = past.track.totalExp,
            .lastScoreRewardMark = int(past.track.received[0]),
            .lastRankLevel = past.rankLevel,
            .lastRankIndex = past.CurrentRankIndex(),
            .lastRankRewardReceived = past.isShown,
            .saveData_RaceItems_Last = past.others,
            .land = calendar.land,
            .endTime = ToSaved(running.end),
            .eventName = running.name,
            .lastEventName = past.name,
            .lastLevelName = past.level,
            .lastStart = ToSaved(past.start),
            .lastEnd = ToSaved(past.end)};
}

void Race::Restore(const SaveData_EventRace& saved) {
    // Emptied first, so that an empty record leaves no points or neighbours of what was loaded
    // before.
    running.Clear();
    past.Clear();
    running.name = saved.eventName;
    running.level = saved.levelName;
    running.number = saved.currentEventId;
    running.rankLevel = saved.rankLevel;
    running.start = Saved(saved.lastRefreshTime);
    running.end = Saved(saved.endTime);
    running.grownUntil = Saved(saved.lastOfflineTime);
    // The hours since the game was saved count as away.
    running.isHere = false;
    running.others = saved.saveData_RaceItems;
    running.track.totalExp = saved.rankScore;
    running.track.received[0] = uint32_t(saved.scoreRewardMark);
    if (!running.others.empty()) Complete(running, saved.land);
    running.LoadLevels();
    // A past race that was already shown is restored too, if its start is known, since GoOn may
    // need it.
    if (!saved.haveHandleLastEventData && !saved.lastStart) return;
    past.name = saved.lastEventName;
    // Records without a level for the past race fall back on that of the running one.
    past.level = saved.lastLevelName.empty() ? saved.levelName : saved.lastLevelName;
    past.number = saved.lastEventId;
    past.start = Saved(saved.lastStart);
    past.end = past.grownUntil = Saved(saved.lastEnd);
    past.rankLevel = saved.lastRankLevel;
    past.others = saved.saveData_RaceItems_Last;
    past.track.totalExp = saved.lastRankScore;
    past.track.received[0] = uint32_t(saved.lastScoreRewardMark);
    past.isShown = !saved.haveHandleLastEventData;
    Complete(past, saved.land);
    // Last, since the prize depends on the place, which needs the points and neighbours set above.
    past.LoadLevels();
}

static const bool kept = TravelShares::Keep<std::vector<SaveData_EventRace>>(
    8, "races",
    [] {
        // Races whose number is 0 get no record.
        std::vector<SaveData_EventRace> list;
        for (const Race& each : Race::All())
            if (each.running.number) list.push_back(each.Save());
        return list;
    },
    [](const std::vector<SaveData_EventRace>& list) {
        for (Race& each : Race::All()) {
            auto saved = std::ranges::find_if(list, [&](const SaveData_EventRace& record) {
                // Records without a land are matched by the land of their level.
                return Race::On(record.land == None ? TravelManager::LandOf(record.levelName) : record.land) == &each;
            });
            // Races without a record are restored from an empty one, so that nothing stays from an
            // earlier load.
            each.Restore(saved == list.end() ? SaveData_EventRace{} : *saved);
        }
    });
