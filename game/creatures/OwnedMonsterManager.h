// All dragons that the player has, wherever they are.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/host/Log.h"

struct SaveData_DrawnObject;

class OwnedMonsterManager {
public:
    static int GetOwnedMonstersCount() {
        UNBUILT("owned dragons");
        return 1;
    }
    // Those that live on that island.
    static std::vector<std::shared_ptr<SaveData_DrawnObject>> GetMonstersWithCurrentLevel(const std::string& levelID) {
        UNBUILT("owned dragons");
        return {};
    }
};
