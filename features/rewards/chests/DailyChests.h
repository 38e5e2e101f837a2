// The plinth on which a chest stands each day: 23 hours after the last one was taken, by the rows of
// "_Data_DailyChests", over and over.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class Component_ProgressMeter;
class SpriteRenderer;

class TvDailyChestsManager {
public:
    static constexpr int dailyChestInterval = 23 * 3600;  // seconds

    static bool IsDailyChestUnlocked() { return GetSecondsUntilDailyChestUnlocked() < 0; }
    static double GetSecondsUntilDailyChestUnlocked();
    static std::string GetIdOfNextDailyChest();  // none without rows
    // Takes it, and the next one is on its way; none when it isn't there yet.
    static std::string TryClaimChest();
    static int GetTotalChestsCollected();
    static void FastForwardToNextChest();
};

// On the plinth: the chest, between flames that are small while it is away, and the time until it comes.
class TvDailyChestView : public Component {
    DESCRIBED(TvDailyChestView, Component)
public:
    Ref<SpriteRenderer> Chest;
    Ref<SceneObject> LeftFlame, RightFlame;
    float smallFlame = 0.5f;  // of the large one

protected:
    void Started() override;
    void EachFrame() override;

private:
    Ref<Component_ProgressMeter> meter;
    int shownSecond = -1;
};
