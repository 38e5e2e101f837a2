// Tags of scene objects that the touch input, the object bag and the fish pool look for.
#pragma once

#include "game/core/ConstUtils.h"

class GameObjectTag {
public:
    static constexpr const char* BAGDRAWNBTNNAME = "BagDrawnBtn";
    static constexpr const char* BAGDRAWNPANELNAME = ConstUtils::BagDrawnPanelName;
    static constexpr const char* FISHPOOLTAGNAME = "FishPool";
    static constexpr const char* INPOOLFISH = "InPoolFish";
};
