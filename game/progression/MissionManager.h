// The missions of the main island.
#pragma once

#include <string>

#include "engine/host/Log.h"

// No enumerators are listed, but the fixed int underneath makes every int value a valid
// MissionType.
enum class MissionType : int {};

class MissionManager {
public:
    static void TryAddMissionValue(const std::string& name, MissionType type, int value) { UNBUILT("missions"); }
    static void OpenCompleteMissionPanel(int missionID) { UNBUILT("missions"); }
};
