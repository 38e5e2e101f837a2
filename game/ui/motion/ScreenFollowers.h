// Components that keep a place or a size between the world and the screen, whatever the camera does.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_BaseAnimTween;

// Follows a thing of the UI, as particles on a button do.
class Component_FollowUITarget : public Component {
    DESCRIBED(Component_FollowUITarget, Component)
public:
    Ref<SceneObject> m_follower, m_uiTarget;
    void Init(SceneObject& follower, SceneObject& uiTarget);

protected:
    void LateFrame() override;
};

// Has the same size on the screen at any zoom.
class Component_MaintainScale : public Component {
    DESCRIBED(Component_MaintainScale, Component)
public:
    void SetNewScale(Vec3 to) { m_originalScale = to; }

protected:
    void Started() override { m_originalScale = Object().LocalScale(); }
    void LateFrame() override;

private:
    Vec3 m_originalScale;
};

// Grows a little as the camera shows more.
class AdapterPopForCamera : public Component {
    DESCRIBED(AdapterPopForCamera, Component)
public:
    bool m_canZoom = true;
    float m_CameraMinScale = 1, m_CameraMaxScale = 1.2f;  // at the nearest and the farthest view
    void Init();                                          // as it opens: its scale counts as 1

protected:
    void LateFrame() override;

private:
    void Follow();
    Vec3 oldScale{1, 1, 1};
};

// A part of the UI that stands at a place of the world.
class HUDFollow : public Component {
    DESCRIBED(HUDFollow, Component)
public:
    bool canZoom = true;
    Ref<SceneObject> target;  // or else targetPos
    Vec3 targetPos;
    void SetTarget(SceneObject* to, bool ifSetPosNow);
    void SetTargetPos(Vec3 to, bool ifSetPosNow);

protected:
    void Created() override { oldScale = Object().LocalScale(); }
    void LateFrame() override;

private:
    void SetPos();
    Vec3 oldScale{1, 1, 1};
};
