/*
 * Measures widgets and places them by their anchors. Areas pass from one object's units to
 * another's corner by corner, through matrices built from the places between them. UpdateAnchors
 * opens a new round, in which FollowAnchors asks EdgeOf where each held side leads, and EdgeOf
 * first lets a target widget follow its own anchors. The rules at the end turn anchors into
 * template text and back.
 */
#include "engine/ui/Widget.h"

#include <charconv>

#include "engine/resources/TemplateValue.h"
#include "engine/ui/UIPanel.h"

DESCRIBE(Widget, color, depth, overhangs, width, height, pivot, left, right, bottom, top)

Vec2 ShareOf(Pivot pivot) {
    // Pivots are numbered row by row from the top left: Right is 5, so its column 2 gives 1 across
    // and its row 1 gives 0.5 up.
    int place = int(pivot);
    return {float(place % 3) / 2, 1 - float(place / 3) / 2};
}

// ---- size and place ----

void Widget::SetSize(int toWidth, int toHeight) {
    width = std::max(toWidth, 0);
    height = std::max(toHeight, 0);
}

Box Widget::Area() const {
    Vec2 size = Size(), min = -(ShareOf(pivot) * size);
    return {min, min + size};
}

static void AddCorners(Box& to, const Box& area, const Matrix& way) {
    // All four corners, since two opposite ones don't span the box of a turned area.
    for (Vec2 corner : {area.min.Flat(), {area.max.x, area.min.y}, area.max.Flat(), {area.min.x, area.max.y}})
        to.Add(way.Point(corner));
}

Box Widget::WorldBounds() const {
    Box bounds;
    AddCorners(bounds, Area(), Object().World());
    return bounds;
}

static Matrix Local(const SceneObject& object) {
    return Matrix::From(object.LocalPosition(), object.LocalAngles(), object.LocalScale());
}

Matrix Between(const SceneObject& from, const SceneObject* to) {
    Matrix up;
    const SceneObject* shared = &from;
    // Climbs to an object that the target is below as well, or past the top when there is none;
    // the second loop then collects the target's side up to the same point.
    for (; shared && !(to && to->IsBelow(*shared)); shared = shared->Parent()) up = Local(*shared) * up;
    Matrix down;
    for (; to != shared; to = to->Parent()) down = Local(*to) * down;
    return down.Inverse() * up;
}

static void AddAreas(Box& to, const SceneObject& object, const Matrix& way) {
    for (Component* component : object.Components()) {
        const Widget* each = ComponentAs<Widget>(*component);
        if (!each || each->IsDoomed()) continue;
        // This leaves out the children, too, as they are visited only after this loop.
        if (each->overhangs) return;
        if (each->Width() > 0 || each->Height() > 0) AddCorners(to, each->Area(), way);
    }
    for (const SceneObject* child : object.Children()) {
        if (!child->IsActive()) continue;
        // What lies behind a window of its own doesn't reach out of it.
        const UIPanel* panel = child->Get<UIPanel>();
        if (!panel || !panel->clips)
            AddAreas(to, *child, way * Local(*child));
        else if (const Widget* window = child->Get<Widget>())
            AddCorners(to, window->Area(), way * Local(*child));
    }
}

Box Widget::AreaBelow(const SceneObject& object, const SceneObject& space) {
    Box whole;
    AddAreas(whole, object, &object == &space ? Matrix{} : Between(object, &space));
    return whole;
}

// ---- anchors ----

void Widget::UpdateAnchors() {
    ++anchorRound;
    FollowAnchors(true);
}

// Where a side leads, in the units of the parent.
float Widget::EdgeOf(const Anchor& anchor, float Vec3::*axis) const {
    const SceneObject *parent = Object().Parent(), *target = anchor.target;
    if (!target)
        for (target = parent; target && !target->Get<Widget>(); target = target->Parent()) {
        }
    if (!target) return float(anchor.offset);
    Box area;
    if (auto* widget = target->Get<Widget>()) {
        // Its area must be settled for this round before a side is taken from it.
        widget->FollowAnchors(false);
        area = widget->Area();
    } else if (auto* panel = target->Get<UIPanel>())
        area = panel->Window();
    else
        area.Add(Vec3{});
    Box there = area;
    if (target != parent) {
        there = {};
        AddCorners(there, area, Between(*target, parent));
    }
    return Lerp(there.min.*axis, there.max.*axis, anchor.share) + float(anchor.offset);
}

void Widget::FollowAnchors(bool always) {
    if (!left.holds && !right.holds && !bottom.holds && !top.holds) return;
    if (anchoredIn == anchorRound) return;
    // Marked before any edge is looked up, so that widgets anchored to each other don't call one
    // another without end.
    anchoredIn = anchorRound;
    Vec3 place = Object().LocalPosition(), led;
    auto follow = [&](const Anchor& low, const Anchor& high, float Vec3::*axis, float share, float length, int& side) {
        if (!low.holds && !high.holds) return;
        float from = low.holds ? EdgeOf(low, axis) : EdgeOf(high, axis) - length;
        // Held at both ends it stretches: from -80 to 80 makes 160, and a centred pivot lies at
        // -80 + 0.5 * 160 = 0. At least 1 is stored, because 0 would mean the natural size.
        if (low.holds && high.holds) {
            length = EdgeOf(high, axis) - from;
            side = std::max(int(std::lround(length)), 1);
        }
        led.*axis = from + share * length;
    };
    Vec2 share = ShareOf(pivot);
    follow(left, right, &Vec3::x, share.x, Size().x, width);
    // Comes after the width, because Size() measures anew here and a height derived from the width
    // needs the new one.
    follow(bottom, top, &Vec3::y, share.y, Size().y, height);
    // Compares where the anchors lead, not where the object is, so a place set meanwhile stays
    // until they lead elsewhere.
    if (!always && isAnchored && led == anchoredPlace) return;
    isAnchored = true;
    anchoredPlace = led;
    if (left.holds || right.holds) place.x = led.x;
    if (bottom.holds || top.holds) place.y = led.y;
    Object().SetLocalPosition(place);
}

// ---- anchors in templates ----

void Rules<Anchor>::Copy(Anchor& to, const Anchor& from) {
    to = from;
    Rules<Ref<SceneObject>>::Copy(to.target, from.target);
}

bool Rules<Anchor>::Read(Anchor& to, const TemplateValue& from) {
    std::string_view text = from.text;
    // The last space is the divider, so the node's path may contain spaces.
    if (size_t space = text.rfind(' '); space != text.npos) {
        SceneObject* target = nullptr;
        if (!ReadNode({text.substr(0, space), *from.node}, target)) return false;
        to.target = target;
        text.remove_prefix(space + 1);
    }
    const char *at = text.data(), *end = at + text.size();
    // Without a percent sign the share stays as it was: a right side begins with 1, so "-20" ends
    // 20 units inside.
    if (size_t percent = text.find('%'); percent != text.npos) {
        float share;
        auto read = std::from_chars(at, end, share);
        if (read.ec != std::errc{} || read.ptr != at + percent) return false;
        to.share = share / 100;
        at = read.ptr + 1;
    }
    to.holds = true;
    to.offset = 0;
    if (at == end) return text.find('%') != text.npos;
    // from_chars accepts a minus but no plus.
    if (*at == '+') ++at;
    auto read = std::from_chars(at, end, to.offset);
    return read.ec == std::errc{} && read.ptr == end;
}

std::string Rules<Anchor>::Write(const Anchor& from) {
    if (!from.holds) return "";
    std::string text = fmt::format("{}%{:+}", from.share * 100, from.offset);
    return from.target ? WriteReference(from.target) + " " + text : text;
}
