/*
 * Reads a colour shift from a material, blends two of them and writes one back. Reading and
 * writing use the same three property names, so a shift survives the round trip.
 */
#include "game/ui/motion/HSV.h"

#include "engine/render/SpriteRenderer.h"

std::shared_ptr<Material> HSV::HSV_Material() { return Material::Find(k_HSV_MaterialName); }

HSV HSV::GetLerpSnapshot(const HSV& start, const HSV& end, float share) {
    // Hue is blended as a plain number: halfway from 350 to 10 is 180, not 0.
    return {Lerp(start.H, end.H, share), Lerp(start.S, end.S, share), Lerp(start.V, end.V, share)};
}

std::optional<HSV> HSV::ExtractFrom(const SceneObject& object) {
    auto* sprite = object.GetInChildren<SpriteRenderer>(SceneObject::WithInactive);
    if (!sprite || !sprite->material) return std::nullopt;
    return ExtractFrom(*sprite->material);
}
HSV HSV::ExtractFrom(const Material& material) {
    // Without a hue the neutral shift comes back: 0, 1, 1.
    if (!material.HasFloat("_Hue")) return {};
    return {material.GetFloat("_Hue"), material.GetFloat("_Saturation"), material.GetFloat("_Value")};
}
void HSV::ApplyTo(Material& material) const {
    material.SetFloat("_Hue", H);
    material.SetFloat("_Saturation", S);
    material.SetFloat("_Value", V);
}
