// A text set in lines: for labels and world texts. Its size is known as soon as the text is set.
//
// Marks: "[A804FF]…[-]" colours, "[s]…[/s]" strikes through, "[u]…[/u]" underlines, "[b]…[/b]" is bold and "[i]…[/i]"
// leans.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Renderable.h"
#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"

ENUMERATION(TextAlignment, Left, Center, Right)
ENUMERATION(TextEffect, None, Shadow, Outline, Outline8)

// What decides where the letters stand.
struct TextStyle {
    float size = 24;  // of the letters, in units of the layout
    bool bold = false, italic = false;
    bool marks = true;  // whether marks are read or shown as they are
    TextAlignment alignment = TextAlignment::Left;
    float width = 0;  // lines break at this width; 0 never
    int lines = 0;    // what doesn't fit in so many lines is cut off; 0 is no limit
    float lineGap = 0, letterGap = 0;
    bool operator==(const TextStyle&) const = default;
};

// How they are coloured.
struct TextLook {
    Color color;
    Color lower{-1, 0, 0, 0};  // with a red of 0 or more: what the colour becomes towards the foot of each line
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    Vec2 effectDistance{1, 1};  // how far a shadow falls right and down, or how wide the outline is
    int clip = 0;
    uint8_t gray = 0, value = 128;  // see Vertex
    bool operator==(const TextLook&) const = default;
};

class TextLayout {
public:
    void Set(std::string_view text, const TextStyle& style);

    Vec2 Size() const { return size; }
    int Lines() const { return int(lines.size()); }
    const std::string& Plain() const { return plain; }  // without the marks
    bool IsCut() const { return cut; }                  // whether something didn't fit
    static float LineHeight(const TextStyle& style) { return style.size * 1.2f + style.lineGap; }

    // For text input: the place before the byte of the plain text, at the foot of its line and from the lower left of
    // the layout, and the byte nearest to a place.
    Vec2 CaretPlace(size_t byte) const;
    size_t ByteAt(Vec2 place) const;

    // `place` puts the layout, which lies from (0, 0) to Size(), into the world. Letters are sharp at any scale.
    void Draw(Canvas& canvas, const Matrix& place, const TextLook& look);

private:
    // What the marks say of the text from a byte on.
    struct Span {
        uint32_t byte = 0;
        Color color;
        bool colored = false, bold = false, italic = false, struck = false, underlined = false;
    };
    struct Letter {
        uint32_t font, glyph, byte, span;
        Vec2 at;  // of its origin, from the line's start
        float advance;
    };
    struct Line {
        uint32_t firstLetter, endLetter;
        uint32_t firstByte, endByte;
        float left = 0, width = 0;
    };

    void ReadMarks();
    void Shape(uint32_t firstByte, uint32_t endByte);
    void BreakLines(uint32_t firstLetter, uint32_t firstByte, uint32_t endByte);
    void AddLine(uint32_t firstLetter, uint32_t endLetter, uint32_t firstByte, uint32_t endByte);
    float Foot(size_t line) const;
    class Brush;
    void Fill(const Matrix& place, const TextLook& look, float pixelsPerUnit, const Canvas* sharpOn);

    std::string text, plain;
    TextStyle style;
    std::vector<Span> spans;
    std::vector<Letter> letters;
    std::vector<Line> lines;
    Vec2 size;
    bool cut = false;

    // What was drawn last, and for what.
    std::vector<Vertex> corners;
    TextLook madeLook;
    Matrix madePlace;
    float madePixels = 0, lastPixels = 0;  // the size of the letters on the screen
    uint32_t madeGlyphs = 0;
    bool madeSharp = false;
};
