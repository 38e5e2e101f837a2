/*
 * Translates places between the UI camera and the world camera by way of screen pixels, measures
 * parts of the screen, steps number labels and shows queued developer messages. The translations
 * need the camera under UIRoot; without it an error is logged and they give the zero vector. Show
 * only adds to the static queue, and EachFrame keeps a single box in step with the front of it.
 */
#include "game/ui/widgets/GuiManager.h"

#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/render/Camera.h"
#include "engine/resources/Templates.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIRoot.h"
#include "game/board/CameraManager.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(GuiManager)

SceneObject* GuiManager::UIRoot() {
    // The leading :: reaches the engine's class, which the member function of the same name hides
    // here.
    if (::UIRoot* root = ::UIRoot::Instance()) return &root->Object();
    Log::Error("An instance of UIRoot is needed in the scene, but there is none.");
    return nullptr;
}
Camera* GuiManager::UICamera() {
    ::UIRoot* root = ::UIRoot::Instance();
    Camera* camera = root ? root->GetCamera() : nullptr;
    if (!camera) Log::Error("An instance of Camera under UIRoot is needed in the scene, but there is none.");
    return camera;
}

// ---- the same place of the screen in the other view ----

static const Camera& WorldCamera() { return CameraManager::Instance()->TheCamera(); }

Vec3 GuiManager::GetWorldPositionOfGUI(const SceneObject& uiObject) {
    const Camera* camera = UICamera();
    return camera ? WorldCamera().ScreenToWorld(camera->WorldToScreen(uiObject.Position())) : Vec3{};
}
Vec3 GuiManager::GetUIPositionOfWorld(Vec3 world) {
    const Camera* camera = UICamera();
    return camera ? camera->ScreenToWorld(WorldCamera().WorldToScreen(world)) : Vec3{};
}

// ---- the screen ----

float GuiManager::GuiPixelsToScreenPixels(int units) {
    return float(units) * float(Screen::Height()) / ::UIRoot::screenHeight;
}
Vec3 GuiManager::GetScreenCenterInScreenSpace() { return {float(Screen::Width()) / 2, float(Screen::Height()) / 2}; }
Vec3 GuiManager::GetScreenCenterInWorldSpace() {
    return WorldCamera().ScreenToWorld(GetScreenCenterInScreenSpace().Flat());
}

static Vec3 Pixel(Vec2 share) {
    // Cut to whole pixels: a quarter of 1001 is 250.
    return {std::trunc(float(Screen::Width()) * share.x), std::trunc(float(Screen::Height()) * share.y)};
}
Box GuiManager::GetScreenSpaceRectByRatio(Vec2 from, Vec2 to) { return {Pixel(from), Pixel(to)}; }
Box GuiManager::GetWorldSpaceRectOfScreenByRatio(Vec2 from, Vec2 to) {
    return {WorldCamera().ScreenToWorld(Pixel(from).Flat()), WorldCamera().ScreenToWorld(Pixel(to).Flat())};
}
Box GuiManager::GetScreenSpaceRectOfSize(int width, int height) {
    // A width of 400 on a screen of 1000 runs from 300 to 700. One of 1200 starts at 0 and reaches
    // beyond the right edge, since the size is not cut.
    Vec3 corner{float(std::max((Screen::Width() - width) / 2, 0)), float(std::max((Screen::Height() - height) / 2, 0))};
    return {corner, corner + Vec3{float(width), float(height)}};
}

void GuiManager::StretchBackdropSpriteAcrossScreen(Sprite& sprite, SceneObject& over) {
    sprite.left = {0, -5, &over};
    sprite.right = {1, 5, &over};
    sprite.bottom = {0, -5, &over};
    sprite.top = {1, 5, &over};
    sprite.UpdateAnchors();
}

// ---- labels that count ----

static std::optional<int64_t> ShownNumber(const Label& label) {
    // The label's own text is the only record of how far the count has come, so it must stay a
    // grouped number.
    std::optional<int64_t> shown = Numbers::ParseGrouped(label.Text());
    if (!shown)
        Log::Error("Error trying to convert {} number label to an int: {}", label.Object().Name(), label.Text());
    return shown;
}

// Each step is a share of the gap that remains, so the count slows down: from 0 to 100 with 25
// steps it adds 4, then 96 / 25 = 3. The least step of 1 makes it arrive, and no step passes the
// target. The number of calls is therefore not `steps`. Text that is no number gives false, as
// does a target already reached.
bool GuiManager::UpdateUINumberIncrementally(Label& label, int target, int steps) {
    std::optional<int64_t> shown = ShownNumber(label);
    if (!shown || *shown == target) return false;
    int64_t gap = target - *shown;
    int64_t step = std::max<int64_t>(steps > 0 ? std::abs(gap) / steps : 0, 1);
    label.SetText(Numbers::Grouped(*shown + (gap > 0 ? step : -step)));
    return true;
}
// ---- messages for developers ----

void GuiManager::Show(DevMessage message) {
    MessageQueue.push_back(std::move(message));
    Instance();
}
void GuiManager::EachFrame() {
    // Switching messages off closes the box but leaves the queue as it is, and Show goes on
    // filling it.
    const bool isShown = s_errorsEnabled && !MessageQueue.empty();
    if (!isShown) {
        if (messageBox) messageBox->Destroy();
        return;
    }
    if (!messageBox) {
        messageBox = Templates::Make("DeveloperMessage", UIRoot());
        // Without the box nothing is taken from the queue, and the next frame tries again.
        if (!messageBox) return;
        // The box stays for the next message; EachFrame puts in the new front, or destroys the box
        // when none is left.
        Parts(*messageBox).OnClick("Box/Okay", [] { MessageQueue.pop_front(); });
        Parts(*messageBox).OnClick("Box/Disable", [] { s_errorsEnabled = false; });
    }
    Parts(*messageBox).Text("Box/Text", MessageQueue.front().Message());
}
