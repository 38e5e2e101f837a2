// What the program brings along, by name: texts, drawings, sounds and templates, from the baked folder beside it and
// from folders laid over that.
#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Bundle;

class Resources {
public:
    // The baked folder beside the program.
    static std::filesystem::path BuiltInFolder();
    // Knows everything in a baked folder, and in those that lie in its folder "parts". What it has replaces what
    // earlier ones have under the same name.
    static void AddFolder(const std::filesystem::path& folder);
    // The same of a folder that was packed, but for its texts: those are read from the bundle itself.
    static void AddBundle(const std::shared_ptr<const Bundle>& bundle);
    static const std::vector<std::filesystem::path>& Folders();  // in the order in which they were added
    static void Clear();

    // A text (table, map, word list) by its path below the folder, without extension and with either kind of slash. It
    // has no byte-order mark. None when there is no such text.
    static std::optional<std::string> Text(std::string_view name);
    // One that isn't in any folder.
    static void AddText(std::string name, std::string text);
    // As if no folder had it, for tests.
    static void HideText(const std::string& name);
};
