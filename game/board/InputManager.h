// Fingers and mouse as the game sees them: one finger position for all, the object under it, taps, drags and pinches.
//
// The game core calls the three steps of a frame; between them every reader sees the same finger and the same objects.
#pragma once

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

class Cell;
class DrawnObject;

namespace Enums {
ENUMERATION(KeyInputID, MainAction, Spacebar)  // the finger or the left button; the space bar
}

// For components of the scene that want to be touched without being board objects.
class IGameObjectInputListener {
public:
    virtual ~IGameObjectInputListener() = default;
    virtual void On_GameObject_Tapped() {}
    virtual void On_GameObject_DoubleTapped() {}
    virtual void On_GameObject_Held() {}  // each frame
    virtual void On_GameObject_Released() {}
    virtual void On_GameObject_Hovered() {}  // each frame
};

class InputManager {
public:
    static inline bool allowDrag = true;        // board objects can be picked up
    static inline bool IsZoomDisabled = false;  // while a cinematic runs

    // ---- the frame's steps ----
    static void LateUpdate_PlayingState();
    static void LateUpdate_WorldMap();
    static void FinalUpdate();

    // ---- the finger; screen places are whole pixels from the lower left ----
    static int MouseFingerX();
    static int MouseFingerY();
    static Vec2 MouseFingerPosition() { return {float(MouseFingerX()), float(MouseFingerY())}; }
    static float MouseFingerXPercent();  // shares of the screen
    static float MouseFingerYPercent();
    static Vec3 MouseFingerPositionWorldSpace();
    static Vec2 LastMouseFingerPosition() { return m_lastMouseFingerPosition; }  // in the frame before
    static Vec3 LastMousePositionWorldSpace() { return m_lastMouseFingerPositionWorldSpace; }
    static Vec2 MouseFingerFrameDisplacement() { return MouseFingerPosition() - m_lastMouseFingerPosition; }
    // By which the view is held: the finger, or the middle between two.
    static Vec2 GripPosition();
    static Vec3 MouseFingerFrameDisplacementWorldSpace();  // of that grip
    static float ScreenToInches(float pixels);
    static int FingerCount() { return int(m_touches.size()); }

    static bool IsDown(Enums::KeyInputID key = Enums::KeyInputID::MainAction);
    // A single finger counts also in the frame in which it is lifted.
    static bool MainActionDown() { return FingerCount() == 1 || IsDown(); }
    static bool InputJustPressed(Enums::KeyInputID key = Enums::KeyInputID::MainAction);
    static bool InputJustReleased(Enums::KeyInputID key = Enums::KeyInputID::MainAction);
    static bool SpacebarDown() { return IsDown(Enums::KeyInputID::Spacebar); }
    static bool MouseFingerMovementIsDrag();  // farther than a tap may go

    // ---- what is under it, looked up once a frame ----
    static DrawnObject* ObjectUnderCursor();
    static SceneObject* GameObjectUnderCursor();
    static Cell* CellUnderCursor();

    // ---- the UI comes first, unless the finger went down on the board ----
    static SceneObject* Ui_TouchedObject();
    static SceneObject* Ui_MouseHoveredObject();
    static bool Ui_HasPriority();
    static void releaseHoveredObject();  // the press goes on on the board
    static bool IsBoardCovered();        // by a dialog or a shop

    // ---- pinch and wheel ----
    static float ZoomUnits();  // positive brings nearer
    static bool ZoomTouch_IsZooming() { return m_zoomTouchLastFrame && m_zoomTouchThisFrame; }
    static float TouchZoomChange() { return ZoomTouch_IsZooming() ? m_touchZoomChange : 0; }
    static Vec2 ZoomTouchCenter() { return m_zoomTouchCenter; }

    // For tests: as if the game had just begun.
    static void Reset();

private:
    static constexpr float kFingerZoomConversionFactor = 2.5f;
    static constexpr float k_screenInchesToInitiateObjectDrag = 0.1f;

    static void UpdateTouches();
    static void UpdateGameObjectTaps();
    static void UpdateGameObjectTaps_Main();
    static void ClearActiveGameObject();
    static void Notify(SceneObject& object, void (IGameObjectInputListener::*notice)());
    static void PrintInput();

    static inline std::vector<Touch> m_touches;
    static inline Ref<DrawnObject> m_objectUnderCursor;
    static inline Ref<SceneObject> m_gameObjectUnderCursor;
    static inline bool m_objectUnderCursorSet = false, m_gameObjectUnderCursorSet = false;
    static inline Vec2 m_lastMouseFingerPosition;
    static inline Vec3 m_lastMouseFingerPositionWorldSpace;
    static inline float m_touchZoomChange = 0;
    static inline bool m_zoomTouchLastFrame = false, m_zoomTouchThisFrame = false;
    static inline float m_currentZoomFingerSeparation = 0, m_prevZoomFingerSeparation = 0;
    static inline Vec2 m_zoomTouchCenter;
    static inline Vec3 m_lastGripWorldSpace;
    static inline size_t m_lastFingerCount = 0;
    static inline Ref<SceneObject> m_activeGameObject, m_previouslyTappedObject_ForDoubleTap;
    static inline Timer m_tapTimer{0.6f};
    static inline Vec2 m_originalClickPoint;
    static inline bool m_mainActionDownLastFrame = false;
    // Where the press began, to which it belongs however far it goes.
    enum class Press { None, OnBoard, OnUI };
    static inline Press m_press = Press::None;
};
