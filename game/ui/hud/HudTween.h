// A side of the Hud: its four edges slide away and back, and gains fly to the place where they are counted.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/tween/TweenComponents.h"
#include "game/economy/CurrencyID.h"

class Component_CurrencyBar;
class DrawnObject;
class Hud;
enum class LandType : int;

class HudTween {
public:
    // ---- slides ----
    // The button row at the foot is switched off while it is away.
    void HideAllByTween(Callback<> finish = {});
    void ShowAllByTween();
    void HideAll(Callback<> finish = {});  // without a slide
    void ShowAll();
    void SetAllActive(bool on);

    // ---- flights ----
    // Credits the amount, and lets it fly to where the HUD counts it.
    void PlayCurrencyTween(CurrencyID currency, int amount, SceneObject& start, bool isFromWorld,
                           Callback<> finish = {});
    void PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, bool isFromWorld);
    // From a panel; to the given bar, or else to the HUD's.
    void PlayCurrecyUITween(CurrencyID currency, int amount, SceneObject& start, bool realAddCurrency,
                            Component_CurrencyBar* bar = nullptr);
    // Lets the bar of the currency follow its amount, or hold its number.
    void SetCurrencyTween(CurrencyID currency, bool follows);

    void PlayBattlePassTween(LandType land, int count, SceneObject& start, bool isFromWorld);
    void PlayBattlePassTween_Gift(int count, SceneObject& start, bool isFromWorld);
    void PlayRaceTween(LandType land, int count, SceneObject& start, bool isFromWorld);
    void PlayLimitedEventTween(int count, SceneObject& start, bool isFromWorld);
    void PlayWaterDropTween(int amount, SceneObject& start, bool isFromWorld, Callback<> finish = {});
    void PlaySeaFoods(const std::vector<DrawnObject*>& objects);
    void PlayIngreditens(const std::vector<DrawnObject*>& objects);
    void PlaySeaFoodTween(const std::string& name, int count, Vec3 start, bool isFromWorld);
    void PlayIngredientTween(const std::string& name, int count, Vec3 start, bool isFromWorld);

    float moveTime = 0.5f;  // of a slide
    // The groups at the edges, each from its place to beyond the screen.
    Ref<PositionTween> topTween, bottomTween, leftTween, rightTween;

private:
    Hud& Owner();
};
