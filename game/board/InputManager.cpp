/*
 * Reads touches and mouse once a frame and answers every question about the pointer from that
 * reading. The step for the level or the world map takes the touches, settles whether a new press
 * belongs to the UI or to the board, and tells listeners of holds and taps. FinalUpdate closes the
 * frame by turning present values into those of the last one. In between, what was found under the
 * finger is kept, so that asking again costs little. All state is static and shared by whoever
 * asks.
 */
#include "game/board/InputManager.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/ui/Button.h"
#include "engine/ui/UIEvents.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

using enum Enums::KeyInputID;

// ---- the frame's steps ----

void InputManager::LateUpdate_PlayingState() {
    UpdateTouches();
    // The mover comes after the touches are read, so that it drags by the finger of this frame.
    if (allowDrag) MasterObjectMover::Instance()->LateUpdate_Custom();
    UpdateGameObjectTaps();
}

void InputManager::LateUpdate_WorldMap() {
    UpdateTouches();
    UpdateGameObjectTaps();
}

void InputManager::UpdateTouches() {
    m_touches = Input::Touches();
    m_zoomTouchThisFrame = m_touches.size() == 2;
    if (m_touches.size() >= 2) m_currentZoomFingerSeparation = (m_touches[0].position - m_touches[1].position).Length();
    if (m_zoomTouchThisFrame) m_zoomTouchCenter = Lerp(m_touches[0].position, m_touches[1].position, 0.5f);
    // A pinch has to last two frames before it counts: in the first there is no earlier distance
    // between the fingers to compare with.
    if (ZoomTouch_IsZooming()) m_touchZoomChange = m_currentZoomFingerSeparation - m_prevZoomFingerSeparation;
    // The old owner is forgotten before a new one is chosen, because Ui_HasPriority answers with
    // the stored owner as long as there is one. In the frame of the release it is kept, so that
    // the release goes where the press went.
    if (InputJustPressed() || (!IsDown() && !InputJustReleased())) m_press = Press::None;
    if (InputJustPressed()) m_press = Ui_HasPriority() ? Press::OnUI : Press::OnBoard;
    PrintInput();
}

void InputManager::FinalUpdate() {
    if (Ui_HasPriority()) return;
    // From here on the displacement reads zero, so whoever needs this frame's movement has to ask
    // earlier.
    m_lastMouseFingerPosition = MouseFingerPosition();
    m_lastMouseFingerPositionWorldSpace = MouseFingerPositionWorldSpace();
    m_lastGripWorldSpace = CameraManager::Instance()->ScreenToWorld(GripPosition());
    m_lastFingerCount = m_touches.size();
    m_objectUnderCursorSet = m_gameObjectUnderCursorSet = false;
    m_zoomTouchLastFrame = m_zoomTouchThisFrame;
    if (m_touches.size() > 1) m_prevZoomFingerSeparation = m_currentZoomFingerSeparation;
}

void InputManager::Reset() {
    allowDrag = true;
    IsZoomDisabled = false;
    m_touches.clear();
    m_objectUnderCursorSet = m_gameObjectUnderCursorSet = false;
    m_zoomTouchLastFrame = m_zoomTouchThisFrame = m_mainActionDownLastFrame = false;
    m_press = Press::None;
    m_touchZoomChange = 0;
    m_activeGameObject = m_previouslyTappedObject_ForDoubleTap = nullptr;
    m_tapTimer.Reset();
}

void InputManager::PrintInput() {
    auto print = [](const char* name, float value) {
        if (value != 0) Log::Info("Input: [{} - {}]", name, value);
    };
    if (DEBUG::PrintInput) {
        print("Spacebar", SpacebarDown());
        print("MouseScrollWheel", Input::Wheel());
        print("MainAction", IsDown());
    }
    if (DEBUG::PrintMouseCoords) {
        print("MouseX", MouseFingerFrameDisplacement().x);
        print("MouseY", MouseFingerFrameDisplacement().y);
    }
}

// ---- the finger ----

static Vec2 FingerPosition(const std::vector<Touch>& touches) {
    // The first touch leads, and the mouse counts only while there is no touch.
    return touches.empty() ? Input::MousePosition() : touches.front().position;
}
int InputManager::MouseFingerX() { return int(FingerPosition(m_touches).x); }
int InputManager::MouseFingerY() { return int(FingerPosition(m_touches).y); }
float InputManager::MouseFingerXPercent() { return float(MouseFingerX()) / float(Screen::Width()); }
float InputManager::MouseFingerYPercent() { return float(MouseFingerY()) / float(Screen::Height()); }
float InputManager::ScreenToInches(float pixels) { return pixels / Screen::DotsPerInch(); }

Vec3 InputManager::MouseFingerPositionWorldSpace() {
    return CameraManager::Instance()->ScreenToWorld(MouseFingerPosition());
}

Vec2 InputManager::GripPosition() { return m_zoomTouchThisFrame ? m_zoomTouchCenter : MouseFingerPosition(); }

Vec3 InputManager::MouseFingerFrameDisplacementWorldSpace() {
    // A finger more or less moves nothing.
    if (m_touches.size() != m_lastFingerCount) return {};
    // The old grip was turned into a world place at the end of its own frame, with the camera as
    // it stood then.
    return CameraManager::Instance()->ScreenToWorld(GripPosition()) - m_lastGripWorldSpace;
}

bool InputManager::IsDown(Enums::KeyInputID key) {
    if (key == Spacebar) return Input::IsKeyDown("Space");
    if (m_touches.empty()) return Input::IsMouseDown();
    // A lifted touch can still be in the list, so its phase decides and not its presence.
    return m_touches.front().phase != TouchPhase::Ended && m_touches.front().phase != TouchPhase::Canceled;
}

bool InputManager::InputJustPressed(Enums::KeyInputID key) {
    if (key == Spacebar) return Input::KeyWentDown("Space");
    return m_touches.empty() ? Input::WentDown() : m_touches.front().phase == TouchPhase::Began;
}

bool InputManager::InputJustReleased(Enums::KeyInputID key) {
    if (key == Spacebar) return Input::KeyWentUp("Space");
    // With a touch in the list, not being down means that it has ended or was cancelled.
    return m_touches.empty() ? Input::WentUp() : !IsDown();
}

bool InputManager::MouseFingerMovementIsDrag() {
    // When the mouse button is released it is already up, so the frame before is asked too;
    // otherwise the end of a drag would pass for a tap.
    if (!MainActionDown() && !m_mainActionDownLastFrame) return false;
    // At 320 dots per inch 16 pixels are 0.05 inch and still a tap, while 40 pixels are 0.125 inch
    // and a drag.
    return ScreenToInches((MouseFingerPosition() - m_originalClickPoint).Length()) > k_screenInchesToInitiateObjectDrag;
}

// ---- what is under it ----

DrawnObject* InputManager::ObjectUnderCursor() {
    // The flag is raised whatever the search brings, so finding nothing is remembered too and
    // isn't searched for again.
    if (!std::exchange(m_objectUnderCursorSet, true))
        m_objectUnderCursor = Globals::GetObjectUnderScreenPoint(MouseFingerX(), MouseFingerY());
    return m_objectUnderCursor;
}

SceneObject* InputManager::GameObjectUnderCursor() {
    if (!std::exchange(m_gameObjectUnderCursorSet, true))
        m_gameObjectUnderCursor = Globals::GetGameObjectUnderScreenPoint(MouseFingerX(), MouseFingerY());
    return m_gameObjectUnderCursor;
}

Cell* InputManager::CellUnderCursor() {
    Vec3 finger = MouseFingerPositionWorldSpace();
    return Board::Instance()->GetCell(finger.x, finger.y);
}

// ---- the UI ----

SceneObject* InputManager::Ui_MouseHoveredObject() {
    SceneObject* hovered = UIEvents::Hovered();
    // The fall-through object stands for no UI at all, so hovering over it counts as hovering over
    // nothing.
    return hovered == UIEvents::fallThrough.Get() ? nullptr : hovered;
}

SceneObject* InputManager::Ui_TouchedObject() {
    if (UIEvents::TouchCount() == 0 && !Ui_MouseHoveredObject()) return nullptr;
    Collider* hit = UIEvents::LastHit();
    return hit && hit->IsEnabled() && MainActionDown() ? &hit->Object() : nullptr;
}

bool InputManager::Ui_HasPriority() {
    // A press keeps its owner: a drag begun on the board isn't taken over by a button that it
    // passes.
    if (m_press != Press::None) return m_press == Press::OnUI;
    SceneObject* object = Ui_TouchedObject();
    // A mouse claims the UI by hovering alone, whereas a finger has to touch.
    if (!object && UIEvents::Scheme() == ControlScheme::Mouse) object = Ui_MouseHoveredObject();
    if (!object) return false;
    Camera* camera = UIEvents::MainCamera();
    return (camera && camera->Sees(object->layer)) || object->Get<Button>();
}

void InputManager::releaseHoveredObject() {
    UIEvents::SetHovered(nullptr);
    // Without this the press would still belong to the UI, and the board would hear nothing of it
    // until the next one.
    m_press = Press::OnBoard;
}

bool InputManager::IsBoardCovered() {
    InLevel_UIEventHandler* ui = InLevel_UIEventHandler::Instance();
    return Game::InLevelOrHome() && ((ui && ui->IsAnyShopShowing()) || Game::IsModalShowingInLevel());
}

// ---- pinch and wheel ----

float InputManager::ZoomUnits() {
    static constexpr float unitsPerWheelStep = 0.1f;
    if (IsZoomDisabled || IsBoardCovered()) return 0;
    // Over a panel it scrolls.
    if (!ZoomTouch_IsZooming()) return Ui_MouseHoveredObject() ? 0 : Input::Wheel() * unitsPerWheelStep;
    // On a screen of 1000 by 2000 pixels, fingers that part by 150 give 150 / 1500 * 2.5 = 0.25.
    return m_touchZoomChange / (float(Screen::Width() + Screen::Height()) * 0.5f) * kFingerZoomConversionFactor;
}

// ---- taps on what isn't a board object ----

void InputManager::UpdateGameObjectTaps() {
    m_tapTimer.Update(Clock::FrameTime());
    if (MainActionDown() && !m_mainActionDownLastFrame) m_originalClickPoint = MouseFingerPosition();
    UpdateGameObjectTaps_Main();
    // Noted last, since both the start of a press and the test for a drag above need the state of
    // the frame before.
    m_mainActionDownLastFrame = MainActionDown();
}

void InputManager::UpdateGameObjectTaps_Main() {
    using Listener = IGameObjectInputListener;
    if (Ui_HasPriority()) return ClearActiveGameObject();
    // Nothing on a board notices a mere mouse, and looking costs more than all else that a full one does each frame.
    SceneObject* under = IsDown() || !Game::InLevelOrHome() ? GameObjectUnderCursor() : nullptr;
    if (IsDown() && under) {
        if (InputJustPressed()) {
            m_tapTimer.Reset();
            // Going down only picks the object. The tap is decided on release, and a finger that
            // leaves the object meanwhile forfeits it, because the end of this method then clears
            // the choice.
            m_activeGameObject = under;
            return;
        }
        if (under == m_activeGameObject) return Notify(*under, &Listener::On_GameObject_Held);
    } else if (InputJustReleased() && m_activeGameObject) {
        // A reference of its own, since the listener may destroy the object while it is being
        // told; hence the test for null after the notice.
        Ref<SceneObject> released = m_activeGameObject;
        Notify(*released, &Listener::On_GameObject_Released);
        // The timer started with the press, so a press held for 0.6 seconds or longer is released
        // without being a tap.
        if (!released || m_tapTimer.Done() || MouseFingerMovementIsDrag()) return;
        bool second = released == m_previouslyTappedObject_ForDoubleTap;
        Notify(*released, second ? &Listener::On_GameObject_DoubleTapped : &Listener::On_GameObject_Tapped);
        if (second)
            ClearActiveGameObject();
        else
            m_previouslyTappedObject_ForDoubleTap = released;
        // The time for a second tap runs from here. After a tap at 0.2 seconds the next press has
        // until 0.8; it starts the timer again and must itself be short.
        m_tapTimer.Reset();
        return;
    } else if (under)
        Notify(*under, &Listener::On_GameObject_Hovered);
    ClearActiveGameObject();
}

void InputManager::ClearActiveGameObject() {
    m_activeGameObject = nullptr;
    // Idle frames come through here too. The tapped object has to outlive them while the timer
    // runs, or no second tap could ever be matched with the first.
    if (m_tapTimer.Done()) m_previouslyTappedObject_ForDoubleTap = nullptr;
}

void InputManager::Notify(SceneObject& object, void (IGameObjectInputListener::*notice)()) {
    if (auto* listener = object.Get<IGameObjectInputListener>()) (listener->*notice)();
}
