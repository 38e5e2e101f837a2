// Sites on which dragons build, and other things they work on.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_Constructible : public Component {
    DESCRIBED(Component_Constructible, Component)
};

class WorkableOn : public Component {
    DESCRIBED(WorkableOn, Component)
};
