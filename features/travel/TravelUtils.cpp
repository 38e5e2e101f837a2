#include "features/travel/TravelUtils.h"

#include "features/account/LogUtils.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/travel/ABLoadPop.h"
#include "features/travel/ACServerUtil.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABMgr.h"
#include "game/assets/GPABMgr.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

// What the kinds of islands that come by download differ in.
struct Kind {
    bool (*isOne)(const std::string& level);
    ABLoadType download;
    const char* entered;  // the preference that it was entered, but for the level's name
};
static constexpr const char* anyEntered = "HaveEnterLevel_";
static constexpr Kind kinds[]{
    {[](const std::string& level) { return GPABMgr::Instance()->ISGPServerLevel(level); }, ABLoadType::GPActivity,
     "HaveEnterGPLevel_"},
    {ABGameManager::IsChainLevel, ABLoadType::ChainActivity, "HaveEnterChainLevel_"},
    {ABGameManager::IsMagicLevel, ABLoadType::MagicActivity, "HaveEnterMagicLevel_"},
    {[](const std::string& level) { return level == ConstUtils::Level_Hask; }, ABLoadType::HaskLand, anyEntered},
    {ABGameManager::IsABLevel, ABLoadType::ServerActivity, anyEntered},
};
static const Kind* KindOf(const std::string& levelName) {
    for (const Kind& kind : kinds)
        if (kind.isOne(levelName)) return &kind;
    return nullptr;
}

// ---- the way there ----

bool TravelUtils::IsReady(const std::string& levelName, Callback<> ready) {
    const Kind* kind = KindOf(levelName);
    if (!kind) return true;
    if (kind->download == ABLoadType::GPActivity ? GPServerUtil::IsLoadComplteByName(levelName)
                                                 : ACServerUtil::IsLoadComplteByName(levelName))
        return true;
    auto download = std::make_shared<ABLoadDefinition>(false, kind->download);
    download->ConfirmCallback = std::move(ready);
    download->SetShowOrder(false);
    PopupManager::Show(download, PopupAdditionMode::STACK);
    return false;
}

static std::string EnteredKey(const std::string& levelName) {
    const Kind* kind = KindOf(levelName);
    return (kind ? kind->entered : anyEntered) + levelName;
}
bool TravelUtils::HaveEntered(const std::string& levelName) { return UPlayerUtils::GetInt(EnteredKey(levelName)) == 1; }

// Islands that follow each other may share a place in the save. The earlier one keeps it until its stay has ended.
static void ClearStaleSave(const std::string& levelName) {
    std::shared_ptr<SaveData_Level> saved = Level::LoadSaveFileWithID(levelName);
    if (!saved || saved->m_LevelName.empty() || saved->m_LevelName == levelName) return;
    if (Land::Of(Game::Instance()->TravelManager->LandOf(saved->m_LevelName)).isPast) return;
    DebugTool::LogError("不同活动关卡使用了同一个存档键值进行存档清除逻辑 {} | {}", saved->m_LevelName, levelName);
    TvSaveLoad::ClearLevelData(levelName);
}

void TravelUtils::Travel(const std::string& levelName) {
    UNBUILT("how long the player was on the island for decorations: \"hometime\"");
    if (const Kind* kind = KindOf(levelName)) {
        if (kind->download == ABLoadType::HaskLand)
            LogUtils::Send("module", {{"id", 1}});
        else if (!HaveEntered(levelName))
            LogUtils::Send("island", {{"id", levelName}, {"task", 0}});
        ClearStaleSave(levelName);
    }
    UPlayerUtils::Save(EnteredKey(levelName), 1);
    Game::Instance()->LoadLevel(levelName);
}

// ---- what waits there ----

bool TravelUtils::HaveItemReward(const std::string& levelName) {
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(levelName);
    return owed && !owed->m_DrawnObjectName.empty();
}

bool TravelUtils::HaveRed(LandType land) {
    const std::string& level = Game::Instance()->TravelManager->On(land).level;
    if (land == LandType::MainLand) {
        UNBUILT("FoodRedUtils.HaveFoddRed");
        return ShopSpecialUtils::HaveMainLandRed() || TaskRedUtils::HaveDailyTaskRed() ||
               EnergyShopRedUtils::HaveMainlandFreeEnergy() || HaveItemReward(level);
    }
    UNBUILT("what waits on the ocean island and the one for decorations");
    bool isDownloaded = land == LandType::ActivityLand_Server || land == LandType::ActivityLand_Chain ||
                        land == LandType::ActivityLand_Magic;
    return isDownloaded && !level.empty() && (!HaveEntered(level) || AtlasRedUtils::HaveRedByLevelName(level));
}

std::optional<TravelUtils::Preview> TravelUtils::GetPreviewActivity() {
    const std::string& present = Game::Instance()->TravelManager->On(LandType::ActivityLand_Server).level;
    for (const std::string& name : ABGameManager::GroupNames()) {
        const IABGroup* group = name[0] == 'A' ? ABMgr::Inst()->GetABGroup(name) : nullptr;
        std::string level = fmt::format("Level_Activity_{}", std::atoi(name.c_str() + 1));
        if (group && level != present && group->StartTime > TvDate::Now() && group->StartTime > group->OpenPreviewTime)
            return Preview{level, group->StartTime};
    }
    return {};
}

static const bool marks = HudButton::Marks("travelObj", [] {
    for (const Land& land : Lands)
        if (land.type != Hud::Instance()->curLandType && TravelUtils::HaveRed(land.type)) return true;
    return false;
});
