/*
 * Turns the pointer's place along the bar into a value from 0 to 1 and shows it as the bar's fill,
 * with the knob centred there.
 */
#include "engine/ui/Slider.h"

DESCRIBE(Slider, value, bar, knob, steps, change)

void Slider::Created() {
    if (knob) UIEvents::MakeTouchable(Object());
    Show();
}

void Slider::SetValue(float to) {
    to = to > 0 ? std::min(to, 1.0f) : 0;  // false for what is no number
    // With 4 steps, 0.6 becomes 2.4, is rounded to 2 and gives 0.5.
    if (steps > 0) to = std::round(to * float(steps)) / float(steps);
    bool changed = to != value;
    value = to;
    Show();
    if (changed) change.Run(*this);
}

void Slider::Show() {
    if (bar) bar->fill = value;
    if (!bar || !knob) return;
    knob->left = Anchor(value, -knob->Width() / 2, &bar->Object());
    knob->UpdateAnchors();
}

void Slider::FollowPointer() {
    if (!bar) return;
    Box area = bar->Area();
    SetValue((UIEvents::PointerIn(bar->Object()).x - area.min.x) / area.Size().x);
}

void Slider::PointerPresses(bool down) {
    if (down && knob) FollowPointer();
}

void Slider::Drags(Vec2) { FollowPointer(); }
