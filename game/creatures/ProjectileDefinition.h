// What objects and creatures shoot with.
#pragma once

#include <string>

#include "engine/host/Log.h"

class ProjectileDefinition {
public:
    static const ProjectileDefinition* Find(const std::string& id) {
        UNBUILT("projectiles");
        return nullptr;
    }
};
