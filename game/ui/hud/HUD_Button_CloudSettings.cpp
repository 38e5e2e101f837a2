/*
 * Keeps the failed state in a static, so it can be set while no button exists and is applied when
 * one is created.
 */
#include "game/ui/hud/HUD_Button_CloudSettings.h"

#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(HUD_Button_CloudSettings, Container_Spinner, Container_SyncFailed, ShowSpinner, HideSpinner, ShowSyncFailed,
         HideSyncFailed, OnClick)

void HUD_Button_CloudSettings::SetSyncFailed(bool to) {
    hasSyncFailed = to;
    if (Exists()) SetShown(Instance()->Container_SyncFailed, to);
}
void HUD_Button_CloudSettings::OnClick() { TipsManager::ShowTipKey("Dialogs/Copy_Failed"); }
