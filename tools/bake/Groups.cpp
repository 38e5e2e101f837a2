#include "tools/bake/Groups.h"

#include "engine/io/Digest.h"
#include "engine/io/Json.h"
#include "engine/resources/Bundle.h"
#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "tools/bake/Content.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

namespace {

// Tables, maps and texts: where the game looks for them in the configuration part.
std::string PathOf(const std::string& group, const fs::path& text) {
    std::string folder = fmt::format("{}/AB/{}{}/", ABKey::ASSETS, group, ABKey::PART_TAG_0);
    if (text.begin()->string() == "Levels") return folder + "Level/" + text.filename().string();
    return folder + "Config/" + (text == "_Data_Lumo.txt" ? "_Data_Zl.txt" : text.filename().string());
}

Json Part(const std::string& file, const std::map<std::string, std::string>& files, bool isConfiguration,
          const fs::path& target) {
    std::string packed = Bundle::Pack(files);
    ABKey::Scramble(packed.data(), int64_t(packed.size()), 0);
    WriteChanged(target / file, packed);
    return {{"url", file},
            {"md5_file", Digest::Md5(packed)},
            {"file_size", packed.size()},
            {"is_contain_config", isConfiguration ? 1 : 0}};
}

Json BakeGroup(const fs::path& source, const fs::path& target, bool& allWell) {
    std::string name = source.filename().string();
    int letter = name[0] - ABKey::AB_GROUP_TYPE_START[0], number = std::atoi(name.c_str() + 1);
    if (name.size() != ABKey::AB_NAME_COUNT || letter < 0 || letter > 25)
        throw std::runtime_error(source.string() + ": a group is called like A012");
    BakeOptions options;
    options.tileSet = name[0] == 'F' ? "HaskIslandEditorMap" : fmt::format("NormalActivity_{}", number);
    options.firstTile = 1'000'000 + letter * 10'000'000 + number * 10'000;
    fs::path baked = target / "kept" / name;
    allWell &= BakeContent(source, baked, options);

    Json entry{{"config_type", name}};
    for (const SourceLine& line : ReadLines(source / "group.txt")) {
        size_t space = std::min(line.text.find(' '), line.text.size() - 1);
        entry[line.text.substr(0, space)] = line.text.substr(space + 1);
    }
    std::map<std::string, std::string> configuration, templates;
    for (const fs::path& file : FilesBelow(baked)) {
        fs::path path = fs::relative(file, baked);
        if (path.begin()->string() == "texts")
            configuration[PathOf(name, fs::relative(path, "texts"))] = ReadWhole(file);
        else if (path.string().find("/kept/") == std::string::npos)
            templates[path.string()] = ReadWhole(file);
    }
    std::string file = Text::ToLower(name);
    entry["resource"] = {Part(fmt::format("{0}/{0}0.ab", file), configuration, true, target),
                         Part(fmt::format("{0}/{0}1.ab", file), templates, false, target)};
    return entry;
}

}  // namespace

bool BakeGroups(const fs::path& source, const fs::path& target) {
    if (!fs::exists(source)) return true;
    bool allWell = true;
    Json list = Json::array();
    std::vector<fs::path> groups(fs::directory_iterator(source), {});
    std::sort(groups.begin(), groups.end());
    for (const fs::path& group : groups) try {
            list.push_back(BakeGroup(group, target, allWell));
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            allWell = false;
        }
    WriteChanged(target / "list.json", list.dump(1) + "\n");
    return allWell;
}
