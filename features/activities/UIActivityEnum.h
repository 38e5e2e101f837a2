// What the tokens on the board, races and passes count: building, digging, merging, gifts.
#pragma once

#include "engine/scene/Enumeration.h"

ENUMERATION(UIActivityEnum, 无, 修建活动, 挖掘活动, 合成活动, 礼包活动)
