/*
 * Keeps looped effects in a map by key until they are removed, and sends copies of a template
 * flying between two objects. The overloads for a target or a board object build a key and end in
 * AddLoopedParticlesAt, the one place that fills the map. Removal must be given the same template
 * and id, since the key is made of both. Flying copies are held in a separate list and used again
 * once inactive.
 */
#include "game/ui/motion/ParticleManager.h"

#include "engine/tween/Tweens.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"

// The initialiser does the work: it has the map cleared when a scene is left. The cleanup itself
// calls no Destroy on the effects.
static const bool joined = Moments::SceneLeft.Join("looped particles", ParticleManager::SceneChangeCleanup);

SceneObject* ParticleManager::AddLoopedParticlesAt(const std::string& particles, Vec3 position,
                                                   const std::string& key) {
    // An entry whose object has been destroyed reads as empty and may be filled again under the
    // same key.
    if (const Ref<SceneObject>* there = AttachedParticles.Find(key); there && *there) {
        Log::Error("Trying to add duplicate particle system {} with key {}", particles, key);
        return *there;
    }
    SceneObject* made = Globals::CreateFromPrefabAt(particles, position);
    // A failed creation leaves no entry, so the key stays free for another try.
    if (made) AttachedParticles.GetOrAdd(key) = *made;
    return made;
}

SceneObject* ParticleManager::AddLoopedParticlesTo(const std::string& particles, SceneObject& target, Vec3 position,
                                                   const std::string& id) {
    SceneObject* made = AddLoopedParticlesAt(particles, position, GetKey(particles, id));
    // The effect becomes a sibling of the target, not its child, and so doesn't take part in the
    // target's own tweens. An effect that was already there is moved under this parent too.
    if (made) made->SetParent(target.Parent(), true);
    return made;
}

SceneObject* ParticleManager::AddLoopedParticlesTo(const std::string& particles, DrawnObject& object) {
    return AddLoopedParticlesTo(particles, *object.m_localPositionAnimTarget, Vec3(object.DrawnObjectPosition2D()),
                                object.GUID_String());
}

void ParticleManager::RemoveLoopedParticlesFrom(const std::string& particles, const std::string& key,
                                                bool tellsIfMissing) {
    if (Ref<SceneObject>* there = AttachedParticles.Find(key)) {
        if (*there) (*there)->Destroy();
        // The entry goes even if its object is already gone, and that case isn't reported as
        // missing.
        AttachedParticles.Remove(key);
    } else if (tellsIfMissing)
        Log::Error("Trying to remove particle system {} with key {}, but none was found", particles, key);
}

void ParticleManager::RemoveLoopedParticlesFrom(const std::string& particles, DrawnObject& object,
                                                bool tellsIfMissing) {
    RemoveLoopedParticlesFrom(particles, GetKey(particles, object.GUID_String()), tellsIfMissing);
}

// ---- those that fly ----

DESCRIBE(UParticleManager, flyParticle)

void UParticleManager::Created() {
    if (flyParticle) flyParticle->SetActive(false);
}

SceneObject& UParticleManager::GetFlyObj() {
    // Copies still active are in use. Nothing here deactivates one after its flight; until that
    // happens, a further call makes another copy, for which flyParticle must be set.
    auto free = std::find_if(copies.begin(), copies.end(),
                             [](const Ref<SceneObject>& each) { return each && !each->IsActiveInTree(); });
    SceneObject& copy = free != copies.end() ? **free : *copies.emplace_back(SceneObject::Copy(*flyParticle));
    copy.SetActive(true);
    return copy;
}

void UParticleManager::ShowFlyParticleTween(const SceneObject& start, const SceneObject& end, float seconds,
                                            std::function<void()> finished) {
    SceneObject& copy = GetFlyObj();
    ExtensionUtils::SetParentNormal(copy, Object());
    // Placed after the change of parent, so that the flight starts exactly at start. The end is
    // read once; a target that moves on isn't followed.
    copy.SetPosition(start.Position());
    TweenHandle flight = Tweens::MoveTo(copy, end.Position(), seconds).InWorld();
    // Calling an empty std::function would throw, so none is attached.
    if (finished) flight.OnEnd(this, std::move(finished));
}
