// Tables and texts, written as tab-separated files: the captions first, then a row a line. "\n" in a cell starts a new
// line; lines that start with # are comments.
#pragma once

#include <filesystem>

class Results;
struct BakeOptions;

// A table is a file NAME.tsv, or a folder NAME of such files. Each file of a folder has the columns it needs; the
// others stay empty in its rows. NAME.changes.tsv changes the table of the base: its rows are found by their first
// cell, and only the columns it has are written anew. Files of that name beside it add rows. A table of a group has all
// columns that the game has in its own of that name. Rows of an island needn't say so.
void BakeTables(const std::filesystem::path& source, const BakeOptions& options, Results& results);
// All texts of the game: term, English and Chinese. Translations lie beside them, term and text: German/Board.tsv has
// those of Board.tsv. What isn't translated shows in English. Texts of the base stay, but for those that are written
// anew.
void BakeTexts(const std::filesystem::path& source, const std::filesystem::path& base, Results& results);
// The file that a translation belongs to, by its name; any other file belongs to itself.
std::filesystem::path OriginalOf(const std::filesystem::path& text);
