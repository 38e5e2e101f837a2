// The shop for what costs money: packs of gems that are always there and, above them, packs for some hours.
#pragma once

#include "features/shops/purchases/PurchaseShopData.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/SlidingPanel.h"

class Component_CurrencyBar;

// What sells a pack in a cell. Panel and dialog share it.
class NormalPurchaseItem {
public:
    // Gems and coins fly to these bars, or else to the HUD's.
    static void InitInfo(Parts cell, const PurchaseShopData& pack, Component_CurrencyBar* gems = nullptr,
                         Component_CurrencyBar* coins = nullptr);
};

class PurchaseShopPanel : public SlidingPanel {
    DESCRIBED(PurchaseShopPanel, SlidingPanel)
public:
    static inline bool haveBuySth = false;   // since it was opened
    Ref<Component_CurrencyBar> gems, coins;  // the panel's own
    void OnShow() override;
    void OnClickToRecovery();

protected:
    void Fill() override;
    void Closed() override;
};

// The packs of gems alone, as a dialog over another panel.
class PremiumShopDefinition : public ModalDialogDefinition {
public:
    explicit PremiumShopDefinition(Component_CurrencyBar* bar)
        : ModalDialogDefinition("PurchaseShopPop"), component(bar) {}
    Ref<Component_CurrencyBar> component;
};
class PurchaseShopPop : public ModalDialog {
    DESCRIBED(PurchaseShopPop, ModalDialog)
public:
    Ref<Rows> rows;

protected:
    void Fill() override;
};

// "+" beside the gems.
class PurchaseShopButton : public Component {
    DESCRIBED(PurchaseShopButton, Component)
public:
    void OnClick();
};
