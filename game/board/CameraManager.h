// The game's camera: the player pans it with a glide, zooms it, and pushes it by dragging something to the screen's
// edge; features let it follow, jump or glide. It stays within its bounds.
//
//     CameraManager::Instance()->SwoopTo(place.x, place.y, {this, [this] { ShowArrow(); }});
#pragma once

#include <array>

#include "engine/render/Camera.h"
#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/core/time/Timer.h"

class DrawnObject;
struct SaveData_Camera;

ENUMERATION(CameraStateID, Idle, PreDragBuffer, Drag, DragResidual, GlideToFollowTarget, Follow, JumpToObject,
            JumpToPosition, GlideToPosition)

class CameraManager : public Component, public SingleMono<CameraManager> {
    DESCRIBED(CameraManager, Component)
public:
    static constexpr float BOUNDZPOS = -20;
    static constexpr float k_zoomMultiplier = 0.12f;  // of the size, for each tenth of a zoom unit
    static constexpr float k_zoomNarrowest_InLevel = 1, k_zoomWidest_InLevel = 12;
    static constexpr float k_zoomWidest_InPuzzleEvent = 4.72f;
    static constexpr float k_zoomNarrowest_WorldMap = 3, k_zoomWidest_WorldMap = 3;

    static constexpr float k_residualDragTime_InLevel = 0.5f, k_residualDragTime_WorldMap = 1.5f;

    // ---- limits, set when a scene is entered ----
    float zoomMin = 4.5f, zoomMax = 8;
    bool LockedToHorizontal = false;                      // it moves to the sides only
    bool isLocked = false;                                // the player can't move it, and it follows nothing
    float residualDragTime = k_residualDragTime_InLevel;  // of the glide after a pan, in seconds
    Box bounds;

    // ---- where it looks ----
    Camera& TheCamera() const { return *Object().Get<Camera>(); }
    Vec3 Position() const { return Object().Position(); }
    Vec2 Position2D() const { return Position().Flat(); }
    float X() const { return Position().x; }
    float Y() const { return Position().y; }
    float Z() const { return Position().z; }
    float Zoom() const { return TheCamera().size; }  // half the visible height; more shows more
    void SetZoom(float size) { TheCamera().size = size; }
    void SwoopZoomTo(float zoomSize) { SetZoom(zoomSize); }
    float ZoomCounteractionScale() const { return Zoom() / StartingZoom; }  // keeps a size on the screen
    Vec3 ScreenToWorld(Vec2 screen) const { return TheCamera().ScreenToWorld(screen); }
    Vec2 WorldToViewport(Vec3 world) const { return TheCamera().WorldToViewport(world); }
    Vec3 ScreenCenterWorldCoords() const;
    Vec2 ScreenSizeInWorldCoords() const;
    float ScreenWidthHeightFactorInWorldCoords() const;  // the mean of both
    float ScreenLengthToWorldLength(float pixels) const;

    // ---- moving it; a point outside the bounds is drawn to their edge ----
    void CenterOn(DrawnObject* target);
    void CenterAt(float worldX, float worldY);
    void SwoopTo(float worldX, float worldY, Callback<> onTransitionComplete = {}, float swoopSpeed = k_swoopSpeed);
    // So that the point comes to lie in the middle of a part of the screen; the insets move the part's edges.
    void SwoopTo(float worldX, float worldY, int screenLeftXDeltaPx, int screenRightXDeltaPx, int screenBottomYDeltaPx,
                 int screenTopYDeltaPx);
    void SetCameraCenterOffset(int leftDeltaPx, int rightDeltaPx, int bottomDeltaPx, int topDeltaPx);
    void SetFollowTarget(DrawnObject* target, bool useGlide);
    void ClearFollowTarget();
    bool CameraBeingDragged() const { return State == CameraStateID::Drag; }
    bool CameraInPreDragBuffer() const { return State == CameraStateID::PreDragBuffer; }

    // What is shaken hangs below it; the camera follows its moves.
    Ref<SceneObject> ShakeHandler;

    void CheckForZoom();
    void StayInBounds();
    void LateUpdate_Custom();  // each frame, after the object mover

    SaveData_Camera GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_Camera& data);

protected:
    void Created() override;

private:
    static constexpr float k_swoopSpeed = 0.075f;  // the share of the way that a glide covers in 1/60 second
    static constexpr float k_SwoopDistanceTolerance = 0.01f;
    static constexpr float k_outOfBoundsSpringFactor = 0.33f;
    static constexpr float k_residualVelocityMagnitudeTolerance = 0.0025f;
    static constexpr float k_edgeScrollZone = 0.075f;  // of the screen
    static constexpr float moveEdgeSpeedRate = 0.55f;  // screen widths in a second, at the very edge
    static constexpr float k_dragScreenThresholdInches = 0.15f;

    bool CheckForDrag();
    void CheckForEdgeScrolling();
    void Drag();
    void DragResidual();
    bool GlideTo(Vec2 target, float speed);  // one frame; whether it has arrived
    void Displace(Vec2 by);
    void MoveTo(Vec2 place);
    float HorizontalLockYPos() const;
    void ApplyCameraShake();
    void ShowDebugText() const;

    CameraStateID State = CameraStateID::Idle;
    float StartingZoom = 1;
    Ref<DrawnObject> m_target;
    Vec2 m_focusPoint, m_centerOffset;
    float _swoopSpeed = k_swoopSpeed;
    Callback<> _onCameraTransitionComplete;
    Vec2 m_initialDragTapLocation_Screen;
    std::vector<Vec2> m_dragDisplacementHistory;  // of the last four frames
    Vec2 m_residualVelocityAtMouseUp;
    Timer m_residualDragTime{2.0f};
    Vec3 lastShake;
};
