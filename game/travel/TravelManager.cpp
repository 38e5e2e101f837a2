/*
 * Ties three lands to their level names on construction and answers the reverse question by
 * searching the land records. While statics are initialised, it also registers three fields to be
 * kept and the condition under which the travel button shows.
 */
#include "game/travel/TravelManager.h"

#include "engine/host/Log.h"
#include "game/core/ConstUtils.h"
#include "game/progression/guides/GuideManager.h"
#include "game/save/records/Shares.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

TravelManager::TravelManager() {
    On(LandType::MainLand).level = ConstUtils::Level_Home;
    On(LandType::OceanLand).level = ConstUtils::Level_Ocean;
    On(LandType::HaskLand).level = ConstUtils::Level_Hask;
    UNBUILT("the schedule of islands");
}

// An empty name is turned away first, because it would otherwise match a land whose own level is
// still empty. An unknown name gives None too.
LandType TravelManager::LandOf(const std::string& level) const {
    if (!level.empty())
        for (const Land& land : Lands)
            if (On(land.type).level == level) return land.type;
    return LandType::None;
}

// The array exists for the calls in its initialisers; each entry pairs a number and a label with
// one member.
static const bool kept[]{
    TravelShares::Keep(21, "name", &TravelManager::CustomUserName),
    TravelShares::Keep(22, "name under review", &TravelManager::IsNameChecking),
    TravelShares::Keep(23, "names so far", &TravelManager::NameSetCount),
};

static const bool joined = HudButton::Shows("travelObj", [] {
    const Hud& hud = *Hud::Instance();
    // In the ocean land the button waits for guide 639; elsewhere only the Hask house hides it.
    // The HUD is dereferenced unchecked, so it must exist when this runs.
    return !hud.IsHaskHouse() && (!hud.IsOceanLand() || GuideManager::IsAlreadyGuide(639));
});
