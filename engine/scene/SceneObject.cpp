/*
 * Builds, copies, moves and ends the nodes of the scene tree, and keeps three inherited states in
 * each: active in the tree, doomed, and the cached place in the world. The first two are pushed
 * down when something changes; the place is only marked unknown and worked out when it is read.
 * Ending goes from Destroy or DestroyNow through DisableTree and EndTree to a list that Scene
 * deletes from. Hooks can change the tree while it is walked, so loops around them use copies or
 * read the size again.
 */
#include "engine/scene/SceneObject.h"

#include "engine/host/Log.h"
#include "engine/scene/Scene.h"

// ---- making ----

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto& object = *new SceneObject;
    object.name = std::move(name);
    object.Link(parent);
    object.RefreshActive();
    return object;
}

// Makes the bare tree first and notes each original's copy in Copying, so that FillFrom can point
// a reference at something later in the tree. Components are set up by hand instead of through
// Add, so none is refreshed while the copy is half made.
SceneObject& SceneObject::Build(const SceneObject& original) {
    auto& object = *new SceneObject;
    Copying::Set(const_cast<SceneObject&>(original), &object);
    object.name = original.name;
    object.tag = original.tag;
    object.layer = original.layer;
    object.position = original.position;
    object.angles = original.angles;
    object.scale = original.scale;
    object.active = original.active;
    object.components.reserve(original.components.size());
    for (Component* each : original.components) {
        if (each->doomed) continue;
        Component* component = each->type->Create();
        component->object = &object;
        component->type = each->type;
        component->enabled = each->enabled;
        object.components.push_back(component);
        Copying::Set(*each, component);
    }
    object.children.reserve(original.children.size());
    for (SceneObject* child : original.children) {
        SceneObject& copy = Build(*child);
        copy.parent = &object;
        object.children.push_back(&copy);
    }
    return object;
}

void SceneObject::FillFrom(const SceneObject& original) {
    size_t index = 0;
    for (Component* from : original.components) {
        if (from->doomed) continue;
        // Counts only the components Build took over: from A, a doomed B and C the copy has two,
        // and C fills index 1.
        Component* to = components[index++];
        for (const Field& field : from->type->Fields()) field.type->copy(field.In(to), field.In(from));
    }
    for (size_t i = 0; i < children.size(); ++i) children[i]->FillFrom(*original.children[i]);
}

SceneObject& SceneObject::CopyTree(const SceneObject& original) {
    SceneObject& object = Build(original);
    object.FillFrom(original);
    // The notes must go, or a later copy of something else that refers to this original would
    // point into this copy.
    original.VisitTree([](SceneObject& each) {
        Copying::Set(each, nullptr);
        for (Component* component : each.components) Copying::Set(*component, nullptr);
        return true;
    });
    return object;
}

SceneObject& SceneObject::Copy(const SceneObject& original, SceneObject* parent) {
    SceneObject& object = CopyTree(original);
    object.Link(parent);
    object.RefreshActive();
    return object;
}

Component& SceneObject::Add(const Description& type) {
    Component* component = type.Create();
    if (!component) throw std::logic_error(fmt::format("{} is abstract", type.name));
    component->object = this;
    component->type = &type;
    components.push_back(component);
    // Scene::FindFirst remembers a fruitless search by this count, so it is raised before Refresh,
    // whose hooks may already search. An inactive component is counted by RefreshActive once it
    // turns active.
    if (activeInTree) type.CountAppearance();
    component->Refresh();
    return *component;
}

// ---- activity ----

void SceneObject::SetActive(bool on) {
    if (active == on) return;
    active = on;
    RefreshActive();
}

// First the whole tree knows whether it is active, then its components hear of it, parents first.
void SceneObject::RefreshActive() {
    bool now = active && !dormant && (parent ? parent->activeInTree : true);
    if (now == activeInTree) return;
    VisitTree([&](SceneObject& each) {
        // Parents come first, so the parent's flag is already the new one. Where nothing changes
        // the walk stops, as at a child that is switched off itself.
        bool on = each.active && !each.dormant && (each.parent ? each.parent->activeInTree : true);
        if (on == each.activeInTree) return false;
        each.activeInTree = on;
        if (on)
            for (Component* component : each.components) component->type->CountAppearance();
        else if (each.hasRoutines) Routines::StopAllOf(each);
        return true;
    });
    Wake();
}

void SceneObject::Wake() {
    // Hooks may add and remove; what they add wakes by itself.
    for (size_t i = 0; i < components.size(); ++i) components[i]->Refresh();
    if (children.empty()) return;
    for (SceneObject* child : std::vector(children))
        if (child->parent == this && !child->ended) child->Wake();
}

// ---- the end ----

void SceneObject::SetDoomed(bool to) {
    VisitTree([&](SceneObject& each) {
        each.doomed = to;
        for (Component* component : each.components) {
            if (component->doomed) continue;
            if (to) component->LeaveSteps();
            else {
                component->type->CountAppearance();
                if (component->running) component->JoinSteps();
            }
        }
        return true;
    });
    // DisableTree stops components without touching activeInTree, so RefreshActive may see no
    // change and return early; Wake refreshes them even then.
    if (!to) {
        RefreshActive();
        Wake();
    }
}

// The object leaves its parent's list but keeps the parent pointer, so its world place can still
// be worked out. Those below stay in its own list, and EndTree ends them with it.
void SceneObject::Destroy() {
    if (destroyAsked || ended) return;
    destroyAsked = true;
    Unlink();
    SetDoomed(true);
    Scene::doomedObjects.push_back(this);
}

// Does at once what otherwise waits for EndDestroyed; only the memory is left to FreeEnded. After
// an earlier Destroy the object just comes off the waiting list.
void SceneObject::DestroyNow() {
    if (ended) return;
    if (!destroyAsked) {
        destroyAsked = true;
        Unlink();
        SetDoomed(true);
    } else std::erase(Scene::doomedObjects, this);
    DisableTree();
    EndTree();
}

// Goes from the last component to the first, then down the children. Clearing `running` before the
// hook keeps a second pass, as after DestroyNow from a hook, from running Disabled again.
void SceneObject::DisableTree() {
    for (size_t i = components.size(); i-- > 0;) {
        if (i >= components.size()) continue;
        Component& component = *components[i];
        if (!component.running) continue;
        component.running = false;
        component.RunHook("Disabled", &Component::Disabled);
    }
    for (SceneObject* child : std::vector(children))
        if (child->parent == this && child->doomed) child->DisableTree();
}

// All last hooks run before the first component is freed, so they can still reach their
// neighbours. Children enter endedObjects before their parent and are deleted first.
void SceneObject::EndTree() {
    if (ended) return;
    ended = true;
    if (hasRoutines) Routines::StopAllOf(*this);
    for (size_t i = components.size(); i-- > 0;) components[i]->RunLastHooks();
    for (Component* component : components) component->Free();
    EndReferences();
    // A child that a hook moved elsewhere is no longer in the list and lives on.
    while (!children.empty()) {
        SceneObject* child = children.front();
        children.erase(children.begin());
        child->EndTree();
    }
    Scene::endedObjects.push_back(this);
}

void SceneObject::SurviveScenes() {
    // EndScene tests the flag on roots only, so the object has to become one.
    SetParent(nullptr);
    survives = true;
}

// ---- the tree ----

void SceneObject::Link(SceneObject* to) {
    parent = to;
    (to ? to->children : Scene::roots).push_back(this);
}

void SceneObject::Unlink() { std::erase(parent ? parent->children : Scene::roots, this); }

SceneObject& SceneObject::Root() {
    SceneObject* at = this;
    while (at->parent) at = at->parent;
    return *at;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

void SceneObject::SetParent(SceneObject* to, bool keepWorldPlace) {
    if (to == parent || ended) return;
    if (to && to->IsBelow(*this)) throw std::logic_error(fmt::format("{} can't hang below itself", name));
    Matrix place = World();
    if (destroyAsked) parent = to;  // it stays out of child lists
    else {
        Unlink();
        Link(to);
    }
    Moved();
    if (keepWorldPlace) {
        Matrix local = to ? to->World().Inverse() * place : place;
        position = local.place;
        // Turned parents are rare; only the turn about z is carried over.
        Vec3 lengths{local.x.Length(), local.y.Length(), local.z.Length()};
        // Negative when the axes are mirrored, which lengths alone would lose. The sign then goes
        // to y: axes (0, 2) and (3, 0) give 0 * 0 - 2 * 3 = -6, so the angle is 90 and the scale 2
        // and -3.
        float mirrored = local.x.x * local.y.y - local.x.y * local.y.x < 0 ? -1.0f : 1.0f;
        if (angles.x == 0 && angles.y == 0) {
            constexpr float degrees = 180 / 3.14159265358979f;
            bool straight = local.x.y == 0 && local.y.x == 0;
            if (straight) {
                angles.z = 0;
                scale = {local.x.x, local.y.y, local.z.z};
            } else {
                angles.z = std::atan2(local.x.y, local.x.x) * degrees;
                scale = {lengths.x, lengths.y * mirrored, lengths.z};
            }
        } else scale = lengths;
        Moved();
    }
    // A destroyed object stays doomed wherever it hangs. Another one takes on the state of its new
    // parent, so moving it out of a doomed tree saves it.
    bool nowDoomed = destroyAsked || (parent && parent->doomed);
    if (nowDoomed != doomed) SetDoomed(nowDoomed);
    if (!nowDoomed) RefreshActive();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = parent ? parent->children : Scene::roots;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    // A destroyed object is in no child list, and the insert below would put it back.
    if (doomed) return;
    auto& siblings = parent ? parent->children : Scene::roots;
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

// Takes one step at a time and does not go back: of two children named Grid only the first is
// entered. Empty steps and "." stay put, so "Grid//Cell1" equals "Grid/Cell1". An empty path gives
// the object itself, ".." at a root null.
SceneObject* SceneObject::Find(std::string_view path) const {
    const SceneObject* at = this;
    while (at && !path.empty()) {
        size_t slash = std::min(path.find('/'), path.size());
        std::string_view step = path.substr(0, slash);
        path.remove_prefix(std::min(slash + 1, path.size()));
        if (step == "..") at = at->parent;
        else if (step != "." && !step.empty()) {
            auto found = std::find_if(at->children.begin(), at->children.end(), [&](auto* each) { return each->name == step; });
            at = found == at->children.end() ? nullptr : *found;
        }
    }
    return const_cast<SceneObject*>(at);
}

std::string SceneObject::Path() const { return parent ? parent->Path() + "/" + name : name; }

bool SceneObject::Send(std::string_view handler, const Argument& argument) {
    bool taken = false;
    // The call stands to the right of |=, so the other components are still asked after one has
    // taken it.
    for (Component* component : std::vector(components))
        if (!component->IsDoomed()) taken |= component->Send(handler, argument);
    return taken;
}

// ---- the place ----

// The tree below is unknown wherever this object is, so the walk can stop there.
void SceneObject::Moved() {
    if (!worldKnown) return;
    worldKnown = false;
    for (SceneObject* child : children) child->Moved();
}

void SceneObject::FindWorld() const {
    Matrix local = Matrix::From(position, angles, scale);
    // Asking the parent makes its place known first, which keeps the rule that lets Moved stop
    // early.
    world = parent ? parent->World() * local : local;
    worldKnown = true;
    // Counts calculations, not moves: two moves without a read between them add one.
    ++worldVersion;
}

void SceneObject::SetLocalPosition(Vec3 to) {
    if (position == to) return;
    position = to;
    Moved();
}

void SceneObject::SetLocalAngles(Vec3 to) {
    if (angles == to) return;
    angles = to;
    Moved();
}

void SceneObject::SetLocalScale(Vec3 to) {
    if (scale == to) return;
    scale = to;
    Moved();
}

// Under an unturned parent at x 10 with scale 2, world x 14 becomes local x 2.
void SceneObject::SetPosition(Vec3 to) { SetLocalPosition(parent ? parent->World().Inverse().Point(to) : to); }

Vec3 SceneObject::WorldScale() const {
    const Matrix& at = World();
    return {at.x.Length(), at.y.Length(), at.z.Length()};
}
