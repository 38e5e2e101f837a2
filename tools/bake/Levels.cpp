/*
 * Reads levels drawn as rows of letters and writes them as XML: a map of numbered tiles, its
 * decorations, and the tile sets that tell what the numbers mean. BakeLevels shares one TileSets
 * among the levels, so a thing has the same number in each of them. A Level reads its file in the
 * constructor, where TileSets::Read turns words into a layer and a number and Place puts them on
 * cells; Map and Decorations only print the outcome. The base's sets have to be read before the
 * first level, and the sets written after the last, since a level may add to them.
 */
#include "tools/bake/Levels.h"

#include <pugixml.hpp>
#include <sstream>

#include "tools/bake/Content.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

namespace {

std::string Escaped(std::string_view text) {
    std::string escaped;
    for (char each : text) {
        if (each == '&')
            escaped += "&amp;";
        else if (each == '<')
            escaped += "&lt;";
        else if (each == '"')
            escaped += "&quot;";
        else
            escaped += each;
    }
    return escaped;
}

// Numbers for what stands on cells.
class TileSet {
public:
    TileSet(std::string name, int start, int end, int firstFree = 0)
        : name(std::move(name)), start(start), end(end), next(firstFree) {}

    // The map keeps numbers counted from 0, and the caller gets them with `start` added: the first
    // prefab of a fresh "Land" is 1000, the second 1001. A known thing gets its old number back.
    // The wall is part of the key, so one prefab as ground and as left wall has two numbers.
    int Number(const std::string& property, const std::string& value, const std::string& wall = "") {
        auto [tile, isNew] = tiles.emplace(std::tuple(property, value, wall), next);
        if (isNew) ++next;
        // `end` is itself a valid number: "Land" is full after 9999.
        if (start + tile->second > end) throw std::runtime_error("the tile set " + name + " is full");
        return start + tile->second;
    }
    // The ids in the file are without `start`, just as Write puts them there. An absent "wall"
    // reads as "", which is what Number looks up for things that are no walls.
    void ReadBase(const fs::path& folder) {
        pugi::xml_document document;
        document.load_file((folder / (name + ".xml")).c_str());
        for (pugi::xml_node tile : document.child("tileset").children("tile")) {
            int id = tile.attribute("id").as_int();
            tiles[{tile.attribute("name").value(), tile.attribute("value").value(), tile.attribute("wall").value()}] =
                id;
            // New things go behind the highest old id, and gaps stay open: after 0, 1 and 7 comes
            // 8.
            next = std::max(next, id + 1);
        }
    }
    void Write(Results& results) const {
        // `tiles` is sorted by name, so it is turned around here to write the lines by id.
        std::map<int, std::string> lines;
        for (const auto& [tile, id] : tiles) {
            const auto& [property, value, wall] = tile;
            lines[id] = fmt::format(R"(<tile id="{}" name="{}" value="{}")", id, property, Escaped(value));
            if (!wall.empty()) lines[id] += fmt::format(R"( wall="{}")", wall);
            lines[id] += "/>\n";
        }
        std::string text = fmt::format("<tileset start=\"{}\" end=\"{}\">\n", start, end);
        for (const auto& [id, line] : lines) text += line;
        results.Write("Levels/" + name + ".xml", text + "</tileset>\n");
    }

private:
    std::string name;
    int start, end, next;
    std::map<std::tuple<std::string, std::string, std::string>, int> tiles;
};

// Dead land is numbered by its level, as in the table "_Data_Tiles_Dead Stuff".
struct TileSets {
    // The numbers below it belong to the levels of dead land, 1 to 99, so fogs and keys are
    // counted from here.
    static constexpr int firstMark = 100;
    std::deque<TileSet> all;
    // These point into `all`, which therefore has to be declared before them. A copy of this
    // struct would still point into the sets of the first one.
    TileSet &marks, &land, &objects;

    // Those that the game knows.
    TileSets()
        : all{{"Dead Stuff", 0, 999, firstMark}, {"Land", 1000, 9999}, {"Nature", 10000, 99999}},
          marks(all[0]),
          land(all[1]),
          objects(all[2]) {}
    // One for everything.
    TileSets(const std::string& name, int first)
        : all{{name, first, first + 9999}}, marks(all[0]), land(all[0]), objects(all[0]) {}

    struct Placed {
        std::string layer;
        int tile;
        int every2nd = tile;  // on the dark squares of a chessboard
    };
    // Only the first space divides, so a name may hold spaces itself. What isn't recognised falls
    // through to the error at the end.
    Placed Read(const std::string& thing) {
        size_t space = thing.find(' ');
        std::string kind = thing.substr(0, space), name = space == thing.npos ? "" : thing.substr(space + 1);
        if (kind == "camera" && name.empty()) return {"Camera", 0};
        if (name.empty()) throw std::runtime_error(fmt::format("\"{}\" needs a kind and a name", thing));
        if (size_t slash = name.find('/'); kind == "ground" && slash != name.npos)
            return {"Ground", land.Number("prefab", name.substr(0, slash)),
                    land.Number("prefab", name.substr(slash + 1))};
        if (kind == "ground") return {"Ground", land.Number("prefab", name)};
        if (kind == "leftwall") return {"LeftWall", land.Number("prefab", name, "Left")};
        if (kind == "rightwall") return {"RightWall", land.Number("prefab", name, "Right")};
        if (kind == "object") return {"Entities", objects.Number("prefab", name)};
        if (kind == "fog") return {"Fog", marks.Number("Fog", name)};
        if (kind == "key") return {"Keys", marks.Number("KeyObject", name)};
        // A level of dead land is its own tile number and makes no entry in a set. Where the name
        // is no number, atoi gives 0, which is refused.
        int level = std::atoi(name.c_str());
        if (kind == "dead" && level > 0 && level < firstMark) return {"Death", level};
        throw std::runtime_error(fmt::format("nothing is called \"{}\"", thing));
    }
};

// `part` tells how a line is read, and a heading changes it. Letters have no heading, so they can
// stand only before the first one.
class Level {
public:
    Level(const fs::path& file, TileSets& tiles) : tiles(tiles) {
        std::string part = "letters";
        for (const SourceLine& line : ReadLines(file)) {
            // For a line of blanks npos + 1 is 0, which leaves an empty text.
            std::string text = line.text.substr(0, line.text.find_last_not_of(" \t") + 1);
            try {
                if (text == "map" || text == "steps" || text == "objects" || text == "decorations") {
                    // Rows are only gathered while a map is read; they can be placed once their
                    // count is known, as y counts from the last row upwards.
                    CloseMap(part);
                    part = text;
                } else if (part == "letters")
                    ReadLetter(text);
                else if (part == "map" || part == "steps")
                    rows.push_back(text);
                else if (part == "objects")
                    ReadObject(text);
                else
                    ReadDecoration(text);
            } catch (const std::exception& error) {
                throw Wrong(file, line.number, error.what());
            }
        }
        // No heading follows the last part, so a map that ends the file is closed here.
        try {
            CloseMap(part);
            if (height == 0) throw std::runtime_error("there is no map");
        } catch (const std::exception& error) {
            throw std::runtime_error(file.string() + ": " + error.what());
        }
    }

    std::string Map() const {
        std::string text = fmt::format("<map width=\"{}\" height=\"{}\"{}>\n", width, height, camera);
        for (const auto& [name, cells] : layers) {
            text += fmt::format("<layer name=\"{}\"><data>\n", name);
            // The highest y is printed first, so the file shows the map the way up it was drawn. A
            // cell without a thing gets 0.
            for (int y = height - 1; y >= 0; --y) {
                for (int x = 0; x < width; ++x) {
                    auto tile = cells.find({x, y});
                    text += fmt::format("<tile gid=\"{}\"/>", tile == cells.end() ? 0 : tile->second);
                }
                text += '\n';
            }
            text += "</data></layer>\n";
        }
        return text + "</map>\n";
    }
    std::string Decorations() const { return "<Decorate>\n" + decorations + "</Decorate>\n"; }

private:
    void ReadLetter(const std::string& text) {
        size_t start = text.find_first_not_of(" \t", 1);
        // The second character has to be a blank, or `start` would be 1. The dot is taken, as it
        // stands for nothing.
        if (start < 2 || start == text.npos || text[0] == '.')
            throw std::runtime_error("a letter, a space and what it stands for");
        // A chain stays text until a map uses one of its steps, so that only those steps get tile
        // numbers.
        if (text.find('*') != text.npos) {
            chains[text[0]] = text.substr(start);
            return;
        }
        if (letters.contains(text[0])) throw std::runtime_error("this letter stands for something else already");
        std::stringstream things(text.substr(start));
        for (std::string thing; std::getline(things, thing, ',');)
            letters[text[0]].push_back(tiles.Read(thing.substr(thing.find_first_not_of(' '))));
    }

    // 0 0 is the lower left cell. The camera belongs to no layer: it becomes an attribute of the
    // map, and a later one replaces it.
    void Place(const TileSets::Placed& thing, int x, int y) {
        if (x < 0 || y < 0 || x >= width || y >= height)
            throw std::runtime_error(fmt::format("{} {} lies outside the map", x, y));
        if (thing.layer == "Camera") {
            camera = fmt::format(" camera=\"({},{},0)\"", x, y);
            return;
        }
        // emplace refuses a cell that is taken, so a map laid over another can add to a layer but
        // not replace what lies there. Of two that take turns, the first gets the cells with an
        // even sum, such as 0 0 and 1 1.
        if (!layers[thing.layer].emplace(std::pair(x, y), (x + y) % 2 ? thing.every2nd : thing.tile).second)
            throw std::runtime_error(fmt::format("two things of the layer {} lie on {} {}", thing.layer, x, y));
    }

    // In "steps" each cell takes two characters, a chain and its step.
    void CloseMap(const std::string& part) {
        // Without this, the end of the other parts would set the height to 0.
        if (part != "map" && part != "steps") return;
        size_t cell = part == "steps" ? 2 : 1;
        int rowsBefore = std::exchange(height, int(rows.size())), lengthBefore = width;
        // The widest row counts, and shorter ones end in empty cells. It rounds up because
        // trailing blanks were cut: a row of steps with 3 characters still has 2 cells.
        for (const std::string& row : rows) width = std::max(width, int((row.size() + cell - 1) / cell));
        // A later map needs exactly as many rows as the first. It may be narrower, since `width`
        // never shrinks, but not wider.
        if (rowsBefore && (height != rowsBefore || width != lengthBefore))
            throw std::runtime_error(
                fmt::format("a map of {} by {} is laid over one of {} by {}", width, height, lengthBefore, rowsBefore));
        // The first row is the top one: of two rows, row 0 goes to y 1.
        for (int row = 0; row < height; ++row)
            for (int x = 0; x * cell < rows[row].size(); ++x)
                for (const TileSets::Placed& thing : Things(rows[row].substr(x * cell, cell)))
                    Place(thing, x, height - 1 - row);
        rows.clear();
    }
    const std::vector<TileSets::Placed>& Things(const std::string& cell) {
        static const std::vector<TileSets::Placed> nothing;
        if (cell.find_first_not_of(". ") == cell.npos) return nothing;
        // Cutting blanks and dots from the end lets a plain letter stand in a map of steps too: "g
        // " is read as "g".
        std::string letter = cell.substr(0, cell.find_last_not_of(". ") + 1);
        if (letter.size() == 2 && chains.contains(letter[0]) && !steps.contains(letter)) {
            // With the chain "object Tree_*", the cell "T1" becomes "object Tree_1". The chain is
            // copied, as its star is needed for the next step, and the outcome is kept in `steps`,
            // so each step is read once.
            std::string thing = chains[letter[0]];
            steps[letter].push_back(tiles.Read(thing.replace(thing.find('*'), 1, 1, letter[1])));
        }
        if (letter.size() == 2 && steps.contains(letter)) return steps[letter];
        if (letter.size() == 1 && letters.contains(letter[0])) return letters[letter[0]];
        throw std::runtime_error(fmt::format("nobody tells what \"{}\" stands for", letter));
    }

    void ReadObject(const std::string& text) {
        // The line is taken apart from its end, so the name may hold spaces. "Castle_1 3 0" gives
        // "Castle_1", 3 and 0; atoi skips the blank that it starts on.
        size_t second = text.rfind(' '), first = text.rfind(' ', second - 1);
        if (first == text.npos) throw std::runtime_error("an object, then the two numbers of its cell");
        Place(tiles.Read("object " + text.substr(0, first)), std::atoi(text.c_str() + first),
              std::atoi(text.c_str() + second));
    }

    void ReadDecoration(const std::string& text) {
        std::stringstream words(text);
        // Reading past the end of the line leaves a string as it is, so these defaults stand where
        // angles or scale are left out.
        std::string name, place, angles = "0,0,0", scale = "1,1,1";
        words >> name >> place >> angles >> scale;
        if (std::count(place.begin(), place.end(), ',') != 2)
            throw std::runtime_error("a decoration, then its place as three numbers");
        decorations += fmt::format("<data PrefabName=\"{}\" Postion=\"({})\" Rotation=\"({})\" Scale=\"({})\"/>\n",
                                   Escaped(name), place, angles, scale);
    }

    TileSets& tiles;
    // Both are 0 until the first map is closed; an object that comes earlier therefore lies
    // outside.
    int width = 0, height = 0;
    std::map<char, std::vector<TileSets::Placed>> letters;
    std::map<char, std::string> chains;
    std::map<std::string, std::vector<TileSets::Placed>> steps;
    // The rows of the map being read, top one first; CloseMap empties them.
    std::vector<std::string> rows;
    // By the layer's name, then by x and y: the tile's number.
    std::map<std::string, std::map<std::pair<int, int>, int>> layers;
    std::string decorations, camera;  // the latter: where the view begins
};

}  // namespace

void BakeLevels(const fs::path& source, const BakeOptions& options, Results& results) {
    bool hasOwn = !options.tileSet.empty();
    TileSets tiles = hasOwn ? TileSets(options.tileSet, options.firstTile) : TileSets();
    // Each set reads the base's file of its own name, so its old numbers stay and new things
    // follow them.
    if (!options.base.empty())
        for (TileSet& set : tiles.all) set.ReadBase(options.base / "texts/Levels");
    for (const fs::path& file : FilesBelow(source, ".txt")) {
        Level level(file, tiles);
        std::string name = "Levels/" + file.stem().string();
        results.Write(name + ".xml", level.Map());
        results.Write(name + "_Decorate.xml", level.Decorations());
    }
    for (const TileSet& set : tiles.all) set.Write(results);
    // The game asks for these too. Nothing lies in them, unless a group of its own fills one: that stays below what is
    // laid over.
    if (!hasOwn && options.base.empty())
        for (const char* name : {"Loot", "Eggs", "Structures", "NormalActivity_1", "NormalActivity_2", "NormalFish"})
            TileSet(name, 0, -1).Write(results);
}
