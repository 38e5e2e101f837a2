/*
 * Brings three kinds of offers that run out: one from the alarm clock, a bundle of baby dragons
 * and one for the live event. The first and the last describe themselves in a TimedOfferDefinition
 * and hand it to PopupManager; TimedOfferPop reads texts, rewards and time from it and buys its
 * pack. The dragon bundle has a dialog of its own and hangs on a HUD button, whose visibility
 * check also starts and ends the bundle's timer. What must outlast a session, such as the bundle's
 * status and whether an offer was shown, is kept in the persistency service.
 */
#include "features/shops/packs/TimedOffers.h"

#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "features/activities/live/TvEventManager.h"
#include "features/shops/bundles/Component_AlarmBonus.h"
#include "features/shops/bundles/Modal_TimedBundle.h"
#include "features/shops/bundles/TvAlarmClockManager.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/LevelData.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/Timer.h"
#include "game/core/time/TimerService.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(TimedOfferPop, title, body, price, discount, rewards, time, meter)

// ---- the dialog ----

void TimedOfferPop::Fill() {
    const auto& told = Told<TimedOfferDefinition>();
    title->SetText(told.title);
    body->SetText(told.body);
    price->SetText(told.price);
    discount->Object().SetActive(!told.discount.empty());
    discount->SetText(told.discount);
    rewards->Show(told.rewards, [](Parts cell, const Reward& reward) { cell.whole.Get<ItemCell>()->Show(reward); });
    // Without a whole length there is no share to show, so the meter is hidden and the time stands
    // alone.
    meter->Object().SetActive(told.seconds > 0);
    // One function serves both displays: it returns the seconds left and moves the meter on the
    // way. With 900 of 3600 seconds left the meter stands at 0.25. It holds copies of what it
    // needs and doesn't reach back into the definition.
    time->Count(
        [bar = meter, left = told.secondsLeft, whole = told.seconds] {
            if (whole > 0) bar->SetValue(float(left() / whole));
            return left();
        },
        {this, [this] { OnClickClose(); }});
}

void TimedOfferPop::OnClickSure() {
    // Read before Close, so nothing is asked of the definition once the dialog has gone. If Close
    // refuses, nothing is bought; without a pack the button just closes.
    const PremiumCurrencyPackDefinition* pack = Told<TimedOfferDefinition>().pack;
    if (Close() && pack) Billing::TryMakePurchase(*pack);
}

// ---- the alarm clock ----

static std::string WithBonus(const char* term, int percent) {
    return Text::Replace(ScriptLocalization::Get(term), "{SLEEPBONUS}", std::to_string(percent));
}

std::shared_ptr<TimedOfferDefinition> Modal_TimedBonus::Describe(const TvAlarmClock& clock, float seconds) {
    auto offer = std::make_shared<TimedOfferDefinition>();
    // A name without a level text would end in a blank, which Trim takes away.
    if (const MatchObjectDefinition* bonus = MatchObjectDefinition::Find(clock.prefabName))
        offer->title = std::string(Text::Trim(bonus->Name() + " " + bonus->GetVisibleLevelText()));
    // The offer adds this clock's share to the total: 10 on top of 20 promises 30. The success
    // text shows the total alone, so the clock must have been added to it by then for both to name
    // the same number.
    offer->body = WithBonus("Dialogs/TimedBonus_Alarm_Offer_Body",
                            clock.sleepReduction + TvAlarmClockManager::totalSleepReduction);
    if (clock.discount > 0) offer->discount = fmt::format("-{}%", clock.discount);
    offer->rewards.emplace_back(clock.prefabName);
    offer->pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(clock.iapId);
    // Without a pack the price stays as it was made, and the dialog's button has nothing to buy.
    if (offer->pack) offer->price = offer->pack->LocalizedCost();
    // The end is fixed once as a point in time, and each call measures the distance to it.
    // `seconds` is what is left now, while clock.timeout is the whole length for the meter: opened
    // with 600 of 3600 seconds left, it starts at a sixth.
    offer->secondsLeft = [end = TvDate::Now().AddSeconds(seconds).ToFileTime()] { return TvDate::SecondsTo(end); };
    offer->seconds = clock.timeout;
    return offer;
}
void Modal_TimedBonus::Show(const TvAlarmClock& clock, float seconds) {
    PopupManager::Show(Describe(clock, seconds), PopupAdditionMode::STACK);
}

void Modal_TimedBonus::Event_PurchaseSuccess(const TvAlarmClock& clock) {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::About(
            MatchObjectDefinition::Find(clock.prefabName), ScriptLocalization::Get("Script/SuccessExclamation"),
            WithBonus("Dialogs/TimedBonus_Alarm_Success_Body", TvAlarmClockManager::totalSleepReduction),
            ScriptLocalization::Get("Script/Button_Awesome")),
        PopupAdditionMode::STACK);
    AudioManager::Instance()->PlayByClipName("SFX_PremiumPurchased", 1);
}

// ---- baby dragons ----

static const char* const wasPresented = "did_present_baby_dragon_bundle_2";

// More than a question: the call that finds no timer yet starts it and opens the dialog, and the
// one that finds it expired closes the offer for good. It needs the presented flag, a dragon power
// of at least 13, a status that is ACTIVE or not yet stored, and no earlier purchase.
bool Component_Ui_ManualTimedOffer::CheckForActiveBundles() {
    IPersistencyService* kept = TvServices::GetDB();
    if (!kept || !kept->GetBool(wasPresented, false) ||
        kept->GetInt(bundle, int(BundleStatus::ACTIVE)) != int(BundleStatus::ACTIVE) ||
        DrawnObject::TotalDragonPower < 13 || ShopSaveManager::HasPurchasedTimedBundleChest(bundle))
        return false;
    IBundleService& bundles = *IBundleService::Instance();
    const BundleData* data = bundles.GetBundle(bundle);
    if (!data) return false;
    const TimerData* timer = TvServices::GetTimerService()->GetTimer(bundle);
    if (!timer) {
        const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(bundle);
        // Nothing is stored or started yet, so a later call tries again once the pack has been
        // updated.
        if (!pack || !pack->updatedWithRemote) return false;
        kept->SetInt(bundle, int(BundleStatus::ACTIVE), false);
        bundles.StartBundleTimer(bundle, false);
        Modal_TimedBundle::Show(*data);
    } else if (timer->Status == EnumTimerStatus::EXPIRED) {
        // This status makes later calls stop at the first test. Without it, a timer that is gone
        // after StopBundleTimer would look like one never started, and the offer would begin anew.
        kept->SetInt(bundle, int(BundleStatus::EXPIRED), false);
        bundles.StopBundleTimer(bundle);
        return false;
    }
    return true;
}

bool Component_Ui_ManualTimedOffer::IsTimedBundleAvailable(const std::string& bundleID,
                                                           const std::string& unlockLevel) {
    // A level without data counts as not completed, so its bundle stays unavailable.
    const auto& level = LevelDataManager::LevelData[unlockLevel];
    return level && level->EverCompleted() && !ShopSaveManager::HasPurchasedTimedBundleChest(bundleID);
}

static const bool joined[]{
    HudButton::Shows("manualTimedOffer", Component_Ui_ManualTimedOffer::CheckForActiveBundles),
    HudButton::Badge(
        "manualTimedOffer",
        [] {
            // The badge is empty while no timer runs.
            const TimerData* timer = TvServices::GetTimerService()->GetTimer(Component_Ui_ManualTimedOffer::bundle);
            return timer ? TvEventDefinition::FormatTimeSpanWithUnits(TimeSpan::FromSeconds(timer->RemainingTime)) : "";
        }),
    HudButton::Taps("manualTimedOffer",
                    [] {
                        // Looked up at each tap, since the service may have no data for the
                        // bundle; the tap then does nothing.
                        const auto* data = IBundleService::Instance()->GetBundle(Component_Ui_ManualTimedOffer::bundle);
                        if (data) Modal_TimedBundle::Show(*data);
                    }),
};

// ---- the live event ----

// One for all events.
static const char* const offerShown = "Offer shown for: [TvEventDefinition]EventName";

bool Component_Ui_ModalEventTimedOffer::OfferShown() { return TvServices::GetDB()->GetBool(offerShown, false); }

// The current offer is asked for only while there is an event. A missing pack doesn't keep the
// dialog away, it just leaves the price empty.
void Component_Ui_ModalEventTimedOffer::Open() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    const TvTimedEventOffer* offer = event ? TvTimedEventOfferManager::GetCurrentOffer() : nullptr;
    const auto* pack = PremiumCurrencyPackDefinition::GetTimedEventOffer();
    if (offer) Show(*event, *offer, pack ? pack->LocalizedCost() : "");
}

void Component_Ui_ModalEventTimedOffer::Show(const TvEventDefinition& event, const TvTimedEventOffer& offer,
                                             const std::string& price) {
    // Written the first time only; later showings find the flag set and spare the store.
    if (!OfferShown()) TvServices::GetDB()->SetBool(offerShown, true, true);
    // The title and the first reward come from the dragon, so there is no dialog without one.
    if (!offer.DragonDefinition) return;
    auto told = std::make_shared<TimedOfferDefinition>();
    told->title = offer.DragonDefinition->Name();
    // The resource is optional: without it the body is empty, and the rewards are the dragon and
    // the emblems, two instead of three.
    told->body = offer.ResourceDefinition ? offer.ResourceDefinition->ChainName() : "";
    told->price = price;
    told->discount = Text::Format(ScriptLocalization::Script::Discount_Off(), "45%");
    told->rewards.emplace_back(offer.DragonDefinition->PrefabName);
    if (offer.ResourceDefinition)
        told->rewards.emplace_back(offer.ResourceDefinition->PrefabName, offer.ResourceAmount);
    told->rewards.emplace_back(CurrencyID::Emblems, offer.GoldAmount);
    // Asks the manager anew each time instead of keeping `event`, which may end or be replaced
    // while the dialog is open. No event, or one that isn't live, counts as 0 seconds left.
    told->secondsLeft = [] {
        const TvEventDefinition* now = TvEventManager::eventDefinition;
        return now && now->GetEventState() == EventState::Live ? now->GetTimeUntilEventEnds().TotalSeconds() : 0;
    };
    told->pack = PremiumCurrencyPackDefinition::GetTimedEventOffer();
    PopupManager::Show(told, PopupAdditionMode::STACK);
}
