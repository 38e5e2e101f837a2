// The worker who is hired for a time, bought once or by subscription.
//
// The subscription also brings boosts.
#pragma once

#include <string>

#include "game/core/ConstUtils.h"

class PurchaseShopData;

class SubscribeUtil {
public:
    static constexpr const char* shopId = ConstUtils::ShopID_VIP_Exclusive_Permissions;

    static inline bool m_haveSubscribe = false;  // it is sold, in place of a single week
    static bool HaveSubscribe() { return m_haveSubscribe; }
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
