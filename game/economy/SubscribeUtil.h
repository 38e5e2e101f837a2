// The subscription that keeps a hired worker.
#pragma once

#include "engine/host/Log.h"

class SubscribeUtil {
public:
    static bool IsSubscribeEffective() {
        UNBUILT("the workers' subscription");
        return false;
    }
    static void CheckSubscribeState() {}
};
