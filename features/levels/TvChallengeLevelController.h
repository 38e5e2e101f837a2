// The clock of a level that is played as a challenge. It runs while the level does; more time costs gems, but once in a
// player's life.
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/SceneObject.h"
#include "game/core/Singletons.h"

class TvChallengeLevelController : public Component, public SingleMono<TvChallengeLevelController> {
    DESCRIBED(TvChallengeLevelController, Component)
public:
    NESTED_ENUMERATION(LevelState, Intro, Running, Paused, Finished, Disabled)
    LevelState levelState = LevelState::Intro;
    float totalTimeInSeconds = 0, timeLeftInSeconds = -1;  // below 0: not set yet
    int numPurchasesMade = 0;
    static inline bool hasReceivedFreeTimeBoost = false;

    void Init();  // goes on with the saved time, if there is any
    void Deactivate();
    float TotalTimeTaken() const { return totalTimeInSeconds - timeLeftInSeconds; }
    bool IsTimeUp() const { return timeLeftInSeconds < 0.2f; }

    int GetTimeBoostCost() const;  // in gems
    float GetTimeAwarded() const;
    void AwardMoreTime(float seconds);
    bool OnExtraTimePurchased();  // false when it can't be paid
    void OnExtraTimeCancelled();  // without time the level begins anew

protected:
    void EachFrame() override;

private:
    void TimeUp();
    bool wasLessonOffered = false;
};
