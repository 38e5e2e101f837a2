#include "engine/text/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

#include "engine/host/Log.h"

namespace {

struct Source {
    const char* file;
    bool bold;
    float weight;
};
constexpr Source sources[] = {
    {"/usr/share/fonts/opentype/cantarell/Cantarell-Bold.otf", false, 0},
    {"/usr/share/fonts/opentype/cantarell/Cantarell-ExtraBold.otf", true, 0},
    {"/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf", false, 0.03f},
    {"/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf", true, 0.05f},
    // The same face with Korean, which the fuller one lacks.
    {"/usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf", false, 0.03f},
    {"/usr/share/fonts-droid-fallback/truetype/DroidSansFallback.ttf", true, 0.05f},
};

std::vector<Font> Load() {
    FT_Library library;
    if (FT_Init_FreeType(&library)) throw std::runtime_error("the font library doesn't start");
    std::vector<Font> fonts;
    for (const Source& source : sources) {
        FT_Face face;
        if (FT_New_Face(library, source.file, 0, &face))
            throw std::runtime_error(fmt::format("no font {}", source.file));
        // Measured without regard to pixels, so that a text is as wide on every screen.
        hb_face_t* table = hb_ft_face_create_referenced(face);
        hb_font_t* shaper = hb_font_create(table);
        hb_face_destroy(table);
        hb_font_set_scale(shaper, int(Font::unit), int(Font::unit));
        fonts.push_back({face, shaper, source.weight});
    }
    return fonts;
}

const std::vector<Font>& All() {
    static const std::vector<Font> fonts = Load();
    return fonts;
}

}  // namespace

uint32_t Fonts::NumberFor(char32_t character, bool bold) {
    for (uint32_t i = 0; i < All().size(); ++i)
        if (sources[i].bold == bold && FT_Get_Char_Index(All()[i].face, character)) return i;
    return bold;
}

const Font& Fonts::Get(uint32_t number) { return All()[number]; }
