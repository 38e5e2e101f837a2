#include "game/ui/hud/HUD_Button_CloudSettings.h"

DESCRIBE(HUD_Button_CloudSettings, Container_Spinner, Container_SyncFailed, ShowSpinner, HideSpinner, ShowSyncFailed,
         HideSyncFailed)
