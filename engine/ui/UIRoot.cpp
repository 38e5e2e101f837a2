/*
 * Remembers the root that was enabled last and measures it: the height is fixed, the width follows
 * the camera's aspect, or the screen's where there is no camera.
 */
#include "engine/ui/UIRoot.h"

#include "engine/host/Screen.h"
#include "engine/render/Camera.h"

DESCRIBE(UIRoot)

static Ref<UIRoot> present;

void UIRoot::Enabled() { present = this; }

UIRoot* UIRoot::Instance() { return present; }

Camera* UIRoot::GetCamera() const { return Object().GetInChildren<Camera>(); }

Vec2 UIRoot::Measure(Vec2) const {
    const Camera* camera = GetCamera();
    float aspect = camera ? camera->Aspect() : float(Screen::Width()) / float(std::max(Screen::Height(), 1));
    return {std::round(screenHeight * aspect), screenHeight};
}
