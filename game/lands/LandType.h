// The islands that a manager, a panel or an icon serves. The numbers stand in preferences.
#pragma once

#include "engine/scene/Enumeration.h"

ENUMERATION(LandType, None, MainLand, CurrentActivityLand, LastActivityLand, SpecialActvityLand,
            SpecialActvityLand_Last, ActivityLand_Server, ActivityLand_Server_Last, ActivityLand_GP,
            ActivityLand_GP_Last, OceanLand, ActivityLand_Chain, ActivityLand_Chain_last, HaskLand, ActivityLand_Magic,
            ActivityLand_Magic_last)
