// Where the rounds of an object that shoots start. While it has targets it loads a round, aims and fires at one of
// them.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

class DrawnObject;
class ProjectileDefinition;

namespace Enums {
ENUMERATION(ProjectileLauncherStateID, Off, Reloading, RoundChambered)
}

class Component_ProjectileLauncher : public Component {
    DESCRIBED(Component_ProjectileLauncher, Component)
public:
    void Init(DrawnObject& owner);
    void StartShootingAt(DrawnObject& target);
    void StopShootingAt(DrawnObject& target);
    void StopShooting();
    bool HasTargets() const { return !m_targets.empty(); }

protected:
    void EachFrame() override;

private:
    void TryChamberARound();
    void FireChamberedShot();
    void CheckForNoTargets();

    const ProjectileDefinition* m_projectileDef = nullptr;
    Ref<DrawnObject> m_owner, m_chamberedShot;
    Enums::ProjectileLauncherStateID m_state = Enums::ProjectileLauncherStateID::Off;
    std::vector<Ref<DrawnObject>> m_targets;
    Timer m_shotTimer, m_reloadTimer, m_multiBulletTimer;
    int m_rapidFireBulletsLeft = 1;
    bool m_inMiddleOfMultiShot = false;
};
