// Keeps a crowded board cheap to draw: once too many things of a level have the same decoration, it goes.
//
//     <node name="Glitter"><Particles …/><CriticalMassRemoval m_removalType="ChestParticles"/></node>
#pragma once

#include "engine/scene/SceneObject.h"

ENUMERATION(MassRemovalTypeID, UNSET, MiscParticles, ChestParticles, OrbFloatingAnim)

class CriticalMassRemoval : public Component {
    DESCRIBED(CriticalMassRemoval, Component)
public:
    static constexpr int K_REMOVE_AT_COUNT = 15;  // so many may stay

    MassRemovalTypeID m_removalType = MassRemovalTypeID::UNSET;
    Ref<SceneObject> m_objectToRemoveForOptimization;  // its own, unless told otherwise

    static void SceneChangeCleanup();

protected:
    void Started() override;
};
