// Icons that fly over the screen from where something was gained to where it is counted. What is gained is credited
// when the flight starts; the flight only shows it.
//
//     Hud::Instance()->PlayCurrencyTween(CurrencyID::Emblems, 50, chest, FliesFrom::Board);
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/tween/Ease.h"
#include "game/core/Singletons.h"
#include "game/economy/CurrencyID.h"
#include "game/ui/flights/FliesFrom.h"
#include "game/ui/flights/FlightTarget.h"

class DrawnObject;
class MatchObjectDefinition;

// One flight of a currency.
struct FlyParams {
    CurrencyID currencyID = CurrencyID::NONE;
    int addCount = 0;
    Ref<SceneObject> startObj;  // none: startPos
    Vec3 startPos;
    FliesFrom from = FliesFrom::Screen;
    Ref<SceneObject> endObj;      // where the icons land
    Ref<FlightTarget> bar;        // counts up as they do
    bool realAddCurrency = true;  // credits the amount
};

class FlyTween : public Component, public SingleMono<FlyTween> {
    DESCRIBED(FlyTween, Component)
public:
    // ---- how icons move; the scene may tell otherwise ----
    float moveTime = 0.8f, delayTime = 0.1f;      // of one icon, and between two
    float expMoveTime = 1, expDelayTime = 0.08f;  // the same for experience
    float bigMulti = 1.1f, smallMulti = 0.85f;    // they grow, then shrink
    float scaleTime = 0.5f;                       // the share of the time for which they grow
    Ease expEaseX = Ease::InBack, expEaseY = Ease::InFlash;
    Curve collectCurveX, collectCurveY;  // of what is collected on the board
    Ref<SceneObject> overBoard;          // what icons from the board hang below, behind panels and dialogs

    // ---- currencies and experience ----
    static void PlayCurrencyTween(const FlyParams& params);
    static void PlayMainExpTween(const FlyParams& params);  // of whichever island the player is on
    static void StopCurrencyTween(CurrencyID currency);
    static void StopMainTween() { StopCurrencyTween(CurrencyID::MainLevelExp); }
    static bool isAddExpTween() { return Exists() && Instance()->experienceFlies; }
    // As the HUD does; without one it is credited alone.
    static void PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, FliesFrom from);

    // ---- any icon, by its template ----
    // `finish` runs once, when the last one has landed; at once when there is none to fly.
    static void PlayObjTween(const std::string& prefab, int count, SceneObject& start, SceneObject& end, FliesFrom from,
                             Callback<> finish = {}, Callback<> firstLands = {});
    static void PlayObjTween(const std::string& prefab, int count, Vec3 start, SceneObject& end, FliesFrom from,
                             Callback<> finish = {}, Callback<> firstLands = {});
    static void PlayObjTweenByPos(const std::string& prefab, int count, Vec3 start, Vec3 end, FliesFrom from,
                                  Callback<> finish = {});
    static void PlayObjTween_InWorld(const std::string& prefab, int count, Vec3 start, SceneObject& end,
                                     Callback<> finish = {});
    // A newly discovered object.
    static void PlayCreateTween(const MatchObjectDefinition& definition, SceneObject& start, SceneObject& end,
                                FliesFrom from, Callback<> finish = {});
    static void PlayTaskGuideTween(SceneObject& start, FliesFrom from, Callback<> finish = {});

    // ---- points of passes, races and events; whoever calls adds them ----
    static void PlayBattlePassTween(FlightTarget& icon, const std::string& prefab, int count, SceneObject& start,
                                    SceneObject& end, FliesFrom from);
    static void PlayLimiteEventTween(FlightTarget& icon, int count, SceneObject& start, SceneObject& end,
                                     FliesFrom from);

    // ---- what is collected on the board ----
    static void PlayIngredientTween(const std::string& name, int count, Vec3 start, SceneObject& end, FliesFrom from);
    // Food flies to a pet, hearts fly back, then `action` runs.
    static void PlayFeedTween(SceneObject& fed, Callback<> action);

    // ---- icons ----
    static SceneObject* GetFlyObj(const std::string& prefab);                      // a free one, or a new one
    static SceneObject* GetTempObj() { return GetFlyObj("CurrencyPrefab/Temp"); }  // invisible, to start from
    // The same at a place; it is given back by itself.
    static SceneObject* GetTempAutoHide(const SceneObject* target);
    static bool IsFlying(CurrencyID currency);
    static void RecycleAll(const std::string& prefab);
    static void RecycleAll(CurrencyID currency) { RecycleAll(SetPrefabStr(currency)); }
    static void Clear(const std::string& prefab);
    static std::string SetPrefabStr(CurrencyID currency);  // the template of its icon

private:
    struct Flight;
    RoutineHandle Launch(Flight flight);
    Routine SendAll(std::shared_ptr<Flight> flight);
    void Send(std::shared_ptr<Flight> flight);
    void Land(Flight& flight);
    void Pulse(SceneObject& target);
    void PlayPoints(const std::string& prefab, FlightTarget& icon, int count, SceneObject& start, SceneObject& end,
                    FliesFrom from);

    std::map<std::string, std::vector<Ref<SceneObject>>> flyDics;  // the icons of each template
    struct Running {
        RoutineHandle flight;
        Ref<FlightTarget> bar;
    };
    std::map<CurrencyID, Running> running;  // the last flight of each currency
    bool experienceFlies = false;
};
