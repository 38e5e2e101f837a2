#include "features/travel/IslandActivityManager.h"

#include "game/core/Questions.h"

static const bool joined =
    Questions::KeepsScreen.Join("island activities", [] { return IslandActivityManager::m_IsLVDrawning; });
