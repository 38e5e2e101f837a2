// Tallies: for some days the publisher rewards what players spend, of energy or of money, in tiers. Whatever the
// service answers later, a tally that has begun keeps its tiers, and pays those that were reached. Should a wrong clock
// have ended it, it goes on with its sum.
#pragma once

#include "features/activities/track/TrackedEvent.h"
#include "game/save/records/SaveFields.h"

struct ActivityConfigItem;

ENUMERATION(ParamActivityType, TotalPay = 3001, TotalConsume = 3002)

// One that is over.
struct SaveData_EndedTally {
    int id = 0, total = 0, mark = 0;
    static const SaveFields<SaveData_EndedTally> fields;
};

// Both of them, as they are saved.
struct SaveData_ConsumeBenifits {
    // The one that runs, what was paid or spent in it, and which tiers were received: bit N-1 for tier N.
    int payActivityId = 0, totalPay = 0, payRewardMark = 0;
    int consumeActivityId = 0, totalConsume = 0, consumeRewardMark = 0;
    bool haveHandleLastEventData_Pay = false, haveHandleLastEventData_Consume = false;  // only its rest is owed
    std::vector<int> finishedEvents_Pay, finishedEvents_Consume;  // from versions that kept nothing of them
    std::vector<SaveData_EndedTally> ended_Pay, ended_Consume;
    static const SaveFields<SaveData_ConsumeBenifits> fields;
};

class Consume : public TrackedEvent {
public:
    static Consume pay, consume;

    int activityId = 0;  // 0: none
    void AddExp(int amount);

    // What the publisher runs. No answer changes nothing.
    static void GetConfig();
    static void OnConfig(const std::vector<ActivityConfigItem>& items);
    void CheckRefresh();

    bool IsInEventTime() const override;
    void OnClear() override;
    std::string PanelName() const override { return panel; }
    std::string Description() const override;
    std::string LevelText(int level) const override;

private:
    struct Tiers {
        int64_t start = 0, end = 0;        // Unix seconds
        std::vector<std::string> tiers{};  // "250|1_3_10|1_10001_2": from which sum on, and what it gives
        static const SaveFields<Tiers> fields;
    };
    friend struct ConsumeShares;
    Consume(ParamActivityType type, const char* id, const char* icon, const char* panel, const char* text);
    static Tiers Read(const ActivityConfigItem& item);
    void Take(const Tiers& tiers);
    void Begin();

    const ParamActivityType type;
    const char *const panel, *const text;  // its panel, and the term of how much was spent
    Tiers saved, offer;                    // the one that runs, and what the publisher offers now
    int offerId = 0;                       // 0: nothing
    std::vector<int> finishedEvents;       // never again
    std::vector<SaveData_EndedTally> ended;  // the last ones
};
