/*
 * Opens the guide through UIUtil and closes it through its own OnHide, but only while its object
 * is active.
 */
#include "game/ui/panels/UIPanelManager.h"

#include "game/ui/panels/UIUtil.h"

DESCRIBE(UIPanelManager, HUDPanel, ModalPanel, ObjectInfoBarPanel, TomeTipPanel, ShopPanel, PremiumPanel, GuidePanel)

void UIPanelManager::ShowGuidePanel() { UIUtil::OpenView(GuidePanel); }
void UIPanelManager::CloseGuidePanel(bool canCheckChacePanel) {
    if (IsGuidePanelOpen()) GuidePanel->OnHide(canCheckChacePanel);
}
