// The baked content from which the game lives: templates, drawings, texts and sounds.
#pragma once

#include <filesystem>

class Content {
public:
    // Where the build puts it, beside the program.
    static std::filesystem::path BuiltIn();
    // Knows what is in the folder; later folders replace what earlier ones have under the same names.
    static void AddFolder(const std::filesystem::path& folder);
    static void Clear();
};
