// Fields that keep their defaults where a table tells nothing of them.
#pragma once

#include "game/core/tables/ExcelTextDatabase.h"

// An empty cell counts: it replaces the default by 0, false or "".
template <CellValue V>
void ReadIfPresent(const ExcelRow& row, std::string_view column, V& value) {
    if (row.HasColumn(column)) value = row[column];
}

// Tells whether the table has something.
template <CellValue V>
bool ReadIfFilled(const ExcelRow& row, std::string_view column, V& value) {
    const ExcelCell& cell = row.Optional(column);
    if (cell.HasValue()) value = cell;
    return cell.HasValue();
}
