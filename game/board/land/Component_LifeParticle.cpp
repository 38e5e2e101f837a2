/*
 * Steers a flying particle until it is spent on a dead tile or an enemy. Started finds the sibling
 * components and picks the first target; from then on EachFrame checks that the target still needs
 * the hit, looks for another if it doesn't, and calls Hit on arrival. At most one of the two
 * target references is set at a time. When neither kind can be found, the strength goes to the
 * level's points and the object is set to dying.
 */
#include "game/board/land/Component_LifeParticle.h"

#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/board/land/Component_BurstToTarget.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_LifeParticle)

void Component_LifeParticle::Started() {
    m_drawnObject = Get<DrawnObject>();
    m_componentBurstToTarget = Get<Component_BurstToTarget>();
    if (!m_componentBurstToTarget) {
        DebugTool::LogError("Life particle created with no Burst to Target component.");
        m_drawnObject->DestroyDrawnObject(DeathReasonID::Error);
    } else if (ChooseNewTarget())
        m_componentBurstToTarget->Init(Target(), m_drawnObject->Position());
}

// ---- targets ----

SceneObject* Component_LifeParticle::Target() const {
    if (m_targetEnemy) return &m_targetEnemy->Object();
    return m_targetTile ? &m_targetTile->Object() : nullptr;
}

bool Component_LifeParticle::HasValidTarget() const {
    return (m_targetTile && m_targetTile->NeedsMoreHealing()) || (m_targetEnemy && !m_targetEnemy->Killed);
}

// One of the nearest; near and little dead ones are likelier.
Cell* Component_LifeParticle::ChooseTile() const {
    Vec2 from = m_drawnObject->Position2D();
    std::vector<std::pair<Cell*, float>> tiles;
    float farthest = 0;
    for (Cell* cell :
         Board::Instance()->GetDeadCellsClosestTo(from, k_numTargetsToChooseFrom, DeadCellSearchID::NeedsHealing)) {
        // The second value is the distance for now; the next loop turns it into a weight, which
        // needs the farthest distance first.
        tiles.emplace_back(cell, (cell->Center() - from).Length());
        farthest = std::max(farthest, tiles.back().second);
    }
    for (auto& [cell, weight] : tiles) {
        // Level 0 counts as 1, so the division below never meets a zero.
        float level = float(std::max(cell->DeadLevelNumber(), 1));
        // Distances 1 and 3 with levels 1 and 2 give (3+1-1)/1 = 3 and (3+1-3)/4 = 0.25. The added
        // 1 keeps the farthest tile's weight above zero.
        weight = (farthest + 1 - weight) / (level * level);
    }
    return Globals::RandomElementWeighted(tiles);
}

// Both kinds are tried whichever way the coin falls; it only settles which goes first. Started
// calls this before the burst component's Init.
bool Component_LifeParticle::ChooseNewTarget() {
    m_targetTile = nullptr;
    m_targetEnemy = nullptr;
    bool enemyFirst = Globals::CoinFlip();
    if (enemyFirst) m_targetEnemy = Questions::WeakestEnemy();
    if (!m_targetEnemy) m_targetTile = ChooseTile();
    if (!enemyFirst && !m_targetTile) m_targetEnemy = Questions::WeakestEnemy();
    if (SceneObject* target = Target()) {
        m_componentBurstToTarget->SetNewTarget(target);
        return true;
    }
    // The cast drops the fraction, so a strength of 2.7 adds 2 points.
    if (Level* level = Game::CurrentLevel()) level->UpdatePointsCount(int(m_drawnObject->Strength()));
    m_drawnObject->TrySetToSetToDying(DeathReasonID::PurposeFulfilled);
    SetEnabled(false);
    return false;
}

// ---- the flight's end ----

bool Component_LifeParticle::HasArrived() const {
    // A hit may come before the burst ends, as soon as the particle overlaps the enemy or enters
    // the tile.
    if (m_componentBurstToTarget->ReachedTarget()) return true;
    if (m_targetEnemy) return m_drawnObject->Intersects(*m_targetEnemy);
    return m_targetTile && m_targetTile->ContainsPoint(m_drawnObject->Position());
}

void Component_LifeParticle::EachFrame() {
    // The target may be healed or killed by something else during the flight. A new one is tested
    // for arrival in the same frame.
    if (!HasValidTarget() && !ChooseNewTarget()) return;
    if (HasArrived()) Hit();
}

// EachFrame has made sure of a target, so without an enemy there is a tile.
void Component_LifeParticle::Hit() {
    if (m_targetEnemy) {
        ObjectAnim::PlayObjectHitByProjectile(*m_targetEnemy);
        m_targetEnemy->DoDamage(m_drawnObject->Strength());
    } else
        m_targetTile->DeathComponent()->HitByLifeParticle(m_drawnObject->Strength(),
                                                          m_drawnObject->Definition->ItemLevel);
    SetEnabled(false);
    if (m_drawnObject->TrySetToSetToDying(DeathReasonID::ReachedTarget)) return;
    DebugTool::LogError("Tried to set a life particle to dying, but it was not allowed by DrawnObject.");
    // A refused death must not leave the spent particle on the board.
    m_drawnObject->DestroyDrawnObject(DeathReasonID::ReachedTarget);
}
