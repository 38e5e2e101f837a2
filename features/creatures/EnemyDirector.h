// Leads the enemies of an island that has a scenario for them: some at a time, and waves that grow. By itself it sends
// none, for the chance of each is 0; but when the island is lost they come from all sides.
#pragma once

#include <optional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "features/creatures/CreatureRecords.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/Timer.h"

class ExcelRow;

struct EnemyScenarioDefinition {
    static void LoadEnemyScenarioDefs();
    static inline UberDictionary<std::string, std::unique_ptr<EnemyScenarioDefinition>> Scenarios{"Enemy Scenarios",
                                                                                                  "cs"};
    explicit EnemyScenarioDefinition(const ExcelRow& row);

    std::string ID;
    int TotalEnemiesAllowed = 0;
    float MaxConcurrentEnemies = 0;
    RangeI EnemyLevelsRange, SpawnAtOnceRange;
    RangeF SpawnTimerRange;  // in shares of the level's good time

    struct Onslaughts {
        RangeF BetweenWaveTimeRange;  // the same
        RangeF WaveDurationTimeRange;
        RangeI NumEnemiesRange;
        float WaveEnemyAdditiveMutliplier = 0;
    };
    std::optional<Onslaughts> Onslaught;
};

class EnemyDirector : public Component, public SingleMono<EnemyDirector> {
    DESCRIBED(EnemyDirector, Component)
public:
    bool SetupComplete() const { return Scenario; }
    void ForceAnEnemy();  // now, from the edge of the board
    static void SummonLastWave();

    // None before there is anything to keep.
    std::optional<SaveData_EnemyDirector> GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_EnemyDirector& saved);

protected:
    void EachFrame() override;

private:
    void TrySetup();
    void TrySpawnAnEnemy(int* count = nullptr);
    void Update_NormalSpawns();
    void StartNextSpawnInterval();
    void Update_Onslaughts();
    void PrepareNextWave();

    const EnemyScenarioDefinition* Scenario = nullptr;
    int m_firstFrameCount = 0;
    bool m_loadedFromSave = false;
    SaveData_EnemyDirector state;  // its counts; the timers run here
    Timer m_spawnTimer, m_rapidSpawnTimer{0.3f}, m_onslaughtTimer, m_onslaughtRapidSpawnTimer;
};
