// What the makers want to know of how the game is played.
#pragma once

#include <string>

#include "engine/host/Log.h"

class LevelData;

class Track {
public:
    static void TutorialStepComplete(const std::string& tip) { UNBUILT("analytics"); }
    static void LevelWin_Time(const LevelData& row, float minutes) { UNBUILT("analytics"); }
    static void LevelWin_FirstTime(const LevelData& row) {}
    static void LevelWin_Points(const LevelData& row, int points) {}
    static void LevelLose(const LevelData& row, float minutes) { UNBUILT("analytics"); }
    static void SpendGems(const std::string& levelID, int gems, const std::string& forWhat) { UNBUILT("analytics"); }
    static void SpendGems_UnlockChest(int gems) {}
    static void LevelReset(const LevelData& row, float minutes) { UNBUILT("analytics"); }
};

class AdjustEvents {
public:
    static void OnChestOpenedWithGem() {}
    static void OnLevelComplete(const std::string& levelID) {}
};
