#include "game/travel/TravelManager.h"

#include "game/progression/GuideManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

static const bool joined = HudButton::Shows("travelObj", [] {
    const Hud& hud = *Hud::Instance();
    return !hud.IsHaskHouse() && (!hud.IsOceanLand() || GuideManager::IsAlreadyGuide(639));
});
