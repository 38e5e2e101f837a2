// What players win or buy: so much of a currency, or objects of one kind for an island.
//
//     Reward gift(CurrencyID::Emblems, 50), chest("Chest_1");
#pragma once

#include <string>

#include "game/economy/ItemData.h"

struct Reward {
    Reward(const ItemData& item) : Reward(item.currencyID, item.itemCount) {}
    Reward(CurrencyID currency, int count) : currency(currency), count(count) {}
    explicit Reward(std::string object, int count = 1, std::string level = "")
        : object(std::move(object)), level(std::move(level)), count(count) {}

    CurrencyID currency = CurrencyID::NONE;
    std::string object;  // empty for a currency
    std::string level;   // whose objects these are; empty: the current one
    int count = 0;
};
