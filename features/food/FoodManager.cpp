#include "features/food/FoodManager.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"

static const bool begins = Moments::LevelBegins.Join("food", [](Level& level) {
    if (level.Data().IsAHomeArea) FoodManager::GetPlayerIngredientList();
});
static const bool grows = Moments::IslandRose.Join("food", [](Level& level) {
    if (level.Data().IsAHomeArea) FoodManager::UnLockFood(level.curLevel);
});
