/*
 * Chooses what the player is told about the live event, and shows it. About and PopupFor merely
 * choose, from the values they are given; EventButtonClicked, EventStatusChecker and
 * CheckEventPopups gather those values or act on the choice. The current event is read from
 * TvEventManager at each call and may be null. Answers to the button and the end of a visit are
 * stacked, while popups that fall due wait in the queue.
 */
#include "features/activities/LiveEventControls.h"

#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

static constexpr const char *offline = "Script/Event_Offline_Popup_Desc", *over = "Script/Event_Event_Over_Popup_Desc";

// The same callback is set in both places, so whichever the dialog calls, closed follows. The
// button's texts pass none.
static void Say(const TvEventDefinition& event, std::string_view text, Callback<> closed = {}) {
    auto dialog = ModalGeneric1ButtonDefinition::Simple1Button(
        ScriptLocalization::Format("Script/Event_Title", event.EventName), ScriptLocalization::Get(std::string(text)));
    dialog->SetCallbacks(closed, closed);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
static void Open(std::string_view dialog, PopupAdditionMode mode) {
    PopupManager::Show(ModalDialogDefinition::Create(std::string(dialog))->SetExternalTapClose(false), mode);
}
static bool IsTimeTrusted() { return !TvServices::GetTimerService()->IsRemoteTimeDirty(); }

// Distrust of the clock goes before the state: an event that is finished still gets the offline
// text while the time is in doubt.
LiveEventControls::Answer LiveEventControls::About(const TvEventDefinition* event, bool isTimeTrusted) {
    if (!event) return {};
    if (!isTimeTrusted) return {"", offline};
    switch (event->state) {
        case EventState::Countdown:
            return {"ModalEventEntry", ""};
        case EventState::Live:
            return {"ModalDialog_LiveEvent", ""};
        case EventState::Finished:
            break;
    }
    // Only a finished event gets here.
    return {"", over};
}

void LiveEventControls::EventButtonClicked() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    Answer answer = About(event, IsTimeTrusted());
    if (!answer.dialog.empty()) Open(answer.dialog, PopupAdditionMode::STACK);
    // Without an event both parts of the answer are empty, so event isn't dereferenced when it is
    // null.
    if (!answer.text.empty()) Say(*event, answer.text);
}

bool LiveEventControls::IsShopUnlocked() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    // Counts all healed land and wants more than the threshold: with 50 the shop is closed at 50
    // cells and open at 51.
    return event && Board::Instance()->GetHealedCellCount() > event->ShopUnlockThreshold;
}
bool LiveEventControls::ShouldEventNotificationShow() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    // Counts from the land that was healed at the start and is content with the threshold itself:
    // 30 cells at first and a threshold of 20 show the offer from 50 on.
    return event && event->hasTimedOffer &&
           Board::Instance()->GetHealedCellCount() >=
               Board::Instance()->GetInitialHealedCellCount() + event->OfferNotificationThreshold;
}

void LiveEventControls::EventStatusChecker() {
    const TvEventDefinition* event = TvEventManager::eventDefinition;
    const Level* level = Game::CurrentLevel();
    if (!event || !level || !level->Data().IsEventLevel()) return;
    auto leave = [] { Game::Instance()->Request_LoadWorldMap(); };
    // The end of the event is looked at before the clock, the other way round than in About. Doubt
    // about the time ends the visit only in levels of resource collection; in either case the map
    // loads through the dialog's callback.
    if (event->state == EventState::Finished)
        Say(*event, over, leave);
    else if (level->Data().IsEventLevel_Type1_ResourceCollection() && !IsTimeTrusted())
        Say(*event, offline, leave);
}

// The order is the precedence: if upsell and teaser are both due, the upsell is shown and the
// teaser is left out of this call.
std::string_view LiveEventControls::PopupFor(const Due& due) {
    return due.upsell         ? "ModalDialog_LiveEvent_Upsell"
           : due.doubledItems ? "ModalDialog_LiveEvent_DoubleItems"
           : due.teaser       ? "ModalEventEntry"
           : due.promotion    ? "ModalDialog_LiveEvent"
                              : "";
}
void LiveEventControls::CheckEventPopups(const Due& due) {
    std::string_view dialog = PopupFor(due);
    if (!dialog.empty()) Open(dialog, PopupAdditionMode::ENQUEUE);
}
