// The day's twelve cards, face down, with energy behind each. One may be turned for each free gift; turned ones stay so
// until the next day.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class Animator;

// The gift that is used up. It is that of the moment when the cards were asked for, however long they lie open; the
// first card of all may be turned without one.
class LuckyEnergyDefinition : public ModalDialogDefinition {
public:
    explicit LuckyEnergyDefinition(std::optional<int> slot) : ModalDialogDefinition("ModalLuckyEnergy"), slot(slot) {}
    std::optional<int> slot;
};

class LuckyBtnItem : public Component {
    DESCRIBED(LuckyBtnItem, Component)
public:
    Ref<Button> btn;
    Ref<Animator> spriteAnimation;  // it stirs, each at a speed of its own, until it may no longer be turned
    Ref<SceneObject> resultObj;     // its face
    Ref<Label> enerygLabel;

    void InitInfo(int index, int value, bool isSelected);
    int curIndex = 0, result = 0;
    void SetDisable();
    void SetSelcted();  // it shows its face
    void Turn();        // now
};

class ModalLuckyEnergyPanel : public ModalDialog {
    DESCRIBED(ModalLuckyEnergyPanel, ModalDialog)
private:
    void Fill() override;
    void OnClickLuckyBtn(LuckyBtnItem& card);

    Ref<Rows> btnGrid;
    Ref<Label> prompt;
    std::vector<int> results;
    double dealtAt = 0;  // game time
};
