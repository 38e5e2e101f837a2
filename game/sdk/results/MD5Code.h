// Makes a key that isn't read at a glance from a text: its bits in sixes, each as one printable letter. No digest,
// whatever its name says; stored preferences depend on it.
#pragma once

#include <string>
#include <string_view>

class MD5Code {
public:
    static std::string Encode(std::string_view source) {
        constexpr char first = '0';
        std::string code;
        uint32_t bits = 0;
        int held = 0;
        for (unsigned char byte : source) {
            bits = bits << 8 | byte;
            for (held += 8; held >= 6; held -= 6) code += char(first + (bits >> (held - 6) & 63));
        }
        if (held > 0) code += char(first + (bits << (6 - held) & 63));
        return code;
    }
};
