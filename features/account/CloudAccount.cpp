#include "features/account/CloudAccount.h"

#include "engine/io/Base64.h"
#include "engine/io/Files.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "features/account/ServiceUtils.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/save/storage/TvSyncManagerSQLite.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(CloudAccount)

// For so long that the session has ended.
static bool wasAway = false;

static void TellAbsence(Hud& hud) {
    auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Reconnect"));
    const Callback<> quit(&hud, [&hud] { hud.QuitGame(); });
    tip->SetCallbacks(quit, quit)->SetExternalTapClose(false)->SetShowOrder(false);
    PopupManager::Show(tip, PopupAdditionMode::REPLACE);
}

// The HUD of the island or of the map says why the session has ended, even if that happened on the way there.
static void TellEndOfSession() {
    Hud* hud = Hud::Instance();
    CloudAccount* account = CloudAccount::Instance();
    if (!hud || !account) return;
    if (wasAway) return TellAbsence(*hud);
    if (account->forceQuit) return hud->ForceQuitTip();
    account->BindLoginDiff({hud, [hud] { hud->ForceQuitTip(); }});
}

// What was played before goes into the copy: the player may go on at another device.
static void EndAfterUpload() {
    Ref<CloudAccount> account = CloudAccount::Instance();
    if (!account) return;
    wasAway = true;
    Callback<> end(account.Get(), [account] {
        account->StopAll();
        account->forceQuit = true;
    });
    account->SetCloudStorage(true, end, end);
}

static const bool joined[]{
    Moments::LevelEntered.Join("session", [](Level&) { TellEndOfSession(); }),
    Moments::MapEntered.Join("session", TellEndOfSession),
    Moments::SessionLost.Join("session", EndAfterUpload),
    // He may have played elsewhere meanwhile, and nothing that he does here would last.
    Moments::Resumed.Join("session",
                          [] {
                              if (CloudAccount::isLoggin) CloudAccount::Instance()->startHeart();
                          }),
};

static constexpr float DefaultHeartRate = 180, loginPatience = 45;  // seconds

void CloudAccount::Created() {
    wasAway = false;
    Object().SurviveScenes();
}
void CloudAccount::Started() { instance = this; }

void CloudAccount::DoAccountLogin(Callback<> callback, FailCallback failCallBack, bool isGuest) {
    if (LoginWaiting) return;
    LoginWaiting = true;
    awaitsCloudTime = false;
    loggedIn = std::move(callback);
    loginFailed = std::move(failCallBack);
    int login = ++logins;
    UserAPI::DoLogin(isGuest, {this, [this, login](const LoginResult& result) {
                                   if (LoginWaiting && login == logins && !awaitsCloudTime) OnLogin(result);
                               }});
    if (LoginWaiting) Run(GiveUpLogin(login));
}

// A server that keeps silent counts as one that can't be reached, first for the login, then for the archive's time.
Routine CloudAccount::GiveUpLogin(int login) {
    co_await WaitSeconds(loginPatience);
    if (LoginWaiting && login == logins && !awaitsCloudTime) OnLogin({});
    co_await WaitSeconds(loginPatience);
    if (LoginWaiting && login == logins && awaitsCloudTime) OnCloudTime(nullptr);
}

struct SavedAccount {
    int64_t number, registered;
    Files::Path file{};
};
// Whose saves lie in a file; none for other files.
static std::optional<SavedAccount> AccountOf(const Files::Path& file) {
    const std::string name = file.stem().string();
    const size_t padding = std::min(name.find_first_not_of('O'), name.size());
    const std::vector<std::string> parts = Text::Split(Base64::Decode(name.substr(padding)).value_or(""), "_");
    if (file.extension() != ".db" || parts.size() != 3 || parts[0] != "DB") return std::nullopt;
    const std::optional<int64_t> number = Numbers::ParseLong(parts[1]), registered = Numbers::ParseLong(parts[2]);
    return number && registered ? std::optional(SavedAccount{*number, *registered, file}) : std::nullopt;
}

// Each new account has a higher number than those before. One that hasn't comes from a service that has lost them all,
// and the player goes on with what he played last on this device, unless he has begun again: here, or in the copy.
// Saves whose number was given anew since are left for whoever comes next.
static void TakeUpSaves(const UserInfo& user) {
    const std::optional<int64_t> number = Numbers::ParseLong(user.Uid);
    if (!number || user.ArchiveTimeTs > 0 || TvSyncManagerSQLite::HasSaves()) return;
    const bool isNew = user.RegTimeTs == user.LoginTimeTs;
    std::vector<SavedAccount> accounts;
    for (const Files::Path& file : Files::List(Files::DataFolder()))
        if (const std::optional<SavedAccount> account = AccountOf(file)) accounts.push_back(*account);
    auto isLost = [&](const SavedAccount& account) {
        if (account.number >= *number) return isNew || account.registered < user.RegTimeTs;
        return std::ranges::any_of(accounts, [&](const SavedAccount& other) {
            return other.number == account.number && other.registered > account.registered;
        });
    };
    const SavedAccount* last = nullptr;
    for (const SavedAccount& account : accounts)
        if (isLost(account) && (!last || last_write_time(account.file) > last_write_time(last->file))) last = &account;
    if (!last) return;
    Log::Warning("the service has lost its accounts; {} goes on with {}", user.Uid, last->file.string());
    TvSyncManagerSQLite::TakeOver(last->file, std::to_string(last->number));
}

void CloudAccount::OnLogin(const LoginResult& result) {
    if (!result.Success()) {
        isLoggin = false;
        stopHeart();
        LoginWaiting = false;
        loginFailed(LoginFailResult::None, result);
        return;
    }
    user = result.User;
    ConstUtils::TempUserName = user.NickName;
    DebugTool::Log("服务器存档的最后更新时间戳（秒）: {}", user.ArchiveTimeTs);
    bool keepsDeviceClock = USDKUtils::UServerData::GetServerParamI("IsCorrectionTime", 0) == 1;
    CheatManager::Instance()->useServerTime = !keepsDeviceClock;
    // Whoever tests the game goes on hearing of mistakes.
    DebugTool::OpenDebug = keepsDeviceClock || CheatManager::Instance()->IsOpenDebug;
    SyncTime::Sync(user.LoginTimeTs);
    AutoSaveSeconds = float(USDKUtils::UServerData::GetServerParamI("Uploadtime", 10)) * 60;
    TvSyncManagerSQLite::DB_NAME = DatabaseName(user);
    Guard("saves of a lost account", [&] { TakeUpSaves(user); });

    awaitsCloudTime = true;
    GetCloudStorage(CLOUD_DATA_ENUMS::Time, {this, [this, login = logins](const std::string* time) {
                                                 if (LoginWaiting && login == logins) OnCloudTime(time);
                                             }});
    Guard("reminders", [] { ServiceUtils::Instance()->StartServicePushs(); });
}

void CloudAccount::OnCloudTime(const std::string* time) {
    cloudServerTime = time ? Numbers::ParseLong(*time).value_or(0) : -1;
    ResetCloudAutoSave();
    HasCloudStorage = true;
    isLoggin = true;
    LoginWaiting = false;
    startHeart();
    loggedIn();
}

std::string CloudAccount::DatabaseName(const UserInfo& user) {
    constexpr size_t length = 32;
    std::string name = Base64::Encode(fmt::format("DB_{}_{}", user.Uid, user.RegTimeTs));
    return name.size() > length ? name.substr(0, length) : std::string(length - name.size(), 'O') + name;
}

void CloudAccount::startHeart() {
    stopHeart();
    heart = Run(DoHeart());
}
void CloudAccount::stopHeart() { heart.Stop(); }

Routine CloudAccount::DoHeart() {
    currentHeartRate = DefaultHeartRate;
    while (isLoggin) {
        UserAPI::DoHeart({this, [this](const HeartStatus& status) { OnHeart(status); }});
        co_await WaitSeconds(currentHeartRate);
    }
}

void CloudAccount::OnHeart(const HeartStatus& status) {
    isOffline = !status.NetSuccess();
    if (isOffline) {
        if (Hud* hud = Hud::Instance()) hud->ShowOfflinePop();
        return;
    }
    if (IsUsedElsewhere(status)) return;
    if (status.HeartRate > 0) currentHeartRate = float(status.HeartRate) * 60;
    if (!isPaying && status.HasMail) onNewMail();
}

bool CloudAccount::IsUsedElsewhere(const BaseResult& answer) {
    bool isElsewhere = FerrowickHelper::CheckIsDiffLogin(answer);
    if (isElsewhere) EndSession();
    return isElsewhere;
}

// What the other device has uploaded is played next, so nobody plays on here.
void CloudAccount::EndSession() {
    for (const Callback<>& callback : std::vector(onLoginDiff)) Guard("login elsewhere", callback);
    StopAll();
    forceQuit = true;
}

void CloudAccount::BindNewMailEvent(Callback<> callback) { onNewMail = std::move(callback); }
void CloudAccount::BindLoginDiff(Callback<> callback) {
    std::erase_if(onLoginDiff, [](const Callback<>& each) { return !each; });  // of screens that were left
    onLoginDiff.push_back(std::move(callback));
}

void CloudAccount::StopAll() {
    Routines::StopAllOf(Object());
    for (Upload& upload : std::exchange(uploads, {})) uploadsUnderWay.push_back(std::move(upload));
    EndUploads(false);
    while (!payCallback.empty()) End(0, Purchase::Late);
    cloudStorageDatas.reset();
    isLoggin = LoginWaiting = HasCloudStorage = forceQuit = isPaying = false;
    onNewMail = {};
    onLoginDiff.clear();
}
