// One value of a configuration table: the cell's text with its column's caption.
//
//     definition.Width = row["Width"];          // int, float, bool, std::string, their lists, ranges
//     definition.Category = row["Category"].Enum<CategoryID>("Objects");
//
// An empty cell gives an empty value; a text that can't be read is reported and gives one too. A load never stops on a
// cell. Lists are empty, and ranges none, where the table gives nothing usable.
#pragma once

#include <array>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/core/tables/EnumText.h"
#include "game/core/tables/Range.h"

template <class V, class... Kinds>
concept OneOf = (std::same_as<V, Kinds> || ...);
template <class V>
concept CellValue = OneOf<V, int, float, bool, std::string, std::vector<std::string>, std::vector<int>,
                          std::vector<float>, std::optional<RangeI>, std::optional<RangeF>>;

class ExcelCell {
public:
    explicit ExcelCell(std::string_view data = "", std::string_view columnHeaderForThisCell = "(unknown)")
        : cellData(data), columnHeader(Caption(columnHeaderForThisCell)) {}
    ExcelCell(std::string_view data, const std::string* caption) : cellData(data), columnHeader(caption) {}
    // The one copy of a caption, which lives for the run; thousands of cells share it.
    static const std::string* Caption(std::string_view text);

    const std::string& ColumnHeader() const { return *columnHeader; }
    bool HasValue() const { return !cellData.empty(); }
    const std::string& String() const { return cellData; }
    std::string StringNoSpaces() const;

    int Int32() const;
    int IntOr(int otherwise) const { return HasValue() ? Int32() : otherwise; }
    float Float() const;
    bool Bool() const;  // true for x, true, t and 1
    std::vector<std::string> StringArray() const;
    // These three read ";" as ",", and the cell keeps the text so.
    std::vector<int> IntArray() const;
    std::vector<float> FloatArray() const;
    Vec3 Vec3Value() const;
    std::optional<RangeI> ReadRangeI() const;
    std::optional<RangeF> ReadRangeF() const;
    // Groups between "|", each of one or two numbers; and lists of such groups between ";".
    std::vector<std::array<int, 2>> Matrix() const;
    std::vector<std::vector<std::array<int, 2>>> MatrixList() const;
    std::vector<Vec3> PosMatrix() const;  // positions between "|"
    // A member's name. Unlike the others, these report an empty cell.
    template <Enumeration E>
    E Enum(std::string_view errorFileName) const {
        return EnumText::GetEnumValue<E>(cellData, errorFileName);
    }
    template <Enumeration E>
    E EnumOr(E otherwise, std::string_view errorFileName) const {
        return HasValue() ? Enum<E>(errorFileName) : otherwise;
    }
    template <Enumeration E>
    std::vector<E> EnumList() const {
        return EnumText::GetEnumValueList<E>(cellData);
    }

    // The conversion that the receiving variable asks for.
    template <CellValue V>
    operator V() const {
        V value{};
        Read(value);
        return value;
    }

private:
    void Read(int& value) const { value = Int32(); }
    void Read(float& value) const { value = Float(); }
    void Read(bool& value) const { value = Bool(); }
    void Read(std::string& value) const { value = cellData; }
    void Read(std::vector<std::string>& value) const { value = StringArray(); }
    void Read(std::vector<int>& value) const { value = IntArray(); }
    void Read(std::vector<float>& value) const { value = FloatArray(); }
    void Read(std::optional<RangeI>& value) const { value = ReadRangeI(); }
    void Read(std::optional<RangeF>& value) const { value = ReadRangeF(); }

    mutable std::string cellData;
    const std::string* columnHeader;
};
