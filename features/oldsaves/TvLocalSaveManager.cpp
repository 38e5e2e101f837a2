/*
 * Finds the old binary saves in one folder and reads, copies, sets aside or deletes them. Nearly
 * all of it starts from Copies, which lists the folder anew each time and groups the files by
 * save, the save itself before its _TEMP and _BACKUP copies. BinaryForm::Of decides which names
 * count, so other files in the folder are left alone. TvSaveDirectory keeps the names of the
 * present and the previous folder in the persistent settings.
 */
#include "features/oldsaves/TvLocalSaveManager.h"

#include "engine/host/Log.h"
#include "engine/text/Text.h"
#include "features/oldsaves/BinaryForm.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/IPersistencyService.h"

namespace fs = std::filesystem;

// ---- the files ----

static constexpr int64_t largest = 16 << 20;  // bytes; an island has some 100 KB

// An empty name stands for the data folder itself, which DeleteFolder refuses to delete.
TvLocalSaveManager::TvLocalSaveManager(const std::string& saveDirectory)
    : folder(saveDirectory.empty() ? Files::DataFolder() : Files::DataFolder() / saveDirectory) {}

// Which save a file belongs to, and how good a copy it is: 0 for the save itself. None for files of others.
static std::optional<std::pair<std::string, int>> CopyIn(const Files::Path& file) {
    if (Text::ToLower(file.extension().string()) != ".txt") return std::nullopt;
    std::string name = file.stem().string();
    int rank = 0;
    // "Level_Home_BACKUP.txt" becomes "Level_Home" with rank 2, and one with _TEMP gets rank 1.
    // The suffixes have to be tried before the bare name, because Of would take "Level_Home_TEMP"
    // for a level of its own.
    for (std::string_view suffix : {"_TEMP", "_BACKUP"})
        if (++rank; name.ends_with(suffix)) {
            name.resize(name.size() - suffix.size());
            return BinaryForm::Of(name) ? std::optional(std::pair(name, rank)) : std::nullopt;
        }
    return BinaryForm::Of(name) ? std::optional(std::pair(name, 0)) : std::nullopt;
}

TvLocalSaveManager::FilesOfSaves TvLocalSaveManager::Copies() const {
    FilesOfSaves copies;
    if (Files::FolderExists(folder))
        for (const Files::Path& file : Files::List(folder))
            if (auto copy = CopyIn(file)) copies[copy->first].emplace(copy->second, file);
    return copies;
}

TvLocalSaveManager::Saves TvLocalSaveManager::LoadAllBinaryData() const {
    Saves saves;
    for (const auto& [name, files] : Copies()) {
        // Makes the entry before anything is read: a save whose copies all fail stays in the
        // result without data, and that tells the caller it is damaged.
        std::optional<TvSyncObject>& save = saves[name];
        for (const auto& [rank, file] : files) {
            BinaryForm::Content content;
            bool isRead = Guard(file.string(), [&] {
                if (Files::Size(file) > largest) throw std::runtime_error("no save is that large");
                content = BinaryForm::Of(name)->Read(name, Files::Read(file).value());
            });
            // A copy that isn't whole is taken only while there is nothing better, and the search
            // goes on. If the save is cut short, _TEMP unreadable and _BACKUP whole, the backup
            // wins; of two incomplete ones the first stays.
            if (!isRead || (save && !content.isWhole)) continue;
            save = std::move(content.data);
            if (content.isWhole) break;
        }
        if (!save) Log::Error("[MIGRATE] Failed to deserialize: {}", name);
    }
    return saves;
}

Date TvLocalSaveManager::LastChange() const {
    int64_t last = 0;
    for (const auto& [name, files] : Copies())
        for (const auto& [rank, file] : files) {
            // The file clock may count from another start than the system clock, so it is
            // converted first. Without any file the result is the start of 1970.
            auto time = fs::file_time_type::clock::to_sys(fs::last_write_time(file)).time_since_epoch();
            last = std::max(last, int64_t(std::chrono::duration_cast<std::chrono::seconds>(time).count()));
        }
    return Date::FromUnixSeconds(last).ToLocal();
}

void TvLocalSaveManager::DeleteBinaryFile(const std::string& name) const {
    Log::Info("[Local Save] Deleting {}", name);
    const FilesOfSaves copies = Copies();
    if (auto found = copies.find(name); found != copies.end())
        for (const auto& [rank, file] : found->second) Files::Delete(file);
}

void TvLocalSaveManager::DeleteAllBinaryFiles() const {
    Log::Warning("[Local Save] Deleting all saves.");
    for (const auto& [name, files] : Copies()) DeleteBinaryFile(name);
    if (!Files::FolderExists(folder)) return;
    for (const Files::Path& file : Files::List(folder)) {
        // A file may have been set aside more than once: "Level_Home.txt.damaged.damaged" is
        // stripped back to "Level_Home.txt", and the file is deleted only if that names a save.
        Files::Path was = file;
        while (was.extension() == ".damaged") was.replace_extension();
        if (was != file && CopyIn(was)) Files::Delete(file);
    }
}

void TvLocalSaveManager::SetAside(const std::string& name) const {
    const FilesOfSaves copies = Copies();
    // All copies of the save go together, and at() throws if there is none.
    for (const auto& [rank, file] : copies.at(name)) {
        Files::Path kept = file;
        // Adds endings until the name is free, so what was set aside earlier isn't overwritten.
        // With this ending CopyIn no longer takes the file for a save.
        do kept += ".damaged";
        while (Files::Exists(kept));
        Files::Move(file, kept);
    }
}

// Copies only the saves themselves, not their _TEMP and _BACKUP files. The target must not hold
// them yet, as copy_file throws on an existing file.
void TvLocalSaveManager::BackupAllSaveFiles(const Files::Path& to) const {
    Files::CreateFolder(to);
    for (const auto& [name, files] : Copies())
        if (files.contains(0) && !fs::copy_file(files.at(0), to / files.at(0).filename())) return;
}

bool TvLocalSaveManager::DeleteFolder(bool withContent) const {
    if (folder == Files::DataFolder()) return false;
    Log::Info("[Local Save] Deleting save folder: {}", folder.string());
    return Files::DeleteFolder(folder, withContent);
}

// ---- where they lie ----

static constexpr const char *currentKey = "tv_save_folder_path", *previousKey = "tv_save_previous_folder_path";

std::string TvSaveDirectory::current() { return TvServices::GetDB()->GetString(currentKey, ""); }
std::string TvSaveDirectory::previous() { return TvServices::GetDB()->GetString(previousKey, ""); }

std::string TvSaveDirectory::ExtractSaveDirectoryNameFromFullPath(const std::string& fullPath) {
    // "/data/save_1/" ends without a file name, so its parent is asked and gives "save_1", the
    // same as "/data/save_1".
    fs::path path = fs::path(fullPath).lexically_normal();
    return (path.has_filename() ? path : path.parent_path()).filename().string();
}

void TvSaveDirectory::Change(const std::string& newFolder) {
    IPersistencyService& settings = *TvServices::GetDB();
    // Has to come first, as current() reads the key that the next line overwrites. The previous
    // folder is kept as a full path, the current one as a bare name.
    settings.SetString(previousKey, (Files::DataFolder() / current()).string(), false);
    settings.SetString(currentKey, ExtractSaveDirectoryNameFromFullPath(newFolder), false);
    settings.PersistData();
}
void TvSaveDirectory::DeletePrevious() { TvServices::GetDB()->SetString(previousKey, "", true); }
void TvSaveDirectory::Clear() {
    for (const char* key : {currentKey, previousKey}) TvServices::GetDB()->Remove(key);
    TvServices::GetDB()->PersistData();
}
std::string TvSaveDirectory::GetNewName() { return fmt::format("save_{}", SyncTime::UtcNow().ToFileTimeUtc()); }

// Cuts kept full paths down to their last part, which is then looked for in the data folder. Bare
// names and missing entries aren't absolute and stay, so it can run at each start.
void TvSaveDirectory::FixPersistedSaveDirectoryFullPaths() {
    for (const char* key : {currentKey, previousKey})
        if (std::string kept = TvServices::GetDB()->GetString(key, ""); fs::path(kept).is_absolute())
            TvServices::GetDB()->SetString(key, ExtractSaveDirectoryNameFromFullPath(kept), true);
}
