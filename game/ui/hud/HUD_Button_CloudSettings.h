// The sign on the HUD that the saves are on their way to the cloud, or didn't get there.
#pragma once

#include "game/core/Singletons.h"
#include "game/ui/widgets/SetShown.h"

class HUD_Button_CloudSettings : public Component, public SingleMono<HUD_Button_CloudSettings> {
    DESCRIBED(HUD_Button_CloudSettings, Component)
public:
    Ref<SceneObject> Container_Spinner, Container_SyncFailed;

    // Holds for all islands, until it is told otherwise.
    static void SetSyncFailed(bool to);
    void OnClick();  // tells what it means

    void ShowSpinner() { SetShown(Container_Spinner, true); }
    void HideSpinner() { SetShown(Container_Spinner, false); }
    void ShowSyncFailed() { SetShown(Container_SyncFailed, true); }
    void HideSyncFailed() { SetShown(Container_SyncFailed, false); }

protected:
    void Created() override { SetShown(Container_SyncFailed, hasSyncFailed); }

private:
    static inline bool hasSyncFailed = false;
};
