/*
 * Three separate helpers for placing pieces. One adds up frame time to notice a long press, one
 * passes button clicks on to the callbacks given to Init, and one lays out four arrows around a
 * piece's cells.
 */
#include "features/decoration/EditorParts.h"

#include "engine/host/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/DebugTool.h"

DESCRIBE(MarketObjectClick, onLongClick)
DESCRIBE(ItemOptionBtns, ClickSure, ClickClose, ClickRotate)
DESCRIBE(MoveArrows)

void MarketObjectClick::On_GameObject_Tapped() { DebugTool::Log("点击物体 {}", Object().Name()); }
void MarketObjectClick::On_GameObject_DoubleTapped() { DebugTool::Log("双击物体 {}", Object().Name()); }
void MarketObjectClick::On_GameObject_Held() {
    constexpr float longPress = 0.7f;
    pointerDownTime += Clock::FrameTime();
    // The exchange lets the action run once per press, however long the finger stays; the release
    // arms it again.
    if (pointerDownTime >= longPress && !std::exchange(isLongPress, true)) onLongClick.Run(*this);
}
void MarketObjectClick::On_GameObject_Released() {
    isLongPress = false;
    pointerDownTime = 0;
}

void ItemOptionBtns::Init(Callback<> onSure, Callback<> onCancel, Callback<> onRotate) {
    onSureAction = std::move(onSure);
    onCancelAction = std::move(onCancel);
    onRotateAction = std::move(onRotate);
}
void ItemOptionBtns::ClickSure() {
    DebugTool::Log("点击放置");
    // The callback runs while the buttons are still active; they are hidden after it. Rotating
    // leaves them open for another turn.
    onSureAction();
    Object().SetActive(false);
}
void ItemOptionBtns::ClickClose() {
    DebugTool::Log("点击取消");
    onCancelAction();
    Object().SetActive(false);
}
void ItemOptionBtns::ClickRotate() {
    DebugTool::Log("点击旋转物体");
    onRotateAction();
}

// Beside the middle of each edge.
std::array<Vec2, 4> MoveArrows::PlacesAround(int width, int height) {
    constexpr float beside = 0.1f;
    // From cells to the slanted board: one step in x goes 0.625 right and 0.3125 up, one in y goes
    // left and up. For 2 by 1 the first arrow is at(1, 1) = (0, 0.625), moved to (-0.1, 0.725).
    auto at = [](float x, float y) { return Vec2{0.625f * (x - y), 0.3125f * (x + y)}; };
    const float x = float(width), y = float(height);
    return {at(x / 2, y) + Vec2{-beside, beside}, at(x, y / 2) + Vec2{beside, beside},
            at(x / 2, 0) + Vec2{beside, -beside}, at(0, y / 2) + Vec2{-beside, -beside}};
}
void MoveArrows::RefreshArrow(int width, int height) {
    // In the same order as the places from PlacesAround.
    static constexpr float angles[]{153, 27, -27, -153};
    const std::array<Vec2, 4> places = PlacesAround(width, height);
    for (size_t i = 0; i < arrows.size(); ++i) {
        // Made on the first call; later calls only move them.
        if (!arrows[i]) {
            arrows[i] = SceneObject::Create(fmt::format("Arrow{}", i), &Object());
            arrows[i]->Add<SpriteRenderer>().picture = "ui|Arrow";
            arrows[i]->SetLocalScale(0.5f);
            arrows[i]->SetLocalAngles({0, 0, angles[i]});
        }
        arrows[i]->SetLocalPosition(Vec3(places[i]));
    }
}
