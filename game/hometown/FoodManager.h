// The food orders of the home island.
#pragma once

#include "engine/host/Log.h"

class FoodManager {
public:
    static void GetPlayerIngredientList() { UNBUILT("food orders"); }
};
