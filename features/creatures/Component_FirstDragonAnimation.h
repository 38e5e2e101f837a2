// What the player sees when the first dragon comes; then it gets its name.
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"
#include "game/core/Singletons.h"

class Animator;

class Component_FirstDragonAnimation : public Component, public USingletonMono<Component_FirstDragonAnimation> {
    DESCRIBED(Component_FirstDragonAnimation, Component)
public:
    Ref<Animator> animator;

    void Show(Callback<> completion);
    void OnAnimationOver();  // told by the animation itself

    // At home: the cinematic ends over it, and the naming follows.
    static void CelebrateMerge();

private:
    Routine Celebrate();
    Callback<> callback;
};
