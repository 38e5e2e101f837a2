// What objects and creatures shoot with.
#pragma once

#include <map>
#include <string>

#include "game/core/tables/Range.h"

class ExcelRow;
class SceneObject;

// A clip, or with "Bundle" in its name a bundle of which one is drawn. Without a name there is no sound.
struct AudioClipBundleRef {
    std::string name;
    bool IsBundle() const { return name.find("Bundle") != name.npos; }
    void PlayAt(SceneObject& source) const;
    void LoopAt(SceneObject& source) const;  // until it ends
};

class ProjectileDefinition {
public:
    static void LoadProjectileDefinitions();
    static const ProjectileDefinition* Find(const std::string& id);  // none, with an error, for an unknown one

    ProjectileDefinition() = default;
    explicit ProjectileDefinition(const ExcelRow& row);

    std::string ID, PrefabName;
    float MoveSpeed = 0, SecondsToReload = 0;
    RangeF SecondsToFireRange;
    int BulletsPerShot = 1;
    bool HasMultishot() const { return BulletsPerShot > 1; }
    float MultishotDelay = 0;
    float DamagePerHit = 0;
    std::string HitParticleEffectPrefabName;
    AudioClipBundleRef SFX_Chamber, SFX_InChamberLoop, SFX_Shoot, SFX_HitTarget;

private:
    static inline std::map<std::string, ProjectileDefinition> Definitions;
};
