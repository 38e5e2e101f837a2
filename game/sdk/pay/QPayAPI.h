// Subscriptions of the builds whose store sells none itself. This one's does, so here they are never valid.
#pragma once

#include "game/sdk/results/BaseResult.h"

class QSubscribeStatus : public BaseResult {
public:
    bool IsValid = false;
    int64_t ValidTimeTsInSeconds = 0;  // Unix time
    bool Parse(const Json& map) override;
};

class QPayAPI {
public:
    static bool HasSubscribe() { return false; }
    static void CheckSubscribeStatus(const std::string& chargeId, const Callback<const QSubscribeStatus&>& callback);
};
