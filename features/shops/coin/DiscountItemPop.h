// Sells what a balloon on the board carries, a quarter cheaper than the shop. "_Data_MergeItemPrice" has the prices.
#pragma once

#include "game/economy/ItemData.h"
#include "game/ui/dialogs/ModalDialog.h"

class DrawnObject;
class MatchObjectDefinition;

struct MergeItemPriceData {
    static std::vector<MergeItemPriceData> mergeItemPriceDatas;
    static const MergeItemPriceData* GetDataByName(const std::string& name);  // the first one, or none

    std::string PrefabName;
    ItemData price;
};

class DiscountItemPop : public ModalDialog {
    DESCRIBED(DiscountItemPop, ModalDialog)
public:
    // For what no kind is known there is no offer.
    static void Show(DrawnObject& ball);
    void OnClickSure() override;

    int commonPrice = 200;  // gems, for what has no price of its own

protected:
    void Fill() override;

private:
    ItemData costCurrency{CurrencyID::NONE, 0};
};
