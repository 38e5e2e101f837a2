// The player's session with the publisher: login, the server's clock, the heartbeat, and the copy of the saves in the
// cloud archive. Lives from the first scene to the end of the program.
#pragma once

#include <map>
#include <optional>
#include <set>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/save/storage/SaveOwner.h"
#include "game/sdk/results/UserAPI.h"

// How an order at the store ended. A late one is paid: its goods wait in a letter.
enum class Purchase { Failed, Late, Given };

ENUMERATION(LoginFailResult, None = 0, Cheat = 1)

// The entries of the cloud archive: the time of the last upload, one for each of these save files, one for all others
// together, and the device that made the last upload.
ENUMERATION(CLOUD_DATA_ENUMS, Time = 1, _MailDelList, _playerData, _TravelData, _WorldMap, _ownedMonsters, Tutorial,
            _ObjectDefState, _Settings, EggBank, PurchaseHistory, _CollectData, Level_Home, Level_Home_stats,
            _homeStats, _InnerMetrics, Level_Townland, Level_Activity_1, Level_Activity_2, Level_Townland_stats,
            Level_Activity_1_stats, Level_Activity_2_stats, Level_Activity_Server, Level_Activity_Server_stats,
            _MainActivity, Level_Hask, Level_Hask_stats, Level_Hask_House1, Level_Hask_House1_stats, Level_Hask_House2,
            Level_Hask_House2_stats, Level_Hask_House3, Level_Hask_House3_stats, Level_Hask_House4,
            Level_Hask_House4_stats, Level_HPMagicIsland, Level_HPMagicIsland_stats, Others, Device)
using CloudEntries = std::map<int, std::string>;  // the text of each entry as the database holds it

struct MailItem;

class CloudAccount : public Component, public SaveOwner {
    DESCRIBED(CloudAccount, Component)
public:
    // None until the object has started; using none throws.
    static Ref<CloudAccount> Instance() { return instance; }

    static inline bool isLoggin = false;
    bool LoginWaiting = false;     // a login is under way; others are ignored until it ends
    bool HasCloudStorage = false;  // the saves are copied to the cloud
    bool restsUploads = false;     // while the account may be another's, nothing is uploaded
    bool forceQuit = false;        // the session was ended; nothing is uploaded any more
    bool isPaying = false;         // quick heartbeats wait for a purchase; new mail isn't news then
    float AutoSaveSeconds = 600;   // between two uploads of the saves
    UserInfo user;
    int64_t cloudServerTime = 0;  // of the last upload; 0 when there was none, -1 while it isn't known

    // One of the call-backs runs, however long the server keeps silent.
    void DoAccountLogin(Callback<> callback, Callback<LoginFailResult, const BaseResult&> failCallBack, bool isGuest);
    void startHeart();
    void stopHeart();
    // Whether the server answers that the account has logged in on another device. That ends the session.
    bool IsUsedElsewhere(const BaseResult& answer);
    void BindNewMailEvent(Callback<> callback);  // replaces the one before
    void BindLoginDiff(Callback<> callback);     // the account was used on another device
    void StopAll();

    // ---- the account changes (CloudAccount_Change.cpp) ----

    // The guest's game becomes that of the player's account. One that has a game of its own stays as it is.
    void BindAccount(Callback<> ended);
    void SwitchAccount();  // ends the game; the next start asks who plays
    void ForgetAccount();  // it was deleted: its game on this device goes, too, and the program ends

    // The name of the database that holds the account's saves on this machine.
    static std::string DatabaseName(const UserInfo& user);

    // ---- claimed mails (CloudAccount_Mails.cpp) ----

    // Their goods are the player's, but the server may still have them. Saved together with the goods.
    static inline std::vector<std::string> preMailDelList;
    // Those that it has deleted since the start: an answer or an open panel may still list them.
    static inline std::set<std::string> deletedMails;
    static void LoadMailDelList();
    static bool isPreDelMail(const std::string& mailId);
    // Right after their goods were given, in the same frame: saves both, then has the server delete them.
    void DeleteMailList(const std::vector<std::string>& mailIds);
    // Asks again for what the server hasn't confirmed; the call-back runs whatever it answers.
    void ClearPreDelMailList(Callback<> callback);

    // ---- purchases that wait for their mail (CloudAccount_Purchases.cpp) ----

    // Once the order's own mail is here its goods are given, and the call-back hears of it. When that takes too long it
    // hears that, too, and the player takes the mail himself.
    void BindPayCallbackAction(const std::string& payId, const std::string& boughtOn, Callback<Purchase> callback);
    void DoPayQuickHeart();  // for the last order bound: asks for new mail every three seconds, three times
    void CheckMailList();    // gives what the mails say, as far as an order waits for it

    // ---- the cloud copy of the saves (CloudAccount_Copy.cpp) ----

    // Uploads what differs from the copy, after saving the level unless `cloudOnly`. One of the call-backs runs; that
    // nothing differs is a success, too.
    void SetCloudStorage(bool cloudOnly, Callback<> upLoadSuccessCall = {}, Callback<> upLoadFail = {});
    void SetCloudStorageTime();  // for a new player
    void DoCloudAutoSave();      // uploads now and then at its pace
    void ResetCloudAutoSave() { DoCloudAutoSave(); }
    void GetCloudStorage(CLOUD_DATA_ENUMS key, Callback<const std::string*> callback);  // none when it fails
    void GetAllCloudStorage(Callback<const CloudEntries*> callback);                    // none when it fails
    void ClearCloudTime();  // the next start goes by the saves of its device

    const std::string& SaveId() const override { return user.Uid; }
    int64_t CopyTime() const override { return cloudServerTime; }
    bool IsCopyOfAnother() const override;
    bool IsCopied(std::string_view file) const override;
    void FetchCopy(std::function<void(const StoredFiles*)> callback) override;
    void BeganAnew() override { SetCloudStorageTime(); }

protected:
    void Created() override;
    void Started() override;
    void Quitting() override;

private:
    using FailCallback = Callback<LoginFailResult, const BaseResult&>;
    void OnLogin(const LoginResult& result);
    void OnCloudTime(const std::string* time);
    void OnHeart(const HeartStatus& status);
    void EndSession();
    Routine GiveUpLogin(int login);
    Routine DoHeart();

    Routine AskWho(bool isGuest);
    Routine Bind(Callback<> ended);
    bool logsOut = false;  // at the end of the program
    std::optional<LoginResult> answerWho;

    struct PendingPurchase {
        int number = 0;
        std::string payId, boughtOn;
        Callback<Purchase> callback;
    };
    Routine AwaitMail(int order);
    void End(size_t order, Purchase how);
    bool GiveAwaited(const MailItem& mail);
    std::vector<PendingPurchase> payCallback;  // in the order of buying; the same product may stand in it twice
    int lastOrder = 0;

    static inline Ref<CloudAccount> instance;
    // The login under way.
    Callback<> loggedIn;
    FailCallback loginFailed;
    bool awaitsCloudTime = false;
    int logins = 0;  // tells an answer that comes too late from the present one's

    struct Upload {
        bool cloudOnly;
        Callback<> succeeded, failed;
    };
    void AskForUpload(Upload upload);
    Routine UploadAll();
    Routine UploadOnce(bool cloudOnly);
    Routine Send(StoredFiles changed);  // into the copy
    Routine AutoSave();
    void EndUploads(bool well);

    std::vector<Upload> uploads, uploadsUnderWay;
    RoutineHandle uploading, autoSave;
    bool wasTried = false, wasUploaded = false;
    std::optional<StoredFiles> cloudStorageDatas;  // the copy as it was last known
    bool knowsOthers = false;                      // it isn't from a game that copied only files with an entry each
    std::string copyDevice;                        // whose it is, as DeviceStamp tells

    RoutineHandle heart;
    bool isOffline = false;      // the last heartbeat wasn't answered
    float currentHeartRate = 0;  // seconds
    Callback<> onNewMail;
    std::vector<Callback<>> onLoginDiff;
};
