// What kind of thing a table's row awards.
#pragma once

#include "engine/scene/Enumeration.h"

ENUMERATION(RewardDataType, None, Object, Currency, Skin, HeadFrame, HeadIcon, Weather, Groups)
