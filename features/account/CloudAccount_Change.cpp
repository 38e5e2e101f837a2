// The account changes: a guest's game goes to a platform account, somebody else plays, or the account is deleted.
#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/io/Files.h"
#include "engine/io/Preferences.h"
#include "features/account/CloudAccount.h"
#include "features/account/settings/Setting.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/InitPop.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/save/storage/OldSaves.h"
#include "game/save/storage/SqliteDatabase.h"
#include "game/save/storage/TvSyncManagerSQLite.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"

void CloudAccount::BindAccount(Callback<> ended) {
    if (!std::exchange(restsUploads, true)) Run(Bind(std::move(ended)));
}

// As whom the service logs in now; nobody while it refuses or keeps silent.
Routine CloudAccount::AskWho(bool isGuest) {
    constexpr double patience = 45;  // seconds
    answerWho.reset();
    UserAPI::DoLogin(isGuest, {this, [this, login = ++logins](const LoginResult& result) {
                                   if (login == logins) answerWho = result;
                               }});
    auto answered = [this, end = Clock::GameTime() + patience] { return answerWho || Clock::GameTime() > end; };
    co_await Until(answered);
}

// While the service may take the player for another, he neither buys nor opens letters.
static void CoverGame(bool on) {
    if (Hud* hud = Hud::Instance()) SetShown(hud->iosPayLoadingPanel, on);
}

Routine CloudAccount::Bind(Callback<> ended) {
    CoverGame(true);
    co_await uploading;
    auto isOurs = [this] { return answerWho && answerWho->Success() && answerWho->User.Uid == user.Uid; };
    co_await AskWho(false);
    bool isBound = isOurs(), isRefused = answerWho && !answerWho->Success();
    TipsManager::ShowTipKey(isBound                   ? "Dialogs/Login_4"
                            : answerWho && !isRefused ? "Dialogs/Account binding"
                                                      : "Dialogs/Login_5");
    // That account has a game of its own, or may have: the guest goes on with his.
    if (!isBound && !isRefused) UserAPI::logout();
    CoverGame(false);
    if (!isBound && !isRefused) {
        while (!isOurs()) {
            co_await AskWho(true);
            if (!isOurs()) co_await WaitSeconds(5);
        }
    }
    restsUploads = false;
    ended();
    if (isBound) SetCloudStorage(false);
}

void CloudAccount::SwitchAccount() {
    logsOut = true;
    Game::Instance()->QuitGame();
}

// Nothing of the running game may come back: it neither uploads nor saves any more.
void CloudAccount::ForgetAccount() {
    const Setting& reminders = Setting::Of(SettingID::Reminders);
    if (reminders.isOn()) reminders.set(false);
    UserAPI::logout();
    StopAll();
    forceQuit = Game::IsShuttingDown = true;
    TvSyncManager::DestroyInstance();
    // Other players' games on this device stay.
    SqliteUtilities::DeleteDatabaseFile(TvSyncManagerSQLite::DB_NAME);
    OldSaves::Current()->Delete();
    for (const char* downloads : {"Cache", "ServerImage"})
        if (Files::Path folder = Files::DataFolder() / downloads; Files::FolderExists(folder))
            Files::DeleteFolder(folder, true);
    TvServices::GetDB()->DeleteAll();
    Preferences::DeleteAll();
    DebugTool::Log("Commit Succes");
    InitPop::Show({.tip = ScriptLocalization::Get("Settings/Deleted"), .onOkay = Frame::Quit});
}
