#include "game/ui/panels/UIPanelManager.h"

DESCRIBE(UIPanelManager, HUDPanel, ModalPanel, ObjectInfoBarPanel, TomeTipPanel, ShopPanel, PremiumPanel)
