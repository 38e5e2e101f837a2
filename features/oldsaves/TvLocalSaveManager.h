// The save files from before there was a database: one for each record, "Level_Home.txt" and its like. A new version
// was first written beside the old one, as "Level_Home_TEMP.txt", and some have a "Level_Home_BACKUP.txt".
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/io/Files.h"
#include "engine/text/Date.h"
#include "game/save/storage/TvSyncObject.h"

class TvLocalSaveManager {
public:
    // Within the data folder; empty for that itself.
    explicit TvLocalSaveManager(const std::string& saveDirectory);
    Files::Path GetSavePath() const { return folder; }
    Files::Path GetFilePath(const std::string& name) const { return folder / (name + ".txt"); }

    // By the names of the save files: what they hold, from the first copy that is whole. None when no copy can be read.
    using Saves = std::map<std::string, std::optional<TvSyncObject>>;
    Saves LoadAllBinaryData() const;
    Date LastChange() const;  // local; of any of them

    bool SaveBinaryData(std::string_view bytes, const std::string& name) const {
        return Files::Write(GetFilePath(name), bytes);
    }
    // Each with all of its copies.
    void DeleteBinaryFile(const std::string& name) const;
    void DeleteAllBinaryFiles() const;             // and what was set aside
    void SetAside(const std::string& name) const;  // ".damaged" comes behind the name

    void BackupAllSaveFiles(const Files::Path& to) const;  // without the further copies; into an empty folder
    bool DeleteFolder(bool withContent) const;             // never the data folder itself

private:
    // By the names of the saves that the game knows, the best copy first.
    using FilesOfSaves = std::map<std::string, std::map<int, Files::Path>>;
    FilesOfSaves Copies() const;

    Files::Path folder;
};

// The name of their folder is kept among the small settings. It was another one for players who had begun anew.
class TvSaveDirectory {
public:
    static std::string current();
    static std::string previous();
    static void Change(const std::string& newFolder);  // a name or a path, of which the last part counts
    static void DeletePrevious();
    static void Clear();
    static std::string GetNewName();
    // They were whole paths once, which the data folder's move has broken.
    static void FixPersistedSaveDirectoryFullPaths();
    static std::string ExtractSaveDirectoryNameFromFullPath(const std::string& fullPath);
};
