#include "tools/bake/Groups.h"

#include <pugixml.hpp>

#include "engine/io/Digest.h"
#include "engine/io/Json.h"
#include "engine/resources/Bundle.h"
#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "tools/bake/Content.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

namespace {

// What the game finds by its name alone: drawings, templates and sounds. A second one would take the first one's place,
// or hide both.
class Names {
public:
    void Add(const fs::path& baked, const std::string& owner) {
        for (const fs::path& file : FilesBelow(baked / "drawings", ".atlas"))
            for (const std::string& line : Text::Split(ReadWhole(file), "\n"))
                Add("drawing " + line.substr(0, line.find('\t')), owner);
        for (const fs::path& file : FilesBelow(baked / "sounds", ".wav"))
            Add("sound " + fs::relative(file, baked / "sounds").replace_extension().string(), owner);
        for (const fs::path& file : FilesBelow(baked / "templates", ".xml")) {
            pugi::xml_document document;
            document.load_string(ReadWhole(file).c_str());
            pugi::xml_node top = document.document_element();
            if (std::string_view(top.name()) == "node") Add(fmt::format("template {}", top.attribute("name").value()), owner);
            else
                for (pugi::xml_node each : top.children("node"))
                    Add(fmt::format("template {}", each.attribute("name").value()), owner);
        }
    }
    // The game's own may repeat themselves: those are told apart by their folders.
    bool isGame = true;

private:
    void Add(const std::string& name, const std::string& owner) {
        // What begins with @ is the group's own in any case.
        if (name.ends_with(' ') || name.find(" @") != name.npos) return;
        auto [known, isNew] = owners.emplace(name, owner);
        if (!isNew && !isGame)
            throw std::runtime_error(fmt::format("{}: {} has a {} already; give it another name", owner,
                                                 known->second == owner ? "it" : known->second, name));
    }
    std::map<std::string, std::string> owners;
};

// "@nest" stands for the template nest of the group, wherever a name can begin.
std::string WithFullNames(const std::string& text, const std::string& group) {
    auto isLetter = [](char each) { return std::isalnum(uint8_t(each)) || each == '_'; };
    std::string full;
    for (size_t at = 0; at < text.size();) {
        size_t end = at + 1;
        if (text[at] != '@' || end == text.size() || !isLetter(text[end]) || (at > 0 && isLetter(text[at - 1]))) {
            full += text[at++];
            continue;
        }
        while (end < text.size() && (isLetter(text[end]) || text[end] == '/')) ++end;
        full += ABKey::PathIn(group, ABKey::PART_TAG_1, "Prefab/" + text.substr(at + 1, end - at - 1) + ".prefab");
        at = end;
    }
    return full;
}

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

Json BakeGroup(const fs::path& source, const fs::path& baked, const fs::path& game, Names& names, Results& results,
               bool& allWell) {
    // The companion of an island is listed with a small letter: "b012". Inside, all are called alike.
    std::string listed = source.filename().string(), name = Text::ToUpper(listed);
    int letter = name[0] - ABKey::AB_GROUP_TYPE_START[0], number = std::atoi(name.c_str() + 1);
    if (fmt::format("{}{:03}", name[0], number) != name || letter < 0 || letter > 25)
        throw std::runtime_error(source.string() + ": a group is called like A012");
    BakeOptions options;
    options.tileSet = name[0] == 'F' ? "HaskIslandEditorMap" : fmt::format("NormalActivity_{}", number);
    options.firstTile = 1'000'000 + letter * 10'000'000 + number * 10'000;
    options.game = game;
    allWell &= BakeContent(source, baked, options);
    names.Add(baked, "the group " + listed);

    Json entry{{"config_type", listed}};
    for (const SourceLine& line : ReadLines(source / "group.txt")) {
        size_t space = std::min(line.text.find(' '), line.text.size() - 1);
        entry[line.text.substr(0, space)] = line.text.substr(space + 1);
    }
    std::map<std::string, std::string> configuration, templates;
    for (const fs::path& file : FilesBelow(baked)) {
        fs::path path = fs::relative(file, baked);
        std::string bytes = ReadWhole(file);
        if (path.filename() != "_Data_Lumo.txt" && (path.extension() == ".txt" || path.extension() == ".xml"))
            bytes = WithFullNames(bytes, name);
        if (path.begin()->string() == "texts")
            configuration[PathOf(name, fs::relative(path, "texts"))] = bytes;
        else if (path.string().find("/kept/") == std::string::npos && path.extension() != ".svg")
            templates[path.string()] = bytes;
    }
    std::string file = fmt::format("{0}/{0}", Text::ToLower(name));
    entry["resource"] = {Part(file + "0", configuration, true, results), Part(file + "1", templates, false, results)};
    return entry;
}

}  // namespace

bool BakeGroups(const fs::path& source, const fs::path& game, const fs::path& base) {
    fs::path target = game / "groups", kept = game / "kept/groups";
    if (!fs::exists(source)) {
        fs::remove_all(target);
        return true;
    }
    bool allWell = true;
    Json list = Json::array();
    Results results(target);
    Names names;
    if (!base.empty()) names.Add(base, "the game");
    names.Add(game, "the game");
    names.isGame = false;
    std::vector<fs::path> groups(fs::directory_iterator(source), {});
    std::sort(groups.begin(), groups.end());
    for (const fs::path& group : groups) try {
            // Content that lies over the game's has neither palette nor columns of its own.
            const fs::path& whole = base.empty() ? game : base;
            list.push_back(BakeGroup(group, kept / group.filename(), whole, names, results, allWell));
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            allWell = false;
        }
    results.Write("list.json", list.dump(1) + "\n");
    results.RemoveOthers();
    return allWell;
}
