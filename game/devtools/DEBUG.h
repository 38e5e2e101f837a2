// Switches for developers that nothing in the game turns on.
#pragma once

#include "engine/scene/Description.h"

class DEBUG {
public:
    RECORD(DEBUG)

    static inline bool AllowCrashIntoDataLoading = false;  // errors of the table readers reach their callers
    static inline bool CameraBoundsUnlocked = false;
    static inline bool CameraDebugCoordsEnabled = false, CameraDebugStateEnabled = false;  // shown on the screen
    static inline bool EnemiesOff = false;                                                 // no scenario sends any
    static inline bool DisableMatching = false;                                            // nothing merges
    static inline bool CheckForMissingOrDupedKeys = false;  // a repeated key is logged and skipped
    static inline bool ForceAllMonstersToRelax = false;     // whoever gets home goes inside
    static inline bool ForceAllMonstersToSleep = false;     // none works on its own on a home island
    static inline bool PrintBackButtonStack = false;
    static inline bool PrintInput = false, PrintMouseCoords = false;
    static inline bool PrintObjectDestruction = false, PrintHarvestableCount = false;
    static inline bool PrintLootTables = false, LogRecipes = false, PrintNoMatchRecipeWarning = false;
    static inline bool PrintMatchChains = false, PrintSaveLoadMessages = false;
    static inline bool PrintCurrencyCapUpdates = false, PrintSharedDeadMaterialCounts = false;
    static inline bool UnlockAllLevels = false;  // of the world map
};
