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
    // Things without a collider end; users of things, their cells and chains of merges are checked, and errors logged.
    static inline bool CheckErrors_ThisIsASlowOperation = false;
    static inline bool SkipApplicationPauseEventInEditor = false;  // another window neither saves nor ends anything
    static inline bool PrintObjectCreationTimes = false;           // of a new map's things, in milliseconds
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
