/*
 * Turns the text of one table cell into numbers, flags, lists, ranges and positions. Most readers
 * pass a small parser to Convert, which handles the empty cell and catches what the parser throws,
 * so a bad cell is logged and gives a fallback instead of stopping the table. The parsers
 * therefore report trouble by throwing. Some readers first turn semicolons into commas in the cell
 * itself, which later readers of the same cell will see.
 */
#include "game/core/tables/ExcelCell.h"

#include "engine/text/Text.h"
#include "game/core/DebugTool.h"

// Gives one shared copy of each caption, so equal texts yield the same pointer. A std::set doesn't
// move its elements and nothing is erased here, so the pointer stays valid while the program runs.
const std::string* ExcelCell::Caption(std::string_view text) {
    static std::set<std::string, std::less<>> captions;
    // std::less<> lets the set be searched with a string_view, without making a string for
    // captions already known.
    auto found = captions.find(text);
    return &*(found == captions.end() ? captions.emplace(text).first : found);
}

template <class Number>
static Number Need(std::optional<Number> number, std::string_view text) {
    // Turns a missing number into an exception, whose text Convert puts into the log.
    if (!number) throw std::invalid_argument(fmt::format("\"{}\" is no number of that kind", text));
    return *number;
}
static int ParseInt(std::string_view text) { return Need(Numbers::ParseInt(text), text); }
static float ParseFloat(std::string_view text) { return Need(Numbers::ParseFloat(text), text); }

// Reads the cell, or reports why it can't be read and gives the failure value. The message takes the cell's text, the
// column's caption and the reason.
template <class Value, class Read>
static Value Convert(const ExcelCell& cell, const char* message, const Value& failure, Read&& read) {
    // An empty cell is normal and gives the fallback without a log entry.
    if (!cell.HasValue()) return failure;
    try {
        return read(cell.String());
    } catch (const std::exception& error) {
        // The message is a parameter, so its format can't be checked at compile time, hence
        // fmt::runtime. The finished text is passed as an argument to "{}", so that braces from
        // the cell aren't taken for placeholders.
        DebugTool::LogError("{}", fmt::format(fmt::runtime(message), cell.String(), cell.ColumnHeader(), error.what()));
        return failure;
    }
}

std::string ExcelCell::StringNoSpaces() const {
    std::string text = cellData;
    // Removes the space character everywhere, also inside the text; tabs and line breaks stay.
    std::erase(text, ' ');
    return text;
}

int ExcelCell::Int32() const {
    constexpr auto message =
        "Error in ExcelCell::Int32(). Trying to convert:\n\n {0} \n\n...to an Int32 under row {1}, e.Message:{2}";
    // 0 stands for an empty and for an unreadable cell alike; the log entry alone tells them
    // apart.
    return Convert(*this, message, 0, ParseInt);
}

float ExcelCell::Float() const {
    constexpr auto message =
        "Error in ExcelCell::Float(). Trying to convert:\n\n {0} \n\n...to an float under row {1}, e.Message:{2}";
    return Convert(*this, message, 0.0f, ParseFloat);
}

bool ExcelCell::Bool() const {
    std::string text = Text::ToLower(cellData);
    // Any other text, such as "yes" or an empty cell, is false and isn't logged.
    return text == "x" || text == "true" || text == "t" || text == "1";
}

std::vector<std::string> ExcelCell::StringArray() const {
    std::vector<std::string> items;
    if (!HasValue()) return items;
    // Each item is trimmed: "a, b" gives "a" and "b".
    for (const std::string& item : Text::Split(cellData, ",")) items.emplace_back(Text::Trim(item));
    return items;
}

std::vector<int> ExcelCell::IntArray() const {
    // Allows both separators: "1;2,3" gives 1, 2, 3. The cell keeps the commas, so MatrixList,
    // which splits at semicolons, would find no separate lists in it afterwards.
    std::replace(cellData.begin(), cellData.end(), ';', ',');
    constexpr auto message =
        "Error in ExcelCell::IntList(). Trying to convert:\n\n {0} \n\n...to a Int List under row {1}, e.Message:{2}";
    return Convert(*this, message, std::vector<int>{}, [](const std::string& text) {
        std::vector<int> items;
        // One bad item throws out of the loop, so the caller gets an empty list and not the items
        // before it.
        for (const std::string& item : Text::Split(text, ",")) items.push_back(ParseInt(item));
        return items;
    });
}

std::vector<float> ExcelCell::FloatArray() const {
    // Changes the cell as IntArray does, and an error message shows the text with commas.
    std::replace(cellData.begin(), cellData.end(), ';', ',');
    constexpr auto message =
        "Error in ExcelCell::FloatList(). Trying to convert:\n\n {0} \n\n...to a Float List under row {1}, "
        "e.Message:{2}";
    return Convert(*this, message, std::vector<float>{}, [](const std::string& text) {
        std::vector<float> items;
        for (const std::string& item : Text::Split(text, ",")) items.push_back(ParseFloat(item));
        return items;
    });
}

Vec3 ExcelCell::Vec3Value() const {
    std::replace(cellData.begin(), cellData.end(), ';', ',');
    constexpr auto message =
        "Error in ExcelCell::Vec3(). Trying to convert:\n\n {0} \n\n...to a Vec3 under row {1}, e.Message:{2}";
    return Convert(*this, message, Vec3{}, [](const std::string& text) {
        // Coordinates that are not given stay 0: "4;2" becomes (4, 2, 0).
        float parts[3] = {};
        size_t count = 0;
        for (const std::string& item : Text::Split(text, ",")) {
            // Checked before the write, which would otherwise go past the end of `parts`. The
            // result is then the zero vector.
            if (count == 3) throw std::invalid_argument("more than three numbers");
            // Coordinates are read as whole numbers here, unlike those of PosMatrix.
            parts[count++] = float(ParseInt(item));
        }
        return Vec3(parts[0], parts[1], parts[2]);
    });
}

template <class Range, class Number>
static std::optional<Range> ReadRange(const ExcelCell& cell, const char* message, const char* countMessage,
                                      Number (*parse)(std::string_view)) {
    return Convert(cell, message, std::optional<Range>{}, [&](const std::string& text) -> std::optional<Range> {
        std::vector<std::string> parts = Text::Split(text, ",");
        // A single number is both front and back, so "5" gives the range 5 to 5, and "2,8" gives 2
        // to 8.
        if (parts.size() <= 2) return Range(parse(parts.front()), parse(parts.back()));
        // A wrong count has a message of its own, so it is logged here and returned, not thrown,
        // which would log it twice.
        DebugTool::LogError("{}", fmt::format(fmt::runtime(countMessage), text, parts.size(), cell.ColumnHeader()));
        return std::nullopt;
    });
}

std::optional<RangeI> ExcelCell::ReadRangeI() const {
    constexpr auto message =
        "Error in ExcelCell::RangeI(). Trying to convert:\n\n {0} \n\n...to a RangeI under row {1}, e.Message:{2}";
    constexpr auto countMessage =
        "Error in ExcelCell::RangeI(). Trying to convert:\n\n {0} \n\n...to a RangeI. This expects 1 or 2 numbers, but "
        "it got {1}, Under row: {2}";
    // The optional lets a caller tell a range of 0 to 0 from a cell that is empty or can't be
    // read.
    return ReadRange<RangeI>(*this, message, countMessage, ParseInt);
}

std::optional<RangeF> ExcelCell::ReadRangeF() const {
    constexpr auto message =
        "Error in ExcelCell::RangeF(). Trying to convert:\n\n {0}\n\n...to a RangeF under row {1} e.Message: {2}";
    constexpr auto countMessage =
        "Error in ExcelCell::RangeF(). Trying to convert:\n\n {0} \n\n...to a RangeF. This expects 1 or 2 numbers, but "
        "it got {1}, Under row {2}";
    return ReadRange<RangeF>(*this, message, countMessage, ParseFloat);
}

// Groups stand between bars, with one or two numbers each: "1,2|3" gives {1,2} and {3,0}. It
// throws on bad input, so it has to be called from within Convert.
static std::vector<std::array<int, 2>> ReadGroups(std::string_view text) {
    std::vector<std::array<int, 2>> groups;
    for (const std::string& group : Text::Split(text, "|")) {
        std::vector<std::string> numbers = Text::Split(Text::Trim(group), ",");
        if (numbers.size() > 2) throw std::invalid_argument("a group of more than two numbers");
        // A missing second number becomes 0, so "3" and "3,0" give the same group.
        groups.push_back({ParseInt(numbers[0]), numbers.size() > 1 ? ParseInt(numbers[1]) : 0});
    }
    return groups;
}
std::vector<std::array<int, 2>> ExcelCell::Matrix() const {
    constexpr auto message =
        "Error in ExcelCell::Matrix(). Trying to convert:\n\n {0}\n\n...to a Int List under row {1} e.Message: {2}";
    return Convert(*this, message, std::vector<std::array<int, 2>>{}, ReadGroups);
}
std::vector<std::vector<std::array<int, 2>>> ExcelCell::MatrixList() const {
    std::vector<std::vector<std::array<int, 2>>> none;
    constexpr auto message =
        "Error in ExcelCell::MatrixList(). Trying to convert:\n\n {0}\n\n...to a Int List under row {1} e.Message: {2}";
    return Convert(*this, message, none, [](const std::string& text) {
        std::vector<std::vector<std::array<int, 2>>> lists;
        // Semicolons part the lists, then ReadGroups takes each one: "1,2|3;4" gives the list
        // {1,2}, {3,0} and the list {4,0}. An error in one list loses them all.
        for (const std::string& list : Text::Split(text, ";")) lists.push_back(ReadGroups(list));
        return lists;
    });
}

std::vector<Vec3> ExcelCell::PosMatrix() const {
    constexpr auto message =
        "Error in ExcelCell::PosMatrix(). Trying to convert:\n\n {0} \n\n...to positions under row {1}, e.Message:{2}";
    return Convert(*this, message, std::vector<Vec3>{}, [](const std::string& text) {
        std::vector<Vec3> positions;
        for (const std::string& group : Text::Split(text, "|")) {
            std::vector<std::string> parts = Text::Split(Text::Trim(group), ",");
            // Guards the three reads below. Further numbers are ignored: "1,2.5,3|4,5,6,7" gives
            // (1, 2.5, 3) and (4, 5, 6).
            if (parts.size() < 3) throw std::invalid_argument("a position of fewer than three numbers");
            positions.emplace_back(ParseFloat(parts[0]), ParseFloat(parts[1]), ParseFloat(parts[2]));
        }
        return positions;
    });
}
