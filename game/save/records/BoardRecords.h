// The saved state of a level's board and of the camera over it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/board/FogGroupID.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_DeathComponent {
    int m_deadLevel = 0;
    int m_HP_Target = 0, m_maxHP = 0;
    int m_revivalPoints = 0;
    float m_revivalPointsMultiplier = 0;
    static const SaveFields<SaveData_DeathComponent> fields;
};

struct SaveData_Cell {
    int m_xIndex = 0, m_yIndex = 0;
    std::optional<SaveData_DeathComponent> m_deathSaveData;  // of dead land
    bool m_isKeyhole = false, m_isUnlocked = false;
    std::string m_keyedFogGroupIdName, m_keyObjectPrefabName;
    bool m_IsFogDeathUnlock = false;  // the dead land under its fog has been released
    std::string GUID() const { return fmt::format("{}_{}", m_xIndex, m_yIndex); }
    static const SaveFields<SaveData_Cell> fields;
};

struct SaveData_FogMap {
    std::vector<std::vector<FogGroupID>> m_fogGroupIDMap;  // by column, then row
    static const SaveFields<SaveData_FogMap> fields;
};

struct SaveData_SingleFog {
    FogGroupID m_FogGroupID = FogGroupID::NONE;
    std::optional<SaveData_TimeStamp> m_LeftUnlockFogTime;
    bool m_IsStartUnlockFog = false;
    static const SaveFields<SaveData_SingleFog> fields;
};

struct SaveData_Board {
    std::vector<SaveData_Cell> m_cellsData;  // of the ground
    std::optional<SaveData_FogMap> m_fogMapData;
    std::vector<SaveData_SingleFog> m_SingleFogDataList;
    static const SaveFields<SaveData_Board> fields;
};

struct SaveData_Camera {
    Vec3 m_position;
    float m_orthographicSize = 0;
    static const SaveFields<SaveData_Camera> fields;
};

// So many of one kind, in a bag or a pool.
struct SaveData_BagDrawn {
    std::string BagDrawnPrefabName;
    int BagDrawnCount = 0;
    static const SaveFields<SaveData_BagDrawn> fields;
};
