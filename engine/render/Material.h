// How the colours of what is drawn are changed. Many renderables share one; which one they share is told by identity.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Vector.h"

class TemplateValue;

class Material {
public:
    std::string name;
    Color color;                      // multiplied in
    float gray = 0;                   // 1: without colour
    float hue = 0;                    // degrees on the colour circle
    float saturation = 1, value = 1;  // factors, up to 2
    bool shiftsColors = false;        // whether the last three are properties of it

    // By name, always the same one; none when the game knows no such material.
    static std::shared_ptr<Material> Find(std::string_view name);
    static void Define(Material material);
    // The game's materials, and the order of its sorting layers, from a file that lists them.
    static void ReadLooks(const std::filesystem::path& file);

    // "_Hue", "_Saturation" and "_Value", where it has them.
    bool HasFloat(std::string_view property) const;
    float GetFloat(std::string_view property) const;  // 0 when it has none
    void SetFloat(std::string_view property, float to);

    bool LeavesColors() const;
};
bool ReadValue(const TemplateValue& from, std::shared_ptr<Material>& value);
std::string WriteValue(const std::shared_ptr<Material>& value);
