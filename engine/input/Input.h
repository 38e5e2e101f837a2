// Fingers, mouse and keys, as the last frame read them. Places are screen pixels from the lower left.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"

ENUMERATION(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 delta;
    TouchPhase phase = TouchPhase::Began;
};

class Input {
public:
    // In the frame in which a finger is lifted it still counts, with the phase Ended.
    static const std::vector<Touch>& Touches();
    static Vec2 MousePosition();
    static bool IsMouseDown(int button = 0);
    static bool WentDown(int button = 0);
    static bool WentUp(int button = 0);
    static float Wheel();
    // By name: "Escape", "Space", "F1", "A"…
    static bool IsKeyDown(std::string_view key);
    static bool KeyWentDown(std::string_view key);
    static bool KeyWentUp(std::string_view key);
    // The back key of a phone, Escape here: true in the frame of its release, for everyone who asks.
    static bool BackReleased();
    // Text typed in this frame, for the widget that has the focus.
    static const std::string& Typed();

    // ---- where it comes from: the window, or the driver ----
    static void PutTouch(int finger, Vec2 position, bool down);
    static void PutMouse(Vec2 position);
    static void PutButton(int button, bool down);
    static void PutWheel(float steps);
    static void PutKey(std::string_view key, bool down);
    static void PutText(std::string_view text);
    // The player is elsewhere now: nothing is pressed any more.
    static void PutNothing();
    // The frame's share: what was put since the last frame becomes this frame's state.
    static void Read();
    static void Reset();
};
