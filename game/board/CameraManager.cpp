/*
 * Moves the camera over the board with a state machine. Orders such as CenterAt, SwoopTo and
 * SetFollowTarget only set the state, with a point or target and an offset, and LateUpdate_Custom
 * carries them out frame by frame; CenterAt also moves at once. A press that no object claims
 * leads through PreDragBuffer and Drag to DragResidual, and then back to Idle. After the state's
 * own move each frame handles zoom, the pull back into the bounds, and the shake, in that order.
 */
#include "game/board/CameraManager.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/ui/Label.h"
#include "game/board/InputManager.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Questions.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/BoardRecords.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

DESCRIBE(CameraManager, ShakeHandler, residualDragTime)

void CameraManager::Created() {
    // Adds the missing camera after the complaint, so that reading the zoom below has something to
    // read.
    if (!Get<Camera>()) {
        Log::Error("Camera Manager needs a Camera component set on it.");
        Object().Add<Camera>();
    }
    StartingZoom = Zoom();
}

SaveData_Camera CameraManager::GetSaveDataObject() const { return {Position(), Zoom()}; }

void CameraManager::InitFromSaveData(const SaveData_Camera& data) {
    Object().SetPosition(data.m_position);
    // A saved size below 1, such as 0 from an incomplete record, is raised to 1.
    SetZoom(std::max(data.m_orthographicSize, 1.0f));
}

// ---- where it looks ----

Vec3 CameraManager::ScreenCenterWorldCoords() const {
    return ScreenToWorld({float(Screen::Width()) * 0.5f, float(Screen::Height()) * 0.5f});
}

Vec2 CameraManager::ScreenSizeInWorldCoords() const {
    // The distance between two opposite corners of the screen, so the camera's own place cancels
    // out.
    return (ScreenToWorld({float(Screen::Width()), float(Screen::Height())}) - ScreenToWorld({})).Flat();
}

float CameraManager::ScreenWidthHeightFactorInWorldCoords() const {
    Vec2 size = ScreenSizeInWorldCoords();
    // The mean of both sides: a view of 16 by 9 gives 12.5.
    return (size.x + size.y) / 2;
}

float CameraManager::ScreenLengthToWorldLength(float pixels) const {
    return ScreenToWorld({pixels, 0}).x - ScreenToWorld({}).x;
}

// ---- orders ----

void CameraManager::CenterOn(DrawnObject* target) {
    if (!target) return Log::Error("Requesting the camera to center on a null object in CameraManager.CenterOn().");
    m_target = target;
    State = CameraStateID::JumpToObject;
    m_centerOffset = {};
}

void CameraManager::CenterAt(float worldX, float worldY) {
    // The state repeats the jump in the next update, so the focus point still holds if something
    // moves the camera in between.
    State = CameraStateID::JumpToPosition;
    m_focusPoint = {worldX, LockedToHorizontal ? HorizontalLockYPos() : worldY};
    m_centerOffset = {};
    MoveTo(m_focusPoint);  // who asks in this frame what the player sees shall know
}

void CameraManager::SwoopTo(float worldX, float worldY, Callback<> onTransitionComplete, float swoopSpeed) {
    // Without a new call-back the one still waiting is kept, and it is told when this swoop
    // arrives.
    if (onTransitionComplete) _onCameraTransitionComplete = std::move(onTransitionComplete);
    SwoopTo(worldX, worldY, 0, 0, 0, 0);
    // Set after the other overload, which leaves the speed as it finds it.
    _swoopSpeed = swoopSpeed;
}

void CameraManager::SwoopTo(float worldX, float worldY, int leftPx, int rightPx, int bottomPx, int topPx) {
    State = CameraStateID::GlideToPosition;
    m_focusPoint = {worldX, LockedToHorizontal ? HorizontalLockYPos() : worldY};
    // A goal outside the bounds would have StayInBounds pulling against the glide, which might
    // then never arrive or tell its call-back.
    if (!bounds.IsEmpty())
        m_focusPoint = {std::clamp(m_focusPoint.x, bounds.min.x, bounds.max.x),
                        std::clamp(m_focusPoint.y, bounds.min.y, bounds.max.y)};
    SetCameraCenterOffset(leftPx, rightPx, bottomPx, topPx);
}

// The free part of the screen runs from leftPx to the width plus rightPx, so a strip covered on
// the right is a negative number; top works alike. On a screen 1000 wide with leftPx 200 its
// middle is 600. The offset is then 100 pixels to the left in world units, which makes the target
// appear at 600.
void CameraManager::SetCameraCenterOffset(int leftPx, int rightPx, int bottomPx, int topPx) {
    int x = leftPx + (rightPx + Screen::Width() - leftPx) / 2;
    int y = bottomPx + (topPx + Screen::Height() - bottomPx) / 2;
    m_centerOffset = (ScreenCenterWorldCoords() - ScreenToWorld({float(x), float(y)})).Flat();
    if (LockedToHorizontal) m_centerOffset.y = 0;
}

void CameraManager::SetFollowTarget(DrawnObject* target, bool useGlide) {
    if (isLocked) return;
    if (!target) return Log::Error("Requesting the camera to follow a null object in CameraManager.SetFollowTarget().");
    m_target = target;
    m_centerOffset = {};
    State = useGlide ? CameraStateID::GlideToFollowTarget : CameraStateID::Follow;
}

void CameraManager::ClearFollowTarget() {
    m_target = nullptr;
    // JumpToObject is left alone, as it copes with a null target and goes idle by itself.
    if (State == CameraStateID::GlideToFollowTarget || State == CameraStateID::Follow) State = CameraStateID::Idle;
    m_centerOffset = {};
}

// ---- the frame ----

void CameraManager::LateUpdate_Custom() {
    switch (State) {
        case CameraStateID::Idle:
            if (!CheckForDrag()) CheckForEdgeScrolling();
            break;
        case CameraStateID::PreDragBuffer:
            // A release before the threshold was a tap, and the camera stays put. The threshold is
            // in inches, so a finger's wobble counts the same on any pixel density. While locked,
            // the press just waits here for its release.
            if (InputManager::InputJustReleased())
                State = CameraStateID::Idle;
            else if (!isLocked &&
                     InputManager::ScreenToInches(
                         (InputManager::MouseFingerPosition() - m_initialDragTapLocation_Screen).Length()) >=
                         k_dragScreenThresholdInches)
                State = CameraStateID::Drag;
            break;
        case CameraStateID::Drag:
            Drag();
            break;
        case CameraStateID::DragResidual:
            DragResidual();
            break;
        case CameraStateID::GlideToFollowTarget:
            if (!m_target)
                ClearFollowTarget();
            else if (!CheckForDrag() && GlideTo(m_target->DrawnCenter().Flat(), k_swoopSpeed))
                State = CameraStateID::Follow;
            break;
        case CameraStateID::Follow:
            if (!m_target) {
                ClearFollowTarget();
                break;
            }
            // Has to come before CheckForDrag, which sets m_target to null when a press takes
            // over.
            MoveTo(m_target->DrawnCenter().Flat() + m_centerOffset);
            CheckForDrag();
            break;
        case CameraStateID::JumpToObject:
            if (m_target) MoveTo(m_target->DrawnCenter().Flat() + m_centerOffset);
            State = CameraStateID::Idle;
            break;
        case CameraStateID::JumpToPosition:
            MoveTo(m_focusPoint + m_centerOffset);
            State = CameraStateID::Idle;
            break;
        case CameraStateID::GlideToPosition: {
            if (!GlideTo(m_focusPoint, _swoopSpeed)) break;
            // Worked out before the call-back runs, since that may order another swoop and change
            // both values.
            Vec2 arrived = m_focusPoint + m_centerOffset;
            if (Callback<> tell = std::exchange(_onCameraTransitionComplete, {})) tell();
            // Even if the call-back has sent it elsewhere; who waits for that is told in the next frame.
            MoveTo(arrived);
            State = _onCameraTransitionComplete ? CameraStateID::GlideToPosition : CameraStateID::Idle;
            m_focusPoint = arrived;
            // The speed given to one swoop must not carry over to the next.
            _swoopSpeed = k_swoopSpeed;
            m_centerOffset = {};
            break;
        }
    }
    // Zooming can shift the camera, so the bounds are checked after it.
    CheckForZoom();
    StayInBounds();
    ShowDebugText();
    ApplyCameraShake();
}

void CameraManager::ShowDebugText() const {
    InLevel_UIEventHandler* ui = InLevel_UIEventHandler::Instance();
    if (!ui || !ui->Label_Debug_CameraText || !ui->Label_Debug_CameraState) return;
    ui->Label_Debug_CameraText->Object().SetActive(DEBUG::CameraDebugCoordsEnabled);
    ui->Label_Debug_CameraState->Object().SetActive(DEBUG::CameraDebugStateEnabled);
    if (DEBUG::CameraDebugCoordsEnabled)
        ui->Label_Debug_CameraText->SetText(fmt::format("({:.2f}, {:.2f}) Zoom: {:.2f}", X(), Y(), Zoom()));
    if (DEBUG::CameraDebugStateEnabled) ui->Label_Debug_CameraState->SetText(ToText(State));
}

// Returns true when a press now belongs to the camera, which also ends any following. The press is
// left to the mover if it hits an object that may be dragged; with allowDrag off no object is
// looked up, so the camera takes it.
bool CameraManager::CheckForDrag() {
    if (InputManager::Ui_HasPriority() || !InputManager::InputJustPressed()) return false;
    DrawnObject* object = InputManager::allowDrag ? InputManager::ObjectUnderCursor() : nullptr;
    bool isTheMovers = object && object->IsInADraggableState() && Questions::MayDrag(*object) &&
                       MasterObjectMover::MainActionResidesInsideSelectionArea() &&
                       !MasterObjectMover::Instance()->HasSelectedObjectAndClickOnDifferentObject();
    if (isTheMovers) return false;
    m_target = nullptr;
    State = CameraStateID::PreDragBuffer;
    m_centerOffset = {};
    m_initialDragTapLocation_Screen = InputManager::MouseFingerPosition();
    m_dragDisplacementHistory.clear();
    return true;
}

void CameraManager::Drag() {
    // Ends the drag at once, without letting the camera run on.
    if (InputManager::IsBoardCovered()) {
        State = CameraStateID::Idle;
        return;
    }
    // What lies under the finger stays there.
    Vec2 by = -InputManager::MouseFingerFrameDisplacementWorldSpace().Flat();
    if (LockedToHorizontal) by.y = 0;
    Displace(by);
    m_dragDisplacementHistory.push_back(by);
    // Keeps the last four moves. The release is dropped below, so the speed is the mean of at most
    // three. If only the release was recorded, the list is then empty and the speed stays zero.
    if (m_dragDisplacementHistory.size() > 4) m_dragDisplacementHistory.erase(m_dragDisplacementHistory.begin());
    if (!InputManager::InputJustReleased()) return;

    State = CameraStateID::DragResidual;
    m_residualDragTime.Set(residualDragTime);
    m_residualVelocityAtMouseUp = {};
    m_dragDisplacementHistory.pop_back();  // the release itself hardly moves
    for (Vec2 each : m_dragDisplacementHistory)
        m_residualVelocityAtMouseUp += each / float(m_dragDisplacementHistory.size());
}

void CameraManager::DragResidual() {
    if (CheckForDrag()) return;
    if (m_residualDragTime.Done()) {
        State = CameraStateID::Idle;
        return;
    }
    float left = m_residualDragTime.PercentLeft();
    // The speed is a distance per frame and fades with the cube of the time left: at half time an
    // eighth of it remains.
    Vec2 velocity = m_residualVelocityAtMouseUp * (left * left * left);
    Displace(velocity);
    m_residualDragTime.Update(Clock::FrameTime());
    if (velocity.Length() <= k_residualVelocityMagnitudeTolerance) State = CameraStateID::Idle;
}

bool CameraManager::GlideTo(Vec2 target, float speed) {
    target += m_centerOffset;
    // Covers a share of the remaining way. With speed 0.1 that is 10% at 60 frames a second and
    // 20% at 30, so the pace hardly depends on the frame rate. The cap at 1 keeps a long frame
    // from overshooting.
    Vec2 place = Position2D() + (target - Position2D()) * std::min(Clock::FrameTime() * 60 * speed, 1.0f);
    bool arrived = (target - place).Length() <= k_SwoopDistanceTolerance;
    // Shares of a remainder never quite reach the goal, so within the tolerance it is set exactly.
    MoveTo(arrived ? target : place);
    return arrived;
}

void CameraManager::CheckForEdgeScrolling() {
    if (isLocked || !MasterObjectMover::Instance()->IsDraggingObject()) return;
    // How far the pointer is inside the edge zone, negative at the low side. With a zone of 0.1,
    // 0.05 gives -0.05, 0.5 gives 0 and 0.97 gives 0.07.
    auto beyond = [](float place) {
        if (place < k_edgeScrollZone) return place - k_edgeScrollZone;
        return std::max(place - (1 - k_edgeScrollZone), 0.0f);
    };
    Vec2 edge{beyond(InputManager::MouseFingerXPercent()), beyond(InputManager::MouseFingerYPercent())};
    if (edge == Vec2{}) return;
    // Divided by the zone, so that at the very edge the speed is moveEdgeSpeedRate screen widths
    // per second.
    float pixels = moveEdgeSpeedRate * float(Screen::Width()) * Clock::FrameTime() / k_edgeScrollZone;
    Displace({ScreenLengthToWorldLength(edge.x * pixels), ScreenLengthToWorldLength(edge.y * pixels)});
}

void CameraManager::CheckForZoom() {
    float units = InputManager::ZoomUnits();
    if (units == 0) return;
    if (DEBUG::PrintInput) Log::Info("Zoom detected: {}", units);
    // What lies between the fingers, or under the mouse, stays there.
    Vec2 held = InputManager::GripPosition();
    Vec3 before = ScreenToWorld(held);
    // Positive units shrink the view: with a multiplier of 0.01 one unit takes a zoom of 5 to 4.5.
    // A locked camera still zooms, but is not shifted to hold the point.
    SetZoom(std::clamp(Zoom() * (1 - 10 * units * k_zoomMultiplier), zoomMin, zoomMax));
    if (!isLocked) Displace((before - ScreenToWorld(held)).Flat());
}

void CameraManager::StayInBounds() {
    if (DEBUG::CameraBoundsUnlocked || bounds.IsEmpty() || bounds.Contains(Position2D())) return;
    auto overshoot = [](float at, float low, float high) { return at < low ? low - at : at > high ? high - at : 0; };
    // Takes back only a part of the overshoot each frame. With an upper bound of 10, a place of 12
    // and a factor of 0.25, x becomes 11.5.
    float x = X() + overshoot(X(), bounds.min.x, bounds.max.x) * k_outOfBoundsSpringFactor;
    float y = Y() + overshoot(Y(), bounds.min.y, bounds.max.y) * k_outOfBoundsSpringFactor;
    Object().SetPosition({x, LockedToHorizontal ? HorizontalLockYPos() : y, BOUNDZPOS});
    using enum CameraStateID;
    // Following is given up here, as the target would drag the camera out again in the next frame.
    if (State == GlideToFollowTarget || State == Follow || State == JumpToObject) {
        State = Idle;
        m_centerOffset = {};
    }
}

void CameraManager::ApplyCameraShake() {
    if (!ShakeHandler) return;
    Vec3 shake = ShakeHandler->LocalPosition();
    // Adds only the change since the last frame. Shakes of 0.3, 0.1 and 0 move it by 0.3, -0.2 and
    // -0.1, so nothing remains once the shaking ends.
    Object().SetPosition(Position() + Vec3((shake - std::exchange(lastShake, shake)).Flat()));
}

void CameraManager::Displace(Vec2 by) { MoveTo({X() + by.x, LockedToHorizontal ? HorizontalLockYPos() : Y() + by.y}); }
void CameraManager::MoveTo(Vec2 place) { Object().SetPosition(Vec3(place, Z())); }
// Without bounds there is no middle to hold, so the camera keeps its present height.
float CameraManager::HorizontalLockYPos() const { return bounds.IsEmpty() ? Y() : bounds.Center().y; }
