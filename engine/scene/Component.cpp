/*
 * Carries a component through its life. Refresh compares what should run with what does and calls
 * the hooks for the difference; Destroy only marks and queues, while DestroyNow runs the last
 * hooks and frees inside the call. Flags keep Created, Destroyed and the final release from
 * happening twice.
 */
#include "engine/scene/Component.h"

#include "engine/host/Log.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

void Component::RunHook(const char* name, void (Component::*hook)()) {
    try {
        (this->*hook)();
    } catch (const std::exception& error) {
        Log::Caught(fmt::format("{}.{}", type->name, name), error.what());
    }
}

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    Refresh();
}

bool Component::IsDoomed() const { return doomed || object->doomed; }

void Component::JoinSteps() {
    if (type->OwnHooks().eachFrame) Scene::eachFrame.Join(*this);
    if (type->OwnHooks().lateFrame) Scene::lateFrame.Join(*this);
    // A component switched off and on again before its start is still queued only once.
    if (started || waitsForStart) return;
    waitsForStart = true;
    Scene::toStart.push_back(this);
}

void Component::LeaveSteps() {
    Scene::eachFrame.Leave(*this);
    Scene::lateFrame.Leave(*this);
}

void Component::Refresh() {
    if (IsDoomed()) return;
    if (object->activeInTree && !created) {
        created = true;
        RunHook("Created", &Component::Created);
        if (IsDoomed()) return;
    }
    // Worked out after Created, which may have switched the component off; Enabled is then left
    // out.
    bool runs = object->activeInTree && enabled;
    if (runs == running) return;
    // Set before the hook runs, so that a SetEnabled inside the hook compares against the new
    // state.
    running = runs;
    if (runs) {
        JoinSteps();
        RunHook("Enabled", &Component::Enabled);
    } else {
        LeaveSteps();
        RunHook("Disabled", &Component::Disabled);
    }
}

void Component::Destroy() {
    if (doomed) return;
    doomed = true;
    LeaveSteps();
    Scene::doomedComponents.push_back(this);
}

void Component::DestroyNow() {
    doomed = true;
    LeaveSteps();
    RunLastHooks();
    Free();
}

void Component::RunLastHooks() {
    if (running) {
        running = false;
        RunHook("Disabled", &Component::Disabled);
    }
    if (ended) return;
    ended = true;
    // A component that was never active had no Created, so it ends without Destroyed.
    if (created) RunHook("Destroyed", &Component::Destroyed);
}

void Component::Free() {
    if (freed) return;
    freed = true;
    EndReferences();
    Scene::endedComponents.push_back(this);
}

RoutineHandle Component::Run(Routine routine) { return Routines::Run(std::move(routine), object); }

bool Component::Send(std::string_view handler, const Argument& argument) {
    const Handler* found = type->FindHandler(handler);
    if (!found) return false;
    // What the handler returns is dropped; true only says that the class has it.
    Guard(fmt::format("{}.{}", type->name, handler), [&] { found->call(this, {&argument, 1}); });
    return true;
}
