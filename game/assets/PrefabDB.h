// Object templates and textures by name. The name tells where one lies: "Assets…" in a downloaded group, "GP/…" in a
// store pack, all others in the game itself.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class SpriteRenderer;
struct Picture;

class PrefabDB {
public:
    static const SceneObject* GetPrefab(const std::string& name);  // none, with a message, when it is missing
    static const Picture* GetTexture(const std::string& name);     // likewise
    static bool PrefabExists(const std::string& name);
    static const SceneObject* Find(const std::string& name);  // none, without a word, when it is missing
    // Most kinds are shown by a drawing alone: such a one has no template of its own, but becomes a copy of the base
    // with the drawing when it is first asked for. Those of a group come only when the player gets there.
    static void AddPlainKind(const std::string& name, const std::string& drawing, const std::string& base);
    static const SpriteRenderer* GetSpriteRendererFromPrefab(const std::string& name);
    static void GetPrefabAsync(const std::string& name, const std::function<void(const SceneObject*)>& then);

    // Instances that are shown and hidden often; they live under the board's in-world UI until the next level.
    static SceneObject* GetPrefabFromPool(const std::string& name);
    template <class T>
    static T* GetPrefabFromPool(const std::string& name) {
        SceneObject* made = GetPrefabFromPool(name);
        return made ? made->Get<T>() : nullptr;
    }
    static void ReturnPrefabPool(const std::string& name, SceneObject& instance);
    static void ClearPoolList();

    // From the smallest to the largest.
    static inline const std::array<std::string, 6> kPrefabNames_LootOrbs{"Loot_Orb_1_Root", "Loot_Orb_2_Root",
                                                                         "Loot_Orb_3_Root", "Loot_Orb_4_Root",
                                                                         "Loot_Orb_5_Root", "Loot_Orb_6_Root"};
    static inline const std::array<std::string, 5> kPrefabNames_LifeParticles{
        "Life_Particle_1_Root", "Life_Particle_2_Root", "Life_Particle_3_Root", "Life_Particle_4_Root",
        "Life_Particle_5_Root"};
    // Loot tables: what springs up where land comes back to life.
    static inline const std::array<std::string, 4> kPrefabNames_DeathToLife{
        "Loot_DeathToLife_Flowers1_1x1", "Loot_DeathToLife_Trees1_1x1", "Loot_DeathToLife_Stones1_1x1",
        "Loot_DeathToLife_Misc1_1x1"};
};

// A template that is looked up when it is first needed, and again until it is there.
class PrefabRef {
public:
    PrefabRef() = default;
    explicit PrefabRef(std::string prefabName) : _prefabName(std::move(prefabName)) {}
    const std::string& Name() const { return _prefabName; }
    const SceneObject* Prefab() const {
        if (!_prefab && !_prefabName.empty()) _prefab = PrefabDB::GetPrefab(_prefabName);
        return _prefab;
    }

private:
    std::string _prefabName;
    mutable const SceneObject* _prefab = nullptr;
};
