// The files that the game keeps. What fails is logged and answered with false or none.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
public:
    using Path = std::filesystem::path;

    // The app's own folder: where the player's desktop keeps such data, unless it is set at the start.
    static const Path& DataFolder();
    static void SetDataFolder(Path folder);

    // Takes the folder for this program alone until it ends; false while another one has it.
    static bool ClaimDataFolder();

    static std::optional<std::string> Read(const Path& file);
    // Creates or replaces the file and the folders above it. It is whole at any moment, the old one or the new one,
    // even when the program is killed; Surely also when the power fails, which takes some milliseconds.
    enum Care { Surely, Quickly };
    static bool Write(const Path& file, std::string_view bytes, Care care = Surely);

    // What others have written to the file outlasts a power cut from now on.
    static bool Flush(const Path& file);

    static bool Exists(const Path& file);  // a file, no folder
    static bool FolderExists(const Path& folder);
    static bool Delete(const Path& file);                // one that isn't there counts as deleted
    static bool Move(const Path& from, const Path& to);  // fails when `to` exists
    static bool Copy(const Path& from, const Path& to);  // replaces `to`
    static int64_t Size(const Path& file);               // 0 when there is none
    static bool CreateFolder(const Path& folder);
    static bool DeleteFolder(const Path& folder, bool withContent);

    // Tests look at the data folder after each change that could be the last one: of a file or of a database there. Runs on
    // the thread that made it.
    static inline void (*changed)() = nullptr;
    static void TellChange() {
        if (changed) changed();
    }
    // The files directly in the folder, sorted by name. Throws std::filesystem::filesystem_error when there is no
    // folder.
    static std::vector<Path> List(const Path& folder);
};
