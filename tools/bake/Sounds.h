// Sounds from short recipes (see SoundRecipe.h) and from recorded files.
#pragma once

#include <filesystem>

// Renders all recipes (.txt) and recordings (.wav, .ogg, .mp3) below a folder whose result is missing or older. Throws
// what is wrong, with file and line.
void BakeSounds(const std::filesystem::path& from, const std::filesystem::path& to);
