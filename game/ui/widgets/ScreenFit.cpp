/*
 * Sets widget offsets by the shape of the screen, or makes a widget large enough to cover it. A
 * width over 2.1 times the height counts as very wide: 2400 by 1080 does, 1920 by 1080 doesn't.
 */
#include "game/ui/widgets/ScreenFit.h"

#include "engine/host/Screen.h"
#include "engine/ui/Widget.h"

DESCRIBE(LiuHaiSuit, initLeft, initRight, toLeft, toRight, changeOrientation)

bool LiuHaiSuit::IsLiuHai() { return float(Screen::Width()) / float(Screen::Height()) > 2.1f; }

void LiuHaiSuit::SetAnchors() {
    // Noted before the early return, or EachFrame would call this again in each frame.
    lastOrientation = orientation;
    Widget* widget = Get<Widget>();
    if (!widget || !IsLiuHai()) return;
    bool hasNotch = orientation == changeOrientation;
    widget->left.offset = hasNotch ? toLeft : initLeft;
    widget->right.offset = hasNotch ? toRight : initRight;
}
void LiuHaiSuit::EachFrame() {
    if (orientation != lastOrientation) SetAnchors();
}

DESCRIBE(ItemPositionCorrect, initPos, toPos)
void ItemPositionCorrect::Enabled() {
    Widget* widget = Get<Widget>();
    if (!widget) return;
    Vec2 offsets = LiuHaiSuit::IsLiuHai() ? toPos : initPos;
    // Here x is the left offset and y the right.
    widget->left.offset = int(offsets.x);
    widget->right.offset = int(offsets.y);
}

DESCRIBE(ApplyScreenSize)
void ApplyScreenSize::Started() {
    if (Widget* widget = Get<Widget>()) widget->SetSize(5000, 5000);
}
