/*
 * Moves its collider under the last press and enables it, until UIEvents no longer reports the
 * object as resting.
 */
#include "game/ui/dialogs/SecondTap.h"

#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui/UIEvents.h"

DESCRIBE(SecondTap)

void SecondTap::Catch() {
    const Camera* camera = UIEvents::MainCamera();
    if (!camera) return;
    const Vec2 place = camera->ScreenToWorld(UIEvents::LastPress()).Flat();
    // Only x and y follow the press; z stays.
    Object().SetPosition(Vec3(place, Object().Position().z));
    UIEvents::Rest(Object());
    Get<BoxCollider>()->SetEnabled(true);
}

void SecondTap::EachFrame() {
    if (!UIEvents::IsResting(Object())) Get<BoxCollider>()->SetEnabled(false);
}
