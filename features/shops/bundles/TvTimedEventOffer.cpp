/*
 * Keeps at most one offer of the live event in memory and hands out its content when it is bought.
 * LoadTimedOffer copies the offer from the event definition, and the "event_offer" goods
 * registered at the end sell it while both an offer and an event exist. A purchase is recorded
 * under an id made from the event's level.
 */
#include "features/shops/bundles/TvTimedEventOffer.h"

#include "features/activities/live/TvEventManager.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/assets/AudioManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

void TvTimedEventOfferManager::LoadTimedOffer(const TvEventDefinition* event) {
    if (!event) return Log::Error("[TimedEventOffer] Tried to load timed offer with null event definition!");
    if (offer)
        Log::Warning("[TimedEventOffer] Loaded another timed offer after we already had one in memory: {}",
                     offer->EventCurrencySprite);
    if (event->DragonId.empty()) return;
    // Either lookup may find nothing, which is why the dragon is tested again before it is handed
    // out.
    offer = {event->EventResourceIconSpriteName,
             MatchObjectDefinition::Find(event->EventResourceId),
             event->EventCurrency,
             MatchObjectDefinition::Find(event->DragonId),
             event->SoftCurrency,
             event->SoftCurrencyRewards};
}

// Depends on the level alone, so two events with the same LevelId share one purchase record.
std::string TvTimedEventOfferManager::GetUniqueEventIdForTimedOffer(const TvEventDefinition& event) {
    return "event_timed_offer_" + event.LevelId;
}

// All of it lies in one orb on the home island, wherever the player is.
void TvTimedEventOfferManager::OnPurchaseEventOffer(const TvEventDefinition& event) {
    if (!offer) return;
    ShopSaveManager::EventTimedOfferPurchased(GetUniqueEventIdForTimedOffer(event));
    // The list starts with what the event currency is paid out as; soft currency rewards follow,
    // and the dragon comes last.
    std::vector<std::string> things = TvEventManager::RecieveEventCurrency(offer->ResourceAmount);
    things.insert(things.end(), offer->SoftCurrencyRewards.begin(), offer->SoftCurrencyRewards.end());
    if (offer->DragonDefinition) things.push_back(offer->DragonDefinition->PrefabName);
    TvEventManager::HandOut(things);
    AudioManager::Instance()->PlayByClipName("SFX_BuyFromShop", 1);
}
// The second function checks for the offer and the event; the first relies on that when it
// dereferences the event.
static const bool sold = PaidGoods::Join(
    "event_offer",
    [](const Order&) { TvTimedEventOfferManager::OnPurchaseEventOffer(*TvEventManager::eventDefinition); },
    [](const std::string&) { return TvTimedEventOfferManager::GetCurrentOffer() && TvEventManager::eventDefinition; });
