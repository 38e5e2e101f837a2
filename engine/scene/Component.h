// A part of a scene object: what the object does, shows or holds.
//
// The hooks run in this order: Created (inside the call that makes the object, or at its first activation), Enabled,
// Started (once, before the first step; never while inactive), EachFrame, LateFrame, Disabled, Destroyed.
// A switched-off component gets no steps and costs nothing; its routines and call-backs go on.
#pragma once

#include "engine/scene/Description.h"
#include "engine/scene/Routine.h"

class SceneObject;

class Component : public Tracked {
public:
    using Self = Component;
    using Base = void;
    static constexpr const char* className = "Component";
    static void DescribeInto(Description&) {}

    SceneObject& Object() const { return *object; }
    const Description& Type() const { return *type; }
    bool Is(const Description& other) const { return type->Is(other); }

    // The component's own switch. It runs while that is on and its object is active in the tree.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsRunning() const { return running; }

    // Takes this component alone from its object: out of look-ups and steps at once, its last hooks at the end of
    // the frame, or inside the call.
    void Destroy();
    void DestroyNow();
    bool IsDoomed() const;

    // Starts a routine at once, up to its first wait. It ends with the object or when the object is deactivated.
    RoutineHandle Run(Routine routine);

    // Calls a described handler by its name; false when the class has none.
    bool Send(std::string_view handler, const Argument& argument = {});

    // The first component of that kind on the same object.
    template <class T> T* Get() const;

protected:
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void EachFrame() {}
    virtual void LateFrame() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}
    virtual void Paused(bool paused) {}  // minimised or asleep, or back again
    virtual void Quitting() {}
    virtual void SceneLoaded(const std::string& scene) {}

    // For the engine's own kinds of component: enters the lists that the frame visits, and leaves them at once when
    // it stops running or is destroyed.
    virtual void JoinSteps();
    virtual void LeaveSteps();

private:
    friend class Description;
    friend class Scene;
    friend class SceneObject;
    friend class StepList;
    friend class TemplateReader;

    // Brings what runs in line with what should: called whenever a switch or the tree around changed.
    void Refresh();
    // What is left of it when it ends: Disabled if it still runs, then Destroyed.
    void RunLastHooks();
    void Free();
    void RunHook(const char* name, void (Component::*hook)());

    static constexpr uint32_t nowhere = ~0u;

    SceneObject* object = nullptr;
    const Description* type = nullptr;
    uint32_t eachFramePlace = nowhere, lateFramePlace = nowhere;  // in the lists of steps
    bool enabled = true;
    bool running = false;  // Enabled has run, Disabled has not
    bool created = false, started = false, waitsForStart = false;
    bool doomed = false, ended = false, freed = false;
};
