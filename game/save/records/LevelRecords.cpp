/*
 * Ties the members of the goal, mission, level, statistics and home records to numbered keys of
 * the save. A level's record contains the mission, board, camera and goal records, so a change to
 * one of their tables changes the level's save too. Its objects are also keyed by SaveKey and its
 * goals by m_localID, which therefore has to be distinct within a level. Key numbers needn't
 * follow the order of the struct: m_CurLevel is declared second but has key 13.
 */
#include "game/save/records/LevelRecords.h"

// Each key names its member, so reordering the struct wouldn't disturb this table. It would
// disturb Goal::GetSaveDataObject, which fills the record by position: with 2 times done, not
// completed and viewed, 2 goes under key 1, false under 2 and true under 3.
SAVE_FIELDS(SaveData_Goal, Key(0, &R::m_localID), Key(1, &R::m_timesDoneSoFar), Key(2, &R::m_completed),
            Key(3, &R::m_everViewed))

SAVE_FIELDS(SaveData_MissionVo, Key(0, &R::missionId), Key(1, &R::currentCount), Key(2, &R::isReceived))
SAVE_FIELDS(SaveData_Mission, Key(0, &R::finishedTalkIds), Key(1, &R::saveData_MissionVos),
            Key(2, &R::everFinishedMissions), Key(3, &R::haveReceiveNormalReward), Key(4, &R::HaveBuyExtraReward),
            Key(5, &R::haveReceiveExtraReward))

// Keys 14 to 16 and 23 to 25 aren't in use. Key 6 belongs to the director of the level's enemies, 10 and
// 11 to the clock of challenges; they join LevelShares.
SAVE_FIELDS(SaveData_Level, Key(0, &R::m_currentExp), Key(1, &R::m_boardData),
            Key(2, &R::m_drawnObjectsData).KeyedBy(&SaveData_DrawnObject::SaveKey), Key(3, &R::m_cameraData),
            Key(4, &R::m_goals).KeyedBy(&SaveData_Goal::m_localID), Key(5, &R::m_playTimeData),
            Key(7, &R::m_rewardsSavedToFile), Key(8, &R::m_mapVersion), Key(9, &R::m_levelComplete),
            Key(12, &R::m_assetMapVersion),
            Key(13, &R::m_CurLevel), Key(17, &R::m_ProgressActivityRoleID), Key(18, &R::m_missionData),
            Key(19, &R::m_LevelEnergy), Key(20, &R::m_EnergyRecoverTimer), Key(21, &R::m_LeftRecoverTime),
            Key(22, &R::m_LevelName), Key(26, &R::BagDrawnDataList), Key(27, &R::m_BagCapcity),
            Key(28, &R::m_FishBoxCapcity), Key(29, &R::FishPoolDataList), Key(30, &R::m_ChargeIslandFogIDList),
            Key(31, &R::m_WallPaperIDList))

SAVE_FIELDS(SaveData_LevelStats, Key(0, &R::m_timesWon), Key(1, &R::m_timesLost), Key(2, &R::m_maxStarsAchieved),
            Key(3, &R::m_highScore), Key(4, &R::m_bestTime), Key(5, &R::m_timesWonSinceLastReward),
            Key(6, &R::m_numProgressRewardsCollected), Key(7, &R::m_timesExitedWithoutEnd))

SAVE_FIELDS(SaveData_HomeStats, Key(0, &R::m_dragonPower), Key(1, &R::m_unhealedLand), Key(2, &R::m_healedLand),
            Key(3, &R::m_fogTilesLeft), Key(4, &R::m_runningScore), Key(5, &R::m_bestDragon1),
            Key(6, &R::m_bestDragon2), Key(7, &R::m_bestDragon3), Key(8, &R::m_starsEarned),
            Key(9, &R::m_homeSleepDiscount), Key(10, &R::m_bestHomeId))

SAVE_FIELDS(SaveData_BringHome, Key(0, &R::levelName), Key(1, &R::m_DrawnObjectName))
