/*
 * Reads numbers from text and writes them, whatever the machine's locale. Reading trims, drops
 * grouping commas where they are allowed and then demands that the whole text is one number.
 * Writing a fraction starts from the shortest digits that read back as the same value and sets the
 * point by hand. Rounding to fixed decimals works on those digits, not on the binary value.
 */
#include "engine/text/Numbers.h"

#include <charconv>
#include <cmath>

#include "engine/text/Text.h"

namespace Numbers {
namespace {

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    text = Text::Trim(text);
    // from_chars knows no plus sign. Once it is removed, "+-5" would pass as -5, hence the second
    // test.
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return {};
    }
    Number value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Refuses empty text, values out of range and anything left behind the number.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(value)) return {};  // from_chars reads "inf" and "nan"
    return value;
}

// Without the commas that stand between digits.
std::string Ungrouped(std::string_view text) {
    std::string plain;
    // Commas go only from the whole part. One at the very start or behind the point stays and
    // makes Parse fail: "1,234.5" becomes "1234.5", but "1.5,0" is refused.
    size_t decimals = std::min(text.find_first_of(".eE"), text.size());
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] != ',' || i == 0 || i >= decimals) plain += text[i];
    return plain;
}

// A number's shortest digits, and where its decimal point stands among them: "499" and 1 for 4.99.
struct Digits {
    std::string digits;
    int point;
};
template <class Number>
Digits ShortestDigits(Number magnitude) {
    char text[64];
    // Scientific form has one digit in front of the point, so the point stands at 1 plus the
    // exponent: 0.05 is "5e-02", giving "5" and -1.
    auto end = std::to_chars(text, text + sizeof text, magnitude, std::chars_format::scientific).ptr;
    std::string_view all(text, end - text);
    size_t exponent = all.find('e');
    Digits result{std::string(1, all[0]), 1};
    if (exponent > 2) result.digits += all.substr(2, exponent - 2);
    std::string_view power = all.substr(exponent + 1);
    if (power.starts_with('+')) power.remove_prefix(1);
    int shift = 0;
    std::from_chars(power.data(), power.data() + power.size(), shift);
    result.point += shift;
    return result;
}

template <class Number>
std::string Shortest(Number value) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // Catches negative zero too, which would otherwise get a minus sign.
    if (value == 0) return "0";
    auto [digits, point] = ShortestDigits(std::abs(value));
    std::string text = value < 0 ? "-" : "";
    // Very large and very small values get an exponent: 1e14 is still written out, 1e15 becomes
    // "1E+15"; 0.00001 is written out, 0.000001 becomes "1E-06".
    if (point > 15 || point < -4) {
        text += digits[0];
        if (digits.size() > 1) text += "." + digits.substr(1);
        return text + fmt::format("E{}{:02}", point > 0 ? '+' : '-', std::abs(point - 1));
    }
    if (point <= 0) return text + "0." + std::string(-point, '0') + digits;
    // Zeros fill up to the point: "12" with the point at 4 is 1200.
    if (digits.size() <= size_t(point)) return text + digits + std::string(point - digits.size(), '0');
    return text + digits.substr(0, point) + "." + digits.substr(point);
}

template <class Number>
std::string WithDecimals(Number value, int decimals) {
    if (!std::isfinite(value)) return Shortest(value);
    auto [digits, point] = ShortestDigits(std::abs(value));
    // Every digit that is asked for, with at least one in front of the point.
    if (point < 1) digits.insert(0, 1 - point, '0'), point = 1;
    size_t wanted = size_t(point) + decimals;
    // The first digit dropped decides, halves away from zero: 1.005 with two decimals gives 1.01,
    // though its binary value lies slightly below the half.
    bool up = digits.size() > wanted && digits[wanted] >= '5';
    digits.resize(wanted, '0');
    // Carries leftwards through nines: 9.99 with one decimal goes from "99" to "00", and the 1 put
    // in front makes it "10.0".
    for (size_t i = wanted; up && i-- > 0;) {
        up = digits[i] == '9';
        digits[i] = up ? '0' : digits[i] + 1;
    }
    if (up) digits.insert(0, 1, '1'), ++point;
    // What rounds to zero loses its sign: -0.001 with two decimals is "0.00".
    bool negative = value < 0 && digits.find_first_not_of('0') != std::string::npos;
    std::string text = (negative ? "-" : "") + digits.substr(0, point);
    return decimals > 0 ? text + "." + digits.substr(point) : text;
}

}  // namespace

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return Parse<int64_t>(text); }
std::optional<uint64_t> ParseULong(std::string_view text) { return Parse<uint64_t>(text); }
// Trimmed beforehand, so that Ungrouped sees the real first character.
std::optional<float> ParseFloat(std::string_view text) { return Parse<float>(Ungrouped(Text::Trim(text))); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(Ungrouped(Text::Trim(text))); }
std::optional<int64_t> ParseGrouped(std::string_view text) { return Parse<int64_t>(Ungrouped(Text::Trim(text))); }

// Float keeps its own overload, because 0.1f widened to double would show the digits of its
// rounding error.
std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }

std::string Grouped(int64_t value) {
    std::string text = std::to_string(value);
    // Goes from right to left, so that commas already set don't shift the places still to come.
    // Stopping above the first digit keeps -123456 from becoming "-,123,456".
    for (int i = int(text.size()) - 3, first = value < 0 ? 1 : 0; i > first; i -= 3) text.insert(i, ",");
    return text;
}

std::string Fixed(float value, int decimals) { return WithDecimals(value, decimals); }
std::string Fixed(double value, int decimals) { return WithDecimals(value, decimals); }

// Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
int64_t Round(double value) { return std::llrint(value); }

}  // namespace Numbers
