// The sign on the HUD that the saves are on their way to the cloud, or didn't get there.
#pragma once

#include "game/core/Singletons.h"

class HUD_Button_CloudSettings : public Component, public SingleMono<HUD_Button_CloudSettings> {
    DESCRIBED(HUD_Button_CloudSettings, Component)
public:
    Ref<SceneObject> Container_Spinner, Container_SyncFailed;

    void ShowSpinner() { Show(Container_Spinner, true); }
    void HideSpinner() { Show(Container_Spinner, false); }
    void ShowSyncFailed() { Show(Container_SyncFailed, true); }
    void HideSyncFailed() { Show(Container_SyncFailed, false); }

private:
    static void Show(SceneObject* part, bool on) {
        if (part) part->SetActive(on);
    }
};
