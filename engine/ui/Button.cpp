/*
 * Turns pointer events into handler calls and into the button's look. A press or release first
 * updates the state and starts a scale tween, then runs its handlers. The scale at rest is kept
 * from the first press until the release tween ends, or until the button is disabled.
 */
#include "engine/ui/Button.h"

#include "engine/tween/Tweens.h"

DESCRIBE(Button, click, press, release, hover, leave, hoverLight, pressedLight, disabledLight, disabledGray, pressScale,
         pressTarget, isSilent)

static constexpr const char* tweenName = "Press";

void Button::Created() { UIEvents::MakeTouchable(Object()); }

void Button::Disabled() {
    hovered = pressed = false;
    if (!restScale) return;
    SceneObject& target = pressTarget ? *pressTarget : Object();
    Tweens::Stop(target, {.name = tweenName});
    // A stopped tween runs no OnEnd, so the scale is put back and forgotten here.
    target.SetLocalScale(*std::exchange(restScale, {}));
}

void Button::Shade(float& light, float& gray) const {
    // Disabled comes before pressed, and pressed before hovered; the factors don't add up.
    if (!IsEnabled()) {
        light *= disabledLight;
        gray = std::max(gray, disabledGray);
    } else if (pressed)
        light *= pressedLight;
    else if (hovered)
        light *= hoverLight;
}

void Button::Click() {
    click.Run(*this);
    if (!isSilent) OnAnyClick(*this);
}

void Button::PointerClicks() { Click(); }

void Button::PointerHovers(bool over) {
    hovered = over;
    (over ? hover : leave).Run(*this);
}

void Button::PointerPresses(bool down) {
    SetPressed(down);
    (down ? press : release).Run(*this);
}

void Button::SetPressed(bool to) {
    if (pressed == to) return;
    pressed = to;
    if (pressScale == 1) return;
    SceneObject& target = pressTarget ? *pressTarget : Object();
    Tweens::Stop(target, {.name = tweenName});
    // Pressed again while still growing back, the target has a scale in between; the kept one
    // stays the measure, so repeated presses don't shrink it further.
    if (!restScale) restScale = target.LocalScale();
    if (to)
        Tweens::ScaleTo(target, *restScale * pressScale, 0.08f, Axes::XY).Name(tweenName).RealTime();
    else
        Tweens::ScaleTo(target, *restScale, 0.25f, Axes::XY)
            .Name(tweenName)
            .RealTime()
            .Ease(Ease::OutBack)
            .OnEnd(this, [this] { restScale.reset(); });
}
