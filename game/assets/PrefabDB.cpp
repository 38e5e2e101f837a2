/*
 * Finds object templates by name, makes simple ones on demand and lends out instances from pools.
 * Lookups go through Find; GetPrefab adds an error message. A pool is made on the first request
 * for its name and serves that name until ClearPoolList.
 */
#include "game/assets/PrefabDB.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/resources/Templates.h"
#include "game/board/Board.h"
#include "game/core/ObjectPool.h"
#include "game/core/tables/UberDictionary.h"

static UberDictionary<std::string, std::unique_ptr<ObjectPool>> pools{"PrefabDB"};

struct PlainKind {
    std::string drawing, base;
};
static std::unordered_map<std::string, PlainKind> plainKinds;

void PrefabDB::AddPlainKind(const std::string& name, const std::string& drawing, const std::string& base) {
    plainKinds[name] = {drawing, base};
}

const SceneObject* PrefabDB::Find(const std::string& name) {
    if (const SceneObject* found = Templates::Find(name)) return found;
    auto plain = plainKinds.find(name);
    // While the drawing can't be found nothing is made, so a later call can still succeed.
    if (plain == plainKinds.end() || !Pictures::Find(plain->second.drawing)) return nullptr;
    constexpr const char* text = R"(<node name="{}" from="{}"><SpriteRenderer picture="{}"/></node>)";
    // From now on Templates::Find answers for this name, and a later AddPlainKind no longer
    // changes it.
    Templates::AddText(fmt::format(text, name, plain->second.base, plain->second.drawing),
                       "the object tables: " + name);
    return Templates::Find(name);
}

bool PrefabDB::PrefabExists(const std::string& name) { return Find(name) != nullptr; }

const SceneObject* PrefabDB::GetPrefab(const std::string& name) {
    const SceneObject* found = Find(name);
    if (!found) DebugTool::LogError("Could not find a prefab to load with the name [{}]", name);
    return found;
}

const Picture* PrefabDB::GetTexture(const std::string& name) {
    const Picture* found = PictureRef(name).Get();
    if (!found) DebugTool::LogError("Could not find a prefab to load with the name [{}]", name);
    return found;
}

const SpriteRenderer* PrefabDB::GetSpriteRendererFromPrefab(const std::string& name) {
    const SceneObject* found = GetPrefab(name);
    // Belongs to the template and not to an instance; inactive children are searched too.
    return found ? found->GetInChildren<SpriteRenderer>(SceneObject::WithInactive) : nullptr;
}

void PrefabDB::GetPrefabAsync(const std::string& name, const std::function<void(const SceneObject*)>& then) {
    // Called before this method returns, with null when the prefab is missing.
    then(GetPrefab(name));
}

SceneObject* PrefabDB::GetPrefabFromPool(const std::string& name) {
    std::unique_ptr<ObjectPool>& pool = pools.GetOrAdd(name);
    if (!pool) {
        const SceneObject* prefab = GetPrefab(name);
        SceneObject* container = Board::Instance()->InWorldUIRoot();
        if (!prefab || !container) {
            // Takes out the empty entry that GetOrAdd made. The reference to it mustn't be used
            // after this.
            pools.Remove(name);
            return nullptr;
        }
        pool = std::make_unique<ObjectPool>(*container, *prefab, 1);
    }
    return &pool->Request();
}

void PrefabDB::ReturnPrefabPool(const std::string& name, SceneObject& instance) {
    // Without a pool of that name, as after ClearPoolList, the instance is left as it is.
    if (ObjectPool* pool = pools[name]) pool->Return(instance);
}

// A pool keeps the UI root it was made with, so pools must be cleared before instances can appear
// under another board's root.
void PrefabDB::ClearPoolList() { pools.Clear(); }
