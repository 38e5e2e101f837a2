/*
 * Works out the land from the current level, shows the bars and buttons that belong to it, drives
 * the one-second beat that other code joins, and puts up the dialogs about leaving and lost
 * connections. On a level change CheckIsland must set curLandType before RefreshHudUI runs,
 * because bars and buttons are chosen by it. Two flags keep the quit question and the offline
 * notice from being put up twice.
 */
#include "game/ui/hud/Hud.h"

#include "engine/host/Clock.h"
#include "engine/ui/Grid.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/lands/TravelManager.h"
#include "game/sdk/results/UserAPI.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/hud/LevelExp.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(Hud,
         // bars
         Bar_Premium, Bar_Coins, Bar_Stone, Bar_Winnower, Bar_Worker, Bar_Energy, Bar_Energy_Extra, Bar_Energy_Activity,
         Bar_LotteryTicket_Coin, Bar_LotteryTicket_Premium, Bar_LotteryTicket_Limit, main_LevelExp, ocean_LevelExp,
         hask_LevelExp, barRows,
         // slides
         edges, moveTime, maskWidget, iosPayLoadingPanel)

using enum LandType;

// ---- the land the player is on ----

bool Hud::IsHaskHouse() const { return Game::CurrentLevel() && Game::CurrentLevel()->IsHaskHouse(); }

// On an island that belongs to no land the last one stays, and so does the special land as its period ends.
void Hud::CheckIsland() {
    // The order matters: a missing level counts as the main land, and TravelManager is asked only
    // when the level itself names no land.
    const Level* level = Game::CurrentLevel();
    if (!level || level->IsHomeLevel())
        curLandType = MainLand;
    else if (level->IsOceanLevel())
        curLandType = OceanLand;
    else if (level->IsBelongHask())
        curLandType = HaskLand;
    else if (LandType land = TravelManager::LandOf(level->ID); land != None && land != SpecialActvityLand_Last)
        curLandType = land;
    isLandLoaded = true;
    CurrencyCheckShow();
}

// ---- a level comes ----

void Hud::RefreshLevelExp() {
    for (Component_CurrencyBar* bar : {Bar_Energy.Get(), Bar_Energy_Activity.Get()})
        if (bar) bar->ShowAmount();
    // curLandType may still belong to the previous level here, so the bar is chosen from the level
    // itself. No level, or one that is neither ocean nor hask, takes main_LevelExp.
    const Level* level = Game::CurrentLevel();
    LevelExp* bar = level && level->IsOceanLevel()   ? ocean_LevelExp
                    : level && level->IsBelongHask() ? hask_LevelExp
                                                     : main_LevelExp;
    // Without an experience bar OnLevelChanged is called directly, so the land is still worked out
    // and the HUD refreshed.
    if (bar)
        bar->ShowExpInfo();
    else
        OnLevelChanged();
}
void Hud::OnLevelChanged() {
    CheckIsland();
    // CheckIsland has already fallen back to the main land by now, but RefreshHudUI is skipped, so
    // which bars and buttons show stays as it was.
    if (!Game::CurrentLevel()) return Log::Error("当前关卡数据为空");
    RefreshHudUI();
}
void Hud::RefreshHudUI() {
    RefreshBars();
    HudButton::RefreshAll();
}

// ---- its life ----

void Hud::Started() {
    if (InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance()) screen->HideLoadTransition();
}

void Hud::EachFrame() {
    // Asked each frame, ahead of the timer, as the back key can't wait for the next full second.
    CheckHomeBack();
    refreshTimer.Update(Clock::FrameTime());
    if (!refreshTimer.Done()) return;
    refreshTimer.Reset();
    OnUpdateEvereySecond();
}

void Hud::OnUpdateEvereySecond() {
    Moments::EachSecond();
}
// Initialising this static is what joins the refresh to the beat; its value isn't used.
static const bool refreshesButtons = Moments::EachSecond.Join(SecondTurn::Buttons, "buttons", HudButton::RefreshAll);

// One for the whole run: midnight may pass on the title, or while the scene changes.
static Date today;
// Loading sets the first date, so that the first second doesn't compare against a default Date.
static const bool looksAtCalendar[]{
    LoadSequence::Join("today", [] { today = TvDate::Now().Midnight(); }),
    Moments::EachSecond.Join(SecondTurn::NewDay, "a new day",
                             [] {
                                 const Date now = TvDate::Now().Midnight();
                                 // The new midnight is stored before NewDay runs, so a change
                                 // raises it once: going from the 3rd to the 4th differs in one
                                 // second, and the next compares the 4th with itself. A clock set
                                 // back a day counts as a change too.
                                 if (std::exchange(today, now) != now) Moments::NewDay();
                             }),
};

// ---- the account and the way out ----

void Hud::CheckHomeBack() {
    // haveShowHomeBack is cleared only by the second callback, so the question isn't put again
    // while it is open.
    if (UIUtil::IsShowing() || haveShowHomeBack || !BackKey::IsForNoWindow()) return;
    haveShowHomeBack = true;
    auto say = [](const char* term) { return ScriptLocalization::Get(term); };
    auto tip = std::make_shared<QuitGameTipDefinition>(say("Dialogs/SeeYouSoon"), say("Dialogs/ExitGame"),
                                                       say("Dialogs/Leave_Game"));
    tip->SetCallbacks({this, [this] { QuitGame(); }}, {this, [this] { haveShowHomeBack = false; }});
    PopupManager::Show(tip, PopupAdditionMode::STACK);
}
void Hud::QuitGame() { Game::Instance()->QuitGame(); }

// It goes before everything else, so that nobody plays on without an account.
void Hud::ForceQuitTip() {
    Log::Error("强制退出弹框");
    auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Tip/RemoteAccountLogin"));
    // Both answers quit, so neither leads back into the game.
    tip->SetCallbacks({this, [this] { QuitGame(); }}, {this, [this] { QuitGame(); }});
    tip->SetShowOrder(false);
    PopupManager::Show(tip, PopupAdditionMode::REPLACE);
}

void Hud::ShowOfflinePop() {
    // The exchange sets the flag and reads its old value in one step; calls made while the notice
    // is up or still queued end here.
    if (std::exchange(isShowOfflinePop, true)) return;
    auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Disconnection"));
    tip->SetCallbacks({this, [this] { CloseOfflinePop(); }}, {this, [this] { CloseOfflinePop(); }});
    tip->SetExternalTapClose(false);
    PopupManager::Show(tip, PopupAdditionMode::ENQUEUE);
    Log::Error("当前断网状态提示");
}
void Hud::CloseOfflinePop() {
    // Cleared before the network check, since ShowOfflinePop does nothing while it is set. If the
    // check fails, AskAgain brings the notice back, and so on until the network answers.
    isShowOfflinePop = false;
    UserAPI::checkNetWork({this, [this](bool isConnected) {
                               if (!isConnected) Run(AskAgain());
                           }});
}
Routine Hud::AskAgain() {
    co_await WaitSeconds(0.75);
    // Another caller may have shown the notice during the wait.
    if (!isShowOfflinePop) ShowOfflinePop();
}
