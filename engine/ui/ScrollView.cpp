/*
 * Scrolls by changing the local position of its own object, within bounds worked out afresh from
 * the content and the panel's window. A drag sets the place directly and gathers a velocity;
 * letting go turns it into a glide, which slows down to rest or springs back from beyond an end.
 * The wheel, CenterOn and a content that became smaller use the same spring. EachFrame drives
 * these motions, while Keep does the layout's part: the first placing, centring and filling the
 * window.
 */
#include "engine/ui/ScrollView.h"

#include "engine/host/Clock.h"
#include "engine/ui/UIPanel.h"

DESCRIBE(ScrollView, movement, rest, margin, wheelStep)
DESCRIBE(ScrollArea, view)

void ScrollView::Created() {
    const UIPanel* panel = Panel();
    const Widget* window = panel ? panel->Frame() : nullptr;
    // A window that already has a scroll area keeps it, along with the view it serves.
    if (window && !window->Get<ScrollArea>()) window->Object().Add<ScrollArea>().view = this;
}

UIPanel* ScrollView::Panel() const { return Object().GetInParents<UIPanel>(); }

// ---- places ----

Box ScrollView::Content() const {
    Box content = Widget::AreaBelow(Object(), Object());
    if (content.IsEmpty()) return content;
    return {content.min - margin, content.max + margin};
}

ScrollView::Bounds ScrollView::FindBounds() const {
    const UIPanel* panel = Panel();
    Box content = Content(), window = panel ? panel->Window() : Box{};
    Vec2 place = Place();
    // Without content or window both bounds are the present place, so nothing moves.
    if (content.IsEmpty() || window.IsEmpty()) return {place, place};
    Bounds bounds{place, place};
    Vec2 share = ShareOf(rest);
    auto along = [&](float Vec3::*axis, float Vec2::*flat, bool fromHigh) {
        // How far to move until the low or the high edges meet. A window from -600 to 0 over
        // content from -1000 to 0 gives 400 and 0: vertically it starts at 0 and ends 400 further
        // up.
        float low = window.min.*axis - content.min.*axis, high = window.max.*axis - content.max.*axis;
        // Content smaller than the window gets a single place, so start and end are the same and
        // it doesn't overflow.
        if (low < high) low = high = Lerp(low, high, share.*flat);  // it fits
        bounds.start.*flat += fromHigh ? high : low;
        bounds.end.*flat += fromHigh ? low : high;
    };
    if (movement != ScrollMovement::Vertical) along(&Vec3::x, &Vec2::x, false);
    if (movement != ScrollMovement::Horizontal) along(&Vec3::y, &Vec2::y, true);
    return bounds;
}

Vec2 ScrollView::InBounds(Vec2 place) const {
    Bounds bounds = FindBounds();
    auto within = [](float at, float one, float other) {
        // The start may be the larger or the smaller of the two, and clamp needs them in order.
        return std::clamp(at, std::min(one, other), std::max(one, other));
    };
    return {within(place.x, bounds.start.x, bounds.end.x), within(place.y, bounds.start.y, bounds.end.y)};
}

bool ScrollView::Overflows() const {
    Bounds bounds = FindBounds();
    return (bounds.start - bounds.end).Length() > 0.5f;
}

void ScrollView::MoveTo(Vec2 place) { Object().SetLocalPosition({place, Object().LocalPosition().z}); }

void ScrollView::SetDragAmount(float x, float y) {
    Stop();
    Bounds bounds = FindBounds();
    MoveTo({Lerp(bounds.start.x, bounds.end.x, std::clamp(x, 0.0f, 1.0f)),
            Lerp(bounds.start.y, bounds.end.y, std::clamp(y, 0.0f, 1.0f))});
}

Vec2 ScrollView::DragAmount() const {
    Bounds bounds = FindBounds();
    Vec2 place = Place();
    auto share = [](float start, float end, float at) {
        // Content that fits has no way to go, and the division would be by zero.
        return start == end ? 0 : std::clamp((at - start) / (end - start), 0.0f, 1.0f);
    };
    return {share(bounds.start.x, bounds.end.x, place.x), share(bounds.start.y, bounds.end.y, place.y)};
}

// ---- motion ----

void ScrollView::SpringTo(Vec2 localPosition) {
    target = localPosition;
    motion = Spring;
}

void ScrollView::Stop() {
    // OnStopped runs only when something moved, and after the state is reset, so a listener may
    // start a new motion.
    if (motion == Rest) return;
    motion = Rest;
    velocity = {};
    OnStopped();
}

bool ScrollView::Keep() {
    Vec2 before = Place();
    if (!begun) {
        // As long as there is no content, the first placing waits for a later call, and so does a
        // child to be centred.
        if (Content().IsEmpty()) return false;
        ResetPosition();
    }
    if (SceneObject* child = awaited) {
        awaited = nullptr;
        Box area = Widget::AreaBelow(*child, Object());
        // A child without widgets is centred by its origin.
        if (area.IsEmpty()) area.Add(Between(*child, &Object()).place);
        Vec2 centered = Place() + (Panel()->Window().Center() - area.Center()).Flat();
        // Before the view has begun it jumps to the child; later it glides there.
        if (begun)
            SpringTo(InBounds(centered));
        else
            MoveTo(InBounds(centered));
    }
    begun = true;
    // Only a view at rest is brought back, so a drag or glide beyond the end isn't cut short here.
    if (motion == Rest) {
        Vec2 filled = InBounds(Place());
        if ((filled - Place()).Length() > 0.5f) SpringTo(filled);
    }
    return Place() != before;
}

void ScrollView::EachFrame() {
    if (motion == Rest) return;
    float seconds = Clock::UnscaledFrameTime();
    if (motion == Drag) {
        // A finger that rests before it is lifted doesn't throw.
        if (!dragged) velocity *= std::exp(-20 * seconds);
        dragged = false;
        return;
    }
    if (motion == Glide) {
        MoveTo(Place() + velocity * seconds);
        bool outside = (InBounds(Place()) - Place()).Length() > 0.5f;
        // The exponential makes the slowing independent of the frame rate; beyond an end it is
        // much stronger.
        velocity *= std::exp((outside ? -25 : -3.5f) * seconds);
        constexpr float slow = 30;  // units a second
        // Inside, it stops below 30 units a second; outside, it already turns back below 300.
        if (velocity.Length() < (outside ? 10 * slow : slow)) {
            if (outside)
                SpringTo(InBounds(Place()));
            else
                return Stop();
        }
    } else {
        // Bounded anew in each frame, as the content may change on the way.
        Vec2 end = InBounds(target);
        // Covers a fixed share of the remaining way for a given time, about 18% in a sixtieth of a
        // second.
        MoveTo(Lerp(Place(), end, 1 - std::exp(-12 * seconds)));
        if ((end - Place()).Length() < 0.5f) {
            MoveTo(end);
            return Stop();
        }
    }
    OnMoving();
}

// ---- the pointer ----

bool ScrollView::TakesDrag(Vec2 moved) const {
    bool across = std::abs(moved.x) > std::abs(moved.y);
    // A vertical view refuses drags that go mainly sideways, and a horizontal one those that go
    // mainly up or down.
    bool along = movement == ScrollMovement::Free || across == (movement == ScrollMovement::Horizontal);
    return along && Overflows();
}

void ScrollView::DragStarts() {
    motion = Drag;
    velocity = {};
    OnDragStarted();
}

void ScrollView::Drags(Vec2 moved) {
    // Once Stop or a spring has ended the drag, the rest of the finger's movement is ignored.
    if (motion != Drag) return;
    const SceneObject* parent = Object().Parent();
    // The local position is in the parent's units, so the pixels are converted to those.
    Vec2 step = moved * UIEvents::UnitsPerPixel(parent ? *parent : Object());
    if (movement == ScrollMovement::Vertical) step.x = 0;
    if (movement == ScrollMovement::Horizontal) step.y = 0;
    // Beyond its ends it follows reluctantly.
    Vec2 beyond = Place() - InBounds(Place());
    // Slows only steps that lead further out: 60 units beyond the end they are halved, while the
    // way back is at full speed.
    if (beyond.x * step.x > 0) step.x *= 1 / (1 + std::abs(beyond.x) / 60);
    if (beyond.y * step.y > 0) step.y *= 1 / (1 + std::abs(beyond.y) / 60);
    MoveTo(Place() + step);
    dragged = true;
    // Averaging with the earlier velocity evens out single jerky frames.
    if (float seconds = Clock::UnscaledFrameTime(); seconds > 0) velocity = Lerp(velocity, step / seconds, 0.5f);
}

void ScrollView::DragEnds() {
    if (motion != Drag) return;
    motion = Glide;
    OnDragFinished();
}

bool ScrollView::TakesWheel(float steps) {
    if (!Overflows()) return false;
    // Counts on from the spring's target, so that two quick steps of 160 add up to 320. Positive
    // steps lead towards the start.
    Vec2 from = motion == Spring ? target : Place();
    SpringTo(InBounds(movement == ScrollMovement::Horizontal ? from + Vec2{steps * wheelStep, 0}
                                                             : from - Vec2{0, steps * wheelStep}));
    return true;
}
