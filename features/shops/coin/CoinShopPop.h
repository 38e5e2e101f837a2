// Packs of coins for gems: a tab of the coin shop, and a dialog over the lottery.
#pragma once

#include "features/shops/coin/ShopGoods.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class Component_CurrencyBar;

class CoinShopDefinition : public ModalDialogDefinition {
public:
    explicit CoinShopDefinition(Component_CurrencyBar* bar) : ModalDialogDefinition("CoinShopPop"), component(bar) {
        Persist = true;
    }
    Ref<Component_CurrencyBar> component;  // where the coins fly
};
class CoinShopPop : public ModalDialog {
    DESCRIBED(CoinShopPop, ModalDialog)
public:
    Ref<Rows> rows;
    // Coins fly to that bar, or else to the HUD's.
    static void ShowPacks(Rows& rows, Component_CurrencyBar* bar);

protected:
    void Fill() override;
};

// Asks before gems are spent on a pack.
class ConfirmBuyDefinition : public ModalDialogDefinition {
public:
    ConfirmBuyDefinition(const ShopCoinData& pack, int index)
        : ModalDialogDefinition("BuyComfirmPop"), pack(pack), index(index) {}
    const ShopCoinData& pack;
    int index;
};
class BuyComfirmPop : public ModalDialog {
    DESCRIBED(BuyComfirmPop, ModalDialog)
protected:
    void Fill() override;
};
