// What creeps out of holes: on islands that are no home it kills land and breaks things, until dragons beat it. At home
// it only sulks about.
#pragma once

#include "features/creatures/Being.h"

class EnemyDefinition : public BeingDefinition {
public:
    EnemyDefinition() : BeingDefinition(MatchObjectDefinitionType::Enemy) {}
    static void LoadEnemyDefs();

    RangeF IdleTimeRange;
    float Chance_EvilAction = 0, AttackObjectRange = 0;

    // What it does out of spite, by weight. One without a weight it never does.
    struct Evil {
        float weight = 0;
        int upToLevel = 0;  // of the things it takes, or of the death it leaves
    };
    Evil Break, KillTile, Steal;  // it steals nothing yet
    RangeF SecondsToAttackForRange;
    float KillTile_Seconds = 1;
    std::string ChannelSpellPrefabEffectName;

private:
    void ReadRow(const ExcelRow& row) override;
};

ENUMERATION(EnemyStateID, Idle, Spawning, DropItem, Wander, KillTile, StealSomething, BreakSomething)

class Enemy : public Being {
    DESCRIBED(Enemy, Being)
public:
    bool IsAnEnemy() const override { return true; }
    const EnemyDefinition& EnemyDef() const;

    static inline std::vector<Enemy*> Enemies;
    static int GetNumLivingEnemies() { return int(Enemies.size()); }
    static Enemy* GetEnemyWithLeastLife();
    static void Enemy_SceneChangeCleanup() { Enemies.clear(); }

    EnemyStateID EnemyState = EnemyStateID::Idle;
    void SpawnInit();  // it has just come out of a hole
    void InitiateKillTile(Cell& cell);
    bool TryBreakSomething();

    void MainInitialization() override;
    void Tapped() override;
    void DoubleTapped() override;
    void DieFromNoHP() override;
    void DestroyDrawnObject(DeathReasonID deathReason) override;
    void SetToIdle() override;
    void SetToWander() override;
    void CarryAndDrop(DrawnObject& object) override;

protected:
    void Created() override;
    void EachFrame() override;
    std::string_view Clip() const override;

private:
    void ChooseAnAction();
    bool TryInitiateEvilAction();
    bool TryKillTile();
    void Update_BreakSomething();
    void Update_KillTile();
    void StopBreaking();
    void StopKillingTile();
    void StopAction();

    Ref<SceneObject> m_EyesEvil;
    Timer m_spawnTimer;
    bool m_hasClaimed = false;  // its target
};
