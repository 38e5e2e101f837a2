// Short films that the player may watch for a reward.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"

// What for. The publisher knows them by these numbers.
ENUMERATION(VideoType, FLOATING_REWARD = -5, BUILD_SPPED_UP = -4, NORMAL_DRAGON_BUILD = -3, NORMAL_DRAGON_SLEEP = -2,
            NORMAL_ENERGY = -1)

class VideoUtil {
public:
    static bool isVideoReady() { return false; }
    // Tells whether it was watched to its end.
    static void PlayVideo(VideoType type, Callback<bool> watched) {
        UNBUILT("films for rewards");
        watched(false);
    }
};
