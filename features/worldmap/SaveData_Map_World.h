// What is kept of the world map: where the player looked, and the level chosen last.
#pragma once

#include "game/save/records/BoardRecords.h"
#include "game/save/records/SaveFields.h"

struct SaveData_Map_World : SaveFile<SaveData_Map_World> {
    std::optional<SaveData_Camera> m_cameraData;
    std::string m_mostRecentLevelID;
    static const SaveFields<SaveData_Map_World> fields;
};
