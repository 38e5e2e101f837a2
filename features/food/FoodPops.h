// The dialogs of the kitchen: what a dish lacks is bought for gems, what no dish needs any more is sold for coins.
#pragma once

#include "features/food/FoodManager.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

class PriceTag;

class BuyFoodDefinition : public ModalDialogDefinition {
public:
    explicit BuyFoodDefinition(const FoodData& food) : ModalDialogDefinition("ModalBuyFood"), food(food) {}
    const FoodData& food;
};
class BuyFoodPanel : public ModalDialog {
    DESCRIBED(BuyFoodPanel, ModalDialog)
public:
    static constexpr int costMulti = 3;  // gems for each
    Ref<Rows> rows;
    Ref<PriceTag> cost;

    void OnClickSure() override;

protected:
    void Fill() override;

private:
    std::vector<FoodData::Need> Missing() const;
    int Price() const;
};

class ExchangeFoodDefinition : public ModalDialogDefinition {
public:
    explicit ExchangeFoodDefinition(IngredientType type) : ModalDialogDefinition("ModalExchangeFood"), type(type) {}
    const IngredientType type;
};
class ExchangeFoodPanel : public ModalDialog {
    DESCRIBED(ExchangeFoodPanel, ModalDialog)
public:
    static constexpr int coinsForEach = 2;
    void OnClickSure() override;

protected:
    void Fill() override;
};
