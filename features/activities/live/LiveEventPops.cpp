/*
 * Fills the dialogs of a live event and carries out its two offers for gems. The announcement and
 * the event's own dialog read the running event from TvEventManager, while the offers work on the
 * saved record of an event, reached through their definition. The upsell sells the rest of the
 * current tier and hands out its prize at once. The double offer can be spun again and again: each
 * spin replaces the list of prizes kept in the definition, which outlives a single showing of the
 * dialog, and collecting then tells them.
 */
#include "features/activities/live/LiveEventPops.h"

#include "engine/ui/Grid.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/framework/KsConsts.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(Component_Ui_EventBar, bar, discs)
DESCRIBE(Modal_EventEntry)
DESCRIBE(Component_Ui_ModalLiveEvent)
DESCRIBE(EventOfferPop)
DESCRIBE(Component_Ui_ModalLiveEvent_Upsell)
DESCRIBE(Component_Ui_ModalLiveEvent_DoubleItems, OnCollectClicked)

using ScriptLocalization::Format;
static std::string TextOf(const char* term) { return ScriptLocalization::Get(term); }

static std::string NameOf(const std::string& thing) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(thing);
    // An unknown thing has an empty name, so texts can still be formatted.
    return kind ? kind->Name() : "";
}

// ---- the bar of prizes ----

void Component_Ui_EventBar::Show(const TvEventLadder& tiers, int points) {
    const float width = float(Get<Widget>()->Width()), count = float(tiers.size());
    const int reached = TvEventProgress::TiersReached(tiers, points);
    int tier = 0;
    discs->Show(tiers, [&](Parts disc, const TvEventRewardTier& each) {
        disc.Get<ItemCell>("Cell").Show(Reward(each.rewardId), tier < reached);
        disc.Shown("Cell/Chosen", tier == reached);
        // The prize is captured by value, since the ladder may be a local of the caller, as in the
        // upsell's Fill.
        disc.OnClick("Cell", [this, prize = each.rewardId] { Chosen(prize); });
        // The counter goes up here, so the lines above must come first: they still need the index
        // of this disc. Each disc sits at the end of its stretch: four tiers on a width of 400
        // give -100, 0, 100 and 200.
        disc.whole.SetLocalPosition({width * (float(++tier) / count - 0.5f), 0, 0});
    });
    const auto now = TvEventProgress::Of(tiers, points);
    // Each tier takes an equal stretch, however many points it needs. Two of four reached and half
    // of the third give 2.5 / 4 = 0.625.
    bar->SetValue(!now                           ? 0
                  : reached == int(tiers.size()) ? 1
                                                 : (float(reached) + now->relativeProgressInCurrentTier()) / count);
    bar->Object().Find("Text")->Get<Label>()->SetText(
        now ? fmt::format("{}/{}", now->progressInCurrentTier, now->pointsInCurrentTier) : "");
}

// ---- the event ----

void Modal_EventEntry::Fill() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    if (!event) return;
    Parts parts(Object());
    const bool isComing = event->GetEventState() == EventState::Countdown;
    parts.Text("Title", Format("Script/Event_Title", event->EventName));
    parts.Text("Body", Format("Script/ComingSoon", event->EventName) + "\n" +
                           Format("Script/Pre_Event_Popup_Requirements", event->DragonPowerThreshold));
    parts.Shown("Time", isComing);
    // Asks the manager anew instead of holding the pointer from above, and counts as 0 once no
    // event is there.
    parts.Get<CountdownLabel>("Time").Count([] {
        const TvEventDefinition* now = TvEventManager::eventDefinition;
        return now ? now->GetTimeUntilEventStarts().TotalSeconds() : 0;
    });
    parts.Text("Buttons/Sure", TextOf(isComing ? "Script/Button_Okay" : "Script/Level_Play"));
}

void Component_Ui_ModalLiveEvent::ShowPrizes(const TvEventLadder& tiers, int points) {
    auto& bar = *Object().Find("Tiers")->Get<Component_Ui_EventBar>();
    bar.Show(tiers, points);
    bar.Chosen.Add(this, [this](const std::string& prize) { SetSelectedRewardText(prize); });
}
void Component_Ui_ModalLiveEvent::SetSelectedRewardText(const std::string& prize) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(prize);
    if (kind) Parts(Object()).Text("Prize", kind->InfoPanelHeadlineText());
}

// Chooses both the button's label and what a tap does, so the two follow the same rule: events are
// unlocked and the player isn't already in the event's level.
static bool LeadsThere() {
    const Level* here = Game::CurrentLevel();
    return TvEventManager::AreEventsUnlockedForPlayer() &&
           !(here && here->ID == TvEventManager::eventDefinition->LevelId);
}
void Component_Ui_ModalLiveEvent::Fill() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    if (!event) return;
    Parts parts(Object());
    parts.Text("Title", Format("Script/Event_Title", event->EventName));
    parts.Text("Body", !TvEventManager::AreEventsUnlockedForPlayer()
                           ? Format("Script/Event_Popup_Requirements_Not_Met", event->DragonPowerThreshold)
                           : TextOf(Level::IsHomeLevel(event->LevelId) ? "Script/Event_HowTo_Merge5"
                                                                       : "Script/Event_HowTo_Grind"));
    parts.Get<CountdownLabel>("Time").Count([] {
        const TvEventDefinition* now = TvEventManager::eventDefinition;
        return now ? now->GetTimeUntilEventEnds().TotalSeconds() : 0;
    });
    parts.Text("Buttons/Sure", TextOf(LeadsThere() ? "Script/Level_Play" : "Script/Button_Okay"));
    ShowPrizes(event->rewardTiers, TvEventManager::GetCurrentEventCurrency());
    // Until a disc is tapped, the text is about the prize the player is working towards.
    if (auto now = TvEventProgress::Of(event->rewardTiers, TvEventManager::GetCurrentEventCurrency()))
        SetSelectedRewardText(now->rewardId);
}
void Component_Ui_ModalLiveEvent::OnClickSure() {
    // Close comes first, so a dialog that refuses to close leads nowhere.
    if (Close() && LeadsThere()) TvEventManager::EnterEvent();
}

// ---- offers for gems ----

EventRewardPopupDefinition::EventRewardPopupDefinition(Type type, const SaveData_Event& event)
    : ModalDialogDefinition(type == Type::UPSELL ? "ModalDialog_LiveEvent_Upsell"
                                                 : "ModalDialog_LiveEvent_DoubleItems"),
      eventId(event.m_eventId) {}
void EventRewardPopupDefinition::Show(Type type, const SaveData_Event& event) {
    auto offer = std::make_shared<EventRewardPopupDefinition>(type, event);
    PopupManager::Show(offer->SetExternalTapClose(false), PopupAdditionMode::ENQUEUE);
}

static void TellPrize(const std::string& prize) {
    // Queued, so that several prizes are told one after the other.
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::About(MatchObjectDefinition::Find(prize), TextOf("Script/Event_Reward_Title"),
                                             Format("Script/Event_Reward_Description", 1, NameOf(prize))),
        PopupAdditionMode::ENQUEUE);
}

// Spin has already added the prizes as loot orbs at home. What remains is to fly them, if the
// player is in a home level, and to tell each. Without a spin the list is empty and nothing is
// told.
void EventRewardPopupDefinition::Collect() {
    const Level* here = Game::CurrentLevel();
    if (here && here->IsHomeLevel()) LootOrbManager::CreatFlyPanel(here->ID, prizes);
    for (const std::string& each : prizes) TellPrize(each);
}

// The offer makes room for the question, and comes back unless the player means it.
void EventOfferPop::OnClickClose() {
    // The shared pointer keeps the offer alive for the callback while the question lies on top. On
    // a yes the offer leaves the queue, and prizes already paid for are still collected.
    auto offer = std::static_pointer_cast<EventRewardPopupDefinition>(Offer().shared_from_this());
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(
                           Format("Script/Thanksgiving_End_of_Event_Title", offer->EventSave()->m_eventName),
                           TextOf("Script/Thanksgiving_End_of_Event_Offer2_Confirm_Exit"), TextOf("Script/Button_Okay"),
                           TextOf("Script/Button_Cancel"),
                           [offer] {
                               PopupManager::RemoveFromQueue(*offer);
                               offer->Collect();
                           }),
                       PopupAdditionMode::STACK);
}

int Component_Ui_ModalLiveEvent_Upsell::PriceOf(const SaveData_Event& event) {
    const auto now = TvEventProgress::Of(event.Tiers(), event.m_eventProgress);
    // 15 gems for 100 missing points, rounded up by the 99: 70 of 200 points leave 130, and (1950
    // + 99) / 100 gives 20. Without a tier to work on the price is 0.
    return now ? (15 * (now->pointsInCurrentTier - now->progressInCurrentTier) + 99) / 100 : 0;
}
void Component_Ui_ModalLiveEvent_Upsell::Fill() {
    SaveData_Event& event = *Offer().EventSave();
    // Set in the saved record as soon as the offer is shown, whether or not it is bought.
    event.m_hasUserSeenEventUpSellPopup = true;
    const TvEventLadder tiers = event.Tiers();
    Parts parts(Object());
    parts.Text("Title", Format("Script/Thanksgiving_End_of_Event_Title", event.m_eventName));
    parts.Text("Body", Format("Script/Thanksgiving_End_of_Event_Offer1",
                              NameOf(TvEventProgress::Of(tiers, event.m_eventProgress)->rewardId)));
    parts.Get<PriceTag>("Buttons/Price").Show({CurrencyID::Premium, PriceOf(event)});
    ShowPrizes(tiers, event.m_eventProgress);
}
void Component_Ui_ModalLiveEvent_Upsell::OnClickSure() {
    SaveData_Event& event = *Offer().EventSave();
    // Paying is the last condition, so a tap on a dialog that isn't open costs nothing.
    if (!IsOpen() || !PriceTag::Pay({CurrencyID::Premium, PriceOf(event)})) return;
    // Taken before the points are raised, because it names the tier that was bought.
    const TvEventProgress now = *TvEventProgress::Of(event.Tiers(), event.m_eventProgress);
    // One point more than was missing: 70 of 200 adds 131.
    event.m_eventProgress += now.pointsInCurrentTier - now.progressInCurrentTier + 1;
    TvEventManager::HandOut({now.rewardId});
    Close();
    TellPrize(now.rewardId);
    if (!Game::InAHomeArea()) Game::Instance()->Request_LoadHome(true);
}

int Component_Ui_ModalLiveEvent_DoubleItems::GetNextPurchaseCost(int spinCount) {
    constexpr auto& costs = KsConsts::EVENT_DOUBLE_SPIN_COSTS;
    // Past the end of the list the last price stays, so any number of spins has a cost.
    return costs[std::min(size_t(spinCount), costs.size() - 1)];
}
std::vector<std::string> Component_Ui_ModalLiveEvent_DoubleItems::Spin(const SaveData_Event& event,
                                                                       const std::vector<std::string>& before) {
    const std::string home = ConstUtils::Level_Home;
    // Prizes of the spin before are settled ahead of adding new ones; at the first spin the list
    // is empty.
    LootOrbManager::Settle(home, before);
    std::vector<std::string> prizes = event.m_rewardIds;
    // Only prizes of reached tiers take part. Random ones are then removed until three are left:
    // five reached lose two, while two reached are both kept at each spin.
    prizes.resize(size_t(TvEventProgress::TiersReached(event.Tiers(), event.m_eventProgress)));
    while (prizes.size() > 3) Globals::RemoveRandomElement(prizes);
    for (const std::string& each : prizes) LootOrbManager::AddLootorb(home, each);
    return prizes;
}

void Component_Ui_ModalLiveEvent_DoubleItems::Fill() {
    SaveData_Event& event = *Offer().EventSave();
    event.m_hasUserSeenDoubleOffer = true;
    TvEventLadder reached = event.Tiers();
    reached.resize(size_t(TvEventProgress::TiersReached(reached, event.m_eventProgress)));
    Parts parts(Object());
    parts.Text("Title", TextOf("Script/Thanksgiving_End_of_Event_Offer2_Title"));
    parts.Get<Rows>("Prizes").Show(reached, [](Parts cell, const TvEventRewardTier& each) {
        cell.whole.Get<ItemCell>()->Show(Reward(each.rewardId));
    });
    // Comes last, since it marks the cells that were just made.
    ShowDoubled();
}
void Component_Ui_ModalLiveEvent_DoubleItems::ShowDoubled() {
    const EventRewardPopupDefinition& offer = Offer();
    std::vector<std::string> left = offer.prizes;
    Parts parts(Object());
    Rows& cells = parts.Get<Rows>("Prizes");
    for (int i = 0; i < cells.Count(); ++i) {
        // Cell i stands for m_rewardIds[i], because Fill made the cells from the first tiers in
        // that order. A match is struck from the copy, so equal prizes are marked only as often as
        // they were won: with cells A, A, B and prizes A, B, the second A stays dark.
        auto doubled = std::ranges::find(left, offer.EventSave()->m_rewardIds[size_t(i)]);
        Parts(*cells[i]).Shown("Ready", doubled != left.end());
        if (doubled != left.end()) left.erase(doubled);
    }
    parts.Text("Body", TextOf(offer.spinCount ? "Events/Spin_Again" : "Events/Spin"));
    parts.Shown("Buttons/Collect", offer.spinCount > 0);
    parts.Get<PriceTag>("Buttons/Price").Show({CurrencyID::Premium, GetNextPurchaseCost(offer.spinCount)});
    // Needed after the line above, which may have shown or hidden a button of the row.
    parts.Get<RowLayout>("Buttons").RepositionLater();
}

void Component_Ui_ModalLiveEvent_DoubleItems::OnClickSure() {
    EventRewardPopupDefinition& offer = Offer();
    // The price follows the spins done so far, so it is read before spinCount goes up. A running
    // turn is ruled out first, before anything is paid.
    if (isSpinning || !IsOpen() || !PriceTag::Pay({CurrencyID::Premium, GetNextPurchaseCost(offer.spinCount)})) return;
    // The result is fixed and stored before the light starts to run; the animation has no part in
    // it.
    offer.prizes = Spin(*offer.EventSave(), offer.prizes);
    ++offer.spinCount;
    Run(Turn());
}
// A light runs over the prizes before it stays on some.
Routine Component_Ui_ModalLiveEvent_DoubleItems::Turn() {
    // Blocks further spins and collecting for the 14 steps of 0.1 seconds, about 1.4 seconds in
    // all.
    isSpinning = true;
    Rows& cells = *Object().Find("Prizes")->Get<Rows>();
    for (int step = 0; step < 14; ++step) {
        // Every third cell is lit, and the pattern moves one cell towards the front with each
        // step: cells 0 and 3, then 2 and 5, then 1 and 4.
        for (int i = 0; i < cells.Count(); ++i) Parts(*cells[i]).Shown("Ready", (i + step) % 3 == 0);
        co_await WaitSeconds(0.1);
    }
    isSpinning = false;
    // Replaces the running lights with the prizes really won and shows the price of the next spin.
    ShowDoubled();
}
void Component_Ui_ModalLiveEvent_DoubleItems::OnCollectClicked() {
    if (!isSpinning && Close()) Offer().Collect();
}
