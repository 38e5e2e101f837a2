/*
 * Lets the guests on the board react to changes without telling each one. Things that come or go,
 * and a tick each second, raise one shared counter; a guest compares it with the value it saw last
 * and calls its own Look, which may use ShowWish to float an order above it.
 */
#include "features/orders/Guest.h"

#include "features/guides/GuideManager.h"
#include "features/orders/MaterialCell.h"
#include "game/board/Board.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/motion/ScreenFollowers.h"

DESCRIBE(Guest)

static const bool joined[]{
    Moments::ObjectLives.Join("guests", [](DrawnObject&) { Guest::LookAgain(); }),
    Moments::ObjectGone.Join("guests", [](DrawnObject&, DeathReasonID) { Guest::LookAgain(); }),
    // Merges that were called off tell nobody.
    Moments::EachSecond.Join("guests", Guest::LookAgain),
    CustomCalls::AddTap("CustomCall_TapMainActivityRole",
                        [](Component_OnTapBehavior& tap) {
                            if (GuideManager::IsGuideClick()) GuideManager::CompletOperationClick();
                            if (auto* guest = tap.Get<Guest>()) guest->Tapped();
                        }),
};

DrawnObject& Guest::Drawn() const { return *Ref(Get<DrawnObject>()); }

// What a drag may merge is spoken for until it is dropped; he waits for that.
void Guest::EachFrame() {
    // Leaves before `seen` is touched, so that a change during the drag is still new after the
    // drop.
    if (MasterObjectMover::Instance()->IsDraggingObject()) return;
    // Several changes in one frame give one Look; an icon only marks them as seen.
    if (std::exchange(seen, changes) != changes && !Drawn().IsIcon) Look();
}

void Guest::ShowWish(const MaterialOrder* order) {
    if (order && !wish) {
        wish = Globals::CreateFromPrefab("ActivityRoleTooglePanel");
        if (!wish) return;
        wish->SetParent(Board::InWorldUIRoot(), false);
        wish->SetLocalScale(Component_ProgressMeter::k_UitoWorldProgressMeterScale);
        Vec3 top = Drawn().PositionTopCenter();
        wish->SetPosition({top.x, top.y - 0.1f, 0});
        if (auto* zoom = wish->Get<AdapterPopForCamera>()) zoom->Init();
    }
    if (!wish) return;
    wish->SetActive(order);
    // The comparison includes the present counts, so the rows are filled again when one of those
    // changes and left alone otherwise.
    if (!order || std::exchange(shown, *order) == *order) return;
    Parts(*wish).Get<Rows>("Wish").Show(order->materials, [this](Parts cell, const MaterialOrder::Material& each) {
        MaterialCell::Fill(cell, each);
        cell.OnClick("", [this] {
            if (Questions::MayTouch(&Drawn())) Drawn().Tapped();
        });
    });
}

void Guest::Destroyed() {
    // The panel hangs under the board's UI root, and its cells call back into this guest, so it
    // must go with him.
    if (wish) wish->Destroy();
}
