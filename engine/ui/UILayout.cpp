/*
 * Walks the trees of all running panels and leaves each thing that is drawn with its clip, its
 * light and its place in the order of drawing. Visit takes an object's own components first, then
 * its children, and its rows and scroll views last, so these work on finished content. As they may
 * move or create widgets, the walk repeats while they report a change, up to a fixed number of
 * rounds. Number then sorts what the last round collected and gives out the queues.
 */
#include "engine/ui/UILayout.h"

#include "engine/host/Log.h"
#include "engine/render/Clips.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UIPanel.h"

// One walk through the trees of all panels: a few hundred widgets take some microseconds, and nothing has to tell when
// it changed.
class UILayout::Walk {
public:
    void Run();
    void Number();

private:
    // What passes down the tree.
    struct Inherited {
        // Visit gets this by value: what an object changes reaches its children, never its
        // siblings.
        Widget::Light light;
        int layer = 0, clip = 0;
        int panelDepth = 0, panel = 0;
        bool inWorld = false;
    };
    struct Drawn {
        Renderable* what;
        bool inWorld;
        // The order of drawing: panel depth, panel, widget depth, tree.
        int panelDepth, panel, depth;
        // Counts the widgets in the order of the walk. It decides between equal depths, as
        // std::sort doesn't keep their order, and finds a widget's queue again after sorting.
        uint32_t place;
    };

    void Visit(SceneObject& object, Inherited from);
    void Enter(UIPanel& panel, Inherited& to);
    void Add(Renderable& what, const Inherited& from);

    std::vector<Drawn> widgets;
    std::vector<std::pair<Renderable*, uint32_t>> others;  // with the place of the widget before them
    int panels = 0;
    bool changed = false;
};

static std::vector<UIPanel*> running;

void UILayout::Join(UIPanel& panel) { running.push_back(&panel); }
void UILayout::Leave(UIPanel& panel) { std::erase(running, &panel); }

void UILayout::Run() {
    // Static, so that the lists keep their memory from one run to the next.
    static Walk walk;
    walk.Run();
}

static bool IsOutermost(const UIPanel& panel) {
    // A panel below another running one is reached through that one; starting from it too would
    // add its widgets twice.
    for (const SceneObject* at = panel.Object().Parent(); at; at = at->Parent())
        if (const UIPanel* outer = at->Get<UIPanel>(); outer && outer->IsRunning()) return false;
    return true;
}

void UILayout::Walk::Run() {
    // Rows that appear while others are placed are finished too.
    constexpr int rounds = 4;
    for (int round = 0; round < rounds; ++round) {
        widgets.clear();
        others.clear();
        panels = 0;
        changed = false;
        ++Widget::anchorRound;
        // A copy, because call-backs may switch panels on or off, and Join and Leave then change
        // `running`.
        for (UIPanel* panel : std::vector(running))
            if (panel->IsRunning() && IsOutermost(*panel)) Visit(panel->Object(), {});
        if (!changed) break;
    }
    Number();
}

void UILayout::Walk::Visit(SceneObject& object, Inherited from) {
    // Call-backs may add components and children meanwhile.
    const auto& components = object.Components();
    for (size_t i = 0; i < components.size(); ++i) {
        Component& each = *components[i];
        if (each.IsDoomed()) continue;
        // Panels get a pass before the widgets, since a panel's alpha, layer and clip also hold
        // for a widget on the same object, whichever component comes first.
        if (auto* panel = ComponentAs<UIPanel>(each)) {
            if (panel->IsRunning()) Enter(*panel, from);
        } else if (auto* button = ComponentAs<Button>(each))
            button->Shade(from.light.value, from.light.gray);
    }
    // Layer 0 means not set. Once an object has taken a layer it keeps it, even if the panel's
    // changes later.
    if (object.layer == 0) object.layer = from.layer;
    for (size_t i = 0; i < components.size(); ++i) {
        auto* drawn = ComponentAs<Renderable>(*components[i]);
        if (!drawn || drawn->IsDoomed()) continue;
        if (auto* widget = ComponentAs<Widget>(*drawn)) {
            widget->FollowAnchors(false);
            widget->light = from.light;
            // A widget's own alpha counts only for what comes after it: below a panel of 0.5, a
            // widget of 0.5 gets a light of 0.5 and its children 0.25.
            if (widget->IsRunning()) from.light.alpha *= widget->color.a;
        }
        if (drawn->IsRunning()) Add(*drawn, from);
    }
    const auto& children = object.Children();
    for (size_t i = 0; i < children.size(); ++i)
        if (children[i]->IsActive()) Visit(*children[i], from);
    for (size_t i = 0; i < components.size(); ++i) {
        Component& each = *components[i];
        if (!each.IsRunning() || each.IsDoomed()) continue;
        if (auto* rows = ComponentAs<RowLayout>(each)) {
            Guard(object.Path(), [&] { rows->Reposition(); });
            // Being enabled is the request to be laid out. Switching it off makes that happen once
            // and lets the rounds come to an end.
            rows->SetEnabled(false);
            changed = true;
        } else if (auto* view = ComponentAs<ScrollView>(each))
            changed |= view->Keep();
    }
}

void UILayout::Walk::Enter(UIPanel& panel, Inherited& to) {
    // A panel of depth 0 inside another shares its number, so the widgets of both are sorted
    // together by their own depth.
    if (to.panel == 0 || panel.depth != 0) {
        to.panel = ++panels;
        to.panelDepth = panel.depth;
    }
    to.inWorld |= panel.inWorld;
    to.light.alpha *= panel.alpha;
    if (panel.Object().layer != 0) to.layer = panel.Object().layer;
    // Set before the return: a panel that doesn't clip still needs the outer window for Shows().
    panel.clipBelow = to.clip;
    if (!panel.clips) return;
    // The widgets' turn comes later in Visit, but the window is measured right below and needs its
    // anchors now.
    if (auto* window = panel.Get<Widget>()) window->FollowAnchors(false);
    if (!panel.clip) panel.clip = Clips::Take();
    Clips::Set(panel.clip, panel.WorldWindow(), to.clip);
    to.clip = panel.clipBelow = panel.clip;
    if (Box window = panel.Window(); window.min != panel.lastWindow.min || window.max != panel.lastWindow.max) {
        panel.lastWindow = window;
        Guard(panel.Object().Path(), [&] { panel.OnClipMoved(); });
    }
}

void UILayout::Walk::Add(Renderable& what, const Inherited& from) {
    what.clip = from.clip;
    auto* widget = ComponentAs<Widget>(what);
    if (widget)
        widgets.push_back({&what, from.inWorld, from.panelDepth, from.panel, widget->depth, uint32_t(widgets.size())});
    else if (!from.inWorld)
        others.emplace_back(&what, uint32_t(widgets.size()));
}

void UILayout::Walk::Number() {
    // Shifted by one, so that entry 0 serves what comes before the first widget: 3000, and half a
    // step makes 3002. Something after three widgets has place 3 and finds the queue of the third;
    // if that is 3008, it gets 3010.
    std::vector<uint32_t> queues(widgets.size() + 1, firstQueue - queueStep);
    std::sort(widgets.begin(), widgets.end(), [](const Drawn& one, const Drawn& other) {
        return std::tie(one.panelDepth, one.panel, one.depth, one.place) <
               std::tie(other.panelDepth, other.panel, other.depth, other.place);
    });
    int queue = firstQueue;
    uint32_t inWorldAge = 0x80000000;
    for (const Drawn& each : widgets) {
        // Widgets in the world keep their render queue and get rising ages in the same sorted
        // order instead.
        if (each.inWorld)
            static_cast<Widget*>(each.what)->age = inWorldAge++;
        else {
            each.what->renderQueue = queue;
            queues[each.place + 1] = queue;
            queue += queueStep;
        }
    }
    // Half a step above a widget is what only this gives, so it may be given anew.
    constexpr int between = queueStep / 2, unset = 3000;
    // 3010 lies half a step above a widget, so it is replaced; 3009 was chosen by someone else and
    // stays.
    for (auto [other, place] : others)
        if (int given = other->renderQueue;
            given == unset || (given > firstQueue && (given - firstQueue) % queueStep == between))
            other->renderQueue = int(queues[place]) + between;
}
