// A table of the test's own: for each row its filled cells by their captions.
//
//     AddTable("_Data_Levels", {{{"Level ID", "Away"}, {"Ver", "2"}}, {{"Level ID", "Far"}}});
#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <vector>

#include "engine/resources/Resources.h"

inline void AddTable(const std::string& name,
                     const std::vector<std::vector<std::pair<std::string, std::string>>>& rows) {
    std::vector<std::string> captions;
    for (const auto& row : rows)
        for (const auto& [caption, text] : row)
            if (std::find(captions.begin(), captions.end(), caption) == captions.end()) captions.push_back(caption);
    std::string table = fmt::format("Num Columns: {}\r\n", captions.size());
    for (const std::string& caption : captions) table += caption + "\r\n";
    for (size_t i = 0; i < rows.size(); ++i) {
        table += fmt::format("ROW:{}\r\n", i + 1);
        for (const std::string& caption : captions) {
            auto cell = std::find_if(rows[i].begin(), rows[i].end(), [&](auto& each) { return each.first == caption; });
            table += cell == rows[i].end() ? "e:1\r\n" : "d:" + cell->second + "\r\n";
        }
    }
    Resources::AddText("game_data/" + name, table);
}
