/*
 * Sends icons across the screen to a target and tells bars and callers when they land. The Play
 * methods fill in a Flight and pass it to Launch; a routine then sends its icons one by one, and
 * the end of each icon's tween calls Land, which counts them and runs the callbacks. Amounts are
 * credited at the start while the bar holds its old number, so the bar must be released on every
 * path. Icons are pooled by template name, and the latest flight of each currency is remembered so
 * that it can be stopped or asked about.
 */
#include "game/ui/flights/FlyTween.h"

#include "engine/resources/Templates.h"
#include "engine/tween/After.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/Timed.h"
#include "game/ui/widgets/GuiManager.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(FlyTween, moveTime, delayTime, expMoveTime, expDelayTime, bigMulti, smallMulti, scaleTime, overBoard, expEaseX,
         expEaseY, collectCurveX, collectCurveY)

// ---- one flight: icons that start one after the other and land the same way ----

// In the UI.
struct Start {
    Vec3 place;
    // Decides the parent of the icons; the place itself is already in the UI.
    bool isOnBoard = false;
};
struct FlyTween::Flight {
    std::string prefab;
    int icons = 0;
    Start start;
    Vec3 end;
    Ref<SceneObject> target;  // where `end` is, while it lives; it swells as they land
    float gap = 0, time = 0;  // between two icons, and on their way
    bool collects = false;    // they move as what is collected on the board
    std::function<void(SceneObject& icon)> dress;
    // The first runs for each icon, the second with the first landing, the third after the last
    // one.
    Callback<> lands, firstLands, finish;
    // Icons that couldn't be made count as well.
    int landed = 0;
};

RoutineHandle FlyTween::Launch(Flight flight) {
    if (flight.time == 0) flight.time = moveTime;
    // Without icons only finish runs. A caller that holds a bar must release it by itself.
    if (flight.icons < 1) {
        flight.finish();
        return {};
    }
    // Shared, because the tweens of the last icons still need the flight after the routine has
    // ended.
    return Run(SendAll(std::make_shared<Flight>(std::move(flight))));
}

Routine FlyTween::SendAll(std::shared_ptr<Flight> flight) {
    for (int i = 0; i < flight->icons; ++i) {
        // The wait comes before the first icon too: three icons with a gap of 0.1 start at 0.1,
        // 0.2 and 0.3.
        if (flight->gap > 0) co_await WaitSeconds(flight->gap);
        Send(flight);
    }
}

void FlyTween::Send(std::shared_ptr<Flight> flight) {
    SceneObject* icon = GetFlyObj(flight->prefab);
    // Counted as landed, or the flight would never reach its number and finish would not run.
    if (!icon) return Land(*flight);
    if (flight->dress) flight->dress(*icon);
    icon->SetParent(flight->start.isOnBoard && overBoard ? overBoard.Get() : &Object(), false);
    // An icon from the pool still has the scale at which its last flight ended.
    icon->SetLocalScale(1);
    icon->SetPosition({flight->start.place.x, flight->start.place.y, 0});
    if (Widget* widget = icon->Get<Widget>()) {
        Widget* behind = flight->target ? flight->target->Get<Widget>() : nullptr;
        // In front of the target when that has a widget, else at a fixed depth.
        widget->depth = behind ? behind->depth + 5 : 50;
    }
    // Read anew for each icon, so later ones follow a target that moves. Once it is gone, they fly
    // to the last place read.
    if (flight->target) flight->end = flight->target->Position();

    // The flight time is split between growing and shrinking: with a time of 1 and a scaleTime of
    // 0.3, it grows for 0.3 and shrinks for 0.7.
    Tweens::ScaleTo(*icon, bigMulti, flight->time * scaleTime).OnEnd(this, [this, icon = Ref(icon), flight] {
        Tweens::ScaleTo(*icon, smallMulti, flight->time * (1 - scaleTime));
    });
    // One tween for each axis, so that different eases bend the path into a curve.
    TweenHandle across = Tweens::MoveTo(*icon, flight->end, flight->time, Axes::X).InWorld();
    TweenHandle up = Tweens::MoveTo(*icon, flight->end, flight->time, Axes::Y).InWorld();
    if (flight->collects) {
        across.Ease(collectCurveX);
        up.Ease(collectCurveY);
    } else {
        across.Ease(expEaseX);
        up.Ease(expEaseY);
    }
    // Both axes take equally long, so the end of one is enough to know that the icon has landed.
    up.OnEnd(this, [this, icon = Ref(icon), flight] {
        icon->SetActive(false);
        Land(*flight);
    });
}

void FlyTween::Land(Flight& flight) {
    flight.lands();
    if (++flight.landed == 1) flight.firstLands();
    if (flight.target) Pulse(*flight.target);
    if (flight.landed < flight.icons || !flight.finish) return;
    // Once the target has swollen for the last one.
    if (flight.target)
        After(this, delayTime, [finish = flight.finish] { finish(); });
    else
        flight.finish();
}

// One that swells already begins anew from its own size.
void FlyTween::Pulse(SceneObject& target) {
    constexpr const char* name = "IconLanded";
    // Without this, a landing during the swelling would take 1.2 of an already enlarged size, up
    // to 1.44, and the target would keep growing.
    Tweens::Complete(target, {.name = name});
    Tweens::ScaleTo(target, target.LocalScale() * 1.2f, delayTime).Name(name).Loop(TweenLoop::PingPong, 2);
}

static Start PlaceOf(Vec3 start, FliesFrom from) {
    const bool isOnBoard = from == FliesFrom::Board;
    // Places on the board are in the world and have to be converted; those on the screen are used
    // as they are.
    return {isOnBoard ? GuiManager::GetUIPositionOfWorld(start) : start, isOnBoard};
}

// ---- currencies and experience ----

void FlyTween::PlayCurrencyTween(const FlyParams& params) {
    // Holds the bar itself and not params, which may be gone when the first icon lands. The bar
    // may be missing or may vanish on the way.
    auto release = [bar = params.bar](float seconds) {
        if (bar) bar->CountUp(seconds);
    };
    if (params.addCount < 1) return release(0);
    // Held before the amount is credited, or the number would jump ahead of the icons. Since the
    // credit doesn't wait for a landing, stopping the flight loses nothing.
    if (params.bar) params.bar->HoldNumber();
    if (params.realAddCurrency) Currencies::Credit(params.currencyID, params.addCount);

    FlyTween& self = *Instance();
    Flight flight;
    flight.prefab = SetPrefabStr(params.currencyID);
    // The icons only stand for the amount: 3 gives three of them, 250 gives ten.
    flight.icons = std::min(params.addCount, 10);
    flight.gap = self.delayTime;
    // A zero position counts as none given, and then the icons start from this object. An object
    // to start from takes precedence over a position.
    bool isSomewhere = params.startObj || params.startPos != Vec3{};
    Vec3 start = params.startObj ? params.startObj->Position() : params.startPos;
    flight.start = isSomewhere ? PlaceOf(start, params.from) : Start{self.Object().Position()};
    flight.target = params.endObj;
    flight.lands = [bar = params.bar] {
        if (bar) bar->IconLanded();
    };
    // The time from the first landing to the last: ten icons at 0.1 apart need 0.9.
    flight.firstLands = [release, seconds = self.delayTime * float(flight.icons - 1)] { release(seconds); };
    // Replaces the entry of an earlier flight, which flies on; IsFlying can still find it by its
    // icons.
    self.running[params.currencyID] = {self.Launch(std::move(flight)), params.bar};
}

void FlyTween::PlayMainExpTween(const FlyParams& params) {
    // Unlike with currencies, the bar must be given, and the start object too once there is
    // something to fly.
    if (params.addCount < 1) return params.bar->CountUp(0);
    FlyTween& self = *Instance();
    self.experienceFlies = true;
    // Before the points are added, for the same reason as with currencies.
    params.bar->HoldNumber();
    Level* level = Game::CurrentLevel();
    if (params.realAddCurrency && level) level->UpdatePointsCount(params.addCount);

    Flight flight;
    flight.prefab = SetPrefabStr(level && level->IsBelongHask()   ? CurrencyID::HaskLevelExp
                                 : level && level->IsOceanLevel() ? CurrencyID::OceanLevelExp
                                                                  : CurrencyID::MainLevelExp);
    flight.icons = std::min(params.addCount, 5);
    flight.gap = self.expDelayTime;
    flight.time = self.expMoveTime;
    flight.start = PlaceOf(params.startObj->Position(), params.from);
    flight.target = params.endObj;
    flight.firstLands = [&self, bar = params.bar, seconds = self.delayTime * float(flight.icons - 1)] {
        self.experienceFlies = false;
        if (bar) bar->CountUp(seconds);
    };
    // Filed under MainLevelExp, whichever of the three icons flies.
    self.running[CurrencyID::MainLevelExp] = {self.Launch(std::move(flight)), params.bar};
}

void FlyTween::StopCurrencyTween(CurrencyID currency) {
    if (!Exists()) return;
    auto found = Instance()->running.find(currency);
    if (found == Instance()->running.end()) return;
    // Copied, because erasing destroys the entry.
    Running stopped = found->second;
    Instance()->running.erase(found);
    RecycleAll(currency);
    // The routine is done once the last icon has started. Those icons are hidden now, but their
    // tweens run on and release the bar as they land.
    if (stopped.flight.IsDone()) return;
    stopped.flight.Stop();
    // Stopped before all icons had started, perhaps before the first, so the bar is released here.
    if (stopped.bar) stopped.bar->CountUp(0);
}

// Without a Hud nothing flies, but the amount is still credited.
void FlyTween::PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, FliesFrom from) {
    if (Hud* hud = Hud::Instance())
        hud->PlayCurrencyInGame(currency, amount, position, from);
    else
        Currencies::Credit(currency, amount);
}

// ---- any icon ----

void FlyTween::PlayObjTween(const std::string& prefab, int count, SceneObject& start, SceneObject& end, FliesFrom from,
                            Callback<> finish, Callback<> firstLands) {
    PlayObjTween(prefab, count, start.Position(), end, from, std::move(finish), std::move(firstLands));
}
void FlyTween::PlayObjTween(const std::string& prefab, int count, Vec3 start, SceneObject& end, FliesFrom from,
                            Callback<> finish, Callback<> firstLands) {
    // At most five icons. The end stays empty here, because Send reads it from the target.
    Flight flight{prefab, std::min(count, 5), PlaceOf(start, from), {}, end, Instance()->delayTime};
    flight.finish = std::move(finish);
    flight.firstLands = std::move(firstLands);
    Instance()->Launch(std::move(flight));
}
void FlyTween::PlayObjTweenByPos(const std::string& prefab, int count, Vec3 start, Vec3 end, FliesFrom from,
                                 Callback<> finish) {
    // With a place instead of a target nothing swells, and finish runs directly with the last
    // landing.
    Flight flight{prefab, std::min(count, 5), PlaceOf(start, from), end, {}, Instance()->delayTime};
    flight.finish = std::move(finish);
    Instance()->Launch(std::move(flight));
}
void FlyTween::PlayObjTween_InWorld(const std::string& prefab, int count, Vec3 start, SceneObject& end,
                                    Callback<> finish) {
    // The place of the end is read once, so the icons don't follow it if it moves.
    PlayObjTweenByPos(prefab, count, start, end.Position(), FliesFrom::Screen, std::move(finish));
}

void FlyTween::PlayCreateTween(const MatchObjectDefinition& definition, SceneObject& start, SceneObject& end,
                               FliesFrom from, Callback<> finish) {
    // A single icon without a gap, so it doesn't wait before it starts.
    Flight flight{"CurrencyPrefab/Create", 1, PlaceOf(start.Position(), from), {}, end};
    // The definition is held by reference and has to live until the icon is dressed.
    flight.dress = [&definition](SceneObject& icon) {
        Sprite& sprite = *icon.Get<Sprite>();
        UiAtlasUtils::SetCreateItemSprite(sprite, &definition);
        ExtensionUtils::SetSpriteByType(sprite, 150, SpriteSizeType::WidthAndHeight);
    };
    flight.finish = std::move(finish);
    Instance()->Launch(std::move(flight));
}
void FlyTween::PlayTaskGuideTween(SceneObject& start, FliesFrom from, Callback<> finish) {
    SceneObject* end = HudButton::Find("taskGuideItem");
    // Whoever waits for the icon goes on even without a button to fly to.
    if (!end) return finish();
    PlayObjTween("CurrencyPrefab/TaskGuide", 1, start, *end, from, std::move(finish));
}

// ---- points: they fly from where the start was, even if it goes ----

void FlyTween::PlayPoints(const std::string& prefab, FlightTarget& icon, int count, SceneObject& start,
                          SceneObject& end, FliesFrom from) {
    icon.HoldNumber();
    Flight flight{prefab, std::min(count, 10), PlaceOf(start.Position(), from), {}, end, delayTime};
    flight.firstLands = [bar = Ref<FlightTarget>(icon), seconds = delayTime * float(flight.icons - 1)] {
        if (bar) bar->CountUp(seconds);
    };
    // Launch runs only finish when there are no icons, and the bar would stay held.
    if (flight.icons < 1) flight.firstLands();
    Launch(std::move(flight));
}
void FlyTween::PlayBattlePassTween(FlightTarget& icon, const std::string& prefab, int count, SceneObject& start,
                                   SceneObject& end, FliesFrom from) {
    Instance()->PlayPoints(prefab, icon, count, start, end, from);
}
void FlyTween::PlayLimiteEventTween(FlightTarget& icon, int count, SceneObject& start, SceneObject& end,
                                    FliesFrom from) {
    Instance()->PlayPoints("CurrencyPrefab/Energy", icon, count, start, end, from);
}

// ---- what is collected on the board ----

void FlyTween::PlayIngredientTween(const std::string& name, int count, Vec3 start, SceneObject& end, FliesFrom from) {
    // The count isn't capped here: each piece gets its own icon.
    Flight flight{"IngredientPrefab/" + name, count, PlaceOf(start, from), {}, end, Instance()->delayTime};
    flight.collects = true;
    Instance()->Launch(std::move(flight));
}
void FlyTween::PlayFeedTween(SceneObject& fed, Callback<> action) {
    SceneObject *food = HudButton::Find("petFoodItem"), *petBox = HudButton::Find("petBoxBtn");
    if (!food || !petBox) return action();
    // The second stage: after the food has landed, two hearts fly from the fed object to the box.
    // Either may have gone by then, so both are checked, and action runs in any case.
    auto hearts = [fed = Ref(fed), box = Ref(petBox), action] {
        if (fed && box)
            PlayObjTween("IngredientPrefab/FishHeart", 2, *fed, *box, FliesFrom::Board, action);
        else
            action();
    };
    // The fed object is on the board, but its place is converted here, because a bare end position
    // must already be in the UI.
    PlayObjTweenByPos("IngredientPrefab/FishSubIngredient_Seaweed", 1, food->Position(),
                      GuiManager::GetUIPositionOfWorld(fed), FliesFrom::Screen, hearts);
}

// ---- icons ----

SceneObject* FlyTween::GetFlyObj(const std::string& prefab) {
    std::vector<Ref<SceneObject>>& icons = Instance()->flyDics[prefab];
    // Destroyed icons leave empty references, which the loop below would follow.
    std::erase_if(icons, [](const Ref<SceneObject>& each) { return !each; });
    // One that was hidden on its way still has to land.
    for (SceneObject* each : icons) {
        if (each->IsActive() || Tweens::Count(*each) > 0) continue;
        each->SetActive(true);
        return each;
    }
    SceneObject* made = Templates::Make(prefab, &Instance()->Object());
    if (made)
        icons.push_back(made);
    else
        Log::Error("there is no icon {} to fly", prefab);
    return made;
}

SceneObject* FlyTween::GetTempAutoHide(const SceneObject* target) {
    SceneObject* anchor = GetTempObj();
    if (!anchor) return nullptr;
    if (target) anchor->SetPosition(target->Position());
    // An anchor that already has the component keeps it and gets its time anew.
    anchor->GetOrAdd<AutoHide>().SetHideTime(2.5f);
    return anchor;
}

bool FlyTween::IsFlying(CurrencyID currency) {
    if (!Exists()) return false;
    // The first icon starts a moment later.
    auto last = Instance()->running.find(currency);
    // True while icons are still to start, even if none is visible yet. After that the icons
    // themselves are asked.
    if (last != Instance()->running.end() && !last->second.flight.IsDone()) return true;
    auto icons = Instance()->flyDics.find(SetPrefabStr(currency));
    // Hidden icons don't count, although their tweens may still run.
    return icons != Instance()->flyDics.end() && std::ranges::any_of(icons->second, [](const Ref<SceneObject>& each) {
               return each && each->IsActive() && Tweens::Count(*each) > 0;
           });
}

void FlyTween::RecycleAll(const std::string& prefab) {
    // Only hides them. GetFlyObj passes over them until their tweens have ended.
    for (SceneObject* each : Instance()->flyDics[prefab])
        if (each) each->SetActive(false);
}
void FlyTween::Clear(const std::string& prefab) {
    for (SceneObject* each : Instance()->flyDics[prefab])
        if (each) each->Destroy();
    Instance()->flyDics.erase(prefab);
}

std::string FlyTween::SetPrefabStr(CurrencyID currency) {
    using enum CurrencyID;
    Level* level = Game::CurrentLevel();
    // Neither home nor ocean. Without a level it is false, and energy has its usual icon.
    bool isIslandOfItsOwn = level && !level->IsHomeLevel() && !level->IsOceanLevel();
    switch (currency) {
        case Emblems:
            return "CurrencyPrefab/Coin";
        case Energy:
            return isIslandOfItsOwn ? "CurrencyPrefab/Energy_Activity" : "CurrencyPrefab/Energy";
        case Winnower:
            return "CurrencyPrefab/Winnower";
        case MainLevelExp:
            return "CurrencyPrefab/MainExp";
        case OceanLevelExp:
            return "CurrencyPrefab/OceanExp";
        case HaskLevelExp:
            return "CurrencyPrefab/HaskExp";
        case LotteryTick_Premium:
            return "CurrencyPrefab/LotteryTick_Premium";
        case LotteryTick_Coin:
            return "CurrencyPrefab/LotteryTick_Coin";
        default:
            // Any other currency flies with the premium icon, so there is always a name.
            return "CurrencyPrefab/Premium";
    }
}
