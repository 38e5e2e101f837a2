// A side of the Hud: its four edges slide away and back, and gains fly to the place where they are counted.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/economy/CurrencyID.h"
#include "game/ui/flights/FliesFrom.h"
#include "game/ui/hud/HudSide.h"

class Component_CurrencyBar;
class DrawnObject;

class HudTween : public HudSide<HudTween> {
public:
    // ---- slides; touches are stopped meanwhile ----
    void HideAllByTween(Callback<> finish = {});
    void ShowAllByTween(float gap = 0);    // one edge after another, with so many seconds between them
    void HideAll(Callback<> finish = {});  // at once
    void ShowAll();
    void SetAllActive(bool on);
    bool IsAway() const { return isAway; }
    // Once the player has hidden it, only he brings it back.
    void HideForPlayer(bool hide);
    bool IsHiddenByPlayer() const { return isHiddenByPlayer; }
    void SetUIMaskActive(bool on) { SetShown(maskWidget, on); }

    // The groups at the edges, and how far each goes.
    struct Edge {
        RECORD(Edge)
        Ref<SceneObject> group;
        Vec2 away;
        bool sleeps = false;  // it is switched off while it is away
    };
    std::vector<Edge> edges;
    float moveTime = 0.5f;
    Ref<SceneObject> maskWidget;

    // ---- flights ----
    // Credits the amount, and lets it fly to where the HUD counts it. `finish` is for weekly experience.
    void PlayCurrencyTween(CurrencyID currency, int amount, SceneObject& start, FliesFrom from, Callback<> finish = {});
    void PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, FliesFrom from);
    // From a panel; to the given bar, or else to the HUD's. What was paid before isn't credited again.
    enum Payment { PaidBefore, PaidNow };
    void PlayCurrecyUITween(CurrencyID currency, int amount, SceneObject& start, Payment payment,
                            Component_CurrencyBar* bar = nullptr);
    // Lets the bar of the currency follow its amount, or hold its number.
    void SetCurrencyTween(CurrencyID currency, bool follows);
    // Energy for the home island, wherever the player is.
    void PlayMainLandEnergyTween(int amount, Vec3 start, SceneObject& end, FliesFrom from, Callback<> finish = {});

    // Points, to the pass or race whose button that is, if it shows.
    void PlayBattlePassTween(const std::string& button, const std::string& prefab, int count, SceneObject& start,
                             FliesFrom from);
    void PlayLimitedEventTween(int count, SceneObject& start, FliesFrom from);
    void PlaySeaFoodTween(const std::string& name, int count, Vec3 start, FliesFrom from);
    void PlayIngredientTween(const std::string& name, int count, Vec3 start, FliesFrom from);

private:
    void Move(bool away, float seconds, Callback<> finish, float gap = 0);
    bool isAway = false, isHiddenByPlayer = false;
};
