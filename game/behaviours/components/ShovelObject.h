// The shovel that digs up what is in the way.
#pragma once

#include "engine/host/Log.h"

class DrawnObject;

class ShovelObject {
public:
    static void AskToDig(DrawnObject& object) { UNBUILT("the shovel"); }
    static void OnHoverAni(DrawnObject* under) {}
    static void AddTo(DrawnObject& shovel) {}
    static void ForceComplete() {}  // one that still digs is done at once
};
