// A node of the scene: a name, a place in the tree and the world, and the components that make it something.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Vector.h"

class SceneObject final : public Tracked {
public:
    // A new active object; without a parent it is a root of the present scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);
    // A copy of an object or template and all below it, with the described fields as they stand; references inside
    // it point into the copy, everything undescribed starts as constructed. Local placement is kept.
    static SceneObject& Copy(const SceneObject& original, SceneObject* parent = nullptr);

    const std::string& Name() const { return name; }
    void SetName(std::string to) { name = std::move(to); }
    std::string tag;
    int layer = 0;  // which cameras see it, see Layers

    // ---- life ----
    bool IsActive() const { return active; }              // the object's own switch
    bool IsActiveInTree() const { return activeInTree; }  // and those of all above it
    void SetActive(bool on);
    // Takes the object and all below it out of look-ups, layouts and child lists at once; references read until the
    // last hooks have run at the end of the frame (Destroy) or inside this call (DestroyNow). Both may be repeated.
    void Destroy();
    void DestroyNow();
    bool IsDoomed() const { return doomed; }
    // Lives on when the scene changes, with all below it.
    void SurviveScenes();

    // ---- the tree ----
    SceneObject* Parent() const { return parent; }
    SceneObject& Root();
    void SetParent(SceneObject* to, bool keepWorldPlace = true);
    const std::vector<SceneObject*>& Children() const { return children; }  // copy it when the loop changes the tree
    SceneObject* Child(size_t index) const { return index < children.size() ? children[index] : nullptr; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsBelow(const SceneObject& other) const;  // or the same
    // The node at a path of names such as "Grid/Cell1", inactive ones too; ".." goes up.
    SceneObject* Find(std::string_view path) const;
    std::string Path() const;

    // ---- components ----
    template <class T> T& Add() { return static_cast<T&>(Add(Description::Of<T>())); }
    Component& Add(const Description& type);
    template <class T> T* Get() const;
    template <class T> T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    template <class T> T* GetInParents() const;  // on the object or the nearest above it
    enum Search { ActiveOnly, WithInactive };
    template <class T> T* GetInChildren(Search search = ActiveOnly) const;  // on the object or below, depth first
    template <class T> std::vector<T*> GetAll() const;
    template <class T> std::vector<T*> GetAllInChildren(Search search = ActiveOnly) const;
    const std::vector<Component*>& Components() const { return components; }  // doomed ones too
    // Visits the object and all below it, parents first; below an object for which `visit` answers false it stops.
    template <class Visit> void VisitTree(Visit&& visit) const;

    // ---- the place ----
    Vec3 LocalPosition() const { return position; }
    Vec3 LocalAngles() const { return angles; }
    Vec3 LocalScale() const { return scale; }
    void SetLocalPosition(Vec3 to);
    void SetLocalAngles(Vec3 to);  // degrees
    void SetLocalScale(Vec3 to);
    void SetLocalScale(float to) { SetLocalScale(Vec3{to, to, to}); }
    Vec3 Position() const { return World().place; }
    void SetPosition(Vec3 to);
    Vec3 WorldScale() const;
    const Matrix& World() const {
        if (!worldKnown) FindWorld();
        return world;
    }
    // Changes whenever the object's place in the world did, so that others can keep what they made of it.
    uint32_t WorldVersion() const {
        World();
        return worldVersion;
    }

    // Calls a described handler on each component that has one of that name; false when none has.
    bool Send(std::string_view handler, const Argument& argument = {});

private:
    friend class Component;
    friend class Routines;
    friend class Scene;
    friend class TemplateReader;

    SceneObject() = default;
    // A whole copy that hangs nowhere and sleeps.
    static SceneObject& CopyTree(const SceneObject& original);
    static SceneObject& Build(const SceneObject& original);
    void FillFrom(const SceneObject& original);
    void Link(SceneObject* to);
    void Unlink();
    void Moved();
    void FindWorld() const;
    void RefreshActive();
    void Wake();
    void SetDoomed(bool to);
    void DisableTree();
    void EndTree();

    std::string name;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
    Vec3 position, angles, scale{1, 1, 1};
    mutable Matrix world;
    mutable bool worldKnown = false;  // never while the parent's is unknown
    mutable uint32_t worldVersion = 0;
    bool active = true, activeInTree = false;
    bool dormant = false;        // a template: it and all below it never wake
    bool doomed = false;         // it or one above it was destroyed
    bool destroyAsked = false;
    bool ended = false;
    bool survives = false;
    bool hasRoutines = false;
};

// ---- look-ups ----

template <class T> T* ComponentAs(Component& component) {
    if constexpr (requires { T::className; }) {
        return component.Is(Description::Of<T>()) ? static_cast<T*>(&component) : nullptr;
    } else return dynamic_cast<T*>(&component);
}

template <class T> T* SceneObject::Get() const {
    for (Component* each : components)
        if (T* found = ComponentAs<T>(*each); found && !each->IsDoomed()) return found;
    return nullptr;
}

template <class T> T* SceneObject::GetInParents() const {
    for (const SceneObject* at = this; at; at = at->parent)
        if (T* found = at->Get<T>()) return found;
    return nullptr;
}

template <class Visit> void SceneObject::VisitTree(Visit&& visit) const {
    if (!visit(const_cast<SceneObject&>(*this))) return;
    for (SceneObject* child : children) child->VisitTree(visit);
}

template <class T> T* SceneObject::GetInChildren(Search search) const {
    if (search == ActiveOnly && !activeInTree) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : children)
        if (T* found = child->GetInChildren<T>(search)) return found;
    return nullptr;
}

template <class T> std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> all;
    for (Component* each : components)
        if (T* found = ComponentAs<T>(*each); found && !each->IsDoomed()) all.push_back(found);
    return all;
}

template <class T> std::vector<T*> SceneObject::GetAllInChildren(Search search) const {
    std::vector<T*> all;
    VisitTree([&](SceneObject& object) {
        if (search == ActiveOnly && !object.activeInTree) return false;
        for (Component* each : object.components)
            if (T* found = ComponentAs<T>(*each); found && !each->IsDoomed()) all.push_back(found);
        return true;
    });
    return all;
}

template <class T> T* Component::Get() const { return object->Get<T>(); }
