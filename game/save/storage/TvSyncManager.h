// The one owner of the saved game state while the game runs. It holds the content of every save file, applies each
// change at once, and has a store write it:
//
//     TvSyncManager& manager = *TvSyncManager::Instance();
//     manager.ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ReplaceFile("Tutorial", data));
//     manager.Flush([](bool written) { … });  // has run when this returns
//
// Changes wait in order, and one command at a time is under way. What couldn't be written stays at the head of the
// queue and is tried again; after three failures in a row the player is asked whether there is room now.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"
#include "game/save/storage/SaveOwner.h"
#include "game/save/storage/TvSyncAction.h"

class TvSyncManager {
public:
    using LivesForTheRun = void;
    virtual ~TvSyncManager() { _updateTask.Stop(); }

    // Starts the manager, with the cipher of the account that is logged in. Throws when nobody is, or when the store
    // can't be opened; there is no instance then.
    static void CreateInstance(std::unique_ptr<TvSyncManager> created, SceneObject& host);
    static TvSyncManager* Instance() { return instance.get(); }  // none before
    static void DestroyInstance() { instance.reset(); }
    // Whether the game saves through the manager at all.
    static bool IsEnabled() { return isEnabled; }
    static void SetEnabled(bool to) { isEnabled = to; }

    // ---- the game state ----

    std::vector<std::string> GetFilenames() const { return _gameState.fileNames(); }
    const TvSyncObject& GetGameState(std::string_view file) const { return *_gameState.GetFile(file); }
    SyncFile GetFile(std::string_view file) const { return _gameState.GetFile(file); }
    bool GameStateHasData(std::string_view file) const { return SyncObjectHasData(file, GetGameState(file)); }
    bool ApplyActionToGameState(SyncType syncType, SyncAction action) {
        return ApplyActionToGameState(TvSyncAction(syncType, std::move(action)));
    }
    // A synchronous action tells the call-back whether it was written.
    bool ApplyActionToGameState(TvSyncAction action, std::function<void(bool)> callback = nullptr);
    // Writes all that waits before it returns; asynchronously, it only tells once nothing waits any more.
    void Flush(SyncType syncType, std::function<void(bool)> callback);
    void Flush(std::function<void(bool)> callback) { Flush(SyncType::Synchronous, std::move(callback)); }

    // While the player is asked about a failure nothing is written but by Flush, however often that fails.
    void WaitForPlayer() { _waitsForPlayer = true; }
    bool WaitsForPlayer() const { return _waitsForPlayer; }
    void TryAgain();  // he has made room

    // ---- the store ----

    // Fills the game state. False when something the game can't do without couldn't be read: ErrorCode and ErrorMessage
    // tell what, and nothing will be written over it. It may be tried again.
    virtual void LoadGameState(std::function<void(bool)> callback) = 0;
    // A stored file that couldn't be read counts as missing. What was stored is kept under another name once the file
    // is written again.
    bool IsDamaged(std::string_view file) const { return _damagedFiles.contains(file); }
    virtual void SetAside(const std::string& file) = 0;
    virtual void QueryAllData(std::function<void(const std::string& file, const std::string& data)> callback) = 0;
    virtual void SetLocalSave(bool isSuccess) = 0;
    virtual void ClearAllData();  // and what still waits to be written
    // When the program ends: what still waits is written, then the store is closed.
    virtual void TryCloseImmediately() {}

    // ---- the copy that the owner of the saves keeps elsewhere ----

    // The player wants the copy instead of what is damaged here: the next loading takes it.
    static inline bool TakesCopy = false;
    // There is none that is whole, and he goes on without what is damaged; that stays under another name.
    static inline bool GoesWithout = false;
    // What is stored couldn't be opened or loaded, and no second try can mend it.
    static inline bool IsStoreDamaged = false;
    // Whether what is stored here goes on from a copy of that time. If not, another device has written it since, and it
    // counts at the next start.
    virtual bool OwnsCopy(int64_t time) const = 0;
    // Of all that was sent from here or taken. Times only grow, whatever the clock says.
    virtual int64_t LastCopyTime() const = 0;
    // Finds what differs from the copy, with an empty text for what is gone. Works beside the frame and tells later;
    // with none when nothing could be read, or what was read isn't the player's game.
    virtual void CheckCloudData(StoredFiles copy, std::function<void(const StoredFiles*)> callback) = 0;
    // Notes the times of the copy there and of the one that is sent: whether that arrives isn't always known.
    virtual void UpdateLocalTime(int64_t there, int64_t sent, std::function<void()> callback) = 0;

    // ---- connection and errors ----

    bool IsConnected() const { return _isConnected && !_hasStopped; }
    const std::string& ErrorCode() const { return _error.code; }
    const std::string& ErrorMessage() const { return _error.message; }
    void ThrowInternalError(const std::string& code, const std::string& message);  // stops the manager, throws nothing
    void Reconnect() { DoReconnect(); }

    Event<bool> OnConnectionWarningEvent;              // an answer is long in coming; with false, that is over
    Event<std::string> OnConnectionErrorEvent;         // "CNX_TIMEOUT", then "CNX_WAITING" every few seconds
    Event<> OnUnwritableEvent;                         // it waits for the player, who should be asked
    Event<std::string, std::string> OnSyncErrorEvent;  // the manager has stopped: code and message

    // Going on without these files would cost the player's progress.
    static bool IsVital(std::string_view file) { return file == "_playerData" || IsProtectedFile(file); }

    // ---- protected files: where the settings say so, they are never replaced by nothing ----

    static bool EnableFileProtection();
    static void SetEnableFileProtection(bool on) { _enableFileProtection = on; }
    static bool IsFileProtected(std::string_view file);
    static bool SyncObjectHasData(std::string_view file, const TvSyncObject& data);

    // ---- the account's cipher ----

    static std::string encrypt(std::string_view text);
    static std::optional<std::string> decrypt(std::string_view text);  // none when it isn't of this account
    static std::string GenerateKey(const std::string& userId);

protected:
    struct ErrorStatus {
        std::string code{}, message{};  // without a code all went well
        bool IsOk() const { return code.empty(); }
    };
    virtual void DoStart() = 0;      // throws when the store can't be opened
    virtual void DoReconnect() = 0;  // ends with Reconnected
    // The answer comes on the main thread: inside this call, or when DeliverAnswers is called.
    virtual void ExecuteSyncCommand(ISyncCommand command, std::function<void(ErrorStatus)> callback) = 0;
    virtual void DeliverAnswers(bool /*wait*/) {}
    void Reconnected() { _isConnected = true; }
    bool HasWaiting() const { return _writing || !_pendingSnapshots.empty(); }
    void Report(ErrorStatus error);
    static bool IsProtectedFile(std::string_view file);

    TvMutableSnapshot _gameState;
    std::map<std::string, std::string, std::less<>> _damagedFiles;  // with what is stored of them
    Ref<SceneObject> _routineHost;

private:
    // The command under way and the actions it came from. All times are game time.
    struct Writing {
        std::vector<TvSyncAction> actions;
        ISyncCommand command;
        double since = 0;
        bool warned = false, timedOut = false;
        std::optional<ErrorStatus> answer{};
    };

    Routine UpdateTask();
    void Update();
    bool StartWriting();
    void Send();
    void FollowWriting();
    bool AwaitAnswer();
    bool FinishWriting();
    void TellConnectionIsLost();

    static inline std::unique_ptr<TvSyncManager> instance;
    static inline bool isEnabled = false, _enableFileProtection = true;

    std::deque<TvSyncAction> _pendingSnapshots;
    std::shared_ptr<Writing> _writing;
    std::vector<std::function<void(bool)>> _flushRequests;
    RoutineHandle _updateTask;
    ErrorStatus _error;
    int _failures = 0;  // in a row
    bool _hasStopped = false, _isConnected = true, _toldConnectionIsLost = false, _waitsForPlayer = false,
         _asksPlayer = false;
    double _disconnectionTime = 0, _nextUpdateTime = 0;
};
