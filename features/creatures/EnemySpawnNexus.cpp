/*
 * Lets a single enemy out of a hole after a delay. The created handlers, joined under one name for
 * each kind of hole, write the enemy's prefab name into the nexus; from then on EachFrame counts
 * the delay down and SpawnEnemy makes the enemy. A hole out of a save gets its prefab name and
 * spawned flag from its record instead, and that must be read before Started runs.
 */
#include "features/creatures/EnemySpawnNexus.h"

#include "engine/host/Clock.h"
#include "features/creatures/Enemy.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/hud/TvTamselHud.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(EnemySpawnNexus)
SAVE_FIELDS(EnemySpawnNexus, Key(16, &R::GetSaveDataObject, &R::InitFromSaveData))

static CustomCalls::CreatedHandler NestOf(const char* enemy) {
    // The pointer is captured, not the text, so the name must outlive the handler, as the literals
    // below do.
    return [enemy](DrawnObject& nest) {
        auto* nexus = nest.Get<EnemySpawnNexus>();
        if (!nexus)
            return DebugTool::LogError(
                "Enemy Spawn Nexus is null on an object that should have one: {0} -- a nexus for {1}", nest.PrefabName,
                enemy);
        nexus->InitGrubbetType_NoPositionChange(enemy);
        if (InLevel_UIEventHandler::Instance()) TvTamselHud::SetExpression(TvTamselHud::Expression::Worried, 1);
    };
}

static const bool joined[]{
    // Templates bring it.
    ObjectParts::Keep<EnemySpawnNexus>([](const MatchObjectDefinition&) { return false; }),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet1", NestOf("Grubbet_1_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet2", NestOf("Grubbet_2_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet3", NestOf("Grubbet_3_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet4", NestOf("Grubbet_4_Root")),
};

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
    // The delay stands still while the hole is busy, so the enemy can come only from an idle one.
    if (hole.IsIcon || hole.IsDoomed() || !hole.Idle()) return;
    m_spawnDelay.Update(Clock::FrameTime());
    if (m_spawnDelay.Done()) SpawnEnemy();
}

void EnemySpawnNexus::SpawnEnemy() {
    // Set before the creation, so a prefab that can't be made is tried once and not again in each
    // frame.
    m_spawned = true;
    DrawnObject* made = DrawnObject::Create(m_enemyPrefabName);
    if (!made) return;
    made->SetRootPosition(Get<DrawnObject>()->Position2D());
    if (Enemy* enemy = made->Get<Enemy>()) enemy->SpawnInit();
    ObjectAnim::PlayNewEnemyAppear(*made);
}
