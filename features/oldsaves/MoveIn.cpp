// Moves the saves from before there was a database into it, at the first start with an empty one. No file goes before
// what it holds is stored, and what can't be read in any copy is told.
#include "engine/host/Log.h"
#include "engine/text/Text.h"
#include "features/oldsaves/TvLocalSaveManager.h"
#include "game/core/InitPop.h"
#include "game/save/storage/OldSaves.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/text/ScriptLocalization.h"

namespace {

// A row of the database that is no save: which files it holds by now.
constexpr const char* note = "moved files";

std::string Say(std::string_view term) { return ScriptLocalization::Get(term); }

// What a save is to the player.
std::string PartOf(const std::string& name) {
    static const std::map<std::string_view, const char*> terms{
        {TvSaveLoad::PLAYER, "OldSaves/Player"},       {"Level_Home", "OldSaves/Home"},
        {TvSaveLoad::OBJECT_STATES, "OldSaves/Atlas"}, {TvSaveLoad::MONSTERS, "OldSaves/Dragons"},
        {TvSaveLoad::SETTINGS, "OldSaves/Settings"},
    };
    // Exact names go first, as "Level_Home" would otherwise count as just another island.
    if (auto term = terms.find(name); term != terms.end()) return Say(term->second);
    return Say(name.starts_with("Level_") && !name.ends_with("_stats") ? "OldSaves/Island" : "OldSaves/Statistics");
}

// The move goes from MoveIn through AskForCopy and AskForDamaged to Store. The questions are
// answered later, by callbacks, so what they need is kept in tell and saves. Each way through ends
// with tell: true lets the start go on, also when there was nothing to move, and false comes only
// when storing failed.
class Move : public OldSaves {
    void MoveIn(std::function<void(bool)> callback) override {
        tell = std::move(callback);
        // Has to come before the first use of Saves(): joined to the data folder, an absolute path
        // would replace it. If the folder is gone, clearing the names leads Saves() back to the
        // data folder itself.
        TvSaveDirectory::FixPersistedSaveDirectoryFullPaths();
        if (!Files::FolderExists(Saves().GetSavePath())) TvSaveDirectory::Clear();
        saves.clear();
        // With files of another player saves stays empty, and this player starts as a new one.
        if (!AreOthers()) Read();
        if (!saves.empty()) return AskForCopy();
        Log::Warning("[MIGRATE] Player is already migrated or this is a new user.");
        tell(true);
    }

    // Finishes a move that was cut off after storing. The owner's file shows that one was begun,
    // and the note in the database that it was stored; without the note no file is deleted.
    void EndMove() override {
        if (!Files::Exists(Owner()) || AreOthers()) return;
        TvSyncManager::Instance()->QueryAllData([](const std::string& file, const std::string& data) {
            if (file == note) DeleteMoved(TvSyncObject(TvSaveLoad::Decode(note, data).value_or("")));
        });
    }

    // The owner's file goes last, so that files left by a crash in between still have their owner.
    void Delete() override {
        if (AreOthers()) return;
        Saves().DeleteAllBinaryFiles();
        Files::Delete(Owner());
    }

    // ---- whose they are: the first player who takes them or his copy, though a crash or that may leave them here

    static TvLocalSaveManager Saves() { return TvLocalSaveManager(TvSaveDirectory::current()); }
    static Files::Path Owner() { return Saves().GetSavePath() / "OldSaves.owner"; }
    static void Claim() { Files::Write(Owner(), SaveOwner::Current()->SaveId()); }
    // Without an owner's file the saves are free to take. One that can't be read counts as
    // somebody else's.
    static bool AreOthers() { return Files::Exists(Owner()) && Files::Read(Owner()) != SaveOwner::Current()->SaveId(); }

    // ---- what the player is asked ----

    void Read() { saves = Saves().LoadAllBinaryData(); }

    void AskForCopy() {
        if (SaveOwner::Current()->CopyTime() == 0) return AskForDamaged();
        SaveOwner::Current()->FetchCopy([this](const StoredFiles* copy) {
            // Null means that the copy couldn't be fetched, and the player may try again. A copy
            // without the player's file isn't offered at all.
            if (!copy) return InitPop::ShowFailure("OldSaves/No_Copy", "CLOUD_READ_FAILED", [this] { AskForCopy(); });
            if (!copy->contains(TvSaveLoad::PLAYER)) return AskForDamaged();
            const std::string time = Date::FromUnixSeconds(SaveOwner::Current()->CopyTime()).ToLocal().ToText();
            InitPop::Show({.tip = Text::Format(Say("OldSaves/Which"), Saves().LastChange().ToText(), time),
                           .okay = Say("OldSaves/This_Device"),
                           .cancel = Say("Dialogs/Use_Copy"),
                           .onOkay = [this] { AskForDamaged(); },
                           .onCancel =
                               [this] {
                                   // Nothing is moved or deleted here. The files stay, but are now
                                   // marked as this player's, so the next one doesn't take them.
                                   Claim();
                                   tell(true);
                               },
                           .backCancels = false});
        });
    }

    void AskForDamaged() {
        std::vector<std::string> parts, names;
        // A save without data had no readable copy. The player reads each part only once, while
        // names keeps every file.
        for (const auto& [name, data] : saves) {
            if (data) continue;
            names.push_back(name);
            if (std::string part = PartOf(name); std::ranges::count(parts, part) == 0) parts.push_back(part);
        }
        if (names.empty()) return Store();
        InitPop::Show({.tip = Text::Format(Say("OldSaves/Damaged"), Text::Join(parts, ", ")),
                       .extra = Text::Join(names, ", "),
                       .okay = Say("Dialogs/Try_Again"),
                       .cancel = Say("OldSaves/Go_On"),
                       .onOkay =
                           [this] {
                               Read();
                               AskForCopy();  // which he may prefer by now
                           },
                       .onCancel =
                           [this, names] {
                               // Works on a copy of names, as the local list is gone when the
                               // answer comes. Once these are erased, each save left has data,
                               // which Store needs because it takes *data unasked.
                               for (const std::string& name : names) {
                                   Saves().SetAside(name);
                                   saves.erase(name);
                               }
                               Store();
                           },
                       .backCancels = false});
    }

    // ---- the move ----

    void Store() {
        TvSyncAction action(SyncType::Synchronous);
        TvSyncObject moved;
        for (auto& [name, data] : saves) {
            // Empty saves are noted too, so that their files are deleted, though only the others
            // are stored.
            moved.SetValue(name, true);
            if (!data->IsEmpty()) action.Add(SyncAction_ReplaceFile(name, std::move(*data)));
        }
        saves.clear();
        if (action.Payload().empty()) {
            DeleteMoved(moved);
            return tell(true);
        }
        // An island without its player's file counts as nobody's.
        if (!moved.ContainsKey(TvSaveLoad::PLAYER)) action.Add(SyncAction_ReplaceFile(TvSaveLoad::PLAYER, {}));
        // Goes with the same action as the saves, so that the note tells what was stored. It is a
        // copy, since moved is needed again below.
        action.Add(SyncAction_ReplaceFile(note, TvSyncObject(moved)));
        // Before storing, because EndMove does nothing without the owner's file and could not
        // clean up after a crash.
        Claim();
        bool isStored = false;
        // isStored is taken by reference and asked right after, so this action has to be
        // synchronous.
        TvSyncManager::Instance()->ApplyActionToGameState(std::move(action), [&](bool well) { isStored = well; });
        if (isStored) {
            Log::Warning("[MIGRATE] Migrated save files to local database.");
            DeleteMoved(moved);
        } else
            Log::Error("[MIGRATE] Failed to migrate save files! Local binary files will be preserved for now. Error={}",
                       TvSyncManager::Instance()->ErrorCode());
        tell(isStored);
    }

    // The order lets a crash be made good: until all files are gone, note and owner's file remain
    // and EndMove starts again. Files deleted already do no harm, as DeleteBinaryFile takes only
    // those it finds.
    static void DeleteMoved(const TvSyncObject& moved) {
        for (const std::string& name : moved.GetKeys()) Saves().DeleteBinaryFile(name);
        TvSyncManager::Instance()->ApplyActionToGameState(SyncType::Synchronous, SyncAction_ClearFile(note));
        Files::Delete(Owner());
    }

    std::function<void(bool)> tell;
    TvLocalSaveManager::Saves saves;
};

// Lives as long as the program, so the callbacks that hold its this stay valid.
Move move;

}  // namespace
