// How long the hired worker still stays, on the workers' bar.
#pragma once

#include "engine/ui/Label.h"

class VipWorkerTimeComponent : public Component {
    DESCRIBED(VipWorkerTimeComponent, Component)
public:
    Ref<Label> timeLeft;
    void OnRefresh();

private:
    int shown = -1;  // in minutes
};
