// Finds tables, level maps and tile sets by name: in a downloaded group ("Assets/AB/…"), in a store pack ("GP/…"), or
// built in.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// `builtInFolder`, such as "game_data/", stands before the names of built-in texts. None when there is no such text.
std::optional<std::string> LoadTextResource(std::string_view name, std::string_view builtInFolder = "");
