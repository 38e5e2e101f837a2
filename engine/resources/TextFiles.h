// Text resources: tables, maps, word lists. Their names are paths below the content folder, without extension.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TextFiles {
public:
    // Files of a later folder replace earlier ones of the same name.
    static void AddFolder(const std::filesystem::path& folder);
    // For tests.
    static void Add(std::string name, std::string text);
    static void Clear();

    // Without a byte-order mark; none when there is no such text.
    static std::optional<std::string> Read(std::string_view name);
    // The names of all texts below a folder, in order.
    static std::vector<std::string> NamesIn(std::string_view folder);
};
