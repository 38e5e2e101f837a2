// The texts of a teaser: it tells players who were picked for a test that something special is coming to them. They
// don't belong to the language data, and are asked for by codes such as "en" and "zh-CN".
#pragma once

#include <string>
#include <string_view>

#include "game/text/ScriptLocalization.h"

class HypeConstants {
public:
    static constexpr const char* HYPE_SEGMENT = "VIPER_USER";  // which players see it
    static constexpr const char* SEGMENTS_RECEIVED = "segmentsReceived";
    // How often it has been shown, and how often it may be.
    static constexpr const char* HYPE_POPUP_SHOWN = "hypePopupShown";
    static constexpr const char* HYPE_POPUP_MAX_SHOW_COUNT = "hypePopupMaxShowCount";

    // Empty for another code.
    static std::string GetTitle(std::string_view langCode);
    static std::string GetDesc(std::string_view langCode);
    static std::string GetConfirm(std::string_view langCode) {
        return ScriptLocalization::Script::Button_OkayExclaim();
    }
};
