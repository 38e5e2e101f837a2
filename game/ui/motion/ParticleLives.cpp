/*
 * Small components that decide when particle effects end, play or are drawn in front. The ones
 * that end effects check each frame and destroy their object, stop its emission or remove a given
 * object. Particle systems and owners are looked up once in Started, so what is added to the tree
 * later goes unnoticed.
 */
#include "game/ui/motion/ParticleLives.h"

#include "engine/host/Clock.h"
#include "engine/host/Random.h"
#include "engine/render/Particles.h"
#include "engine/ui/UIRoot.h"
#include "game/objects/DrawnObject.h"

DESCRIBE(Component_ParticleAutoKill, m_useTimeout, m_timeToLive, m_RemoveImmediatelyInUI)
DESCRIBE(Component_AutoKillTimer, SecondsLeftToLive)
DESCRIBE(Component_ParticleStopDeath)
DESCRIBE(Component_ParticleSortingLayer, m_sortingLayerName, m_orderInLayer)
DESCRIBE(RemoveParticlesOnLoadFromSave, ParticlesToRemove, Owner)
DESCRIBE(AutoOpenParticle, changeRandomTime, pay)
DESCRIBE(ParticleCallMono)

static SceneObject& TopOf(SceneObject& object) {
    SceneObject* top = &object;
    while (top->Parent()) top = top->Parent();
    return *top;
}

void Component_ParticleAutoKill::Started() {
    for (Particles* each : Object().GetAllInChildren<Particles>(SceneObject::WithInactive))
        m_particleSystems.push_back(each);
    if (m_RemoveImmediatelyInUI && TopOf(Object()).Get<UIRoot>()) Object().Destroy();
}
void Component_ParticleAutoKill::EachFrame() {
    // A reference that has become empty counts as dead. With no particle system at all the object
    // goes in its first frame.
    bool isAlive = std::any_of(m_particleSystems.begin(), m_particleSystems.end(),
                               [](const Ref<Particles>& each) { return each && each->IsAlive(); });
    // The time runs only with m_useTimeout set and particles alive.
    if (!isAlive || (m_useTimeout && (m_timeToLive -= Clock::FrameTime()) < 0)) Object().Destroy();
}

void Component_AutoKillTimer::EachFrame() {
    // Init may be called again before the end to start the count anew.
    if ((SecondsLeftToLive -= Clock::FrameTime()) <= 0) Object().Destroy();
}

void Component_ParticleStopDeath::Started() {
    // Searches down from the top of the tree, so the board object needn't be a direct ancestor.
    owner = TopOf(Object()).GetInChildren<DrawnObject>(SceneObject::WithInactive);
}
void Component_ParticleStopDeath::EachFrame() {
    // Without an owner, be it not found or gone since, emission stops at once. m_stopped makes
    // this happen a single time.
    if (m_stopped || (owner && !owner->IsDying())) return;
    m_stopped = true;
    if (Particles* own = Get<Particles>()) own->StopEmission();
}

void Component_ParticleSortingLayer::Started() {
    for (Particles* each : Object().GetAllInChildren<Particles>(SceneObject::WithInactive)) {
        each->sortingLayer = SortingLayer(m_sortingLayerName);
        each->sortingOrder = m_orderInLayer;
    }
}

void RemoveParticlesOnLoadFromSave::EachFrame() {
    // If both references are missing, the message names ParticlesToRemove alone.
    if (!ParticlesToRemove || !Owner)
        Log::Error("RemoveParticlesOnLoadFromSave component did not have {} reference set in editor.",
                   ParticlesToRemove ? "DrawnObject Owner" : "ParticlesToRemove");
    else if (Owner->LoadedFromSave)
        ParticlesToRemove->Destroy();
    // Removes just this component, whatever the outcome, so the check is made in one frame only.
    Destroy();
}

void AutoOpenParticle::Started() {
    if (!pay) pay = Get<Particles>();
    ChangeTime = Random::Range(changeRandomTime.x, changeRandomTime.y);
}
void AutoOpenParticle::EachFrame() {
    // The next wait is drawn afresh and time overshot is not carried over. With (2, 5) the pauses
    // last between 2 and 5 seconds.
    if ((ChangeTime -= Clock::FrameTime()) > 0) return;
    ChangeTime = Random::Range(changeRandomTime.x, changeRandomTime.y);
    if (pay) pay->Play();
}

void ParticleCallMono::Created() {
    if (Particles* own = Get<Particles>())
        own->OnStop(this, [this] { Log::Info("OnParticleSystemStopped {}", Object().Name()); });
}
