#include "game/lands/TravelManager.h"

#include "engine/host/Log.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/Shares.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

TravelManager::TravelManager() {
    On(LandType::MainLand).level = ConstUtils::Level_Home;
    On(LandType::OceanLand).level = ConstUtils::Level_Ocean;
    On(LandType::HaskLand).level = ConstUtils::Level_Hask;
    CheckRefresh_Server();
    UNBUILT("the schedule of islands");
}

void TravelManager::CheckRefresh_Server() {
    std::string& island = On(LandType::ActivityLand_Server).level;
    if (const IABGroup* group = island.empty() ? nullptr : ABGameManager::GetGroupByGameLevelName(island)) {
        bool isHere = Game::CurrentLevel() && Game::CurrentLevel()->ID == island;
        if (isHere || SyncTime::Now() < group->LimitEndTime) return;
    }
    island.clear();
    for (const std::string& name : ABGameManager::GroupNames()) {
        std::string level = fmt::format("Level_Activity_{}", std::atoi(name.c_str() + 1));
        if (name[0] != 'A' || ABGameManager::IsChainLevel(level) || ABGameManager::IsMagicLevel(level)) continue;
        const IABGroup* group = ABGameManager::GetGroupByGameLevelName(level);
        if (!group || SyncTime::Now() < group->StartTime || SyncTime::Now() >= group->LimitEndTime) continue;
        island = level;
        return DebugTool::Log("活动当前活动岛信息 name:{0} start:{1} end:{2}", island, group->StartTime.ToText(),
                              group->LimitEndTime.ToText());
    }
}

LandType TravelManager::LandOf(const std::string& level) const {
    if (!level.empty())
        for (const Land& land : Lands)
            if (On(land.type).level == level) return land.type;
    return LandType::None;
}

static const bool kept[]{
    TravelShares::Keep(21, "name", &TravelManager::CustomUserName),
    TravelShares::Keep(22, "name under review", &TravelManager::IsNameChecking),
    TravelShares::Keep(23, "names so far", &TravelManager::NameSetCount),
};

static const bool joined = HudButton::Shows("travelObj", [] {
    const Hud& hud = *Hud::Instance();
    return !hud.IsHaskHouse() && (!hud.IsOceanLand() || Questions::IsGuideDone(639));
});
