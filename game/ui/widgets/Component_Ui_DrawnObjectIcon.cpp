/*
 * Keeps one board object fitted into the box of its collider. Attaching an object or changing the
 * scale only clears m_started; EachFrame then calls Fit until it succeeds, and makes the object
 * visible after that.
 */
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

#include "engine/input/Collider.h"
#include "engine/tween/Tweens.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Component_Ui_DrawnObjectIcon, m_scale)

void Component_Ui_DrawnObjectIcon::AttachDrawnObject(DrawnObject& object, bool alignToBottom, RenderQueueModifierID) {
    // The former icon is given up here; attaching the same object again merely fits it anew.
    if (m_drawnObject && m_drawnObject != &object) m_drawnObject->DestroyDrawnObject_UI_Icon();
    m_drawnObject = object;
    m_alignToBottom = alignToBottom;
    m_started = false;
    // Enabling may call Punch, which does nothing while m_started is false.
    SetEnabled(true);
}

DrawnObject* Component_Ui_DrawnObjectIcon::DrawnObj() const { return m_drawnObject; }
std::string Component_Ui_DrawnObjectIcon::PrefabNameOfDrawnObject() const {
    return m_drawnObject && m_drawnObject->Definition ? m_drawnObject->Definition->PrefabName : "";
}

void Component_Ui_DrawnObjectIcon::SetIconScale(float to) {
    m_scale = to;
    m_started = false;
}

void Component_Ui_DrawnObjectIcon::Punch() {
    if (m_drawnObject && m_started) Tween::PunchScale(*m_drawnObject->Root(), "NewUIIconObjectAppear", 1.5f, 0.05f);
}

// Its pictures may come later; until then it is tried again.
void Component_Ui_DrawnObjectIcon::EachFrame() {
    if (!m_drawnObject || m_started || !Fit()) return;
    m_started = true;
    Globals::SetVisibility(*m_drawnObject->Root(), Enums::VisibilityID::Visible);
}

bool Component_Ui_DrawnObjectIcon::Fit() {
    SceneObject& root = *m_drawnObject->Root();
    BoxCollider* box = Get<BoxCollider>();
    Vec3 size = Globals::GetTotalBounds(root).Size();
    // Without a width there is nothing to measure yet, and the division below would fail.
    if (!box || size.x == 0) return false;
    Vec3 room = Object().WorldScale() * m_scale * Vec3(box->Size());
    // One factor for both axes keeps the proportions: a size of 4 by 1 in a room of 2 by 1 is
    // halved.
    root.SetLocalScale(root.LocalScale() * std::min(room.x / size.x, size.y > 0 ? room.y / size.y : 1));

    // Measured again, because scaling changes both the size and the centre of the bounds.
    Box bounds = Globals::GetTotalBounds(root);
    Vec3 place = Object().Position() - bounds.Center();
    // Half of the height left over: at 0.5 high in a room of 1 it sinks by 0.25.
    if (m_alignToBottom) place.y -= (room.y - bounds.Size().y) / 2;
    root.SetPosition(root.Position() + Vec3(place.Flat()));
    return true;
}
