// A share from 0 to 1 as a bar: a progress bar, or with a knob something to drag.
#pragma once

#include "engine/ui/Actions.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIEvents.h"

class Slider : public Component, public PointerListener {
    DESCRIBED(Slider, Component)
public:
    float Value() const { return value; }
    // Shows it at once. What is no number counts as 0.
    void SetValue(float to);

    Ref<Sprite> bar;   // filled up to the value
    Ref<Widget> knob;  // stands at the end of the filled part
    int steps = 0;     // it stops only at so many places; 0 is everywhere
    Actions change;    // when the player or the code changed it

protected:
    void Created() override;

private:
    void PointerPresses(bool down) override;
    bool TakesDrag(Vec2) const override { return knob; }
    void Drags(Vec2) override;
    void FollowPointer();
    void Show();

    float value = 0;
};
