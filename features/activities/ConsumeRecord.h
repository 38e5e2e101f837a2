// What is saved of the activities that reward paying and spending.
#pragma once

#include <vector>

#include "game/save/records/SaveFields.h"

struct SaveData_ConsumeBenifits {
    // An activity that runs, what was paid or spent in it, and which rewards were claimed: bit N-1 for that of level N.
    int payActivityId = 0, totalPay = 0, payRewardMark = 0;
    int consumeActivityId = 0, totalConsume = 0, consumeRewardMark = 0;
    bool haveHandleLastEventData_Pay = false, haveHandleLastEventData_Consume = false;  // its end was settled
    std::vector<int> finishedEvents_Pay, finishedEvents_Consume;
    static const SaveFields<SaveData_ConsumeBenifits> fields;

    static SaveData_ConsumeBenifits saved;  // kept with the player's journeys
};
