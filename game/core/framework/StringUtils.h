// Texts in a compressed form that can stand in another text.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class StringUtils {
public:
    // Base64 of the length in bytes, 32 bits from the lowest, and the gzip stream.
    static std::string CompressGZIP(std::string_view text);
    // None when it is no such text, or not as long as it says.
    static std::optional<std::string> DecompressGZIP(std::string_view compressed);
};
