/*
 * Lets callers continue without an icon in the air: functions that take a finishing callback call
 * it before they return, and those without one only report. Currency gained in a game is handed to
 * the HUD instead. Because the callbacks run inside the call, a caller must have its own state
 * ready before it starts a flight.
 */
#include "game/ui/FlyTween.h"

#include "game/ui/Hud.h"

DESCRIBE(FlyTween)

static void Later() { UNBUILT("flying icons"); }

void FlyTween::PlayCurrencyTween(const FlyParams&) { Later(); }
void FlyTween::PlayMainExpTween(LevelExp&, int, SceneObject&, SceneObject&, bool, bool) { Later(); }
// No flight is started in this file, so there is nothing to stop; the same goes for recycling and
// clearing below.
void FlyTween::StopCurrencyTween(CurrencyID) {}
void FlyTween::PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, bool isFromWorld) {
    // Without a HUD the call is dropped silently.
    if (Hud* hud = Hud::Instance()) hud->PlayCurrencyInGame(currency, amount, position, isFromWorld);
}
// The count is not looked at: 0 and 5 both lead to exactly one call of finish. The last callback,
// for the start, is not called.
void FlyTween::PlayObjTween(const std::string&, int, SceneObject&, SceneObject&, bool, Callback<> finish, Callback<>) {
    finish();
}
// Callers may omit finish, and then the default, empty Callback is called; this relies on such a
// call being harmless.
void FlyTween::PlayObjTween(const std::string&, int, Vec3, SceneObject&, bool, Callback<> finish) { finish(); }
void FlyTween::PlayObjTweenByPos(const std::string&, int, Vec3, Vec3, bool, Callback<> finish) { finish(); }
void FlyTween::PlayObjTween_InWorld(const std::string&, int, Vec3, SceneObject&, Callback<> finish) { finish(); }
void FlyTween::PlayCreateTween(const MatchObjectDefinition&, SceneObject&, SceneObject&, bool, Callback<> finish) {
    finish();
}
void FlyTween::PlayTaskGuideTween(SceneObject&, bool, Callback<> finish) { finish(); }
void FlyTween::PlayBattlePassTween(BattlePassIconBase&, int, SceneObject&, SceneObject&, bool) { Later(); }
void FlyTween::PlayRaceTween(LandType, RaceIconBase&, int, SceneObject&, SceneObject&, bool) { Later(); }
void FlyTween::PlayLimiteEventTween(LimitedEventIcon&, int, SceneObject&, SceneObject&, bool) { Later(); }
void FlyTween::PlaySeaFoodTween(const std::string&, int, Vec3, SceneObject&, bool) { Later(); }
void FlyTween::PlayIngredientTween(const std::string&, int, Vec3, SceneObject&, bool, TweenShowType) { Later(); }
void FlyTween::PlaySedFoods(const std::vector<DrawnObject*>&) { Later(); }
void FlyTween::PlayIngreditens(const std::vector<DrawnObject*>&) { Later(); }
// The action runs within the call, so whatever it changes is already changed when the caller's
// next line runs.
void FlyTween::PlayFeedTween(SceneObject&, Callback<> action) { action(); }
// Null for any template, and so GetTempObj, which asks here, gives null as well.
SceneObject* FlyTween::GetFlyObj(const std::string&) { return nullptr; }
SceneObject* FlyTween::GetTempAutoHide(const SceneObject*) { return nullptr; }
void FlyTween::RecycleAll(const std::string&) {}
void FlyTween::RecycleAll(CurrencyID) {}
void FlyTween::Clear(const std::string&) {}
// Each currency gets the same template path, whichever is asked for.
std::string FlyTween::SetPrefabStr(CurrencyID) { return "CurrencyPrefab/Premium"; }
