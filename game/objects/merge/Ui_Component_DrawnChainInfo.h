// The popup that shows what an object merges into.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class MatchObjectDefinition;

class Ui_Component_DrawnChainInfo : public Component {
    DESCRIBED(Ui_Component_DrawnChainInfo, Component)
public:
    void Init(const MatchObjectDefinition& kind) { UNBUILT("the chain popup"); }
};
