// Tells friends of the game. There is nowhere to tell it yet, so the button hides.
#pragma once

#include "game/core/Singletons.h"

class Twitter_Button : public Component, public USingletonMono<Twitter_Button> {
    DESCRIBED(Twitter_Button, Component)
public:
    static constexpr const char* k_TWITTER = "Twitter";
    Ref<SceneObject> ButtonContainerObj;

    void Event_Pressed();

protected:
    void Started() override { ButtonContainerObj->SetActive(false); }
};
