// The layers of the level scene's UI, below which panels and dialogs hang.
#pragma once

#include "game/core/Singletons.h"

class UIPanelManager : public Component, public SingleMono<UIPanelManager> {
    DESCRIBED(UIPanelManager, Component)
public:
    Ref<SceneObject> HUDPanel, ModalPanel, ObjectInfoBarPanel, TomeTipPanel, ShopPanel, PremiumPanel;
};
