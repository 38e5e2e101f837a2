/*
 * Shows short notes from a pool that grows by copies of a hidden template. ShowTip picks a note
 * whose object is inactive, and the note switches itself off when its move ends, which gives it
 * back to the pool.
 */
#include "game/ui/dialogs/TipsManager.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(TipUI, moveTime, showEase, moveToPos, bgSprite, multSizeX, multSizeY, uiText)
DESCRIBE(TipsManager, cloneTipUI)

void TipUI::Show(std::string_view text) {
    Object().SetActive(true);
    uiText->SetText(text);
    bgSprite->SetSize(int(float(uiText->Width()) * multSizeX), int(float(uiText->Height()) * multSizeY));
    // A tween left from an earlier showing would pull the note away and hide it too soon.
    Tweens::Stop(Object());
    bool isBelow = UIUtil::HasTopPanel();
    Object().SetLocalPosition(isBelow ? belowPanels : Vec2{});
    // Below a panel it rises by just 10, from -672 to -662; otherwise from the middle to
    // moveToPos.
    Tweens::MoveTo(Object(), isBelow ? belowPanels + Vec2{0, 10} : moveToPos, moveTime)
        .Ease(showEase)
        .OnEnd(this, [this] { Object().SetActive(false); });
}

void TipsManager::Created() { cloneTipUI->Object().SetActive(false); }

void TipsManager::ShowTip(std::string_view text) {
    TipsManager* manager = Instance();
    if (!manager) return;
    // Below a panel there is room for one.
    if (UIUtil::HasTopPanel())
        for (TipUI* each : manager->tips) each->Object().SetActive(false);
    manager->GetTipUI().Show(text);
}
void TipsManager::ShowTipKey(std::string_view term) { ShowTip(ScriptLocalization::Get(term)); }

TipUI& TipsManager::GetTipUI() {
    for (TipUI* each : tips)
        if (!each->Object().IsActiveInTree()) return *each;
    SceneObject& made = SceneObject::Copy(cloneTipUI->Object(), &Object());
    tips.push_back(made.Get<TipUI>());
    return *tips.back();
}
