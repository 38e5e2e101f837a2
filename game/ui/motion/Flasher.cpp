/*
 * Tints an object's sprites through one temporary material and blends it back over a short time.
 * NudgeHue works out the colours, Flash adds the component and swaps the materials, EachFrame
 * blends, and Destroyed gives a material back.
 */
#include "game/ui/motion/Flasher.h"

#include "engine/host/Clock.h"

DESCRIBE(Flasher)

void Flasher::NudgeHue(SceneObject* object, bool flashAlso) {
    if (!object || IsFlashing(object)) return;
    std::optional<HSV> own = HSV::ExtractFrom(*object);
    // The hue isn't wrapped: from an own hue of 30 it starts at 210, passes 120 halfway and ends
    // at 30.
    if (own) Flash(object, {own->H + 180, own->S, own->V + (flashAlso ? 0.5f : 0)}, *own, k_FLASH_FAST);
}

// All sprites share one material meanwhile, and afterwards that of the first.
void Flasher::Flash(SceneObject* object, const HSV& start, const HSV& end, float seconds) {
    std::shared_ptr<Material> source = HSV::HSV_Material();
    if (!object || !source) return;
    Flasher& flash = object->Add<Flasher>();
    flash.m_start = start;
    flash.m_end = end;
    flash.m_totalTargetDuration = seconds;
    // A copy, so that the blending doesn't tint the material it was made from.
    flash.m_sharedHSVMaterial = std::make_shared<Material>(*source);
    start.ApplyTo(*flash.m_sharedHSVMaterial);
    for (SpriteRenderer* each : object->GetAllInChildren<SpriteRenderer>(SceneObject::WithInactive)) {
        if (flash.m_spriteRenderers.empty()) flash.m_originalSharedMaterial = each->material;
        flash.m_spriteRenderers.push_back(each);
        each->material = flash.m_sharedHSVMaterial;
    }
}

void Flasher::EachFrame() {
    // Tested before the time is added, so the end colour stands for a frame, and a duration of
    // zero never reaches the division.
    if (m_secondsElapsed >= m_totalTargetDuration) return Destroy();
    m_secondsElapsed += Clock::FrameTime();
    float share = std::min(m_secondsElapsed / m_totalTargetDuration, 1.0f);
    HSV::GetLerpSnapshot(m_start, m_end, share).ApplyTo(*m_sharedHSVMaterial);
}

void Flasher::Destroyed() {
    for (SpriteRenderer* each : m_spriteRenderers)
        if (each) each->material = m_originalSharedMaterial;
}
