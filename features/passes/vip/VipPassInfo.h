// What a VIP pass is about: its islands, its look and its levels. The rows of "_Data_VipBattlePass_Info" come with
// groups that are downloaded, such as B043, and so do the tables that they name.
#pragma once

#include "features/activities/track/LevelTrack.h"
#include "features/passes/BattlePassInfo.h"

struct VipPassInfo : BattlePassInfoData {
    VipPassInfo(const ExcelRow& row, const std::string& table);

    std::vector<std::string> islands;  // in the order in which they come
    std::string uiPath;                // its panel
    std::string hintUIPath;            // a dialog
    std::string lotteryDecPath;        // a template that stands in the lotteries' panel
    std::vector<int> looks;            // that can be won

    std::vector<TrackLevel> Levels() const;
    // By the level of its first island. None when its group isn't here.
    static const VipPassInfo* Find(const std::string& id);

private:
    std::string multRewardDataName;  // the rewards that stand for several
};
