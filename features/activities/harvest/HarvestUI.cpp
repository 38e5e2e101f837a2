// The farmer's wish in the panel of the harvest: what he asks for, what he gives, and a button.
#include "engine/ui/Sprite.h"
#include "features/activities/harvest/HarvestActivityMgr.h"
#include "features/activities/track/TrackPanel.h"
#include "features/orders/MaterialCell.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// Shows the current wish or the finished state, never both, and carries out the exchange when the
// button is tapped.
class HarvestUI : public TrackView {
    DESCRIBED(HarvestUI, TrackView)
public:
    std::string expPrefab;       // the icon that flies for experience
    Ref<SceneObject> expTarget;  // where it lands

    void Fill(TrackPanel& panel) override {
        Parts parts(Object());
        auto exchange = panel.isFinalUI ? std::nullopt : HarvestActivityMgr::CurHarvestMissionData();
        parts.Shown("Wish", exchange.has_value());
        parts.Shown("Finished", !exchange);
        if (panel.isFinalUI) parts.Term("Finished", "Dialogs/Activity_End_1");
        if (!exchange) return;
        parts.Get<Rows>("Wish/Needs").Show(exchange->order.materials, MaterialCell::Fill);
        parts.Text("Wish/Gives/Exp/Count", fmt::format("x{}", exchange->exp));
        parts.Get<Rows>("Wish/Gives/Things").Show(exchange->things, [](Parts cell, const Reward& each) {
            cell.whole.Get<ItemCell>()->Show(each);
        });
        Sprite& button = parts.Get<Sprite>("Wish/Exchange");
        // Drops the grey of an earlier Fill, since the same button is used again for the next
        // wish. Grey is only a look here: a tap still reaches OnClickSwitch, which then tells what
        // is missing.
        button.material = nullptr;
        if (!exchange->order.IsComplete()) UiAtlasUtils::SetSpriteGrey(button);
    }

    // The wish is fetched before the exchange, because afterwards the current one is already the
    // next and its experience would be wrong. Room is tested first, so a failed exchange can be
    // told as missing materials.
    void OnClickSwitch() {
        auto exchange = HarvestActivityMgr::CurHarvestMissionData();
        if (!exchange) return;
        if (!HarvestActivityMgr::IsEnoughToExchange())
            return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
        if (!HarvestActivityMgr::ExchangeHarvest()) return TipsManager::ShowTipKey("Tip/Insufficient_materials");
        // The experience is already added by now. Without a target only the flight is left out.
        if (expTarget)
            FlyTween::PlayObjTween(expPrefab, exchange->exp, Parts(Object())["Wish/Gives/Exp"], *expTarget,
                                   FliesFrom::Screen);
    }
};
DESCRIBE(HarvestUI, expPrefab, expTarget, OnClickSwitch)
