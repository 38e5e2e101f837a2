// A hole out of which one enemy comes. Its object's kind tells which.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "features/creatures/CreatureRecords.h"
#include "game/core/time/Timer.h"

class EnemySpawnNexus : public Component {
    DESCRIBED(EnemySpawnNexus, Component)
public:
    // Sets the name only: the delay and m_spawned go on as they were.
    void InitGrubbetType_NoPositionChange(const std::string& enemyPrefabToSpawn) {
        m_enemyPrefabName = enemyPrefabToSpawn;
    }
    bool HasSpawned() const { return m_spawned; }

    // The delay is not in the record, so a hole that is loaded before its enemy came waits anew.
    SaveData_EnemyNexus GetSaveDataObject() const { return {m_enemyPrefabName, m_spawned}; }
    void InitFromSaveData(const SaveData_EnemyNexus& saved);
    static const SaveFields<EnemySpawnNexus> fields;

protected:
    void Started() override;
    void EachFrame() override;

private:
    void SpawnEnemy();

    // While this is empty nothing spawns.
    std::string m_enemyPrefabName;
    Timer m_spawnDelay{2, 4};
    // The second tells Started that a record was read.
    bool m_spawned = false, m_isRestored = false;
};
