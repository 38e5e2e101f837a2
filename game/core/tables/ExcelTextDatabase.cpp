/*
 * Parses table texts into rows of cells that share one set of captions. The constructors hand a
 * text to Read, which takes the header and then row after row through Lines, a cursor that moves
 * only forward. The first header that is read whole fixes columns and cellCaptions; ReadCells
 * depends on them, so ReadHeader must run before it. Malformed input throws, and Read logs the
 * exception with the latest line while finished rows stay in Rows. ReadTables builds such a
 * database and passes its rows to a callback.
 */
#include "game/core/tables/ExcelTextDatabase.h"

#include "engine/text/Text.h"
#include "game/core/tables/TextResource.h"

// The lines of a table text, without their ends.
class ExcelTextDatabase::Lines {
public:
    // Keeps views and copies nothing, so the text must outlive this object and all lines taken
    // from it.
    explicit Lines(std::string_view text) : rest(text) {}

    std::string_view Next() {
        if (rest.empty()) throw std::runtime_error("the table ends in the middle");
        size_t end = rest.find('\n');
        latest = rest.substr(0, end);
        // Without a final line end, find gives npos, and npos + 1 would wrap to 0 and leave the
        // cursor where it is; so the whole rest is taken instead.
        rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
        return latest = WithoutReturn(latest);
    }
    // Several lines as one text, which keeps the ends between them.
    std::string_view Next(int count) {
        // With a count of 0 the loop wouldn't run, and latest would still be the tag line, which
        // lies before start, so the length below would be wrong.
        if (count < 1) throw std::runtime_error("a cell of no lines");
        const char* start = rest.data();
        for (int i = 0; i < count; ++i) Next();
        // The view runs from the first line's start to the last line's end: "ab\r\ncd\r\n" read as
        // two lines gives the 6 characters "ab\r\ncd".
        return {start, size_t(latest.data() + latest.size() - start)};
    }
    // Trimmed first, so that blank lines after the last row aren't taken for another row.
    bool AtEnd() const { return Text::Trim(rest).empty(); }
    std::string_view Latest() const { return latest; }

private:
    static std::string_view WithoutReturn(std::string_view line) {
        if (line.ends_with('\r')) line.remove_suffix(1);
        return line;
    }
    std::string_view rest, latest;
};

namespace {

constexpr std::string_view K_TOKEN_NUM_COLUMNS = "Num Columns: ";
constexpr std::string_view K_TOKEN_ROW_NUMBER = "ROW:";
constexpr std::string_view K_TOKEN_DATA_MULTILINE = "m:";
constexpr std::string_view K_TOKEN_EMPTY_CELL_COUNT = "e:";

// Makes an unreadable count an exception, which ends the current file in Read.
int ReadCount(std::string_view text) {
    std::optional<int> count = Numbers::ParseInt(text);
    if (!count) throw std::runtime_error(fmt::format("\"{}\" is no count", text));
    return *count;
}

}  // namespace

ExcelTextDatabase::ExcelTextDatabase(const std::vector<std::string>& names) {
    if (names.empty())
        Log::Error(
            "Trying to load ExcelTextDatabase from a null or empty set of strings. No resource names were passed in to "
            "load!");
    // Rows of later files follow those of earlier ones. Each text may go after its pass, since
    // captions and cells hold copies.
    for (const std::string& name : names)
        if (std::optional<std::string> text = LoadTextResource(name, "game_data/")) Read(*text, name);
}

ExcelTextDatabase::ExcelTextDatabase(std::string_view text, std::string name) { Read(text, name); }

const std::vector<std::string>& ExcelTextDatabase::Headers() const {
    // Gives callers a reference that stays valid even when no header could be read.
    static const std::vector<std::string> none;
    return columns ? columns->captions : none;
}

void ExcelTextDatabase::Read(std::string_view text, const std::string& name) {
    Lines lines(text);
    try {
        ReadHeader(lines, name);
        // One copy of the name serves all rows of this file.
        auto resourceName = std::make_shared<const std::string>(name);
        while (!lines.AtEnd()) {
            if (std::string_view start = lines.Next(); !start.starts_with(K_TOKEN_ROW_NUMBER))
                throw std::runtime_error("Was expecting a ROW: token when parsing " + name +
                                         " but instead got: " + std::string(start));
            // Joins Rows only once its cells are complete, so a file that breaks off inside a row
            // adds no partial row.
            ExcelRow row;
            row.columns = columns;
            row.resourceName = resourceName;
            ReadCells(lines, row.cells);
            Rows.push_back(std::move(row));
        }
    } catch (const std::exception& error) {
        Log::Error("Error trying to load Excel-Text Data file: \n{}\nMost recent line: {}\n{}", name, lines.Latest(),
                   error.what());
        if (DEBUG::AllowCrashIntoDataLoading) throw;
    }
}

// The first file tells the columns, and the others must have the same.
void ExcelTextDatabase::ReadHeader(Lines& lines, const std::string& name) {
    std::string_view first = lines.Next();
    if (first.size() < K_TOKEN_NUM_COLUMNS.size()) throw std::runtime_error("the number of columns is missing");
    // The prefix is cut off by its length: "Num Columns: 3" loses 13 characters and leaves "3".
    int count = ReadCount(first.substr(K_TOKEN_NUM_COLUMNS.size()));
    if (!columns) {
        // Filled apart and assigned to columns only when complete. If the text ends among the
        // captions, columns stays null and the next file can still supply the header.
        auto made = std::make_shared<ExcelRow::Columns>();
        for (int i = 0; i < count; ++i) {
            made->captions.emplace_back(lines.Next());
            // The place is also the index into a row's cells, so captions, places and cells must
            // keep the same order.
            made->places.Add(made->captions.back(), i);
        }
        columns = made;
        for (const std::string& caption : columns->captions) cellCaptions.push_back(ExcelCell::Caption(caption));
        return;
    }
    constexpr auto inconsistent =
        "Trying append ExcelTextDB resource {} into the main ExcelTextDB, and found headers that were inconsistent. "
        "Headers need to be identical. Expected header{}:\n {} \n...but found header:\n {}";
    const std::vector<std::string>& captions = columns->captions;
    if (count != int(captions.size())) DebugTool::Log(inconsistent, name, " count of", captions.size(), count);
    for (const std::string& caption : captions)
        if (std::string_view found = lines.Next(); found != caption)
            DebugTool::LogError(inconsistent, name, "", caption, found);
}

// On return the row has exactly one cell per column, which lets ExcelRow use a column's place as
// an index unchecked. With four columns, "d:7", "e:2" and "m:2" with its two lines give 1 + 2 + 1
// cells.
void ExcelTextDatabase::ReadCells(Lines& lines, std::vector<ExcelCell>& cells) const {
    static const ExcelCell emptyCell;  // to make one looks for its caption
    const size_t width = cellCaptions.size();
    cells.reserve(width);
    while (cells.size() < width) {
        std::string_view line = lines.Next();
        if (line.size() < 2) throw std::runtime_error("a cell without a tag");
        std::string_view tag = line.substr(0, 2), data = line.substr(2);
        if (tag == K_TOKEN_EMPTY_CELL_COUNT) {
            int empty = ReadCount(data);
            // Tested before filling: with 4 of 5 cells read, "e:2" throws because only 1 is left.
            if (empty > int(width - cells.size())) throw std::runtime_error("more cells than columns");
            for (int i = 0; i < empty; ++i) cells.push_back(emptyCell);
            continue;
        }
        // Here the data after the tag is a line count, and the cell's text comes from the lines
        // that follow. Tags other than "e:" and "m:" leave the rest of the line as the text.
        if (tag == K_TOKEN_DATA_MULTILINE) data = lines.Next(ReadCount(data));
        cells.emplace_back(data, cellCaptions[cells.size()]);
    }
}

UberDictionary<std::string, ExcelCell> ExcelTextDatabase::GetTwoColumnDictionary(std::string_view column1,
                                                                                 std::string_view column2) const {
    UberDictionary<std::string, ExcelCell> dictionary("columnDictionary",
                                                      "ExcelTextDatabase::GetTwoColumnDictionary()");
    // Rows with both cells empty are passed over silently. For a repeated name, Add either throws
    // or, under DEBUG::CheckForMissingOrDupedKeys, reports it and keeps the first value.
    for (const ExcelRow& row : Rows) {
        const ExcelCell &name = row[column1], &value = row[column2];
        if (name.HasValue() && value.HasValue())
            dictionary.Add(name, value);
        else if (name.HasValue())
            DebugTool::LogError("Herpaderp loading Global Variable [{}]. The value cell in the data sheet is empty!",
                                name.String());
        else if (value.HasValue())
            DebugTool::LogError("Herpaderp loading Global Variable. Variable name is empty, but value is set to [{}]!",
                                value.String());
    }
    return dictionary;
}

const ExcelCell& ExcelRow::operator[](std::string_view columnHeader) const {
    if (!HasColumn(columnHeader))
        DebugTool::LogError("Trying to access cell data for a column [{}] that wasn't in the sheet: {}", columnHeader,
                            *resourceName);
    return Optional(columnHeader);
}
const ExcelCell& ExcelRow::Optional(std::string_view columnHeader) const {
    // Shared by all rows, so the returned reference stays valid; a found cell lives only as long
    // as its row.
    static const ExcelCell missing;
    const int* place = columns->places.Find(columnHeader);
    return place ? cells[*place] : missing;
}

std::string ExcelRow::ToString() const {
    size_t filled = std::count_if(cells.begin(), cells.end(), [](const ExcelCell& cell) { return cell.HasValue(); });
    std::string text = fmt::format("({} of {} filled)", filled, cells.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        std::string caption = Text::ToUpper(columns->captions[i]);
        text += fmt::format("[{}: {}]", caption, cells[i].String());
    }
    return text;
}

void ReadTables(const std::vector<std::string>& tables, std::string_view keyColumn,
                const std::function<void(const ExcelRow&)>& read) {
    // Binding to the data member Rows keeps the whole temporary database alive until the loop
    // ends. It is gone afterwards, so the callback must copy what it wants to keep.
    for (const ExcelRow& row : ExcelTextDatabase(tables).Rows) {
        if (!row[keyColumn].HasValue()) continue;
        // Inside the loop, so that an exception costs one row. What the callback changed before
        // throwing stays changed.
        try {
            read(row);
        } catch (const std::exception& error) {
            Log::Error("{}, {} {}: {}", row.ResourceName(), keyColumn, row[keyColumn].String(), error.what());
        }
    }
}
