/*
 * Lays out a text for the room that its widget or the one around it gives, and draws it with its
 * look. Measure, Layout, LayoutPlace and Draw all go through Lay, which sets the one shared layout
 * anew, so that changed fields take effect without a notice. A term is turned into text only when
 * the text is asked for.
 */
#include "engine/ui/Label.h"

#include "engine/text/Terms.h"

DESCRIBE(Label, text, term, size, bold, italic, alignment, marks, lines, shrinks, lineGap, letterGap, lowerColor,
         effect, effectColor, effectDistance, within, marginLow, marginHigh)

// Counts the changes of language, so that each label asks for its term when it is next looked at.
static uint32_t language = 1;
// The initializer runs once at the start of the program and is there to add the listener; the
// value itself doesn't matter.
static const bool listens = (Terms::OnChange.Add([] { ++language; }), true);

const std::string& Label::Text() const {
    if (!term.empty() && shownLanguage != language) {
        shownLanguage = language;
        text = Terms::Get(term);
    }
    return text;
}

void Label::SetText(std::string_view to) {
    // Without a term, a later change of language leaves this text alone.
    term.clear();
    text = to;
}

void Label::SetTerm(std::string_view to) {
    term = to;
    text.clear();
    // The count of languages starts at 1, so 0 makes the next call of Text fetch the term.
    shownLanguage = 0;
}

// ---- size ----

TextAlignment Label::LineAlignment() const {
    // The remainder by 3 is the pivot's column; the other alignments start at 1, after ByPivot,
    // hence the minus 1.
    return TextAlignment(alignment == Alignment::ByPivot ? int(GetPivot()) % 3 : int(alignment) - 1);
}

// Sets the text for a widget of this size, of which a side of 0 is free.
void Label::Lay(Vec2 told) const {
    TextStyle style;
    style.size = size;
    style.bold = bold, style.italic = italic;
    style.marks = marks;
    style.alignment = LineAlignment();
    style.width = told.x;
    style.lines = lines;
    style.lineGap = lineGap, style.letterGap = letterGap;
    const std::string& shown = Text();
    // With a free width, or a free height and no limit of lines, there is nothing to shrink for.
    if (told.x <= 0 || (told.y <= 0 && lines == 0)) return layout.Set(shown, style);
    auto fits = [&] {
        return !layout.IsCut() && layout.Size().x <= told.x + 0.5f && (told.y <= 0 || layout.Size().y <= told.y + 0.5f);
    };
    if (!shrinks) {
        if (told.y > 0) {
            // A height of 100 with lines of 32 has room for 3. The small addition keeps a rounding
            // error from losing a line, and one line always stays.
            int room = std::max(int(told.y / TextLayout::LineHeight(style) + 0.01f), 1);
            style.lines = lines > 0 ? std::min(lines, room) : room;
        }
        return layout.Set(shown, style);
    }
    // The style is compared while it still holds the full size, as it was when the fit was stored.
    if (fit.size > 0 && fit.told == told && fit.style == style && fit.text == shown) {
        style.size = fit.size;
        return layout.Set(shown, style);
    }
    fit = {shown, style, told, size};
    layout.Set(shown, style);
    if (fits()) return;
    // The largest size that fits, to a fiftieth.
    float low = 0, high = size;
    // Halves the range between a size that fits and one that doesn't: from 32 it takes six rounds
    // to get below 0.64.
    while (high - low > size / 50) {
        style.size = (low + high) / 2;
        layout.Set(shown, style);
        (fits() ? low : high) = style.size;
    }
    // The last size tried may have been too large, so the layout is set again with the largest
    // that did fit.
    fit.size = style.size = std::max(low, 1.0f);
    layout.Set(shown, style);
}

const Widget* Label::Around() const {
    if (!within) return nullptr;
    for (Component* component : Object().Components())
        if (const Widget* each = ComponentAs<Widget>(*component); each && each != this && !each->IsDoomed()) return each;
    return nullptr;
}

Box Label::Area() const {
    const Widget* around = Around();
    if (!around) return Widget::Area();
    Box area = around->Area();
    return {area.min + marginLow, area.max - marginHigh};
}

Vec2 Label::Told() const {
    const Widget* around = Around();
    if (!around) return Widget::Told();
    Vec2 size = around->Area().Size().Flat() - marginLow - marginHigh;
    // A side of 0 would mean a free one, so margins larger than the widget leave 1.
    return {std::max(size.x, 1.0f), std::max(size.y, 1.0f)};
}

Vec2 Label::Measure(Vec2 told) const {
    if (told.x > 0 && told.y > 0) return told;
    Lay(told);
    // Whole units, so that the text still fits when it is told its own size.
    return {told.x > 0 ? told.x : std::ceil(layout.Size().x), told.y > 0 ? told.y : std::ceil(layout.Size().y)};
}

const TextLayout& Label::Layout() const {
    Lay(Told());
    return layout;
}

Vec2 Label::LayoutPlace() const {
    Box area = Area();
    Vec2 free = area.Size().Flat() - Layout().Size();
    // The alignment gives 0, a half or all of the free width: a centred text of 120 in 200 starts
    // at 40.
    return area.min.Flat() + Vec2{free.x * float(LineAlignment()) / 2, free.y * ShareOf(GetPivot()).y};
}

// ---- drawing ----

void Label::Draw(Canvas& canvas) {
    TextLook look;
    look.color = ShownColor();
    if (look.color.a <= 0) return;
    look.lower = lowerColor;
    look.effect = effect;
    look.effectColor = effectColor;
    look.effectDistance = effectDistance;
    look.gray = uint8_t(Inherited().gray * 255);
    look.value = uint8_t(std::clamp(Inherited().value * 128, 0.0f, 255.0f));
    Matrix place = Object().World();
    // LayoutPlace also lays the text out, so it has to come before the layout is drawn.
    place.place = place.Point(LayoutPlace());
    layout.Draw(canvas, place, look);
}
