// What a spawner makes, as the spawn columns of the object tables tell.
#pragma once

#include "game/core/tables/ExcelTextDatabase.h"

class SpawnBehaviorDefinition {
public:
    explicit SpawnBehaviorDefinition(const ExcelRow& row) {}
    bool IsInfinite() const { return SpawnCycleCharges < 1; }
    int SpawnCycleCharges = 0;
};
