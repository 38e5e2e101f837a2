/*
 * Checks reading and writing of numbers, filling of text templates, splitting and trimming, and
 * the conversion between UTF-8 and UTF-16. Most tests are tables of input and expected result,
 * where an empty optional means that the text must be refused. The Unicode tests treat positions
 * as UTF-16 units although the strings are stored in UTF-8.
 */
#include "engine/text/Text.h"

#include <gtest/gtest.h>

#include "engine/text/Unicode.h"

namespace {

TEST(Numbers, ReadsOnlyWholeNumbers) {
    struct {
        const char* text;
        // Blanks around the number and one sign are accepted; the whole rest must be digits.
        // 2147483648 is one more than an int holds and is refused rather than wrapped.
        std::optional<int> value;
    } cases[] = {{" 12 ", 12}, {"+7", 7},   {"-7", -7},         {"12.5", {}}, {"1,000", {}}, {"", {}},
                 {" ", {}},    {"+-7", {}}, {"2147483648", {}}, {"0x10", {}}, {"1 2", {}}};
    for (auto& [text, value] : cases) EXPECT_EQ(Numbers::ParseInt(text), value) << text;
    EXPECT_EQ(Numbers::ParseULong("18446744073709551615"), UINT64_MAX);
}

TEST(Numbers, ReadsFractionsWithGroupedDigits) {
    struct {
        const char* text;
        std::optional<float> value;
    } cases[] = {{"2.5", 2.5f},   {" -.5 ", -.5f}, {"1,000", 1000.f}, {"1,234.5", 1234.5f},
                 {"1e3", 1000.f}, {"1.5.2", {}},   {"1.5,2", {}},     {"nan", {}},
                 {"inf", {}},     {"x", {}},       {",", {}}};
    for (auto& [text, value] : cases) EXPECT_EQ(Numbers::ParseFloat(text), value) << text;
}

TEST(Numbers, WritesTheShortestText) {
    struct {
        float value;
        const char* text;
    } cases[] = {{25, "25"},         {4.99f, "4.99"},  {33.333f, "33.333"},  {-0.1f, "-0.1"}, {0.0001f, "0.0001"},
                 {1e7f, "10000000"}, {1e20f, "1E+20"}, {1.5e-7f, "1.5E-07"}, {0, "0"},        {100, "100"}};
    for (auto [value, text] : cases) EXPECT_EQ(Numbers::ToText(value), text);
    EXPECT_EQ(Numbers::ToText(0.1 + 0.2), "0.30000000000000004");
    EXPECT_EQ(Numbers::Grouped(1234567), "1,234,567");
    // The minus sign is no digit, so three digits stay without a comma.
    EXPECT_EQ(Numbers::Grouped(-999), "-999");
    EXPECT_EQ(Numbers::Grouped(-1000), "-1,000");
}

TEST(Numbers, DecimalsRoundAsAReaderWould) {
    struct {
        double value;
        int decimals;
        const char* text;
    } cases[] = {{6.25, 1, "6.3"}, {1.005, 2, "1.01"}, {99.96, 1, "100.0"}, {0.04, 1, "0.0"}, {-0.04, 1, "0.0"},
                 {0.05, 1, "0.1"}, {12, 2, "12.00"},   {2.5, 0, "3"},       {0.5, 0, "1"},    {0.049, 1, "0.0"}};
    for (auto [value, decimals, text] : cases) EXPECT_EQ(Numbers::Fixed(value, decimals), text) << value;
}

TEST(Text, FillsPlaces) {
    EXPECT_EQ(Text::Format("{1} of {0}, {1}", 5, "two"), "two of 5, two");
    EXPECT_EQ(Text::Format("{0:n0} / {1:n0}", 1234567, 999.6f), "1,234,567 / 1,000");
    EXPECT_EQ(Text::Format("{0:0.0}% ({1:D2}) {2:00}", 6.25f, 7, 5), "6.3% (07) 05");
    // Places without a matching value and a lone brace stay as written, and doubled braces give
    // single ones.
    EXPECT_EQ(Text::Format("{0} {3} {} {{0}} {", "a"), "a {3} {} {0} {");
    // Inserted text isn't searched for places again, or a value with braces would be replaced once
    // more.
    EXPECT_EQ(Text::Format("{0}", "{0}"), "{0}");
}

TEST(Text, SplitsAndJoins) {
    EXPECT_EQ(Text::Split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
    // An empty text has one empty part, not none.
    EXPECT_EQ(Text::Split("", ","), std::vector<std::string>{""});
    EXPECT_EQ(Text::Replace("aXbX", "X", "--"), "a--b--");
    EXPECT_EQ(Text::Trim(" \r\n a b\t"), "a b");
    EXPECT_EQ(Text::Trim("  "), "");
}

// Saved names and texts of tables were always cut and searched in UTF-16 units.
TEST(Unicode, CountsInUtf16Units) {
    std::string text = "a龙🐉z";
    // The emoji takes two units, the other three signs one each: 1 + 1 + 2 + 1 = 5. That is why
    // "z" is found at 4.
    EXPECT_EQ(Unicode::Length(text), 5u);
    EXPECT_EQ(Unicode::ToUtf16(text), u"a龙🐉z");
    EXPECT_EQ(Unicode::ToUtf8(Unicode::ToUtf16(text)), text);
    EXPECT_EQ(Unicode::Find(text, "z"), 4u);
    EXPECT_EQ(Unicode::Part(text, 1, 1), "龙");
    EXPECT_EQ(Unicode::Part(text, 2, 2), "🐉");
    EXPECT_EQ(Unicode::Part(text, 0, 3), "a龙");  // half an emoji is none
    EXPECT_EQ(Unicode::Part(text, 4), "z");
    EXPECT_EQ(Unicode::Part(text, 9), "");
}

TEST(Unicode, BrokenBytesNeverHang) {
    // The first byte announces two more, but "z" isn't one of them. One replacement sign stands
    // for the broken byte and "z" is kept.
    EXPECT_EQ(Unicode::ToUtf16("\xE9z"), u"\uFFFDz");
    EXPECT_EQ(Unicode::ToUtf16("\xF0\x9F"), u"\uFFFD\uFFFD");
    // An overlong form of zero, which UTF-8 forbids. Each of its bytes is replaced.
    EXPECT_EQ(Unicode::ToUtf16("\xC0\x80"), u"\uFFFD\uFFFD");
    // The first half of a surrogate pair without its second half.
    EXPECT_EQ(Unicode::ToUtf8(u"\xD83Dz"), "\uFFFDz");
}

}  // namespace
