/*
 * Builds a plane or boat under the HUD, loads it with pictures of the objects and moves it to the
 * travel button while it shrinks. It is only a picture: nothing is given here, so without the
 * button it can simply be left out.
 */
#include "features/rewards/panels/PlaneShow.h"

#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "game/assets/AudioManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/ExtensionUtils.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

void PlaneShow::Fly(const std::string& island, std::vector<std::string> objects, Vec3 from, int number) {
    SceneObject* target = HudButton::Find("travelObj");
    if (!target) return;
    SceneObject* plane =
        Templates::Make(island == ConstUtils::Level_Home ? "PostPlane" : "PostBoat", &Hud::Instance()->Object());
    auto& show = *plane->Get<FlyShow>();
    objects.erase(std::unique(objects.begin(), objects.end()), objects.end());  // one of each fits
    show.AddItemByRewardPanel(std::move(objects));
    show.OnShow();
    plane->SetPosition(from);
    // Number 2 waits 0.8 seconds; shrinking and moving share the delay so that they stay together.
    float delay = float(number) * between;
    Tweens::ScaleTo(*plane, smallSize, moveTime).Delay(delay);
    Tweens::MoveTo(*plane, target->Position(), moveTime)
        .InWorld()
        .Delay(delay)
        .OnEnd(plane, [plane, target = Ref(target)] {
            plane->Destroy();
            // The button may have gone during the flight; the plane is removed either way.
            if (!target) return;
            // Planes land 0.4 seconds apart, so an earlier bounce may still run. Stopping it and
            // resetting the scale keeps the button from growing with each landing.
            Tweens::Stop(*target);
            target->SetLocalScale(1);
            ExtensionUtils::DoScaleBack(*target, 1.1f, 0.2f);
        });
    AudioManager::Instance()->PlayByClipName("SFX_PlaneFlies");
}
