// What sells one thing in the coin shop: a cell made of the template "CoinTabItem". It tells what is left, that it is
// sold out, or how far the island must be.
#pragma once

#include "features/shops/Sale.h"
#include "features/shops/coin/ShopGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/ui/widgets/Rows.h"

class CoinTabItem {
public:
    // `offers` is where the offer is counted: a list of ShopSaveManager::state.
    CoinTabItem(const ShopGoods& row, const SaveData_ShopLimitedItem& offer, SaveData_Shop::Offers& offers)
        : row(&row), offer(offer), offers(&offers) {}

    bool IsFree() const;
    bool IsFreeAvailable() const;
    bool IsLocked() const;
    bool IsLeft() const { return row->limitCount < 1 || Left() > 0; }
    // New goods have come since it was shown.
    bool IsOfOldStock() const { return stock != ShopSaveManager::state.lastRefreshTime; }
    int Left() const { return row->limitCount - offer.m_totalPurchased; }

    // `sold` runs after each sale.
    void Show(Parts cell, std::function<void()> sold);
    // The same cell for a pack of coins; `index` counts from 1.
    static void ShowCoins(Parts cell, const ShopCoinData& pack, int index, std::function<void()> buy);

private:
    void Count();
    void ShowTip() const;
    void TellLock() const;

    const ShopGoods* row;
    SaveData_ShopLimitedItem offer;  // a copy: what is shown stays when new goods come
    SaveData_Shop::Offers* offers;
    int64_t stock = ShopSaveManager::state.lastRefreshTime;  // which one it belongs to
};
