// Where a board object stands, and how it gets elsewhere: swoops to cells and free spots, jumps, flights to the HUD.
#pragma once

#include "engine/render/Renderable.h"
#include "engine/scene/Event.h"
#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Vector.h"
#include "engine/tween/Tweens.h"
#include "game/objects/ObjectDuty.h"

class ObjectMotion : public ObjectDuty<ObjectMotion> {
public:
    static constexpr float k_SwoopDistanceRatioToCoverPer60thSecond = 0.125f;
    static constexpr float k_SwoopDistanceTolerance = 0.01f;
    static constexpr float k_SwoopForceCompleteTolerance = 0.15f;
    static constexpr float k_FlyToUISpeed_ScreenCoveredPerSecond = 1.5f;

    // ---- the nested scene objects and their rest ----
    SceneObject* Root() const { return m_root; }
    SceneObject* LocalPositionAnimTarget() const { return m_localPositionAnimTarget; }
    Renderable* Renderer() const;
    Ref<SceneObject> m_root, m_localPositionAnimTarget;
    Vec3 m_originalPosition, m_originalRotation, m_originalScale, m_restingScale;
    float m_originalHeightOffsetToTop = 0;
    SortingLayer m_originalSortingLayerID;
    bool AtOriginalLocalTransform() const;

    // ---- places: the root's, and as drawn with the animation's offset ----
    float X() const { return Position().x; }
    float Y() const { return Position().y; }
    float Z() const { return Position().z; }
    Vec3 Position() const { return m_root ? m_root->Position() : Vec3{}; }
    Vec2 Position2D() const { return Position().Flat(); }
    float DrawnX() const { return DrawnObjectPosition().x; }
    float DrawnY() const { return DrawnObjectPosition().y; }
    Vec3 DrawnObjectPosition() const;
    Vec2 DrawnObjectPosition2D() const { return DrawnObjectPosition().Flat(); }
    Box Bounds() const;  // of the main picture
    Vec3 DrawnCenter() const { return Bounds().Center(); }
    Vec3 DrawnPivotOffsetFromCenter() const;
    Vec3 PositionTopCenter() const;
    float Width() const { return Bounds().Size().x; }
    float Height() const { return Bounds().Size().y; }
    bool Intersects(const DrawnObject& target) const;
    DrawnObject* GetClosest(const std::vector<DrawnObject*>& objects) const;

    void SetRootPosGlobal(float x, float y, float z);
    void SetRootPosLocal(float x, float y, float z);
    void SetRootPosition(Vec2 position);  // keeps the depth
    void SetRootPosition(float x, float y) { SetRootPosition(Vec2{x, y}); }
    void SetRootPosition(float x, float y, float z);
    void SetLocalRootPosition(Vec2 position);          // keeps the depth
    void SetDrawnPosition(Vec3 position);              // so that the picture stands there
    void SetLocalPosition(float x, float y, float z);  // of the animated part
    void MoveRootPosition(Vec2 by);
    void MoveRootPositionAtSpeedInDirection(Vec2 direction, float speed);
    void MoveRootTowardAtSpeed(Vec2 destination, float speed);
    void MoveRootToward_WithRubberBand(Vec2 destination, float ratioOfDistanceToCoverPerFrame, float maxSpeed);
    void MoveOffGridObjInBoundsIfNeeded();
    void RestoreLocalPositionScaleRotation();
    void RestoreLocalRotation();
    void RestoreLocalScale();
    void ScaleRestingScale(float scaleAmount) { m_restingScale *= scaleAmount; }
    void SetLocalScaleToXOnLargestSide(float size);

    // ---- swoops ----
    void TrySwitchToSwooping();
    void SwoopOffGridTo(float newWorldX, float newWorldY, bool showGreenArrow = false, bool userDirected = false);
    void TryJumpToSwooping(Vec3 startPos);  // along a curve
    void EndJump();                         // it goes elsewhere from where it is
    void SwoopToCell_ForceComplete();
    bool SwoopToCell_IsCloseEnoughToForceComplete() const;
    float delayTime = 0.25f;  // the share of the way that a swoop to cells covers in 1/60 second
    Vec2 m_offGridSwoopTarget;
    bool m_userDirectedOffGridSwoop = false, m_userDirectedOnGridSwoop = false;

    // Moves root or picture there in half a second; the call-back runs after a move of the root.
    void MoveDrawnToTargePos(Vec3 targePos, Callback<> completeCallBack, bool isRoot);
    void Tween_MoveTo_Root_OnCompleteCallback();
    Callback<> MoveCompleteCallback;

    // Flies to an element of the HUD and dies there, after the call-back.
    void TryFlyToUIAtScreenLocation(SceneObject* uiTarget, Callback<> hitUICallback);

    // ---- depth ----
    float GetProperZDepth() const;
    void UpdateZ(bool forceUpdate);
    bool ForceUpdateZ = false;
    Vec3 LastPosition;

protected:
    void BuildNesting();
    void Update_SwoopToCell();
    void Update_SwoopToOffGridLocation();
    void Update_FlyToUI();
    bool LacksTarget(const char* place);

private:
    TweenHandle m_jump;
    mutable Ref<Renderable> m_renderer;
    Ref<SceneObject> m_uiTarget;
    Callback<> m_hitUICallback;
};
