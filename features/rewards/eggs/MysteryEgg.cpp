// A mystery egg cracks with a bang, seen from near. What comes out stands in its row.
#include "features/guides/TvCinematicController.h"
#include "game/board/CameraManager.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/motion/Tween.h"

static const bool added = CustomCalls::AddTap("CustomCall_MysteryEggTapped", [](Component_OnTapBehavior& tap) {
    constexpr float untilTheBang = 1;
    Tween::ShakeCamera_VerticalImpact();
    Vec2 egg = tap.Owner().DrawnCenter().Flat();
    CameraManager::Instance()->CenterAt(egg.x, egg.y);
    TvCinematicController* cinematic = TvCinematicController::Instance();
    // The camera was centred just above, so the cinematic is told not to move it and adds only the
    // zoom. Without a controller, or if it declines to start, the rest still runs.
    if (cinematic && cinematic->TryStartCinematic(egg, {.moveCamera = false, .zoom = 2.5f}))
        cinematic->EndCinematic(1.5f);
    // Captures nothing, so the delayed call does not depend on the tapped egg, which may be gone a
    // second later.
    auto bang = [] {
        Globals::Instance()->PlayFireworks(2);
        Tween::ShakeCamera_VerticalImpact();
    };
    Globals::Instance()->WaitThenDo(untilTheBang, bang, true);
});
