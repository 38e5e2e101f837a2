// The buttons of the decoration island, as far as their templates can't say it.
#include "features/decoration/HomeTownBagPanel.h"
#include "features/travel/TravelUtils.h"
#include "game/core/ConstUtils.h"
#include "game/lands/LandType.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

static const bool joined[]{
    HudButton::Taps("haskBagBtn", HomeTownBagPanel::Open),
    HudButton::Shows("haskSwitchBtn", [] { return Hud::Instance()->IsHaskHouse(); }),
    HudButton::Taps("haskSwitchBtn", [] { TravelUtils::Go(LandType::HaskLand); }),
};
