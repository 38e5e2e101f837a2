// What several things have alike, written once. content/series/Houses.tsv lists the houses, a row each. A file below
// content/series/Houses/ lies there as it would in content/, and stands for as many: a table has its rows once for each
// house, a template all between its first and its last line. "{Name}" is what the house's row says there.
#pragma once

#include "tools/bake/Files.h"

struct SeriesFile {
    std::filesystem::path name;     // such as "_Data_Combos.tsv" below "tables"
    std::vector<SourceLine> lines;  // for all of them
};

// All that the series below `content` bring to one of its folders. In a template a line goes when it asks for what a
// row leaves empty.
std::vector<SeriesFile> ReadSeries(const std::filesystem::path& content, const std::string& kind);
