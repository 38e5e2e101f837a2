// The words of the films and other advertisements that the publisher shows.
#pragma once

#include "engine/scene/Enumeration.h"

// What a pool serves, and what a single unit is. Films for a reward are `Video`; the game asks for nothing else.
ENUMERATION(AdType, Null = -1, AD = 0, Video = 1, Banner = 2, ScreenVideo = 3, NativeModel = 4, NatveRendering = 5,
            OpenScreen = 6, InformationFlow = 7, FloatIcon = 8)

// What follows from a request at once. `PLAYING`: this one or another of its pool.
enum class AdStatus { VIP, NO_ADVANCE, RATE_SKIP, NO_CONFIG, NO_READY, ERROR, PLAYING, PALY_TIMES_LIMIT };

enum class PushType { AD = 0, Video = 1, KetraWall = 3 };

// How it ended. What is told: it was watched, it was left before its end, or none was shown.
ENUMERATION(AdPlayResultCode, Success, VipSkips, CoolingDown, Limit, OtherPlays, NoData, Skipped, Unknown)
