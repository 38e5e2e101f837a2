/*
 * Holds the rows of the pass table in one vector, which the "levels" step of loading empties and
 * fills again, first from the game's own table and then from those that ABGameManager names. Find
 * hands out pointers into this vector, so they hold only until the next load.
 */
#include "features/passes/BattlePassInfo.h"

#include <vector>

#include "game/assets/ABGameManager.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

static std::vector<BattlePassInfoData> infoDatas;

BattlePassInfoData::BattlePassInfoData(const ExcelRow& row)
    : eventName(row["EventName"]),
      eventTitle(row["Event_Title"]),
      eventDes(row["Event_Des"]),
      eventIcon_1(row["EventIcon_1"]),
      eventIcon_2(row["EventIcon_2"]),
      eventBg(row["EventBg"]),
      hint_Des(row["Hint_Des"]),
      LoadDataName(row["LoadDataName"]),
      decoratePath(row["Dec_Path"]) {}

// The game's own rows come first.
const BattlePassInfoData* BattlePassInfoData::Find(const std::string& eventName) {
    // The search stops at the first match, so a row that is added later can't replace one of the
    // same name.
    auto found = std::ranges::find(infoDatas, eventName, &BattlePassInfoData::eventName);
    return found == infoDatas.end() ? nullptr : &*found;
}

static void LoadABBattlepass(const std::string& table) {
    ReadTables({table}, "EventName", [](const ExcelRow& row) { infoDatas.emplace_back(row); });
}
static const bool joined = LoadSequence::Join("levels", [] {
    // Without this a repeated load would append every row once more.
    infoDatas.clear();
    LoadABBattlepass("_Data_BattlePass_Info");
    ABGameManager::EachTable("_Data_BattlePass_Info", LoadABBattlepass);
});
