// The dark shape of a key over its keyhole: a board object that can't be taken.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_KeyObject : public Component {
    DESCRIBED(Component_KeyObject, Component)
};
