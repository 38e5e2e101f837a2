// The bar that describes the selected object, with its action and its price.
#pragma once

#include "engine/host/Log.h"

class DrawnObject;

class Component_ObjectInfoBar {
public:
    static void ShowFor(DrawnObject& object) { UNBUILT("the info bar"); }
    static void Refresh() {}
};
