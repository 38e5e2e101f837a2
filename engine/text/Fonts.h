// The fonts of all texts: one friendly face for Latin, Cyrillic and Turkish letters; for Chinese, Japanese and Korean
// one each, baked with the signs that our texts use; and one that has all the others, which players may type.
#pragma once

#include <cstdint>
#include <string>

struct FT_FaceRec_;
struct hb_font_t;

struct Font {
    FT_FaceRec_* face;
    hb_font_t* shaper;  // measures in shares of the letters' size, times `unit`
    float weight;       // how much its strokes are thickened to match the others, as a share of the size
    static constexpr float unit = 1024;
};

class Fonts {
public:
    // The font that has the character, or the first one.
    static uint32_t NumberFor(char32_t character, bool bold);
    static const Font& Get(uint32_t number);
    static bool Has(char32_t character);
    // Whose shapes the signs have that several languages share: "Japanese", say.
    static inline std::string language;
};
