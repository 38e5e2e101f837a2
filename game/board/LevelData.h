// The rows of the level table: what each island and level is like.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/host/Log.h"
#include "game/core/Range.h"
#include "game/core/UberDictionary.h"

class LevelData {
public:
    std::string LevelID;
    std::string SaveKey;  // the name of its save file, which differs from its id
    bool IsAHomeArea = false, IsChallenge = false;
    bool Saves = false;  // when it is left
    int eventType = 0;   // 0: no event level
    int TimesExitedWithoutEnd = 0;
    float ZoomMix = 0, ZoomMax = 0;  // limits of the camera; 0 for none
    std::string LevelBanner() const { return ""; }

    // From the global variables.
    static inline float k_goodTimeMultForDefaultBestTime = 0;
    static inline std::string k_levelProgressReward2, k_levelProgressReward3;
    static inline int k_baseWinsToReward1 = 0, k_baseWinsToReward2 = 0, k_baseWinsToReward3 = 0;
    static inline int k_winRequirementIncrement = 0;
    static inline std::optional<RangeI> k_countRangePerNormalFreeItem;
    static inline float k_chanceOfFreeEggChest = 0, k_chanceOfFreeEggVaultInsteadOfChest = 0;

    bool IsALevel() const { return !IsAHomeArea; }
    bool IsEventLevel() const { return eventType != 0; }
    bool IsEventLevel_Type1_ResourceCollection() const { return eventType == 1; }
    bool IsEventLevel_Type2_ScorePuzzle() const { return eventType == 2; }
};

class LevelDataManager {
public:
    static inline UberDictionary<std::string, std::unique_ptr<::LevelData>> LevelData{"LevelData", "LevelDataManager"};

    static void LoadLevelData() {
        UNBUILT("the level table");
        auto home = std::make_unique<::LevelData>();
        home->LevelID = home->SaveKey = "Level_Home";
        home->IsAHomeArea = true;
        LevelData.Set("Level_Home", std::move(home));
    }
    static void ReloadFromSave() { LoadLevelData(); }
    static void ReTallyNumStarsEarned() {}
};
