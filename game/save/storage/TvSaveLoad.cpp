/*
 * Gathers the game's records into files and hands them to the sync manager, and reads, checks and
 * clears what is stored there. All saving runs through Write, which puts the files of one call
 * into a single action. Saves on demand are exported at once and normally flushed, while automatic
 * ones leave the export to the thread that writes. Saving and clearing do nothing while there is
 * no manager or it is switched off. Old saves are moved in only as long as the database is empty.
 */
#include "game/save/storage/TvSaveLoad.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/records/SettingsRecords.h"
#include "game/save/storage/OldSaves.h"
#include "game/save/storage/TvSyncManagerSQLite.h"

// ---- saving ----

SaveFiles TvSaveLoad::GetEssentialSaveObjects() {
    SaveFiles files;
    // Each record is built under its own Guard, so one that throws is left out and the others are
    // still saved.
    auto add = [&](const char* file, auto&& build) { Guard(file, [&] { files.emplace_back(file, build()); }); };
    add(PLAYER, SaveData_PlayerData::GetSaveDataObject);
    add(OBJECT_STATES, SaveData_ObjectDefState::GetSaveDataObject);
    add(SETTINGS, SaveData_Settings::GetSaveDataObject);
    Moments::Saving(files);
    return files;
}

void TvSaveLoad::Save(const SaveFiles& saveObjs) { Write(saveObjs, Now); }

void TvSaveLoad::Save(const ISyncObject& data, const std::string& file) {
    // This pointer owns nothing and doesn't keep the record alive. That suffices only because Now
    // exports it before the call returns; in the background it could dangle.
    Write({{file, std::shared_ptr<const ISyncObject>(std::shared_ptr<void>(), &data)}}, Now);
}

// Stands for a file without content. As IsEmpty is true, Write exports it at once even for a
// background save.
struct NothingSaved : ISyncObject {
    TvSyncObject Export() const override { return {}; }
    void Import(const TvSyncObject&) override {}
    bool IsEmpty() const override { return true; }
};
std::shared_ptr<const ISyncObject> TvSaveLoad::Nothing() { return std::make_shared<NothingSaved>(); }

static TvSyncObject Exported(const ISyncObject& record, const TvSyncObject& last) {
    TvSyncObject data = record.Export();
    record.CarryOthers(last, data);
    return data;
}

// By the thread that writes the file: a full level takes longer than a frame. What was saved last is freed there, too.
static SyncFile ExportedLater(const std::string& file, std::shared_ptr<const ISyncObject> record, SyncFile last) {
    // The lambda holds its own shares of the record and the last state, since it may run long
    // after the caller has returned. The record must not change from then on. If the export fails,
    // the last state is kept.
    return SyncFile::Later([file, record = std::move(record), last = std::move(last)] {
        TvSyncObject data;
        return Guard(file, [&] { data = Exported(*record, *last); }) ? std::move(data) : *last;
    });
}

void TvSaveLoad::Write(const SaveFiles& files, Haste haste) {
    TvSyncManager* manager = TvSyncManager::Instance();
    if (!TvSyncManager::IsEnabled() || !manager) return;
    TvSyncAction action(SyncType::Asynchronous);
    // A null record is skipped, and one whose export throws is left out; the rest of the action
    // still goes ahead.
    for (const auto& [file, record] : files)
        if (record)
            Guard(file, [&] {
                action.Add(SyncAction_ReplaceFile(file, haste == Now || record->IsEmpty()
                                                            ? SyncFile(Exported(*record, Stored(file)))
                                                            : ExportedLater(file, record, manager->GetFile(file))));
            });
    if (action.Payload().empty()) return;
    manager->ApplyActionToGameState(std::move(action));
    // While Together counts above zero no flush happens here, so several saves can share a later
    // one.
    if (haste == Now && Together::count == 0) manager->Flush(nullptr);
}

// ---- levels ----

SaveFiles TvSaveLoad::RecordsOf(const Level& level) {
    SaveFiles files = GetEssentialSaveObjects();
    const LevelData& row = level.Data();
    files.emplace_back(row.SaveKey, level.GetSaveDataObject());
    files.emplace_back(GetLevelStatsFileName(row.SaveKey),
                       std::make_shared<SaveData_LevelStats>(row.GetSaveDataObject()));
    return files;
}
// An id that no level has comes back unchanged, so a file's own name can be given as well.
std::string TvSaveLoad::SaveKeyOf(const std::string& levelId) {
    const LevelData* row = LevelDataManager::LevelData[levelId];
    return row ? row->SaveKey : levelId;
}

void TvSaveLoad::SaveLevel(const Level& level) { Save(RecordsOf(level)); }

void TvSaveLoad::SaveCamp(const Level& camp) {
    Log::Info("[Save] Saving camp.保存营地数据");
    SaveFiles files = RecordsOf(camp);
    // Added before saving, so that the home stats go into the same action as the camp itself.
    files.emplace_back(HOME_STATS, camp.GetHomeStatsSaveDataObject());
    Save(files);
}

// In a level its records and the essential ones are saved, elsewhere in the world only the
// essential ones, and outside both nothing.
void TvSaveLoad::AutoSaveLevel() {
    if (const Level* level = Game::CurrentLevel())
        Write(RecordsOf(*level), InBackground);
    else if (Game::InWorld())
        Write(GetEssentialSaveObjects(), InBackground);
}

// ---- loading ----

const TvSyncObject& TvSaveLoad::Stored(const std::string& file) {
    // Static, because a reference to it is returned when there is no store to ask.
    static const TvSyncObject nothing;
    TvSyncManager* manager = TvSyncManager::Instance();
    return TvSyncManager::IsEnabled() && manager ? manager->GetGameState(file) : nothing;
}

bool TvSaveLoad::Import(ISyncObject& record, const TvSyncObject& data, const std::string& file) {
    try {
        record.Import(data);
        return true;
    } catch (const std::exception& error) {
        Log::Error("the saved file {} can't be read: {}", file, error.what());
        // Set aside before the error goes further, for vital files as well. Those pass the
        // exception on and so stop the loading, while for others the caller gets false and can go
        // on without the file.
        TvSyncManager::Instance()->SetAside(file);
        if (TvSyncManager::IsVital(file)) throw;
        return false;
    }
}

// Features name theirs before the game starts.
static std::map<std::string, TvSaveLoad::Reading>& Required() {
    // Created on first use, because registrations from several source files may run before main in
    // no fixed order.
    static std::map<std::string, TvSaveLoad::Reading> readings;
    return readings;
}
static const bool required[]{
    TvSaveLoad::Require<SaveData_PlayerData>(TvSaveLoad::PLAYER),
    TvSaveLoad::Require<SaveData_Level>(ConstUtils::Level_Home),
};

// The first reading registered for a file stays; a second is ignored and gives false.
bool TvSaveLoad::Require(const char* file, Reading read) { return Required().emplace(file, std::move(read)).second; }

// A trial reading. Files that nobody has registered and empty ones pass without it.
bool TvSaveLoad::IsSound(const std::string& file, const TvSyncObject& data) {
    auto required = Required().find(file);
    return required == Required().end() || data.IsEmpty() || Guard(file, [&] { required->second(data); });
}

bool TvSaveLoad::IsDamaged(const std::string& file) {
    TvSyncManager* manager = TvSyncManager::Instance();
    return manager && manager->IsDamaged(file);
}

// ---- clearing ----

bool TvSaveLoad::HasGameData(const std::string& file) { return !Stored(file).IsEmpty(); }

void TvSaveLoad::ClearGameData(const std::string& file) {
    TvSyncManager* manager = TvSyncManager::Instance();
    if (!TvSyncManager::IsEnabled() || !manager) return;
    manager->ApplyActionToGameState(SyncType::Asynchronous, SyncAction_ClearFile(file));
    manager->Flush(nullptr);
}

void TvSaveLoad::ClearLevelData(const std::string& levelId) {
    Log::Info("清清除关卡数据: {}", levelId);
    ClearGameData(SaveKeyOf(levelId));
}

void TvSaveLoad::ForceDeleteCorruptedFile(const std::string& levelID) {
    // The protection is one switch for all files, so it is off only around this single clearing.
    TvSyncManager::SetEnableFileProtection(false);
    ClearGameData(levelID);
    TvSyncManager::SetEnableFileProtection(true);
}

// ---- saves from before the database ----

bool TvSaveLoad::IsMigrated() {
    // The cast gives null both when there is no manager and when it is of another kind; either way
    // the question can't be answered.
    auto* manager = dynamic_cast<TvSyncManagerSQLite*>(TvSyncManager::Instance());
    if (!manager) throw std::runtime_error("there is no save database");
    try {
        return !manager->IsEmpty();
    } catch (const SqliteError& error) {
        // Damage counts as migrated, so that old saves aren't moved into a broken database. Other
        // errors go to the caller.
        if (!error.IsDamage()) throw;
        return true;  // loading tells of it, and offers the copy
    }
}

bool TvSaveLoad::HasDbFile() {
    return Files::Exists(SqliteUtilities::GetPathToDatabaseFile(TvSyncManagerSQLite::DB_NAME));
}

void TvSaveLoad::MigrateAllSaveFilesToSyncManager(std::function<void(bool)> callback) {
    OldSaves* old = OldSaves::Current();
    // MoveIn takes over the callback, so this path must return without calling it here.
    // IsMigrated, which may throw, is asked only when there are old saves.
    if (old && !IsMigrated()) return old->MoveIn(std::move(callback));
    // The move is already done here, so a failure while ending it is only guarded against and
    // success is still reported.
    if (old) Guard("old saves", [&] { old->EndMove(); });
    callback(true);
}
