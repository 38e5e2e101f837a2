// What a gift box still gives, shown over it.
#pragma once

#include "engine/host/Log.h"

class DrawnObject;

class Component_GiftResourceShow {
public:
    static void ShowOutResourcesIcon(DrawnObject& gift) { UNBUILT("what a gift box still gives"); }
};
