/*
 * Packs a text as its length and a gzip stream in Base64, and unpacks it only when the length
 * agrees.
 */
#include "game/core/framework/StringUtils.h"

#include "engine/io/Base64.h"
#include "engine/io/Gzip.h"

std::string StringUtils::CompressGZIP(std::string_view text) {
    std::string bytes;
    // Lowest byte first: a text of 300 bytes starts with 2C 01 00 00.
    for (int shift = 0; shift < 32; shift += 8) bytes += char(text.size() >> shift & 0xff);
    return Base64::Encode(bytes + Gzip::Compress(text));
}

std::optional<std::string> StringUtils::DecompressGZIP(std::string_view compressed) {
    // 64 MiB. A larger stated length is refused before anything is inflated.
    constexpr size_t longest = 64 << 20;
    std::optional<std::string> bytes = Base64::Decode(compressed);
    if (!bytes || bytes->size() < 4) return std::nullopt;
    size_t length = 0;
    for (int i = 0; i < 4; ++i) length |= size_t(uint8_t((*bytes)[i])) << (8 * i);
    if (length > longest) return std::nullopt;
    std::optional<std::string> text = Gzip::Decompress(std::string_view(*bytes).substr(4), length);
    return text && text->size() == length ? text : std::nullopt;
}
