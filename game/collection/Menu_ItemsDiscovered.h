// The collection atlas.
#pragma once

#include "engine/host/Log.h"

// One static entry through which a discovered object is reported.
class DrawnObject;

class Menu_ItemsDiscovered {
public:
    static void TryItemDiscovered(DrawnObject& object) { UNBUILT("the collection atlas"); }
};
