// Bundles that the player has bought.
#pragma once

#include <string>

#include "engine/host/Log.h"

class BundleStore {
public:
    static bool IsBought(const std::string& objectName) {
        UNBUILT("timed bundles");
        return true;
    }
};
