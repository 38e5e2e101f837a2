#include "game/objects/merge/Ui_Component_DrawnChainInfo.h"

DESCRIBE(Ui_Component_DrawnChainInfo)
