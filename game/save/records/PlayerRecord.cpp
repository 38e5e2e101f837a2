#include "game/save/records/PlayerRecord.h"

#include "game/core/VersionCtrl.h"
#include "game/save/storage/TvSaveLoad.h"

// The other keys belong to features, which join with them:
//
//     13 extra harvesters     18 dearer goods            20 daily quest            21, 22 prompts for notifications
//     23-25 alarm clocks      26 wallet of events        30, 31 daily chests       32 victory chests
//     33 events               34 free time boost         55 shop                   57, 61, 62, 73 food
//     63 roles                64, 69 buildings           65, 76, 91 newcomer tasks 66 daily tasks
//     67 weekly tasks         68 missions                70, 72, 75, 95 guides     71 floating seeds
//     80 owed to levels       87 head icon               88, 92 skins              89 guide tasks
//     94 activities           96 bag of the hask island  97 boosts            100 things to take home
//     110 exchange codes      111 boosters              112 first house for dragons
//
// 35 to 43, 74, 77 to 79 and 81 to 86 aren't in use.
SAVE_FIELDS(SaveData_PlayerData, Key(0, &R::m_showingInfoBar), Key(1, &R::m_scrollLockActive),
            Key(2, &R::m_optOutFromAnalytics), Key(3, &R::m_guidCounter), Key(4, &R::m_cap_emblems),
            Key(5, &R::m_cap_stone), Key(6, &R::m_cap_premium), Key(7, &R::m_cap_energy), Key(8, &R::m_emblems),
            Key(9, &R::m_stone), Key(10, &R::m_premium), Key(11, &R::m_energy),
            Key(12, &R::m_saveDataNextEnergyTimestamp), Key(14, &R::m_mostRecentHomeID),
            Key(15, &R::m_unlockedAnyCamps), Key(16, &R::m_wasSavedInLevel), Key(17, &R::m_savedInLevelID),
            Key(19, &R::m_purpleStarManagerData), Key(27, &R::timeOfLastFreeGacha), Key(28, &R::startedEvents),
            Key(29, &R::timeOfEventEnd), Key(44, &R::m_campMergeRequiresOverlap),
            Key(45, &R::m_campAllowChainReactions), Key(46, &R::m_dragonWakingTimestamp),
            Key(47, &R::m_totalDragonActions), Key(48, &R::m_socialDragonClaimed), Key(49, &R::m_invitesSent),
            Key(50, &R::m_inviteResetTimestamp), Key(51, &R::m_giftsSent), Key(52, &R::m_giftResetTimestamp),
            Key(53, &R::m_findFriendsResetTimestamp), Key(54, &R::m_cachedFindFriendsIds), Key(56, &R::m_winnower),
            Key(58, &R::m_worker), Key(59, &R::m_vipWorkerEffectTimestamp), Key(60, &R::m_vipWorker),
            Key(90, &R::m_PlayerGameVersion), Key(93, &R::m_WaterCount), Key(98, &R::m_MainRewardEneryCount),
            Key(99, &R::m_MainRewardEnergyRefreshDay))

std::shared_ptr<SaveData_PlayerData> SaveData_PlayerData::GetSaveDataObject() {
    std::shared_ptr<SaveData_PlayerData> data = TvSaveLoad::LoadPlayerData();
    if (!data) data = std::make_shared<SaveData_PlayerData>();
    data->m_inviteResetTimestamp = data->m_giftResetTimestamp = data->m_findFriendsResetTimestamp =
        SaveData_TimeStamp{};
    // A later one stays: the player may have gone back to an older copy of the game for a while.
    if (VersionCtrl::ToVersion(data->m_PlayerGameVersion) < VersionCtrl::ToVersion(VersionCtrl::Version))
        data->m_PlayerGameVersion = VersionCtrl::Version;
    PlayerShares::Save(*data);
    return data;
}

void SaveData_PlayerData::InitGameWithLoadedPlayerData() { PlayerShares::Load(this); }
