/*
 * Gives the console names for the switches of DEBUG and the options of its panel. Both classes are
 * handed to Commands while static variables are initialised, without an instance, since the fields
 * are static.
 */
#include "game/devtools/DEBUG.h"

#include "game/devtools/Commands.h"
#include "game/devtools/DebugPanelOptions.h"

// A switch missing from this list cannot be found by name, so a new one in the header belongs here
// too.
DESCRIBE(DEBUG, EnemiesOff, DisableMatching, ForceAllMonstersToRelax, ForceAllMonstersToSleep, UnlockAllLevels,
         CameraBoundsUnlocked, CameraDebugCoordsEnabled, CameraDebugStateEnabled, PrintInput, PrintMouseCoords,
         PrintBackButtonStack, PrintMatchChains, PrintHarvestableCount, PrintObjectDestruction, PrintCurrencyCapUpdates,
         PrintSharedDeadMaterialCounts, PrintSaveLoadMessages, PrintLootTables, LogRecipes, PrintNoMatchRecipeWarning,
         CheckForMissingOrDupedKeys, CheckErrors_ThisIsASlowOperation, PrintObjectCreationTimes,
         SkipApplicationPauseEventInEditor, AllowCrashIntoDataLoading)
DESCRIBE(DebugPanelOptions, StarIncrease, ItemId, CompleteIAPTransactions)

static const bool joined[]{Commands::Init(&Description::Of<DEBUG>),
                           Commands::Init(&Description::Of<DebugPanelOptions>)};
