// What the player buys from the store.
#pragma once

#include "engine/scene/Event.h"

class Billing {
public:
    // Nothing is to do: what was bought is confirmed by letters.
    static void RestorePurchases(Callback<bool> callback) { callback(true); }
};
