// The bases through which the managers are reached, always as X::Instance()->….
//
//     class Board : public Component, public SingleMono<Board> { DESCRIBED(Board, Component) … };
//     class EnergyManager : public SingletonMgr<EnergyManager> { … };
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Scene.h"

// A component of the scene: the first one found, or a new one on an object named after its class. Only active objects
// are found. It goes with its scene unless it sees to that itself.
template <class T>
class SingleMono {
public:
    static T* Instance() {
        if (T* living = held) return living;
        held = Scene::FindFirst<T>();
        if (!held) {
            if (SceneObject* named = Scene::Find(T::className)) held = named->template Get<T>();
        }
        if (!held) held = SceneObject::Create(T::className).template Add<T>();
        return held;
    }
    // Never creates one.
    static bool Exists() {
        if (!held) held = Scene::FindFirst<T>();
        return held;
    }

private:
    static inline Ref<T> held;
};

// A component of the scene that is only looked up. Using none throws, as with every reference.
template <class T>
class USingletonMono {
public:
    static Ref<T> Instance() {
        if (!held) held = Scene::FindFirst<T>();
        return held;
    }

private:
    static inline Ref<T> held;
};

// A plain object, made on first use, that lives for the run.
class Managers {
public:
    // For tests: every manager starts afresh on its next use.
    static void Forget() {
        std::vector<void (*)()> made;
        made.swap(forget);
        while (!made.empty()) {
            made.back()();
            made.pop_back();
        }
    }

private:
    template <class T>
    friend class SingletonMgr;
    static inline std::vector<void (*)()> forget;
};

template <class T>
class SingletonMgr {
public:
    static T* Instance() {
        if (!held) {
            held.reset(new T);
            Managers::forget.push_back([] { held.reset(); });
            static_cast<SingletonMgr&>(*held).Awake();
        }
        return held.get();
    }

protected:
    friend class Managers;
    virtual ~SingletonMgr() = default;
    // Runs once after creation; Instance gives the new object already.
    virtual void Awake() {}

private:
    static inline std::unique_ptr<T> held;
};
