// Reads the game's configuration tables.
//
//     ReadTables({"_Data_Breeds", "_Data_Breeds_Event"}, "ID", [](const ExcelRow& row) {
//         breeds.Add(row["ID"], Breed{.food = row["Food"], .days = row["Days"]});
//     });
//
// A table text starts with "Num Columns: 3", then has the captions, a line each, then for each row a line "ROW:" and
// its cells: "d:text", "e:2" for two empty cells, "m:2" for one whose text fills the next two lines. Lines end with CR
// LF. Several files with the same captions are read as one table; a missing one is skipped.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/tables/ExcelCell.h"
#include "game/core/tables/UberDictionary.h"

class ExcelRow {
public:
    // The cell of that column. A column the table lacks is reported and reads as an empty cell.
    const ExcelCell& operator[](std::string_view columnHeader) const;
    // The same where a table may lack the column: then the cell is empty.
    const ExcelCell& Optional(std::string_view columnHeader) const;
    bool HasColumn(std::string_view columnHeader) const { return columns->places.ContainsKey(columnHeader); }
    const std::string& ResourceName() const { return *resourceName; }
    std::string ToString() const;

private:
    friend class ExcelTextDatabase;
    struct Columns {
        std::vector<std::string> captions;
        UberDictionary<std::string, int> places;
    };
    std::shared_ptr<const Columns> columns;
    std::shared_ptr<const std::string> resourceName;
    std::vector<ExcelCell> cells;
};

class ExcelTextDatabase {
public:
    // The names of tables, such as "_Data_Goals", or their paths in downloaded groups. What can't be read is reported.
    explicit ExcelTextDatabase(const std::vector<std::string>& excelFilesSavedAsText_Resources);
    // For a text that is at hand already.
    ExcelTextDatabase(std::string_view text, std::string name);

    std::vector<ExcelRow> Rows;
    const std::vector<std::string>& Headers() const;

    // From the texts of one column to the cells of another.
    UberDictionary<std::string, ExcelCell> GetTwoColumnDictionary(std::string_view column1,
                                                                  std::string_view column2) const;

private:
    ExcelTextDatabase() = default;
    class Lines;
    void Read(std::string_view text, const std::string& name);
    void ReadHeader(Lines& lines, const std::string& name);
    void ReadCells(Lines& lines, std::vector<ExcelCell>& cells) const;

    std::shared_ptr<const ExcelRow::Columns> columns;
    std::vector<const std::string*> cellCaptions;  // as the cells share them
};

// Hands over each row whose key cell is filled. A row that throws, as one whose key is known already, is reported and
// left out; the others are read.
void ReadTables(const std::vector<std::string>& tables, std::string_view keyColumn,
                const std::function<void(const ExcelRow&)>& read);
