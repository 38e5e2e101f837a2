// What templates of the editor may carry besides; none does now.
#pragma once

#include <array>

#include "engine/ui/Actions.h"
#include "game/board/InputManager.h"

// Tells once when the finger has rested on its object.
class MarketObjectClick : public Component, public IGameObjectInputListener {
    DESCRIBED(MarketObjectClick, Component)
public:
    Actions onLongClick;

    void On_GameObject_Tapped() override;
    void On_GameObject_DoubleTapped() override;
    void On_GameObject_Held() override;
    void On_GameObject_Released() override;

private:
    float pointerDownTime = 0;
    bool isLongPress = false;
};

// Three buttons beside a piece.
class ItemOptionBtns : public Component {
    DESCRIBED(ItemOptionBtns, Component)
public:
    void Init(Callback<> onSure, Callback<> onCancel, Callback<> onRotate);
    void ClickSure();
    void ClickClose();
    void ClickRotate();

private:
    Callback<> onSureAction, onCancelAction, onRotateAction;
};

// Four arrows around a piece that may be moved. Its object stands on the lower corner of the piece's cells.
class MoveArrows : public Component {
    DESCRIBED(MoveArrows, Component)
public:
    // At the upper left, upper right, lower right and lower left.
    static std::array<Vec2, 4> PlacesAround(int width, int height);
    void RefreshArrow(int width, int height);
    void ShowArrow() { Object().SetActive(true); }
    void HideArrow() { Object().SetActive(false); }

private:
    std::array<Ref<SceneObject>, 4> arrows;
};
