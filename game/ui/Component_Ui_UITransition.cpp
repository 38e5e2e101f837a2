#include "game/ui/Component_Ui_UITransition.h"

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(Component_Ui_UITransition)

void Component_Ui_UITransition::Show() {
    UNBUILT("the fading of dialogs");
    Object().SetActive(true);
}
void Component_Ui_UITransition::Hide() { Object().SetActive(false); }
