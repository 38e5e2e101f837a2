// The player's own record: what is counted and kept across all islands, and where the game was left.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/save/records/LevelRecords.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_PlayerData : SaveFile<SaveData_PlayerData> {
    uint64_t m_guidCounter = 0;  // from which board objects get their ids
    int m_cap_emblems = 0, m_cap_stone = 0, m_cap_premium = 0;
    int m_cap_energy = 0;  // saved, never restored
    int m_emblems = 0, m_stone = 0, m_premium = 0, m_energy = 0;
    int m_winnower = 0, m_worker = 0, m_vipWorker = 0, m_WaterCount = 0;
    std::optional<SaveData_TimeStamp> m_saveDataNextEnergyTimestamp, m_vipWorkerEffectTimestamp;
    int m_earnedAdditionalConcurrentHarvesters = 0;
    int m_MainRewardEneryCount = 0, m_MainRewardEnergyRefreshDay = 0;  // the day counts from 2023-01-01

    std::string m_mostRecentHomeID;
    bool m_unlockedAnyCamps = false;
    bool m_wasSavedInLevel = false;
    std::string m_savedInLevelID;
    bool m_showingInfoBar = false, m_scrollLockActive = false;
    bool m_campMergeRequiresOverlap = false, m_campAllowChainReactions = true;
    bool m_notificationsPermission_asked_1 = false, m_notificationsPermission_asked_2 = false;
    std::string m_PlayerGameVersion;  // of the save: "1.1.0"

    std::optional<SaveData_PermaCostIncs> m_permaCostIncs;
    std::optional<SaveData_Mission> m_missionData;
    std::vector<std::string> newbieTaskGuids;
    int newbieTaskAllReceivedMark = 0;
    int m_GuideStepID = 0, m_GuideMergeID = 0;
    std::vector<int> m_SuccessGuideIDList, m_CacheTriggerIDList;
    int m_UnlockFoodID = 0, m_UnlockRoleID = 0, RoleSelectId = 0;
    bool m_IsNewIngredient = false, m_IsGuideFirstCook = false;
    std::vector<int> m_NewFoodIDList, m_CanRandomFoodIDList;
    std::vector<int> m_ConstrucrBuildList, m_SuccessBuildList;
    std::vector<std::string> RecordActivityName;
    std::vector<SaveData_BagDrawn> HaskBagDrawnDataList;
    std::vector<SaveData_BringHome> m_LootorbList;
    std::vector<int> spawnedStarGoals;
    std::vector<std::string> purchasedAlarmIds;
    int totalSleepReduction = 0;
    int64_t timeOfLastDailyChest = 0;  // file time, UTC
    int totalDailyChestsReceived = 0;
    bool HasReceivedFreeTimeBoost = false;

    // ---- kept as they come; nothing sets them any more ----
    bool m_optOutFromAnalytics = false;
    std::optional<SaveData_PurpleStarManager> m_purpleStarManagerData;
    int eventCurrencyValue = 0;
    int64_t timeOfLastFreeGacha = 0, timeOfEventEnd = 0;
    std::vector<std::string> startedEvents, m_cachedFindFriendsIds;
    std::optional<SaveData_TimeStamp> m_dragonWakingTimestamp;
    int m_totalDragonActions = -1;
    int m_socialDragonClaimed = 0, m_invitesSent = 0, m_giftsSent = 0;
    std::optional<SaveData_TimeStamp> m_inviteResetTimestamp, m_giftResetTimestamp, m_findFriendsResetTimestamp;

    static const SaveFields<SaveData_PlayerData> fields;

    // From the live game, and back to it.
    static std::shared_ptr<SaveData_PlayerData> GetSaveDataObject();
    void InitGameWithLoadedPlayerData();
};
