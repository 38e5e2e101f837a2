/*
 * Reads the table of race rewards at the first lookup, keeps its rows, and finds one by the
 * event's name.
 */
#include "features/activities/track/EventsReward_Data.h"

#include "game/core/tables/ExcelTextDatabase.h"

const EventsReward_Data* EventsReward_Data::GetDataByName(const std::string& eventName) {
    static std::vector<EventsReward_Data> rows;
    if (rows.empty())
        ReadTables({"_Data_Events Reward"}, "Event Name", [](const ExcelRow& row) {
            EventsReward_Data data{row["Event Name"]};
            for (size_t i = 0; i < 5; ++i) {
                // Captions count from 1: the first pass reads "Score 1", "PrefabName 1" and
                // "Reward Count 1".
                auto cell = [&](const char* caption) { return row[fmt::format("{} {}", caption, i + 1)]; };
                data.rewardScoreConditions[i] = cell("Score");
                data.rewards[i] = {cell("PrefabName"), cell("Reward Count")};
            }
            rows.push_back(std::move(data));
        });
    auto found = std::ranges::find(rows, eventName, &EventsReward_Data::eventName);
    // The pointer stays valid, as the filled list isn't changed again.
    if (found != rows.end()) return &*found;
    Log::Error("获取活动事件 {} 数据失败", eventName);
    return nullptr;
}
