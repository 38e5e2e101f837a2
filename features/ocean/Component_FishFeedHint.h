// A bubble with a leaf over a fish that can be fed by a tap. It hangs on the fish and goes with it; a tap on it is one
// on the fish.
#pragma once

#include "engine/scene/Component.h"

class DrawnObject;

class Component_FishFeedHint : public Component {
    DESCRIBED(Component_FishFeedHint, Component)
public:
    static Component_FishFeedHint* Of(const DrawnObject& fish);
    static void Show(DrawnObject& fish);
    static void Remove(DrawnObject& fish);
};
