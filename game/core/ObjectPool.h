// Reusable copies of one template. Copies that died with their scene are skipped.
#pragma once

#include <deque>
#include <vector>

#include "engine/scene/SceneObject.h"

// Idle copies wait under a container, switched off; the one returned longest ago goes out first.
class ObjectPool {
public:
    ObjectPool(SceneObject& container, const SceneObject& prefab, int countInit = 0);

    // An active copy, still under the container.
    SceneObject& Request();
    // Its component of that kind, or none.
    template <class T>
    T* Request() {
        return Request().template Get<T>();
    }
    // Returning a copy that is idle already changes nothing.
    void Return(SceneObject& copy);
    int Count() const;

private:
    SceneObject& Make();

    Ref<SceneObject> container;
    Ref<const SceneObject> prefab;
    std::deque<Ref<SceneObject>> objectsFree;
};

// Hands out the first copy that isn't active; whoever takes it switches it on, and off again to give it back.
class SimpleMonoPool : public Component {
    DESCRIBED(SimpleMonoPool, Component)
public:
    // A new pool below `parent` for the object `t`, which is switched off for it.
    static SimpleMonoPool& Clone(SceneObject& parent, SceneObject& t);

    SceneObject& Get();
    void RecycleAll();

private:
    std::vector<Ref<SceneObject>> caches;
    Ref<SceneObject> clone;
};
