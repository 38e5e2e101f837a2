/*
 * Toggles the HUD from its own away state, and compares that state each frame so the mark follows
 * it.
 */
#include "game/ui/hud/HideUIBtn.h"

#include "game/ui/hud/Hud.h"

DESCRIBE(HideUIBtn, hideMark, OnClickHideAll)

void HideUIBtn::EachFrame() {
    const Hud* hud = Hud::Instance();
    if (hideMark && hud && hideMark->IsActive() != hud->IsAway()) hideMark->SetActive(hud->IsAway());
}
void HideUIBtn::OnClickHideAll() { Hud::Instance()->HideForPlayer(!Hud::Instance()->IsAway()); }
