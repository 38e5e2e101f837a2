// How long dragons sleep and how much they do, by the player's stars.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Enumeration.h"

struct SleepingTimeData {
    NESTED_ENUMERATION(WorkCapacityVariant, VeryLow, Low, Mid, High)
    NESTED_ENUMERATION(SleepingTimeVariant, Low, Mid, High)

    int StarThreshold = 0;                  // it holds below so many stars
    std::array<int, 4> actions{}, costs{};  // by WorkCapacityVariant
    std::array<int, 3> sleep{};             // by SleepingTimeVariant

    static void LoadData();
    // The reference points into the loaded table, so don't keep it across LoadData. With no rows
    // loaded it is a row of zeros.
    static const SleepingTimeData& GetDataAtLevel(int starCount);

    // The level counts the thresholds reached, from 0 to the number of rows. Once the last is
    // reached pointsInTier is 0, so test it before dividing.
    struct Mastery {
        int level = 0, progressInTier = 0, pointsInTier = 0;
    };
    static Mastery GetMasteryLevelDataFromStarCount(int starCount);
    static int GetMasteryLevel(int starCount) { return GetMasteryLevelDataFromStarCount(starCount).level; }

    static int GetSleepingTimeAtStarCount(int starCount, SleepingTimeVariant variant);
    static int GetBaseWorkCapacityAtStarCount(int starCount, WorkCapacityVariant variant);
    // Takes a row index as it is, without clamping: a level with no row throws std::out_of_range.
    static int GetBaseWorkCapacityAtMasteryLevel(int masteryLevel, WorkCapacityVariant variant);
    static int GetGemSkipCost(int starCount, WorkCapacityVariant variant);

private:
    static std::vector<SleepingTimeData> _sleepingTimeData;
};
