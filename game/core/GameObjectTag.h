// Tags of scene objects that the object bag looks for.
#pragma once

#include "game/core/ConstUtils.h"

class GameObjectTag {
public:
    static constexpr const char* BAGDRAWNBTNNAME = "BagDrawnBtn";
    static constexpr const char* BAGDRAWNPANELNAME = ConstUtils::BagDrawnPanelName;
};
