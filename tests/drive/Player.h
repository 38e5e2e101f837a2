// Someone who plays: fingers on the screen, and the time that passes meanwhile.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Vector.h"

class Player {
public:
    static constexpr double shortStep = 1.0 / 60, coarseStep = 1.0 / 20;
    static inline double step = shortStep;  // seconds in a frame
    static inline int usualTaps = 1;        // a hasty one makes two

    // One frame, unless the game has ended. While something works beside the game, it waits for that first.
    static void Step();
    static void AwaitWorkers();
    static void Wait(double seconds);  // at least a frame, so that the time goes on for whoever tries again
    // Whether the test came true within that time.
    static bool WaitFor(const std::function<bool()>& test, double seconds);

    // Places are pixels of the screen from its lower left.
    static void Tap(Vec2 place, double seconds = 0.05, int times = usualTaps);
    static void Drag(Vec2 from, Vec2 to);
    // A drag in two halves: the finger stays down until Drop.
    static void Carry(Vec2 from, Vec2 to);
    static void Drop();
    // Two fingers around the middle; above 1 they part.
    static void Pinch(float factor);
    // The mouse.
    static void Point(Vec2 place);
    static void Click(Vec2 place);
    static void Wheel(float steps);
    static void Press(std::string_view key);
    static void Type(std::string_view text);

    // Does what a guide shows, as a new player would; false when none does.
    static bool ObeyGuide();
    // Tells which level of the home island, guide or panel has come since it was last asked, with the minute of the
    // game.
    static void TellNews();
    // The panel or dialog in front; false when there is none.
    static bool CloseWhatIsOpen();

    // An active object by a name, or by several between slashes: each somewhere below the one before; "Row#2" is the
    // second of that name. None when there is none.
    static SceneObject* Find(std::string_view path);
    // Where a finger would touch it; none when no camera shows it.
    static std::optional<Vec2> PlaceOf(const SceneObject& object);
    static std::optional<Vec2> PlaceOf(Vec3 world, int layer = 0);

    static bool Shoot(const std::string& file);
};
