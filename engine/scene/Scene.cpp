/*
 * Keeps the static lists behind the living scene and works them off: components waiting for
 * Started, the roots, and whatever was destroyed. Ending has two stages: EndDestroyed runs the
 * last hooks and moves objects to the ended list, and FreeEnded later deletes them, so a pointer
 * held while hooks run still leads to existing memory. Hooks may create or destroy more, so the
 * lists are emptied in rounds with a limit. A scene change ends the old roots the same way, then
 * wakes a copy of the template.
 */
#include "engine/scene/Scene.h"

#include "engine/host/Log.h"
#include "engine/render/Picture.h"
#include "engine/resources/Templates.h"

StepList Scene::eachFrame{&Component::eachFramePlace};
StepList Scene::lateFrame{&Component::lateFramePlace};
std::vector<Component*> Scene::toStart;
std::vector<SceneObject*> Scene::roots;
std::vector<SceneObject*> Scene::doomedObjects, Scene::endedObjects;
std::vector<Component*> Scene::doomedComponents, Scene::endedComponents;

namespace {

std::string name, asked;
Ref<Component> lateFirst;

// More rounds than this mean that objects keep making each other.
constexpr int roundLimit = 1000;

}  // namespace

const std::string& Scene::Name() { return name; }
void Scene::Load(std::string to) { asked = std::move(to); }
const std::vector<SceneObject*>& Scene::Roots() { return roots; }
void Scene::RunLateFrameFirst(Component& component) { lateFirst = component; }

// Looks for the first name anywhere in the active trees and lets SceneObject::Find follow the
// rest: "Grid/Cell1" needs a Cell1 directly below some Grid. If that one is absent or inactive the
// search goes on, so a later Grid can still match.
SceneObject* Scene::Find(std::string_view path) {
    size_t slash = std::min(path.find('/'), path.size());
    std::string_view first = path.substr(0, slash);
    std::string_view rest = path.substr(std::min(slash + 1, path.size()));
    SceneObject* found = nullptr;
    auto visit = [&](SceneObject& each) {
        if (found || !each.IsActiveInTree()) return false;
        if (each.Name() != first) return true;
        SceneObject* target = rest.empty() ? &each : each.Find(rest);
        if (target && target->IsActiveInTree()) found = target;
        return !found;
    };
    for (SceneObject* root : roots) root->VisitTree(visit);
    return found;
}

void Scene::RunStarted() {
    for (int round = 0; !toStart.empty(); ++round) {
        if (round == roundLimit) throw std::runtime_error("components keep starting new ones");
        // Started may queue more components, so each round works on its own batch and the new ones
        // wait for the next.
        std::vector<Component*> batch = std::move(toStart);
        toStart.clear();
        for (Component* component : batch) {
            component->waitsForStart = false;
            if (component->started || !component->running || component->IsDoomed()) continue;
            component->started = true;
            component->RunHook("Started", &Component::Started);
        }
    }
}

void Scene::EachFrame() {
    eachFrame.Visit([](Component& component) {
        if (component.started) component.RunHook("EachFrame", &Component::EachFrame);
    });
}

void Scene::LateFrame() {
    // Read once, so a hook that names another component changes the order from the next call on;
    // the comparison below keeps this one from running twice.
    Component* first = lateFirst;
    if (first && first->running && first->started && !first->IsDoomed())
        first->RunHook("LateFrame", &Component::LateFrame);
    lateFrame.Visit([&](Component& component) {
        if (component.started && &component != first) component.RunHook("LateFrame", &Component::LateFrame);
    });
}

void Scene::EndDestroyed() {
    for (int round = 0; !doomedObjects.empty() || !doomedComponents.empty(); ++round) {
        if (round == roundLimit) throw std::runtime_error("objects keep destroying new ones");
        // Hooks that destroy more fill the emptied lists, which the next round takes.
        for (Component* component : std::exchange(doomedComponents, {})) {
            if (component->freed) continue;
            component->RunLastHooks();
            component->Free();
        }
        std::vector<SceneObject*> batch = std::exchange(doomedObjects, {});
        // All trees of the batch are disabled before the first gets its last hooks.
        for (SceneObject* object : batch)
            if (!object->ended) object->DisableTree();
        for (SceneObject* object : batch) object->EndTree();
    }
}

void Scene::FreeEnded() {
    // This reads the component and its object, so it must come before either is deleted.
    for (Component* component : endedComponents) {
        std::erase(component->object->components, component);
        std::erase(toStart, component);
    }
    // A pointer left in this list would dangle after the deletes below.
    std::erase_if(doomedComponents, [](const Component* each) { return each->freed; });
    // Destructors may end others: those stay whole until the next time.
    std::vector<Component*> components = std::exchange(endedComponents, {});
    std::vector<SceneObject*> objects = std::exchange(endedObjects, {});
    for (Component* component : components) delete component;
    for (SceneObject* object : objects) delete object;
}

void Scene::EndScene(bool survivorsToo) {
    auto ends = [&](SceneObject* root) { return survivorsToo || !root->survives; };
    // What the last hooks create belongs to the ending scene too.
    for (int round = 0; std::any_of(roots.begin(), roots.end(), ends); ++round) {
        if (round == roundLimit) throw std::runtime_error("the ending scene keeps making new objects");
        for (SceneObject* root : std::vector(roots))
            if (ends(root)) root->Destroy();
        EndDestroyed();
    }
    // Objects destroyed earlier are no longer among the roots, so they may still wait here even if
    // the loop never ran.
    EndDestroyed();
}

void Scene::ChangeIfAsked() {
    if (asked.empty()) return;
    // Taken out first, so a Load called by a hook during the change is kept for the next one. An
    // unknown name is used up as well, and the present scene stays.
    std::string next = std::exchange(asked, {});
    const SceneObject* scene = Templates::Find(next);
    if (!scene) {
        Log::Error("there is no scene {}", next);
        return;
    }
    EndScene(false);
    Pictures::FreePages();
    name = next;
    // The template's children become the roots; all exist before the first one wakes.
    SceneObject& whole = SceneObject::CopyTree(*scene);
    std::vector<SceneObject*> made = std::exchange(whole.children, {});
    for (SceneObject* root : made) root->Link(nullptr);
    delete &whole;
    // A waking root may end a later one; its memory stays until FreeEnded, so the flag can still
    // be read.
    for (SceneObject* root : made)
        if (!root->ended) root->RefreshActive();
    // Collected as Refs before the first call, because a listener may end others. Surviving
    // objects are among the roots and hear of the new scene too.
    std::vector<Ref<Component>> listeners;
    for (SceneObject* root : roots)
        for (Component* each : root->GetAllInChildren<Component>())
            if (each->type->OwnHooks().sceneLoaded) listeners.push_back(each);
    for (Component* each : listeners)
        if (each) Guard(fmt::format("{}.SceneLoaded", each->type->name), [&] { each->SceneLoaded(name); });
}

void Scene::TellPaused(bool paused) {
    // The list is made before the first call, so doom is tested again for those an earlier handler
    // destroyed.
    for (Component* each : FindAll<Component>())
        if (each->type->OwnHooks().paused && !each->IsDoomed())
            Guard(fmt::format("{}.Paused", each->type->name), [&] { each->Paused(paused); });
}

void Scene::TellQuitting() {
    for (Component* each : FindAll<Component>())
        if (each->type->OwnHooks().quitting && !each->IsDoomed())
            Guard(fmt::format("{}.Quitting", each->type->name), [&] { each->Quitting(); });
}

void Scene::Reset() {
    asked.clear();
    Routines::Reset();
    EndScene(true);
    FreeEnded();
    toStart.clear();
    name.clear();
}
