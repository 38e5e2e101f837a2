// The layers of the level scene's UI, below which panels and dialogs hang.
#pragma once

#include "game/core/Singletons.h"
#include "game/ui/panels/NormalUIPanel.h"

class UIPanelManager : public Component, public SingleMono<UIPanelManager> {
    DESCRIBED(UIPanelManager, Component)
public:
    Ref<SceneObject> HUDPanel, ModalPanel, ObjectInfoBarPanel, TomeTipPanel, ShopPanel, PremiumPanel;
    Ref<NormalUIPanel> GuidePanel;  // comes at once, over whatever is open

    void ShowGuidePanel();
    void CloseGuidePanel(bool canCheckChacePanel);
    bool IsGuidePanelOpen() const { return GuidePanel && GuidePanel->Object().IsActive(); }
};
