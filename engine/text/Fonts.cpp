/*
 * Loads the font files once and finds the number of the font that draws a character. The order of
 * the files is also the order of preference: the main face first, then files for single languages,
 * then the fallbacks. A number is a place in the loaded list, which stays as it is after the first
 * use, so callers can keep it.
 */
#include "engine/text/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

#include "engine/resources/Resources.h"

namespace {

struct Source {
    std::string file;
    bool bold;
    float weight;
    std::string language = "";  // none for those that serve all
};
const std::string cantarell = "/usr/share/fonts/opentype/cantarell/Cantarell-",
                  fallback = "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf",
                  // The same face with Korean, which the fuller one lacks.
    korean = "/usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf";

std::vector<Source> Sources() {
    // These two must stay at 0 and 1, in this order: NumberFor uses the bold flag itself as a
    // number and prefers both whatever the language.
    std::vector<Source> sources{{cantarell + "Bold.otf", false, 0}, {cantarell + "ExtraBold.otf", true, 0}};
    for (const char* language : {"Chinese (Simplified)", "Chinese (Traditional)", "Japanese", "Korean"}) {
        const std::filesystem::path file = Resources::BuiltInFolder() / "fonts" / (language + std::string(".otf"));
        // Only these files may be absent; Load throws for another one that doesn't open.
        if (!std::filesystem::exists(file)) continue;
        sources.push_back({file, false, 0, language});
        // The same file serves as bold, with thicker strokes.
        sources.push_back({file, true, 0.02f, language});
    }
    for (const std::string& file : {fallback, korean}) {
        sources.push_back({file, false, 0.03f});
        sources.push_back({file, true, 0.05f});
    }
    return sources;
}

struct Loaded : Font {
    Source source;
};

std::vector<Loaded> Load() {
    FT_Library library;
    if (FT_Init_FreeType(&library)) throw std::runtime_error("the font library doesn't start");
    std::vector<Loaded> fonts;
    for (const Source& source : Sources()) {
        FT_Face face;
        if (FT_New_Face(library, source.file.c_str(), 0, &face))
            throw std::runtime_error(fmt::format("no font {}", source.file));
        // Measured without regard to pixels, so that a text is as wide on every screen.
        hb_face_t* table = hb_ft_face_create_referenced(face);
        hb_font_t* shaper = hb_font_create(table);
        // Gives up our own reference only; the shaper holds another.
        hb_face_destroy(table);
        hb_font_set_scale(shaper, int(Font::unit), int(Font::unit));
        fonts.push_back({{face, shaper, source.weight}, source});
    }
    return fonts;
}

const std::vector<Loaded>& All() {
    static const std::vector<Loaded> fonts = Load();
    return fonts;
}

}  // namespace

uint32_t Fonts::NumberFor(char32_t character, bool bold) {
    // When no font has the character, this remains: 0 for regular, 1 for bold.
    uint32_t best = bold;
    bool isFound = false;
    for (uint32_t i = 0; i < All().size(); ++i) {
        const Source& source = All()[i].source;
        // After a first hit only the current language can still win. With "Japanese" and all
        // language files present, a sign found in font 2 is kept as best, and font 6 replaces it
        // if it has the sign.
        if (source.bold != bold || (isFound && source.language != language)) continue;
        if (!FT_Get_Char_Index(All()[i].face, character)) continue;
        if (i < 2 || source.language == language) return i;
        best = i, isFound = true;
    }
    return best;
}

// NumberFor also answers when nothing fits, so the font is asked again; index 0 means that it
// lacks the character.
bool Fonts::Has(char32_t character) { return FT_Get_Char_Index(Get(NumberFor(character, false)).face, character); }

const Font& Fonts::Get(uint32_t number) { return All()[number]; }
