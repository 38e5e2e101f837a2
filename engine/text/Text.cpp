/*
 * Trims, splits, joins, replaces and compares texts byte by byte, and puts values into the
 * numbered places of a text. Format finds the places and hands whatever follows a colon to
 * Value::As, which has ReadPattern turn it into counts of digits and decimals and then writes the
 * number that way. Rounding and parsing are left to Numbers. The functions keep no state; the
 * trimming ones return views into the caller's text, which must outlive them.
 */
#include "engine/text/Text.h"

#include <cmath>

namespace Text {
namespace {

constexpr std::string_view whiteSpace = " \t\r\n\v\f";

char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; }

// How many decimals a pattern asks for, and how many digits before them; none for an unknown pattern.
struct Pattern {
    bool grouped = false, plain = false;
    int digits = 1, decimals = 0;
};
Pattern ReadPattern(std::string_view text) {
    Pattern pattern;
    // -1 means that no count was written: "n" falls back to two decimals, while "n0" asks for
    // none. A tail that isn't a number counts as 0.
    int count = text.size() > 1 ? Numbers::ParseInt(text.substr(1)).value_or(0) : -1;
    if (text.empty())
        pattern.plain = true;
    else if (text[0] == 'n' || text[0] == 'N')
        pattern.grouped = true, pattern.decimals = count < 0 ? 2 : count;
    else if (text[0] == 'f' || text[0] == 'F')
        pattern.decimals = count < 0 ? 2 : count;
    else if (text[0] == 'd' || text[0] == 'D')
        pattern.digits = std::max(count, 1);
    else if (text.find_first_not_of("0.") == std::string_view::npos) {
        // "0.00" has its point at 1, which gives one digit before it and 4 - 1 - 1 = 2 decimals;
        // "00" has no point and gives two digits.
        size_t point = std::min(text.find('.'), text.size());
        pattern.digits = int(point);
        pattern.decimals = point < text.size() ? int(text.size() - point - 1) : 0;
    } else
        pattern.plain = true;
    return pattern;
}

}  // namespace

std::string_view TrimStart(std::string_view text) {
    return text.substr(std::min(text.find_first_not_of(whiteSpace), text.size()));
}
// For a blank text the search gives npos, and npos + 1 wraps to 0, which leaves an empty view.
std::string_view TrimEnd(std::string_view text) { return text.substr(0, text.find_last_not_of(whiteSpace) + 1); }
std::string_view Trim(std::string_view text) { return TrimEnd(TrimStart(text)); }

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    for (size_t from = 0;;) {
        // An empty separator would be found at the same place for ever, so the text stays whole.
        size_t at = separator.empty() ? std::string_view::npos : text.find(separator, from);
        parts.emplace_back(text.substr(from, at == std::string_view::npos ? at : at - from));
        if (at == std::string_view::npos) return parts;
        from = at + separator.size();
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (i > 0) text += separator;
        text += parts[i];
    }
    return text;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
    return what.empty() ? std::string(text) : Join(Split(text, what), with);
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), Lower);
    return lower;
}
std::string ToUpper(std::string_view text) {
    std::string upper(text);
    for (char& c : upper)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
    return upper;
}
bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

std::string Value::As(std::string_view patternText) const {
    if (kind == Plain) return text;
    Pattern pattern = ReadPattern(patternText);
    if (pattern.plain) {
        if (kind == Whole) return std::to_string(whole);
        return kind == Single ? Numbers::ToText(float(number)) : Numbers::ToText(number);
    }
    // Whole numbers get their decimals as written zeros and not by way of a double, which can't
    // hold every digit of a large one.
    std::string all = kind == Whole
                          ? std::to_string(whole) + (pattern.decimals ? "." + std::string(pattern.decimals, '0') : "")
                      : kind == Single ? Numbers::Fixed(float(number), pattern.decimals)
                                       : Numbers::Fixed(number, pattern.decimals);
    size_t first = all.starts_with('-') ? 1 : 0;
    size_t point = std::min(all.find('.'), all.size());
    // The zeros go in behind the minus sign: -5 with "00" becomes "-05".
    if (point - first < size_t(pattern.digits)) all.insert(first, pattern.digits - (point - first), '0');
    // From right to left, so that the places still to come don't shift: "-1234567" gets its commas
    // at 5 and then at 2.
    if (pattern.grouped)
        for (size_t i = point; i > first + 3;) all.insert(i -= 3, ",");
    return all;
}

std::string Format(std::string_view text, const std::vector<Value>& values) {
    std::string filled;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if ((c == '{' || c == '}') && i + 1 < text.size() && text[i + 1] == c) {
            filled += c;
            ++i;
            continue;
        }
        size_t end = c == '{' ? text.find('}', i) : std::string_view::npos;
        if (end != std::string_view::npos) {
            std::string_view place = text.substr(i + 1, end - i - 1);
            size_t colon = std::min(place.find(':'), place.size());
            auto index = Numbers::ParseInt(place.substr(0, colon));
            if (index && *index >= 0 && size_t(*index) < values.size()) {
                filled += values[*index].As(colon < place.size() ? place.substr(colon + 1) : "");
                i = end;
                continue;
            }
        }
        // A brace that opens no usable place is copied alone and reading goes on right behind it,
        // so "{x{0}" still gets its value after "{x".
        filled += c;
    }
    return filled;
}

}  // namespace Text
