/*
 * Finds texts by name, first among those added in memory, then in the content folders from the
 * last one added back to the first. Both sources are static and shared by all callers. What is
 * read from a file isn't kept, so each call goes to the disk again.
 */
#include "engine/resources/TextFiles.h"

#include <fstream>

#include "engine/host/Log.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> folders;
std::map<std::string, std::string, std::less<>> added;

// Names come with both kinds of slashes. One that leads out of the folders is none.
std::string Clean(std::string_view name) {
    std::string clean(name);
    // Backslashes are turned first, because only Windows takes them as separators:
    // `Tables\..\Maps/a` becomes `Maps/a`, while `../a` and `/a` become empty.
    std::replace(clean.begin(), clean.end(), '\\', '/');
    clean = fs::path(clean).lexically_normal().generic_string();
    return clean.starts_with("..") || clean.starts_with('/') ? "" : clean;
}

// The file of that name, whatever its extension.
fs::path FindFile(const fs::path& folder, const std::string& name) {
    // Within one folder .txt wins over .xml, and .xml over .json.
    for (const char* extension : {".txt", ".xml", ".json"}) {
        fs::path file = folder / (name + extension);
        if (fs::is_regular_file(file)) return file;
    }
    return {};
}

}  // namespace

void TextFiles::AddFolder(const fs::path& folder) { folders.push_back(folder); }
void TextFiles::Add(std::string name, std::string text) { added[std::move(name)] = std::move(text); }
void TextFiles::Clear() {
    folders.clear();
    added.clear();
}

std::optional<std::string> TextFiles::Read(std::string_view name) {
    std::string clean = Clean(name), text;
    if (clean.empty()) return std::nullopt;
    if (auto found = added.find(clean); found != added.end()) return found->second;
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder) {
        fs::path path = FindFile(*folder, clean);
        if (path.empty()) continue;
        std::ifstream file(path, std::ios::binary);
        text.assign(std::istreambuf_iterator<char>(file), {});
        // A file that can't be opened ends the search: one in an earlier folder doesn't stand in
        // for it.
        if (!file) {
            Log::Error("can't read {}", path.string());
            return std::nullopt;
        }
        constexpr std::string_view mark = "\xef\xbb\xbf";
        if (text.starts_with(mark)) text.erase(0, mark.size());
        return text;
    }
    return std::nullopt;
}

std::vector<std::string> TextFiles::NamesIn(std::string_view folder) {
    std::set<std::string> names;
    std::string clean = Clean(folder);
    for (const fs::path& root : folders) {
        // With the error code, a root that lacks this folder gives an empty range in place of an
        // exception.
        std::error_code missing;
        for (const auto& entry : fs::recursive_directory_iterator(root / clean, missing))
            if (entry.is_regular_file())
                names.insert(fs::relative(entry.path(), root).replace_extension().generic_string());
    }
    // The added slash keeps `Maps` from matching `MapsOld/a`.
    for (const auto& [name, text] : added)
        if (name.starts_with(clean + "/")) names.insert(name);
    return {names.begin(), names.end()};
}
