// Short notes that rise from the middle of the screen, or stand below an open panel, and go away by themselves.
#pragma once

#include <string_view>
#include <vector>

#include "engine/tween/Ease.h"
#include "game/core/Singletons.h"

class Label;
class Sprite;

// One note.
class TipUI : public Component {
    DESCRIBED(TipUI, Component)
public:
    float moveTime = 0.75f;
    Ease showEase = Ease::InOutSine;
    Vec2 moveToPos{0, 300};
    Vec2 belowPanels{0, -672};  // where it stands while one is open, so that it covers no text
    Ref<Sprite> bgSprite;
    float multSizeX = 1.2f, multSizeY = 1.35f;  // of the background, by the size of the text
    Ref<Label> uiText;

    void Show(std::string_view text);
};

class TipsManager : public Component, public USingletonMono<TipsManager> {
    DESCRIBED(TipsManager, Component)
public:
    Ref<TipUI> cloneTipUI;  // the template

    // These may be called anywhere; without a scene that shows notes nothing happens.
    static void ShowTip(std::string_view text);
    static void ShowTipKey(std::string_view term);
    static void ShowNotEnoughCoin() { ShowTipKey("Dialogs/NotEnough_Coins"); }
    static void ShowNotEnoughDiamond() { ShowTipKey("Dialogs/NotEnough_Diamonds"); }
    static void ShowCodeSuccess() { ShowTipKey("Dialogs/Redemption_1"); }
    static void ShowCodeFail() { ShowTipKey("Dialogs/Redemption_2"); }

protected:
    void Created() override;

private:
    TipUI& GetTipUI();
    std::vector<Ref<TipUI>> tips;  // those that aren't shown are used again
};
