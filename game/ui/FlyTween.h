// Icons that fly over the screen from where something was gained to where it is counted. What is gained is credited
// when the flight starts; the flight only shows it.
//
//     Hud::Instance()->PlayCurrencyTween(CurrencyID::Emblems, 50, &chest, true);
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/economy/CurrencyID.h"

class BattlePassIconBase;
class Component_CurrencyBar;
class DrawnObject;
class LevelExp;
class LimitedEventIcon;
class MatchObjectDefinition;
class RaceIconBase;
enum class LandType : int;

// How icons move: straight, in a curve, rebounding across or upwards, or as tried out.
ENUMERATION(TweenShowType, 线性, 曲线, 回弹曲线X, 回弹曲线Y, 测试曲线)

// One flight of a currency.
struct FlyParams {
    Ref<Component_CurrencyBar> currencyBar;    // counts up as the icons land
    CurrencyID currencyID = CurrencyID::NONE;  // none: that of the bar
    int addCount = 0;
    Ref<SceneObject> startObj;  // none: startPos
    Vec3 startPos;
    Ref<SceneObject> endObj;
    bool isFromWorld = false;  // it starts on the board, not on the screen
    TweenShowType tweenShowType = TweenShowType::线性;
    bool realAddCurrency = true;  // credits the amount
};

class FlyTween : public Component, public SingleMono<FlyTween> {
    DESCRIBED(FlyTween, Component)
public:
    // ---- currencies and experience ----
    static void PlayCurrencyTween(const FlyParams& params);
    static void PlayMainExpTween(LevelExp& bar, int count, SceneObject& start, SceneObject& end, bool isFromWorld,
                                 bool isRealAddReard);
    static void StopCurrencyTween(CurrencyID currency);
    static void StopMainTween() { StopCurrencyTween(CurrencyID::MainLevelExp); }
    // As the HUD does, when there is one.
    static void PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, bool isFromWorld);
    static inline bool isAddExpTween = false;  // experience is on its way

    // ---- any icon, by its template ----
    // `finish` runs once, when the last one has landed; at once when there is none to fly.
    static void PlayObjTween(const std::string& prefab, int count, SceneObject& start, SceneObject& end,
                             bool isFromWorld, Callback<> finish = {}, Callback<> started = {});
    static void PlayObjTween(const std::string& prefab, int count, Vec3 start, SceneObject& end, bool isFromWorld,
                             Callback<> finish = {});
    static void PlayObjTweenByPos(const std::string& prefab, int count, Vec3 start, Vec3 end, bool isFromWorld,
                                  Callback<> finish = {});
    static void PlayObjTween_InWorld(const std::string& prefab, int count, Vec3 start, SceneObject& end,
                                     Callback<> finish = {});
    // A newly discovered object.
    static void PlayCreateTween(const MatchObjectDefinition& definition, SceneObject& start, SceneObject& end,
                                bool isFromWorld, Callback<> finish = {});
    static void PlayTaskGuideTween(SceneObject& start, bool isFromWorld, Callback<> finish = {});

    // ---- points of passes, races and events ----
    static void PlayBattlePassTween(BattlePassIconBase& icon, int count, SceneObject& start, SceneObject& end,
                                    bool isFromWorld);
    static void PlayRaceTween(LandType land, RaceIconBase& icon, int count, SceneObject& start, SceneObject& end,
                              bool isFromWorld);
    static void PlayLimiteEventTween(LimitedEventIcon& icon, int count, SceneObject& start, SceneObject& end,
                                     bool isFromWorld);

    // ---- what is collected on the board ----
    static void PlaySeaFoodTween(const std::string& name, int count, Vec3 start, SceneObject& end, bool isFromWorld);
    static void PlayIngredientTween(const std::string& name, int count, Vec3 start, SceneObject& end, bool isFromWorld,
                                    TweenShowType type);
    static void PlaySedFoods(const std::vector<DrawnObject*>& objects);
    static void PlayIngreditens(const std::vector<DrawnObject*>& objects);
    // Food flies to a pet, hearts fly back, then `action` runs.
    static void PlayFeedTween(SceneObject& fed, Callback<> action);

    // ---- icons ----
    static SceneObject* GetFlyObj(const std::string& prefab);                      // a free one, or a new one
    static SceneObject* GetTempObj() { return GetFlyObj("CurrencyPrefab/Temp"); }  // invisible, to start from
    // The same at a place, given back by itself.
    static SceneObject* GetTempAutoHide(const SceneObject* target);
    static void RecycleAll(const std::string& prefab);
    static void RecycleAll(CurrencyID currency);
    static void Clear(const std::string& prefab);
    static std::string SetPrefabStr(CurrencyID currency);  // the template of its icon
};
