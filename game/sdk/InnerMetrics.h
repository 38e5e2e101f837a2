// Counters about the player that are kept in a save of their own: what was spent and bought, and which milestones are
// behind him.
#pragma once

#include <memory>
#include <optional>

#include "engine/text/Date.h"
#include "game/core/time/TimeStamp.h"
#include "game/save/records/SaveFields.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_InnerMetrics : SaveFile<SaveData_InnerMetrics> {
    int GemsSpent = 0, GemsPurchased = 0, NumPurchasesMade = 0, NumAdsWatched = 0;
    int DollarsSpent = 0, DollarsSpentVerified = 0;
    bool MetricsOn = true;
    std::optional<TimeStamp> FirstSession = TimeStamp(), MostRecentSpend, MostRecentAdDialog = TimeStamp();
    bool eventSentLevel1Complete = false, eventSentLevel5Complete = false, eventSentLevel10Complete = false;
    bool eventSentLevel20Complete = false, eventSentLevel30Complete = false, eventSentLevel100Complete = false;
    bool eventSentFirstPurchase = false, eventSentHomeUnlocked = false;
    bool eventSentDay1 = false, eventSentDay2 = false, eventSentDay7 = false, eventSentDay30 = false;
    int chestOpenWithGem = 0;
    bool eventSent5PlusChestsOpenedWithGem = false, eventSent7PlusChestsOpenedWithGem = false;
    int64_t firstLoginTime = 0;  // file time of that day's midnight; 0 until it is asked for
    static const SaveFields<SaveData_InnerMetrics> fields;
};

class InnerMetrics {
public:
    static SaveData_InnerMetrics& Record();
    static void Init(const std::shared_ptr<SaveData_InnerMetrics>& saved);  // none begins a new one

    static Date FirstLoginTime();
    static double DaysSinceFirstLogin();
    // The second and the third day on which the player comes count for a task.
    static void RecordLogin();
};
