/*
 * Turns rows of the projectile table into definitions held in one static map, and plays the sounds
 * those definitions name. The load function joins LoadSequence during static initialization and
 * fills the map through the row constructor. Find() then hands out pointers into that map, so it
 * finds nothing until the load has run.
 */
#include "game/objects/definitions/ProjectileDefinition.h"

#include "game/assets/AudioManager.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

void AudioClipBundleRef::PlayAt(SceneObject& source) const {
    // A sound column left empty ends here, silently and without an error.
    if (name.empty()) return;
    if (IsBundle())
        AudioManager::Instance()->PlayAt3(name, BundlePlayTypeID::Random, source, 1);
    else
        AudioManager::Instance()->PlayAt1(name, source);
}
void AudioClipBundleRef::LoopAt(SceneObject& source) const {
    if (name.empty()) return;
    if (IsBundle())
        AudioManager::Instance()->LoopAt2(name, source, true);
    else
        AudioManager::Instance()->LoopAt1(name, source, true);
}

ProjectileDefinition::ProjectileDefinition(const ExcelRow& row)
    : ID(row["Projectile ID"].String()),
      PrefabName(row["Prefab"].String()),
      MoveSpeed(row["Move Speed"]),
      SecondsToReload(row["Reload Seconds"]),
      BulletsPerShot(row["Bullets per Shot"]),
      DamagePerHit(row["Damage per Hit"]),
      HitParticleEffectPrefabName(row["Hit Effect Prefab"].String()) {
    float seconds = row["Seconds to Fire"], deviation = row["Seconds to Fire Deviation"];
    // The deviation goes both ways: 2 seconds with a deviation of 0.5 gives 1.5 to 2.5.
    SecondsToFireRange = {seconds - deviation, seconds + deviation};
    // Reads BulletsPerShot, which the initializer list has already set. With one bullet the delay
    // column is ignored and MultishotDelay stays 0.
    if (HasMultishot()) {
        if (row["Multishot Delay"].HasValue())
            MultishotDelay = row["Multishot Delay"];
        else
            DebugTool::LogError(
                "Projectile Definition has multiple bullets per shot, but no multishot delay is defined: {}", ID);
    }
    // The first pair is spelled out because it fixes the element type for the braced ones after
    // it.
    for (auto [column, sound] : {std::pair("SFX - Chamber", &SFX_Chamber),
                                 {"SFX - Loop", &SFX_InChamberLoop},
                                 {"SFX - Shoot", &SFX_Shoot},
                                 {"SFX - Hit", &SFX_HitTarget}})
        sound->name = row.Optional(column).String();
}

void ProjectileDefinition::LoadProjectileDefinitions() {
    // Kinds point to them: who is read again keeps its place.
    ReadTables({"_Data_Projectiles"}, "Projectile ID",
               [](const ExcelRow& row) { Definitions[row["Projectile ID"].String()] = ProjectileDefinition(row); });
}

const ProjectileDefinition* ProjectileDefinition::Find(const std::string& id) {
    // An empty ID means no projectile and is no error; only an ID that isn't in the map is logged.
    if (id.empty()) return nullptr;
    auto found = Definitions.find(id);
    if (found != Definitions.end()) return &found->second;
    DebugTool::LogError("Could not find projectile definition with ID: {}", id);
    return nullptr;
}

static const bool loads = LoadSequence::Join("projectiles", ProjectileDefinition::LoadProjectileDefinitions);
