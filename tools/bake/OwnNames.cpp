/*
 * Puts the game's names in place of a group's own, in the bytes of its baked files and in their
 * paths. The constructor collects the names once, from the drawings, sounds and terms that lie in
 * the baked folder, so those have to be there before it runs. Told then picks by the kind of file
 * whether words anywhere or only the first cells are replaced, and PathOf looks up the same names
 * for sounds and levels.
 */
#include "tools/bake/OwnNames.h"

#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

// The cast matters: isalnum isn't defined for negative values, which the bytes of UTF-8 can be
// where char is signed.
static bool IsLetter(char each) { return std::isalnum(uint8_t(each)) || each == '_'; }

// Lines without a tab, or with one at their very start, name nothing. A missing file gives no
// names.
static std::vector<std::string> FirstCells(const fs::path& file) {
    std::vector<std::string> cells;
    if (!fs::exists(file)) return cells;
    for (const std::string& line : Text::Split(ReadWhole(file), "\n"))
        if (size_t tab = line.find('\t'); tab != line.npos && tab > 0) cells.push_back(line.substr(0, tab));
    return cells;
}

OwnNames::OwnNames(const std::string& group, const fs::path& baked)
    : group(group), number(std::atoi(group.c_str() + 1)) {
    // Groups with another first letter get no names of their own, so only words marked with @
    // change in their files.
    if (std::string_view("ACF").find(group[0]) == std::string_view::npos) return;
    for (const fs::path& atlas : FilesBelow(baked / "drawings", ".atlas"))
        for (const std::string& drawing : FirstCells(atlas)) names[drawing] = Piece(drawing);
    for (const fs::path& sound : FilesBelow(baked / "sounds", ".wav")) {
        std::string name = fs::relative(sound, baked / "sounds").replace_extension().string();
        names[name] = fmt::format("{}_{}", name, number);
    }
    for (const std::string& term : FirstCells(baked / "texts/_Data_Lumo.txt")) names[term] = group + "/" + term;
    // PathOf looks up a level's whole file name, so "Island_Decorate" needs its own entry beside
    // "Island".
    for (const char* part : {"", "_Decorate"})
        names[std::string("Island") + part] = fmt::format("Level_Activity_{}{}", number, part);
}

// As the game's ChainNameManager has it.
std::string OwnNames::Piece(const std::string& name) const {
    std::string whole = group[0] == 'A'   ? fmt::format("ActivityIsland_{}_{}", number, name)
                        : group[0] == 'C' ? fmt::format("MainActivity_{}_{}", number, name)
                                          : name;
    // The number has lost its zeros: in A001 the drawing Rock is AC1\ActivityIsland_1_Rock.
    if (IsPartOfGame(group)) return fmt::format("AC{}\\{}", number, whole);
    std::string path = ABKey::PathIn(group, ABKey::PART_TAG_1, "Prefab/" + whole + ".prefab");
    std::replace(path.begin(), path.end(), '/', '\\');
    return path;
}

std::string OwnNames::InWords(const std::string& text) const {
    std::string told;
    for (size_t at = 0; at < text.size();) {
        // An @ right after a letter or digit marks nothing, so "a@b" stays as it is.
        bool isMarked = text[at] == '@' && (at == 0 || !IsLetter(text[at - 1]));
        // Only whole words are looked up: "Islands" isn't "Island". A slash may stand within a
        // word but not begin one, so the one in a closing XML tag is copied by itself.
        size_t start = at + isMarked, end = start;
        while (end < text.size() && (IsLetter(text[end]) || (text[end] == '/' && end > start))) ++end;
        if (end == start) {
            told += text[at++];
            continue;
        }
        std::string word = text.substr(start, end - start);
        // A marked number gets the group's letter and number in front: @1 is 102001 in A102 and
        // 2102001 in C102. It has to stay below 1000, or it runs into the numbers of the next
        // group.
        if (!isMarked) {
            auto own = names.find(word);
            told += own == names.end() ? word : own->second;
        } else if (std::isdigit(uint8_t(word[0])))
            told += std::to_string((group[0] - 'A') * 1'000'000 + number * 1000 + std::atoi(word.c_str()));
        else
            told += ABKey::PathIn(group, ABKey::PART_TAG_1, "Prefab/" + word + ".prefab");
        at = end;
    }
    return told;
}

std::string OwnNames::InFirstCells(const std::string& lines) const {
    std::string told;
    for (size_t at = 0; at < lines.size();) {
        // The last line may lack its line break; then both reach to the end of the text, and
        // append takes only what is left.
        size_t tab = std::min(lines.find('\t', at), lines.size()), end = std::min(lines.find('\n', at), lines.size());
        auto own = names.find(std::string_view(lines).substr(at, tab - at));
        // The tab has to lie on this line, not on a later one. Going on from it leaves the other
        // cells untouched.
        if (tab < end && own != names.end()) told += own->second, at = tab;
        told.append(lines, at, end + 1 - at);
        at = end + 1;
    }
    return told;
}

std::string OwnNames::Told(const fs::path& file, std::string bytes) const {
    fs::path kind = file.extension();
    // The constructor took names from the first cells of these very files; what follows in a line
    // is left alone.
    if (kind == ".atlas" || file.filename() == "_Data_Lumo.txt") return InFirstCells(bytes);
    if (file.stem().string().ends_with("_Decorate")) return bytes;  // the game looks for the island's own first
    // The captions of a table are the game's, whatever the group calls its things.
    if (size_t rows = bytes.find("\nROW:"); rows != bytes.npos && file.filename().string().starts_with("_Data_"))
        return bytes.substr(0, rows) + InWords(bytes.substr(rows));
    return kind == ".txt" || kind == ".xml" ? InWords(bytes) : bytes;
}

fs::path OwnNames::PathOf(const fs::path& file) const {
    // The first folder tells the kind. In A102, texts/Levels/Island.xml becomes
    // texts/Levels/Level_Activity_102.xml.
    fs::path folder = *file.begin(), name = file.lexically_relative(folder).replace_extension();
    auto own = folder == "sounds"                                    ? names.find(name.string())
               : folder == "texts" && name.parent_path() == "Levels" ? names.find(name.filename().string())
                                                                     : names.end();
    if (own == names.end()) return file;
    return folder / name.parent_path() / (own->second + file.extension().string());
}
