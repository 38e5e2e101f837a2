/*
 * Keeps the saved state in memory and gets its changes written to a store. An action changes the
 * state at once; unless it is offline it then joins a queue, which is packed into one command and
 * sent. Only one command is under way at a time, and its actions are kept until the answer comes,
 * so that a failed write can go back into the queue. A routine does this frame by frame, while a
 * synchronous flush does it within the call. The cipher for the large files is set up here too,
 * and must exist before they are encoded.
 */
#include "game/save/storage/TvSyncManager.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/Base64.h"
#include "engine/io/Cipher.h"
#include "engine/resources/Settings.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ConstUtils.h"
#include "game/core/KessaryAppConfig.h"

namespace {

constexpr int triesToWrite = 3;
constexpr double pauseAfterFailure = 1;            // seconds, like all of these
constexpr double warnAfter = 8, giveUpAfter = 11;  // since the command was sent
constexpr double silentAfterLoss = 3, tellEvery = 5;

// These files are never lost silently. They hold data when the dictionary under this key holds something.
constexpr std::pair<std::string_view, int> protectedFiles[] = {{ConstUtils::Level_Home, 2}, {"_ownedMonsters", 0}};

std::optional<Cipher> crypter;

}  // namespace

// ---- start ----

void TvSyncManager::CreateInstance(std::unique_ptr<TvSyncManager> created, SceneObject& host) {
    const std::string user = SaveOwner::Current() ? SaveOwner::Current()->SaveId() : "";
    if (user.empty()) throw std::runtime_error("nobody is logged in, so there is no key for the saves");
    // Set before DoStart, so that a store can already decipher what it reads there. The key is
    // made from the user's id, so another user needs a new manager.
    crypter.emplace(GenerateKey(user), Settings::Get("save", "vector"));
    IsStoreDamaged = false;
    created->_routineHost = host;
    created->DoStart();
    // Only now does the new manager take its place: when DoStart throws, the instance stays what
    // it was.
    instance = std::move(created);
    instance->_updateTask = Routines::Run(instance->UpdateTask(), &host);
}

// Gives exactly 32 characters. Of 40 the last 32 are kept; 20 get 12 fillers in front. Any change
// to this or to the settings it reads leaves existing saves undecipherable.
std::string TvSyncManager::GenerateKey(const std::string& userId) {
    constexpr size_t length = 32;
    std::string key = Settings::Get("save", "wordBefore") + userId + Settings::Get("save", "wordAfter");
    if (key.size() >= length) return key.substr(key.size() - length);
    return std::string(length - key.size(), Settings::Get("save", "filler").at(0)) + key;
}

std::string TvSyncManager::encrypt(std::string_view text) {
    if (!crypter) throw std::logic_error("there is no cipher before the sync manager");
    return Base64::Encode(crypter->Encrypt(text));
}

std::optional<std::string> TvSyncManager::decrypt(std::string_view text) {
    // Without a cipher the answer is none, the same as for damaged text, whereas encrypt throws.
    std::optional<std::string> bytes = crypter ? Base64::Decode(text) : std::nullopt;
    return bytes ? crypter->Decrypt(*bytes) : std::nullopt;
}

// ---- protected files ----

bool TvSyncManager::EnableFileProtection() {
    return _enableFileProtection && KessaryAppConfig::PROGRESS_LOSS_DETECTION_ENABLED;
}

bool TvSyncManager::IsProtectedFile(std::string_view file) {
    return std::any_of(std::begin(protectedFiles), std::end(protectedFiles),
                       [&](auto& each) { return each.first == file; });
}

bool TvSyncManager::IsFileProtected(std::string_view file) { return IsProtectedFile(file) && EnableFileProtection(); }

bool TvSyncManager::SyncObjectHasData(std::string_view file, const TvSyncObject& data) {
    // What play has emptied is no loss.
    if (data.ContainsKey("emptied") && data.GetBool("emptied")) return true;
    // For a listed file only its own key counts: "_ownedMonsters" with other entries but nothing
    // under 0 has no data. Any other file has data as soon as it isn't empty.
    for (auto [name, key] : protectedFiles)
        if (name == file) return data.ContainsKey(key) && !data.GetSyncObjectReference(key).IsEmpty();
    return !data.IsEmpty();
}

// ---- changes ----

bool TvSyncManager::ApplyActionToGameState(TvSyncAction action, std::function<void(bool)> callback) {
    std::string kind = ToText(action.syncType);
    // A rejected change isn't just reported: ThrowInternalError stops the manager for good.
    if (!_gameState.ConsumeAction(action)) {
        ThrowInternalError("ACTION_FAILED", "Failed to consume a sync action: " + kind);
        return false;
    }
    if (_gameState.IsEmpty()) {
        ThrowInternalError("EMPTY_GAMESTATE", "Game state is empty after applying action: " + kind);
        return false;
    }
    if (action.syncType != SyncType::Synchronous && action.syncType != SyncType::Asynchronous) return true;
    // Read now, because the action is moved into the queue before it is needed. The return value
    // tells only that the state took the action; how the writing went is for the callback.
    bool synchronous = action.syncType == SyncType::Synchronous;
    _pendingSnapshots.push_back(std::move(action));
    if (synchronous) Flush(std::move(callback));
    return true;
}

void TvSyncManager::Flush(SyncType syncType, std::function<void(bool)> callback) {
    // Nothing is started here. The callback waits until Update finds the queue empty and no write
    // under way.
    if (syncType == SyncType::Asynchronous) {
        if (callback)
            _flushRequests.push_back(std::move(callback));
        else
            Log::Error("[TvSyncManager] You must provide a non-null callback when requesting a server flush!");
        return;
    }
    bool written = true;
    if (syncType == SyncType::Offline) {
        Log::Warning("TvSyncManager updated with syncType=Offline -- was this intentional?");
    } else {
        // A write under way has to end first. If it fails, its actions are back in the queue and
        // go out with the rest, so the second result stands for both. If no answer came, _writing
        // is still set and the flush has failed.
        written = AwaitAnswer();
        if (!_writing && !_pendingSnapshots.empty()) written = StartWriting() && AwaitAnswer();
    }
    if (callback) callback(written);
}

// ---- writing ----

bool TvSyncManager::StartWriting() {
    // Needs a queue that isn't empty, since an empty one can't be packed and would stop the
    // manager. Actions that arrive from here on wait for the next command.
    std::vector<TvSyncAction> actions(std::make_move_iterator(_pendingSnapshots.begin()),
                                      std::make_move_iterator(_pendingSnapshots.end()));
    _pendingSnapshots.clear();
    std::optional<ISyncCommand> command = PackSyncActions(actions);
    if (!command) {
        ThrowInternalError("INVALID_SNAPSHOT", "Failed to generate server actions from the snapshot queue.");
        return false;
    }
    _writing = std::make_shared<Writing>(Writing{std::move(actions), std::move(*command)});
    Send();
    return true;
}

void TvSyncManager::Send() {
    _writing->since = Clock::GameTime();
    _writing->warned = _writing->timedOut = false;
    // Cleared before the command is sent, or an answer given within that call would be lost.
    _writing->answer.reset();
    ExecuteSyncCommand(_writing->command,
                       [writing = _writing](ErrorStatus answer) { writing->answer = std::move(answer); });
}

// True when nothing is under way any more and all went well.
bool TvSyncManager::AwaitAnswer() {
    if (!_writing) return true;
    if (!_writing->answer) DeliverAnswers(true);
    return _writing->answer && FinishWriting();
}

bool TvSyncManager::FinishWriting() {
    // Taken out first, so that whatever the answer says, the next write can start. The answer must
    // be there already.
    std::shared_ptr<Writing> writing = std::move(_writing);
    if (writing->answer->IsOk()) {
        _failures = 0;
        _waitsForPlayer = false;
        return true;
    }
    Report(*writing->answer);
    // Back to the front, ahead of what was queued meanwhile; otherwise an older save would be
    // written over a newer one.
    _pendingSnapshots.insert(_pendingSnapshots.begin(), std::make_move_iterator(writing->actions.begin()),
                             std::make_move_iterator(writing->actions.end()));
    _nextUpdateTime = Clock::GameTime() + pauseAfterFailure;
    // The first two failures in a row are retried after the pause. The third sets both flags:
    // _asksPlayer makes the next Update raise the event once, _waitsForPlayer holds back writing
    // in Update until TryAgain or a success.
    if (++_failures >= triesToWrite && !_waitsForPlayer) _waitsForPlayer = _asksPlayer = true;
    return false;
}

void TvSyncManager::TryAgain() {
    _waitsForPlayer = false;
    // With 3 tries this is 2, so a single further failure asks the player again.
    _failures = triesToWrite - 1;  // he hears at once when there is none
    _nextUpdateTime = 0;
}

void TvSyncManager::ClearAllData() {
    DeliverAnswers(true);
    _gameState.Clear();
    _pendingSnapshots.clear();
    _writing = nullptr;
}

// ---- every frame ----

Routine TvSyncManager::UpdateTask() {
    // Whoever created the manager hears of its errors from the next frame on.
    do {
        co_await NextFrame();
        if (!_hasStopped) Update();
    } while (!_hasStopped);
    Log::Error("[TvSyncManager] exited with an error! This is a catastrophic failure: code={}, message={}", _error.code,
               _error.message);
    _isConnected = false;
    // The list is taken out before the calls, so a callback that asks for another flush doesn't
    // change what is being looped over.
    for (auto& request : std::exchange(_flushRequests, {})) Guard("a flush's call-back", [&] { request(false); });
    OnSyncErrorEvent(_error.code, _error.message);
}

void TvSyncManager::Update() {
    if (std::exchange(_asksPlayer, false)) OnUnwritableEvent();
    if (_writing) FollowWriting();
    if (_hasStopped || _writing) return;
    if (!_pendingSnapshots.empty()) {
        // After a failure, a loss of connection or a question to the player the queue just keeps
        // growing; it is packed as a whole once writing may go on.
        if (_isConnected && !_waitsForPlayer && Clock::GameTime() >= _nextUpdateTime) StartWriting();
        return;
    }
    for (auto& request : std::exchange(_flushRequests, {})) Guard("a flush's call-back", [&] { request(true); });
}

void TvSyncManager::FollowWriting() {
    DeliverAnswers(false);
    // Given up in an earlier frame. The same command is sent again once the connection is back,
    // and its times start anew.
    if (_writing->timedOut) {
        if (!_isConnected) return TellConnectionIsLost();
        Log::Warning("[TvSyncManager] Trying to sync last action again...");
        return Send();
    }
    double waited = Clock::GameTime() - _writing->since;
    if (!_writing->answer) {
        // Warned once after 8 seconds, given up after 11. An answer after 9 seconds only takes the
        // warning back.
        if (!_writing->warned && waited > warnAfter) {
            Log::Warning(" !!! Server connection timeout warning !!! -- {}", waited);
            _writing->warned = true;
            OnConnectionWarningEvent(true);
        }
        if (waited <= giveUpAfter) return;
        _writing->timedOut = true;
    }
    if (_writing->warned) OnConnectionWarningEvent(false);
    if (_writing->answer) {
        FinishWriting();
        return;
    }
    Report({"TIMEOUT", "Timed out waiting for response to action: " + ToText(_writing->command.ActionID)});
    // Set before DoReconnect, so that a connection restored within that call isn't marked as lost
    // afterwards. A timeout doesn't count towards _failures.
    _isConnected = _toldConnectionIsLost = false;
    _disconnectionTime = Clock::GameTime();
    DoReconnect();
}

void TvSyncManager::TellConnectionIsLost() {
    // The time restarts with each notice. For a loss at second 100, CNX_TIMEOUT comes after 103,
    // then CNX_WAITING after about 108 and 113.
    if (Clock::GameTime() - _disconnectionTime <= (_toldConnectionIsLost ? tellEvery : silentAfterLoss)) return;
    _disconnectionTime = Clock::GameTime();
    OnConnectionErrorEvent(std::exchange(_toldConnectionIsLost, true) ? "CNX_WAITING" : "CNX_TIMEOUT");
}

// ---- errors ----

void TvSyncManager::Report(ErrorStatus error) {
    Log::Error("[TvSyncManager] code={}, reason={}", error.code, error.message);
    _error = std::move(error);
}

// Throws nothing: it sets the flag on which UpdateTask ends, fails the waiting flushes and passes
// the last reported error to the listeners. Callers have to return by themselves.
void TvSyncManager::ThrowInternalError(const std::string& code, const std::string& message) {
    Report({code, message});
    _hasStopped = true;
}
