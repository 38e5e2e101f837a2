#include "game/objects/parts/SpawnBehaviorDefinition.h"

#include "engine/host/Log.h"
#include "game/core/tables/ExcelTextDatabase.h"

SpawnBehaviorDefinition::SpawnBehaviorDefinition(const ExcelRow& row)
    : SpawnNearby_LootTable(row["Loot Spawn Nearby"].String()) {
    auto read = [&](const char* column, auto& value) {
        if (row.HasColumn(column) && row[column].HasValue()) value = row[column];
    };
    std::optional<RangeI> count;
    read("Loot Spawn Count Range", count);
    if (count) SpawnCountPerPulse = *count;
    read("Loot Spawn Radius", SpawnRadius);
    read("Loot Spawn Cycle Charges", SpawnCycleCharges);
    read("Loot Spawn Suppress Swoop", SuppressSpawnSwoop);
    read("Loot Spawn Show Progress Bar", ShowProgressBar);
    read("Loot Spawn SFX", SFX_SpawnItem);
    std::optional<RangeF> seconds;
    read("Loot Spawn Pulse Time Range", seconds);
    if (seconds && seconds->Min > 0) {
        SpawnPulseSecondsRange = *seconds;
        return;
    }
    Log::Error("{} doesn't tell how often it makes something, and never does", row["Prefab"].String());
    SpawnCycleCharges = 0;
}
