#include "features/fog/IslandPanel.h"

#include "features/fog/Component_FogArea.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/goals/GoalManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(IslandPanel)

static const ChargeIslandData* RowOf(const Component_FogArea& area) {
    return GoalManager::ChargeIslandDataList.Find(area.FogGoal() ? area.FogGoal()->ChargeIslandID : 0);
}

// What is sold for money; none for what costs gems.
static const PurchaseShopData* PackOf(const ChargeIslandData& row) {
    return row.ChargeType == 1 ? nullptr : PurchaseShopData::GetDataByShopID(row.ChargePurchaseID);
}

void IslandPanel::Open(Component_FogArea& area) {
    const ChargeIslandData* row = RowOf(area);
    if (!row || (row->ChargeType != 1 && !PackOf(*row)))
        return Log::Error("获取计费岛信息失败:{}", row ? row->ChargePurchaseID : "");
    auto* panel = dynamic_cast<IslandPanel*>(UIUtil::GetNormalUIPanel("IslandPanel"));
    if (!panel) return;
    panel->area = area;
    UIUtil::OpenView(panel);
}

void IslandPanel::Fill() {
    const ChargeIslandData* row = area ? RowOf(*area) : nullptr;
    if (!row) return;
    Parts nodes = *dialog;
    nodes.Text("Title", ScriptLocalization::Get(row->IslandNameKey));
    std::vector<Reward> things;
    for (size_t i = 0; i < row->IslandDrawnNameList.size(); ++i)
        things.emplace_back(row->IslandDrawnNameList[i],
                            i < row->IslandDrawnCountList.size() ? row->IslandDrawnCountList[i] : 1);
    rows->Show(things, [](Parts cell, const Reward& thing) { cell.Get<ItemCell>("Item").Show(thing); });
    const PurchaseShopData* pack = PackOf(*row);
    nodes.Shown("Buy", !pack);
    nodes.Shown("Pay", pack);
    if (pack) {
        nodes.Text("Pay", pack->Price());
        nodes.OnClick("Pay", [this, pack] { PayUtils::TryMakePurchase(*pack, {this, [this] { OnClickClose(); }}); });
        return;
    }
    nodes.Get<PriceTag>("Buy").Show({CurrencyID::Premium, row->ChargeCount}, [this] {
        // Paid and given in one frame.
        if (area) area->ClearFogAearAll();
        OnClickClose();
    });
}
