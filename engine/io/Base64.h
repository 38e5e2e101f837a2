// Bytes as plain text: the standard alphabet with "=" at the end, without line breaks.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Base64 {

std::string Encode(std::string_view bytes);
// None when the text isn't exactly such a text.
std::optional<std::string> Decode(std::string_view text);

}  // namespace Base64
