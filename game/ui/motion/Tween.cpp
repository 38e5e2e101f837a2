/*
 * Starts named tweens on objects, on the camera and on a sprite that covers the screen, and brings
 * board objects back to their rest. For a DrawnObject, scale and rotation are tweened on the
 * object itself but position on its separate target, so whatever stops or restores must deal with
 * both. The names let callers stop one kind of tween and leave the others running.
 */
#include "game/ui/motion/Tween.h"

#include "engine/resources/Templates.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIRoot.h"
#include "game/board/CameraManager.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/motion/Component_BaseAnimTween.h"

// ---- punches ----

void Tween::PunchScale(DrawnObject& object, const char* name, Punch punch) {
    // An earlier tween may have left the scale off its rest, and the punch would start from there.
    if (punch.resetToRestingScaleFirst) object.RestoreLocalScale();
    Vec3 rest = object.m_restingScale;
    // Growth is a share of the rest: a resting x of 2 with a growth of 0.5 is punched by 1. Depth
    // stays as it is.
    Tweens::PunchScale(object.Object(), {rest.x * punch.xGrowth, rest.y * punch.yGrowth, 0}, punch.time).Name(name);
}
void Tween::PunchScale(SceneObject& object, const char* name, float time, float xyGrowth) {
    Tweens::PunchScale(object, {xyGrowth, xyGrowth, 0}, time).Name(name);
}
TweenHandle Tween::PunchPosition(SceneObject& object, const char* name, float time, float x, float y) {
    return Tweens::PunchPosition(object, {x, y, 0}, time).Name(name);
}
void Tween::ShakePosition(SceneObject& object, const char* name, float xAmount, float yAmount) {
    Tweens::ShakePosition(object, {xAmount, yAmount, 0}, 0.5f).Name(name);
}

// ---- the camera: what is shaken stands beside it, and the camera follows its moves ----

static void Shake(Vec3 amount, float seconds) {
    // Scenes without a camera manager simply don't shake.
    if (!CameraManager::Exists()) return;
    CameraManager& camera = *CameraManager::Instance();
    Tweens::ShakePosition(camera.ShakeHandler ? *camera.ShakeHandler : camera.Object(), amount, seconds)
        .Name("ShakeCamera");
}
// Strength and length grow together: a scale of 2 shakes by 0.1 for one second.
void Tween::ShakeCamera(float scale) { Shake({0.05f * scale, 0.05f * scale, 0}, 0.5f * scale); }
void Tween::ShakeCamera_LandKilled() { Shake({0.05f, 0.05f, 0}, 1); }
void Tween::ShakeCamera_Defeated() { Shake({0.12f, 0.12f, 0}, 5); }
void Tween::ShakeCamera_VerticalImpact(float amount) { Shake({0, amount, 0}, 0.5f); }

static Ref<SceneObject> fade;

SceneObject& Tween::TryAddCameraFadeObject() {
    // Made when first needed and then kept for later fades; if the object has gone meanwhile, a
    // new one is made.
    if (!fade) fade = *Templates::Make("CameraFade", &UIRoot::Instance()->Object());
    return *fade;
}
static void Fade(float from, float to, float seconds) {
    SceneObject& over = Tween::TryAddCameraFadeObject();
    // The start is set by hand, because the tween knows only its end and would set out from
    // whatever the last fade left.
    over.Get<Sprite>()->color.a = from;
    Tweens::FadeTo(over, to, seconds);
}
void Tween::FadeCameraOut(float seconds) { Fade(0, 1, seconds); }
void Tween::FadeCameraIn(float seconds) { Fade(1, 0, seconds); }

// ---- back to rest ----

void Tween::StopTweensOn(DrawnObject& object, std::string_view name) {
    Tweens::Stop(object.Object(), {.name = name});
    // Position tweens run on this target, so stopping those of the object alone would miss them.
    // Both stops come before the restoring, or a running tween would write over it.
    if (object.m_localPositionAnimTarget) Tweens::Stop(*object.m_localPositionAnimTarget, {.name = name});
    object.RestoreLocalPositionScaleRotation();
}

static constexpr float homeSeconds = 0.2f;

void Tween::EaseBackToOriginalPosition(DrawnObject& object) {
    // The object must have its position target here; StopTweensOn does without one.
    Tweens::MoveTo(*object.m_localPositionAnimTarget, object.m_originalPosition, homeSeconds, Axes::XY)
        .Name("EasePositionHome");
}
void Tween::EaseBackToOriginalScale(DrawnObject& object) {
    Tweens::ScaleTo(object.Object(), object.m_restingScale, homeSeconds, Axes::XY).Name("EaseScaleHome");
}
void Tween::EaseBackToOriginalRotation(DrawnObject& object) {
    Tweens::RotateTo(object.Object(), object.m_originalRotation, homeSeconds, Axes::Z).Name("EaseRotationHome");
}
void Tween::EaseBackToOriginalEverything(DrawnObject& object) {
    EaseBackToOriginalPosition(object);
    EaseBackToOriginalScale(object);
    EaseBackToOriginalRotation(object);
}

bool Tween::ObjectHasScaleAnimPlaying(const DrawnObject& object) {
    // A punch counts as a kind of its own, so both kinds are added up.
    return Tweens::Count(object.Object(), {.kind = "Scale"}) + Tweens::Count(object.Object(), {.kind = "PunchScale"}) >
           0;
}

// ---- idle animations ----

void Tween::StopBaseAnims(DrawnObject& object) {
    // Objects without an idle animation are left as they are, here and in the two below.
    if (auto* idle = object.Get<Component_BaseAnimTween>()) idle->StopAnim();
}
void Tween::DisableBaseAnims(DrawnObject& object) {
    if (auto* idle = object.Get<Component_BaseAnimTween>()) idle->DisableAnim();
}
void Tween::EnableBaseAnims(DrawnObject& object) {
    if (auto* idle = object.Get<Component_BaseAnimTween>()) idle->EnableAnim();
}
