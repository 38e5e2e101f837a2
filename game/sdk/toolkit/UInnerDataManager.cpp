/*
 * Maps the toolkit's item ids onto the game's data: counts come from the currency amounts, names
 * from the item table. Changes to ids below ItemIDMax go to ItemData, those from it on to Moments.
 */
#include "game/sdk/toolkit/UInnerDataManager.h"

#include "game/core/Moments.h"
#include "game/core/tables/UDataManager.h"
#include "game/economy/Currencies.h"
#include "game/economy/ItemData.h"

int UInnerDataManager::GetItemCount(int itemId) { return Currencies::CurrencyAmounts[CurrencyID(itemId)]; }

bool UInnerDataManager::ChangeItemCount(int itemId, int change) {
    if (itemId < ItemIDMax) {
        // UseItem gets the amount as a positive number: a change of -5 uses 5.
        if (change < 0)
            ItemData::UseItem({itemId, -change});
        else
            ItemData::AddItem(ItemData(itemId, change));
        return true;
    }
    if (change < 0) return false;
    // The amount plays no part for a pack: a change of 3 reports the id once, just as 1 does.
    Moments::ItemPaid(itemId);
    return true;
}

std::string UInnerDataManager::GetItemName(int itemId) {
    auto item = UDataManager::GetValueById<UDataItem>(itemId);
    return item ? item->name : std::to_string(itemId);
}

std::string UInnerDataManager::PakcageData() {
    std::string all;
    for (const UDataItem& each : UDataManager::Find<UDataItem>())
        if (int count = GetItemCount(each.id); count > 0) all += fmt::format("{}_{}_0,", each.id, count);
    return all;
}
