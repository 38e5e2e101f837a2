// What is saved of creatures: a dragon's and a home's part of their objects' records, and the dragons that the player
// has on all islands.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/save/records/ObjectRecord.h"
#include "game/save/records/SaveFields.h"

struct SaveData_Monster {
    std::string m_homeLevelID, m_currentLevelID;  // the former is empty for one without a home
    std::shared_ptr<SaveData_DrawnObject> m_carryObject;
    int m_workCapacityLeft = 0;
    std::string m_name;
    static const SaveFields<SaveData_Monster> fields;

    bool IsAtHome() const { return !m_homeLevelID.empty() && m_homeLevelID == m_currentLevelID; }
    void SetHomeAndCurrentIDsToBaseCamp() { m_homeLevelID = m_currentLevelID = "Level_Home"; }

    // The dragon's part of an object's record, and back into it.
    static SaveData_Monster Of(const SaveData_DrawnObject& object);
    void PutInto(SaveData_DrawnObject& object) const;
};

struct SaveData_MonsterHome {
    std::vector<uint64_t> m_sleeperGuids, m_relaxerGuids;
    std::optional<SaveData_TimeStamp> m_sleepTimeAppointment;  // when the first one wakes
    static const SaveFields<SaveData_MonsterHome> fields;
};

// Who is in it is never changed, only replaced: it may be on its way to the disk.
struct SaveData_OwnedMonsters : SaveFile<SaveData_OwnedMonsters> {
    std::vector<std::shared_ptr<SaveData_DrawnObject>> OwnedMonsters;
    bool m_emptied = false;  // the last one went in play
    static const SaveFields<SaveData_OwnedMonsters> fields;
};

// ---- enemies ----

ENUMERATION(EnemyDirectorSpawnStateID, LeadInToSpawnZone, InSpawnZone, FinishedNormalSpawns)
namespace Enums {
ENUMERATION(OnslaughtStateID, NoOnslaughts, BetweenWaves, Wave)
}

// How far the enemies of a level have come.
struct SaveData_EnemyDirector {
    EnemyDirectorSpawnStateID m_spawnState = EnemyDirectorSpawnStateID::LeadInToSpawnZone;
    Enums::OnslaughtStateID m_onslaughtState = Enums::OnslaughtStateID::NoOnslaughts;
    float m_normalSpawnIntervalSeconds = 0;
    int m_numToSpawnThisInterval = 0, m_totalSpawned_Normal = 0;
    int m_numSpawned_thisOnslaught = 0, m_numSpawnedThisInterval = 0;
    int m_onslaughtWave = 0, m_numToSpawnThisOnslaught = 0;
    std::optional<SaveData_RangeF> m_onslaughtTimeRange;
    std::optional<SaveData_Timer> m_spawnTimer, m_onslaughtTimer, m_onslaughtRapidSpawnTimer;
    int m_initialSpawnPointItemLevelTotal = 0;
    static const SaveFields<SaveData_EnemyDirector> fields;
};

// A hole from which one enemy comes.
struct SaveData_EnemyNexus {
    std::string m_enemyPrefabName;
    bool m_spawned = false;
    static const SaveFields<SaveData_EnemyNexus> fields;
};
