// The texts that players read, by the keys of their terms, in the current language.
#pragma once

#include <string>
#include <string_view>

class ScriptLocalization {
public:
    // The key itself when no language source has it.
    static std::string Get(std::string_view term);
};
