// Saving, the background, and the end of the program.
#include "engine/host/Frame.h"
#include "engine/input/Input.h"
#include "game/board/Level.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/Game.h"
#include "game/core/InitPop.h"
#include "game/core/Moments.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/TimerService.h"
#include "game/devtools/CheatManager.h"
#include "game/devtools/DEBUG.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/sdk/TvNotifications.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/panels/UIPanelManager.h"

bool Game::AndroidBackButtonOrESCPressed() { return Input::BackReleased(); }

// ---- saving ----

void Game::SaveCurrentSceneAndPlayerData() {
    using enum Enums::SceneID;
    // During loading the saves may not have been read yet, so what is in memory must not be
    // written over them.
    if (m_currentScene == APP_LOADER || m_currentScene == GAME_LOADER) return;
    // What is left was saved when the change began. After an error only what still waits may be written: it belongs
    // together.
    if (IsChangingScenes || GameState == Enums::GameStateID::Error) return;
    // In the level scene the level is saved too. On the world map or in a friend's camp there is
    // no level of the player's to save, so the essentials are enough.
    Guard("saving", [&] {
        if (m_currentScene == Scene_Level)
            TrySaveLevel_OrResetCompletedLevel();
        else
            TvSaveLoad::SaveEssentials();
    });
}

void Game::TrySaveLevel_OrResetCompletedLevel() {
    Level* level = CurrentLevel();
    if (!level) return;
    // A level that isn't saved can still have its deletion carried out, but nothing else is
    // written for it, not even the essentials.
    if (!level->Data().Saves) {
        if (DeleteCurrentLevel) DeleteCurrentLevelNow();
        return;
    }
    // The level itself is not saved after its deletion, as that would bring the save back.
    if (DeleteCurrentLevel) {
        DeleteCurrentLevelNow();
        TvSaveLoad::SaveEssentials();
    } else {
        // This counts saves, so a move to the background raises it as well as leaving does.
        // DeleteCurrentLevelNow sets it back to 0.
        ++level->Data().TimesExitedWithoutEnd;
        if (level->Data().IsAHomeArea)
            TvSaveLoad::SaveCamp(*level);
        else
            TvSaveLoad::SaveLevel(*level);
    }
    LevelDataManager::ReTallyNumStarsEarned();
}

// ---- the background ----

// Nobody knows how long the program sleeps.
static void DoubtTime(bool paused) {
    // The time is marked as doubtful on the way out and on the way back, but a new one is asked
    // for only on return.
    if (!TvServices::isReady()) return;
    TvServices::GetTimerService()->MarkRemoteTimeDirty();
    if (!paused) TvServices::GetTimerService()->UpdateRemoteTime();
}

// ApplicationPaused changes last, so whatever is called from here still sees the former value.
void Game::Paused(bool paused) {
    if (DEBUG::SkipApplicationPauseEventInEditor) return;
    DoubtTime(paused);
    if (paused) {
        // Taken before saving, so the time spent on saving counts as time away.
        lastHideTime = SyncTime::TotalSeconds();
        SaveCurrentSceneAndPlayerData();
        if (Notifications) Notifications->ScheduleNotifications();
    } else {
        if (Notifications) Notifications->ClearAllNotifications();
        AndroidBackPathItem::ResetAndInitStack();
        Moments::Resumed();
        CheckTimeInBackground();
    }
    ApplicationPaused = paused;
}

// The server has forgotten a player who was away for long.
void Game::CheckTimeInBackground() {
    constexpr int BackgroundQuitTime = 900;  // seconds
    // A lastHideTime of 0 means that no pause was noted, so there is nothing to measure.
    if (CheatManager::Instance()->isUncheckStandingTimeout || lastHideTime <= 0) return;
    // Setting it to 0 judges each absence once. Hidden at 10000 and back at 10900 makes 900
    // seconds, which is still allowed. One second more and the player is asked to quit.
    int64_t away = SyncTime::TotalSeconds() - std::exchange(lastHideTime, 0);
    if (away <= BackgroundQuitTime) return;
    Moments::SessionLost();
    std::string text = ScriptLocalization::Get("Dialogs/Reconnect");
    auto quit = [this] { QuitGame(); };
    if (!UIPanelManager::Exists()) return InitPop::Show({.tip = text, .onOkay = quit});
    auto tip = std::make_shared<CommomTipDefinition>(text);
    // Both callbacks quit and a tap outside doesn't close the dialog, so it offers no way back
    // into the session.
    tip->SetCallbacks(quit, quit)->SetExternalTapClose(false)->SetShowOrder(false);
    PopupManager::Show(tip, PopupAdditionMode::ENQUEUE);
}

// ---- the end ----

void Game::QuitGame() { Frame::Quit(); }

// What can't be written, as on a full disk, is told before it is lost.
static bool isDecided = false;  // the player leaves without it
// Leaving sets isDecided before it calls Frame::Quit, because MayQuit takes that flag as leave to
// end without another attempt at saving.
static void AskAboutUnsaved(std::function<void()> tryAgain) {
    auto leave = [] {
        isDecided = true;
        Frame::Quit();
    };
    InitPop::Show({.tip = ScriptLocalization::Get("Dialogs/Quit_Unsaved"),
                   .extra = TvSyncManager::Instance()->ErrorMessage(),
                   .okay = ScriptLocalization::Get("Dialogs/Try_Again"),
                   .cancel = ScriptLocalization::Get("Dialogs/Leave_Game"),
                   .onOkay = std::move(tryAgain),
                   .onCancel = leave,
                   .backCancels = false});
}
// The question goes with its scene, and comes again in the next.
static Routine AskUntilSaved() {
    auto waits = [] { return TvSyncManager::Instance() && TvSyncManager::Instance()->WaitsForPlayer(); };
    // Looks again in every frame until nothing waits for the player. A box that is already open,
    // or a scene change, only puts the question off.
    for (; waits(); co_await NextFrame())
        if (!Game::IsChangingScenes && !InitPop::IsOpen())
            AskAboutUnsaved([] { TvSyncManager::Instance()->TryAgain(); });
}
void Game::AskForRoom() { Routines::Run(AskUntilSaved(), &Object()); }

// Decides whether the program may end: it saves, flushes, and agrees only if all was written.
// Otherwise it refuses and leaves the decision to the player.
static bool MayQuit() {
    TvSyncManager* manager = TvSyncManager::Instance();
    // The exchange uses the player's decision up, so it counts for one attempt to quit.
    if (Game::IsShuttingDown || !manager || std::exchange(isDecided, false)) return true;
    manager->WaitForPlayer();
    Game::Instance()->SaveCurrentSceneAndPlayerData();
    bool written = false;
    // The callback writes to a local variable, so it has to run before Flush returns. ChangeScene,
    // by contrast, waits for its flag over many frames.
    manager->Flush([&](bool well) { written = well; });
    if (written) {
        if (Game::Instance()->Notifications) Game::Instance()->Notifications->ScheduleForQuitting();
        return true;
    }
    // Trying again means quitting again, which saves and flushes once more.
    AskAboutUnsaved(Frame::Quit);
    return false;
}
// The hook is set while static variables are initialised, so no other code has to install it.
static const bool isAsked = (Frame::mayQuit = MayQuit, true);

void Game::Quit() {
    DebugTool::Log("Quit");
    RunShutdownTasks();
}

// The end is told of twice when a dialog asked for it.
void Game::RunShutdownTasks() {
    if (std::exchange(IsShuttingDown, true)) return;
    // Saving comes before the manager closes, since the manager is what carries the data to
    // storage.
    SaveCurrentSceneAndPlayerData();
    if (TvSyncManager* manager = TvSyncManager::Instance()) manager->TryCloseImmediately();
}
