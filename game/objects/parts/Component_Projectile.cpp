/*
 * Carries a round from the launcher to its target and deals the damage there. Init comes first,
 * then Chambered, then ShootAt; until ShootAt has run, EachFrame does nothing. From then on
 * Component_BurstToTarget brings the round closer, while EachFrame watches for arrival, a lost
 * target or too long a flight. Each of these destroys the round, but damage is dealt on arrival
 * alone.
 */
#include "game/objects/parts/Component_Projectile.h"

#include "engine/host/Clock.h"
#include "game/board/land/Component_BurstToTarget.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ProjectileDefinition.h"
#include "game/objects/parts/Component_ProjectileLauncher.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_Projectile)

void Component_Projectile::Init(const ProjectileDefinition& definition) {
    // Kept as a pointer, so the definition must outlive the round.
    m_projectileDef = &definition;
    m_owner = Get<DrawnObject>();
}

void Component_Projectile::Chambered() {
    m_projectileDef->SFX_Chamber.PlayAt(Object());
    m_projectileDef->SFX_InChamberLoop.LoopAt(Object());
}

void Component_Projectile::ShootAt(DrawnObject& target) {
    m_target = target;
    // Tells a round not yet fired from one whose target has vanished: m_target is empty in both
    // cases.
    m_targetSet = true;
    // Creatures are hit where they shoot from; their feet stand on their place.
    SceneObject& aim = target.m_projectileLauncher ? target.m_projectileLauncher->Object() : target.Object();
    m_burstComponent = Object().Add<Component_BurstToTarget>();
    m_burstComponent->Init(&aim, m_owner->Position(),
                           {.burst = {-0.2f, 0.2f}, .acceleration = 100, .maxSpeed = m_projectileDef->MoveSpeed});
    m_owner->ForceUpdateZ = true;
    m_projectileDef->SFX_Shoot.PlayAt(target.Object());
}

void Component_Projectile::EachFrame() {
    if (!m_targetSet || m_owner->IsDoomed() || Game::IsSimulationPaused()) return;
    // Counts unpaused flight only, so a round may wait in the launcher for as long as it likes.
    m_maxLifetime.Update(Clock::FrameTime());
    if (!m_target || m_target->IsDoomed() || m_maxLifetime.Done())
        return m_owner->DestroyDrawnObject(DeathReasonID::ReachedTarget);
    if (m_burstComponent->ReachedTarget()) HitTarget();
}

void Component_Projectile::HitTarget() {
    DrawnObject& target = *m_target;
    Vec3 place = m_owner->Position();
    Globals::CreateFromPrefabAt(m_projectileDef->HitParticleEffectPrefabName,
                                {place.x, place.y, target.DrawnObjectPosition().z - 0.5f});
    ObjectAnim::PlayObjectHitByProjectile(target);
    m_projectileDef->SFX_HitTarget.PlayAt(target.Object());
    // Damage comes after the effects, as the target may not survive it and is not used again.
    target.DoDamage(m_projectileDef->DamagePerHit);
    m_owner->DestroyDrawnObject(DeathReasonID::ReachedTarget);
}
