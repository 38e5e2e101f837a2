// A gift box shows what it may hold, and opens if the player wants to.
#pragma once

#include "features/gifts/GiftDefinitionManager.h"
#include "game/ui/dialogs/ModalDialog.h"

class DrawnObject;

class OpenGiftDefinition : public ModalDialogDefinition {
public:
    explicit OpenGiftDefinition(DrawnObject& box);
    std::string Words() const override;  // each box is another question
    Ref<DrawnObject> box;
    GiftData gift;  // as it was when the box was tapped

    // Draws what the box gives with the taps that follow: what the board has no room for stays in it. Whether that
    // wasn't done before.
    static bool Unpack(DrawnObject* box, const GiftData& gift);
};

class Component_Ui_OpenGiftPanel : public ModalDialog {
    DESCRIBED(Component_Ui_OpenGiftPanel, ModalDialog)
public:
    void OnClickSure() override;
    void ShowInfo();  // the chance of each thing

protected:
    void Fill() override;
};
