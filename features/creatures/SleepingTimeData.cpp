/*
 * Answers how long dragons sleep, how much they work and what skipping costs, from a table with
 * one row per star threshold. LoadData fills the rows; a star count is turned into a mastery
 * level, and that level is the index of the row to read. The rows must come in ascending order of
 * threshold, because the search stops at the first one not yet reached.
 */
#include "features/creatures/SleepingTimeData.h"

#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

std::vector<SleepingTimeData> SleepingTimeData::_sleepingTimeData;

void SleepingTimeData::LoadData() {
    _sleepingTimeData.clear();
    ReadTables({"_Data_SleepingTime"}, "STAR AMOUNT", [](const ExcelRow& row) {
        // The value lands in the first field, so StarThreshold has to stay first in the struct.
        SleepingTimeData data{row["STAR AMOUNT"]};
        static constexpr const char* grades[]{"VERY LOW", "LOW", "MID", "HIGH"};
        for (size_t i = 0; i < 4; ++i) {
            data.actions[i] = row[std::string(grades[i]) + " ACTION COUNT"];
            data.costs[i] = row[std::string(grades[i]) + " COST"];
            // Sleep has no VERY LOW grade, so LOW goes to index 0 and HIGH to 2.
            if (i > 0) data.sleep[i - 1] = row[std::string(grades[i]) + " SLEEP TIME"];
        }
        _sleepingTimeData.push_back(data);
    });
}
static const bool loads = LoadSequence::Join("sleeping times", SleepingTimeData::LoadData);

SleepingTimeData::Mastery SleepingTimeData::GetMasteryLevelDataFromStarCount(int starCount) {
    Mastery mastery;
    int passed = 0, next = 0;
    for (const SleepingTimeData& each : _sleepingTimeData) {
        next = each.StarThreshold;
        if (next > starCount) break;
        passed = next;
        ++mastery.level;
    }
    mastery.progressInTier = starCount - passed;
    // With thresholds 10, 30 and 60, 35 stars give level 2, progress 5 of 30.
    mastery.pointsInTier = next - passed;
    return mastery;
}

const SleepingTimeData& SleepingTimeData::GetDataAtLevel(int starCount) {
    static const SleepingTimeData none;
    if (_sleepingTimeData.empty()) return none;
    size_t level = size_t(GetMasteryLevel(starCount));
    // Past the last threshold the level equals the number of rows, so the last row goes on
    // holding.
    return _sleepingTimeData[std::min(level, _sleepingTimeData.size() - 1)];
}

template <class Values, class Variant>
static int At(const Values& values, Variant variant) {
    return size_t(variant) < values.size() ? values[size_t(variant)] : 0;
}

int SleepingTimeData::GetSleepingTimeAtStarCount(int starCount, SleepingTimeVariant variant) {
    return At(GetDataAtLevel(starCount).sleep, variant);
}
int SleepingTimeData::GetBaseWorkCapacityAtStarCount(int starCount, WorkCapacityVariant variant) {
    return At(GetDataAtLevel(starCount).actions, variant);
}
int SleepingTimeData::GetBaseWorkCapacityAtMasteryLevel(int masteryLevel, WorkCapacityVariant variant) {
    return At(_sleepingTimeData.at(size_t(masteryLevel)).actions, variant);
}
int SleepingTimeData::GetGemSkipCost(int starCount, WorkCapacityVariant variant) {
    // A variant out of range is priced as VeryLow instead of giving 0.
    return At(GetDataAtLevel(starCount).costs, size_t(variant) < 4 ? variant : WorkCapacityVariant::VeryLow);
}
