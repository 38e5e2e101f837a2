// A level against the clock.
#include "features/levels/TvChallengeLevelController.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "tests/game/core/GameTest.h"

// Wins a timed level when no time is left and checks that neither answer to the clock, buying time
// or giving up, then has an effect.
class ChallengeTest : public GameTest {};

// Its goal may be reached while "Time is up!" opens.
TEST_F(ChallengeTest, WhatIsWonNeitherBeginsAnewNorCostsMore) {
    ASSERT_TRUE(UntilInLevel());
    Level& level = *Game::CurrentLevel();
    TvChallengeLevelController& clock = *TvChallengeLevelController::Instance();
    clock.hasReceivedFreeTimeBoost = true;
    clock.totalTimeInSeconds = 60;
    clock.Init();
    clock.timeLeftInSeconds = 0;
    // Won after the time ran out, so buying still returns true but takes no gems, and cancelling
    // leaves the level Playing.
    Moments::LevelWon(level);
    const int gems = Currencies::Premium();
    EXPECT_TRUE(clock.OnExtraTimePurchased());
    EXPECT_EQ(Currencies::Premium(), gems);
    clock.OnExtraTimeCancelled();
    EXPECT_EQ(level.m_state, Enums::LevelStateID::Playing);
    clock.hasReceivedFreeTimeBoost = false;
}
