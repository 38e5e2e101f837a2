// The button that keeps the view where it is.
#pragma once

#include "game/core/Singletons.h"

class Component_Ui_Button_ScrollLock : public Component, public USingletonMono<Component_Ui_Button_ScrollLock> {
    DESCRIBED(Component_Ui_Button_ScrollLock, Component)
public:
    // From now on the player can move the view, unless a guide runs.
    static void SetScrollLockState();
    static void Init_LevelLoaded();
};
