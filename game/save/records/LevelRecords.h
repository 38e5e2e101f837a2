// The saved state of a level, its statistics, and those of the home.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/board/FogGroupID.h"
#include "game/save/records/BoardRecords.h"
#include "game/save/records/ObjectRecord.h"
#include "game/save/records/SaveFields.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_Goal {
    std::string m_localID;  // within its level
    int m_timesDoneSoFar = 0;
    bool m_completed = false, m_everViewed = false;
    static const SaveFields<SaveData_Goal> fields;
};

struct SaveData_MissionVo {
    int missionId = 0, currentCount = 0;
    bool isReceived = false;
    static const SaveFields<SaveData_MissionVo> fields;
};
struct SaveData_Mission {
    std::vector<int> finishedTalkIds, everFinishedMissions;
    std::vector<SaveData_MissionVo> saveData_MissionVos;
    bool haveReceiveNormalReward = false, HaveBuyExtraReward = false, haveReceiveExtraReward = false;
    static const SaveFields<SaveData_Mission> fields;
};

struct SaveData_Level : SaveFile<SaveData_Level> {
    int m_currentExp = 0, m_CurLevel = 0;
    std::optional<SaveData_Mission> m_missionData;
    std::optional<SaveData_Board> m_boardData;
    std::vector<std::shared_ptr<SaveData_DrawnObject>> m_drawnObjectsData;
    std::optional<SaveData_Camera> m_cameraData;
    std::vector<SaveData_Goal> m_goals;
    std::optional<SaveData_Timer> m_playTimeData;
    bool m_rewardsSavedToFile = false, m_levelComplete = false;
    int m_mapVersion = -1;  // of the level's row when it was saved
    std::string m_assetMapVersion;
    int m_ProgressActivityRoleID = 0;
    int m_LevelEnergy = 0, m_BagCapcity = 0, m_FishBoxCapcity = 0;
    std::optional<SaveData_TimeStamp> m_EnergyRecoverTimer;  // when it was saved
    int m_LeftRecoverTime = 0;  // seconds that were left then until the next point of energy
    std::string m_LevelName;
    std::vector<SaveData_BagDrawn> BagDrawnDataList, FishPoolDataList;
    std::vector<FogGroupID> m_ChargeIslandFogIDList;  // what the player has paid for
    std::vector<std::string> m_WallPaperIDList;       // by wall, empty for a bare one
    TvSyncObject others;                              // the features' keys
    static const SaveFields<SaveData_Level> fields;
    bool IsEmpty() const override { return m_drawnObjectsData.empty(); }

    // Of the level that is being built, while it is; none for one that wasn't saved.
    static inline std::shared_ptr<SaveData_Level> CurrentLoadedData;
};

struct SaveData_LevelStats : SaveFile<SaveData_LevelStats> {
    int m_timesWon = 0, m_timesLost = 0, m_maxStarsAchieved = 0, m_highScore = 0;
    float m_bestTime = 0;  // seconds
    int m_timesWonSinceLastReward = 0, m_numProgressRewardsCollected = 0, m_timesExitedWithoutEnd = 0;
    static const SaveFields<SaveData_LevelStats> fields;
};

struct SaveData_LevelVersion {
    int version = 0;  // of the map
};

// What was earned elsewhere for a level and waits there.
struct SaveData_BringHome {
    std::string levelName;
    std::vector<std::string> m_DrawnObjectName;  // in the order earned
    static const SaveFields<SaveData_BringHome> fields;
};

struct SaveData_HomeStats : SaveFile<SaveData_HomeStats> {
    int m_dragonPower = 0;
    int m_unhealedLand = 0, m_healedLand = 0, m_fogTilesLeft = 0;
    int m_runningScore = 0;
    std::string m_bestDragon1, m_bestDragon2, m_bestDragon3;
    int m_starsEarned = 0;
    int m_homeSleepDiscount = 1;                  // carried from load to save
    std::string m_bestHomeId = "MonsterHouse_1";  // the same
    static const SaveFields<SaveData_HomeStats> fields;
};
