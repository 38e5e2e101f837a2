// SVG drawings become pages of pictures.
#pragma once

#include <filesystem>

// Each folder of `source` is an atlas; all may use the shapes of `common`. Only what changed since the last time is
// made anew. Answers whether all went well.
bool BakeDrawings(const std::filesystem::path& source, const std::filesystem::path& target,
                  const std::filesystem::path& common);
