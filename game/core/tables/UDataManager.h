// The rows of the JSON files in the folder "CFG", which describe what can be bought: a file for each kind of row.
//
//     for (const UDataItem& item : UDataManager::Find<UDataItem>("excel", "PurchaseShop")) …
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/Json.h"

class UDataItem {
public:
    static constexpr const char* fileName = "UDataItem";
    explicit UDataItem(const Json& row);

    int id = 0;
    std::string name, excel, key, describe, icon;
    bool canBeUsed = false;
    float sellPrice = 0;
    std::string costType;
    int pileAmount = 0, value = 0, shopId = 0;
};

class UDataManager {
public:
    // The rows whose column has that text; without a column all of them.
    template <class Row>
    static std::vector<Row> Find(std::string_view column = "", std::string_view value = "") {
        std::vector<Row> rows;
        for (const Json& row : RowsOf(Row::fileName))
            if (column.empty() || Text(row, column) == value) rows.emplace_back(row);
        return rows;
    }
    template <class Row>
    static std::optional<Row> GetValueById(int id) {
        std::vector<Row> rows = Find<Row>("id", std::to_string(id));
        return rows.empty() ? std::nullopt : std::optional(rows.front());
    }
    // For tests: reads the files again.
    static void Reload();

private:
    static const Json& RowsOf(const std::string& file);
    static std::optional<std::string> Text(const Json& row, std::string_view column);
};
