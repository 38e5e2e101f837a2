/*
 * Decides what the player is told about the current live event. The HUD icon and the button on the
 * world map share the same static functions for visibility, text and taps, and these read the
 * event from TvEventManager anew at each call. Apart from that, a turn each second first handles a
 * player who stands in an event's level and then offers at most one dialog that is due. About
 * holds the choice for a tap and touches no global state, so it can be checked by itself.
 */
#include "features/activities/live/LiveEventControls.h"

#include "engine/host/Clock.h"
#include "engine/ui/Label.h"
#include "features/activities/live/LiveEventPops.h"
#include "features/shops/packs/TimedOffers.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/BattlePassIconBase.h"
#include "game/ui/hud/HudButton.h"

DESCRIBE(EventButton, Button, Label, OnClick)

static constexpr const char *offline = "Script/Event_Offline_Popup_Desc", *over = "Script/Event_Event_Over_Popup_Desc";

static void Say(const TvEventDefinition& event, std::string_view text, Callback<> closed = {}) {
    auto dialog = ModalGeneric1ButtonDefinition::Simple1Button(
        ScriptLocalization::Format("Script/Event_Title", event.EventName), ScriptLocalization::Get(std::string(text)));
    // Both callbacks are the same, so closed runs whichever way the dialog is left.
    dialog->SetCallbacks(closed, closed);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
static void Open(std::string_view dialog, PopupAdditionMode mode) {
    // Noted only for the dialog of the running event, not for its announcement.
    if (dialog == "ModalDialog_LiveEvent") Game::TriggeredEventEntryPopup = true;
    PopupManager::Show(ModalDialogDefinition::Create(std::string(dialog))->SetExternalTapClose(false), mode);
}

LiveEventControls::Answer LiveEventControls::About(const TvEventDefinition* event, bool isTimeTrusted) {
    if (!event) return {};
    // Comes before the state, so with an untrusted clock even a finished event gives the offline
    // text.
    if (!isTimeTrusted) return {"", offline};
    switch (event->GetEventState()) {
        case EventState::Countdown:
            return {"ModalEventEntry", ""};
        case EventState::Live:
            return {"ModalDialog_LiveEvent", ""};
        case EventState::Finished:
            break;
    }
    return {"", over};
}

// ---- the button ----

bool LiveEventControls::ShowsButton() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    return event && TvEventManager::eventFetchStatus == EventFetchStatus::Success &&
           event->GetEventState() != EventState::Finished && TvEventManager::CanSeeEventPopup();
}
// Counts to the end while the event is live and to the start otherwise. Without an event or a
// trusted clock there is no time to show, so the offline text stands in.
std::string LiveEventControls::ButtonText() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    if (!event || !TvEventManager::IsTimeTrusted())
        return ScriptLocalization::Get("Script/Event_Camp_Side_Button_Offline");
    const bool isLive = event->GetEventState() == EventState::Live;
    return ScriptLocalization::Format(
        isLive ? "Script/Event_Camp_Side_Button_During" : "Script/Event_Camp_Side_Button_Before",
        TvEventDefinition::FormatTimeSpanWithUnits(isLive ? event->GetTimeUntilEventEnds()
                                                          : event->GetTimeUntilEventStarts()));
}

void EventButton::EachFrame() {
    refresh.Update(Clock::FrameTime());
    // Works only when the timer runs out, not in each frame, and the text is made only while the
    // button is visible.
    if (!refresh.Done()) return;
    refresh.Reset();
    Button->SetActive(LiveEventControls::ShowsButton());
    if (Button->IsActive()) Label->SetText(LiveEventControls::ButtonText());
}

void LiveEventControls::EventButtonClicked() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    Answer answer = About(event, TvEventManager::IsTimeTrusted());
    if (!answer.dialog.empty()) Open(answer.dialog, PopupAdditionMode::STACK);
    // Reading event is fine here, because About leaves the text empty when there is none.
    if (!answer.text.empty()) Say(*event, answer.text);
}

bool LiveEventControls::IsShopUnlocked() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    // Counts all healed cells, also those healed from the start, and needs more than the
    // threshold: with 15 it opens at 16.
    return event && Board::Instance()->GetHealedCellCount() > event->ShopUnlockThreshold;
}
bool LiveEventControls::ShouldEventNotificationShow() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    // Counted from the land healed at the start, and reaching the threshold is enough: 20 healed
    // at first and a threshold of 15 give 35.
    return event && event->hasTimedOffer &&
           Board::Instance()->GetHealedCellCount() >=
               Board::Instance()->GetInitialHealedCellCount() + event->OfferNotificationThreshold;
}

// ---- each second ----

void LiveEventControls::EventStatusChecker() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    const Level* level = Game::CurrentLevel();
    if (!event || !level || !level->Data().IsEventLevel()) return;
    if (TvEventManager::IsPlayerInEventLevelAndEventIsPlayable(level->ID)) {
        // Done before the test for open dialogs, so the start is recorded even while one is
        // showing.
        if (SaveData_Event* record = TvEventManager::GetEventSaveData(*event)) record->m_hasUserStartedEvent = true;
        if (!Component_Ui_ModalEventTimedOffer::OfferShown() && ShouldEventNotificationShow())
            Component_Ui_ModalEventTimedOffer::Open();
    }
    // Keeps a further message from being stacked each second while one is open.
    if (PopupManager::IsPopShowing()) return;
    auto leave = [] { Game::Instance()->Request_LoadWorldMap(); };
    // The end goes before the missing clock. Either message leads to the world map once it is
    // closed; the offline one appears only in levels of the resource collection type.
    if (event->GetEventState() == EventState::Finished)
        Say(*event, over, leave);
    else if (level->Data().IsEventLevel_Type1_ResourceCollection() && !TvEventManager::IsTimeTrusted())
        Say(*event, offline, leave);
}

void LiveEventControls::CheckEventPopups() {
    using Offer = EventRewardPopupDefinition;
    // One that waits until a panel or a guide has closed isn't asked for again.
    constexpr const char* all[]{"ModalDialog_LiveEvent_Upsell", "ModalDialog_LiveEvent_DoubleItems", "ModalEventEntry",
                                "ModalDialog_LiveEvent"};
    if (PopupManager::IsPopShowing() ||
        std::ranges::any_of(all, [](auto* each) { return PopupManager::GetModal(each) != nullptr; }))
        return;
    // The order is the priority: offers of an ended event, then the teaser, then the promo. One is
    // shown per call, and the rest wait for a later second.
    if (const SaveData_Event* ended = TvEventManager::ShouldShowUpSellPopup())
        Offer::Show(Offer::Type::UPSELL, *ended);
    else if ((ended = TvEventManager::ShouldShowEventDoublePopup()))
        Offer::Show(Offer::Type::DOUBLE_REWARD, *ended);
    else if (TvEventManager::ShouldShowEventTeaser())
        Open("ModalEventEntry", PopupAdditionMode::ENQUEUE);
    else if (TvEventManager::ShouldShowEventPromo())
        Open("ModalDialog_LiveEvent", PopupAdditionMode::ENQUEUE);
}

static const bool joined[]{
    Moments::EachSecond.Join(SecondTurn::Events, "live events",
                             [] {
                                 // The checker comes first, so that a message it opens holds back
                                 // the dialogs of CheckEventPopups in the same second.
                                 LiveEventControls::EventStatusChecker();
                                 LiveEventControls::CheckEventPopups();
                             }),
    HudButton::Shows("LiveEventIcon", LiveEventControls::ShowsButton),
    HudButton::Badge("LiveEventIcon", LiveEventControls::ButtonText),
    HudButton::Taps("LiveEventIcon", LiveEventControls::EventButtonClicked),
    BattlePassIconBase::Counts(
        "LiveEventIcon",
        [] {
            const TvEventDefinition* event = TvEventManager::eventDefinition;
            // No event, or no tier to work on, gives an empty Exp instead of progress.
            const auto at = event ? TvEventProgress::Of(event->rewardTiers, TvEventManager::GetCurrentEventCurrency())
                                  : std::optional<TvEventProgress>();
            return at ? BattlePassIconBase::Exp{at->progressInCurrentTier, at->pointsInCurrentTier}
                      : BattlePassIconBase::Exp{};
        }),
};
