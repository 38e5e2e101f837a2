/*
 * Makes many lines out of a few: each table directly in "series" has a folder of the same name
 * with templates, whose {column} marks are filled from every row of the table. ReadSeries walks
 * through tables and templates and repeats the lines, and Fill puts the cells in.
 */
#include "tools/bake/Series.h"

namespace fs = std::filesystem;

namespace {

// Answers whether the row had all that was asked for.
bool Fill(std::string& text, const std::map<std::string, std::string>& cells, const fs::path& file, int number) {
    bool isWhole = true;
    for (size_t at = 0; (at = text.find('{', at)) != text.npos;) {
        size_t end = text.find('}', at);
        auto cell = end == text.npos ? cells.end() : cells.find(text.substr(at + 1, end - at - 1));
        if (cell == cells.end()) throw Wrong(file, number, "{...} isn't a column of the series");
        isWhole &= !cell->second.empty();
        text.replace(at, end + 1 - at, cell->second);
        // Going on behind the inserted text keeps braces within a cell from being read as a
        // column.
        at += cell->second.size();
    }
    return isWhole;
}

}  // namespace

std::vector<SeriesFile> ReadSeries(const fs::path& content, const std::string& kind) {
    std::vector<SeriesFile> files;
    for (const fs::path& list : FilesBelow(content / "series", ".tsv")) {
        // Templates can be tables too and lie deeper, so they must not be taken for lists.
        if (list.parent_path() != content / "series") continue;
        const fs::path folder = content / "series" / list.stem();
        const std::vector<SourceRow> rows = ReadRows(list);
        for (const fs::path& file : FilesBelow(folder / kind)) {
            const bool isTable = file.extension() == ".tsv";
            const std::vector<SourceLine> lines = ReadLines(file);
            if (lines.size() < 2) continue;
            std::vector<SourceLine>& made = files.emplace_back(fs::relative(file, folder / kind)).lines;
            made.push_back(lines.front());
            // The whole block is repeated for each row. Of 4 lines, a table repeats the last 3
            // below its captions; another file repeats the middle 2 and keeps its first and last
            // as a frame.
            for (const SourceRow& row : rows)
                for (size_t i = 1; i + !isTable < lines.size(); ++i) {
                    SourceLine line = lines[i];
                    // Fill has to stand first, or tables would stay unfilled. Where a cell is
                    // empty, a table keeps the line and other files drop it.
                    if (Fill(line.text, row.cells, file, line.number) || isTable) made.push_back(std::move(line));
                }
            if (!isTable) made.push_back(lines.back());
        }
    }
    return files;
}
