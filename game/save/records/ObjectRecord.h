// The saved state of one object on a board, with the small records that lie in it. What the object doesn't have is
// absent.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/save/records/SmallRecords.h"
#include "game/save/storage/TvSyncObject.h"

struct SaveData_DrawnObject;

// A building site, or a repair, which has no countdown.
struct SaveData_Constructible {
    std::string m_targetPrefabName;
    std::optional<SaveData_Timer> m_timeLeft;
    std::optional<SaveData_TimeStamp> m_timeStampLeft;  // when the work ends
    int m_speedUpCost = 0;
    bool m_IsSuperWorkerSpeed = false;
    int m_SuperWorkerRecoverTime = 0;
    bool m_UseNormalWorker = false;
    static const SaveFields<SaveData_Constructible> fields;
};

struct SaveData_ObjectLabelComponent {
    std::string m_labelText;  // a term
    static const SaveFields<SaveData_ObjectLabelComponent> fields;
};

struct SaveData_LootBundle {
    std::vector<std::string> m_lootPrefabNames;
    std::vector<std::shared_ptr<SaveData_DrawnObject>> m_instanceLoot;
    static const SaveFields<SaveData_LootBundle> fields;
};

struct SaveData_DrawnObject {
    uint64_t m_guid = 0;
    std::string m_prefabName;        // of its original definition
    std::optional<Vec3> m_position;  // in the world; of one in cells, their middle
    bool m_IsFlip = false;
    int m_widthInTiles = 0, m_heightInTiles = 0;
    bool m_requiresCellPlacement = false;
    bool m_isOriginalObjectInitialized = false;
    bool m_isBeingCarried = false, m_wasDeadWhenSaved = false;
    float m_hp = 0;

    bool m_exists_tapsLeft = false;
    int m_tapsLeft = 0, m_startingTaps = 0;
    bool m_onTapCostPaid = false;
    std::optional<SaveData_Timer> m_tapRechargeTimer;
    std::optional<SaveData_TimeStamp> m_tapRechargeTimeStamp;  // its end, where it goes on while the game is closed
    int m_AllTapNum = 0;
    bool m_IsStartClickTap = false;
    bool m_exists_harvestCharges = false;
    int m_harvestChargesLeft = 0, m_startingHarvestCharges = 0;
    std::optional<int> m_spawnChargesLeft;
    std::optional<float> m_dynamicStrength;
    std::optional<SaveData_TimeStamp> m_DeathTimeStempData;  // when its life ends
    std::optional<SaveData_LootBundle> m_customLootData;
    std::optional<SaveData_ObjectLabelComponent> m_objectLabelComponent;
    int m_CreatCount = 0;  // what a factory still makes, and what others still owe

    int version = 6;      // of the form; never lowered
    TvSyncObject others;  // what features keep on it (ObjectParts.h)

    // Under which it stands among the objects of a level; one without a kind is left out there.
    std::string SaveKey() const { return m_prefabName.empty() ? "" : std::to_string(int32_t(m_guid)); }
    static const SaveFields<SaveData_DrawnObject> fields;
};
