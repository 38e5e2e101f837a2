/*
 * Keeps the player's score in live events and decides when an event may be played, scored or
 * announced. An action in the event's level becomes points, the points move the record along the
 * ladder, and the prizes passed on the way become orbs on the home island. Everything about the
 * running event starts from eventDefinition, which may be null, while the offers after the end
 * need only the saved records. The registrations at the bottom connect all this to saving,
 * loading, level changes and actions.
 */
#include "features/activities/live/TvEventManager.h"

#include "engine/host/Clock.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/records/Shares.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/flights/FlyTween.h"

bool TvEventManager::IsTimeTrusted() { return !TvServices::GetTimerService()->IsRemoteTimeDirty(); }

// ---- asking the publisher ----

void TvEventManager::FetchNewEventIfDue() {
    // A definition counts only while its fetch has succeeded or is still running; after an error
    // the next call asks again. When hasEvent is true the definition isn't null, which the
    // condition below relies on.
    const bool hasEvent = eventDefinition && (eventFetchStatus == EventFetchStatus::Success ||
                                              eventFetchStatus == EventFetchStatus::InProgress);
    if (!hasEvent || eventDefinition->GetEventState() == EventState::Finished) LoadEvent();
}
void TvEventManager::FetchAfterPause(double now) {
    static double last = 0;
    // Because last starts at 0, nothing is fetched here during the first 1800 seconds either. The
    // time is noted even if no fetch turns out to be due, so the next check is again half an hour
    // away.
    if (now < last + 1800) return;
    last = now;
    FetchNewEventIfDue();
}

// ---- who may take part ----

int TvEventManager::GetCampDragonPower() {
    // The live total is used only at home and once it is above 0. Otherwise the value saved with
    // the home level answers, or 0 if there is none.
    if (Game::InAHomeArea() && DrawnObject::TotalDragonPower > 0) return DrawnObject::TotalDragonPower;
    const LevelData* home = LevelDataManager::LevelData[ConstUtils::Level_Home];
    return home && home->HomeStats ? home->HomeStats->m_dragonPower : 0;
}
bool TvEventManager::AreEventsUnlockedForPlayer() {
    return eventDefinition && GetCampDragonPower() >= eventDefinition->DragonPowerThreshold;
}
bool TvEventManager::DoesCurrentAndActiveEventExist() {
    return eventDefinition && IsTimeTrusted() && CanSeeEventPopup() &&
           eventDefinition->GetEventState() != EventState::Finished;
}
bool TvEventManager::IsPlayerInEventLevelAndEventIsPlayable(const std::string& levelID) {
    return eventFetchStatus == EventFetchStatus::Success && !levelID.empty() && eventDefinition &&
           eventDefinition->LevelId == levelID && AreEventsUnlockedForPlayer() &&
           eventDefinition->GetEventState() == EventState::Live;
}
void TvEventManager::EnterEvent() {
    if (eventDefinition) WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(eventDefinition->LevelId, true);
}

// ---- what the player has reached ----

SaveData_Event* TvEventManager::GetEventSaveData(const TvEventDefinition& event) {
    // Records may be keyed by the event's name or by its level, so both are tried. The result is
    // null until the player has a record.
    for (auto [id, record] : userEventData)
        if (id == event.EventName || id == event.LevelId) return &record;
    return nullptr;
}
SaveData_Event* TvEventManager::GetEventSaveDataForCurrentEvent() {
    return eventDefinition ? GetEventSaveData(*eventDefinition) : nullptr;
}
int TvEventManager::GetCurrentEventCurrency() {
    const SaveData_Event* record = GetEventSaveDataForCurrentEvent();
    return record ? record->m_eventProgress : 0;
}
const SaveData_Event* TvEventManager::GetEventUnderWay() {
    for (auto [id, record] : userEventData)
        if (record.m_hasUserStartedEvent && !record.IsEventOver()) return &record;
    return nullptr;
}

// Without a record, with an empty ladder or once the last tier is passed, the points are dropped
// and no prize comes back. One gain can cross several tiers: with thresholds 10, 30 and 60, going
// from 5 to 35 points moves the level from 0 to 2 and answers the first two prizes. A prize whose
// definition can't be found is left out, but its tier still counts as passed.
std::vector<std::string> TvEventManager::RecieveEventCurrency(int amount) {
    SaveData_Event* record = GetEventSaveDataForCurrentEvent();
    const auto before = record ? TvEventProgress::Of(eventDefinition->rewardTiers, record->m_eventProgress)
                               : std::optional<TvEventProgress>();
    std::vector<std::string> prizes;
    if (!before || before->level == int(eventDefinition->rewardTiers.size())) return prizes;
    record->m_eventProgress += amount;
    const int now = TvEventProgress::Of(eventDefinition->rewardTiers, record->m_eventProgress)->level;
    for (int tier = before->level; tier < now; ++tier)
        if (const std::string& prize = eventDefinition->rewardTiers[size_t(tier)].rewardId;
            MatchObjectDefinition::Find(prize))
            prizes.push_back(prize);
    return prizes;
}

void TvEventManager::HandOut(const std::vector<std::string>& prizes) {
    // The orbs are stored under the home level wherever the player is; only the flight to them
    // needs the home level on screen.
    for (const std::string& each : prizes) LootOrbManager::AddLootorb(ConstUtils::Level_Home, each);
    const Level* here = Game::CurrentLevel();
    if (here && here->IsHomeLevel()) LootOrbManager::CreatFlyPanel(here->ID, prizes);
}

void TvEventManager::OnGameAction(GameActionTypeID action, DrawnObject* target) {
    const Level* here = Game::CurrentLevel();
    if (!eventDefinition || !target || !here || !IsTimeTrusted() || !IsPlayerInEventLevelAndEventIsPlayable(here->ID))
        return;
    const int points = eventDefinition->ActionReward.PointsFor(action, *target->Definition);
    // Most actions may be worth nothing to this event, and those must not show a floating zero.
    if (points == 0) return;
    HandOut(RecieveEventCurrency(points));
    FloatingText::CreateEventCurrencyAtLocation(target->Position(), points);
}

// A thing that is worth points in its event, and one coin at home.
static const bool tapped = CustomCalls::AddTap("CustomCall_EventCurrencyTapped", [](Component_OnTapBehavior& tap) {
    DrawnObject& object = tap.Owner();
    if (Game::InAHomeArea())
        FlyTween::PlayCurrencyInGame(CurrencyID::Emblems, 1, object.Position(), FliesFrom::Board);
    else if (TvEventManager::GetEventSaveDataForCurrentEvent()) {
        TvEventManager::HandOut(TvEventManager::RecieveEventCurrency(int(object.Strength())));
        FloatingText::CreateEventCurrencyAtLocation(object.Position(), int(object.Strength()));
    } else
        return;
    // Position and strength are read from the object above, so it goes last. Where neither branch
    // applied, the return has left it on the board.
    object.DestroyDrawnObject();
});

// ---- what is to be told ----

static bool MayTell(EventState state) {
    // The order matters: DoesCurrentAndActiveEventExist makes sure that eventDefinition isn't null
    // before its state is read. An open popup also holds the message back, without marking it as
    // shown.
    return TvEventManager::eventFetchStatus == EventFetchStatus::Success &&
           TvEventManager::DoesCurrentAndActiveEventExist() && !PopupManager::IsPopShowing() &&
           TvEventManager::eventDefinition->GetEventState() == state;
}
bool TvEventManager::ShouldShowEventTeaser() {
    if (!MayTell(EventState::Countdown) || eventDefinition->TeaserPicture.empty()) return false;
    SaveData_Event* record = GetEventSaveDataForCurrentEvent();
    // Asking marks the teaser as shown, so call this only when it will really be opened. Without a
    // record there is nowhere to note it, and the answer stays true.
    return !record || !std::exchange(record->m_hasTeaserBeenShown, true);
}
bool TvEventManager::ShouldShowEventPromo() {
    if (!MayTell(EventState::Live)) return false;
    SaveData_Event* record = GetEventSaveDataForCurrentEvent();
    // A player who has already started gets no promo, and the flag is then left as it was.
    // Otherwise asking sets it, as with the teaser.
    return !record || (!record->m_hasUserStartedEvent && !std::exchange(record->m_hasEventStartedBeenShown, true));
}

// Finds the first finished event that an offer can be made for; seen selects the flag of that
// offer. With six tiers, four reached suit both offers, six suit only the one without needsNext,
// and three suit neither. The record that is returned isn't marked here, so it is found again
// until its flag is set.
static SaveData_Event* FindDue(bool SaveData_Event::*seen, bool needsNext) {
    for (auto [id, record] : TvEventManager::userEventData) {
        if (record.*seen || record.m_rewardIds.empty()) continue;
        // Leaves before any flag of this record is touched, so an offer isn't lost because the
        // time was in doubt.
        if (!TvEventManager::IsTimeTrusted()) return nullptr;
        // A running event stays unmarked, to be looked at again after its end.
        if (!record.IsEventOver()) continue;
        const TvEventLadder tiers = record.Tiers();
        const int reached = TvEventProgress::TiersReached(tiers, record.m_eventProgress);
        // Things of old events may be gone, and nobody shall pay for those.
        const bool areThere = std::ranges::all_of(
            tiers, [](const TvEventRewardTier& tier) { return MatchObjectDefinition::Find(tier.rewardId); });
        if (areThere && reached > 3 && (!needsNext || reached < int(tiers.size()))) return &record;
        // The event is over and doesn't qualify, so it is marked to spare later calls the same
        // check.
        record.*seen = true;
    }
    return nullptr;
}
SaveData_Event* TvEventManager::ShouldShowUpSellPopup() {
    return FindDue(&SaveData_Event::m_hasUserSeenEventUpSellPopup, true);
}
SaveData_Event* TvEventManager::ShouldShowEventDoublePopup() {
    return FindDue(&SaveData_Event::m_hasUserSeenDoubleOffer, false);
}

// ---- what it joins ----

using Records = UberDictionary<std::string, SaveData_Event>;
// Filling this array is what registers the handlers, before the game starts; the values themselves
// don't matter. The action handler needs the comma and true to give the array a bool.
static const bool joined[]{
    PlayerShares::Keep<Records>(
        33, "events",
        [] {
            // With no records, nothing is handed over for saving instead of an empty table.
            return TvEventManager::userEventData.Count() ? std::optional(TvEventManager::userEventData)
                                                         : std::optional<Records>();
        },
        [](const Records& saved) {
            TvEventManager::userEventData.Clear();
            // Saves from before the database came with "0", "1" as keys.
            for (auto [key, record] : saved) TvEventManager::userEventData.Set(record.m_eventId, record);
        }),
    LoadSequence::Join("live events",
                       [] {
                           if (TvEventManager::eventFetchStatus == EventFetchStatus::NotInitialized)
                               TvEventManager::LoadEvent();
                       }),
    Moments::LevelEntered.Join(LevelTurn::LiveEvents, "live events",
                               [](Level& level) {
                                   if (level.IsHomeLevel()) TvEventManager::FetchNewEventIfDue();
                               }),
    Moments::MapEntered.Join("live events", TvEventManager::FetchNewEventIfDue),
    Moments::Resumed.Join("live events", [] { TvEventManager::FetchAfterPause(Clock::SinceStart()); }),
    Questions::IsLive.Join("live events", TvEventManager::IsPlayerInEventLevelAndEventIsPlayable),
    (GameActionHandler::OnAction.Add(nullptr, TvEventManager::OnGameAction), true),
};
