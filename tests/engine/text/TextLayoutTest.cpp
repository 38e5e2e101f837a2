/*
 * Measures laid-out text: its size, its line breaks, what counts as cut, and the way between bytes
 * and places. The tests compare layouts with each other rather than with fixed pixel sizes where
 * they can, so they lean little on the font's exact widths. Positions in the text are UTF-8 byte
 * offsets, and heights grow upwards from the last line, whose caret lies at y = 0.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

// A width of 0 lets lines run on without wrapping, and 0 lines sets no limit to their number.
static TextLayout Laid(std::string_view text, float width = 0, int lines = 0) {
    TextStyle style;
    style.width = width;
    style.lines = lines;
    TextLayout layout;
    layout.Set(text, style);
    return layout;
}

TEST(TextLayout, KnowsItsSizeAtOnce) {
    EXPECT_EQ(Laid("").Size(), Vec2());
    Vec2 one = Laid("Merge").Size();
    EXPECT_GT(one.x, 24);
    EXPECT_EQ(Laid("Merge\nit").Size(), Vec2(one.x, one.y * 2));
    // The width of a space is found as "a b" less "a" and "b", so the test needs no number from
    // the font.
    EXPECT_FLOAT_EQ(Laid("Merge Merge").Size().x, one.x * 2 + Laid("a b").Size().x - Laid("a").Size().x - Laid("b").Size().x);
}

TEST(TextLayout, MarksTakeNoRoom) {
    const char* marked[] = {"[A804FF]Merge[-]", "Me[s]rg[/s]e", "[c][00ff0080]Mer[-][/c]ge"};
    for (const char* text : marked) {
        EXPECT_EQ(Laid(text).Plain(), "Merge") << text;
        EXPECT_FLOAT_EQ(Laid(text).Size().x, Laid("Merge").Size().x) << text;
    }
    // Looks like a mark but isn't one, so the text must stay as written. The last has six signs
    // like a colour, but G is no hexadecimal digit.
    for (const char* plain : {"[3/5]", "a [", "[]", "[12345G]"}) EXPECT_EQ(Laid(plain).Plain(), plain);
}

TEST(TextLayout, BreaksWhereALanguageAllowsIt) {
    struct Case {
        const char* text;
        float width;
        int lines;
    } cases[] = {
        {"three small eggs", 150, 2},     // at a space
        {"three small eggs", 1000, 1},
        {"Unterwasserschatz", 100, 3},   // no space: wherever it must
        {"合成三个相同的物品", 24 * 5, 2},  // between any two
        {"合成三个相，同", 24 * 5, 2},
        {"같은 것 셋을 합치세요", 24 * 5, 3},  // at a space
    };
    for (const Case& each : cases) {
        TextLayout layout = Laid(each.text, each.width);
        EXPECT_EQ(layout.Lines(), each.lines) << each.text;
        EXPECT_LE(layout.Size().x, each.width) << each.text;
    }
    // A comma never starts a line.
    TextLayout comma = Laid("合成三个相，同", 24 * 5);
    // Five signs fit, so the comma would be first on the next line. The sign before it moves down
    // as well: the break falls after the fourth sign, not the fifth. A caret with y above 0 is on
    // the upper line.
    EXPECT_GT(comma.CaretPlace(strlen("合成三")).y, 0);
    EXPECT_EQ(comma.CaretPlace(strlen("合成三个")).y, 0);
}

TEST(TextLayout, PartsLongWordsAtSoftHyphens) {
    const char* word = "Regenbogen\u00adstein";
    EXPECT_EQ(Laid(word).Size(), Laid("Regenbogenstein").Size()) << "where it fits it doesn't show";
    // Measured with a visible hyphen, since that is what has to fit at the break. One pixel more
    // lets the word part there, one less forces a break elsewhere, which counts as cut.
    const float first = Laid("Regenbogen-").Size().x;
    EXPECT_EQ(Laid(word, first + 1).Lines(), 2);
    EXPECT_NEAR(Laid(word, first + 1).Size().x, first, 0.5f) << "the hyphen shows at the end";
    EXPECT_TRUE(Laid(word, first - 1).IsCut()) << "without room for it the word can't part there";
}

TEST(TextLayout, LeavesNoSingleWordForTheLastOfCentredLines) {
    TextStyle style;
    style.alignment = TextAlignment::Center;
    for (const char* text : {"Merge three small eggs and one", "没有可合成的了，花园灌木里还有"}) {
        // Slightly too narrow for one line, so plain filling would leave a tiny rest below. The
        // lines are evened out instead, and the widest stays under 70% of the width.
        style.width = Laid(text).Size().x * 0.95f;
        TextLayout layout;
        layout.Set(text, style);
        EXPECT_EQ(layout.Lines(), 2) << text;
        EXPECT_LT(layout.Size().x, style.width * 0.7f) << text;
    }
    // Japanese breaks where a phrase ends, unless that takes another line.
    for (auto [text, width, first] : {std::tuple{"贈りもののお礼です", 8.5f, "贈りものの"},
                                      {"できるだけ早く見つけてね", 9.5f, "できるだけ早く"},
                                      {"あと1日13時間で開きます", 9.5f, "あと1日13時間で"},
                                      {"うさぎがたくさん", 4.2f, "うさぎが"}}) {
        // The widths in the table are counted in signs of the font's size, so 8.5 has room for
        // eight full signs and a half.
        style.width = style.size * width;
        TextLayout layout;
        layout.Set(text, style);
        EXPECT_EQ(layout.Lines(), 2) << text;
        // One byte less still lies within the phrase's last sign, which has to be on the upper
        // line. The offset right behind it belongs to the lower one.
        EXPECT_GT(layout.CaretPlace(strlen(first) - 1).y, 0) << text;
        EXPECT_EQ(layout.CaretPlace(strlen(first)).y, 0) << text;
    }
    // Just wide enough for the longer word. Evening out the lines must not part a word here, so
    // the size equals that of the layout without centring.
    style.width = Laid("egg").Size().x;
    TextLayout whole;
    whole.Set("an egg", style);
    EXPECT_EQ(whole.Size(), Laid("an egg", style.width).Size());
}

TEST(TextLayout, CutsWhatDoesNotFitInItsLines) {
    EXPECT_TRUE(Laid("three small eggs", 80, 2).IsCut());
    EXPECT_EQ(Laid("three small eggs", 80, 2).Lines(), 2);
    EXPECT_FALSE(Laid("three small", 80, 2).IsCut());
    // Without a limit on lines a text still counts as cut when a word had to be parted. The case
    // below breaks at a hyphen and between Chinese signs, which is allowed.
    EXPECT_TRUE(Laid("Unterwasserschatz", 100).IsCut());
    EXPECT_FALSE(Laid("Unterwasser-Schatz\n彩虹原石彩虹原石彩虹原石", 180).IsCut());
}

TEST(TextLayout, NeverBreaksInsideASign) {
    // A letter and its combining marks are one sign. In a width of 1 the first text stays on one
    // line, and the longer second one breaks just at its space.
    for (const char* text : {"q\u0301", "q\u0301\u0323 q\u0301"}) {
        TextLayout narrow = Laid(text, 1);
        EXPECT_EQ(narrow.Lines(), std::string_view(text).size() > 3 ? 2 : 1);
    }
}

TEST(TextLayout, FindsTheLetterUnderAPlace) {
    TextLayout layout = Laid("añb\nccc");
    // Byte 2 is left out because it lies inside the two-byte letter. 4 is the end of the first
    // line and 5 the start of the second, so they must stay apart. The small shift puts the point
    // inside the line, right of the caret.
    for (size_t byte : {0, 1, 3, 4, 5, 7, 8}) EXPECT_EQ(layout.ByteAt(layout.CaretPlace(byte) + Vec2{1, 5}), byte);
}
