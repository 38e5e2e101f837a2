// A text of the UI. Without a size it is as large as its text; with a width its lines break there; with both, its
// letters shrink until the text fits.
#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/Widget.h"

ENUMERATION(Alignment, ByPivot, Left, Center, Right)

class Label : public Widget {
    DESCRIBED(Label, Widget)
public:
    // The whole text with its marks, also when only a part of it shows.
    const std::string& Text() const;
    void SetText(std::string_view to);
    // The text of a term, now and after each change of language, see Terms.
    void SetTerm(std::string_view to);
    const std::string& Term() const { return term; }

    float size = 32;  // of the letters
    bool bold = true, italic = false;
    Alignment alignment = Alignment::ByPivot;
    bool marks = true;    // see TextLayout
    int lines = 0;        // so many at most; 0 is no limit
    bool shrinks = true;  // otherwise what doesn't fit is cut off
    float lineGap = 0, letterGap = 0;
    Color lowerColor{-1, 0, 0, 0};  // with a red of 0 or more: what the colour becomes towards the foot of each line
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    Vec2 effectDistance{1, 1};

    // Keeps within the other widget on its object, so far from its left and lower and its right and upper side.
    bool within = false;
    Vec2 marginLow, marginHigh;

    const TextLayout& Layout() const;
    Vec2 LayoutPlace() const;  // of its lower left, in the object's own units

    Box Area() const override;
    void Draw(Canvas& canvas) override;

private:
    const Widget* Around() const;
    Vec2 Told() const override;
    Vec2 Measure(Vec2 told) const override;
    void Lay(Vec2 told) const;
    TextAlignment LineAlignment() const;

    mutable std::string text;
    std::string term;
    mutable uint32_t shownLanguage = 0;  // the text is that of the term in this one

    mutable TextLayout layout;
    // Shrunk letters are found once for each text and size.
    struct Fit {
        std::string text;
        TextStyle style;
        Vec2 told;
        float size = 0;
    };
    mutable Fit fit;
};
