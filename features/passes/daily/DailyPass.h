// Gems for each day on which the player comes: a pack of the gem menu, for thirty days. A day that he misses is lost.
// There is one pass at most; what is bought while it runs adds its days.
#pragma once

#include "engine/text/Date.h"
#include "game/save/records/SaveFields.h"

class PremiumCurrencyPackDefinition;

struct SaveData_DailyPass {
    int GemsPerDay = 0, TotalDaysStartedWith = 0, DaysCollected = 0, DaysLeftToCollect = 0;
    Date CreationTime, LastCollectedTime, LastUpdatedTime;  // UTC; the last one: when missed days were counted
    static const SaveFields<SaveData_DailyPass> fields;

    // Days that were missed are noted with the next gems: until then it may be the clock that is wrong.
    int DaysLeft() const;
    int DaysMissed() const { return TotalDaysStartedWith - DaysCollected - DaysLeft(); }
    bool CollectedToday() const;
    // The clock was ahead when gems were taken, perhaps on several days: what counted as missed is still to come.
    void MeetClock();
};

class DailyPass {
public:
    // With the last day's gems it stays until the game ends, but another one can be bought.
    static SaveData_DailyPass* Instance();
    static bool IsRunning() { return Instance() && Instance()->DaysLeft() > 0; }
    static bool HasGemsToCollectToday();

    static void NewDailyPassPurchased(const PremiumCurrencyPackDefinition& pack);
    // Today's, if they are due; the dialog comes in any case.
    static void ShowDailyGemsCollectedDialogAndTryGiveGems();
    // Thirty days that nobody paid for. With those of the present pass they are never more than sixty.
    static void CRM_CreditDailyGemPack();

    // For developers.
    static void Debug_ClearDailyPass();
    static void Debug_SetDaysLeft(int days);
    static void Debug_SetTodayAsNotCollected();

private:
    static void Begin(const PremiumCurrencyPackDefinition& pack);
    static void TryGiveTodaysGems();
};
