/*
 * Offers the object that a balloon carries, at a price from a table. The prices are read in the
 * load sequence; Show finds the object by the balloon's stored name, Fill looks up its price, and
 * OnClickSure makes the sale. A successful sale creates the object, removes the balloon and closes
 * the dialog.
 */
#include "features/shops/coin/DiscountItemPop.h"

#include <algorithm>

#include "engine/ui/Sprite.h"
#include "features/shops/Sale.h"
#include "features/shops/packs/PushBall.h"
#include "game/assets/ABGameManager.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(DiscountItemPop, commonPrice)

// ---- prices ----

std::vector<MergeItemPriceData> MergeItemPriceData::mergeItemPriceDatas;

static void LoadPriceConfig(const std::string& table) {
    ReadTables({table}, "PrefabName", [](const ExcelRow& row) {
        // Charge type 1 means Emblems and any other number Premium: a row with type 1 and value
        // 300 costs 300 Emblems.
        CurrencyID currency = row["ChargeType"].Int32() == 1 ? CurrencyID::Emblems : CurrencyID::Premium;
        MergeItemPriceData::mergeItemPriceDatas.push_back({row["PrefabName"], {currency, row["ChargeVlaue"].Int32()}});
    });
}
static const bool loads = LoadSequence::Join("shops", [] {
    // Rows are only ever appended, so loading again without this would list them twice.
    MergeItemPriceData::mergeItemPriceDatas.clear();
    LoadPriceConfig("_Data_MergeItemPrice");
    ABGameManager::EachTable("_Data_MergeItemPrice", LoadPriceConfig);
});

// Returns the first row with that name, or null. The pointer goes into the list and is good only
// until the prices are loaded again.
const MergeItemPriceData* MergeItemPriceData::GetDataByName(const std::string& name) {
    auto found = std::find_if(mergeItemPriceDatas.begin(), mergeItemPriceDatas.end(),
                              [&](const MergeItemPriceData& each) { return each.PrefabName == name; });
    return found == mergeItemPriceDatas.end() ? nullptr : &*found;
}

// ---- the dialog ----

class DiscountItemDefinition : public ModalDialogDefinition {
public:
    DiscountItemDefinition(const MatchObjectDefinition& kind, DrawnObject& ball)
        : ModalDialogDefinition("DiscountitemsUI"), kind(kind), drawnObject(ball) {}
    std::string Words() const override { return kind.PrefabName; }

    const MatchObjectDefinition& kind;
    Ref<DrawnObject> drawnObject;  // the balloon
};

void DiscountItemPop::Show(DrawnObject& ball) {
    // A name without a definition opens no dialog. The object passed in must have a PushBall, as
    // it is read unchecked.
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(ball.Get<PushBall>()->m_ballDrawnName))
        PopupManager::Show(std::make_shared<DiscountItemDefinition>(*kind, ball), PopupAdditionMode::STACK);
}

void DiscountItemPop::Fill() {
    const MatchObjectDefinition& kind = Told<DiscountItemDefinition>().kind;
    const MergeItemPriceData* row = MergeItemPriceData::GetDataByName(kind.PrefabName);
    if (!row) DebugTool::LogError("MergeItemPrice表中未配置信息 {} 策划请检查", kind.PrefabName);
    // Kept in a member so that the click charges the same price that is shown. An object missing
    // from the table costs commonPrice in premium currency.
    costCurrency = row ? row->price : ItemData(CurrencyID::Premium, commonPrice);

    Parts parts(Object());
    parts.Text("Name", kind.Name());
    UiAtlasUtils::SetCreateItemSpriteByType(parts.Get<Sprite>("Icon"), &kind, 240, SpriteSizeType::WidthAndHeight);
    parts.Get<PriceTag>("Buy").Show(costCurrency);
}

void DiscountItemPop::OnClickSure() {
    // A tap that arrives when the dialog is no longer open must not buy again.
    if (!IsOpen()) return;
    const auto& told = Told<DiscountItemDefinition>();
    // The reward is empty because the count function below hands over the object itself.
    Sale sale{costCurrency, {CurrencyID::NONE, 0}};
    // Refers to the dialog's definition, which holds because the dialog closes only after Make has
    // returned.
    sale.count = [&told] {
        DrawnObject* made = ItemData::AddItem(told.kind.PrefabName, 1);
        // The balloon may have gone while the dialog was open, so its reference is tested first.
        if (told.drawnObject) told.drawnObject->DestroyDrawnObject();
        // Nothing is reported if no object came of it, or if what came is a loot orb.
        if (made && !made->HasCategory(CategoryID::LootOrbs))
            Deeds::Tell({DeedID::MakeObject, 1, made->Definition, &made->Object()});
    };
    if (sale.Make(Object())) Close();
}
