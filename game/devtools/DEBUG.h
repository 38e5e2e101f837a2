// Switches for developers that nothing in the game turns on.
#pragma once

class DEBUG {
public:
    static inline bool AllowCrashIntoDataLoading = false;         // errors of the table readers reach their callers
    static inline bool CameraBoundsUnlocked = false;
    static inline bool CameraDebugCoordsEnabled = false, CameraDebugStateEnabled = false;  // shown on the screen
    static inline bool CheckErrors_ThisIsASlowOperation = false;  // the table reader checks the start of each row
    static inline bool EnemiesOff = false;                         // no scenario sends any
    static inline bool DisableMatching = false;                    // nothing merges
    static inline bool CheckForMissingOrDupedKeys = false;        // a repeated key is logged and skipped
    static inline bool PrintBackButtonStack = false;
    static inline bool PrintInput = false, PrintMouseCoords = false;
    static inline bool PrintObjectCreationTimes = false, PrintObjectDestruction = false;
    static inline bool PrintLootTables = false, LogRecipes = false, PrintNoMatchRecipeWarning = false;
    static inline bool PrintMatchChains = false, PrintSaveLoadMessages = false;
    static inline bool SkipApplicationPauseEventInEditor = false;
};
