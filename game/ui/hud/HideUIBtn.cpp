#include "game/ui/hud/HideUIBtn.h"

#include "game/ui/hud/Hud.h"

DESCRIBE(HideUIBtn, hideMark, OnClickHideAll)

void HideUIBtn::Enabled() {
    if (hideMark) hideMark->SetActive(isHideAll);
}
void HideUIBtn::OnClickHideAll() {
    isHideAll = !isHideAll;
    Enabled();
    if (isHideAll)
        Hud::Instance()->HideAll();
    else
        Hud::Instance()->ShowAll();
}
