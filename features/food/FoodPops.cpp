/*
 * Fills and settles two dialogs: one sells the ingredients a dish still lacks, the other trades
 * the whole stock of one ingredient for emblems. Both work out the amounts from the stock again
 * when confirmed, so price and goods fit what is there at that moment.
 */
#include "features/food/FoodPops.h"

#include "features/food/FoodIngredientManager.h"
#include "game/economy/Reward.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(BuyFoodPanel, rows, cost)
DESCRIBE(ExchangeFoodPanel)

static Reward Piles(IngredientType type, int count) {
    return Reward(ChainNameManager::GetIngredientChainName(type), count);
}

// ---- what a dish lacks ----

std::vector<FoodData::Need> BuyFoodPanel::Missing() const {
    std::vector<FoodData::Need> missing = Told<BuyFoodDefinition>().food.needs;
    // Needs of 5 and 3 with 2 and 4 in stock give 3 and -1; the second is dropped, and the price
    // is 3 times costMulti.
    for (FoodData::Need& each : missing) each.count -= FoodIngredientManager::GetIngredientCount(each.type);
    std::erase_if(missing, [](const FoodData::Need& each) { return each.count < 1; });
    return missing;
}
int BuyFoodPanel::Price() const {
    int count = 0;
    for (const FoodData::Need& each : Missing()) count += each.count;
    return count * costMulti;
}

void BuyFoodPanel::Fill() {
    rows->Show(Missing(), [](Parts cell, const FoodData::Need& each) {
        cell.Get<ItemCell>("").Show(Piles(each.type, each.count));
    });
    cost->Show({CurrencyID::Premium, Price()});
}

void BuyFoodPanel::OnClickSure() {
    // Payment comes before the goods, and a tap on a dialog that isn't open does neither.
    if (!IsOpen() || !PriceTag::Pay({CurrencyID::Premium, Price()})) return;
    for (const FoodData::Need& each : Missing()) FoodIngredientManager::AddCount(each.type, each.count);
    ModalDialog::OnClickSure();
}

// ---- what nobody needs any more ----

void ExchangeFoodPanel::Fill() {
    const IngredientType type = Told<ExchangeFoodDefinition>().type;
    const int count = FoodIngredientManager::GetIngredientCount(type);
    Parts parts(Object());
    parts.Get<ItemCell>("Sold").Show(Piles(type, count));
    parts.Get<ItemCell>("Coins").Show({CurrencyID::Emblems, count * coinsForEach});
}

void ExchangeFoodPanel::OnClickSure() {
    if (!IsOpen()) return;
    const IngredientType type = Told<ExchangeFoodDefinition>().type;
    // Read before the stock is emptied, or the emblems would be counted from 0.
    const int count = FoodIngredientManager::GetIngredientCount(type);
    FoodIngredientManager::UseIngredient(type, count);
    Gain({CurrencyID::Emblems, count * coinsForEach}, Object());
    ModalDialog::OnClickSure();
}
