// Which islands lie beside the home island now, which lay there before, and when each comes and goes.
//
//     const TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Server);
//     if (island.IsOpen()) ShowCountdown(island.level, island.end);
//
// Moments::IslandOpens tells when one comes. Lands.h has a row for each land.
#pragma once

#include <string>
#include <vector>

#include "engine/text/Date.h"
#include "game/lands/Lands.h"

class TravelManager {
public:
    // What stands on a land now; on one of the last period, what stood there before.
    struct Island {
        std::string level;              // empty when there is none
        Date start, end;                // of its stay
        std::vector<std::string> used;  // levels that had their turn; they don't return
        int stage = 0;                  // of a magic one: its place in the VIP pass

        bool IsOpen() const;
        TimeSpan Left() const;  // below 0 once it is over
        // Tells an island from the same one when it returns: saves and marks belong to one stay. It is a number of
        // days.
        int Stay() const;
    };
    static Island& On(LandType land);
    // The first in the order of LandType, or none.
    static LandType LandOf(const std::string& level);
    // Whether that stay of a level still goes on there. The game's own islands never return: any stay of theirs will
    // do.
    static bool GoesOn(LandType land, const std::string& level, int stay);
    // It is open, and the last one is settled: the player can sail there.
    static bool IsReachable(LandType land);
    // When the last one is settled. Whoever comes some time after its end needn't wait for that.
    static Date SettledAt(LandType land);

    // ---- the schedule ----

    // What there is to choose from. Without the publisher's list nothing is known of islands that come by download.
    struct Offer {
        LandType land;
        std::string level;
        Date start{}, end{};  // when the publisher tells it
        bool isHere = true;   // with its maps and tables
    };
    struct Offers : std::vector<Offer> {
        bool hasList = true;
        static Offers Present();
    };
    // Ends the stays that are over, and begins the next. What a wrong clock has ended goes on once the clock is right.
    static void CheckRefreshAll(const Offers& offers = Offers::Present());

    // Islands that follow each other share a place in the save. What a stay has left there is put aside, once it is
    // over and the player has left it, and comes back if that stay goes on after all.
    static void ChangeSaves();

    static void Reset();  // as for a new player

    // ---- the name that the player chose ----
    static inline std::string CustomUserName;   // empty until then
    static inline bool IsNameChecking = false;  // it waits for its review
    static inline int NameSetCount = 0;         // names that passed one
};
