// Tables and texts, written as tab-separated files: the captions first, then a row a line. "\n" in a cell starts a new
// line; lines that start with # are comments.
#pragma once

#include <filesystem>

class Results;

// A table is a file NAME.tsv, or a folder NAME of such files. Each file of a folder has the columns it needs; the
// others stay empty in its rows.
void BakeTables(const std::filesystem::path& source, Results& results);
// All texts of the game: term, English and Chinese. The other languages show the English ones. `base` is a baked folder
// that lies under this one: its texts stay, but for those that are written anew.
void BakeTexts(const std::filesystem::path& source, const std::filesystem::path& base, Results& results);
