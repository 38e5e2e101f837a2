// The worker who is hired for a time: by subscription, which also brings boosts, or for a free day. Single weeks were
// sold before, and run out.
#pragma once

#include <string>

#include "game/core/ConstUtils.h"

class PurchaseShopData;

class SubscribeUtil {
public:
    static constexpr const char* shopId = ConstUtils::ShopID_VIP_Exclusive_Permissions;

    static inline bool IsSubscribeEffective = false;
    static inline bool isTriggerFreeVipWorker = false;  // the next dialog offers a day for free
    // Asks the store, unless it is being asked. While it says yes, the worker stays.
    static void CheckSubscribeState();

    // For so many seconds more. He comes at once, unless he is at work already.
    static void HireWorker(int seconds);
    static void TryFree();

private:
    static inline bool isAsking = false;
    static void TakeAnswer(bool isValid);
};
