/*
 * Stores the scale of an icon and answers questions about the object it holds. DrawnObj gives
 * null, so HasDrawnObject is false and the prefab name is empty; callers have to cope with an icon
 * that has no object.
 */
#include "game/ui/Component_Ui_DrawnObjectIcon.h"

#include "engine/host/Log.h"
#include "engine/ui/Widget.h"

DESCRIBE(Component_Ui_DrawnObjectIcon, m_drawInFrontOf, m_scale)

void Component_Ui_DrawnObjectIcon::AttachDrawnObject(DrawnObject&, bool) { UNBUILT("board objects as icons"); }
void Component_Ui_DrawnObjectIcon::AttachDrawnObject(DrawnObject&, bool, RenderQueueModifierID) {
    UNBUILT("board objects as icons");
}
// The value is stored as given, with no limits applied.
void Component_Ui_DrawnObjectIcon::SetIconScale(float to) { m_scale = to; }
void Component_Ui_DrawnObjectIcon::Punch() {}
DrawnObject* Component_Ui_DrawnObjectIcon::DrawnObj() const { return nullptr; }
std::string Component_Ui_DrawnObjectIcon::PrefabNameOfDrawnObject() const { return ""; }
