/*
 * Bakes tab-separated sources into what the game reads: a file for each table, and one with all
 * texts. For a table, Cells splits the lines, a Table gathers the rows of all files of one name,
 * Settle and CheckTrack go over it, and InGameFormat writes it. Rows refer to columns by number,
 * so captions are only appended once there are rows. ReadBaked sets the captions afresh, which is
 * why changes to a table of the base come before all other files. Texts need no Table: their lines
 * are joined to one string as they are read.
 */
#include "tools/bake/Tables.h"

#include "engine/text/Text.h"
#include "tools/bake/Content.h"
#include "tools/bake/Files.h"
#include "tools/bake/Series.h"

namespace fs = std::filesystem;

namespace {

// Splits at each tab and turns the two characters \n into a real line break. There is at least one
// cell, even for an empty line, and a tab at the end adds an empty one. A backslash before
// anything else stays as it is.
std::vector<std::string> Cells(const std::string& line) {
    std::vector<std::string> cells(1);
    for (size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '\t')
            cells.emplace_back();
        else if (line.compare(i, 2, "\\n") == 0)
            cells.back() += '\n', ++i;
        else
            cells.back() += line[i];
    }
    return cells;
}

// A cell that is missing in a row is an empty one. Asking for it with row[column] would create it,
// and InGameFormat would then write "d:" instead of counting it in an "e:", so ask contains or
// find first.
struct Table {
    std::vector<std::string> captions;
    std::vector<std::map<size_t, std::string>> rows;  // the filled cells by column

    size_t Column(const std::string& caption);  // a new one when there is none yet
    void Read(const fs::path& file) { Read(file, ReadLines(file)); }
    void Read(const fs::path& file, const std::vector<SourceLine>& lines);
    void ReadBaked(const fs::path& file);
    void Change(const Table& changes);
    void Settle(const std::string& name, const BakeOptions& options);
    void CheckTrack(const std::string& name, size_t marks);
    std::string InGameFormat() const;
};

// New captions go to the end, so that the column numbers already used in rows stay right. Where a
// table must not gain a column, search captions instead, as CheckTrack does.
size_t Table::Column(const std::string& caption) {
    auto found = std::find(captions.begin(), captions.end(), caption);
    if (found == captions.end()) found = captions.insert(found, caption);
    return size_t(found - captions.begin());
}

void Table::Read(const fs::path& file, const std::vector<SourceLine>& lines) {
    // Leads from the place of a cell in this file to its column in the table: if the table has A,
    // B, C and the file has C, A, this becomes 2, 0. While it is empty, the line at hand is the
    // one with the captions. As Cells gives at least one cell and an empty caption throws, it is
    // filled after that line.
    std::vector<size_t> columns;  // of this file's cells
    for (const SourceLine& line : lines) {
        std::vector<std::string> cells = Cells(line.text);
        if (columns.empty()) {
            std::set<std::string> own;
            for (const std::string& caption : cells) {
                // Two equal captions would lead to one column, where the second cell would replace
                // the first.
                if (caption.empty() || !own.insert(caption).second)
                    throw Wrong(file, line.number,
                                fmt::format("the caption \"{}\" is empty or stands there twice", caption));
                columns.push_back(Column(caption));
            }
            continue;
        }
        // Fewer cells than columns are fine: the rest of the row stays empty.
        if (cells.size() > columns.size())
            throw Wrong(file, line.number, fmt::format("{} cells for {} columns", cells.size(), columns.size()));
        auto& row = rows.emplace_back();
        for (size_t i = 0; i < cells.size(); ++i)
            if (!cells[i].empty()) row[columns[i]] = std::move(cells[i]);
    }
}

// What InGameFormat wrote.
void Table::ReadBaked(const fs::path& file) {
    std::vector<std::string> lines = Text::Split(ReadWhole(file), "\r\n");
    // The number behind the first colon of a line: 2 for "e:2", and 14 for "Num Columns: 14", as
    // atoi skips the blank.
    auto number = [&](size_t line) { return size_t(std::atoi(lines[line].c_str() + lines[line].find(':') + 1)); };
    size_t count = number(0);
    captions.assign(lines.begin() + 1, lines.begin() + 1 + long(count));
    // Starts behind the count and the captions. The last piece is left out, since InGameFormat
    // ends the last line with a line break, too, and nothing follows it.
    for (size_t at = count + 1, column = 0; at + 1 < lines.size(); ++at) {
        const std::string& line = lines[at];
        if (line.starts_with("ROW:"))
            rows.emplace_back(), column = 0;
        else if (line.starts_with("e:"))
            column += number(at);
        else if (line.starts_with("m:")) {
            size_t length = number(at);
            rows.back()[column++] =
                Text::Join({lines.begin() + long(at) + 1, lines.begin() + long(at + length) + 1}, "\n");
            at += length;
        } else
            rows.back()[column++] = line.substr(2);
    }
}

// The first column of the changes finds the row and is itself left as it is. In the others an
// empty cell counts as well: it clears what the base has there. A change without its first cell
// throws, and so does a name that no row has, or more than one.
void Table::Change(const Table& changes) {
    for (const auto& change : changes.rows) {
        const std::string& name = change.at(0);
        size_t key = Column(changes.captions[0]);
        auto isMeant = [&](auto& row) { return row.contains(key) && row[key] == name; };
        if (std::count_if(rows.begin(), rows.end(), isMeant) != 1)
            throw std::runtime_error(fmt::format("changes: {} isn't the name of one row", name));
        auto& row = *std::find_if(rows.begin(), rows.end(), isMeant);
        for (size_t i = 1; i < changes.captions.size(); ++i) {
            size_t column = Column(changes.captions[i]);
            row.erase(column);
            if (auto cell = change.find(i); cell != change.end()) row[column] = cell->second;
        }
    }
}

// Where the table called `name` tells to which island or event a row belongs, each without a word gets that of this
// one.
void Table::Settle(const std::string& name, const BakeOptions& options) {
    static const std::map<std::string, std::vector<std::pair<const char*, const char*>>> columns{
        {"_Data_AcivityLVDrawn Definition", {{"ID", "Activity_{}_"}}},
        {"_Data_Level_Activity_Reward", {{"LevelID", "Level_Activity_{}"}}},
        {"_Data_FloatingSeeds", {{"Level ID", "Level_Activity_{}"}}},
        {"_Data_Levels", {{"Level ID", "Level_Activity_{}"}, {"ActivityLevelD", "{}"}}},
        {"_Data_LimitedBuild_Info", {{"EventName", "MainActivity_{}"}}},
        {"_Data_LimitedEvent_Info", {{"EventName", "MainActivity_{}"}}},
        {"_Data_MainActivity_Menu", {{"MainActivityName", "MainActivity_{}"}, {"MainActivityID", "{}"}}},
        {"_Data_Mission_Activity", {{"LevelName", "Level_Activity_{}"}}},
        {"_Data_Mission_Activity_Reward", {{"LevelName", "Level_Activity_{}"}}},
        {"_Data_NormalIsland Acivity Data", {{"IsLandName", "Level_Activity_{}"}}},
        {"_Data_NormalShop_Special", {{"ActivityName", "Level_Activity_{}"}}},
        {"_Data_Object Definitions", {{"LevelName", "Level_Activity_{}"}}},
        {"_Data_ProgressIsland Activity Data", {{"IsLandName", "Level_Activity_{}"}}},
        {"_Data_WaterDrop_Info", {{"EventName", "MainActivity_{}"}}},
    };
    auto found = columns.find(name);
    if (found == columns.end()) return;
    for (auto [caption, text] : found->second) {
        // With island 12 and event 0, "Level_Activity_{}" becomes "Level_Activity_12"; with island
        // 0 and event 12, the replacement below makes it "MainActivity_12".
        std::string whole = fmt::format(fmt::runtime(text), options.island + options.event);
        constexpr std::string_view island = "Level_Activity_";
        if (options.event && whole.starts_with(island)) whole.replace(0, island.size(), "MainActivity_");
        size_t column = Column(caption);
        // A text that ends in _ goes before whatever the cell has: "3" becomes "Activity_12_3".
        // The others fill only empty cells, so a row may still name something else. Settle must
        // run only once for a table, or the prefix would stand there twice.
        for (auto& row : rows)
            if (std::string& cell = row[column]; whole.ends_with('_'))
                cell = whole + cell;  // a name, to be told from those of other islands
            else if (cell.empty())
                cell = whole;
    }
}

// A level or a box that takes nothing would never let the game go on, and marks are kept for so many levels.
void Table::CheckTrack(const std::string& name, size_t marks) {
    // Looks into captions first, since Column would add the missing one and then every row would
    // fail. Text that isn't a number is 0 to atoi, so it fails, too.
    for (const char* caption : {"Level Exp", "NeedEnergy"}) {
        if (std::ranges::find(captions, caption) == captions.end()) continue;
        size_t column = Column(caption);
        for (const auto& row : rows)
            if (auto cell = row.find(column); cell == row.end() || std::atoi(cell->second.c_str()) < 1)
                throw std::runtime_error(fmt::format("{}: each row needs a {} above 0", name, caption));
    }
    // After the last one any of the last eleven follows.
    if (name == "_Data_MainActivity_Jigsaw" && rows.size() < 11)
        throw std::runtime_error(name + ": a puzzle needs 11 rows or more");
    std::map<std::string, size_t> stages;
    if (std::ranges::find(captions, "Level Exp") == captions.end()) return;
    // Without a column Stage this is captions.size(), a column that no row contains, so all rows
    // count as one track under the empty name.
    auto stage = size_t(std::ranges::find(captions, "Stage") - captions.begin());
    for (auto& row : rows)
        if (++stages[row.contains(stage) ? row[stage] : ""] > marks)
            throw std::runtime_error(fmt::format("{}: a track has {} levels at most", name, marks));
}

// A line for each cell, "d:" and its text; "e:2" for two empty ones; "m:2" before the two lines of one cell.
std::string Table::InGameFormat() const {
    std::string text = fmt::format("Num Columns: {}\r\n", captions.size());
    for (const std::string& caption : captions) text += caption + "\r\n";
    for (size_t number = 0; number < rows.size(); ++number) {
        text += fmt::format("ROW:{}\r\n", number + 1);
        // The first column not written yet. With five columns and cells in 0 and 3, a row gives
        // "d:", "e:2", "d:" and "e:1". This needs the cells in rising order, which the map keeps.
        size_t next = 0;
        auto skipTo = [&](size_t column) {
            if (column > next) text += fmt::format("e:{}\r\n", column - next);
            next = column + 1;
        };
        for (const auto& [column, cell] : rows[number]) {
            skipTo(column);
            auto breaks = std::count(cell.begin(), cell.end(), '\n');
            text += breaks ? fmt::format("m:{}\r\n", breaks + 1) : "d:";
            for (char each : cell) text += each == '\n' ? "\r\n" : std::string(1, each);
            text += "\r\n";
        }
        // The empty cells behind the last filled one are counted, too, so that each row covers all
        // columns.
        skipTo(captions.size());
    }
    return text;
}

// Each line of a ship's cargo is a point of its stage; with fewer or more no further ship would come.
void CheckShips(std::map<std::string, Table>& tables) {
    if (!tables.contains("_Data_MainActivity_ShipTycoon")) return;
    // Gives one text for each row, empty where the cell is, so that the same index in two columns
    // means the same row.
    auto column = [](Table& table, const char* caption) {
        const size_t number = table.Column(caption);
        std::vector<std::string> cells;
        for (auto& row : table.rows) cells.push_back(row.contains(number) ? row[number] : "");
        return cells;
    };
    // The first row of the event's table names the table that holds its levels; at(0) throws if
    // there is no row. The reference stays valid while tables gains others, as std::map doesn't
    // move its elements.
    Table& levels = tables[column(tables["_Data_LimitedEvent_Info"], "LoadDataName").at(0)];
    const std::vector<std::string> stages = column(levels, "Stage"), points = column(levels, "Level Exp");
    // The rows of ships belong to the stages 100, 101 and so on, in their order. A cargo with two
    // commas has three lines, so the Level Exp of all rows of its stage must add up to 3.
    int stage = 100;
    for (const std::string& cargo : column(tables["_Data_MainActivity_ShipTycoon"], "NeedMaterialCount")) {
        int lines = int(std::ranges::count(cargo, ',')) + 1, needs = 0;
        for (size_t i = 0; i < stages.size(); ++i)
            if (std::atoi(stages[i].c_str()) == stage) needs += std::atoi(points[i].c_str());
        if (needs != lines)
            throw std::runtime_error(
                fmt::format("stage {} needs {} points, its ship has {} lines", stage, needs, lines));
        ++stage;
    }
}

}  // namespace

void BakeTables(const fs::path& source, const BakeOptions& options, Results& results) {
    std::map<std::string, Table> tables;
    std::vector<fs::path> files = FilesBelow(source, ".tsv");
    constexpr std::string_view changes = ".changes.tsv";
    auto isChange = [&](const fs::path& file) { return file.string().ends_with(changes); };
    // What others add comes behind the rows of the base.
    std::ranges::stable_partition(files, isChange);
    for (const fs::path& file : files) {
        std::string name = fs::relative(file, source).begin()->string();
        // The name ends at the first dot, so A.tsv, A.changes.tsv and a folder A all lead to the
        // table A.
        Table& table = tables[name.substr(0, name.find('.'))];
        if (!isChange(file)) {
            table.Read(file);
            continue;
        }
        Table changed;
        changed.Read(file);
        // This replaces the captions, so it must come before rows are read from other files; the
        // partition above sees to that.
        table.ReadBaked(options.base / "texts/game_data" / (name.substr(0, name.size() - changes.size()) + ".txt"));
        table.Change(changed);
    }
    for (const SeriesFile& file : ReadSeries(source.parent_path(), "tables"))
        tables[file.name.begin()->stem().string()].Read(file.name, file.lines);
    for (auto& [name, table] : tables) {
        if (options.island || options.event) table.Settle(name, options);
        // The game's columns are added only after this check, so a Level Exp or NeedEnergy that
        // just the game's table has isn't asked of these rows.
        table.CheckTrack(name, options.event ? 32 : 64);
        fs::path known = options.game / "texts/game_data" / (name + ".txt");
        if (options.game.empty() || !fs::exists(known)) continue;
        Table whole;
        whole.ReadBaked(known);
        // Only the captions matter here; the game's rows go away with whole. Columns that this
        // table lacks come behind its own and stay empty.
        for (const std::string& caption : whole.captions) table.Column(caption);
    }
    // Needs all tables to be read, and runs before the first Write, so that no table is written if
    // a check throws.
    CheckShips(tables);
    for (const auto& [name, table] : tables) results.Write("game_data/" + name + ".txt", table.InGameFormat());
}

// The folders of translations, in the order of the game's table.
static constexpr std::string_view translated[]{
    "TraditionalChinese", "German", "French", "Korean", "Japanese", "Portuguese", "Turkish", "Spanish", "Italian",
    "Indonesian",         "Russian"};

// Leaves out each folder that is named like a language: German/Board.tsv becomes Board.tsv, while
// Board.tsv stays. BakeTexts tells translations from originals by whether the path changed.
fs::path OriginalOf(const fs::path& text) {
    fs::path original;
    for (const fs::path& part : text)
        if (std::ranges::find(translated, part.string()) == std::end(translated)) original /= part;
    return original;
}

void BakeTexts(const fs::path& source, const fs::path& base, Results& results) {
    constexpr const char* name = "_Data_Lumo.txt";
    // The lines of the base are kept as they are, and the new ones follow. known starts empty
    // nevertheless, so a term of the base may be given again, but not one that stands twice in
    // this source.
    std::string text = base.empty() ? "" : ReadWhole(base / "texts" / name);
    std::map<std::string, std::string> known;
    auto readCells = [](const fs::path& file, const SourceLine& line, size_t count, const char* what) {
        std::vector<std::string> cells = Cells(line.text);
        if (cells.size() != count) throw Wrong(file, line.number, what);
        return cells;
    };
    for (const fs::path& file : FilesBelow(source, ".tsv")) {
        fs::path part = fs::relative(file, source);
        if (OriginalOf(part) != part) continue;
        // By language, then by term. If a translation has a term twice, its last text counts. A
        // term without a translation gives an empty cell below, so that each new line has its 14
        // cells.
        std::map<std::string_view, std::map<std::string, std::string>> translations;
        for (std::string_view language : translated)
            if (fs::path own = source / language / part; fs::exists(own))
                for (const SourceLine& line : ReadLines(own)) {
                    auto cells = readCells(own, line, 2, "a translation has its term and its text");
                    translations[language][cells[0]] = cells[1];
                }
        for (const SourceLine& line : ReadLines(file)) {
            auto cells = readCells(file, line, 3, "a text has its term, English and Chinese");
            std::string here = fmt::format("{}:{}", file.string(), line.number);
            if (auto [before, isNew] = known.emplace(cells[0], here); !isNew)
                throw Wrong(file, line.number, fmt::format("{} stands in {} already", cells[0], before->second));
            // Cells has made real line breaks of \n, and they are written as such, so only \r\n
            // ends a line of this table.
            text += fmt::format("{}\t{}\t{}", cells[0], cells[1], cells[2]);
            for (std::string_view language : translated) text += "\t" + translations[language][cells[0]];
            text += "\r\n";
        }
    }
    results.Write(name, text);
}
