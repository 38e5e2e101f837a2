/*
 * Pays out what an object is worth and sends it off to the HUD. The two component methods book
 * points and premium currency from the object's strength. The tap handlers below join CustomCalls
 * by name during static initialisation and run later, at a tap. Points and energy are booked at
 * the tap itself, before the flight is asked for, while a ticket is handed to a currency tween if
 * there is a HUD.
 */
#include "game/objects/parts/ValueObjects.h"

#include "game/board/Level.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyDisplay.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(Component_PointsObject, Event_PointsHitUI)
DESCRIBE(Component_PremiumCurrency, Event_PremiumCurrencyHitUI)

void Component_PointsObject::Event_PointsHitUI() {
    // Without a current level the points are dropped.
    if (Level* level = DrawnObject::CurrentLevel()) level->UpdatePointsCount(int(Get<DrawnObject>()->Strength()), true);
}

void Component_PremiumCurrency::Event_PremiumCurrencyHitUI() {
    Currencies::Credit(CurrencyID::Premium, int(Get<DrawnObject>()->Strength()), EnumEconEarnType::COLLECT);
}

// ---- taps ----

static void FlyTo(DrawnObject& object, CurrencyID bar) {
    object.Deselect();
    Ref<Hud> hud = Hud::Instance();
    // The flight is asked for even without a HUD, then with a null target.
    object.TryFlyToUIAtScreenLocation(hud ? hud->PlaceOf(bar).end.Get() : nullptr, {});
}

// The values themselves are of no interest: the array is there so that its initialisers run and
// the handlers are known before the first tap.
static const bool joined[]{
    CustomCalls::AddTap("CustomCall_PointsTapped",
                        [](Component_OnTapBehavior& tap) {
                            DrawnObject& object = tap.Owner();
                            if (auto* points = tap.Get<Component_PointsObject>()) points->Event_PointsHitUI();
                            FlyTo(object, CurrencyID::NONE);
                            // The format drops needless zeros, so a strength of 25 reads "+25" and
                            // not "+25.000000".
                            FloatingText::CreateBonusPointsText(fmt::format("+{:g}", object.Strength()),
                                                                int(object.Strength()),
                                                                FloatingTextManager::Instance()->PointsAmountPrefabs[0],
                                                                object.DrawnObjectPosition(), FloatingText::AtOnce);
                        }),
    CustomCalls::AddTap("CustomCall_EnergyTapped",
                        [](Component_OnTapBehavior& tap) {
                            DrawnObject& object = tap.Owner();
                            if (auto* energy = tap.Get<Component_Energy>()) energy->Event_EnergyHitUI();
                            FlyTo(object, CurrencyID::Energy);
                            FloatingText::CreateCurrencyFloatingText(
                                fmt::format("+{:g}", object.Strength()), CurrencyID::Energy,
                                object.DrawnObjectPosition(), object.Definition->ItemLevel, FloatingText::AtOnce);
                        }),
    // The worker is one of those that the player has already.
    CustomCalls::AddTap("CustomCall_WorkerTapped",
                        [](Component_OnTapBehavior& tap) { FlyTo(tap.Owner(), CurrencyID::Worker); }),
    CustomCalls::AddTap(
        "CustomCall_TapTicket",
        [](Component_OnTapBehavior& tap) {
            DrawnObject& object = tap.Owner();
            // Anything without the coin category counts as a premium ticket.
            CurrencyID ticket = object.HasCategory(CategoryID::HomeCoinTicket) ? CurrencyID::LotteryTick_Coin
                                                                               : CurrencyID::LotteryTick_Premium;
            // With no HUD to fly to, the amount is credited directly, so the ticket isn't lost.
            // Both ways still read the object, which is why it is destroyed last.
            if (Hud* hud = Hud::Instance())
                hud->PlayCurrencyTween(ticket, int(object.Strength()), object.Object(), FliesFrom::Board);
            else
                Currencies::Credit(ticket, int(object.Strength()));
            object.DestroyDrawnObject();
        }),
};
