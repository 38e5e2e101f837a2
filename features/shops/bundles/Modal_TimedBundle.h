// Offers a bundle: what it holds, for how long it is on offer, and its price in gems or money.
#pragma once

#include "engine/ui/Label.h"
#include "features/shops/bundles/BundleService.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"

class Modal_TimedBundle : public ModalDialog {
    DESCRIBED(Modal_TimedBundle, ModalDialog)
public:
    static void Show(const BundleData& bundle);

    Ref<Rows> items;
    Ref<CountdownLabel> timer;
    Ref<Label> Discount;
    Ref<PriceTag> gems;
    Ref<Label> money;
    void OnPurchase();

protected:
    void Fill() override;

private:
    const BundleData& Bundle() const;
};
