#include "game/ui/hud/HudTween.h"

#include "engine/host/Log.h"
#include "game/ui/Hud.h"

Hud& HudTween::Owner() { return static_cast<Hud&>(*this); }

// ---- slides ----

void HudTween::HideAllByTween(Callback<> finish) {
    UNBUILT("the slides of the HUD");
    finish();
}
void HudTween::ShowAllByTween() {}
void HudTween::HideAll(Callback<> finish) { finish(); }
void HudTween::ShowAll() {}
void HudTween::SetAllActive(bool) {}

// ---- flights ----

void HudTween::PlayCurrencyTween(CurrencyID, int, SceneObject&, bool, Callback<>) { UNBUILT("flights to the HUD"); }
void HudTween::PlayCurrencyInGame(CurrencyID, int, Vec3, bool) { UNBUILT("flights to the HUD"); }
void HudTween::PlayCurrecyUITween(CurrencyID, int, SceneObject&, bool, Component_CurrencyBar*) {
    UNBUILT("flights to the HUD");
}
void HudTween::SetCurrencyTween(CurrencyID, bool) {}
void HudTween::PlayBattlePassTween(LandType, int, SceneObject&, bool) { UNBUILT("points of a pass"); }
void HudTween::PlayBattlePassTween_Gift(int, SceneObject&, bool) { UNBUILT("points of a pass"); }
void HudTween::PlayRaceTween(LandType, int, SceneObject&, bool) { UNBUILT("points of a race"); }
void HudTween::PlayLimitedEventTween(int, SceneObject&, bool) { UNBUILT("points of the limited event"); }
void HudTween::PlayWaterDropTween(int, SceneObject&, bool, Callback<>) { UNBUILT("the water drops"); }
void HudTween::PlaySeaFoods(const std::vector<DrawnObject*>&) { UNBUILT("flights to the HUD"); }
void HudTween::PlayIngreditens(const std::vector<DrawnObject*>&) { UNBUILT("flights to the HUD"); }
void HudTween::PlaySeaFoodTween(const std::string&, int, Vec3, bool) { UNBUILT("flights to the HUD"); }
void HudTween::PlayIngredientTween(const std::string&, int, Vec3, bool) { UNBUILT("flights to the HUD"); }
