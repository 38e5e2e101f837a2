// Something to click. Pressed, it shrinks and darkens with all that hangs below it; switched off, it greys and still
// covers what lies behind.
#pragma once

#include <optional>

#include "engine/ui/Actions.h"
#include "engine/ui/UIEvents.h"
#include "engine/ui/Widget.h"

class Button : public Component, public PointerListener {
    DESCRIBED(Button, Component)
public:
    Actions click, press, release, hover, leave;

    // How bright it is, with all that hangs below, and how grey once it is switched off.
    float hoverLight = 1.07f, pressedLight = 0.9f, disabledLight = 1, disabledGray = 0.9f;
    // How small it gets while pressed, and what does; its own object when none.
    float pressScale = 0.94f;
    Ref<SceneObject> pressTarget;
    bool isSilent = false;  // who answers the click makes a sound of his own

    // As a finger does, without the touch.
    void Click();

    // Of each click on any of them, for the game's sound.
    static inline Event<Button&> OnAnyClick;

protected:
    void Created() override;
    void Disabled() override;

private:
    friend class UILayout;
    void Shade(float& light, float& gray) const;  // by its state
    void PointerHovers(bool over) override;
    void PointerPresses(bool down) override;
    void PointerClicks() override;
    void SetPressed(bool to);

    bool hovered = false, pressed = false;
    std::optional<Vec3> restScale;  // of the target, while it differs
};
