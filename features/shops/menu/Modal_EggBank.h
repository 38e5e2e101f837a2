// The egg bank: six places for jewelled eggs. A tap opens an egg, gems open the whole bank, and a full one brings a
// mystery egg along.
#pragma once

#include "engine/ui/Label.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class Modal_EggBank : public ModalDialog {
    DESCRIBED(Modal_EggBank, ModalDialog)
public:
    static void ShowEggBank();
    // Says on its button that no egg has room there any more, for some seconds.
    static void ShowFullStatus();
    // All that lies in it, for its price.
    static void CompletePurchase();

private:
    void Fill() override;
    void OnEggBankUpdated();
    void OnClick(int egg);
    void OnOpenBank();

    Ref<Rows> EggList;
    Ref<Label> mysteryEggLabel, openBankCostLabel;
    Ref<SceneObject> openBankButton, MysteryEggFx;
};
