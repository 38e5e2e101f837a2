/*
 * Carries places and sizes between world and screen after the camera has moved. The work is done
 * in LateFrame, from a remembered original scale and not from the current one, as the factor would
 * otherwise multiply itself frame by frame.
 */
#include "game/ui/motion/ScreenFollowers.h"

#include "game/board/CameraManager.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(Component_FollowUITarget, m_follower, m_uiTarget)
DESCRIBE(Component_MaintainScale)
DESCRIBE(AdapterPopForCamera, m_canZoom, m_CameraMinScale, m_CameraMaxScale)
DESCRIBE(HUDFollow, canZoom, target, targetPos)

void Component_FollowUITarget::Init(SceneObject& follower, SceneObject& uiTarget) {
    m_follower = follower;
    m_uiTarget = uiTarget;
}
void Component_FollowUITarget::LateFrame() {
    if (!m_uiTarget || !m_follower) return;
    Vec3 place = GuiManager::GetUIParticleWorldSpacePositionOfGUI(*m_uiTarget);
    // Keeps the follower's own z, and with it its depth.
    m_follower->SetPosition({place.x, place.y, m_follower->Position().z});
}

void Component_MaintainScale::LateFrame() {
    Object().SetLocalScale(m_originalScale * CameraManager::Instance()->ZoomCounteractionScale());
}

void AdapterPopForCamera::Init() {
    // Takes the present scale as the base, so a second call on an enlarged object would enlarge it
    // further.
    oldScale = Object().LocalScale();
    Follow();
}
void AdapterPopForCamera::Follow() {
    const CameraManager& camera = *CameraManager::Instance();
    float range = camera.zoomMax - camera.zoomMin;
    // Without a zoom range the share is 0, which avoids a division by zero.
    float share = range > 0 ? (camera.Zoom() - camera.zoomMin) / range : 0;
    // Some levels show little more from afar: it never covers more of the screen than in the nearest view.
    float most = m_CameraMinScale * camera.Zoom() / camera.zoomMin;
    // With zoom from 10 to 11, the far end gives 1.2 by share, but most is 1.1 and wins.
    Object().SetLocalScale(oldScale * std::min(Lerp(m_CameraMinScale, m_CameraMaxScale, share), most));
}
void AdapterPopForCamera::LateFrame() {
    if (m_canZoom) Follow();
}

void HUDFollow::SetTarget(SceneObject* to, bool ifSetPosNow) {
    target = to;
    if (ifSetPosNow) SetPos();
}
void HUDFollow::SetTargetPos(Vec3 to, bool ifSetPosNow) {
    // Has no effect on the place while target is set, because SetPos prefers the target.
    targetPos = to;
    if (ifSetPosNow) SetPos();
}
void HUDFollow::SetPos() {
    // A zero targetPos means that no place was given.
    if (!target && targetPos == Vec3{}) return;
    Vec3 place = GuiManager::GetUIPositionOfWorld(target ? target->Position() : targetPos);
    Object().SetPosition({place.x, place.y, 0});
}
void HUDFollow::LateFrame() {
    if (!canZoom) return;
    SetPos();
    // The factor is 1 at zoom 4.5 and 2 at zoom 8.
    Object().SetLocalScale(oldScale * ((CameraManager::Instance()->Zoom() - 1) * 2 / 7));
}
