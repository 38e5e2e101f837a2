// The guides that only hint and never hold the player up.
#pragma once

#include "engine/host/Log.h"

class GuideSoftManager {
public:
    static void GuideUnlockMist() { UNBUILT("soft guides"); }
    static void EndUnlockMist() { UNBUILT("soft guides"); }
    static void ClickFogGuide() { UNBUILT("soft guides"); }
};
