// Fingers and mouse on the UI: which widget is under the pointer, and what its object is told.
//
// The front-most collider below a panel takes the pointer, as it was drawn last; parts that a window hides don't count.
// A press that moves becomes a drag when the object, or one above it, takes drags; otherwise lifting the finger over
// the same object is a click.
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/SceneObject.h"

class Camera;
class Collider;

ENUMERATION(ControlScheme, Mouse, Touch, Controller)

// What a component on the object under the pointer may be told.
class PointerListener {
public:
    virtual void PointerHovers(bool over) {}
    virtual void PointerPresses(bool down) {}
    virtual void PointerClicks() {}
    // Asked from the pressed object upwards once the pointer has moved by so many pixels; the first one to agree gets
    // the rest.
    virtual bool TakesDrag(Vec2 moved) const { return false; }
    virtual void DragStarts() {}
    virtual void Drags(Vec2 moved) {}
    virtual void DragEnds() {}
    // Asked from the object under the mouse upwards; the first one to agree has turned with the wheel.
    virtual bool TakesWheel(float steps) { return false; }

protected:
    ~PointerListener() = default;
};

class UIEvents {
public:
    // The frame's share: before the scene's steps, so that a click is done when they run.
    static void Step();
    static void Reset();

    static bool IsPointerOverUI() { return Target() != nullptr; }
    // The object under the first finger, or under the mouse.
    static SceneObject* Target();
    static Vec2 PointerPosition();  // on the screen
    static Vec2 LastPress();        // where a finger or the mouse went down last
    // The collider that the pointer met last; it may be switched off by now.
    static Collider* LastHit();
    // Fingers that went down on the UI, the one that was just lifted too.
    static int TouchCount();
    // Under the mouse alone.
    static SceneObject* Hovered();
    static void SetHovered(SceneObject* object);
    // Gets what no widget takes, when there is one; it never counts as UI.
    static inline Ref<SceneObject> fallThrough;
    static ControlScheme Scheme();
    static Camera* MainCamera();
    // What was pressed last; a text field listens to the keys as long as it is that.
    static SceneObject* Selected();
    static void SetSelected(SceneObject* object);

    // Where the pointer is in an object's own units, and how many of its units a pixel of the screen is.
    static Vec2 PointerIn(const SceneObject& object);
    static float UnitsPerPixel(const SceneObject& object);

    // The front-most collider of the UI at a place of the screen.
    static Collider* Find(Vec2 screen);
    // Nothing below takes a click for a moment: it has changed, and the second of two quick taps was meant for what it
    // was before.
    static void Rest(SceneObject& object);
    static bool IsResting(const SceneObject& object);
    // Gives an object a collider as large as what it shows, unless it has one. What is smaller than a finger is hit
    // from beside it too, where nothing else can be pressed.
    static void MakeTouchable(SceneObject& object);
    static constexpr float finger = 150;  // units of the UI
};
