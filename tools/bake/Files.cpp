/*
 * Reads sources whole, as lines or as tables, and writes results so that an unchanged file isn't
 * touched. ReadRows builds on ReadLines, and that on ReadWhole; Results::Write goes through
 * WriteChanged and remembers each name, by which RemoveOthers then knows what to delete. Failures
 * to open or write are thrown as exceptions.
 */
#include "tools/bake/Files.h"

#include <fstream>

#include "engine/text/Text.h"

namespace fs = std::filesystem;

std::string ReadWhole(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    if (!stream) throw std::runtime_error("can't read " + file.string());
    return text;
}

void WriteChanged(const fs::path& file, std::string_view bytes) {
    if (fs::exists(file) && ReadWhole(file) == bytes) return;
    fs::create_directories(file.parent_path());
    // Whole or not at all, as on a disk that is full: what is there isn't made again.
    fs::path draft = file;
    // The draft lies beside the file, so renaming stays on one disk and replaces the old file in
    // one step.
    draft += ".new";
    std::ofstream stream(draft, std::ios::binary);
    stream.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so the check has to come after it.
    stream.close();
    if (!stream) throw std::runtime_error("can't write " + file.string());
    fs::rename(draft, file);
}

std::vector<fs::path> FilesBelow(const fs::path& folder, std::string_view extension) {
    std::vector<fs::path> files;
    if (!fs::exists(folder)) return files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && (extension.empty() || entry.path().extension() == extension))
            files.push_back(entry.path());
    // A directory is listed in no certain order. Sorted, the same files give the same hash of an
    // atlas each time.
    std::sort(files.begin(), files.end());
    return files;
}

std::runtime_error Wrong(const fs::path& file, int line, std::string_view what) {
    return std::runtime_error(fmt::format("{}:{}: {}", file.string(), line, what));
}

std::vector<SourceLine> ReadLines(const fs::path& file) {
    std::vector<SourceLine> lines;
    std::string text = ReadWhole(file);
    int number = 0;
    for (size_t at = 0; at < text.size();) {
        size_t end = std::min(text.find('\n', at), text.size());
        std::string line = text.substr(at, end - at);
        at = end + 1;
        // Skipped lines count too, so a message from Wrong names the line that an editor shows.
        ++number;
        if (line.ends_with('\r')) line.pop_back();
        if (line.find_first_not_of(" \t") != line.npos && line[0] != '#') lines.push_back({number, std::move(line)});
    }
    return lines;
}

std::vector<SourceRow> ReadRows(const fs::path& file) {
    std::vector<std::string> captions;
    std::vector<SourceRow> rows;
    for (const SourceLine& line : ReadLines(file)) {
        std::vector<std::string> cells = Text::Split(line.text, "\t");
        if (captions.empty()) {
            captions = std::move(cells);
            continue;
        }
        if (cells.size() > captions.size())
            throw Wrong(file, line.number, fmt::format("{} cells for {} columns", cells.size(), captions.size()));
        // A row may end early: with 5 captions and 3 cells, the last two are empty.
        cells.resize(captions.size());
        SourceRow& row = rows.emplace_back(line.number);
        for (size_t i = 0; i < cells.size(); ++i) row.cells[captions[i]] = std::move(cells[i]);
    }
    return rows;
}

void Results::Write(const fs::path& name, std::string_view bytes) {
    fs::path file = folder / name;
    // RemoveOthers compares these paths with those found on the disk, so a name has to be spelled
    // as a walk of the folder gives it, without "." or "..".
    if (!written.insert(file).second) throw std::runtime_error(file.string() + " is made twice");
    WriteChanged(file, bytes);
}

void Results::RemoveOthers() {
    for (const fs::path& file : FilesBelow(folder))
        if (!written.contains(file)) fs::remove(file);
}
