/*
 * Plays by putting touches, keys and the mouse into Input and letting frames pass in which the
 * game can take them. Time goes on in Step, which moves the clock by step and runs one frame;
 * waits and gestures are counted in such frames, not in real time. Find and PlaceOf lead from a
 * name to the object and on to the pixel that a gesture aims at. step is shared by all who play,
 * so whoever makes it coarser makes the gestures coarser, too.
 */
#include "tests/drive/Player.h"

#include <fmt/format.h>

#include <thread>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/input/Input.h"
#include "engine/io/MainThread.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Scene.h"
#include "engine/text/Numbers.h"
#include "engine/ui/UIEvents.h"
#include "features/guides/GuideSpectator.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Spectator.h"
#include "publisher/ResourceServer.h"

// The patience is real time: 60'000 sleeps of a millisecond, at least a minute, then it throws.
// While the server holds a download back there is no waiting, for that might not end.
void Player::AwaitWorkers() {
    for (int patience = 60'000; Worker::IsAnyRunning() && !ResourceServer::IsHolding(); --patience) {
        if (!patience) throw std::runtime_error("what works beside the game doesn't end");
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// The workers come first, so that what a frame finds doesn't hang on the speed of the machine.
// Once the game is quitting neither the clock nor a frame moves.
void Player::Step() {
    if (Frame::IsQuitting()) return;
    AwaitWorkers();
    Clock::Drive(step);
    Frame::Run(float(step));
}

// Rounds to whole frames, with half a frame of tolerance for what subtracting loses. One second in
// frames of 0.25 leaves 0.75, 0.5, 0.25 and 0: four frames.
void Player::Wait(double seconds) {
    double left = seconds;
    do Step();
    while ((left -= step) > step / 2);
}

// Tests before the first frame, so what is true already costs no time, and 0 seconds mean a single
// look. It counts its own steps instead of reading the clock, and so ends also when the game is
// quitting and Step does nothing.
bool Player::WaitFor(const std::function<bool()>& test, double seconds) {
    for (double left = seconds; !test(); left -= step) {
        if (left < step / 2) return false;
        Step();
    }
    return true;
}

// ---- fingers ----

static void Touch(Vec2 place, double seconds) {
    Input::PutTouch(0, place, true);
    Player::Step();
    Player::Wait(seconds);
    Input::PutTouch(0, place, false);
    Player::Step();
}

// He looks first: what has just opened takes no tap yet.
static void Look(Vec2 place) {
    Player::WaitFor(
        [&] {
            // Nothing under the finger is as good as something that is ready. After a second the
            // tap comes anyway.
            const Collider* under = UIEvents::Find(place);
            return !under || !UIEvents::IsResting(under->Object());
        },
        1);
}

void Player::Tap(Vec2 place, double seconds, int times) {
    Look(place);
    for (int done = 0; done < times; ++done) {
        if (done > 0) Wait(0.1);
        Touch(place, seconds);
    }
    Step();
}

void Player::Drag(Vec2 from, Vec2 to) {
    Carry(from, to);
    Drop();
}

// Where Carry left the finger, so that Drop can lift it at the same place.
static Vec2 held;

void Player::Carry(Vec2 from, Vec2 to) {
    // In frames of 1/60 that makes 20 steps, in those of 1/20 it makes 6; still coarser ones get
    // 4, so that the game sees a way and not a jump.
    const int steps = std::max(int(20 * shortStep / step), 4);  // a third of a second
    Look(from);
    Input::PutTouch(0, from, true);
    Wait(0.1);
    for (int i = 1; i <= steps; ++i) {
        Input::PutTouch(0, Lerp(from, to, float(i) / steps), true);
        Step();
    }
    Wait(0.1);
    held = to;
}

void Player::Drop() {
    Input::PutTouch(0, held, false);
    Step();
    Step();
}

void Player::Pinch(float factor) {
    constexpr int steps = 20;
    Vec2 middle = Vec2{float(Screen::Width()), float(Screen::Height())} * 0.5f;
    float narrow = float(Screen::Height()) / 10;
    // Both are distances from the middle, and to / from is the factor either way. On a screen 1000
    // high, 2 goes from 100 to 200 and 0.5 from 200 to 100.
    float from = factor < 1 ? narrow / factor : narrow, to = factor < 1 ? narrow : narrow * factor;
    auto put = [&](float apart, bool down) {
        Input::PutTouch(0, middle - Vec2{apart, 0}, down);
        Input::PutTouch(1, middle + Vec2{apart, 0}, down);
        Step();
    };
    for (int i = 0; i <= steps; ++i) put(Lerp(from, to, float(i) / steps), true);
    put(to, false);
    Step();
}

void Player::Point(Vec2 place) {
    Input::PutMouse(place);
    Step();
}

void Player::Click(Vec2 place) {
    Look(place);
    Point(place);
    Input::PutButton(0, true);
    Wait(0.05);
    Input::PutButton(0, false);
    Step();
    Step();
}

void Player::Wheel(float steps) {
    Input::PutWheel(steps);
    Step();
}

void Player::Press(std::string_view key) {
    Input::PutKey(key, true);
    Step();
    Input::PutKey(key, false);
    Step();
    Step();
}

void Player::Type(std::string_view text) {
    Input::PutText(text);
    Step();
}

// Asks for the guide again after the second of reading, for it may have moved on. A way from one
// place to another is dragged, a single place or element is tapped, an element with a pull is
// dragged by it. True also when nothing could be touched; then up to 5 seconds pass, so that a
// caller who tries again doesn't stand still in time.
bool Player::ObeyGuide() {
    Spectator::Guide guide = Spectator::ShownGuide();
    if (guide.id == 0) return false;
    Wait(1);  // it reads
    guide = Spectator::ShownGuide();
    auto on = [](const std::optional<Vec3>& place) { return place ? PlaceOf(*place) : std::nullopt; };
    if (std::optional<Vec2> from = on(guide.from), to = on(guide.to); from && to)
        Drag(*from, *to);
    else if (from)
        Tap(*from);
    else if (std::optional<Vec2> place = guide.element ? PlaceOf(*guide.element) : std::nullopt) {
        std::optional<Vec2> end;
        if (guide.pull) end = PlaceOf(guide.element->Position() + *guide.pull, guide.element->layer);
        if (end)
            Drag(*place, *end);
        else
            Tap(*place);
    }
    WaitFor([&] { return Spectator::ShownGuide().id != guide.id; }, 5);
    return true;
}

static std::vector<std::string> Open() {
    std::vector<std::string> open = Spectator::Dialogs();
    if (std::string panel = Spectator::Panel(); !panel.empty()) open.insert(open.begin(), panel);
    return open;
}

// Remembers what it told last, for the whole program. A guide goes before a panel. When all is
// closed the memory is emptied without a line, so the same panel is told again when it next opens.
// Away from home the level counts as unchanged.
void Player::TellNews() {
    static int level = 0;
    static std::string last;
    auto tell = [](const std::string& what) {
        std::puts(fmt::format("{:5.1f} {}", Clock::GameTime() / 60, what).c_str());
        std::fflush(stdout);
    };
    const int now = Game::InHomeCampArea() ? Game::CurrentLevel()->GetLevel() : level;
    if (std::exchange(level, now) != now) tell(fmt::format("level {}", now));
    const std::vector<std::string> open = Open();
    std::string news = open.empty() ? "" : open.front();
    if (int guide = Spectator::ShownGuide().id) news = fmt::format("guide {}", guide);
    if (std::exchange(last, news) != news && !news.empty()) tell(news);
}

// True says that something was open, not that it is closed now, so whoever calls this in a loop
// has to limit the tries.
bool Player::CloseWhatIsOpen() {
    const std::vector<std::string> open = Open();
    if (open.empty()) return false;
    SceneObject* button = Find(open.front() + "/Close");
    if (!button) button = Find(open.front() + "/Backdrop");
    if (std::optional<Vec2> place = button ? PlaceOf(*button) : std::nullopt) Tap(*place);
    Wait(1);
    // A window within the panel may lie over its cross.
    if (Open() != open) return true;
    Press("Escape");
    Wait(0.5);  // it looks what comes next
    return true;
}

// ---- eyes ----

static bool HasName(const SceneObject& object, std::string_view name) {
    std::string_view own = object.Name();
    constexpr std::string_view copy = "(Clone)";
    return own == name || (own.ends_with(copy) && own.substr(0, own.size() - copy.size()) == name);
}

// Goes down the tree, a parent before its children; this order is what the number after # counts.
// An inactive object hides all that is below it.
static void Gather(SceneObject& object, std::string_view name, std::vector<SceneObject*>& found) {
    if (!object.IsActiveInTree()) return;
    if (HasName(object, name)) found.push_back(&object);
    for (SceneObject* child : object.Children()) Gather(*child, name, found);
}

// Takes the first name of the path and looks for the rest below each object that has it, until one
// leads to the end. So "Shop/Buy" finds a Buy even if the first Shop has none. With "Row#3" only
// the third is followed. #0, a number above what was found, or something that is no number finds
// nothing.
static SceneObject* FindIn(const std::vector<SceneObject*>& tops, std::string_view path) {
    size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    size_t mark = name.rfind('#');
    std::vector<SceneObject*> found;
    for (SceneObject* top : tops) Gather(*top, name.substr(0, mark), found);
    if (mark != name.npos) {
        size_t number = size_t(std::max(Numbers::ParseInt(name.substr(mark + 1)).value_or(0), 0));
        if (number == 0 || number > found.size()) return nullptr;
        found = {found[number - 1]};
    }
    for (SceneObject* each : found)
        if (SceneObject* end = slash == path.npos ? each : FindIn(each->Children(), path.substr(slash + 1))) return end;
    return nullptr;
}

SceneObject* Player::Find(std::string_view path) { return FindIn(Scene::Roots(), path); }

// Of the running cameras that see the layer the one with the highest order counts, as it draws in
// front; among equals the last. A place on the right or upper edge, such as x equal to the width,
// is already outside.
std::optional<Vec2> Player::PlaceOf(Vec3 world, int layer) {
    Camera* front = nullptr;
    for (Camera* each : Scene::FindAll<Camera>())
        if (each->IsRunning() && each->Sees(layer) && (!front || each->order >= front->order)) front = each;
    if (!front) return {};
    Vec2 place = front->WorldToScreen(world);
    bool isSeen = place.x >= 0 && place.y >= 0 && place.x < float(Screen::Width()) && place.y < float(Screen::Height());
    return isSeen ? std::optional(place) : std::nullopt;
}

// Aims at the middle of what takes the touch, else of what is drawn; an object with neither is
// taken at its own position.
std::optional<Vec2> Player::PlaceOf(const SceneObject& object) {
    Box area;
    if (Collider* collider = object.GetInChildren<Collider>())
        area = collider->Bounds();
    else
        area = Renderable::BoundsOfTree(object);
    return PlaceOf(area.IsEmpty() ? object.Position() : area.Center(), object.layer);
}

bool Player::Shoot(const std::string& file) {
    Screen::Open("Kessary", Screen::Width(), Screen::Height(), Screen::Offscreen);
    return Screen::Save(file);
}
