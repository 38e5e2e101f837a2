/*
 * Collects the letters that the translations of each language use and cuts a small font with just
 * these out of a large one. FolderOf sorts each text to a language by the folders in its path,
 * BakeFonts gathers the letters, and Subset lets HarfBuzz make the font. Beside each font lies a
 * list of its letters, which tells the next run whether it still fits.
 */
#include "tools/bake/Fonts.h"

#include <hb-subset.h>

#include "engine/text/Unicode.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* whole = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
struct Language {
    const char *name, *folder;  // of its translations
    unsigned face;
};
// The face is the number of the language's font within the collection. The entry with the empty
// folder gets the texts that lie in no folder of another language.
constexpr Language languages[]{{"Japanese", "Japanese", 0},
                               {"Korean", "Korean", 1},
                               {"Chinese (Simplified)", "", 2},
                               {"Chinese (Traditional)", "TraditionalChinese", 3}};

// Any part of the path may decide: "Korean/a/b.tsv" and "a/Korean/b.tsv" both give "Korean".
std::string FolderOf(const fs::path& file) {
    for (const Language& each : languages)
        for (const fs::path& part : file)
            if (part == each.folder) return each.folder;
    return "";
}

std::string Subset(unsigned number, const std::set<char32_t>& letters) {
    hb_blob_t* blob = hb_blob_create_from_file_or_fail(whole);
    if (!blob) throw std::runtime_error(fmt::format("can't read {}", whole));
    hb_face_t* face = hb_face_create(blob, number);
    hb_subset_input_t* input = hb_subset_input_create_or_fail();
    // Spaces are set in the font of their neighbours.
    for (char32_t space : {0x20, 0xA0}) hb_set_add(hb_subset_input_unicode_set(input), space);
    for (char32_t letter : letters) hb_set_add(hb_subset_input_unicode_set(input), letter);
    // What is for texts from top to bottom and for other languages.
    for (const char* table : {"GSUB", "GPOS", "GDEF", "BASE", "VORG", "vhea", "vmtx"})
        hb_set_add(hb_subset_input_set(input, HB_SUBSET_SETS_DROP_TABLE_TAG), hb_tag_from_string(table, 4));
    hb_face_t* made = hb_subset_or_fail(face, input);
    if (!made) throw std::runtime_error(fmt::format("no part can be taken of {}", whole));
    hb_blob_t* bytes = hb_face_reference_blob(made);
    unsigned length = 0;
    const char* data = hb_blob_get_data(bytes, &length);
    // The data belongs to the blob, so it is copied before the blob is destroyed.
    std::string font(data, length);
    hb_blob_destroy(bytes);
    hb_face_destroy(made);
    hb_subset_input_destroy(input);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

}  // namespace

void BakeFonts(const fs::path& source, const fs::path& target) {
    std::map<std::string, std::set<char32_t>> letters;
    for (const fs::path& file : FilesBelow(source, ".tsv")) {
        std::set<char32_t>& own = letters[FolderOf(fs::relative(file, source))];
        const std::string text = ReadWhole(file);
        // Next moves `at` past the letter it returns. Letters below the bound get no place in
        // these fonts; the spaces are added in Subset.
        for (size_t at = 0; at < text.size();)
            if (char32_t letter = Unicode::Next(text, at); letter >= 0x2E80) own.insert(letter);
    }
    for (const Language& each : languages) {
        // Taking them out of the whole font takes a while: only when there are others.
        std::string list;
        // The set is sorted, so the same letters give the same list, whatever the order of the
        // texts. A language without texts gets an empty set here, and a font with the spaces
        // alone.
        for (char32_t letter : letters[each.folder]) Unicode::Append(list, letter);
        const fs::path font = target / (each.name + std::string(".otf")),
                       known = target / (each.name + std::string(".txt"));
        if (fs::exists(font) && fs::exists(known) && ReadWhole(known) == list) continue;
        WriteChanged(font, Subset(each.face, letters[each.folder]));
        // The list comes after the font: if making the font fails, the old list stays and the next
        // run tries again.
        WriteChanged(known, list);
    }
}
