// Changes to the saved game state: a TvSyncAction holds one or more changes of files. It is applied at once to the
// state in memory, a TvMutableSnapshot, and then waits to be packed with others into the command that a store carries
// out.
//
// The content of a file never changes once it is part of the state: each change puts a new one in its place. So
// actions, commands and the thread that writes them share it without copying.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/save/storage/TvSyncObject.h"

ENUMERATION(SyncCommandType, Undefined, save, patch, unsafe_patch, clear_file, sequence)

ENUMERATION(SyncType, Undefined,
            Offline,       // changes the state in memory only
            Synchronous,   // written before the call returns
            Asynchronous)  // written in the background

using SyncFile = std::shared_ptr<const TvSyncObject>;

struct SyncAction {
    SyncCommandType ServerActionType = SyncCommandType::Undefined;
    std::string file;
    SyncFile data;
};
SyncAction SyncAction_ReplaceFile(std::string file, TvSyncObject data);
SyncAction SyncAction_PatchFile(std::string file, TvSyncObject patch);
SyncAction SyncAction_UnsafePatchFile(std::string file, TvSyncObject patch);
SyncAction SyncAction_ClearFile(std::string file);

// The game state: what each save file holds.
class TvMutableSnapshot {
public:
    bool ConsumeAction(class TvSyncAction& action);
    bool HasFile(std::string_view file) const { return Find(file); }
    const TvSyncObject& GetFile(std::string_view file) const;  // an empty one when it is missing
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
