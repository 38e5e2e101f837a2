// All living scene objects, the change from one scene to the next, and the frame's steps over the components.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/StepList.h"

class Scene {
public:
    // The name of the scene that was loaded last.
    static const std::string& Name();
    // Replaces all objects but the surviving ones by those of the scene's template, at the end of this frame.
    static void Load(std::string name);

    // Only active objects are found; `name` may be a path of names.
    static SceneObject* Find(std::string_view name);
    // Where there is none, asking again costs nothing.
    template <class T>
    static T* FindFirst() {
        static uint32_t noneUntil = ~0u;
        const Description& type = Description::Of<T>();
        if (type.Appearances() == noneUntil) return nullptr;
        for (SceneObject* root : Roots())
            if (T* found = root->GetInChildren<T>()) return found;
        noneUntil = type.Appearances();
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindAll() {
        std::vector<T*> all;
        for (SceneObject* root : Roots())
            for (T* each : root->GetAllInChildren<T>()) all.push_back(each);
        return all;
    }
    static const std::vector<SceneObject*>& Roots();

    // This component's LateFrame runs before all others: it drives what the others follow.
    static void RunLateFrameFirst(Component& component);

    // ---- the frame's share, called by Frame ----
    static void RunStarted();
    static void EachFrame();
    static void LateFrame();
    static void EndDestroyed();
    static void ChangeIfAsked();
    static void FreeEnded();
    static void TellPaused(bool paused);
    static void TellQuitting();
    // Ends everything, surviving objects too.
    static void Reset();

private:
    friend class Component;
    friend class SceneObject;

    static void EndScene(bool survivorsToo);

    static StepList eachFrame, lateFrame;
    static std::vector<Component*> toStart;
    static std::vector<SceneObject*> roots;
    // Destroyed in this frame and waiting for their last hooks; then waiting for their memory to go.
    static std::vector<SceneObject*> doomedObjects, endedObjects;
    static std::vector<Component*> doomedComponents, endedComponents;
};
