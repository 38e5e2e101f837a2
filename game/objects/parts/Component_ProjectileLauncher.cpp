/*
 * Loads, aims and fires rounds for as long as there are targets. EachFrame drives the states: Off
 * chambers a round as soon as a target exists, RoundChambered waits for the aim and fires,
 * Reloading waits and chambers the next. Others only edit the target list; CheckForNoTargets is
 * the one place that turns the state to Off and clears away an unfired round. Init must run first,
 * since without a definition EachFrame does nothing.
 */
#include "game/objects/parts/Component_ProjectileLauncher.h"

#include "engine/host/Clock.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/definitions/ProjectileDefinition.h"
#include "game/objects/parts/Component_Projectile.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_ProjectileLauncher)

using State = Enums::ProjectileLauncherStateID;

void Component_ProjectileLauncher::Init(DrawnObject& owner) {
    m_owner = owner;
    m_projectileDef = owner.Definition->ProjectileDef_BasicAttack;
    m_shotTimer = Timer(m_projectileDef->SecondsToFireRange);
    m_reloadTimer = Timer(m_projectileDef->SecondsToReload);
    m_multiBulletTimer = Timer(m_projectileDef->MultishotDelay);
    m_rapidFireBulletsLeft = m_projectileDef->BulletsPerShot;
}

// ---- targets ----

void Component_ProjectileLauncher::StartShootingAt(DrawnObject& target) {
    // A second entry for the same target would make the random choice in FireChamberedShot favour
    // it.
    if (std::find(m_targets.begin(), m_targets.end(), &target) != m_targets.end())
        return DebugTool::LogError("Trying to target something that's already a target: {}", target.Object().Name());
    m_targets.emplace_back(target);
}
void Component_ProjectileLauncher::StopShootingAt(DrawnObject& target) {
    std::erase_if(m_targets, [&](auto& each) { return each == &target; });
    CheckForNoTargets();
}
void Component_ProjectileLauncher::StopShooting() {
    m_targets.clear();
    CheckForNoTargets();
}

void Component_ProjectileLauncher::CheckForNoTargets() {
    // Targets that have vanished or are doomed drop out here, so this runs before each chambering
    // and each shot. While one target is left, state and round stay as they are.
    std::erase_if(m_targets, [](auto& each) { return !each || each->IsDoomed(); });
    if (HasTargets()) return;
    m_state = State::Off;
    // The field is emptied before the round is destroyed, so it never refers to a round that is on
    // its way out.
    if (m_chamberedShot) std::exchange(m_chamberedShot, nullptr)->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

// ---- shooting ----

void Component_ProjectileLauncher::EachFrame() {
    if (!m_projectileDef || (m_state == State::Off && !HasTargets()) || Game::IsSimulationPaused()) return;
    float frame = Clock::FrameTime();
    switch (m_state) {
        case State::Off:
            return TryChamberARound();
        case State::Reloading:
            m_reloadTimer.Update(frame);
            if (!m_reloadTimer.Done()) return;
            m_inMiddleOfMultiShot = false;
            m_rapidFireBulletsLeft = m_projectileDef->BulletsPerShot;
            return TryChamberARound();
        case State::RoundChambered:
            break;
    }
    // The first shot of a salvo waits for the full aim, the following ones for the shorter-lived
    // multishot timer alone.
    Timer& aims = m_inMiddleOfMultiShot ? m_multiBulletTimer : m_shotTimer;
    aims.Update(frame);
    if (!aims.Done()) return;
    FireChamberedShot();
    // The shot may have found that no target is left; then no bullet is counted and no reload
    // begins.
    if (m_state == State::Off) return;
    // With BulletsPerShot 3 the count goes 3, 2, 1: the first two shots each chamber another
    // round, the third finds 1 and leads to the reload.
    if (m_rapidFireBulletsLeft > 1) {
        --m_rapidFireBulletsLeft;
        m_inMiddleOfMultiShot = true;
        TryChamberARound();
        return m_multiBulletTimer.Reset();
    }
    m_state = State::Reloading;
    m_reloadTimer.Reset();
    m_shotTimer.Reset();
}

void Component_ProjectileLauncher::TryChamberARound() {
    CheckForNoTargets();
    if (!HasTargets()) return;
    m_state = State::RoundChambered;
    if (m_chamberedShot)
        return DebugTool::LogError(
            "Trying to chamber a round in ProjectileLauncher when there was already one chambered.");
    DrawnObject* round = DrawnObject::Create(m_projectileDef->PrefabName);
    auto* projectile = round ? round->Get<Component_Projectile>() : nullptr;
    if (!projectile) {
        DebugTool::LogError("Projectile prefab needs a Component_Projectile component added to it: {}",
                            m_projectileDef->PrefabName);
        // Dropping the targets turns the state to Off, so a faulty prefab is not tried again until
        // somebody names a new target.
        if (round) round->DestroyDrawnObject(DeathReasonID::Error);
        return StopShooting();
    }
    m_chamberedShot = round;
    projectile->Init(*m_projectileDef);
    round->m_root->SetParent(&Object(), false);
    round->m_root->SetLocalPosition({});
    projectile->Chambered();
}

void Component_ProjectileLauncher::FireChamberedShot() {
    CheckForNoTargets();
    if (!HasTargets()) return;
    DrawnObject* target = Globals::RandomElement(m_targets);
    // Letting go of the round here keeps a later CheckForNoTargets from destroying it in flight.
    DrawnObject* round = std::exchange(m_chamberedShot, nullptr);
    if (!round || round->IsDoomed()) return;
    // One that looks to the other side has turned it about.
    Vec3 place = round->m_root->Position();
    // The place in the world is read before the parent goes and set again after it. ShootAt must
    // follow, because it takes the round's position as the start of the flight.
    round->m_root->SetParent(nullptr, false);
    round->m_root->SetPosition(place);
    round->Get<Component_Projectile>()->ShootAt(*target);
    ObjectAnim::PlayBeingFiredProjectile(*m_owner, *target);
}
