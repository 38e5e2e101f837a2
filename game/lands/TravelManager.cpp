/*
 * Keeps one island for each land in an array indexed by the number of LandType, and answers from
 * it what is open, what can be reached and on which land a level lies. The lands with a past row
 * in the Lands table have a second entry there for the island that went before. The fields of both
 * are joined to the save by numbered keys, and loading writes straight into the array. The
 * schedule changes the same entries through On.
 */
#include "game/lands/TravelManager.h"

#include <array>

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/save/records/Shares.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

using enum LandType;
using Island = TravelManager::Island;

// ---- what stands where ----

static std::array<Island, std::size(Lands)> New() {
    std::array<Island, std::size(Lands)> islands;
    for (auto [land, level] :
         {std::pair(MainLand, ConstUtils::Level_Home), std::pair(OceanLand, ConstUtils::Level_Ocean),
          std::pair(HaskLand, ConstUtils::Level_Hask)}) {
        islands[size_t(land)].level = level;
        // These three levels don't come and go, so their end lies beyond the reach of the clock.
        islands[size_t(land)].end = Date(9999, 1, 1);
    }
    return islands;
}
static std::array<Island, std::size(Lands)> islands = New();

// Assigns in place, so references that On has given out stay valid and show the new values.
void TravelManager::Reset() { islands = New(); }
Island& TravelManager::On(LandType land) { return islands[size_t(land)]; }

LandType TravelManager::LandOf(const std::string& level) {
    if (!level.empty())
        for (const Land& land : Lands)
            if (On(land.type).level == level) return land.type;
    return None;
}

bool Island::IsOpen() const {
    // Both ends belong to the stay. The cheat lifts the dates, but not the need for a level.
    return !level.empty() && (CheatManager::SkipsTravelCheck() || (start <= TvDate::Now() && TvDate::Now() <= end));
}
TimeSpan Island::Left() const { return end - TvDate::Now(); }
// By the reading of the clock, which is the same in each time zone.
int Island::Stay() const { return int(start.Ticks() / TimeSpan::day); }

bool TravelManager::GoesOn(LandType land, const std::string& level, int stay) {
    if (On(land).level != level) return false;
    // Magic islands return with a later VIP pass. Their dates follow the player's clock, which may go back.
    constexpr int days = 14;
    // Stays that are less than 14 days apart count as one: day 100 and day 113 do, day 100 and day
    // 114 don't.
    if (land == ActivityLand_Magic) return std::abs(On(land).Stay() - stay) < days;
    // Without a period of its own, a land must match to the day.
    return Land::Of(land).every || On(land).Stay() == stay;
}

Date TravelManager::SettledAt(LandType land) {
    const Island& past = On(Land::Of(land).past);
    // With no past island there is nothing to wait for. Else the earlier time wins: if the last
    // one is closed at 12:00 with 300 seconds to stay, its end is 12:05; but if the new one began
    // at 8:00, it was settled at 8:05.
    return past.level.empty() ? Date() : std::min(past.end, On(land).start.AddSeconds(Land::Of(land).stay));
}
bool TravelManager::IsReachable(LandType land) {
    const Level* here = Game::CurrentLevel();
    const LandType last = Land::Of(land).past;
    // Lands without a past row, such as home and the ocean, stay reachable under this cheat.
    if (CheatManager::closeActivityLand && last != None) return false;
    const bool isOnLast = last != None && here && LandOf(here->ID) == last;
    return On(land).IsOpen() && SettledAt(land) < TvDate::Now() && !isOnLast;
}

// ---- what is saved of it ----

namespace {

// The publisher's dates are kept as the clock shows them, since they must outlast a change of the time zone.
constexpr int k_publishersStart = 51, k_publishersPastStart = 202;

// The keys of each kind.
struct Keys {
    // The numbers are the places in the save, so they can't change without losing what is stored
    // there. A -1 means that the land doesn't keep that field.
    LandType land;
    int level, start, isOver, used, past, pastStart, pastEnd, stage;
} constexpr keys[]{
    {CurrentActivityLand, 0, 1, 4, 5, 2, 200, 3, -1},
    {SpecialActvityLand, 9, 10, 11, 12, 13, 201, 54, -1},
    {ActivityLand_Server, 15, k_publishersStart, 17, -1, 14, k_publishersPastStart, 16, -1},
    {ActivityLand_GP, 28, 30, 31, 32, 29, 203, 33, -1},
    {ActivityLand_Chain, 34, 36, 37, 38, 35, 204, 39, -1},
    {ActivityLand_Magic, 43, 45, 46, 47, 44, 205, 48, 49},
};

template <class V, class Field>
bool Keep(int key, LandType land, Field field) {
    // The island is looked up at the time of saving or loading, not when the key is joined.
    return key < 0 || TravelShares::Keep<V>(
                          key, "islands", [=] { return std::invoke(field, TravelManager::On(land)); },
                          [=](const V& saved) { std::invoke(field, TravelManager::On(land)) = saved; });
}
bool KeepDate(int key, LandType land, Date Island::*date) {
    const bool isAsShown = key == k_publishersStart || key == k_publishersPastStart;
    return key < 0 || TravelShares::Keep<int64_t>(
                          key, "islands",
                          [=] {
                              // An unset date is raised to this lower bound before it is written.
                              Date kept = std::max(TravelManager::On(land).*date, SyncTime::Greenwich0());
                              // For the publisher's dates 8:00 on the clock is written as 8:00
                              // UTC, and read back as 8:00 local time in whatever zone the player
                              // is then.
                              return isAsShown ? kept.WithZone(Zone::Utc).ToFileTimeUtc() : kept.ToFileTime();
                          },
                          [=](int64_t saved) {
                              TravelManager::On(land).*date = isAsShown
                                                                  ? Date::FromFileTimeUtc(saved).WithZone(Zone::Local)
                                                                  : TvDate::SavedTime(saved);
                          });
}

}  // namespace

static const bool kept = [] {
    for (const Keys& each : keys) {
        const LandType past = Land::Of(each.land).past;
        Keep<std::string>(each.level, each.land, &Island::level);
        Keep<std::vector<std::string>>(each.used, each.land, &Island::used);
        Keep<std::string>(each.past, past, &Island::level);
        Keep<int>(each.stage, each.land, &Island::stage);
        // The end of the present stay has no key, since CheckRefresh works it out from the start
        // or the publisher's list.
        KeepDate(each.start, each.land, &Island::start);
        KeepDate(each.pastStart, past, &Island::start);
        KeepDate(each.pastEnd, past, &Island::end);
        // Follows from the rest.
        TravelShares::Keep<bool>(
            each.isOver, "islands", [land = each.land] { return TravelManager::On(land).level.empty(); }, [](bool) {});
    }
    return TravelShares::Keep(21, "name", &TravelManager::CustomUserName) &&
           TravelShares::Keep(22, "name under review", &TravelManager::IsNameChecking) &&
           TravelShares::Keep(23, "names so far", &TravelManager::NameSetCount);
}();

static const bool joined = HudButton::Shows("travelObj", [] {
    constexpr int opensTravel = 201;
    const Hud& hud = *Hud::Instance();
    // Levels of the world map are part of home.
    if (hud.isMainLand() || hud.curLandType == None) return Questions::IsGuideOpen(opensTravel);
    // Away from home the button is missing in the Hask house, and on the ocean land until guide
    // 639 is done.
    return !hud.IsHaskHouse() && (!hud.IsOceanLand() || Questions::IsGuideDone(639));
});
