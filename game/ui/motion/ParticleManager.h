// Effects that go on until somebody ends them, held by a key, and effects that fly from one thing to another.
#pragma once

#include <string>

#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"

class DrawnObject;

// A key is the id of what the effect belongs to with the effect's template behind it, or one of the caller's own.
class ParticleManager {
public:
    // The one that is already there when it is added again.
    static SceneObject* AddLoopedParticlesTo(const std::string& particles, SceneObject& target, Vec3 position,
                                             const std::string& id);
    static SceneObject* AddLoopedParticlesTo(const std::string& particles, SceneObject& target, const std::string& id) {
        return AddLoopedParticlesTo(particles, target, target.Position(), id);
    }
    static SceneObject* AddLoopedParticlesTo(const std::string& particles, DrawnObject& object);
    static SceneObject* AddLoopedParticlesAt(const std::string& particles, Vec3 position, const std::string& key);

    static void RemoveLoopedParticlesFrom(const std::string& particles, const std::string& key, bool tellsIfMissing);
    static void RemoveLoopedParticlesFrom(const std::string& particles, DrawnObject& object, bool tellsIfMissing);

    static std::string GetKey(const std::string& particles, const std::string& id) { return id + particles; }
    static void SceneChangeCleanup() { AttachedParticles.Clear(); }

private:
    static inline UberDictionary<std::string, Ref<SceneObject>> AttachedParticles{"AttachedParticles", "cs"};
};

class UParticleManager : public Component, public SingleMono<UParticleManager> {
    DESCRIBED(UParticleManager, Component)
public:
    Ref<SceneObject> flyParticle;  // what is copied; a copy that has hidden itself is used again

    void ShowFlyParticleTween(const SceneObject& start, const SceneObject& end, float seconds,
                              std::function<void()> finished = {});
    SceneObject& GetFlyObj();

protected:
    void Created() override;

private:
    std::vector<Ref<SceneObject>> copies;
};
