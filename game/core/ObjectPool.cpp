/*
 * Keeps copies of a template for reuse in two ways. ObjectPool holds only the idle ones, in a
 * queue: Request takes from the front, Return adds at the back. SimpleMonoPool holds what it has
 * made and searches it for an inactive copy, so there switching one off is enough to give it back.
 */
#include "game/core/ObjectPool.h"

#include "game/core/ExtensionUtils.h"

static bool Lives(const Ref<SceneObject>& copy) { return copy && !copy->IsDoomed(); }

ObjectPool::ObjectPool(SceneObject& container, const SceneObject& prefab, int countInit)
    : container(container), prefab(prefab) {
    for (int i = 0; i < countInit; ++i) Return(Make());
}

SceneObject& ObjectPool::Make() { return SceneObject::Copy(*prefab); }

SceneObject& ObjectPool::Request() {
    while (!objectsFree.empty() && !Lives(objectsFree.front())) objectsFree.pop_front();
    // A new copy goes through Return first, which puts it under the container like the others.
    if (objectsFree.empty()) Return(Make());
    SceneObject& copy = *objectsFree.front();
    objectsFree.pop_front();
    copy.SetActive(true);
    return copy;
}

void ObjectPool::Return(SceneObject& copy) {
    Ref<SceneObject> returned = copy;
    // A copy queued twice would go out to two takers at once.
    for (const Ref<SceneObject>& idle : objectsFree)
        if (idle.Same(returned)) return;
    objectsFree.push_back(returned);
    copy.SetParent(container);
    copy.SetActive(false);
}

int ObjectPool::Count() const { return int(std::count_if(objectsFree.begin(), objectsFree.end(), Lives)); }

DESCRIBE(SimpleMonoPool)

SimpleMonoPool& SimpleMonoPool::Clone(SceneObject& parent, SceneObject& t) {
    SceneObject& home = SceneObject::Create("SimplePool");
    ExtensionUtils::SetParentNormal(home, parent);
    t.SetActive(false);
    SimpleMonoPool& pool = home.Add<SimpleMonoPool>();
    pool.clone = t;
    return pool;
}

SceneObject& SimpleMonoPool::Get() {
    // The same copy comes again until its taker has switched it on.
    for (const Ref<SceneObject>& copy : caches)
        if (Lives(copy) && !copy->IsActiveInTree()) return *copy;
    return *caches.emplace_back(SceneObject::Copy(*clone, &Object()));
}

void SimpleMonoPool::RecycleAll() {
    for (const Ref<SceneObject>& copy : caches)
        if (copy) copy->SetActive(false);
}
