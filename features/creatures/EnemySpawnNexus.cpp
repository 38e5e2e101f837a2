#include "features/creatures/EnemySpawnNexus.h"

#include "engine/host/Clock.h"
#include "features/creatures/Enemy.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/objects/ObjectParts.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(EnemySpawnNexus)
SAVE_FIELDS(EnemySpawnNexus, Key(16, &R::GetSaveDataObject, &R::InitFromSaveData))

// Templates bring it.
static const bool kept = ObjectParts::Keep<EnemySpawnNexus>([](const MatchObjectDefinition&) { return false; });

void EnemySpawnNexus::InitFromSaveData(const SaveData_EnemyNexus& saved) {
    m_enemyPrefabName = saved.m_enemyPrefabName;
    m_spawned = saved.m_spawned;
    m_isRestored = true;
}

// Nobody knows whether such a one has let out its enemy.
void EnemySpawnNexus::Started() {
    DrawnObject& hole = *Get<DrawnObject>();
    if (!hole.LoadedFromSave || m_isRestored) return;
    DebugTool::LogError(
        "Destroying object marked as having EnemyNexus in its definition, but the save data for it had no Nexus entry: "
        "{}",
        hole.Object().Name());
    hole.DestroyDrawnObject_Immediate();
}

void EnemySpawnNexus::EachFrame() {
    if (m_spawned || m_enemyPrefabName.empty() || !Game::CurrentLevel() || Game::IsSimulationPaused()) return;
    const DrawnObject& hole = *Get<DrawnObject>();
    if (hole.IsIcon || hole.IsDoomed() || !hole.Idle()) return;
    m_spawnDelay.Update(Clock::FrameTime());
    if (m_spawnDelay.Done()) SpawnEnemy();
}

void EnemySpawnNexus::SpawnEnemy() {
    m_spawned = true;
    DrawnObject* made = DrawnObject::Create(m_enemyPrefabName);
    if (!made) return;
    made->SetRootPosition(Get<DrawnObject>()->Position2D());
    if (Enemy* enemy = made->AsEnemy()) enemy->SpawnInit();
    ObjectAnim::PlayNewEnemyAppear(*made);
}
