/*
 * Slides the HUD's edge groups out and back, and sends gains flying to the bar or button that
 * counts them. The hide and show calls all pass through Move, which keeps the away flag and
 * respects the player's own hiding; SetAllActive only switches the groups and leaves both flags
 * alone. Flights of currencies first ask the Hud for a place, a bar and an end point, and
 * PlayCurrencyTween and PlayCurrencyInGame credit directly when a currency they would fly there
 * has none. Points and ingredients fly to a button and are skipped if it isn't found.
 */
#include "game/ui/hud/HudTween.h"

#include "engine/tween/After.h"
#include "engine/tween/Tweens.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Currencies.h"
#include "game/economy/ItemData.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/BattlePassIconBase.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/LevelExp.h"

// The cast goes from this side to the whole Hud, so it needs the full Hud class from the include
// above, and the object must really be a Hud.
DEFINE_HUD_SIDE(HudTween)
using HudEdge = HudTween::Edge;
DESCRIBE(HudEdge, group, away, sleeps)

// ---- slides ----

void HudTween::Move(bool away, float seconds, Callback<> finish, float gap) {
    // While the player keeps the HUD hidden, a show changes nothing, but the caller is still told
    // it has finished so that its next step isn't stuck. Hiding is never refused.
    if (!away && isHiddenByPlayer) return finish();
    isAway = away;
    // Starts one gap below zero because the loop adds the gap first: with 0.1 the edges wait 0,
    // 0.1, 0.2 and 0.3 seconds. An edge without a group still uses up its turn.
    float delay = -gap;
    for (Edge& edge : edges) {
        delay += gap;
        if (!edge.group) continue;
        // A sleeping group must be awake before it slides in, or nothing would be seen of the
        // slide.
        if (!away) edge.group->SetActive(true);
        Vec2 end = away ? edge.away : Vec2{};
        // A slide that still runs would pull the group to its old end, so it is stopped by name
        // before the new one starts or the position is set.
        Tweens::Stop(*edge.group, {.name = "HudEdge"});
        // Holds its own copies of the edge and the direction, since it may run long after this
        // loop has ended.
        auto arrive = [edge, away] {
            if (away && edge.sleeps) edge.group->SetActive(false);
        };
        if (seconds > 0) {
            Tweens::MoveTo(*edge.group, end, seconds)
                .Name("HudEdge")
                .Ease(Ease::InOutQuad)
                .Delay(delay)
                .OnEnd(&Owner(), arrive);
            continue;
        }
        edge.group->SetLocalPosition(end);
        arrive();
    }
    // Without a duration the groups are already in place, so finish runs before Move returns and
    // the mask is never raised.
    if (seconds <= 0) return finish();
    SetUIMaskActive(true);
    After(&Owner(), seconds, [this, finish] {
        SetUIMaskActive(false);
        finish();
    });
}

void HudTween::HideAllByTween(Callback<> finish) { Move(true, moveTime, std::move(finish)); }
void HudTween::ShowAllByTween(float gap) { Move(false, moveTime, {}, gap); }
void HudTween::HideAll(Callback<> finish) { Move(true, 0, std::move(finish)); }
void HudTween::ShowAll() { Move(false, 0, {}); }
void HudTween::HideForPlayer(bool hide) {
    // The flag is set before the move: when it is cleared, Move would otherwise still see the old
    // value and refuse to bring the edges back.
    isHiddenByPlayer = hide;
    Move(hide, 0, {});
}
void HudTween::SetAllActive(bool on) {
    for (Edge& edge : edges) SetShown(edge.group, on);
}

// ---- flights of currencies ----

static bool IsExperience(CurrencyID currency) {
    return currency == CurrencyID::MainLevelExp || currency == CurrencyID::OceanLevelExp ||
           currency == CurrencyID::HaskLevelExp;
}

// The order of crediting differs by currency. Those with a bar in the HUD hand the amount to the
// flight and are credited here only if they can't fly; tickets and capacities are credited first,
// so their flight is just for show. Of all the cases only weekly experience calls finish.
void HudTween::PlayCurrencyTween(CurrencyID currency, int amount, SceneObject& start, FliesFrom from,
                                 Callback<> finish) {
    using enum CurrencyID;
    HudCurrencyMono::Place place = Owner().PlaceOf(currency);
    switch (currency) {
        case Emblems:
        case Premium:
        case Energy:
        case Winnower:
            if (!place.end) return Currencies::Credit(currency, amount);
            return FlyTween::PlayCurrencyTween({.currencyID = currency,
                                                .addCount = amount,
                                                .startObj = start,
                                                .from = from,
                                                .endObj = place.end,
                                                .bar = place.bar});
        case MainLevelExp:
        case OceanLevelExp:
        case HaskLevelExp:
            // Experience needs both: the end to fly to and the bar that counts it up.
            if (!place.bar || !place.end) return ItemData::AddItem({currency, amount});
            return FlyTween::PlayMainExpTween(
                {.addCount = amount, .startObj = start, .from = from, .endObj = place.end, .bar = place.bar});
        // The bar of tickets shows only while they fly to it.
        case LotteryTick_Premium:
        case LotteryTick_Coin:
        case LotteryTick_Limit: {
            Currencies::Credit(currency, amount);
            // The tickets are already credited by now, so leaving here costs only the picture.
            if (Owner().IsHaskLand() || !place.end) return;
            // The end point lies somewhere below its bar, so the bar is looked up among the
            // parents. It is shown for the flight and hidden again by the callback at its end.
            Ref<Component> bar = place.end->GetInParents<Component_CurrencyBar>();
            SetShown(bar, true);
            return FlyTween::PlayObjTween(FlyTween::SetPrefabStr(currency), amount, start, *place.end, from,
                                          {bar.Get(), [bar] { SetShown(bar, false); }});
        }
        case LotteryScore_Premium:
        case LotteryScore_Limit:
            return Currencies::Credit(currency, amount);
        case BagCapcity:
            Currencies::Credit(currency, amount);
            if (SceneObject* bag = HudButton::Find("petBagBtn"))
                FlyTween::PlayObjTween("CurrencyPrefab/BagCapcity", amount, start, *bag, from);
            return;
        case FishBoxCapcity:
            Currencies::Credit(currency, amount);
            if (SceneObject* lagoon = HudButton::Find("seaContainerBtn"))
                FlyTween::PlayObjTween("CurrencyPrefab/FishBoxCapcity", amount, start, *lagoon, from);
            return;
        case WeeklyExp:  // flies within the panel of tasks
            return finish();
        default:
            return ItemData::AddItem({currency, amount});
    }
}

void HudTween::PlayCurrencyInGame(CurrencyID currency, int amount, Vec3 position, FliesFrom from) {
    using enum CurrencyID;
    // Other currencies keep an empty place, and so take the same way out as a missing bar: 5
    // points of MainLevelExp become a plain AddItem of 5.
    bool flies = currency == Winnower || currency == Premium || currency == Emblems || currency == Energy;
    HudCurrencyMono::Place place = flies ? Owner().PlaceOf(currency) : HudCurrencyMono::Place{};
    if (!place.end) return ItemData::AddItem({currency, amount});
    FlyTween::PlayCurrencyTween({.currencyID = currency,
                                 .addCount = amount,
                                 .startPos = position,
                                 .from = from,
                                 .endObj = place.end,
                                 .bar = place.bar});
}

void HudTween::PlayCurrecyUITween(CurrencyID currency, int amount, SceneObject& start, Payment payment,
                                  Component_CurrencyBar* bar) {
    using enum CurrencyID;
    // Experience ignores the given bar and goes to the HUD's place for it, because it needs a
    // level display and not a currency bar.
    HudCurrencyMono::Place place =
        bar && !IsExperience(currency) ? HudCurrencyMono::PlaceOf(bar) : Owner().PlaceOf(currency);
    switch (currency) {
        case LotteryTick_Premium:
        case LotteryTick_Coin:
            // Tickets fly only to a bar that the panel brings along. Without one they leave the
            // switch and are just credited if paid now.
            if (!bar) break;
            [[fallthrough]];
        case Emblems:
        case Premium:
        case Energy:
            // The flight adds to the real amount only for PaidNow. With PaidBefore it moves icons
            // and nothing is credited, here or below.
            if (place.end)
                return FlyTween::PlayCurrencyTween({.currencyID = currency,
                                                    .addCount = amount,
                                                    .startObj = start,
                                                    .endObj = place.end,
                                                    .bar = place.bar,
                                                    .realAddCurrency = payment == PaidNow});
            break;
        case MainLevelExp:
        case OceanLevelExp:
        case HaskLevelExp:
            if (place.bar && place.end)
                FlyTween::PlayMainExpTween({.addCount = amount,
                                            .startObj = start,
                                            .endObj = place.end,
                                            .bar = place.bar,
                                            .realAddCurrency = false});
            return;
        default:
            break;
    }
    // What can't fly is credited all the same.
    if (payment == PaidNow) ItemData::AddItem({currency, amount});
}

void HudTween::SetCurrencyTween(CurrencyID currency, bool follows) {
    // Flights of this currency are stopped before its number is held, and also when no bar is
    // found.
    if (!follows) FlyTween::StopCurrencyTween(currency);
    Ref<FlightTarget> bar = Owner().PlaceOf(currency).bar;
    if (!bar) return;
    if (follows)
        bar->CountUp(1);
    else
        bar->HoldNumber();
}

void HudTween::PlayMainLandEnergyTween(int amount, Vec3 start, SceneObject& end, FliesFrom from, Callback<> finish) {
    // Credited to the home level by name, not to the current one, and before the flight, so the
    // amount doesn't depend on the icons arriving.
    Currencies::CreditEnergy(ConstUtils::Level_Home, amount);
    FlyTween::PlayObjTween("CurrencyPrefab/Energy", amount, start, end, from, std::move(finish));
}

// Gives null both when the button isn't found and when it carries no such icon; the callers then
// skip the flight.
static BattlePassIconBase* IconOf(const std::string& name) {
    SceneObject* button = HudButton::Find(name);
    return button ? button->Get<BattlePassIconBase>() : nullptr;
}
void HudTween::PlayLimitedEventTween(int count, SceneObject& start, FliesFrom from) {
    if (BattlePassIconBase* icon = IconOf("LimitedEventIcon"))
        FlyTween::PlayLimiteEventTween(*icon, count, start, icon->eventTypeIcon->Object(), from);
}
void HudTween::PlayBattlePassTween(const std::string& button, const std::string& prefab, int count, SceneObject& start,
                                   FliesFrom from) {
    if (BattlePassIconBase* icon = IconOf(button))
        FlyTween::PlayBattlePassTween(*icon, prefab, count, start, icon->eventTypeIcon->Object(), from);
}

void HudTween::PlaySeaFoodTween(const std::string& name, int count, Vec3 start, FliesFrom from) {
    if (SceneObject* end = HudButton::Find("petFoodItem"))
        FlyTween::PlayIngredientTween(name, count, start, *end, from);
}
void HudTween::PlayIngredientTween(const std::string& name, int count, Vec3 start, FliesFrom from) {
    if (SceneObject* end = HudButton::Find("foodOrderObj"))
        FlyTween::PlayIngredientTween(name, count, start, *end, from);
}
