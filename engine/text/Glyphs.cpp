/*
 * Draws letters onto pages on demand and remembers where they are. Get looks for a key and, if it
 * is new, lets Make render the shape with FreeType and FindRoom reserve its place. Pages, table
 * and generation go together: StartFrame drops the first two at once and raises the third, which
 * tells holders of old positions to ask again.
 */
#include "engine/text/Glyphs.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <list>

#include "engine/render/Pages.h"
#include "engine/render/Shelves.h"
#include "engine/text/Fonts.h"

namespace {

// Not a hard limit: a frame may go beyond it, and the next StartFrame clears up.
constexpr size_t pageLimit = 8;

struct GlyphPage {
    int number;
    Shelves shelves{Pages::side};
};
std::vector<GlyphPage> pages;
std::unordered_map<uint64_t, Glyph> made;
uint32_t generation = 1;

std::pair<int, Shelves::Place> FindRoom(int width, int height) {
    // Only the newest page is tried; gaps on earlier ones stay unused until all are released.
    if (!pages.empty())
        if (auto place = pages.back().shelves.Take(width, height)) return {pages.back().number, *place};
    pages.push_back({Pages::Take()});
    auto place = pages.back().shelves.Take(width, height);
    if (!place) throw std::runtime_error("a letter is too large");
    return {pages.back().number, *place};
}

Glyph Make(const Font& font, uint32_t index, int size, int outline) {
    constexpr int perStep = 64 / Glyphs::steps;  // the library counts 64ths of a pixel
    // At 72 dots per inch a point is a pixel: size 100 means 12.5 pixels, passed as 800.
    FT_Set_Char_Size(font.face, 0, size * perStep, 72, 72);
    // Thickening and outlining need a shape, so bitmaps stored in the font are refused. Get keeps
    // the empty result of a failure too and doesn't try again.
    if (FT_Load_Glyph(font.face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP)) return {};
    if (font.weight > 0) FT_Outline_Embolden(&font.face->glyph->outline, FT_Pos(float(size * perStep) * font.weight));
    FT_Glyph glyph;
    if (FT_Get_Glyph(font.face->glyph, &glyph)) return {};
    if (outline > 0) {
        FT_Stroker stroker;
        FT_Stroker_New(font.face->glyph->library, &stroker);
        FT_Stroker_Set(stroker, outline * perStep, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border, so the letter is filled along with its surroundings. The last
        // argument frees the shape it replaces.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    Glyph result{};
    // On success the glyph is replaced by its bitmap, which makes the cast below valid. On failure
    // the old one remains, so a single FT_Done_Glyph serves both cases.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        auto& picture = *reinterpret_cast<FT_BitmapGlyph>(glyph);
        int width = int(picture.bitmap.width), height = int(picture.bitmap.rows);
        if (width > 0 && height > 0) {
            // A clear pixel around it keeps the neighbours out.
            int wholeWidth = width + 2, wholeHeight = height + 2;
            Pages::Pixels pixels(size_t(wholeWidth) * wholeHeight * 4);
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x)
                    std::memset(&pixels[(size_t(y + 1) * wholeWidth + x + 1) * 4],
                                picture.bitmap.buffer[y * picture.bitmap.pitch + x], 4);
            auto [page, place] = FindRoom(wholeWidth, wholeHeight);
            Pages::Write(page, place.x, place.y, wholeWidth, wholeHeight, std::move(pixels));
            result.page = page;
            // Rows run downwards on the page but y runs upwards in Glyph, so uvMin takes the lower
            // edge.
            result.uvMin = Vec2(place.x, place.y + wholeHeight) / Pages::side;
            result.uvMax = Vec2(place.x + wholeWidth, place.y) / Pages::side;
            // Includes the clear border: with left 1, top 10 and a picture of 6 by 10, min is (0,
            // -1) and max (8, 11).
            result.min = Vec2(picture.left - 1, picture.top + 1 - wholeHeight);
            result.max = Vec2(picture.left - 1 + wholeWidth, picture.top + 1);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}

}  // namespace

const Glyph& Glyphs::Get(uint32_t font, uint32_t glyph, int size, int outline) {
    // The fields must not run into each other: font below 256, glyph below 2^24, size below 2^20
    // and outline below 4096.
    uint64_t key = uint64_t(font) << 56 | uint64_t(glyph) << 32 | uint64_t(size) << 12 | uint64_t(outline);
    auto found = made.find(key);
    if (found == made.end()) found = made.emplace(key, Make(Fonts::Get(font), glyph, size, outline)).first;
    return found->second;
}

void Glyphs::StartFrame() {
    // Done between frames only, because clearing ends the references that Get returned and frees
    // pages that letters already placed still point to.
    if (pages.size() <= pageLimit) return;
    for (const GlyphPage& page : pages) Pages::Release(page.number);
    pages.clear();
    made.clear();
    ++generation;
}

uint32_t Glyphs::Generation() { return generation; }
