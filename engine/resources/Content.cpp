/*
 * Hands each part of a content folder to the store that reads it, and empties those stores again
 * in the reverse order.
 */
#include "engine/resources/Content.h"

#include "engine/audio/Audio.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"
#include "engine/resources/Templates.h"
#include "engine/resources/TextFiles.h"

// On Linux this link leads to the running program, so the current directory doesn't matter.
std::filesystem::path Content::BuiltIn() { return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content"; }

void Content::AddFolder(const std::filesystem::path& folder) {
    Material::ReadLooks(folder / "looks.xml");
    Pictures::AddFolder(folder / "drawings");
    AudioClip::AddFolder(folder / "sounds");
    TextFiles::AddFolder(folder / "texts");
    Templates::AddFolder(folder / "templates");
}

void Content::Clear() {
    Templates::Clear();
    TextFiles::Clear();
    AudioClip::Clear();
    Pictures::Clear();
}
