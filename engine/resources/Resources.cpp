/*
 * Gathers baked content from folders and bundles, and finds texts by name. Pictures, sounds and
 * templates go to their own stores as soon as a folder or bundle is added, while the texts of
 * folders stay on disk until Text asks for them. Text refuses hidden names, then tries the added
 * texts, then the folders from the last to the first.
 */
#include "engine/resources/Resources.h"

#include <fstream>

#include "engine/audio/Audio.h"
#include "engine/host/Log.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"
#include "engine/resources/Bundle.h"
#include "engine/resources/Templates.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> folders;
std::map<std::string, std::string, std::less<>> added;
std::set<std::string> hidden;

// Names come with both kinds of slashes. One that leads out of the folders is none.
std::string Clean(std::string_view name) {
    std::string clean(name);
    std::replace(clean.begin(), clean.end(), '\\', '/');
    // Normalising leaves ".." at the front alone, so one look there is enough: "maps/../x" becomes
    // "x", while "maps/../../x" becomes "../x" and is refused.
    clean = fs::path(clean).lexically_normal().generic_string();
    return clean.starts_with("..") || clean.starts_with('/') ? "" : clean;
}

constexpr std::array extensions{".txt", ".xml", ".json"};

// The first extension that fits wins, so "a.txt" hides "a.xml" in the same folder. It is appended,
// so a name may hold a dot.
fs::path FindText(const fs::path& folder, const std::string& name) {
    for (const char* extension : extensions) {
        fs::path file = folder / (name + extension);
        if (fs::is_regular_file(file)) return file;
    }
    return {};
}

}  // namespace

fs::path Resources::BuiltInFolder() { return fs::read_symlink("/proc/self/exe").parent_path() / "content"; }

void Resources::AddFolder(const fs::path& folder) {
    folders.push_back(folder);
    Material::ReadLooks(folder / "looks.xml");
    Pictures::AddFolder(folder / "drawings");
    AudioClip::AddFolder(folder / "sounds");
    Templates::AddFolder(folder / "figures");
    Templates::AddFolder(folder / "templates");
    // Directories are listed in no fixed order, so the set sorts the parts. They come after the
    // folder itself, and so their texts win over its own.
    if (fs::is_directory(folder / "parts"))
        for (const auto& part : std::set<fs::path>(fs::directory_iterator(folder / "parts"), {})) AddFolder(part);
}

const std::vector<fs::path>& Resources::Folders() { return folders; }

void Resources::AddBundle(const std::shared_ptr<const Bundle>& bundle) {
    for (const std::string& name : bundle->Names()) {
        // Taking 9 characters for "drawings/" or 7 for "sounds/" off the stem leaves the bare
        // name: "drawings/ui.atlas" gives "ui".
        std::string_view stem = std::string_view(name).substr(0, name.rfind('.'));
        auto isIn = [&](std::string_view folder, std::string_view extension) {
            return name.starts_with(folder) && name.ends_with(extension);
        };
        if (name.ends_with(".pixels")) continue;  // read when they are drawn
        std::optional<std::string> bytes = bundle->Read(name);
        if (!bytes) continue;
        if (isIn("drawings/", ".atlas"))
            Pictures::AddAtlas(stem.substr(9), *bytes,
                               [bundle, pixels = std::string(stem) + ".pixels"](size_t start, size_t size) {
                                   // Holding the shared bundle keeps its stream alive for as long
                                   // as pixels may be asked for.
                                   return bundle->Read(pixels, start, size).value_or("");
                               });
        else if (isIn("figures/", ".xml") || isIn("templates/", ".xml"))
            Templates::AddText(*bytes, name);
        else if (isIn("sounds/", ".wav"))
            AudioClip::Add(AudioClip::Read(std::string(stem.substr(7)), *bytes));
    }
}

void Resources::Clear() {
    folders.clear();
    added.clear();
    hidden.clear();
    Pictures::Clear();
    AudioClip::Clear();
    Templates::Clear();
}

void Resources::AddText(std::string name, std::string text) { added[std::move(name)] = std::move(text); }
void Resources::HideText(const std::string& name) { hidden.insert(Clean(name)); }

std::optional<std::string> Resources::Text(std::string_view name) {
    std::string clean = Clean(name);
    if (clean.empty() || hidden.contains(clean)) return std::nullopt;
    if (auto found = added.find(clean); found != added.end()) return found->second;
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder) {
        fs::path path = FindText(*folder / "texts", clean);
        if (path.empty()) continue;
        std::ifstream file(path, std::ios::binary);
        std::string text(std::istreambuf_iterator<char>(file), {});
        // The iterators read from the buffer and don't touch the stream's state, so this catches a
        // file that couldn't be opened. The search ends there and doesn't fall back to an earlier
        // folder.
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
