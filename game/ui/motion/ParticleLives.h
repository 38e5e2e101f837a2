// How effects come to their end, and other small parts of their templates.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

class DrawnObject;
class Particles;

// Goes when all its particles are gone; with a timeout after that at the latest. May leave the UI at once.
class Component_ParticleAutoKill : public Component {
    DESCRIBED(Component_ParticleAutoKill, Component)
public:
    bool m_useTimeout = false, m_RemoveImmediatelyInUI = false;
    float m_timeToLive = 10;  // seconds

protected:
    void Started() override;
    void EachFrame() override;

private:
    std::vector<Ref<Particles>> m_particleSystems;
};

class Component_AutoKillTimer : public Component {
    DESCRIBED(Component_AutoKillTimer, Component)
public:
    float SecondsLeftToLive = 10;
    void Init(float secondsToLive) { SecondsLeftToLive = secondsToLive; }

protected:
    void EachFrame() override;
};

// Ceases when the board object that it belongs to dies.
class Component_ParticleStopDeath : public Component {
    DESCRIBED(Component_ParticleStopDeath, Component)
protected:
    void Started() override;
    void EachFrame() override;

private:
    Ref<DrawnObject> owner;
    bool m_stopped = false;
};

class Component_ParticleSortingLayer : public Component {
    DESCRIBED(Component_ParticleSortingLayer, Component)
public:
    std::string m_sortingLayerName = "Default";
    int m_orderInLayer = 0;

protected:
    void Started() override;
};

// An object that comes back from a save doesn't appear for the first time.
class RemoveParticlesOnLoadFromSave : public Component {
    DESCRIBED(RemoveParticlesOnLoadFromSave, Component)
public:
    Ref<SceneObject> ParticlesToRemove;
    Ref<DrawnObject> Owner;

protected:
    void EachFrame() override;
};

// Plays now and then.
class AutoOpenParticle : public Component {
    DESCRIBED(AutoOpenParticle, Component)
public:
    Vec2 changeRandomTime;  // from so many seconds to so many
    Ref<Particles> pay;

protected:
    void Started() override;
    void EachFrame() override;

private:
    float ChangeTime = 0;
};

// For developers: tells when its particles have ended.
class ParticleCallMono : public Component {
    DESCRIBED(ParticleCallMono, Component)
protected:
    void Created() override;
};
