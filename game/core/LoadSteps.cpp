// What is loaded, in its order: tables first, then what the player saved.
#include "game/assets/ABGameManager.h"
#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "game/behaviours/loot/LootTable.h"
#include "game/board/Level.h"
#include "game/board/MapData.h"
#include "game/board/WorldMapManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/MatchRecipe.h"
#include "game/progression/LevelExpManager.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/records/SettingsRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/TvPlayer.h"
#include "game/text/LanguageAdapterDefinitionManager.h"

static void LoadPlayer() {
    std::shared_ptr<SaveData_PlayerData> player = TvSaveLoad::LoadPlayerData();
    UNBUILT("GameVersionDealManager.OnLoad, boosts, skins");
    PlayerShares::Load(player.get());
    if (!player) Currencies::SetNewGameData();
    ABGameManager::CollectStaticGroups();
    Game::Instance()->InitManagersFromPlayer(player.get());
    TravelShares::Load(TvSaveLoad::LoadTravel().get());
}

static void LoadSettings() {
    if (auto settings = TvSaveLoad::LoadSettings()) settings->InitSettingsFromSaveData();
    UNBUILT("the list of deleted mails");
    if (KessaryAppConfig::IN_TOBBEL_TEST) Game::Instance()->player->isTobbelEnabled = true;
}

static void LoadObjectDefState() {
    if (auto known = TvSaveLoad::LoadObjectStates()) known->InitObjectDefStateFromSaveData();
}

static void LoadCollectData() {
    UNBUILT("FoodIngredientManager.Init, FishIslandManager.Init");
    CollectShares::Load(TvSaveLoad::LoadCollect().get());
}

static void LoadAudioManager() {
    auto settings = TvSaveLoad::LoadSettings();
    if (!settings) return;
    AudioManager::Instance()->IsSoundOn = settings->m_soundOn;
    MusicManager::Instance()->MusicToggled(settings->m_musicOn);
}

std::vector<LoadStep> LoadSequence::Steps() {
    // clang-format off
    constexpr bool wait = true, goOn = false, needed = true;
    return {
        {"Resource groups", 3, wait, {{"groups", ABGameManager::PrepareGroups}}},
        {"Globals", 1, wait, {
            {"global variables", Globals::Init, needed},
            {"lucky energy", [] { UNBUILT("LuckyData.Init"); }},
            {"newbie tasks", [] { UNBUILT("NewbieTaskData.Init"); }},
            {"exchange codes", [] { UNBUILT("ExchangeCodeData.Init"); }},
            {"lotteries", [] { UNBUILT("LotterySuiteItemGuideData, LotteryPointsItemData, LotterySuitItemData, LotterySuitData, LotteryInfoData"); }},
            {"experience", [] { LevelExpManager::LoadExpData(); }},
            {"places for languages", [] { LanguageAdapterDefinitionManager::Instance()->LoadConfig(); }}}},
        {"Tome Tips", 1, wait, {{"tips", [] { UNBUILT("TomeTip.LoadTips"); }}}},
        {"Land Tileset", 1, wait, {{"tile sets", [] { TilesetManager::Instance()->LoadTileFile(); }}}},
        {"Currencies", 1, wait, {{"currencies", Currencies::Init}}},
        {"Loot Tables", 2, wait, {
            {"loot tables", LootTable::LoadLootTables},
            {"loot lists", LootListDefinition::LoadPredefinedBundles}}},
        {"Match Recipes", 2, wait, {{"recipes", MatchRecipe::LoadRecipes}}},
        {"Object Definitions", 6, wait, {
            {"objects", MatchObjectDefinition::LoadMatchObjectDefs},
            {"decorations", [] { UNBUILT("DrawnObjectManager.LoadDecorateDefinition"); }}}},
        {"Projectiles", 2, goOn, {{"projectiles", [] { UNBUILT("ProjectileDefinition.LoadProjectileDefinitions"); }}}},
        {"Dragon Definitions", 4, goOn, {{"dragons", [] { UNBUILT("MonsterDefinition.LoadMonsterDefs"); }}}},
        {"Enemy Definitions", 1, goOn, {{"enemies", [] { UNBUILT("EnemyDefinition.LoadEnemyDefs"); }}}},
        {"Enemy Scenarios", 1, wait, {{"enemy scenarios", [] { UNBUILT("EnemyScenarioDefinition.LoadEnemyScenarioDefs"); }}}},
        {"Level Data", 3, wait, {
            {"levels", LevelDataManager::LoadLevelData, needed},
            {"weather", [] { UNBUILT("GameEnvironmentManager.Load"); }}}},
        {"Build Menu Data", 1, goOn, {{"build menu", [] { UNBUILT("BuildMenu_ItemDefinition.Init_LoadDefinitions"); }}}},
        {"Shop Menu Data", 1, goOn, {
            {"shops", [] { UNBUILT("ShopMenu_ItemDefinition, ShopCoinData, ShopIngredientData, ShopHouseData, ShopSpecialData, MergeItemPriceData"); }}}},
        {"Goals", 3, goOn, {{"goals", [] { UNBUILT("GoalManager.Init, GoalManager.LoadGoals"); }}}},
        {"Shouts", 1, goOn, {{"shouts", [] { UNBUILT("Shouts.LoadShouts"); }}}},
        {"Egg Nest Chest Map", 0.5f, goOn, {{"eggs, nests, chests", [] { UNBUILT("EggNestChestMap.Load"); }}}},
        {"Retention Chests", 1, wait, {{"daily chests", [] { UNBUILT("DailyChestDefinition.LoadDailyChestDefinitions"); }}}},
        {"Match Recipe Cleanup", 1, goOn, {{"recipes", MatchRecipe::CleanUp}}},
        {"Timed Shop Menu Data", 1, goOn, {{"timed shop", [] { UNBUILT("TimedShopMenu_ItemDefinition.Init_LoadDefinitions"); }}}},
        {"Sleeping Time Data", 0.2f, goOn, {{"sleeping times", [] { UNBUILT("SleepingTimeData.LoadData"); }}}},
        {"CinematicsData", 0.2f, goOn, {{"cinematics", [] { UNBUILT("CinematicsData.LoadData"); }}}},
        {"Egg Bank Item Drop Data", 0.2f, goOn, {{"egg bank drops", [] { UNBUILT("TvEggBankItemDropManager.Init"); }}}},
        {"Billing", 1, wait, {{"billing", [] { UNBUILT("Billing.Initialize"); }}}},
        {"Player Game Data", 1, goOn, {{"player", LoadPlayer, needed}}},
        {"Settings", 0.2f, goOn, {{"settings", LoadSettings}}},
        {"Owned Monsters", 1, goOn, {{"owned dragons", [] { UNBUILT("OwnedMonsterManager.Init"); }}}},
        {"Tutorial", 0.5f, goOn, {{"energy shops", [] { UNBUILT("EnergyShopMgr.InitFromSaveData"); }}}},
        {"ObjectDefState", 2, goOn, {{"seen objects", LoadObjectDefState}}},
        {"Metrics", 0.2f, goOn, {{"metrics", [] { UNBUILT("InnerMetrics.Init"); }}}},
        {"Audio Manager", 0.2f, goOn, {{"sounds", LoadAudioManager}}},
        {"Egg Bank", 0.2f, goOn, {{"egg bank", [] { UNBUILT("TvSaveLoad.LoadEggBank"); }}}},
        {"Purchase History", 0.2f, goOn, {{"purchases", [] { UNBUILT("TvSaveLoad.LoadPurchaseHistory"); }}}},
        {"World Map", 0.2f, goOn, {{"world map", WorldMapManager::Init}}},
        {"Events", 1, goOn, {{"live events", [] { UNBUILT("TvEventManager.Init, TvEventManager.LoadEvent"); }}}},
        {"Breeds", 0.2f, goOn, {{"breeds", [] { UNBUILT("DragonBreedLoader.Load"); }}}},
        {"CollectData", 1, goOn, {{"ingredients and fish", LoadCollectData}}},
        {"FoodData", 1, goOn, {{"food", [] { UNBUILT("FoodManager.Init"); }}}},
        {"ExcavateData", 1, goOn, {{"excavation", [] { UNBUILT("ExcavateManager.LoadData"); }}}},
        {"GiftDefinition", 1, goOn, {{"gifts", [] { UNBUILT("GiftDefinitionManager.Init, ShopSaveManager.CheckRefresh"); }}}},
        {"FloatingSeedsData", 0.5f, goOn, {{"floating seeds", [] { UNBUILT("FloatingSeedManager.Init"); }}}},
        {"GuideData", 1, goOn, {{"guides", [] { UNBUILT("GuideManager.LoadGuideData"); }}}},
        {"IslandActivityData", 0.2f, goOn, {{"island activities", [] { UNBUILT("IslandActivityManager.Load"); }}}},
        {"MainActivityData", 0.5f, goOn, {{"main-island activities", [] { UNBUILT("MainlandActivityManager.Load and OnLoad_…"); }}}},
    };
    // clang-format on
}

void LoadSequence::ReadSavesAgain() {
    std::vector<LoadStep> all = Steps();
    auto at = [&](std::string_view name) {
        return std::find_if(all.begin(), all.end(), [&](const LoadStep& step) { return step.name == name; });
    };
    LoadSequence again({at("Player Game Data"), at("Events")});
    while (again.RunFrame() == Loading) {
    }
}
