/*
 * Turns fingers and mouse into calls on the PointerListeners of the objects under them. In each
 * step a pointer finds its collider through UIEvents::Find and then goes through Press, Move and
 * Lift; its Pointer remembers in between what was pressed and who took the drag. As long as there
 * are fingers the mouse isn't stepped. Hovered and selected object, last press and control scheme
 * are shared by all pointers.
 */
#include "engine/ui/UIEvents.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/input/Input.h"
#include "engine/input/Picking.h"
#include "engine/render/Camera.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

// Put on an object by UIEvents::Rest; until that moment neither it nor anything below it takes a
// click.
class RestingFromTaps : public Component {
    DESCRIBED(RestingFromTaps, Component)
public:
    double until = 0;  // real time
};
DESCRIBE(RestingFromTaps)

namespace {

// A finger, or the mouse.
struct Pointer {
    int finger = 0;
    Vec2 position, pressedAt, draggedFrom;
    Ref<Collider> hit;
    bool down = false, moved = false;  // moved: further than a finger trembles
    bool isEarly = false;              // what was pressed rested then
    Ref<SceneObject> pressed;
    Ref<PointerListener> drag;
};

Pointer mouse{-1};
std::vector<Pointer> fingers;
Ref<SceneObject> hovered, selected;
Vec2 lastPress;
ControlScheme scheme = ControlScheme::Mouse;

template <class Tell>
void TellAll(SceneObject* object, Tell&& tell) {
    if (!object) return;
    // A PointerListener is no Component itself, so the cast goes across to the other base. It
    // isn't checked: whatever implements the one must be the other, too.
    for (PointerListener* each : object->GetAll<PointerListener>())
        if (auto* component = dynamic_cast<Component*>(each); component->IsRunning())
            Guard(object->Path(), [&] { tell(*each); });
}

// The first listener from the object upwards that agrees.
template <class Ask>
PointerListener* FindAbove(SceneObject* object, Ask&& ask) {
    for (SceneObject* at = object; at; at = at->Parent())
        for (PointerListener* each : at->GetAll<PointerListener>())
            if (dynamic_cast<Component*>(each)->IsRunning() && ask(*each)) return each;
    return nullptr;
}

SceneObject* ObjectOf(const Pointer& pointer) {
    // A collider that was switched off since it was hit counts as no hit. The result may be null,
    // as `fallThrough` may be.
    if (Collider* collider = pointer.hit; collider && collider->IsRunning()) return &collider->Object();
    return UIEvents::fallThrough;
}

void Hover(SceneObject* object) {
    if (object == hovered) return;
    SceneObject* before = hovered;
    // Changed before anyone is told, so a listener that asks for Hovered() gets the new object
    // already.
    hovered = object;
    TellAll(before, [](PointerListener& each) { each.PointerHovers(false); });
    TellAll(object, [](PointerListener& each) { each.PointerHovers(true); });
}

void Press(Pointer& pointer) {
    pointer.down = true;
    pointer.moved = false;
    pointer.pressedAt = pointer.draggedFrom = lastPress = pointer.position;
    pointer.pressed = ObjectOf(pointer);
    // Asked here as well as in Lift: a tap that began while the object rested is no click, even if
    // the finger stays down until the rest is over.
    pointer.isEarly = pointer.pressed && UIEvents::IsResting(*pointer.pressed);
    pointer.drag = nullptr;
    // A press on nothing selects nothing, which also takes the keys from a text field.
    selected = pointer.pressed;
    TellAll(pointer.pressed, [](PointerListener& each) { each.PointerPresses(true); });
}

void Move(Pointer& pointer) {
    constexpr float tremble = 0.1f;  // inches
    Vec2 moved = pointer.position - pointer.pressedAt;
    // Once set it stays, even if the pointer returns. At 160 dots per inch it takes more than 16
    // pixels.
    pointer.moved |= moved.Length() > tremble * Screen::DotsPerInch();
    // Offered again in each step until someone agrees, since the way since the press keeps
    // changing.
    if (pointer.moved && pointer.drag.IsBlank() && pointer.pressed) {
        auto takerOf = [&](Vec2 way) {
            return FindAbove(pointer.pressed, [&](PointerListener& each) { return each.TakesDrag(way); });
        };
        pointer.drag = takerOf(moved);
        // A thumb moves in a curve: what nobody wants across is meant for the list that goes the other way.
        if (pointer.drag.IsBlank()) pointer.drag = takerOf({moved.y, moved.x});
        if (PointerListener* drag = pointer.drag) {
            // What is dragged along with its surroundings is no longer pressed.
            if (&dynamic_cast<Component*>(drag)->Object() != pointer.pressed)
                TellAll(std::exchange(pointer.pressed, nullptr),
                        [](PointerListener& each) { each.PointerPresses(false); });
            Guard("the start of a drag", [&] { drag->DragStarts(); });
        }
    }
    Vec2 step = pointer.position - pointer.draggedFrom;
    // Used up even while nobody takes the drag, so the first Drags gets only the latest step and
    // nothing jumps by the whole way since the press.
    pointer.draggedFrom = pointer.position;
    if (PointerListener* drag = pointer.drag; drag && step != Vec2{}) Guard("a drag", [&] { drag->Drags(step); });
}

void Lift(Pointer& pointer) {
    pointer.down = false;
    SceneObject* pressed = pointer.pressed;
    TellAll(pressed, [](PointerListener& each) { each.PointerPresses(false); });
    // A drag that nobody took is blank; one whose taker is gone since is null but not blank, and
    // lifting is then no click. A pointer that only trembled clicks wherever the object is by now,
    // one that moved further must be over it again. IsDoomed is asked after the release was told,
    // as a listener may have removed the object.
    if (PointerListener* drag = pointer.drag) Guard("the end of a drag", [&] { drag->DragEnds(); });
    // A button that shrinks under the finger is still clicked.
    else if (pointer.drag.IsBlank() && pressed && !pressed->IsDoomed() &&
             (!pointer.moved || ObjectOf(pointer) == pressed) && !pointer.isEarly && !UIEvents::IsResting(*pressed))
        TellAll(pressed, [](PointerListener& each) { each.PointerClicks(); });
    pointer.pressed = nullptr;
    pointer.drag = nullptr;
}

void Follow(Pointer& pointer, Vec2 position) {
    pointer.position = position;
    pointer.hit = UIEvents::Find(position);
}

void StepMouse() {
    Follow(mouse, Input::MousePosition());
    Hover(ObjectOf(mouse));
    if (Input::WentDown()) Press(mouse);
    if (mouse.down) Move(mouse);
    // A button that goes up without a press seen here, as after Reset, lifts nothing.
    if (Input::WentUp() && mouse.down) Lift(mouse);
    if (float steps = Input::Wheel()) FindAbove(hovered, [&](PointerListener& each) { return each.TakesWheel(steps); });
}

void StepFingers() {
    // Lifted fingers are dropped only in the next step, so Target() and TouchCount() still answer
    // for them in the frame of the click.
    std::erase_if(fingers, [](const Pointer& each) { return !each.down; });
    for (const Touch& touch : Input::Touches()) {
        auto found = std::find_if(fingers.begin(), fingers.end(),
                                  [&](const Pointer& each) { return each.finger == touch.finger; });
        if (found == fingers.end()) {
            // A finger first met in the middle of its touch, as after Reset, is ignored until it
            // goes down anew.
            if (touch.phase != TouchPhase::Began) continue;
            found = fingers.insert(fingers.end(), Pointer{touch.finger});
        }
        Follow(*found, touch.position);
        if (touch.phase == TouchPhase::Began) Press(*found);
        Move(*found);
        if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) Lift(*found);
    }
}

// New fingers are added at the end, so this is the one that has been down longest.
const Pointer& First() { return fingers.empty() ? mouse : fingers.front(); }

}  // namespace

void UIEvents::Step() {
    StepFingers();
    if (!fingers.empty()) {
        scheme = ControlScheme::Touch;
        Hover(nullptr);
        return;
    }
    // After a touch the mouse counts again once it is used.
    if (scheme == ControlScheme::Touch && Input::MousePosition() == mouse.position && !Input::WentDown()) return;
    scheme = ControlScheme::Mouse;
    StepMouse();
}

void UIEvents::Reset() {
    // Nobody is told: what was pressed or dragged gets no PointerPresses(false) and no DragEnds.
    mouse = Pointer{-1};
    fingers.clear();
    hovered = selected = nullptr;
    scheme = ControlScheme::Mouse;
}

Collider* UIEvents::Find(Vec2 screen) {
    std::vector<Camera*> cameras = Camera::All();
    // The front-most camera is the last in the list, so this goes backwards.
    for (size_t i = cameras.size(); i-- > 0;) {
        Vec2 world = cameras[i]->ScreenToWorld(screen).Flat();
        if (!cameras[i]->View().Contains(world)) continue;
        Collider* beside = nullptr;  // the front-most small one that the finger misses by little
        for (Collider* each : Picking::AllAt(world, cameras[i])) {
            const UIPanel* panel = each->Object().GetInParents<UIPanel>();
            const Widget* widget = each->Object().GetInParents<Widget>();
            // What belongs to no panel, is hidden by a window or has a fully transparent widget
            // lets the pointer through to what lies behind.
            if (!panel || !panel->Shows(world) || (widget && widget->ShownColor().a <= 0)) continue;
            const auto* box = dynamic_cast<const BoxCollider*>(each);
            if (box && !box->ContainsExactly(world)) {
                if (!beside) beside = each;
                continue;
            }
            // Backgrounds, and rows around a small button, leave it the finger.
            bool another = box && box->leastReach > 0 && beside && !beside->Object().IsBelow(each->Object());
            // The first collider that is really hit ends the search. If it is a small one itself
            // and the one beside doesn't hang below it, it wins: of two neighbouring buttons the
            // one under the finger counts. Otherwise the one beside gets the pointer.
            return beside && !another ? beside : each;
        }
        // What lies behind, such as a board, wants the finger, too: there only what is seen of a button counts.
    }
    return nullptr;
}

void UIEvents::Rest(SceneObject& object) {
    constexpr double betweenTwoTaps = 0.4;  // seconds
    // Resting again moves the end on instead of adding a second component.
    object.GetOrAdd<RestingFromTaps>().until = Clock::SinceStart() + betweenTwoTaps;
}

bool UIEvents::IsResting(const SceneObject& object) {
    // Goes up through the parents, so resting a whole window covers each button in it.
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (auto* resting = at->Get<RestingFromTaps>(); resting && Clock::SinceStart() < resting->until) return true;
    return false;
}

void UIEvents::MakeTouchable(SceneObject& object) {
    if (!object.Get<Collider>()) object.Add<BoxCollider>().leastReach = finger;
}

// The front-most camera that sees the object.
static const Camera* CameraOf(const SceneObject& object) {
    const Camera* found = nullptr;
    for (const Camera* each : Camera::All())
        if (each->Sees(object.layer)) found = each;
    return found;
}

Vec2 UIEvents::PointerIn(const SceneObject& object) {
    const Camera* camera = CameraOf(object);
    // From the screen into the world, then by the inverse matrix into the object's own units. If
    // no camera sees the object, the answer is its origin.
    return camera ? object.World().Inverse().Point(camera->ScreenToWorld(PointerPosition())).Flat() : Vec2{};
}

float UIEvents::UnitsPerPixel(const SceneObject& object) {
    const Camera* camera = CameraOf(object);
    float scale = object.WorldScale().y;
    // With 4 pixels to a world unit and a scale of 0.5, a pixel is 1 / (4 * 0.5) = 0.5 units.
    // Without a camera, or with a scale that isn't above 0, it is 1.
    return camera && scale > 0 ? 1 / (camera->PixelsPerUnit() * scale) : 1;
}

SceneObject* UIEvents::Target() {
    // Unlike ObjectOf this leaves out `fallThrough`, so IsPointerOverUI() is false over it.
    Collider* collider = LastHit();
    return collider && collider->IsRunning() ? &collider->Object() : nullptr;
}
Vec2 UIEvents::PointerPosition() { return First().position; }
Vec2 UIEvents::LastPress() { return lastPress; }
Collider* UIEvents::LastHit() { return First().hit; }
int UIEvents::TouchCount() { return int(fingers.size()); }
SceneObject* UIEvents::Hovered() { return hovered; }
void UIEvents::SetHovered(SceneObject* object) { Hover(object); }
ControlScheme UIEvents::Scheme() { return scheme; }
Camera* UIEvents::MainCamera() {
    UIRoot* root = UIRoot::Instance();
    return root ? root->GetCamera() : nullptr;
}
SceneObject* UIEvents::Selected() { return selected; }
void UIEvents::SetSelected(SceneObject* object) { selected = object; }
