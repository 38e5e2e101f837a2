// Which islands lie beside the home island now, and which lay there before.
//
//     if (RaceManager* race = travel.On(LandType::ActivityLand_Chain).race.get()) race->AddScore(5);
#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/lands/Lands.h"

class RaceManager;

class TravelManager {
public:
    TravelManager();

    // What stands on a land now.
    struct Island {
        std::string level;                  // empty when there is none
        std::shared_ptr<RaceManager> race;  // the one that runs
    };
    Island& On(LandType land) { return islands[size_t(land)]; }
    const Island& On(LandType land) const { return islands[size_t(land)]; }
    // The first in the order of LandType, or none.
    LandType LandOf(const std::string& level) const;

    // Finds the island that the publisher offers now. It stays until its time is over and the player has left it.
    void CheckRefresh_Server();

    // ---- the name that the player chose ----
    static inline std::string CustomUserName;   // empty until then
    static inline bool IsNameChecking = false;  // it waits for its review
    static inline int NameSetCount = 0;         // names that passed one

private:
    std::array<Island, std::size(Lands)> islands;
};
