// Where food will join once it is built. Who builds it takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/TapPopups.h"

UNBUILT_LOADER("food", "FoodManager.Init");

UNBUILT_POPUP(
    Orders, [](DrawnObject&) { return false; }, "food orders: a character that has one takes the tap");
