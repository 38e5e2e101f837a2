/*
 * Turns a text with marks into placed letters and lines, and those into coloured quads for a
 * canvas. Set reads the marks into plain text and spans, shapes one paragraph after another with
 * HarfBuzz, then breaks and aligns the lines; the lookups for caret and pointer work on the same
 * letters and lines. Draw refills the kept corners through Brush when size, place, look or glyphs
 * ask for it. Letters and lines refer to bytes of the plain text, not of the marked one, and y
 * grows upwards from the foot of the block.
 */
#include "engine/text/TextLayout.h"

#include <hb.h>

#include "engine/resources/TemplateValue.h"
#include "engine/text/Fonts.h"
#include "engine/text/Glyphs.h"
#include "engine/text/Unicode.h"

namespace {

// Capitals stand in the middle of their line.
constexpr float baseLine = 0.25f;

// `byte` is a copy here, so the caller's position stays where it is; Shape calls Next directly to
// move on.
char32_t CharacterAt(std::string_view text, size_t byte) { return Unicode::Next(text, byte); }

// Where a long word may part. It shows as a hyphen at the end of a line, and not at all elsewhere.
constexpr char32_t softHyphen = 0xad;

bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }

// Chinese and Japanese, which may break between any two of their characters; Korean breaks at spaces.
bool IsIdeographic(char32_t c) {
    return (c >= 0x2e80 && c < 0xa000 && c != 0x3000) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xff00 && c < 0xffef) ||
           c >= 0x20000;
}
constexpr std::u32string_view endingSigns = U"、。，．！？：；）」』】〉》〕］｝…’”!,.:;?)]}";
bool MayBreakBetween(char32_t before, char32_t after) {
    constexpr std::u32string_view neverFirst = U"ー・%％ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    constexpr std::u32string_view neverLast = U"（「『【〈《〔［｛‘“([{$￥";
    // No break before a space: a run of spaces stays with the word before it, and the next line
    // starts with what follows them.
    if (IsSpace(after)) return false;
    if (IsSpace(before) || before == softHyphen) return true;
    // A number keeps its minus sign: "-5" stays whole, while "well-known" may part after the
    // hyphen.
    if (before == '-') return after > '9';
    if (!IsIdeographic(before) && !IsIdeographic(after)) return false;
    return endingSigns.find(after) == endingSigns.npos && neverFirst.find(after) == neverFirst.npos &&
           neverLast.find(before) == neverLast.npos;
}

// Japanese, which has no spaces: its words end in hiragana, and "お" and "ご" begin one.
bool IsHiragana(char32_t c) { return c > 0x3040 && c < 0x30a0; }
bool EndsPhrase(char32_t before, char32_t after) {
    if (IsSpace(before) || before == softHyphen || endingSigns.find(before) != endingSigns.npos) return true;
    return IsHiragana(before) && !IsHiragana(after) && before != U'お' && before != U'ご';
}

float HyphenWidth(uint32_t font, float size) {
    hb_font_t* shaper = Fonts::Get(font).shaper;
    hb_codepoint_t glyph = 0;
    hb_font_get_nominal_glyph(shaper, '-', &glyph);
    return float(hb_font_get_glyph_h_advance(shaper, glyph)) * size / Font::unit;
}

std::optional<Color> ReadColor(std::string_view digits) {
    Color color;
    return ReadValue(TemplateValue("#" + std::string(digits)), color) ? std::optional(color) : std::nullopt;
}

}  // namespace

// ---- setting ----

void TextLayout::Set(std::string_view to, const TextStyle& toStyle) {
    if (to == text && toStyle == style) return;
    text = to;
    style = toStyle;
    letters.clear();
    lines.clear();
    cut = false;
    // No glyph size counts as made now, so the next Draw that shows letters has to fill the
    // corners anew.
    madePixels = 0;
    ReadMarks();
    for (uint32_t start = 0; start < plain.size() && !cut;) {
        uint32_t end = uint32_t(std::min(plain.find('\n', start), plain.size()));
        uint32_t firstLetter = uint32_t(letters.size());
        Shape(start, end);
        // BreakLines takes the letters from firstLetter to the end of the list as this paragraph,
        // so it must run before the next one is shaped.
        BreakLines(firstLetter, start, end);
        start = end + 1;
    }
    // The loop stops before the empty line behind a final line break; without this one the caret
    // couldn't stand there.
    if (plain.ends_with('\n') && !cut)
        AddLine(uint32_t(letters.size()), uint32_t(letters.size()), uint32_t(plain.size()), uint32_t(plain.size()));
    // A word that goes on in the next line doesn't fit either.
    for (size_t i = 1; i < lines.size(); ++i) {
        const uint32_t next = lines[i].firstLetter;
        if (next == 0 || next == letters.size() || plain[lines[i].firstByte - 1] == '\n') continue;
        const char32_t last = CharacterAt(plain, letters[next - 1].byte);
        cut |= !MayBreakBetween(last, CharacterAt(plain, letters[next].byte));
        // Where there was no room for the hyphen, a forced break can still fall right behind the
        // soft one; the line with its hyphen is then wider than allowed.
        cut |= last == softHyphen && lines[i - 1].width > style.width;
    }
    size = {0, float(lines.size()) * LineHeight(style)};
    // The block is as wide as its longest line, not as style.width, and the lines are aligned
    // within it: centred lines of 80 and 50 start at 0 and 15.
    for (const Line& line : lines) size.x = std::max(size.x, line.width);
    for (Line& line : lines) {
        float free = size.x - line.width;
        line.left = style.alignment == TextAlignment::Center  ? free / 2
                    : style.alignment == TextAlignment::Right ? free
                                                              : 0;
    }
}

void TextLayout::ReadMarks() {
    plain.clear();
    Span now;
    now.bold = style.bold, now.italic = style.italic;
    // There is a span from the start, so that Shape finds one for letters before the first mark.
    spans = {now};
    std::vector<Color> colors;
    for (size_t at = 0; at < text.size(); ++at) {
        size_t end = text[at] == '[' && style.marks ? text.find(']', at) : text.npos;
        if (end != text.npos) {
            std::string_view mark = std::string_view(text).substr(at + 1, end - at - 1);
            // A closing mark falls back to the style: after "[/b]" a bold style is still bold.
            // Colours are a stack instead, and "[-]" returns to the one before.
            bool known = true, on = !mark.starts_with('/');
            std::string_view kind = mark.substr(on ? 0 : 1);
            if (kind == "s")
                now.struck = on;
            else if (kind == "u")
                now.underlined = on;
            else if (kind == "b")
                now.bold = on || style.bold;
            else if (kind == "i")
                now.italic = on || style.italic;
            else if (mark == "-" && !colors.empty())
                colors.pop_back();
            else if (auto color = ReadColor(mark))
                colors.push_back(*color);
            else
                known = kind == "c" || mark == "-";
            if (known) {
                now.colored = !colors.empty();
                if (now.colored) now.color = colors.back();
                now.byte = uint32_t(plain.size());
                // Marks with no letters between them share one span, as in "[b][u]x". So the
                // starts of the spans rise strictly, which Shape's search and its step to the next
                // span rely on.
                if (spans.back().byte == now.byte)
                    spans.back() = now;
                else
                    spans.push_back(now);
                at = end;
                continue;
            }
        }
        // What isn't a mark stays as text, and reading goes on behind its bracket, so "[x [b]"
        // still finds the "[b]". Without "\r", the line ending "\r\n" is a plain "\n".
        if (text[at] != '\r') plain += text[at];
    }
}

// Adds the letters of one paragraph, one after the other on a single line.
void TextLayout::Shape(uint32_t start, uint32_t end) {
    // One buffer serves all layouts for the life of the program, so Shape must not run on two
    // threads at once.
    static hb_buffer_t* const buffer = hb_buffer_create();
    float x = 0;
    uint32_t span = uint32_t(std::upper_bound(spans.begin(), spans.end(), start,
                                              [](uint32_t byte, const Span& each) { return byte < each.byte; }) -
                             spans.begin()) -
                    1;
    while (start < end) {
        // As far as one font and one look go.
        uint32_t spanEnd = span + 1 < spans.size() ? std::min(spans[span + 1].byte, end) : end;
        size_t runEnd = start;
        uint32_t font = Fonts::NumberFor(Unicode::Next(plain, runEnd), spans[span].bold);
        while (runEnd < spanEnd) {
            size_t next = runEnd;
            char32_t character = Unicode::Next(plain, next);
            // A space joins the run whatever font it would get, so that words of one font are
            // shaped together.
            if (!IsSpace(character) && Fonts::NumberFor(character, spans[span].bold) != font) break;
            runEnd = next;
        }
        runEnd = std::min<size_t>(runEnd, spanEnd);

        hb_buffer_clear_contents(buffer);
        // HarfBuzz gets the whole text along with the piece to shape. So it sees the neighbours of
        // the run, and the clusters it returns count bytes from the start of `plain`, as the
        // letters need.
        hb_buffer_add_utf8(buffer, plain.data(), int(plain.size()), start, int(runEnd - start));
        hb_buffer_guess_segment_properties(buffer);
        // The guess may choose right to left for some scripts, but breaking lines and placing the
        // caret need bytes and x to rise together.
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_shape(Fonts::Get(font).shaper, buffer, nullptr, 0);
        unsigned count;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        const float scale = style.size / Font::unit;
        for (unsigned i = 0; i < count; ++i) {
            float advance = float(places[i].x_advance) * scale;
            // An accent without an advance of its own gets no gap, or one sign would be followed
            // by two.
            if (advance > 0) advance += style.letterGap;
            letters.push_back({font, infos[i].codepoint, infos[i].cluster, span,
                               Vec2{x + float(places[i].x_offset) * scale, float(places[i].y_offset) * scale},
                               advance});
            x += advance;
        }
        start = uint32_t(runEnd);
        if (start >= spanEnd) ++span;
    }
}

void TextLayout::BreakLines(uint32_t firstLetter, uint32_t firstByte, uint32_t endByte) {
    const uint32_t endLetter = uint32_t(letters.size());
    struct Breaks {
        std::vector<uint32_t> starts;  // of all lines but the first
        bool cutsWords = false;
    };
    bool keepsPhrases = false;
    // Fills the lines greedily: `mayBreak` is the last allowed break, and when a letter sticks out
    // the scan goes back there and starts a line. With letters 10 wide, "aa bb" in a width of 30
    // overflows at the first "b", which ends at 40, and becomes "aa " and "bb". x still counts
    // from the start of the paragraph, so widths are differences to letters[start].
    auto breaksAt = [&](float width) {
        Breaks breaks;
        uint32_t start = firstLetter, mayBreak = firstLetter;
        for (uint32_t i = firstLetter; i < endLetter; ++i) {
            if (i > start && letters[i].byte != letters[i - 1].byte) {
                char32_t before = CharacterAt(plain, letters[i - 1].byte);
                const bool hasRoom =
                    before != softHyphen ||
                    letters[i].at.x - letters[start].at.x + HyphenWidth(letters[i].font, style.size) <= width;
                const char32_t after = CharacterAt(plain, letters[i].byte);
                if (hasRoom && MayBreakBetween(before, after) && (!keepsPhrases || EndsPhrase(before, after)))
                    mayBreak = i;
            }
            bool fits = letters[i].at.x + letters[i].advance - letters[start].at.x <= width + 0.01f;
            const bool isInSign = i > start && letters[i].byte == letters[i - 1].byte;  // such as an accent
            // The first letter of a line is accepted however wide it is; so a line takes at least
            // one letter and the scan comes to an end. Spaces may stick out.
            if (fits || i == start || isInSign || IsSpace(CharacterAt(plain, letters[i].byte))) continue;
            breaks.cutsWords |= mayBreak <= start;
            start = i = mayBreak > start ? mayBreak : i;
            breaks.starts.push_back(start);
        }
        return breaks;
    };
    Breaks breaks;
    if (style.width > 0) breaks = breaksAt(style.width);
    // Lines in the middle are about as long as each other: no single word is left for the last.
    if (style.alignment == TextAlignment::Center && !breaks.starts.empty() && !breaks.cutsWords) {
        // Takes over the breaks of another width if they need as many lines and part no word, so
        // `breaks` holds the result of the last width accepted.
        auto takes = [&](float width) {
            Breaks other = breaksAt(width);
            const bool isAsGood = other.starts.size() == breaks.starts.size() && !other.cutsWords;
            if (isAsGood) breaks = std::move(other);
            return isAsGood;
        };
        keepsPhrases = std::any_of(letters.begin() + firstLetter, letters.end(),
                                   [&](const Letter& each) { return IsHiragana(CharacterAt(plain, each.byte)); });
        // breaksAt sees this flag by reference, and it is still true during the call. Phrases are
        // given up if keeping them costs another line or parts a word.
        keepsPhrases = keepsPhrases && takes(style.width);
        // Halves the range towards the narrowest width that needs no more lines. With letters 10
        // wide, "aaa bbb ccc d" in 120 first leaves "d" alone; 60 would take three lines, but 90
        // gives "aaa bbb" and "ccc d".
        for (float low = 0, high = style.width; high - low > style.size / 4;) {
            const float width = (low + high) / 2;
            (takes(width) ? high : low) = width;
        }
    }
    // The breaks are settled before the first AddLine, because that moves letters to the start of
    // their own line and would spoil the measuring.
    for (uint32_t next : breaks.starts) {
        AddLine(firstLetter, next, firstByte, letters[next].byte);
        firstLetter = next;
        firstByte = letters[next].byte;
    }
    AddLine(firstLetter, endLetter, firstByte, endByte);
}

void TextLayout::AddLine(uint32_t firstLetter, uint32_t endLetter, uint32_t firstByte, uint32_t endByte) {
    if (cut) return;
    if (style.lines > 0 && int(lines.size()) == style.lines) {
        cut = true;
        return;
    }
    Line line{firstLetter, endLetter, firstByte, endByte};
    // A soft hyphen becomes a real one where a line was broken behind it. At the end of a
    // paragraph endLetter is letters.size(), and it stays unseen.
    if (firstLetter < endLetter && endLetter < letters.size())
        if (Letter& last = letters[endLetter - 1]; CharacterAt(plain, last.byte) == softHyphen) {
            hb_font_get_nominal_glyph(Fonts::Get(last.font).shaper, '-', &last.glyph);
            last.advance = HyphenWidth(last.font, style.size);
        }
    float start = firstLetter < endLetter ? letters[firstLetter].at.x : 0;
    for (uint32_t i = firstLetter; i < endLetter; ++i) {
        letters[i].at.x -= start;
        // Spaces at the end hang over.
        if (!IsSpace(CharacterAt(plain, letters[i].byte))) line.width = letters[i].at.x + letters[i].advance;
    }
    // The gap behind the last letter would otherwise count as an empty strip at the right of the
    // line.
    if (line.width > 0) line.width -= style.letterGap;
    lines.push_back(line);
}

// ---- places ----

float TextLayout::Foot(size_t line) const { return size.y - float(line + 1) * LineHeight(style); }

Vec2 TextLayout::CaretPlace(size_t byte) const {
    // From the last line back, so that a byte where one line ends and the next begins puts the
    // caret at the start of the later one.
    for (size_t i = lines.size(); i-- > 0;) {
        const Line& line = lines[i];
        if (byte < line.firstByte) continue;
        float x = 0;
        for (uint32_t letter = line.firstLetter; letter < line.endLetter && letters[letter].byte < byte; ++letter)
            x = letters[letter].at.x + letters[letter].advance;
        return {line.left + x, Foot(i)};
    }
    return {};
}

size_t TextLayout::ByteAt(Vec2 place) const {
    if (lines.empty()) return 0;
    // Clamped while still a float: a place above the block gives a negative row, which size_t
    // can't hold.
    size_t row = size_t(std::clamp((size.y - place.y) / LineHeight(style), 0.0f, float(lines.size() - 1)));
    const Line& line = lines[row];
    for (uint32_t i = line.firstLetter; i < line.endLetter; ++i)
        if (place.x < line.left + letters[i].at.x + letters[i].advance / 2) return letters[i].byte;
    return line.endByte;
}

// ---- drawing ----

void TextLayout::Draw(Canvas& canvas, const Matrix& place, const TextLook& look) {
    if (letters.empty()) return;
    float pixelsPerUnit = Vec3(place.y).Length() * canvas.PixelsPerUnit();
    float pixels = pixelsPerUnit * style.size;
    if (pixels < 1) return;
    // While the size changes, the last letters serve if they come near; at rest they are made to measure.
    bool serves =
        madePixels > 0 &&
        (pixels == madePixels || (pixels != lastPixels && pixels > madePixels * 0.75f && pixels < madePixels * 1.25f));
    // Set after `serves` has looked at the draw before. With letters made at 20 pixels, a first
    // draw at 24 still uses them, being under 25; a second one at 24 makes new ones.
    lastPixels = pixels;
    // A text that stands still has its base lines between two rows of pixels; one that moves would tremble with that.
    bool stands = (madePixels == 0 || (place == madePlace && pixels == madePixels)) && place.x.y == 0;
    // The corners hold positions, colours and places in the glyph pages, so a change in these
    // refills them even while the old glyph size serves. A text that comes to rest is refilled
    // once more, now on rows of pixels.
    if (!serves || stands != madeSharp || madeGlyphs != Glyphs::Generation() || !(look == madeLook) ||
        !(place == madePlace)) {
        if (!serves) madePixels = pixels;
        Fill(place, look, madePixels / style.size, stands ? &canvas : nullptr);
        madeSharp = stands;
        madeGlyphs = Glyphs::Generation();
        madeLook = look;
        madePlace = place;
    }
    canvas.Quads(corners);
}

// Adds the corners of all letters at one size on the screen.
class TextLayout::Brush {
public:
    Brush(TextLayout& text, const Matrix& place, const TextLook& look, float pixelsPerUnit, const Canvas* sharpOn)
        : text(text),
          place(place),
          look(look),
          sharpOn(sharpOn),
          glyphSize(int(std::lround(text.style.size * pixelsPerUnit * Glyphs::steps))),
          unitsPerPixel(text.style.size * Glyphs::steps / float(glyphSize)) {
        corner.clip = uint16_t(look.clip);
        corner.gray = look.gray;
        corner.value = look.value;
    }

    // The distance counts downwards, while y grows upwards here.
    void AddShadow(Vec2 distance) { AddLetters({distance.x, -distance.y}, 0, true); }
    void AddOutline(float width) {
        int steps = int(std::lround(width / unitsPerPixel * Glyphs::steps));
        // At least one step, since an outline of 0 asks for plain letters.
        AddLetters({}, std::clamp(steps, 1, 4095), true);
    }
    void AddText() { AddLetters({}, 0, false); }

private:
    // An effect has one colour.
    void AddLetters(Vec2 shift, int outline, bool isEffect) {
        for (size_t row = 0; row < text.lines.size(); ++row) {
            const Line& line = text.lines[row];
            float foot = text.Foot(row) + baseLine * text.style.size;
            // Takes the base line to the canvas, lets RowNear choose its row and brings it back to
            // text units. One height serves the whole line because Draw passes a canvas only when
            // x.y is 0, where height doesn't change along the line.
            if (sharpOn) foot = (sharpOn->RowNear(place.place.y + foot * place.y.y) - place.place.y) / place.y.y;
            for (uint32_t i = line.firstLetter; i < line.endLetter; ++i) {
                const Letter& letter = text.letters[i];
                const Span& span = text.spans[letter.span];
                Color own = isEffect ? look.effectColor : span.colored ? span.color : look.color;
                // Effects and letters with a colour of their own fade with the text: an alpha of
                // 0.5 under a look with 0.5 gives 0.25.
                Color color = isEffect || span.colored ? own.WithAlpha(own.a * look.color.a) : own;
                Vec2 origin{line.left + letter.at.x + shift.x, foot + shift.y};
                AddGlyph(letter, origin, outline, color, !isEffect && !span.colored && look.lower.r >= 0);
                if (span.struck) AddStroke(letter, origin, outline, color, text.style.size * 0.24f);
                if (span.underlined) AddStroke(letter, origin, outline, color, text.style.size * -0.14f);
            }
        }
    }

    void AddGlyph(const Letter& letter, Vec2 origin, int outline, Color color, bool isShaded) {
        const Glyph& glyph = Glyphs::Get(letter.font, letter.glyph, glyphSize, outline);
        if (glyph.max.x <= glyph.min.x) return;
        corner.page = uint8_t(glyph.page);
        const Vec2 raised{0, letter.at.y};
        const float lean = text.spans[letter.span].italic ? 0.2f : 0;
        size_t first = text.corners.size();
        AddQuad(origin, raised + glyph.min * unitsPerPixel, raised + glyph.max * unitsPerPixel, lean, color, isShaded);
        text.corners[first].uv = glyph.uvMin;
        text.corners[first + 1].uv = {glyph.uvMax.x, glyph.uvMin.y};
        text.corners[first + 2].uv = glyph.uvMax;
        text.corners[first + 3].uv = {glyph.uvMin.x, glyph.uvMax.y};
    }

    // A line through or below the letter.
    void AddStroke(const Letter& letter, Vec2 origin, int outline, Color color, float height) {
        corner.page = Vertex::noPage;
        corner.uv = {};
        // At size 20 the bar is 1.4 thick, from 4.8 to 6.2 for a struck letter. It is as wide as
        // the advance, gap included, so that neighbouring bars join, and an outline makes it grow
        // on all four sides.
        const float thick = text.style.size * 0.07f, grown = float(outline) / Glyphs::steps * unitsPerPixel;
        AddQuad(origin, {-grown, height - grown}, {letter.advance + grown, height + thick + grown}, 0, color, false);
    }

    // From `min` to `max`, counted from the letter's origin on the base line.
    void AddQuad(Vec2 origin, Vec2 min, Vec2 max, float lean, Color color, bool isShaded) {
        const float lineHeight = LineHeight(text.style);
        for (auto [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
            const float up = y ? max.y : min.y;
            // 0 at the foot of the line and 1 at its top: with a line height of 24, a corner 6
            // above the base line gets 0.25 + 0.25 = 0.5, halfway between the lower colour and the
            // text's own.
            const float share = std::clamp(up / lineHeight + baseLine, 0.0f, 1.0f);
            corner.position = place.Point(origin + Vec2{(x ? max.x : min.x) + up * lean, up});
            corner.color = PackColor(isShaded ? Lerp(look.lower, color, share) : color);
            text.corners.push_back(corner);
        }
    }

    TextLayout& text;
    const Matrix& place;
    const TextLook& look;
    const Canvas* sharpOn;
    // Must be declared before unitsPerPixel, which is computed from it: members are set up in the
    // order of their declaration. Using the rounded size keeps the quads as large as the glyph
    // images.
    const int glyphSize;
    const float unitsPerPixel;
    Vertex corner;
};

void TextLayout::Fill(const Matrix& place, const TextLook& look, float pixelsPerUnit, const Canvas* sharpOn) {
    corners.clear();
    Brush brush(*this, place, look, pixelsPerUnit, sharpOn);
    Vec2 distance = look.effectDistance;
    if (look.effect == TextEffect::Shadow) brush.AddShadow(distance);
    if (look.effect == TextEffect::Outline || look.effect == TextEffect::Outline8)
        brush.AddOutline(std::max(std::abs(distance.x), std::abs(distance.y)));
    // The text goes in last, so that its quads follow those of the effect and cover them.
    brush.AddText();
}
