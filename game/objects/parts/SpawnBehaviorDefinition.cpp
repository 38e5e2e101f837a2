/*
 * Turns one table row into a spawn definition; columns left empty keep the header's defaults. The
 * row must at least give a usable pulse time, or its charges are set to none.
 */
#include "game/objects/parts/SpawnBehaviorDefinition.h"

#include "engine/host/Log.h"
#include "game/core/tables/ReadFields.h"

SpawnBehaviorDefinition::SpawnBehaviorDefinition(const ExcelRow& row)
    : SpawnNearby_LootTable(row["Loot Spawn Nearby"].String()) {
    SpawnCountPerPulse = row.Optional("Loot Spawn Count Range").ReadRangeI().value_or(SpawnCountPerPulse);
    ReadIfFilled(row, "Loot Spawn Radius", SpawnRadius);
    ReadIfFilled(row, "Loot Spawn Cycle Charges", SpawnCycleCharges);
    ReadIfFilled(row, "Loot Spawn Suppress Swoop", SuppressSpawnSwoop);
    ReadIfFilled(row, "Loot Spawn Show Progress Bar", ShowProgressBar);
    ReadIfFilled(row, "Loot Spawn SFX", SFX_SpawnItem);
    const std::optional<RangeF> seconds = row.Optional("Loot Spawn Pulse Time Range").ReadRangeF();
    // An empty cell and a range such as 0 to 5 are refused alike.
    if (seconds && seconds->Min > 0) {
        SpawnPulseSecondsRange = *seconds;
        return;
    }
    Log::Error("{} doesn't tell how often it makes something, and never does", row["Prefab"].String());
    // Zero and not the default -1, as HasInfiniteSpawns() takes a negative number for endless.
    SpawnCycleCharges = 0;
}
