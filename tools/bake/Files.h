// Reading sources and writing results.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

std::string ReadWhole(const std::filesystem::path& file);                      // throws when it can't
void WriteChanged(const std::filesystem::path& file, std::string_view bytes);  // only if it isn't so already
// All files below a folder with that extension, in order; none when there is no such folder.
std::vector<std::filesystem::path> FilesBelow(const std::filesystem::path& folder, std::string_view extension = "");

// A source that is wrong: "file:line: what".
std::runtime_error Wrong(const std::filesystem::path& file, int line, std::string_view what);

// The lines of a text that a person wrote: without comments (# at the start) and empty lines.
struct SourceLine {
    int number;
    std::string text;
};
std::vector<SourceLine> ReadLines(const std::filesystem::path& file);

// Such a text as a table: its first line has the captions, each other one a row, with a cell for each of them.
struct SourceRow {
    int number;  // of its line
    std::map<std::string, std::string> cells;
};
std::vector<SourceRow> ReadRows(const std::filesystem::path& file);

// What one kind of source becomes: a folder of files. Only what changed is written, and what is no longer made goes.
class Results {
public:
    explicit Results(std::filesystem::path folder) : folder(std::move(folder)) {}
    void Write(const std::filesystem::path& name, std::string_view bytes);
    void RemoveOthers();

private:
    std::filesystem::path folder;
    std::set<std::filesystem::path> written;
};
