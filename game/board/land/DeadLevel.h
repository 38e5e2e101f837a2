// How dead land can be: one record for each dead level of the tile tables.
#pragma once

#include <memory>
#include <vector>

#include "engine/render/Material.h"

class SpriteRenderer;

class DeadLevel {
public:
    DeadLevel(int level, int deadHP, float saturation, float brightness, int revivalScore, bool fogDeath,
              bool isEffectDeath);

    const int Level, HP;
    const float DeadSaturation, DeadBrightness;
    const int RevivalScore;
    const bool IsFogDeath, IsEffectDeath;  // it is covered by fog; an effect lies over it

    // The colours of things that are as dead as this. Levels that look alike share them.
    std::shared_ptr<Material> GetSharedMaterialForHSV(float hue);
    bool UsesMaterial(const std::shared_ptr<Material>& material) const;

    static inline int s_MaxDeadLevel = 0;  // of all that were made

private:
    std::vector<std::shared_ptr<Material>> ThisDeadLevelSharedMaterials;
};
