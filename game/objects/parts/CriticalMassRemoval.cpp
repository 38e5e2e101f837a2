/*
 * Counts decorations by type and strips them once a scene has had too many. Each component enters
 * its decoration in the crowd of its type when it starts; the one that exceeds the limit marks the
 * crowd as too large, and later ones are stripped at once. The crowds are shared by all components
 * and last until SceneChangeCleanup.
 */
#include "game/objects/parts/CriticalMassRemoval.h"

#include "game/core/DebugTool.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/motion/IdleMotion.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(CriticalMassRemoval, m_removalType, m_objectToRemoveForOptimization)

namespace {

struct Crowd {
    std::vector<Ref<SceneObject>> members;
    bool isTooLarge = false;
};
// Indexed by MassRemovalTypeID, so a further type needs a further place here.
Crowd crowds[4];

void Remove(MassRemovalTypeID type, SceneObject* decoration) {
    if (!decoration) return;
    if (type != MassRemovalTypeID::OrbFloatingAnim) return decoration->Destroy();
    // It stays, but no longer moves.
    if (auto* motion = decoration->Get<IdleMotion>()) motion->Destroy();
    if (auto* orb = decoration->Get<DrawnObject>()) {
        Tween::DisableBaseAnims(*orb);
        Tween::EaseBackToOriginalPosition(*orb);
    }
}

}  // namespace

void CriticalMassRemoval::Started() {
    if (m_removalType == MassRemovalTypeID::UNSET)
        return DebugTool::LogError(
            "Found a CriticalMassRemoval component on {} without having a removal type set on it.", Object().Name());
    SceneObject* decoration = m_objectToRemoveForOptimization ? m_objectToRemoveForOptimization.Get() : &Object();
    Crowd& crowd = crowds[size_t(m_removalType)];
    if (crowd.isTooLarge) return Remove(m_removalType, decoration);
    crowd.members.push_back(decoration);
    // Things that vanish meanwhile still count. The 16th entry exceeds the limit of 15: for most
    // types all 16 are stripped, while chests keep theirs up to the 16th and go without from the
    // 17th.
    if (int(crowd.members.size()) <= K_REMOVE_AT_COUNT) return;
    crowd.isTooLarge = true;
    // Chests keep what they have; only further ones come without.
    if (m_removalType == MassRemovalTypeID::ChestParticles) return;
    for (const Ref<SceneObject>& each : std::exchange(crowd.members, {})) Remove(m_removalType, each);
}

void CriticalMassRemoval::SceneChangeCleanup() {
    // The crowds are static; without this, one crowded level would strip the decorations of the
    // next.
    for (Crowd& each : crowds) each = {};
}
static const bool joined = Moments::SceneLeft.Join("crowds", CriticalMassRemoval::SceneChangeCleanup);
