// The coin shop: packs of coins for gems, and goods for coins that are new every six hours. The ocean island's shop is
// the same with a tab of its own.
//
// What is bought flies into the basket, and comes out on the island when the shop closes.
#pragma once

#include <map>

#include "features/shops/coin/CoinTabItem.h"
#include "game/ui/panels/SlidingPanel.h"

ENUMERATION(NormalShopTab, Coins, Ingredients, House, Special, Fish)

class NormalShopPanel : public SlidingPanel {
    DESCRIBED(NormalShopPanel, SlidingPanel)
public:
    static constexpr int RefreshCost = 99;  // gems, for new goods at once

    std::vector<NormalShopTab> tabs;   // what its tab buttons stand for
    Ref<SceneObject> refreshObj;       // the row with the time until new goods come
    Ref<Component_CurrencyBar> purse;  // where bought coins fly

    void OnShow() override;
    void OnClickRefresh();

protected:
    void Fill() override;
    bool GetIsActiveAtIndex(int tab) const override;
    bool TabRedShow(int tab) const override;
    void Closed() override { listed.clear(); }

private:
    std::vector<CoinTabItem> OffersOf(NormalShopTab tab) const;
    void Confirm(const std::vector<CoinTabItem>& shown);  // when it was asked

    std::map<NormalShopTab, std::vector<CoinTabItem>> listed;  // since it was opened
};
