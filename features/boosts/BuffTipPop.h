// Over something that gives once a day and isn't ready: what it gives, and how long that takes. It closes when that is
// ready.
#pragma once

#include "game/economy/CurrencyID.h"
#include "game/ui/dialogs/ModalDialog.h"

class CountdownLabel;
class DrawnObject;
class Label;
class Sprite;
namespace Enums {
enum class BuffType : int;
}

class BuffTipDefinition : public ModalDialogDefinition {
public:
    BuffTipDefinition(DrawnObject& drawnObject, Enums::BuffType buffType, CurrencyID currencyID)
        : ModalDialogDefinition("BuffTipPop"), drawnObject(drawnObject), buffType(buffType), currencyID(currencyID) {}

    Ref<DrawnObject> drawnObject;
    Enums::BuffType buffType;  // or none, and then a currency
    CurrencyID currencyID;
};

class BuffTipPop : public ModalDialog {
    DESCRIBED(BuffTipPop, ModalDialog)
public:
    Ref<Sprite> buffIcon;
    Ref<Label> titleText, tipText;
    Ref<CountdownLabel> timeLabel;
    float iconSize = 150;

protected:
    void Fill() override;
};
