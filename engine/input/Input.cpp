/*
 * Queues what the window or the driver puts and turns it into the state of one frame. Read first
 * drops what held for the last frame only, then takes entries from the front until one can't be
 * applied yet; that one and all behind it wait for the next frame, so their order is kept. The
 * queries only look at the resulting state, so everyone who asks between two Reads gets the same
 * answer. Nothing here is locked against other threads.
 */
#include "engine/input/Input.h"

#include <deque>
#include <set>

namespace {

// What was put since the last frame, in order.
struct Put {
    enum Kind { Finger, Mouse, Button, Wheel, Key, Text, Nothing } kind;
    // The finger or the button. Keys go by their name in text, which also carries what was typed.
    int number = 0;
    bool down = false;
    Vec2 position;
    float steps = 0;
    std::string text;
};
std::deque<Put> waiting;

// A key or button as this frame has it.
struct Switch {
    bool down = false, changed = false;
};

std::vector<Touch> touches;
Vec2 mouse;
std::map<int, Switch> buttons;
std::map<std::string, Switch, std::less<>> keys;
float wheel = 0;
std::string typed;

// False when it already changed in this frame: then it waits, so that everyone sees each press for a frame.
template <class Switches, class Key>
bool Turn(Switches& switches, const Key& key, bool down) {
    // A key not met before is entered as up and unchanged, so its release alone changes nothing.
    Switch& turned = switches[key];
    // A repeated press of a held key is used up here without counting as a new one.
    if (turned.down == down) return true;
    if (turned.changed) return false;
    turned = {down, true};
    return true;
}

bool TurnFinger(const Put& put) {
    auto found =
        std::find_if(touches.begin(), touches.end(), [&](const Touch& each) { return each.finger == put.number; });
    // An unknown finger can only begin a touch; its lifting is passed over.
    if (found == touches.end()) {
        if (put.down) touches.push_back({put.number, put.position, {}, TouchPhase::Began});
        return true;
    }
    bool changed = found->phase == TouchPhase::Began || found->phase == TouchPhase::Ended;
    // A finger that began in this frame may still move but not lift, and one that ended has to
    // vanish first. A tap put at once thus shows as Began in one frame and as Ended in the next.
    if (changed && (found->phase == TouchPhase::Ended || !put.down)) return false;
    // Several moves in a frame add up: from 10 to 13 to 18 makes 8.
    found->delta += put.position - found->position;
    found->position = put.position;
    if (!put.down)
        found->phase = TouchPhase::Ended;
    else if (!changed)
        found->phase = TouchPhase::Moved;
    return true;
}

// Lets go of all that is pressed. What went down only in this frame refuses, so the entry stays in
// the queue and is tried again in the next. With &= instead of && the others are still released at
// once.
bool LetGo() {
    bool isDone = true;
    for (auto& [number, button] : buttons) isDone &= Turn(buttons, number, false);
    for (auto& [name, key] : keys) isDone &= Turn(keys, name, false);
    // The finger lifts where it is, so its delta stays as it was.
    for (const Touch& each : touches)
        isDone &= TurnFinger({.kind = Put::Finger, .number = each.finger, .position = each.position});
    return isDone;
}

// Applies one entry; false leaves it waiting. Mouse, wheel and text never wait: the last place
// counts, steps and letters add up.
bool Take(const Put& put) {
    switch (put.kind) {
        case Put::Finger:
            return TurnFinger(put);
        case Put::Mouse:
            mouse = put.position;
            return true;
        case Put::Button:
            return Turn(buttons, put.number, put.down);
        case Put::Wheel:
            wheel += put.steps;
            return true;
        case Put::Key:
            return Turn(keys, put.text, put.down);
        case Put::Text:
            typed += put.text;
            return true;
        case Put::Nothing:
            return LetGo();
    }
    return true;
}

// Looks up without entering what is missing, which counts as up and unchanged.
template <class Switches, class Key>
Switch Find(const Switches& switches, const Key& key) {
    auto found = switches.find(key);
    return found == switches.end() ? Switch{} : found->second;
}

}  // namespace

void Input::Read() {
    // Has to come before the phases are set anew, or lifted fingers would go on as Stationary.
    std::erase_if(touches, [](const Touch& each) { return each.phase == TouchPhase::Ended; });
    for (Touch& each : touches) {
        each.phase = TouchPhase::Stationary;
        each.delta = {};
    }
    for (auto& [number, button] : buttons) button.changed = false;
    for (auto& [name, key] : keys) key.changed = false;
    wheel = 0;
    typed.clear();
    while (!waiting.empty() && Take(waiting.front())) waiting.pop_front();
}

// Forgets everything at once, even what waits. Unlike after PutNothing, nobody sees a release.
void Input::Reset() {
    waiting.clear();
    touches.clear();
    buttons.clear();
    keys.clear();
    typed.clear();
    mouse = {};
    wheel = 0;
}

// The list behind the reference changes with the next Read or Reset.
const std::vector<Touch>& Input::Touches() { return touches; }
Vec2 Input::MousePosition() { return mouse; }
bool Input::IsMouseDown(int button) { return Find(buttons, button).down; }
bool Input::WentDown(int button) {
    Switch found = Find(buttons, button);
    return found.changed && found.down;
}
bool Input::WentUp(int button) {
    Switch found = Find(buttons, button);
    return found.changed && !found.down;
}
float Input::Wheel() { return wheel; }
bool Input::IsKeyDown(std::string_view key) { return Find(keys, key).down; }
bool Input::KeyWentDown(std::string_view key) {
    Switch found = Find(keys, key);
    return found.changed && found.down;
}
bool Input::KeyWentUp(std::string_view key) {
    Switch found = Find(keys, key);
    return found.changed && !found.down;
}
bool Input::BackReleased() { return KeyWentUp("Escape"); }
const std::string& Input::Typed() { return typed; }

// Like the others below, this only queues; the state stays as it is until Read.
void Input::PutTouch(int finger, Vec2 position, bool down) { waiting.push_back({Put::Finger, finger, down, position}); }
void Input::PutMouse(Vec2 position) { waiting.push_back({Put::Mouse, 0, false, position}); }
void Input::PutButton(int button, bool down) { waiting.push_back({Put::Button, button, down}); }
void Input::PutWheel(float steps) { waiting.push_back({.kind = Put::Wheel, .steps = steps}); }
void Input::PutKey(std::string_view key, bool down) {
    waiting.push_back({.kind = Put::Key, .down = down, .text = std::string(key)});
}
void Input::PutText(std::string_view text) { waiting.push_back({.kind = Put::Text, .text = std::string(text)}); }
// Goes through the queue like the rest, so presses put before it are still seen.
void Input::PutNothing() { waiting.push_back({.kind = Put::Nothing}); }
