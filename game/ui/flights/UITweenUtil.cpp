/*
 * Borrows an icon from FlyTween, draws the object on it, moves it to a fixed point and hides it
 * before calling back. When there is no icon or no button to fly to, the callback runs at once, so
 * callers can hang their next step on it.
 */
#include "game/ui/flights/UITweenUtil.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/GuiManager.h"
#include "game/ui/widgets/UiAtlasUtils.h"

void UITweenUtil::PlayDrawnFlyTween(const std::string& prefabName, const MatchObjectDefinition& definition, Vec3 start,
                                    Vec3 end, FliesFrom from, float seconds, Callback<> landed) {
    SceneObject* icon = FlyTween::GetFlyObj(prefabName);
    if (!icon) return landed();
    // The definition is used only here, before the flight, so it need not outlive the call.
    UiAtlasUtils::SetCreateItemSprite(*icon->GetInChildren<Sprite>(), &definition);
    // Only the start is converted from the board; the end must already be a place in the UI.
    if (from == FliesFrom::Board) start = GuiManager::GetUIPositionOfWorld(start);
    icon->SetPosition({start.x, start.y, 0});
    Tweens::MoveTo(*icon, end, seconds).InWorld().OnEnd(icon, [icon = Ref(icon), landed] {
        icon->SetActive(false);
        landed();
    });
}

static void Collect(SceneObject* button, const MatchObjectDefinition& definition, Vec3 start, FliesFrom from,
                    Callback<> landed) {
    if (!button) return landed();
    // The button's position is read once, so the icon doesn't follow a button that moves during
    // that second.
    UITweenUtil::PlayDrawnFlyTween("CurrencyPrefab/CollectDrawn", definition, start, button->Position(), from, 1,
                                   std::move(landed));
}
void UITweenUtil::PlayCollectDrawnTween(const MatchObjectDefinition& definition, Vec3 start, FliesFrom from,
                                        Callback<> landed) {
    Collect(HudButton::Find("petBagBtn"), definition, start, from, std::move(landed));
}
void UITweenUtil::PlayCollectDrawnTweenToTravel(const MatchObjectDefinition& definition, Vec3 start, FliesFrom from,
                                                Callback<> landed) {
    Collect(HudButton::Find("travelObj"), definition, start, from, std::move(landed));
}
