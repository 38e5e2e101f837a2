/*
 * Turns UTF-8 into UTF-16 and back, and measures, cuts and searches UTF-8 by UTF-16 units. UTF-8
 * is read through Next, which takes one letter and moves the byte on, so all counts agree on what
 * is broken. ByteOf turns a unit into a byte, and Part and Find build on it.
 */
#include "engine/text/Unicode.h"

namespace Unicode {

// `byte` must lie inside the text. A broken letter moves it by one byte only, so reading takes up
// again at the very next byte.
char32_t Next(std::string_view text, size_t& byte) {
    constexpr char32_t broken = 0xFFFD;
    // Past the end this gives 0, which fails the test for a following byte, so a letter cut off by
    // the end reads as broken.
    auto at = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    uint8_t first = at(byte++);
    if (first < 0x80) return first;
    int more = first >= 0xF0 && first < 0xF5   ? 3
               : first >= 0xE0 && first < 0xF0 ? 2
               : first >= 0xC2 && first < 0xE0 ? 1
                                               : 0;
    if (more == 0) return broken;
    // Keeps the first byte's share of the bits: 5, 4 or 3 for 1, 2 or 3 more bytes. E2 82 AC gives
    // 2, then 0x82, then 0x20AC.
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        if ((at(byte + i) & 0xC0) != 0x80) return broken;
        letter = letter << 6 | (at(byte + i) & 0x3F);
    }
    // A letter written with more bytes than it needs is refused, as are the halves of UTF-16
    // pairs.
    bool tooLong = letter < (more == 2 ? 0x800u : more == 3 ? 0x10000u : 0u);
    if (tooLong || letter > 0x10FFFF || (letter >= 0xD800 && letter < 0xE000)) return broken;
    byte += more;
    return letter;
}

void Append(std::string& text, char32_t letter) {
    if (letter < 0x80)
        text += char(letter);
    else if (letter < 0x800)
        text += {char(0xC0 | letter >> 6), char(0x80 | (letter & 0x3F))};
    else if (letter < 0x10000)
        text += {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
    else
        text += {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 0x3F)), char(0x80 | (letter >> 6 & 0x3F)),
                 char(0x80 | (letter & 0x3F))};
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (size_t byte = 0; byte < text.size();) {
        char32_t letter = Next(text, byte);
        // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction: U+1F600 becomes D83D
        // DE00.
        if (letter < 0x10000)
            units += char16_t(letter);
        else
            units += {char16_t(0xD7C0 + (letter >> 10)), char16_t(0xDC00 + (letter & 0x3FF))};
    }
    return units;
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t letter = units[i];
        bool high = letter >= 0xD800 && letter < 0xDC00, low = letter >= 0xDC00 && letter < 0xE000;
        // Only a high half followed by a low one makes a letter; a half on its own becomes U+FFFD.
        if (high && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000)
            letter = 0x10000 + ((letter - 0xD800) << 10) + (units[++i] - 0xDC00);
        else if (high || low)
            letter = 0xFFFD;
        Append(text, letter);
    }
    return text;
}

size_t Length(std::string_view text) {
    size_t units = 0;
    for (size_t byte = 0; byte < text.size();) units += Next(text, byte) < 0x10000 ? 1 : 2;
    return units;
}

// A unit past the end gives the text's size. In "a", an emoji of four bytes and "b", unit 2 gives
// byte 1 and unit 3 byte 5.
size_t ByteOf(std::string_view text, size_t unit) {
    size_t byte = 0;
    for (size_t passed = 0; passed < unit && byte < text.size();) {
        size_t next = byte;
        passed += Next(text, next) < 0x10000 ? 1 : 2;
        if (passed > unit) break;  // inside a letter of two units
        byte = next;
    }
    return byte;
}

std::string Part(std::string_view text, size_t first, size_t length) {
    size_t begin = ByteOf(text, first);
    // A text never has more units than bytes, so a greater length means the rest. This also keeps
    // npos out of the sum, which would wrap.
    size_t end = length > text.size() ? text.size() : ByteOf(text, first + length);
    return std::string(text.substr(begin, end < begin ? 0 : end - begin));
}

size_t Find(std::string_view text, std::string_view part, size_t first) {
    size_t byte = text.find(part, ByteOf(text, first));
    // The unit is counted from the start of the text, not from `first`.
    return byte == std::string_view::npos ? byte : Length(text.substr(0, byte));
}

}  // namespace Unicode
