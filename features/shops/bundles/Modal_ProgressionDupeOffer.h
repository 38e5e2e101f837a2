// Offers the copy in a glass case for gems, as long as the case stands.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

class DrawnObject;

class Modal_ProgressionDupeOffer : public ModalDialog {
    DESCRIBED(Modal_ProgressionDupeOffer, ModalDialog)
public:
    static void Show(DrawnObject& glassCase, const MatchObjectDefinition& itemInCase);

    Ref<ItemCell> drawnObjectIcon;
    Ref<Label> itemName, description, timer;
    Ref<Slider> slider;
    Ref<PriceTag> purchaseButtonLabel;
    void OnPurchase();

protected:
    void Fill() override;
    void EachFrame() override;

private:
    std::string timerId;
    Ref<DrawnObject> glassCase;
};
