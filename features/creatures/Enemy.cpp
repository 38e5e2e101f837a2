/*
 * Gives a Being the mind of an enemy. Its kind is read from a table row; each frame then goes by
 * EnemyState, and when the idle or the spawn timer is done, ChooseAnAction() picks mischief,
 * wandering or rest. Breaking and killing land pass through sub-states for the way, the arrival
 * and the work, and end with their Stop method followed by SetToIdle(). The static list Enemies
 * holds plain pointers: one joins in MainInitialization() and leaves in DestroyDrawnObject(), and
 * a scene change clears the list.
 */
#include "features/creatures/Enemy.h"

#include "engine/host/Clock.h"
#include "features/creatures/Monster.h"
#include "features/creatures/Shouts.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/tables/WeightedPicks.h"
#include "game/goals/GoalManager.h"
#include "game/objects/parts/Component_ProjectileLauncher.h"
#include "game/ui/hud/TvTamselHud.h"
#include "game/ui/motion/ParticleManager.h"

DESCRIBE(Enemy, m_EyesEvil)

using CellState = BeingSubState_InteractWithCellID;
using BattleState = BeingSubstate_InBattleID;

// The array is there for its initialisers, which sign up the loader, the clean-up and the search
// for the weakest at program start.
static const bool joined[]{
    LoadSequence::Join("enemies", EnemyDefinition::LoadEnemyDefs),
    Moments::SceneLeft.Join("enemies", Enemy::Enemy_SceneChangeCleanup),
    Questions::WeakestEnemy.Join("enemies", Enemy::GetEnemyWithLeastLife),
};

// ---- its kind ----

void EnemyDefinition::LoadEnemyDefs() {
    Load(
        {"_Data_Enemy Definitions"},
        []() -> std::unique_ptr<BeingDefinition> { return std::make_unique<EnemyDefinition>(); }, "Enemy",
        "EvilCreature");
}

void EnemyDefinition::ReadRow(const ExcelRow& row) {
    WalkSpeed = row["Move Speed (Normal)"];
    FastSpeed = row["Move Speed (Fast)"];
    IdleTimeRange = row["Idle Time Range Seconds"].ReadRangeF().value_or(RangeF{});
    Chance_EvilAction = row["Evil Action Chance"];
    AttackObjectRange = row["Attack Object Range"];
    // An empty weight cell leaves the weight at 0, and TryInitiateEvilAction() puts nothing
    // without a weight into its bag. The result tells whether the further columns of that action
    // are worth reading.
    auto read = [&](const char* weight, const char* upToLevel, Evil& evil) {
        if (!row.Optional(weight).HasValue()) return false;
        evil = {row[weight], row[upToLevel]};
        return true;
    };
    if (read("Break Obj: Weight", "Break Obj: Up to Level", Break))
        SecondsToAttackForRange = row["Break Obj: Seconds to Attack For"].ReadRangeF().value_or(RangeF{});
    // Without a weight it keeps its default of 1; Update_KillTile() divides by it.
    if (read("Kill Tile: Weight", "Kill Tile: Death Level", KillTile)) KillTile_Seconds = row["Kill Tile: Seconds"];
    read("Steal: Weight", "Steal: Up To Level", Steal);
    ChannelSpellPrefabEffectName = row["Channel Spell Particle Prefab"].String();
    // Whatever the row says: it walks between the cells, and dead land is its home.
    RequiresCellPlacement = false;
    ImmuneToDeathComponent = true;
}

// The cast isn't checked: it relies on enemies getting their definition from LoadEnemyDefs(),
// which makes EnemyDefinitions.
const EnemyDefinition& Enemy::EnemyDef() const { return static_cast<const EnemyDefinition&>(*Definition); }

// ---- the life of one ----

void Enemy::Created() {
    Being::Created();
    // One factor for width and height keeps the proportions. Both remembered scales take the
    // result, so whatever returns to them keeps this one's own size.
    float size = Globals::Random(0.8f, 1.2f);
    Vec3 scale = Object().LocalScale();
    scale = {scale.x * size, scale.y * size, 1};
    Object().SetLocalScale(scale);
    m_restingScale = m_originalScale = scale;
    if (m_EyesEvil) m_EyesEvil->SetActive(false);
}

void Enemy::MainInitialization() {
    // A second call must not get through, or the enemy would stand in Enemies twice and be counted
    // twice.
    if (IsInitialized()) return;
    Being::MainInitialization();
    // Icons, mere drawings and those outside a level stay off the list, so they count neither as
    // living enemies nor as targets.
    if (IsDoomed() || IsIcon || State() == MatchStateID::DrawOnly || !CurrentLevel()) return;
    m_idleTimer = Timer(EnemyDef().IdleTimeRange);
    Enemies.push_back(this);
}

// It waits 4 to 10 seconds before its first decision, which EachFrame() makes when this timer is
// done.
void Enemy::SpawnInit() {
    constexpr float least = 4, most = 10;
    EnemyState = EnemyStateID::Spawning;
    m_spawnTimer = Timer(least, most);
    PlayAppearance();
}

// The kill is counted for the goals here and not in DestroyDrawnObject(), which also runs for
// other reasons.
void Enemy::DieFromNoHP() {
    GoalManager::GrubbetKilled();
    Being::DieFromNoHP();
}

void Enemy::DestroyDrawnObject(DeathReasonID deathReason) {
    if (m_destroyedProperly) return;
    // Must come while EnemyState and the target still stand, so that a claim on the target is
    // given back.
    StopAction();
    // The erase has to stay the first operand, as it must run in every case. The other conditions
    // only decide whether a missing entry is worth a log: icons and uninitialised ones never
    // joined the list.
    if (!std::erase(Enemies, this) && !IsIcon && !m_destroyedImmediately && IsInitialized())
        DebugTool::Log("Trying to remove Enemy from Enemies List, but it isn't there: {0}, {1}", Object().Name(),
                       GUID());
    Being::DestroyDrawnObject(deathReason);
}

Enemy* Enemy::GetEnemyWithLeastLife() {
    Enemy* weakest = nullptr;
    // Of equals the earlier in the list wins: with 5, 3 and 3 HP it is the second. If nobody can
    // be killed, the result is null.
    for (Enemy* each : Enemies)
        if (!each->Killed && each->IsInAKillableState() && (!weakest || each->HP < weakest->HP)) weakest = each;
    return weakest;
}

// ---- the frame ----

void Enemy::EachFrame() {
    Being::EachFrame();
    if (IsDoomed() || !CurrentLevel() || Game::IsSimulationPaused() || !Idle()) return;
    constexpr float chanceOfShout = 0.2f;
    switch (EnemyState) {
        case EnemyStateID::Idle:
            m_idleTimer.Update(Clock::FrameTime());
            if (m_idleTimer.Done()) ChooseAnAction();
            return;
        // This is passed once, as each outcome of ChooseAnAction() sets another state. One in five
        // shouts on the way.
        case EnemyStateID::Spawning:
            m_spawnTimer.Update(Clock::FrameTime());
            if (!m_spawnTimer.Done()) return;
            if (Globals::Chance(chanceOfShout))
                Shouts::Shout(Enums::ShoutCategoryID::EnemyAppear, Enums::ShoutPrefabID::FloatingTextPro_ShoutRed,
                              *this);
            return ChooseAnAction();
        case EnemyStateID::DropItem:
            return BeingUpdate_DropItem();
        case EnemyStateID::Wander:
            return BeingUpdate_Wander();
        case EnemyStateID::KillTile:
            return Update_KillTile();
        case EnemyStateID::BreakSomething:
            return Update_BreakSomething();
        case EnemyStateID::StealSomething:
            return;
    }
}

// Beyond the beach, which reaches so many cells around the land.
static bool IsInWater(const Enemy& enemy) {
    // Probes four points, 0.95 cells away along each axis; one on the land is enough to count as
    // beach. Half a cell beyond a straight edge, the probe back lands 0.45 inside; 1.2 cells
    // beyond, it falls 0.25 short and the enemy swims. Diagonals aren't probed, so half a cell out
    // both ways at an outer corner is water already.
    constexpr float beach = 0.95f;
    const Board& board = *Board::Instance();
    Vec2 place = board.Isometric().GridPointAt(enemy.Position2D());
    for (Vec2 by : {Vec2{beach, 0}, Vec2{-beach, 0}, Vec2{0, beach}, Vec2{0, -beach}})
        if (board.InBoundsByCellSpace(place + by, true)) return false;
    return true;
}

// The order is the ranking: water beats work, and work beats being on the way.
std::string_view Enemy::Clip() const {
    if (IsInWater(*this)) return "swim";
    if (BeingSubState_InteractingWithCellState == CellState::Interacting ||
        BeingSubstate_InBattleState == BattleState::Attacking)
        return "work";
    bool isOnItsWay = BeingSubState_DropItemState == BeingSubState_DropItemID::EnRoute ||
                      BeingSubState_InteractingWithCellState == CellState::EnRoute ||
                      BeingSubstate_InBattleState == BattleState::GetIntoPosition;
    return isOnItsWay ? "fly" : "idle";
}

// Whoever starts an action calls this first and sets its own state afterwards, since this
// overwrites EnemyState and puts out the evil eyes.
void Enemy::SetToIdle() {
    Being::SetToIdle();
    EnemyState = EnemyStateID::Idle;
    if (m_EyesEvil) m_EyesEvil->SetActive(false);
}
void Enemy::SetToWander() {
    Being::SetToWander();
    EnemyState = EnemyStateID::Wander;
}
void Enemy::CarryAndDrop(DrawnObject& object) {
    EnemyState = EnemyStateID::DropItem;
    Being::CarryAndDrop(object);
}

// ---- its decisions ----

void Enemy::ChooseAnAction() {
    // In a home area the first test already rules out mischief. Elsewhere, if the chance fails or
    // no action can be started, it goes on to the choice below: over living land it always
    // wanders, over dead land it wanders in 80 of 100 cases and else stays idle.
    constexpr float wanderChanceIfOverDeadTiles = 0.8f;
    if (!CurrentLevel()->Data().IsAHomeArea && Globals::Chance(EnemyDef().Chance_EvilAction) &&
        TryInitiateEvilAction()) {
        // Lit only now, because starting the action went through SetToIdle(), which puts them out.
        if (m_EyesEvil) m_EyesEvil->SetActive(true);
        return;
    }
    if (!IsOverDeadTile() || Globals::Chance(wanderChanceIfOverDeadTiles))
        SetToWander();
    else
        SetToIdle();
}

// Events keep enough land for the player to go on, and spare who has no dragon.
static bool MayKillLand() {
    // The limit itself is spared: in an event with 30 living cells none is killed, with 31 one may
    // be, if a dragon is active.
    constexpr int livingCellsNeeded = 30;
    return !Game::InAnEventArea() ||
           (int(Board::Instance()->LivingCells.size()) > livingCellsNeeded && !Monster::ActiveMonsters.empty());
}

bool Enemy::TryInitiateEvilAction() {
    // An action that can't start is taken out and another is drawn, until one starts or the bag is
    // empty. With weights 3 for breaking and 1 for land, breaking comes first in three of four
    // cases; if nothing can be broken, land is tried for certain.
    ChanceBag<bool (Enemy::*)()> bag;
    const EnemyDefinition& kind = EnemyDef();
    if (kind.Break.weight > 0) bag.Add(&Enemy::TryBreakSomething, kind.Break.weight);
    if (kind.KillTile.weight > 0 && MayKillLand()) bag.Add(&Enemy::TryKillTile, kind.KillTile.weight);
    while (const auto* drawn = bag.RandomPair()) {
        if ((this->*drawn->Item)()) return true;
        bag.Remove(drawn);
    }
    return false;
}

// ---- breaking things ----

bool Enemy::TryBreakSomething() {
    // Breaking can leave new objects behind, so it needs room on the board.
    if (EnemyBreakables.empty() || Board::Instance()->BoardTooFullForBeingToMakeNewObjects()) return false;
    // Taking the first that fits from a shuffled copy draws evenly among the fitting ones and
    // leaves the shared list in its order.
    for (DrawnObject* each : Globals::RandomizedListCopy(EnemyBreakables)) {
        if (!each->EnemeyCanTargetForUse() || each->Definition->ItemLevel > EnemyDef().Break.upToLevel) continue;
        SetToIdle();
        m_actionTarget = each;
        EnemyState = EnemyStateID::BreakSomething;
        BeingSubstate_InBattleState = BattleState::GetIntoPosition;
        ChooseDesiredAttackPosition();
        // Shooting begins on the way, before the target is claimed. That is why StopBreaking()
        // stops the launcher whether or not there is a claim.
        if (m_projectileLauncher) m_projectileLauncher->StartShootingAt(*each);
        return true;
    }
    return false;
}

// In the switch a return means that it goes on next frame, while a break leads to the end below,
// which tidies up and goes idle.
void Enemy::Update_BreakSomething() {
    bool isOver = BadActionTarget();
    if (!isOver) switch (BeingSubstate_InBattleState) {
            case BattleState::GetIntoPosition:
                return BeingUpdate_Attack_GetIntoPosition(*m_actionTarget, EnemyDef().FastSpeed);
            case BattleState::JustArrivedAtTarget:
                // The target is claimed only on arrival, so several may head for the same one, and
                // who doesn't get it gives up. Room is asked for again, as the board may have
                // filled on the way; it is asked first, so that a full board leaves no claim
                // behind.
                m_hasClaimed = !Board::Instance()->BoardTooFullForBeingToMakeNewObjects() &&
                               m_actionTarget->TryClaimForEnemyAction();
                if (!m_hasClaimed) break;
                m_usageTimer = Timer(EnemyDef().SecondsToAttackForRange);
                SetFlipTarget(m_actionTarget);
                BeingSubstate_InBattleState = BattleState::Attacking;
                return;
            case BattleState::Attacking:
                m_usageTimer.Update(Clock::FrameTime());
                if (m_usageTimer.Going() && !m_actionTarget->Killed) return;
                break;
            case BattleState::NONE:
                break;
        }
    StopBreaking();
    SetToIdle();
}

// Another one may hold what it only shot at.
void Enemy::StopBreaking() {
    SetFlipTarget(nullptr);
    if (m_projectileLauncher) m_projectileLauncher->StopShooting();
    // The exchange gives the claim back just once, however often this is called. The target may be
    // gone by now, hence the second test.
    if (std::exchange(m_hasClaimed, false) && m_actionTarget) m_actionTarget->UnclaimByEnemy();
}

// ---- killing land ----

bool Enemy::TryKillTile() {
    Cell* cell = Globals::RandomElement(Board::Instance()->LivingCells);
    // There is no cell to pick when no land lives any more.
    if (!cell) return false;
    InitiateKillTile(*cell);
    return true;
}

void Enemy::InitiateKillTile(Cell& cell) {
    // Before SetToIdle(), because StopAction() goes by EnemyState and would find only Idle
    // afterwards, leaving a claim or a launcher running.
    StopAction();
    SetToIdle();
    m_targetCell = cell;
    EnemyState = EnemyStateID::KillTile;
    BeingSubState_InteractingWithCellState = CellState::EnRoute;
}

void Enemy::Update_KillTile() {
    const EnemyDefinition& kind = EnemyDef();
    if (m_targetCell) switch (BeingSubState_InteractingWithCellState) {
            case CellState::EnRoute:
                return Update_InteractWithCell_EnRoute(kind.AttackObjectRange, kind.FastSpeed);
            case CellState::JustArrived:
                if (!kind.ChannelSpellPrefabEffectName.empty() && m_projectileLauncher)
                    ParticleManager::AddLoopedParticlesTo(kind.ChannelSpellPrefabEffectName,
                                                          m_projectileLauncher->Object(),
                                                          Vec3(m_targetCell->Center(), Z() - 0.5f), GUID_String());
                BeingSubState_InteractingWithCellState = CellState::Interacting;
                return;
            case CellState::Interacting:
                // Adds the frame's share of the whole time: at 4 seconds and frames of 0.02 that
                // is 0.005, so 200 frames make up 1.
                m_targetCell->AddDeadeningProgress(Clock::FrameTime() / kind.KillTile_Seconds, kind.KillTile.upToLevel);
                if (!m_targetCell->Dead()) return;
                TvTamselHud::SetExpression(TvTamselHud::Expression::Worried, 0.2f);
                break;
            case CellState::NONE:
                break;
        }
    StopKillingTile();
    SetToIdle();
}

void Enemy::StopKillingTile() {
    const std::string& spell = EnemyDef().ChannelSpellPrefabEffectName;
    if (BeingSubState_InteractingWithCellState == CellState::Interacting && !spell.empty())
        ParticleManager::RemoveLoopedParticlesFrom(spell, *this, false);
}

// Ends only what has something to give back and leaves EnemyState as it is; the caller sets the
// next one.
void Enemy::StopAction() {
    if (EnemyState == EnemyStateID::BreakSomething) StopBreaking();
    if (EnemyState == EnemyStateID::KillTile) StopKillingTile();
}

// ---- the player's dragons ----

void Enemy::Tapped() {
    Being::Tapped();
    if (BeingIsAttackable()) Monster::TrySendAttackerToTarget(*this);
}
void Enemy::DoubleTapped() {
    Being::DoubleTapped();
    if (BeingIsAttackable()) Monster::TrySendAllAttackersToTarget(*this);
}
