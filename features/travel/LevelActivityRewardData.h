// How an island that comes and goes presents itself, and the look that whoever finds and builds all there brings home:
// a row of "_Data_Level_Activity_Reward".
#pragma once

#include <string>
#include <vector>

class ExcelRow;

struct LevelActivityRewardData {
    explicit LevelActivityRewardData(const ExcelRow& row);

    std::string levelID;
    std::string mainUI_IconPath, pop_IconPath, popLeft_IconPath;  // on the HUD; in the panel of the reward
    std::string title, des;                                       // terms, there
    int SkinID = 0, battlePassSkinId = 0;
    std::string finalUIPath, HelpUIPath;  // templates of its own for the missions' reward and the help, if it has them
    // The dialog that explains the island: who is there, two headings, and things.
    std::vector<std::string> roleIcons, titles, things;

    // The first one of that island, of the game's own before those of groups; or none.
    static const LevelActivityRewardData* GetDataByLevelId(const std::string& levelID);
    static const LevelActivityRewardData* Here();

    static void LoadLevelActivityData(const std::string& table);  // after those that were read before
};
