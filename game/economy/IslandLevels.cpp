/*
 * Collects the rows of the level tables into one list per island, and answers from it what a level
 * takes and gives. Load fills the shared dictionary as a step of the load sequence, and the
 * lookups need that step done first. CreditLevelReward goes through GetLevelReward and GetExpData
 * to the row, then pays out its items. A pointer from GetExpData leads into these lists, so it
 * must not be kept across another Load.
 */
#include "game/economy/IslandLevels.h"

#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"

// Only appends: a further table that names the same island lengthens its list, and of two rows
// with the same level GetExpData finds the earlier.
static void LoadLevelExp(const std::string& table) {
    ReadTables({table}, "LevelName", [](const ExcelRow& row) {
        IslandLevels::m_LevelExpDataList.GetOrAdd(row["LevelName"])
            .push_back({.LevelName = row["LevelName"],
                        .Level = row["Level"],
                        .NextNeedExp = row["NextNeedExp"],
                        .LevelRewardIDList = row["RewardIDList"],
                        .LevelRewardCountList = row["RewardCountList"]});
    });
}

void IslandLevels::Load() {
    // Without this, a second load would double the rows, and MaxLevel with them.
    m_LevelExpDataList.Clear();
    LoadLevelExp("_Data_LevelExp");
    ABGameManager::EachTable("_Data_LevelExp", LoadLevelExp);
}

static const bool loads = LoadSequence::Join("island levels", IslandLevels::Load);

// Counts rows, so it equals the highest level only while they run from 1 without gaps.
int IslandLevels::MaxLevel(const std::string& levelName) { return int(m_LevelExpDataList[levelName].size()); }

const LevelExpDataA* IslandLevels::GetExpData(const std::string& levelName, int level) {
    const std::vector<LevelExpDataA>* rows = m_LevelExpDataList.Find(levelName);
    if (!rows) DebugTool::LogError("未配置关卡经验数据");
    if (!rows) return nullptr;
    auto found = std::find_if(rows->begin(), rows->end(), [&](const LevelExpDataA& row) { return row.Level == level; });
    return found == rows->end() ? nullptr : &*found;
}

std::vector<ItemData> IslandLevels::GetLevelReward(const std::string& levelName, int level) {
    std::vector<ItemData> items;
    // IDs and counts pair up by position, and the surplus of the longer list is dropped: three IDs
    // with two counts give two items.
    if (const LevelExpDataA* row = GetExpData(levelName, level))
        for (size_t i = 0; i < std::min(row->LevelRewardIDList.size(), row->LevelRewardCountList.size()); ++i)
            items.emplace_back(row->LevelRewardIDList[i], row->LevelRewardCountList[i]);
    return items;
}

void IslandLevels::CreditLevelReward(const Level& island, int level) {
    for (const ItemData& item : GetLevelReward(island.ID, level)) {
        if (item.currencyID == CurrencyID::Energy && island.IsOceanLevel())
            Currencies::CreditEnergy(Globals::k_homeLevelID, item.itemCount);
        else
            Currencies::Credit(item.currencyID, item.itemCount);
    }
}
