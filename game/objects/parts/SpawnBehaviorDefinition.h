// What a spawner makes around itself and how often, as the spawn columns of the object tables tell.
#pragma once

#include <string>

#include "game/core/tables/Range.h"
#include "game/objects/loot/LootTableRef.h"

class ExcelRow;

class SpawnBehaviorDefinition {
public:
    explicit SpawnBehaviorDefinition(const ExcelRow& row);

    LootTableRef SpawnNearby_LootTable;
    RangeI SpawnCountPerPulse{1, 1};
    RangeF SpawnPulseSecondsRange;
    int SpawnRadius = 0;         // in cells
    int SpawnCycleCharges = -1;  // pulses until it is exhausted; below 0 it never is
    bool HasInfiniteSpawns() const { return SpawnCycleCharges < 0; }
    bool SuppressSpawnSwoop = false;  // what it makes is there at once
    bool ShowProgressBar = false;
    std::string SFX_SpawnItem;
};
