/*
 * Puts up the screens around a challenge level: the timer on the HUD, intro and countdown, the
 * offer of more time, the exit and the victory. Times and costs of the boost come from
 * TvChallengeLevelController, the reward and the limit from the current level's data, so the
 * screens keep almost nothing themselves. Stack lays a dialog over what is open; the victory
 * replaces it instead and leads on to BringHomeMenuDone, which ends the level.
 */
#include "features/levels/ChallengeScreens.h"

#include <cmath>

#include "engine/host/Clock.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "features/levels/LevelOptions.h"
#include "features/levels/TvChallengeLevelController.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/ObjectDuty.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_LevelTimer, OnTimerClicked)
DESCRIBE(Component_Ui_ModalChallengeIntro)
DESCRIBE(Component_Ui_ModalChallengeCountdown)
DESCRIBE(Component_Ui_ModalBuyTime)
DESCRIBE(Component_Ui_ChallengeVictory, OnDoubleRewardsClicked)
DESCRIBE(Modal_ChallengeExit, OnBuyTimeClicked, OnExitAnywayClicked)

namespace Script = ScriptLocalization::Script;

static TvChallengeLevelController& TheClock() { return *TvChallengeLevelController::Instance(); }
// Throws on a level without challenge data, so only screens of a challenge may use it. ShowVictory
// asks for the data itself, as it has to go on without.
static const ChallengeLevelData& TheChallenge() {
    if (auto* challenge = Game::CurrentLevel()->Data().GetChallengeV2Data()) return *challenge;
    throw std::logic_error("this level is no challenge");
}

static void Stack(const char* dialog, Callback<> confirm = {}, Callback<> close = {}, bool obscures = true) {
    PopupManager::Show(
        ModalDialogDefinition::Create(dialog)->SetExternalTapClose(false)->SetObscureScreen(obscures)->SetCallbacks(
            std::move(confirm), std::move(close)),
        PopupAdditionMode::STACK);
}

// ---- the clock on the HUD ----

static Component_Ui_LevelTimer* Timer() {
    // Inactive ones count too: ShowTimer(false) only deactivates the timer, and a search that
    // missed it would hang up a second one.
    return InLevel_UIEventHandler::Instance()->Object().GetInChildren<Component_Ui_LevelTimer>(
        SceneObject::WithInactive);
}

void ChallengeScreens::ShowTimer(bool on) {
    Component_Ui_LevelTimer* timer = Timer();
    if (!timer && on) HangUnder(InLevel_UIEventHandler::Instance()->Object(), "LevelTimer");
    if (timer) timer->Object().SetActive(on);
}

std::string Component_Ui_LevelTimer::FormatTimeSpan(float time) {
    // Fractions are cut and negative times become 0: 59.9 gives "59s", 75 gives "1m 15s", -3 gives
    // "0s".
    int seconds = std::max(int(time), 0);
    return seconds < 60 ? fmt::format("{}s", seconds) : fmt::format("{}m {}s", seconds / 60, seconds % 60);
}

void Component_Ui_LevelTimer::EachFrame() {
    TvChallengeLevelController& clock = TheClock();
    SetTimerValue(clock.timeLeftInSeconds, clock.totalTimeInSeconds,
                  clock.levelState == TvChallengeLevelController::LevelState::Paused);
}

void Component_Ui_LevelTimer::SetTimerValue(float left, float total, bool isPaused) {
    Parts nodes = Object();
    // A total of 0 gives a share of 0 instead of a division by zero. Of 60 seconds, 20 left are
    // 0.33 and yellow; 14 left are 0.23, which turns the bar red and lets a tap buy time.
    float share = total > 0 ? std::clamp(left / total, 0.0f, 1.0f) : 0;
    nodes.Get<Slider>("Fill").SetValue(share);
    nodes.Get<Sprite>("Fill/Bar").color = share < 0.25f  ? Color{0.94f, 0.34f, 0.24f, 1}
                                          : share < 0.5f ? Color{1, 0.77f, 0.23f, 1}
                                                         : Color{0.48f, 0.82f, 0.24f, 1};
    isBuyTimeActive = share < 0.25f;
    nodes.Shown("Plus", isBuyTimeActive);
    // Swings the icon up to 8 to either side, and the 0 puts it back in place when time is added
    // or the clock pauses.
    float shake = isBuyTimeActive && !isPaused ? 8 * std::sin(60 * float(Clock::GameTime())) : 0;
    nodes["IconPlace/Icon"].SetLocalPosition({shake, 0, 0});
    nodes.Text("Text", isPaused ? ScriptLocalization::Get("Script/Paused") : FormatTimeSpan(left));
}

void Component_Ui_LevelTimer::OnTimerClicked() {
    if (isBuyTimeActive) ChallengeScreens::ShowBuyTimePopup();
}

// ---- before it begins ----

void ChallengeScreens::ShowIntro() {
    // The countdown hangs on the close callback, so it follows however the intro is closed through
    // it; it leaves the screen unobscured.
    Stack("ModalChallengeIntro", {}, [] { Stack("ModalChallengeCountdown", {}, {}, false); });
}

void Component_Ui_ModalChallengeIntro::Fill() {
    const LevelData& row = Game::CurrentLevel()->Data();
    Parts nodes = Object();
    nodes.Get<ItemCell>("Target").Show(Reward(row.LevelCompletion_PrefabName, row.LevelCompletion_PrefabAmount));
    nodes.Text("Time", Component_Ui_LevelTimer::FormatTimeSpan(TheChallenge().TimeLimit));
}

Routine Component_Ui_ModalChallengeCountdown::Count() {
    Parts nodes = Object();
    for (int count = 3; count > 0; --count) {
        nodes.Text("Text", fmt::format("{}!", count));
        Tween::PunchScale(nodes["Text"], "PunchCountdown", 0.6f, 0.3f);
        co_await WaitSeconds(1);
    }
    // No wait follows, so this word is seen only for as long as the closing takes.
    nodes.Text("Text", Script::Challenge_Start_Go());
    OnClickClose();
}

// ---- more time ----

void ChallengeScreens::ShowBuyTimePopup() {
    Stack("ModalBuyTime", {}, [] { TheClock().OnExtraTimeCancelled(); });
}
void Component_Ui_ModalBuyTime::OnClickSure() {
    // IsOpen comes first, so a click on a closing dialog buys nothing. If the purchase fails, the
    // dialog stays open.
    if (IsOpen() && TheClock().OnExtraTimePurchased()) ModalDialog::OnClickSure();
}

void Component_Ui_ModalBuyTime::Fill() {
    int cost = TheClock().GetTimeBoostCost(), seconds = int(TheClock().GetTimeAwarded());
    // 45 seconds give 0 and 45, worded in seconds; 90 give 1 and 30, worded with both; 60 and 120
    // leave no rest and take the wordings for one minute and for several.
    auto [minutes, rest] = std::div(seconds, 60);
    Parts nodes = Object();
    nodes.Text("Time", minutes == 0   ? Text::Format(Script::GetTime_HowMuch(), seconds)
                       : rest != 0    ? Text::Format(Script::GetTime_HowMuch_MinutesSeconds(), minutes, rest)
                       : minutes == 1 ? Script::GetTime_HowMuch_JustMinute()
                                      : Text::Format(Script::GetTime_HowMuch_JustMinutes(), minutes));
    if (TheClock().IsTimeUp()) nodes.Term("Title", "Levels/TimeUp");
    nodes.Shown("Buttons/Free", cost == 0);
    nodes.Shown("Buttons/Buy", cost > 0);
    // Paid by the clock, which counts what was bought.
    if (cost > 0) nodes.Get<PriceTag>("Buttons/Buy").Show({CurrencyID::Premium, cost});
}

// ---- its end ----

void ChallengeScreens::ShowVictory() {
    auto goOn = [] { Game::CurrentLevel()->BringHomeMenuDone(); };
    const auto* challenge = Game::CurrentLevel()->Data().GetChallengeV2Data();
    // BringHomeMenu hands challenge levels over to this method, so without a reward it must still
    // go on, or the level would not end.
    if (!challenge || !challenge->Reward) return goOn();
    PopupManager::Show(
        ModalDialogDefinition::Create("ModalChallengeVictory")->SetExternalTapClose(false)->SetCallbacks(goOn, goOn),
        PopupAdditionMode::REPLACE);
}

void Component_Ui_ChallengeVictory::Fill() {
    // Not null here, because ShowVictory opens the dialog only with a reward.
    const MatchObjectDefinition& reward = *TheChallenge().Reward;
    Parts nodes = Object();
    nodes.Get<ItemCell>("Reward").Show(Reward(reward.PrefabName));
    nodes.Text("Name", reward.Name());
    nodes.Text("Time", Component_Ui_LevelTimer::FormatTimeSpan(TheClock().TotalTimeTaken()));
    nodes.Get<PriceTag>("Buttons/Double").Show({CurrencyID::Premium, TheChallenge().RewardDupeCostGems});
}

void Component_Ui_ChallengeVictory::OnDoubleRewardsClicked() {
    const ChallengeLevelData& challenge = TheChallenge();
    // The test for an open dialog precedes the payment, so a further click during closing costs
    // nothing. A refused payment leaves the dialog as it was.
    if (!IsOpen() || !PriceTag::Pay({CurrencyID::Premium, challenge.RewardDupeCostGems})) return;
    // Owed to the home and not to this level, which is about to end.
    LootOrbManager::AddLootorb(Globals::k_homeLevelID, challenge.Reward->PrefabName);
    Tween::ShakeCamera(2);
    OnClickSure();
}

void ChallengeScreens::ShowShopTutorial() { Stack("ModalChallengeLevelsShopTutorial"); }

void ChallengeScreens::ShowChallengeExit() { Stack("ModalChallengeExit"); }
void Modal_ChallengeExit::OnBuyTimeClicked() {
    // The next screen opens only if this one really closed, so repeated clicks don't stack
    // several.
    if (Close()) ChallengeScreens::ShowBuyTimePopup();
}
void Modal_ChallengeExit::OnExitAnywayClicked() {
    if (Close()) LevelOptions::Show();
}
