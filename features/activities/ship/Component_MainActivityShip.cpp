/*
 * Keeps the picture of the moored ship in step with ShipActivityManager::CurShipIndex. Look puts
 * the first picture there at rest, or goes through ChengeShip when the ship has just come or its
 * number has changed; that sends the old picture away before SetShip puts up the new one. The
 * static arrives is set when the event begins and stays set until no panel hides the arrival, or a
 * guide is running.
 */
#include "features/activities/ship/Component_MainActivityShip.h"

#include "engine/animation/Figure.h"
#include "engine/tween/Tweens.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/ship/ShipActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/orders/WantedMark.h"
#include "game/assets/AudioManager.h"
#include "game/board/CameraManager.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(Component_MainActivityShip, berth, leavesIn, leavesBy)

void Component_MainActivityShip::Look() {
    if (!MainlandActivityManager::GetDailyActivityID()) return;  // it is about to leave for good
    WantedMark::Show(CategoryID::MainActivityDailyMaterial, ShipActivityManager::HasCurMaterial);
    const int ship = ShipActivityManager::CurShipIndex();
    if (shown == 0 && !arrives) return SetCurShip(ship);
    // The player is to see it.
    if (UIUtil::HasTopPanel() && !GuideManager::isGuiding()) return;
    arrives = false;
    ChengeShip(ship);
}

void Component_MainActivityShip::SetCurShip(int ship) {
    shown = ship;
    SetShip(false);
}
void Component_MainActivityShip::ChengeShip(int ship) {
    // shown takes the new number at once, so a repeated call during the departure ends here: going
    // from 1 to 2, the exchange gives 1 and the ship changes; the next call gets 2 and returns.
    if (std::exchange(shown, ship) == ship) return;
    AudioManager::Instance()->PlayByClipName("ShipHorn");
    const Vec3 place = berth->Position();
    CameraManager::Instance()->SwoopTo(place.x, place.y);
    if (!look) return SetShip(true);
    SceneObject& last = *look;
    last.SetLocalScale({-1, 1, 1});
    Tweens::MoveBy(last, leavesBy, leavesIn).Ease(Ease::InQuad).OnEnd(this, [this] { SetShip(true); });
}

void Component_MainActivityShip::SetShip(bool arriving) {
    constexpr int looks = 3;
    if (look) look->Destroy();
    // Numbers above 3 share the third look: ship 5 asks for step 3. After a departure, shown is
    // read here, when the old ship is gone.
    look = Globals::CreateFromPrefab(ChainNameManager::GetMainActivityShipStepName(
        MainlandActivityManager::GetDailyActivityID(), std::min(shown, looks)));
    if (!look) return;
    look->SetParent(berth, false);
    // The prefab must have a Figure among its children.
    Figure& figure = *Ref(look->GetInChildren<Figure>());
    if (!arriving) return figure.Play("idle", true);
    figure.Play("show", false, {this, [&figure] { figure.Play("idle", true); }});
}
