// The endless idle animation of a board object: a drift, a rocking turn, a jitter now and then. It pauses while
// something else moves the object, and begins again once that has been still for a few frames.
#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "game/core/time/Timer.h"

class DrawnObject;

class Component_BaseAnimTween : public Component {
    DESCRIBED(Component_BaseAnimTween, Component)
public:
    float m_randomAnimDelayMax = 0;
    float m_animTimePos = 1, m_TweenPosX = 0, m_TweenPosY = 0;
    float m_animTimeRot = 1, m_TweenRot = 0;
    TweenLoop m_RotLoop = TweenLoop::PingPong;
    Vec2 m_jitterAmount, m_jitterDelayRange{2, 5};
    bool m_pullOverallMovementScaleFactorFromRoot = false;

    void StartAnim();
    void StopAnim();
    void EnableAnim() { m_enabled = true; }
    void DisableAnim();
    bool IsAnimationStopped() const;
    Box GetMovementBounds() const;

protected:
    void Created() override;
    void EachFrame() override;

private:
    Ref<DrawnObject> m_owner;
    Timer m_delayTimer, m_jitterTimer;
    bool m_enabled = true, m_jitterReady = false;
    int m_numFramesWithNoAnim = 0;
};

// Keeps what the animation moves within its bounds: on an icon, whose size changes, it would drift away.
class Component_LocalPositionFixer : public Component {
    DESCRIBED(Component_LocalPositionFixer, Component)
protected:
    void EachFrame() override;

private:
    int m_frameDelay = 5;
    Box m_allowedTweenMovementBounds;
};
