// How long the hired worker still stays, on the workers' bar.
#pragma once

#include "engine/host/Log.h"
#include "engine/ui/Label.h"

class VipWorkerTimeComponent : public Component {
    DESCRIBED(VipWorkerTimeComponent, Component)
public:
    Ref<Label> timeLeft;
    void OnRefresh() { UNBUILT("the time of the hired worker"); }
};
