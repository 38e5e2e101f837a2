// A shift of colours: hue in degrees, saturation and brightness as factors.
#pragma once

#include <memory>
#include <optional>

class Material;
class SceneObject;

struct HSV {
    float H = 0, S = 1, V = 1;

    static constexpr const char* k_HSV_MaterialName = "Resource_Material_HSV";
    // What all shifted materials are copies of.
    static std::shared_ptr<Material> HSV_Material();

    // Beyond 1 it goes on the same way.
    static HSV GetLerpSnapshot(const HSV& start, const HSV& end, float percentComplete);
    // Of the first sprite below the object; none when there is none with a material.
    static std::optional<HSV> ExtractFrom(const SceneObject& object);
    static HSV ExtractFrom(const Material& material);
    void ApplyTo(Material& material) const;

    bool operator==(const HSV&) const = default;
};
