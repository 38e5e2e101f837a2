// The button that takes the HUD away, for a free view of the island, and brings it back.
#pragma once

#include "game/core/Singletons.h"

class HideUIBtn : public Component, public SingleMono<HideUIBtn> {
    DESCRIBED(HideUIBtn, Component)
public:
    Ref<SceneObject> hideMark;

    void OnClickHideAll();

protected:
    void EachFrame() override;  // others move the HUD, too
};
