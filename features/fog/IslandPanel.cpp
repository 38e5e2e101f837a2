/*
 * Shows one island for sale with its contents and takes the order for it. Open looks up the row
 * and its pack and hands them to the panel, Fill lays them out, and ChargeType decides which of
 * two buttons is wired. With type 1 the button takes premium currency and clears the fog itself;
 * otherwise it starts a store purchase, whose callback closes the panel. Both set haveClickBuyBtn,
 * which OnHide reads to tell a refusal from a purchase.
 */
#include "features/fog/IslandPanel.h"

#include "features/fog/Component_FogArea.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/goals/GoalManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(IslandPanel, OnClickHintBtn)

// What tells of it, and is sold, unless it costs gems.
static const PurchaseShopData* PackOf(const ChargeIslandData& row) {
    return PurchaseShopData::GetDataByShopID(row.ChargeType == 1 ? ConstUtils::Diamond_Island : row.ChargePurchaseID);
}

// For the publisher's statistics.
static PayUIType GetPayUIType(const PurchaseShopData& pack) {
    // Whatever is neither of the two named packs counts as a treasure island.
    return pack.shopId == ConstUtils::Diamond_Island ? PayUIType::DreamIsland
           : pack.shopId == ConstUtils::Myst_Island  ? PayUIType::MysteryIsland
                                                     : PayUIType::TreasureIsland;
}

void IslandPanel::Open(Component_FogArea& area) {
    const int id = area.FogGoal() ? area.FogGoal()->ChargeIslandID : 0;
    const ChargeIslandData* row = GoalManager::ChargeIslandDataList.Find(id);
    const PurchaseShopData* pack = row ? PackOf(*row) : nullptr;
    if (!pack) return Log::Error("获取计费岛信息失败:{}", id);
    auto* panel = dynamic_cast<IslandPanel*>(UIUtil::GetNormalUIPanel("IslandPanel"));
    if (!panel) return;
    // Fill returns at once without data and area, so they are set before the view opens. The flag
    // starts false, or an earlier click would keep OnHide from logging a refusal.
    panel->area = area;
    panel->data = row;
    panel->haveClickBuyBtn = false;
    PayUtils::SendLogType(GetPayUIType(*pack), AuType::ByPlayer);
    UIUtil::OpenView(panel);
}

static std::vector<Reward> ThingsOf(const ChargeIslandData& row) {
    std::vector<Reward> things;
    // A thing without a count of its own comes once: three names with the counts 5 and 2 give 5, 2
    // and 1.
    for (size_t i = 0; i < row.IslandDrawnNameList.size(); ++i)
        things.emplace_back(row.IslandDrawnNameList[i],
                            i < row.IslandDrawnCountList.size() ? row.IslandDrawnCountList[i] : 1);
    return things;
}

void IslandPanel::Fill() {
    if (!data || !area) return;
    // Open lets no row through whose pack is unknown, so this needs no check.
    const PurchaseShopData& pack = *PackOf(*data);
    const bool isOcean = Game::CurrentLevel()->IsOceanLevel();
    Parts nodes = *dialog;
    nodes.Shown("Home", !isOcean);
    nodes.Shown("Ocean", isOcean);
    nodes.Term("Title", pack.itemNameKey);
    nodes.Term("Text", pack.itemDesKey);
    const std::vector<Reward> things = ThingsOf(*data);
    rows->Show(things, [](Parts cell, const Reward& thing) { cell.Get<ItemCell>("Item").Show(thing); });
    nodes.Shown("Hint", std::any_of(things.begin(), things.end(), [](const Reward& thing) {
                    const auto* kind = MatchObjectDefinition::Find(thing.object);
                    return kind && kind->GiftMenuID != 0;
                }));

    const bool isDiamondBuy = data->ChargeType == 1;
    nodes.Shown("Buy", isDiamondBuy);
    nodes.Shown("Pay", !isDiamondBuy);
    if (isDiamondBuy)
        return nodes.Get<PriceTag>("Buy").Show({CurrencyID::Premium, data->ChargeCount}, [this] {
            // Set before the panel closes, because OnHide would otherwise log that nothing was
            // bought.
            haveClickBuyBtn = true;
            // Paid and given in one frame.
            if (area) area->ClearFogAearAll();
            OnClickClose();
        });
    nodes.Text("Pay", pack.Price());
    // The pack is captured by reference, so its table entry has to outlive the button.
    nodes.OnClick("Pay", [this, &pack] {
        // Set at the click, whatever comes of the payment.
        haveClickBuyBtn = true;
        PayUtils::TryMakePurchase(pack, {this, [this] { OnClickClose(); }});
    });
}

void IslandPanel::OnClickHintBtn() {
    if (data) ShopInfoPop::Show(ScriptLocalization::Get(PackOf(*data)->itemNameKey), ThingsOf(*data));
}

void IslandPanel::OnHide(bool openNext) {
    if (isOnShow && !haveClickBuyBtn) PayUtils::SendLogType(LogPayResult::NotBought);
    SlidingPanel::OnHide(openNext);
}
