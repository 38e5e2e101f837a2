// The language of the game.
#pragma once

#include <string>

class LanguageManager {
public:
    static std::string CurrentLangaugeCode();  // such as "en" and "zh-CN"
};
