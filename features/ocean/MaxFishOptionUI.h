// What can be done with a fish of the lagoon: a bar that slides in from below when one is tapped, and leaves as soon as
// the player taps elsewhere or anything opens.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/dialogs/ModalDialog.h"

class FishDrawnDecorate;

class MaxFishOptionUI : public Component {
    DESCRIBED(MaxFishOptionUI, Component)
public:
    static void OnShow(FishDrawnDecorate& fish);
    void OnHide();
    void OnClickDeatailBtn();
    void OnClickSaveBtn();

    Ref<SceneObject> bottom;
    Vec3 bottomFrom, bottomTo;
    float showTime = 0.5f, hideTime = 1;

protected:
    void EachFrame() override;

private:
    void Save();

    Ref<FishDrawnDecorate> drawnObj;
    bool IsOnShow = false;
};

// What a fish is.
class FishInfoDefinition : public ModalDialogDefinition {
public:
    explicit FishInfoDefinition(std::string kind)
        : ModalDialogDefinition("FishInfoPop"), drawnPrefabName(std::move(kind)) {}
    std::string Words() const override { return drawnPrefabName; }
    const std::string drawnPrefabName;
};
class FishInfoPop : public ModalDialog {
    DESCRIBED(FishInfoPop, ModalDialog)
protected:
    void Fill() override;
};
