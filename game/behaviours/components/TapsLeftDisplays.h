// What shows on an object how many taps it has left, and whether it is ready.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class DrawnObject;

class TapsLeft_Visualizer : public Component {
    DESCRIBED(TapsLeft_Visualizer, Component)
public:
    void TapAmountChanged(DrawnObject& object) { UNBUILT("the display of taps left"); }
    void ChangeTapState(int state) {}
};

class TapsLeft_StateChange : public Component {
    DESCRIBED(TapsLeft_StateChange, Component)
public:
    void ChangeState(bool done) { UNBUILT("the display of taps left"); }
};
