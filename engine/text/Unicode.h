// Texts are UTF-8. Where lengths, cuts and places were always counted in UTF-16 units, these count them so: most
// letters are one unit, those beyond U+FFFF, such as emoji, two. Broken bytes read as U+FFFD.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Unicode {

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view units);
void Append(std::string& text, char32_t letter);

size_t Length(std::string_view text);
// A part by its first unit and length. An end inside a letter leaves that letter out.
std::string Part(std::string_view text, size_t first, size_t length = std::string_view::npos);
// The unit at which a part begins, or npos.
size_t Find(std::string_view text, std::string_view part, size_t first = 0);
// Where the byte at a unit stands.
size_t ByteOf(std::string_view text, size_t unit);

// The letter that begins at a byte, moving the byte behind it.
char32_t Next(std::string_view text, size_t& byte);

}  // namespace Unicode
