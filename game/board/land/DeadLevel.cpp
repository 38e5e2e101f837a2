/*
 * Keeps the records of dead levels and the recoloured materials drawn for them. AddDeadLevel puts
 * one shared record into two containers, for lookup by number and for walking in order, and Clear
 * empties both together. Materials sit in one cache common to all records, while each record lists
 * those it has handed out.
 */
#include "game/board/land/DeadLevel.h"

#include "engine/render/SpriteRenderer.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/DebugTool.h"
#include "game/devtools/DEBUG.h"

DeadLevel::DeadLevel(int level, int deadHP, float saturation, float brightness, int revivalScore, bool fogDeath,
                     bool isEffectDeath)
    : Level(level),
      HP(deadHP),
      DeadSaturation(saturation),
      DeadBrightness(brightness),
      RevivalScore(revivalScore),
      IsFogDeath(fogDeath),
      IsEffectDeath(isEffectDeath) {
    s_MaxDeadLevel = std::max(s_MaxDeadLevel, level);
}

std::shared_ptr<Material> DeadLevel::GetSharedMaterialForHSV(float hue) {
    static std::map<std::tuple<float, float, float>, std::shared_ptr<Material>> shared;
    // Asking for a missing key inserts an empty pointer, which the next step fills through the
    // reference. Two levels with saturation 0.2 and brightness 0.5 get the same material for the
    // same hue.
    auto& material = shared[{hue, DeadSaturation, DeadBrightness}];
    if (!material) {
        material = std::make_shared<Material>();
        material->name = fmt::format("Dead {} {} {}", hue, DeadSaturation, DeadBrightness);
        material->shiftsColors = true;
        material->hue = hue;
        material->saturation = DeadSaturation;
        material->value = DeadBrightness;
        if (DEBUG::PrintSharedDeadMaterialCounts) DebugTool::Log("Total Shared Dead Materials: {}", shared.size());
    }
    // Another level may have made the material, so finding it in the cache doesn't mean that this
    // level lists it.
    if (!UsesMaterial(material)) ThisDeadLevelSharedMaterials.push_back(material);
    return material;
}

bool DeadLevel::UsesMaterial(const std::shared_ptr<Material>& material) const {
    return std::find(ThisDeadLevelSharedMaterials.begin(), ThisDeadLevelSharedMaterials.end(), material) !=
           ThisDeadLevelSharedMaterials.end();
}

// ---- all of them ----

void Component_FilledWithDeath::AddDeadLevel(int level, int deadHP, float saturation, float brightness,
                                             int revivalScore, bool fogDeath, bool isEffectDeath) {
    auto record =
        std::make_shared<DeadLevel>(level, deadHP, saturation, brightness, revivalScore, fogDeath, isEffectDeath);
    if (DeadLevels.ContainsKey(level))
        return Log::Error("The tables have the dead level {} a second time; the first stays", level);
    DeadLevels.Add(level, record);
    // Nothing is sorted here: the list rises only if levels are added from low to high.
    LowToHighDeadLevels.push_back(record);
}

void Component_FilledWithDeath::Clear() {
    DeadLevels.Clear();
    LowToHighDeadLevels.clear();
}
