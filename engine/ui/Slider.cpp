#include "engine/ui/Slider.h"

DESCRIBE(Slider, value, bar, knob, steps, change)

void Slider::Created() {
    if (knob) UIEvents::MakeTouchable(Object());
    Show();
}

void Slider::SetValue(float to) {
    to = to > 0 ? std::min(to, 1.0f) : 0;  // false for what is no number
    if (steps > 0) to = std::round(to * float(steps)) / float(steps);
    bool changed = to != value;
    value = to;
    Show();
    if (changed) change.Run(*this);
}

void Slider::Show() {
    if (bar) bar->fill = value;
    if (!knob || !bar || !knob->Object().Parent()) return;
    Box area = bar->Area();
    Vec3 end = Between(bar->Object(), knob->Object().Parent()).Point({Lerp(area.min.x, area.max.x, value), 0});
    Vec3 place = knob->Object().LocalPosition();
    knob->Object().SetLocalPosition({end.x, place.y, place.z});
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
