/*
 * Converts places between the UI and the world by way of the screen: one camera projects the place
 * to the screen and the other projects it back. The UI's object and camera both come from the
 * UIRoot instance and are null while there is none.
 */
#include "game/ui/GuiManager.h"

#include "engine/host/Log.h"
#include "engine/render/Camera.h"
#include "engine/ui/UIRoot.h"
#include "game/board/CameraManager.h"

DESCRIBE(GuiManager)

SceneObject* GuiManager::UIRoot() {
    // The leading :: is needed, because inside this class the plain name means the method, not the
    // type.
    if (::UIRoot* root = ::UIRoot::Instance()) return &root->Object();
    return nullptr;
}
Camera* GuiManager::UICamera() {
    ::UIRoot* root = ::UIRoot::Instance();
    return root ? root->GetCamera() : nullptr;
}

// When either camera is missing, the place comes back unconverted, so the result alone doesn't
// show whether a conversion took place.
static Vec3 From(const Camera* from, Vec3 place, const Camera* to) {
    return from && to ? to->ScreenToWorld(from->WorldToScreen(place)) : place;
}
Vec3 GuiManager::GetWorldPositionOfGUI(const SceneObject& uiObject) {
    // The camera manager is dereferenced unchecked and must exist, whereas a missing UI camera is
    // handled by From.
    return From(UICamera(), uiObject.Position(), &CameraManager::Instance()->TheCamera());
}
Vec3 GuiManager::GetUIPositionOfWorld(Vec3 world) {
    return From(&CameraManager::Instance()->TheCamera(), world, UICamera());
}
// Stays in the UI's own space, so no camera is involved.
Vec3 GuiManager::GetUIParticleWorldSpacePositionOfGUI(const SceneObject& uiObject) { return uiObject.Position(); }

Vec3 GuiManager::GetScreenCenterInScreenSpace() { return {}; }
Vec3 GuiManager::GetScreenCenterInWorldSpace() { return {}; }
void GuiManager::UpdateUINumberIncrementally(Label&, int, int) { UNBUILT("labels that count"); }
