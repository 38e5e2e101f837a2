// The player's own record: what is counted and kept across all islands, and where the game was left. Features keep
// theirs in it by PlayerShares (Shares.h).
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/save/records/Shares.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_PlayerData : SaveFile<SaveData_PlayerData> {
    std::string m_PlayerGameVersion;  // the latest that has saved it

    uint64_t m_guidCounter = 0;  // from which board objects get their ids
    int m_cap_emblems = 0, m_cap_stone = 0, m_cap_premium = 0;
    int m_cap_energy = 0;  // saved, never restored
    int m_emblems = 0, m_stone = 0, m_premium = 0, m_energy = 0;
    int m_winnower = 0, m_worker = 0, m_vipWorker = 0, m_WaterCount = 0;
    std::optional<SaveData_TimeStamp> m_saveDataNextEnergyTimestamp, m_vipWorkerEffectTimestamp;
    int m_MainRewardEneryCount = 0, m_MainRewardEnergyRefreshDay = 0;  // the day counts from 2023-01-01

    std::string m_mostRecentHomeID;
    bool m_unlockedAnyCamps = false;
    bool m_wasSavedInLevel = false;
    std::string m_savedInLevelID;
    bool m_showingInfoBar = false, m_scrollLockActive = false;
    bool m_campMergeRequiresOverlap = false, m_campAllowChainReactions = true;

    // ---- kept as they come; nothing sets them any more ----
    bool m_optOutFromAnalytics = false;
    std::optional<SaveData_PurpleStarManager> m_purpleStarManagerData;
    int64_t timeOfLastFreeGacha = 0, timeOfEventEnd = 0;
    std::vector<std::string> startedEvents, m_cachedFindFriendsIds;
    std::optional<SaveData_TimeStamp> m_dragonWakingTimestamp;
    int m_totalDragonActions = -1;
    int m_socialDragonClaimed = 0, m_invitesSent = 0, m_giftsSent = 0;
    std::optional<SaveData_TimeStamp> m_inviteResetTimestamp, m_giftResetTimestamp, m_findFriendsResetTimestamp;

    TvSyncObject others;  // the features' keys
    static const SaveFields<SaveData_PlayerData> fields;

    // From the live game, and back to it.
    static std::shared_ptr<SaveData_PlayerData> GetSaveDataObject();
    void InitGameWithLoadedPlayerData();
};
