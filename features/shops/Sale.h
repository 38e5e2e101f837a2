// One thing that a shop sells, and the one step in which it is sold: it looks at stock and price again, charges, gives,
// counts it off the stock and tells the deed. What has run out since it was shown costs nothing and gives nothing.
//
//     Sale sale{{CurrencyID::Emblems, 40}, Reward("Chest_1"), DeedID::BuyInShop};
//     sale.isLeft = [this] { return left > 0; };
//     sale.count = [this] { --left; };
//     sale.Offer(row.Get<PriceTag>("Buy"), [this] { Refresh(); });
#pragma once

#include <functional>
#include <optional>

#include "game/core/Deeds.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Reward.h"

class PriceTag;
class SceneObject;

struct Sale {
    ItemData price;  // below 1: free
    Reward goods;
    std::optional<DeedID> deed = {};
    std::function<bool()> isLeft = {};
    std::function<void()> count = {};
    Ref<Component_CurrencyBar> bar = {};  // where a currency flies; without it to the HUD's

    // What is gained flies from there. False when there is none left, or not enough to pay: the player was told.
    bool Make(SceneObject& from) const;
    // The tag shows the price, and a tap on it sells. `sold` runs after it.
    void Offer(PriceTag& tag, std::function<void()> sold = {}) const;
};
