// The player's stock of ingredients. A tap on one that lies on the board collects all that lie there.
#pragma once

#include <array>

#include "game/objects/definitions/ChainNameManager.h"

class FoodIngredientManager {
public:
    static int GetIngredientCount(IngredientType type) { return stock.at(size_t(type)); }
    static void AddCount(IngredientType type, int count);
    // False, and nothing is taken, without so many.
    static bool UseIngredient(IngredientType type, int count);

    static inline std::array<int, 8> stock{};
};
