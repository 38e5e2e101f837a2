// What a race between players pays by its score: a row for each race, with five scores and what each gives.
#pragma once

#include <array>
#include <string>

#include "game/economy/ItemData.h"

struct EventsReward_Data {
    std::string eventName;
    std::array<int, 5> rewardScoreConditions{};
    std::array<ItemAmountPair, 5> rewards{};  // objects

    // None, with an error, for a name without a row.
    static const EventsReward_Data* GetDataByName(const std::string& eventName);
};
