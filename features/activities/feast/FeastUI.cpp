// What the panel of the feast shows: the dishes as far as they were found, and what cook and diver ask for and give.
#include "features/activities/feast/SeaFoodActivityMgr.h"
#include "features/activities/track/TrackPanel.h"
#include "features/missions/MergeUIItem.h"
#include "features/orders/MaterialCell.h"
#include "game/ui/widgets/ItemCell.h"

// Keeps no state of its own: each Fill asks SeaFoodActivityMgr afresh, which counts the orders
// against the board.
class FeastUI : public TrackView {
    DESCRIBED(FeastUI, TrackView)
public:
    void Fill(TrackPanel& panel) override {
        Parts parts(Object());
        parts.Shown("Finished", panel.isFinalUI);
        for (const char* each : {"Dishes", "Cook", "Diver"}) parts.Shown(each, !panel.isFinalUI);
        parts.Shown("ComingSoon", !panel.isFinalUI && !SeaFoodActivityMgr::IsMainActivitySeaFoodRole2Open());
        // After the event only the closing text is left, so nobody is asked for dishes or orders.
        if (panel.isFinalUI) return;
        ShowDishes(parts.Get<Rows>("Dishes"));
        ShowOrder(parts["Cook"], SeaFoodActivityMgr::Cook);
        ShowOrder(parts["Diver"], SeaFoodActivityMgr::Diver);
    }

private:
    static void ShowDishes(Rows& rows) {
        const std::vector<SeaFoodActivityMgr::Step> steps = SeaFoodActivityMgr::GetSeaFoodProgressData();
        rows.Show(steps, [&](Parts cell, const SeaFoodActivityMgr::Step& step) {
            // The last dish is told by its address, so the callback has to be given the elements
            // of steps themselves and not copies.
            cell.Get<MergeUIItem>("").InitInfo(*step.kind, &step == &steps.back(), nullptr);
            cell.Shown("Wanted", step.isCurrent);
            cell.Shown("Lock", step.isLocked);
        });
    }
    static void ShowOrder(Parts side, SeaFoodActivityMgr::Role role) {
        const auto order = SeaFoodActivityMgr::GetSeaFoodRoleChargeData(role);
        // A side without an order is hidden as a whole, which is the case for the diver until she
        // has come.
        side.whole.SetActive(order.has_value());
        if (!order) return;
        side.Get<Rows>("Needs").Show(order->order.materials, MaterialCell::Fill);
        side.Get<Rows>("Gives").Show(order->things,
                                     [](Parts cell, const Reward& each) { cell.Get<ItemCell>("").Show(each); });
        // Complete means that the materials counted on the board suffice. Room for the gifts is
        // only checked on the tap.
        side.Shown("Ready", order->order.IsComplete());
    }
};
DESCRIBE(FeastUI)
