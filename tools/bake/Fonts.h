// The signs of Chinese, Japanese and Korean that texts use. Each of these languages has its own shapes for some, so
// each has a small font, such as fonts/Korean.otf.
#pragma once

#include <filesystem>

void BakeFonts(const std::filesystem::path& source, const std::filesystem::path& target);
