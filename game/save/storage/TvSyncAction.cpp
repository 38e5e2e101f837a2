/*
 * Carries out changes to the saved state in memory and turns them into commands for a store. An
 * action passes each of its changes to the snapshot, which replaces a file's content, merges a
 * patch into a copy of it, or rejects the change. The same actions can then be packed into one
 * command, where changes that follow each other with one kind are joined. Content is shared by
 * handle between snapshot, actions and commands, so a change swaps the handle and leaves what
 * others hold untouched.
 */
#include "game/save/storage/TvSyncAction.h"

#include "engine/host/Log.h"
#include "game/save/storage/TvSyncManager.h"

namespace {

SyncAction Make(SyncCommandType kind, std::string file, SyncFile data) {
    return {kind, std::move(file), std::move(data)};
}

// Works on a copy because the old content may still be shared with a queued action or a command
// that is being written.
SyncFile Patched(const TvSyncObject& file, const TvSyncObject& patch) {
    TvSyncObject patched = file;
    patched.ApplyPatch(patch);
    return patched;
}

bool Refuse(std::string_view code, std::string_view message) {
    Log::Error("sync_exception={}, message={}", code, message);
    return false;
}

}  // namespace

// isMade is the quick way past the lock once the content is there. Threads that come too early
// meet in call_once: one makes the content, the others wait for it.
const TvSyncObject& SyncFile::operator*() const {
    if (!content->isMade)
        std::call_once(content->once, [this] {
            content->data = std::exchange(content->make, nullptr)();
            // Must come after the data is stored: whoever reads true here skips call_once and
            // reads the data directly.
            content->isMade = true;
        });
    return content->data;
}
SyncFile SyncFile::Later(std::function<TvSyncObject()> make) {
    // A new SyncFile has a Content of its own, so nobody else can see it while the two fields are
    // set.
    SyncFile file;
    file.content->make = std::move(make);
    file.content->isMade = false;
    return file;
}

SyncAction SyncAction_ReplaceFile(std::string file, SyncFile data) {
    return Make(SyncCommandType::save, std::move(file), std::move(data));
}
SyncAction SyncAction_PatchFile(std::string file, TvSyncObject patch) {
    return Make(SyncCommandType::patch, std::move(file), std::move(patch));
}
SyncAction SyncAction_UnsafePatchFile(std::string file, TvSyncObject patch) {
    return Make(SyncCommandType::unsafe_patch, std::move(file), std::move(patch));
}
// Clearing puts an empty object in the file's place. The name stays, so HasFile still finds it and
// the snapshot doesn't count as empty.
SyncAction SyncAction_ClearFile(std::string file) { return Make(SyncCommandType::clear_file, std::move(file), {}); }

// ---- the state ----

const SyncFile* TvMutableSnapshot::Find(std::string_view file) const {
    for (const auto& [name, data] : files)
        if (name == file) return &data;
    return nullptr;
}

void TvMutableSnapshot::Set(const std::string& file, SyncFile data) {
    // Only the handle is replaced; whoever copied the earlier one keeps the earlier content.
    // Adding a new name can move the entries, which ends the life of references from GetFile.
    if (const SyncFile* present = Find(file))
        const_cast<SyncFile&>(*present) = std::move(data);
    else
        files.emplace_back(file, std::move(data));
}

const SyncFile& TvMutableSnapshot::GetFile(std::string_view file) const {
    static const SyncFile nothing;
    const SyncFile* found = Find(file);
    return found ? *found : nothing;
}

std::vector<std::string> TvMutableSnapshot::fileNames() const {
    std::vector<std::string> names;
    for (const auto& [name, data] : files) names.push_back(name);
    return names;
}

void TvMutableSnapshot::Print() const {
    for (const auto& [name, data] : files) Log::Info("{}: {}", name, data->WriteToJson());
}

bool TvMutableSnapshot::Apply(const SyncAction& action) {
    switch (action.ServerActionType) {
        case SyncCommandType::save:
            // IsMade is asked first so that content given for later isn't made here, on the
            // caller's thread; by the rule of SyncFile::Later it isn't empty anyway. Only a save
            // that would turn data into no data is refused, while a protected file that holds none
            // yet accepts anything.
            if (action.data.IsMade() && TvSyncManager::IsFileProtected(action.file) &&
                TvSyncManager::SyncObjectHasData(action.file, *GetFile(action.file)) &&
                !TvSyncManager::SyncObjectHasData(action.file, *action.data)) {
                Log::Error("Detected a save action that would clear a protected file: {}", action.file);
                return false;
            }
            [[fallthrough]];
        case SyncCommandType::clear_file:
            Set(action.file, action.data);
            return true;
        case SyncCommandType::patch:
        case SyncCommandType::unsafe_patch:
            Set(action.file, Patched(*GetFile(action.file), *action.data));
            return true;
        default:
            Log::Error("Unhandled action type: {}", ToText(action.ServerActionType));
            return false;
    }
}

bool TvMutableSnapshot::ConsumeAction(TvSyncAction& action) { return action.Execute(*this); }

// ---- actions ----

void TvSyncAction::Add(SyncAction action) {
    if (isConsumed) Log::Error("Tried to modify a sync action that was already consumed!");
    payload.push_back(std::move(action));
}

bool TvSyncAction::Execute(TvMutableSnapshot& gameState) {
    if (isConsumed) return Refuse("ALREADY_CONSUMED", "Tried to execute a sync action that was already consumed!");
    if (payload.empty()) return Refuse("EMPTY_ACTION", "Tried to execute an empty sync action!");
    for (const SyncAction& action : payload)
        if (!gameState.Apply(action) && syncType != SyncType::Offline)
            return Refuse("ACTION_FAILED",
                          "Failed to apply action, action was rejected: " + ToText(action.ServerActionType));
    return isConsumed = true;
}

std::optional<ISyncCommand> PackSyncActions(const std::vector<TvSyncAction>& actions) {
    std::vector<ISyncCommand> commands;
    for (const TvSyncAction& each : actions)
        for (const SyncAction& action : each.Payload()) {
            SyncCommandType kind = action.ServerActionType;
            if (kind == SyncCommandType::Undefined || kind == SyncCommandType::sequence) {
                Log::Error("[TvSyncManager] Unhandled server action type: {}", ToText(kind));
                return std::nullopt;
            }
            // A change joins only the last command, which keeps the order between kinds. Saves of
            // A and B followed by two patches of A give a save with two files and a patch with
            // one; save, patch, save of A stays three commands.
            if (commands.empty() || commands.back().ActionID != kind) commands.push_back({kind});
            // Taken after the push_back, which may move the commands.
            auto& data = commands.back().Data;
            auto same =
                std::find_if(data.begin(), data.end(), [&](const auto& pair) { return pair.key == action.file; });
            bool patches = kind == SyncCommandType::patch || kind == SyncCommandType::unsafe_patch;
            if (same == data.end())
                data.push_back({action.file, action.data});
            else
                same->value =
                    patches ? Patched(*same->value, *action.data) : action.data;  // of two saves the later one
        }
    if (commands.empty()) return std::nullopt;
    // A single command goes out as it is; only two or more are wrapped in a sequence.
    if (commands.size() == 1) return std::move(commands[0]);
    return ISyncCommand{SyncCommandType::sequence, {}, std::move(commands)};
}
