// Changes to the saved game state: a TvSyncAction holds one or more changes of files. It is applied at once to the
// state in memory, a TvMutableSnapshot, and then waits to be packed with others into the command that a store carries
// out.
//
// The content of a file never changes once it is part of the state: each change puts a new one in its place. So
// actions, commands and the thread that writes them share it without copying.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "game/save/storage/TvSyncObject.h"

ENUMERATION(SyncCommandType, Undefined, save, patch, unsafe_patch, clear_file, sequence)

ENUMERATION(SyncType, Undefined,
            Offline,       // changes the state in memory only
            Synchronous,   // written before the call returns
            Asynchronous)  // written in the background

// What a file holds. It may be given later: whoever looks at it first makes it, mostly the thread that writes it.
class SyncFile {
public:
    SyncFile() : SyncFile(TvSyncObject()) {}
    SyncFile(TvSyncObject data) : content(std::make_shared<Content>(std::move(data))) {}
    // For a file that isn't empty. The function runs once, on any thread.
    static SyncFile Later(std::function<TvSyncObject()> make);

    const TvSyncObject& operator*() const;
    const TvSyncObject* operator->() const { return &**this; }
    bool IsMade() const { return content->isMade; }

private:
    struct Content {
        explicit Content(TvSyncObject data) : data(std::move(data)) {}
        TvSyncObject data;
        std::atomic<bool> isMade = true;
        std::once_flag once;
        std::function<TvSyncObject()> make;
    };
    std::shared_ptr<Content> content;
};

struct SyncAction {
    SyncCommandType ServerActionType = SyncCommandType::Undefined;
    std::string file;
    SyncFile data;
};
SyncAction SyncAction_ReplaceFile(std::string file, SyncFile data);
SyncAction SyncAction_PatchFile(std::string file, TvSyncObject patch);
SyncAction SyncAction_UnsafePatchFile(std::string file, TvSyncObject patch);
SyncAction SyncAction_ClearFile(std::string file);

// The game state: what each save file holds.
class TvMutableSnapshot {
public:
    bool ConsumeAction(class TvSyncAction& action);
    bool HasFile(std::string_view file) const { return Find(file); }
    const SyncFile& GetFile(std::string_view file) const;  // an empty one when it is missing
    bool IsEmpty() const { return files.empty(); }
    std::vector<std::string> fileNames() const;
    void Clear() { files.clear(); }
    void Print() const;

    bool Apply(const SyncAction& action);  // false when it was rejected

private:
    const SyncFile* Find(std::string_view file) const;
    void Set(const std::string& file, SyncFile data);
    std::vector<std::pair<std::string, SyncFile>> files;
};

class TvSyncAction {
public:
    explicit TvSyncAction(SyncType syncType) : syncType(syncType) {}
    TvSyncAction(SyncType syncType, SyncAction action) : syncType(syncType) { Add(std::move(action)); }
    void Add(SyncAction action);
    const std::vector<SyncAction>& Payload() const { return payload; }
    // Once only; false, with a message, when a change was rejected. Rejected changes of an offline action are passed
    // over.
    bool Execute(TvMutableSnapshot& gameState);

    SyncType syncType;

private:
    std::vector<SyncAction> payload;
    bool isConsumed = false;
};

// What a store is asked to do: something with files, or several commands in order.
struct ISyncCommand {
    struct TvKeyValuePair {
        std::string key;
        SyncFile value;
    };
    SyncCommandType ActionID = SyncCommandType::Undefined;
    std::vector<TvKeyValuePair> Data{};
    std::vector<ISyncCommand> Items{};
};

// One command for all the actions: neighbouring changes of one kind go together, each file once. None when it can't be.
std::optional<ISyncCommand> PackSyncActions(const std::vector<TvSyncAction>& actions);
