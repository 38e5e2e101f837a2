// Lets an object flash in another colour for a moment.
#pragma once

#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "game/ui/motion/HSV.h"

class Flasher : public Component {
    DESCRIBED(Flasher, Component)
public:
    static constexpr float k_FLASH_FAST = 0.15f;

    // From the opposite hue, and brighter with `flashAlso`, back to its own colour. One that flashes already goes on.
    static void NudgeHue(SceneObject* object, bool flashAlso);
    static bool IsFlashing(const SceneObject* object) { return object && object->Get<Flasher>(); }
    static void Flash(SceneObject* object, const HSV& start, const HSV& end, float seconds);

protected:
    void EachFrame() override;
    void Destroyed() override;

private:
    std::vector<Ref<SpriteRenderer>> m_spriteRenderers;
    std::shared_ptr<Material> m_originalSharedMaterial, m_sharedHSVMaterial;
    HSV m_start, m_end;
    float m_totalTargetDuration = 0, m_secondsElapsed = 0;
};
