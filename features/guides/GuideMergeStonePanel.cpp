/*
 * Animates by position and scale alone in one endless routine: nothing is created or destroyed, so
 * each round first puts back what the last one changed.
 */
#include "features/guides/GuideMergeStonePanel.h"

#include "engine/tween/Tweens.h"

DESCRIBE(GuideMergeStonePanel, m_FingerObjPar, m_LastObjPar, m_NextObjPar, moveTime, scaleTime, delayTime)

Routine GuideMergeStonePanel::Play() {
    // Read once, before the loop, because each round leaves the finger at m_LastObjPar.
    Vec3 start = m_FingerObjPar->Position();
    for (;;) {
        m_FingerObjPar->SetPosition(start);
        for (const Ref<SceneObject>& each : {m_FingerObjPar, m_LastObjPar}) each->SetLocalScale(1);
        m_NextObjPar->SetLocalScale(0);
        co_await WaitSeconds(delayTime);
        co_await Tweens::MoveTo(*m_FingerObjPar, m_LastObjPar->Position(), moveTime).InWorld().Ease(Ease::InOutQuad);
        for (const Ref<SceneObject>& each : {m_FingerObjPar, m_LastObjPar}) each->SetLocalScale(0);
        co_await Tweens::ScaleTo(*m_NextObjPar, 1, scaleTime);
        co_await WaitSeconds(delayTime);
    }
}
