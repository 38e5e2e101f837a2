/*
 * Runs the clock of a challenge level. Entering the level sets the limit and starts the clock,
 * from the full time or from what was saved; each frame takes time off while the level is
 * simulated. At zero the state turns to Finished and more time is offered: buying sets the clock
 * running again, declining resets the level. A negative timeLeftInSeconds means that the clock was
 * never started, so saved time must be restored before the level is entered.
 */
#include "features/levels/TvChallengeLevelController.h"

#include <cmath>

#include "engine/host/Clock.h"
#include "features/guides/TomeTip.h"
#include "features/levels/ChallengeScreens.h"
#include "game/assets/Component_PlayingAudio.h"
#include "game/assets/MusicManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/save/records/Shares.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(TvChallengeLevelController)

using Clock_ = TvChallengeLevelController;

static const bool joined[]{
    // The free boost is kept with the player, the number of purchases with the level: the gift
    // comes once, while the price is counted level by level.
    PlayerShares::Keep(34, "free time boost", &Clock_::hasReceivedFreeTimeBoost),
    // What is up stays up: 0 is saved for a level without a clock.
    LevelShares::Keep<float>(
        10, "challenge clock",
        [](const Level&) { return Clock_::Exists() ? std::max(Clock_::Instance()->timeLeftInSeconds, 0.01f) : 0; },
        [](Level& level, float left) {
            // A clock that ran out was saved as 0.01, so it passes this check and soon runs out
            // again instead of starting afresh.
            if (level.Data().IsChallenge && left > 0) Clock_::Instance()->timeLeftInSeconds = left;
        }),
    LevelShares::Keep<int>(
        11, "challenge clock", [](const Level&) { return Clock_::Exists() ? Clock_::Instance()->numPurchasesMade : 0; },
        [](Level& level, int count) {
            if (level.Data().IsChallenge) Clock_::Instance()->numPurchasesMade = count;
        }),
    Moments::LevelEntered.Join("challenge",
                               [](Level& level) {
                                   const ChallengeLevelData* challenge = level.Data().GetChallengeV2Data();
                                   if (!challenge) return;
                                   Clock_::Instance()->totalTimeInSeconds = challenge->TimeLimit;
                                   if (level.m_state != Enums::LevelStateID::Playing) return;
                                   // Must be read before Init, which replaces the negative time. A
                                   // restored clock gets no intro.
                                   bool isNew = Clock_::Instance()->timeLeftInSeconds < 0;
                                   Clock_::Instance()->Init();
                                   if (isNew) ChallengeScreens::ShowIntro();
                               }),
    Moments::LevelWon.Join("challenge",
                           [](Level&) {
                               // Levels without a challenge are won too, so the clock is asked for
                               // first.
                               if (Clock_::Exists()) Clock_::Instance()->Deactivate();
                           }),
};

void TvChallengeLevelController::Init() {
    if (timeLeftInSeconds < 0) timeLeftInSeconds = totalTimeInSeconds;
    levelState = LevelState::Running;
    ChallengeScreens::ShowTimer(true);
}
void TvChallengeLevelController::Deactivate() {
    // Disabled stops EachFrame and also makes a purchase or refusal from a dialog still open do
    // nothing.
    levelState = LevelState::Disabled;
    ChallengeScreens::ShowTimer(false);
}

void TvChallengeLevelController::EachFrame() {
    const Level* level = Game::CurrentLevel();
    if (!level || levelState == LevelState::Intro || levelState == LevelState::Disabled) return;
    if (levelState == LevelState::Finished) return;
    // Worked out anew each frame, so the clock resumes by itself once the level is simulated
    // again.
    levelState = level->ShouldSimulateLevel() ? LevelState::Running : LevelState::Paused;
    if (levelState == LevelState::Paused) return;
    timeLeftInSeconds = std::max(timeLeftInSeconds - Clock::FrameTime(), 0.0f);
    // With a limit of 200 seconds this comes at 60. The flag is set before the tip is asked for,
    // so it is tried once even if the tip isn't shown.
    if (timeLeftInSeconds <= 0.3f * totalTimeInSeconds && !std::exchange(wasLessonOffered, true) &&
        TomeTip::ShowGameTip("Tip_Challenge_Levels_Shop"))
        ChallengeScreens::ShowShopTutorial();
    // The comparison is exact because the time was clamped to 0. Finished ends the later frames
    // early, so the popup opens once.
    if (timeLeftInSeconds == 0) TimeUp();
}

void TvChallengeLevelController::TimeUp() {
    levelState = LevelState::Finished;
    ChallengeScreens::ShowBuyTimePopup();
}

// ---- more time ----

int TvChallengeLevelController::GetTimeBoostCost() const {
    // The first boost is free; after it come 50, 100 and 200, and the price stays at 200.
    return hasReceivedFreeTimeBoost ? 50 << std::min(numPurchasesMade, 2) : 0;
}
float TvChallengeLevelController::GetTimeAwarded() const {
    return Game::CurrentLevel()->Data().ChallengeTimeLimitSecondsPurchase;
}
void TvChallengeLevelController::AwardMoreTime(float seconds) {
    levelState = LevelState::Running;
    timeLeftInSeconds += seconds;
}

// Its dialog may still stand there when the level is won.
bool TvChallengeLevelController::OnExtraTimePurchased() {
    // After a win nothing is charged and no time is added.
    if (levelState == LevelState::Disabled) return true;
    if (!PriceTag::Pay({CurrencyID::Premium, GetTimeBoostCost()})) return false;
    // Counted before the flag is set, so that the free boost is left out. Otherwise the first paid
    // one would cost 100 and not 50.
    if (hasReceivedFreeTimeBoost) ++numPurchasesMade;
    hasReceivedFreeTimeBoost = true;
    AwardMoreTime(GetTimeAwarded());
    MusicManager::AudioPlayer().FadeIn(1, false);
    ++Game::CurrentLevel()->Data().TimesExitedWithoutEnd;
    return true;
}

void TvChallengeLevelController::OnExtraTimeCancelled() {
    // Refusing while time is left changes nothing, and a level already won isn't reset.
    if (IsTimeUp() && levelState != LevelState::Disabled)
        Game::CurrentLevel()->SetState(Enums::LevelStateID::Resetting);
}
