// A reward or a cost: so much of a currency. Tasks, mails, codes and the island's levels give these.
//
//     ItemData::AddItem({{CurrencyID::Emblems, 200}, {CurrencyID::Energy, 20}});
#pragma once

#include <string>
#include <vector>

#include "game/economy/CurrencyID.h"

class DrawnObject;

struct ItemData {
    CurrencyID currencyID = CurrencyID::NONE;
    int itemCount = 0;

    ItemData(CurrencyID currency, int count) : currencyID(currency), itemCount(count) {}
    ItemData(int itemID, int count) : ItemData(CurrencyID(itemID), count) {}
    int itemID() const { return int(currencyID); }
    std::string ToString() const;
    bool operator==(const ItemData&) const = default;

    // Experience goes to the island being played.
    static void AddItem(const ItemData& item);
    static void AddItem(const std::vector<ItemData>& items);
    static void UseItem(const ItemData& item);
    // To the server's activity island while there is one; to the home island when that was never saved.
    static void AddServerActivityEnergy(int count);
    // New objects near the middle of the board; the last one, or none.
    static DrawnObject* AddItem(const std::string& objectName, int count);
};

// Objects of one kind.
struct ItemAmountPair {
    std::string ItemID;
    int Count = 0;
};
