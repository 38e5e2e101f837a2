#include "game/ui/dialogs/TipsManager.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(TipUI, moveTime, showEase, moveToPos, bgSprite, multSizeX, multSizeY, uiText)
DESCRIBE(TipsManager, cloneTipUI)

void TipUI::Show(std::string_view text) {
    Object().SetActive(true);
    uiText->SetText(text);
    bgSprite->SetSize(int(float(uiText->Width()) * multSizeX), int(float(uiText->Height()) * multSizeY));
    Object().SetLocalPosition({});
    Tweens::MoveTo(Object(), moveToPos, moveTime).Ease(showEase).OnEnd(this, [this] { Object().SetActive(false); });
}

void TipsManager::Created() { cloneTipUI->Object().SetActive(false); }

void TipsManager::ShowTip(std::string_view text) {
    if (TipsManager* manager = Instance()) manager->GetTipUI().Show(text);
}
void TipsManager::ShowTipKey(std::string_view term) { ShowTip(ScriptLocalization::Get(term)); }

TipUI& TipsManager::GetTipUI() {
    for (TipUI* each : tips)
        if (!each->Object().IsActiveInTree()) return *each;
    SceneObject& made = SceneObject::Copy(cloneTipUI->Object(), &Object());
    tips.push_back(made.Get<TipUI>());
    return *tips.back();
}
