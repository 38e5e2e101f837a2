/*
 * Ties what is saved of paying and spending to the player's journeys. The fields go by the keys 0
 * to 9, and share 50 works on the one static record, saved.
 */
#include "features/activities/ConsumeRecord.h"

#include "game/save/records/Shares.h"

SAVE_FIELDS(SaveData_ConsumeBenifits, Key(0, &R::payActivityId), Key(1, &R::totalPay), Key(2, &R::payRewardMark),
            Key(3, &R::haveHandleLastEventData_Pay), Key(4, &R::consumeActivityId), Key(5, &R::totalConsume),
            Key(6, &R::consumeRewardMark), Key(7, &R::haveHandleLastEventData_Consume), Key(8, &R::finishedEvents_Pay),
            Key(9, &R::finishedEvents_Consume))

SaveData_ConsumeBenifits SaveData_ConsumeBenifits::saved;
static const bool kept = TravelShares::Keep(50, "paying and spending", &SaveData_ConsumeBenifits::saved);
