/*
 * Turns bytes into Base64 and back by OpenSSL's block functions, with a stricter check of the text
 * than theirs. Long input goes through in parts of whole groups, so only the last part can have
 * padding and the results join without a seam.
 */
#include "engine/io/Base64.h"

#include <openssl/evp.h>

namespace {

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

// The library counts in ints; whole groups of both forms.
constexpr size_t bytesAtOnce = size_t(3) << 24, lettersAtOnce = size_t(4) << 24;

}  // namespace

std::string Base64::Encode(std::string_view bytes) {
    // Each 3 bytes, or what is left of them, take 4 letters: 4 bytes take (4 + 2) / 3 * 4 = 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the library ends it with a zero
    size_t written = 0;
    for (size_t at = 0; at < bytes.size(); at += bytesAtOnce) {
        std::string_view part = bytes.substr(at, bytesAtOnce);
        written +=
            EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data() + written), Bytes(part), int(part.size()));
    }
    text.resize(written);
    return text;
}

std::optional<std::string> Base64::Decode(std::string_view text) {
    constexpr const char* alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    static const auto isLetter = [] {
        std::array<bool, 256> is{};
        for (const char* letter = alphabet; *letter; ++letter) is[uint8_t(*letter)] = true;
        return is;
    }();
    if (text.size() % 4 != 0) return std::nullopt;
    // A "=" further ahead fails the test below: "A===" leaves "A=" to check.
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    // The library passes over some letters that don't belong here.
    for (char letter : text.substr(0, text.size() - padding))
        if (!isLetter[uint8_t(letter)]) return std::nullopt;

    std::string bytes(text.size() / 4 * 3, '\0');
    size_t written = 0;
    for (size_t at = 0; at < text.size(); at += lettersAtOnce) {
        std::string_view part = text.substr(at, lettersAtOnce);
        int count =
            EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data() + written), Bytes(part), int(part.size()));
        if (count < 0) return std::nullopt;
        written += count;
    }
    // The library counts padding as zero bytes: "QQ==" gives 3, of which 2 are cut off, leaving
    // "A".
    bytes.resize(written - padding);
    return bytes;
}
