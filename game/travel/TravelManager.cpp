#include "game/travel/TravelManager.h"

#include "engine/host/Log.h"
#include "game/core/ConstUtils.h"
#include "game/progression/GuideManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

TravelManager::TravelManager() {
    On(LandType::MainLand).level = "Level_Home";
    On(LandType::OceanLand).level = "Level_Townland";
    On(LandType::HaskLand).level = "Level_HaskIsland";
    UNBUILT("the schedule of islands");
}

LandType TravelManager::LandOf(const std::string& level) const {
    if (!level.empty())
        for (const Land& land : Lands)
            if (On(land.type).level == level) return land.type;
    return LandType::None;
}

static const bool joined = HudButton::Shows("travelObj", [] {
    const Hud& hud = *Hud::Instance();
    return !hud.IsHaskHouse() && (!hud.IsOceanLand() || GuideManager::IsAlreadyGuide(639));
});
