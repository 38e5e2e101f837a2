// A nest out of which enemies come.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

class EnemySpawnNexus : public Component {
    DESCRIBED(EnemySpawnNexus, Component)
public:
    void InitGrubbetType_NoPositionChange(const std::string& enemy) { UNBUILT("nests of enemies"); }
};
