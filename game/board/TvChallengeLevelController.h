// The clock of timed challenge levels. Until they are built, no level is one.
#pragma once

class TvChallengeLevelController {
public:
    static void SetSavedData(float timeRemaining, int numTimePurchases) {}
    static float TimeRemaining() { return 0; }
    static int NumTimePurchases() { return 0; }
    static void SetPaused(bool paused) {}
    static void Deactivate() {}
};
