#include "game/save/records/PlayerRecord.h"

#include "game/behaviours/loot/LootOrbManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/core/DrawnObject.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/TvPlayer.h"

// The records of features join with them: daily quest 20, chests 32, events 33, shop 55, food 57, newcomer tasks 65,
// daily tasks 66, weekly tasks 67, floating seeds 71, skins 88 and 92, guide tasks 89,
// boosts 97. Keys 35 to 43, 77, 78 and 81 to 86 aren't in use.
SAVE_FIELDS(SaveData_PlayerData, Key(0, &R::m_showingInfoBar), Key(1, &R::m_scrollLockActive),
            Key(2, &R::m_optOutFromAnalytics), Key(3, &R::m_guidCounter), Key(4, &R::m_cap_emblems),
            Key(5, &R::m_cap_stone), Key(6, &R::m_cap_premium), Key(7, &R::m_cap_energy), Key(8, &R::m_emblems),
            Key(9, &R::m_stone), Key(10, &R::m_premium), Key(11, &R::m_energy),
            Key(12, &R::m_saveDataNextEnergyTimestamp), Key(13, &R::m_earnedAdditionalConcurrentHarvesters),
            Key(14, &R::m_mostRecentHomeID), Key(15, &R::m_unlockedAnyCamps), Key(16, &R::m_wasSavedInLevel),
            Key(17, &R::m_savedInLevelID), Key(18, &R::m_permaCostIncs), Key(19, &R::m_purpleStarManagerData),
            Key(21, &R::m_notificationsPermission_asked_1), Key(22, &R::m_notificationsPermission_asked_2),
            Key(23, &R::spawnedStarGoals), Key(24, &R::purchasedAlarmIds), Key(25, &R::totalSleepReduction),
            Key(26, &R::eventCurrencyValue), Key(27, &R::timeOfLastFreeGacha), Key(28, &R::startedEvents),
            Key(29, &R::timeOfEventEnd), Key(30, &R::timeOfLastDailyChest), Key(31, &R::totalDailyChestsReceived),
            Key(34, &R::HasReceivedFreeTimeBoost), Key(44, &R::m_campMergeRequiresOverlap),
            Key(45, &R::m_campAllowChainReactions), Key(46, &R::m_dragonWakingTimestamp),
            Key(47, &R::m_totalDragonActions), Key(48, &R::m_socialDragonClaimed), Key(49, &R::m_invitesSent),
            Key(50, &R::m_inviteResetTimestamp), Key(51, &R::m_giftsSent), Key(52, &R::m_giftResetTimestamp),
            Key(53, &R::m_findFriendsResetTimestamp), Key(54, &R::m_cachedFindFriendsIds), Key(56, &R::m_winnower),
            Key(58, &R::m_worker), Key(59, &R::m_vipWorkerEffectTimestamp), Key(60, &R::m_vipWorker),
            Key(61, &R::m_UnlockFoodID), Key(62, &R::m_IsNewIngredient), Key(63, &R::m_UnlockRoleID),
            Key(64, &R::m_ConstrucrBuildList), Key(68, &R::m_missionData), Key(69, &R::m_SuccessBuildList),
            Key(70, &R::m_GuideStepID), Key(72, &R::m_SuccessGuideIDList), Key(73, &R::m_NewFoodIDList),
            Key(74, &R::m_CanRandomFoodIDList), Key(75, &R::m_GuideMergeID), Key(76, &R::newbieTaskGuids),
            Key(79, &R::m_IsGuideFirstCook), Key(80, &R::m_LootorbList), Key(87, &R::RoleSelectId),
            Key(90, &R::m_PlayerGameVersion), Key(91, &R::newbieTaskAllReceivedMark), Key(93, &R::m_WaterCount),
            Key(94, &R::RecordActivityName), Key(95, &R::m_CacheTriggerIDList), Key(96, &R::HaskBagDrawnDataList),
            Key(98, &R::m_MainRewardEneryCount), Key(99, &R::m_MainRewardEnergyRefreshDay))

namespace {

struct Keeper {
    const char* name;
    void (*save)(SaveData_PlayerData& data);
    void (*load)(SaveData_PlayerData& data);
};

// Who keeps something in the record, in the order in which they are asked and told. One that fails doesn't stop the
// others.
constexpr Keeper keepers[] = {
    {"the version of the save",
     [](SaveData_PlayerData& data) {
         UNBUILT("GameVersionDealManager.OnSave");
         data.m_PlayerGameVersion = "1.1.0";
     },
     [](SaveData_PlayerData&) {}},
    {"the ids of objects", [](SaveData_PlayerData& data) { data.m_guidCounter = DrawnObject::s_guidCounter; },
     [](SaveData_PlayerData& data) {
         DrawnObject::s_guidCounter = std::max(DrawnObject::s_guidCounter, data.m_guidCounter);
     }},
    {"currencies", Currencies::OnSave, [](SaveData_PlayerData& data) { Currencies::OnLoad(data); }},
    {"prices", [](SaveData_PlayerData& data) { data.m_permaCostIncs = PermaCostIncManager::GetSaveDataObject(); },
     [](SaveData_PlayerData& data) {
         if (data.m_permaCostIncs) PermaCostIncManager::InitFromSaveData(*data.m_permaCostIncs);
     }},
    {"what is owed to levels", [](SaveData_PlayerData& data) { data.m_LootorbList = LootOrbManager::lootorbList; },
     [](SaveData_PlayerData& data) { LootOrbManager::lootorbList = data.m_LootorbList; }},
    {"energy", [](SaveData_PlayerData& data) { EnergyManager::Instance()->OnSave(data); },
     [](SaveData_PlayerData& data) { EnergyManager::Instance()->OnLoad(data); }},
    {"the place",
     [](SaveData_PlayerData& data) {
         data.m_mostRecentHomeID = Game::Instance()->m_mostRecentHomeID;
         data.m_unlockedAnyCamps = Level::UnlockedAnyCamps;
         data.m_wasSavedInLevel = Game::InLevelOrHome() && !Game::IsChangingScenes;
         data.m_savedInLevelID = data.m_wasSavedInLevel ? Game::CurrentLevel()->ID : "";
     },
     [](SaveData_PlayerData& data) {
         Game::Instance()->m_mostRecentHomeID = data.m_mostRecentHomeID;
         Level::UnlockedAnyCamps = data.m_unlockedAnyCamps;
         if (data.m_wasSavedInLevel) Game::Instance()->GamePreviouslyExitedOnLevelID = data.m_savedInLevelID;
     }},
    {"switches",
     [](SaveData_PlayerData& data) {
         data.m_showingInfoBar = Game::Instance()->ShowingObjectInfoBar;
         data.m_scrollLockActive = Game::Instance()->ScrollLock_SavedState;
         data.m_campMergeRequiresOverlap = Game::CampMergeRequiresOverlapToInitiate;
         data.m_campAllowChainReactions = Game::CampAllowChainReactions;
     },
     [](SaveData_PlayerData& data) {
         Game::Instance()->player = std::make_shared<TvPlayer>();  // the settings fill it
         Game::Instance()->ShowingObjectInfoBar = data.m_showingInfoBar;
         Game::Instance()->ScrollLock_SavedState = data.m_scrollLockActive;
         Game::CampMergeRequiresOverlapToInitiate = data.m_campMergeRequiresOverlap;
         Game::CampAllowChainReactions = data.m_campAllowChainReactions;
     }},
    {"later features",
     [](SaveData_PlayerData&) {
         UNBUILT(
             "in the player's record: Monster, ShopSaveManager, FloatingSeedManager, the prompts "
             "for notifications, the tasks' managers, the head icon, TvAlarmClockManager, TvEventManager, "
             "TvDailyChestsManager, VictoryChestManager, RoleDataManager, FoodManager, TvChallengeLevelController, "
             "BuildManager, GuideManager, SkinManager, MainlandActivityManager, HaskBagDrawnManager, "
             "BuffManager");
     },
     [](SaveData_PlayerData&) {}}};

}  // namespace

std::shared_ptr<SaveData_PlayerData> SaveData_PlayerData::GetSaveDataObject() {
    // A feature that fails keeps what it saved last.
    std::shared_ptr<SaveData_PlayerData> data = TvSaveLoad::LoadPlayerData();
    if (!data) data = std::make_shared<SaveData_PlayerData>();
    data->m_inviteResetTimestamp = data->m_giftResetTimestamp = data->m_findFriendsResetTimestamp =
        SaveData_TimeStamp{};
    for (const Keeper& keeper : keepers) Guard(keeper.name, [&] { keeper.save(*data); });
    return data;
}

void SaveData_PlayerData::InitGameWithLoadedPlayerData() {
    for (const Keeper& keeper : keepers) Guard(keeper.name, [&] { keeper.load(*this); });
}
