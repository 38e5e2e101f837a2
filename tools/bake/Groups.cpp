#include "tools/bake/Groups.h"

#include <pugixml.hpp>

#include "engine/io/Digest.h"
#include "engine/io/Json.h"
#include "engine/resources/Bundle.h"
#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "game/assets/QGameResItem.h"
#include "tools/bake/Content.h"
#include "tools/bake/Files.h"
#include "tools/bake/OwnNames.h"
#include "tools/bake/Tables.h"

namespace fs = std::filesystem;

namespace {

// A folder as the game gets it: where each file lies, and its bytes.
using Baked = std::map<fs::path, std::string>;

// What the game finds by its name alone: drawings, templates and sounds. A second one would take the first one's place,
// or hide both.
class Names {
public:
    void Add(const fs::path& folder, const std::string& owner) {
        for (const char* kind : {".atlas", ".wav", ".xml"})
            for (const fs::path& file : FilesBelow(folder, kind))
                Add(fs::relative(file, folder), kind == std::string_view(".wav") ? "" : ReadWhole(file), owner);
    }
    void Add(const fs::path& file, const std::string& bytes, const std::string& owner) {
        std::string folder = file.begin()->string();
        if (folder == "drawings" && file.extension() == ".atlas")
            for (const std::string& line : Text::Split(bytes, "\n"))
                Claim("drawing " + line.substr(0, line.find('\t')), owner);
        if (folder == "sounds") Claim("sound " + file.lexically_relative(folder).replace_extension().string(), owner);
        if (folder == "templates") {
            pugi::xml_document document;
            document.load_string(bytes.c_str());
            pugi::xml_node top = document.document_element();
            if (std::string_view(top.name()) == "node")
                Claim(fmt::format("template {}", top.attribute("name").value()), owner);
            else
                for (pugi::xml_node each : top.children("node"))
                    Claim(fmt::format("template {}", each.attribute("name").value()), owner);
        }
    }
    // The game's own may repeat themselves: those are told apart by their folders.
    bool isGame = true;

private:
    void Claim(const std::string& name, const std::string& owner) {
        if (name.ends_with(' ')) return;
        auto [known, isNew] = owners.emplace(name, owner);
        if (!isNew && !isGame)
            throw std::runtime_error(fmt::format("{}: {} has a {} already; give it another name", owner,
                                                 known->second == owner ? "it" : known->second, name));
    }
    std::map<std::string, std::string> owners;
};

// Tables, maps and texts: where the game looks for them in the configuration part.
std::string PathOf(const std::string& group, const fs::path& text) {
    std::string folder = text.begin()->string() == "Levels" ? "Level/" : "Config/";
    return ABKey::PathIn(group, ABKey::PART_TAG_0,
                         folder + (text == "_Data_Lumo.txt" ? "_Data_Zl.txt" : text.filename().string()));
}

// Its name tells its content, so players fetch a changed one anew.
Json Part(const std::string& name, const std::map<std::string, std::string>& files, bool isConfiguration,
          Results& results) {
    std::string packed = Bundle::Pack(files);
    ABKey::Scramble(packed.data(), int64_t(packed.size()), 0);
    std::string digest = Digest::Md5(packed), file = fmt::format("{}_{}.ab", name, digest.substr(0, 8));
    results.Write(file, packed);
    return {{"url", file},
            {"md5_file", digest},
            {"file_size", packed.size()},
            {"is_contain_config", isConfiguration ? 1 : 0}};
}

std::map<std::string, std::string> Settings(const fs::path& group) {
    std::map<std::string, std::string> settings;
    for (const SourceLine& line : ReadLines(group / "group.txt")) {
        size_t space = std::min(line.text.find(' '), line.text.size() - 1);
        settings[line.text.substr(0, space)] = line.text.substr(space + 1);
    }
    return settings;
}

// The sources of a group, laid over those of the group that it names as its base. An empty file takes away that of the
// base.
fs::path WithBase(const fs::path& source, const fs::path& kept) {
    std::map<fs::path, fs::path> files;
    int layers = 0;
    for (fs::path each = source; ++layers;) {
        // Who writes a text anew doesn't want translations of the old one.
        const std::map<fs::path, fs::path> above = files;
        for (const fs::path& file : FilesBelow(each))
            if (fs::path name = fs::relative(file, each); !above.contains(OriginalOf(name))) files.emplace(name, file);
        std::string base = Settings(each)["base"];
        if (base.empty()) break;
        each = each.parent_path() / base;
        if (!fs::exists(each) || layers > 9)
            throw std::runtime_error(source.string() + ": it can't have the base " + base);
    }
    if (layers == 1) return source;
    Results whole(kept / "sources" / source.filename());
    for (const auto& [name, file] : files)
        if (fs::file_size(file) > 0) whole.Write(name, ReadWhole(file));
    whole.RemoveOthers();
    return kept / "sources" / source.filename();
}

Baked BakeGroup(const fs::path& source, const std::string& name, const fs::path& kept, const fs::path& game,
                bool& allWell) {
    int letter = name[0] - ABKey::AB_GROUP_TYPE_START[0], number = std::atoi(name.c_str() + 1);
    if (fmt::format("{}{:03}", name[0], number) != name || letter < 0 || letter > 25)
        throw std::runtime_error(source.string() + ": a group is called like A012");
    BakeOptions options;
    options.tileSet = name[0] == 'F' ? "HaskIslandEditorMap" : fmt::format("NormalActivity_{}", number);
    options.firstTile = 1'000'000 + letter * 10'000'000 + number * 10'000;
    options.game = game;
    if (name[0] == 'A') options.island = number;
    if (name[0] == 'C') options.event = number;
    fs::path folder = kept / source.filename();
    allWell &= BakeContent(WithBase(source, kept), folder, options);

    OwnNames names(name, folder);
    Baked files;
    for (const fs::path& file : FilesBelow(folder)) {
        fs::path path = fs::relative(file, folder);
        if (path.string().find("/kept/") == std::string::npos && path.extension() != ".svg")
            files[names.PathOf(path)] = names.Told(path, ReadWhole(file));
    }
    return files;
}

// The two parts that players download, and what the publisher tells of them.
Json Pack(const fs::path& source, const std::string& name, const Baked& files, Results& results) {
    std::map<std::string, std::string> configuration, templates;
    for (const auto& [path, bytes] : files)
        if (*path.begin() == "texts")
            configuration[PathOf(name, path.lexically_relative("texts"))] = bytes;
        else
            templates[path.string()] = bytes;
    Json entry{{"config_type", source.filename().string()}};
    for (const auto& [key, value] : Settings(source)) entry[key] = value;
    entry.erase("base");
    // The families of islands, by their numbers.
    if (int number = std::atoi(name.c_str() + 1); name[0] == 'A' && number <= 80 && !entry.contains("resource_id"))
        entry["resource_id"] = std::string(number <= 42 ? QGameResItem::ChainFamily : QGameResItem::MagicFamily);
    std::string file = fmt::format("{0}/{0}", Text::ToLower(name));
    entry["resource"] = {Part(file + "0", configuration, true, results), Part(file + "1", templates, false, results)};
    return entry;
}

// An island that is part of the game: a folder that comes along with the game's. Its tables are read after the game's
// own.
void Keep(const std::string& name, const Baked& files, Results& results) {
    for (const auto& [path, bytes] : files) {
        bool isTable = *path.begin() == "texts" && !path.string().starts_with("texts/Levels");
        results.Write(name / (isTable ? "texts/game_data" / fs::path(name) / path.filename() : path), bytes);
    }
}

}  // namespace

bool BakeGroups(const fs::path& source, const fs::path& game, const fs::path& base) {
    fs::path target = game / "groups", parts = game / "parts", kept = game / "kept/groups";
    if (!fs::exists(source)) {
        fs::remove_all(target);
        fs::remove_all(parts);
        return true;
    }
    bool allWell = true;
    Json list = Json::array();
    Results results(target), ownParts(parts);
    Names names;
    if (!base.empty()) names.Add(base, "the game");
    names.Add(game, "the game");
    names.isGame = false;
    std::vector<fs::path> groups(fs::directory_iterator(source), {});
    std::sort(groups.begin(), groups.end());
    for (const fs::path& group : groups) try {
            // The companion of an island is listed with a small letter: "b012". Inside, all are called alike.
            std::string listed = group.filename().string(), name = Text::ToUpper(listed);
            // Content that lies over the game's has neither palette nor columns of its own.
            Baked files = BakeGroup(group, name, kept, base.empty() ? game : base, allWell);
            for (const auto& [path, bytes] : files) names.Add(path, bytes, "the group " + listed);
            if (OwnNames::IsPartOfGame(name))
                Keep(name, files, ownParts);
            else
                list.push_back(Pack(group, name, files, results));
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            allWell = false;
        }
    results.Write("list.json", list.dump(1) + "\n");
    results.RemoveOthers();
    ownParts.RemoveOthers();
    return allWell;
}
