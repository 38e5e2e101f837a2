/*
 * Names the six panel fields of UIPanelManager in its description.
 */
#include "game/ui/UIPanelManager.h"

DESCRIBE(UIPanelManager, HUDPanel, ModalPanel, ObjectInfoBarPanel, TomeTipPanel, ShopPanel, PremiumPanel)
