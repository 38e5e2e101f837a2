// AES in CBC mode. The text is filled up to whole blocks by random bytes, the last of which tells their number, so the
// same text looks different each time.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class Cipher {
public:
    // The key has 16, 24 or 32 bytes, the vector 16; throws otherwise.
    Cipher(std::string key, std::string vector);

    std::string Encrypt(std::string_view bytes) const;
    // None when it can't have come from this key. A wrong key is noticed nearly always, not always.
    std::optional<std::string> Decrypt(std::string_view bytes) const;

private:
    std::string key, vector;
};
