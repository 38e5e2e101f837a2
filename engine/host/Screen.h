// The window or the offscreen picture.
#pragma once

#include <filesystem>
#include <string>

#include "engine/scene/Vector.h"

class Screen {
public:
    static int Width();
    static int Height();
    // Never 0: taps and drags are told apart by inches.
    static float DotsPerInch();
};
