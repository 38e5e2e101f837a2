/*
 * Starts and stops the idle tweens of a DrawnObject and watches each frame whether it is still.
 * The drift and the jitter act on the owner's m_localPositionAnimTarget, the turn on the object
 * itself. StartAnim leaves looping tweens or the jitter flag behind, and by these EachFrame knows
 * that the animation runs. The second component reads the bounds of the drift from the first and
 * clamps the same target to them.
 */
#include "game/ui/motion/Component_BaseAnimTween.h"

#include "engine/host/Clock.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Component_BaseAnimTween, m_randomAnimDelayMax, m_animTimePos, m_TweenPosX, m_TweenPosY, m_animTimeRot,
         m_TweenRot, m_RotLoop, m_jitterAmount, m_jitterDelayRange, m_pullOverallMovementScaleFactorFromRoot)

static constexpr const char* idleName = "BaseAnimTween";

void Component_BaseAnimTween::Created() {
    m_owner = Get<DrawnObject>();
    if (!m_owner) {
        DebugTool::LogError("Tried to add a Component_BaseAnimTween to a non-DrawnObject: {}", Object().Name());
        return Destroy();
    }
    // A random delay lets objects created together begin at different times; without a maximum it
    // is 3 seconds.
    m_delayTimer = m_randomAnimDelayMax > 0 ? Timer(RangeF{0, m_randomAnimDelayMax}) : Timer(3.0f);
    m_jitterTimer = Timer(RangeF{m_jitterDelayRange.x, m_jitterDelayRange.y});
}

bool Component_BaseAnimTween::IsAnimationStopped() const {
    // Tweens of any name count, so a movement begun elsewhere also holds the start back. The
    // jitter flag is needed because an object that only jitters has no tween between two shakes.
    // The target must exist, which EachFrame checks first.
    return !m_jitterReady && m_owner->AtOriginalLocalTransform() && Tweens::Count(Object()) == 0 &&
           Tweens::Count(*m_owner->m_localPositionAnimTarget) == 0;
}

void Component_BaseAnimTween::EachFrame() {
    if (!m_enabled || !m_owner || !m_owner->m_localPositionAnimTarget) return;
    if (!IsAnimationStopped()) {
        // Movement sets the count back to zero, so the five still frames must follow one another.
        // The delay before them runs down only while the object is still.
        m_numFramesWithNoAnim = 0;
        if (!m_jitterReady) return;
        m_jitterTimer.Update(Clock::FrameTime());
        if (!m_jitterTimer.Done()) return;
        Tween::ShakePosition(*m_owner->m_localPositionAnimTarget, "BaseJitter", m_jitterAmount.x, m_jitterAmount.y);
        m_jitterTimer.Reset();
    } else if (m_delayTimer.Going())
        m_delayTimer.Update(Clock::FrameTime());
    else if (++m_numFramesWithNoAnim >= 5)
        StartAnim();
}

void Component_BaseAnimTween::StartAnim() {
    if (m_TweenPosX != 0 || m_TweenPosY != 0) {
        // With a root scaled to 0.5, a drift of 10 becomes 5.
        float factor = m_pullOverallMovementScaleFactorFromRoot ? m_owner->m_root->LocalScale().x : 1;
        Tweens::MoveBy(*m_owner->m_localPositionAnimTarget, Vec3{m_TweenPosX, m_TweenPosY} * factor, m_animTimePos)
            .Name(idleName)
            .Loop(TweenLoop::PingPong)
            .Ease(Ease::InOutQuad);
    }
    // A turn that restarts needs an even speed, or it would slow down at each seam; one that goes
    // to and fro eases at its ends.
    if (m_TweenRot != 0)
        Tweens::RotateBy(Object(), {0, 0, m_TweenRot}, m_animTimeRot)
            .Name(idleName)
            .Loop(m_RotLoop)
            .Ease(m_RotLoop == TweenLoop::Restart ? Ease::Linear : Ease::InOutQuad);
    m_jitterReady = m_jitterAmount != Vec2{};
    m_delayTimer.Reset();
}

void Component_BaseAnimTween::StopAnim() {
    if (m_owner && m_owner->m_localPositionAnimTarget) {
        // Stopped by name, so that tweens of others on the same objects go on.
        Tweens::Stop(*m_owner->m_localPositionAnimTarget, {.name = idleName});
        Tweens::Stop(*m_owner->m_localPositionAnimTarget, {.name = "BaseJitter"});
    }
    Tweens::Stop(Object(), {.name = idleName});
    m_jitterReady = false;
    m_delayTimer.Reset();
}

void Component_BaseAnimTween::DisableAnim() {
    if (!m_enabled) return;
    // Resets the delay too, so after EnableAnim the animation waits again before it starts.
    StopAnim();
    m_enabled = false;
}

Box Component_BaseAnimTween::GetMovementBounds() const {
    Box box;
    box.Add(m_owner->m_originalPosition);
    // From an original place of (0, 0), a drift of (10, -4) gives x from 0 to 10 and y from -4 to
    // 0.
    box.Add(m_owner->m_originalPosition + Vec3{m_TweenPosX, m_TweenPosY});
    return box;
}

// ---- on icons ----

DESCRIBE(Component_LocalPositionFixer)

void Component_LocalPositionFixer::EachFrame() {
    const DrawnObject* owner = Get<DrawnObject>();
    const auto* animation = Get<Component_BaseAnimTween>();
    if (!owner || !animation || !owner->m_localPositionAnimTarget) return Destroy();
    if (m_frameDelay > 0) {
        // The bounds are taken in the fifth frame and clamping begins in the sixth; before that
        // the box holds nothing of use.
        if (--m_frameDelay == 0) m_allowedTweenMovementBounds = animation->GetMovementBounds();
        return;
    }
    const Box& allowed = m_allowedTweenMovementBounds;
    Vec3 place = owner->m_localPositionAnimTarget->LocalPosition();
    Vec3 within{std::clamp(place.x, allowed.min.x, allowed.max.x), std::clamp(place.y, allowed.min.y, allowed.max.y),
                place.z};
    // Depth is left as it is, and the place is written only when it lay outside.
    if (within != place) owner->m_localPositionAnimTarget->SetLocalPosition(within);
}
