// A folder of content: tables, levels, texts, templates, figures, sounds, drawings.
#pragma once

#include <filesystem>
#include <string>

struct BakeOptions {
    std::filesystem::path base;       // a baked folder over which this one will lie
    std::filesystem::path game = "";  // the baked game, for a group: it has the palette, and the columns of tables
    // For levels with a tile set of their own: its name and its first number.
    std::string tileSet = "";
    int firstTile = 0;
    int island = 0;  // the number of the activity island to which the rows of its tables belong
    int event = 0;   // or of the event of the home island
};

// Only what changed is made anew. Tells what is wrong; answers whether all went well.
bool BakeContent(const std::filesystem::path& source, const std::filesystem::path& target, const BakeOptions& options);
