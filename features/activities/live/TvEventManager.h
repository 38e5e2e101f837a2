// The live event there is, and what the player has reached in it and in earlier ones. The publisher doesn't offer any:
// nobody sets `eventDefinition`, and only records of earlier ones have something to tell.
#pragma once

#include "features/activities/live/EventRecords.h"
#include "game/core/tables/UberDictionary.h"

class DrawnObject;

ENUMERATION(EventFetchStatus, NotInitialized, InProgress, Success, Error, BundleFailed)

class TvEventManager {
public:
    static inline const TvEventDefinition* eventDefinition = nullptr;  // the current one
    static inline UberDictionary<std::string, SaveData_Event> userEventData{"userEventData", "events"};

    // ---- asking the publisher ----
    static inline EventFetchStatus eventFetchStatus = EventFetchStatus::NotInitialized;
    static void LoadEvent() { eventFetchStatus = EventFetchStatus::InProgress; }
    static void FetchNewEventIfDue();
    // When the player comes back from another program; each half an hour at most.
    static void FetchAfterPause(double secondsSinceStart);

    // ---- who may take part ----
    static bool IsTimeTrusted();  // the clock was checked since the player came back
    static int GetCampDragonPower();  // of all dragons on the home island
    static bool CanSeeEventPopup() { return GetCampDragonPower() > 6; }
    static bool AreEventsUnlockedForPlayer();
    static bool DoesCurrentAndActiveEventExist();
    static bool IsPlayerInEventLevelAndEventIsPlayable(const std::string& levelID);
    static void EnterEvent();

    // ---- what the player has reached ----
    static SaveData_Event* GetEventSaveData(const TvEventDefinition& event);
    static SaveData_Event* GetEventSaveDataForCurrentEvent();
    static int GetCurrentEventCurrency();
    static const SaveData_Event* GetEventUnderWay();
    // Answers the prizes that were reached by it.
    static std::vector<std::string> RecieveEventCurrency(int amount);
    // They belong to the home island: one orb, there or when the player comes back.
    static void HandOut(const std::vector<std::string>& prizes);
    static void OnGameAction(GameActionTypeID action, DrawnObject* target);

    // ---- what is to be told; each is noted, so that it is told once ----
    static bool ShouldShowEventTeaser();
    static bool ShouldShowEventPromo();
    // An event that is over, with more than three prizes reached. The first offers the next one, too.
    static SaveData_Event* ShouldShowUpSellPopup();
    static SaveData_Event* ShouldShowEventDoublePopup();
};
