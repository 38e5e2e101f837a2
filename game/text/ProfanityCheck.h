// Which names are refused.
#pragma once

#include <string>

#include "engine/host/Log.h"

class ProfanityCheck {
public:
    static bool IsProfane(const std::string& input) {
        UNBUILT("names that are refused");
        return false;
    }
    static void ShowNameNotAllowedModal(const std::string& name) {}
};
