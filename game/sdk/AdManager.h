// Whether an advertisement covers the game, which waits meanwhile.
#pragma once

#include "game/sdk/VideoUtil.h"

class AdManager {
public:
    static bool AdIsPlaying() { return VideoUtil::IsPlaying(); }
};
