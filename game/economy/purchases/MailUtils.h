// Gives what a mail from the publisher says was paid for.
#pragma once

#include <string>

#include "engine/host/Log.h"

class MailUtils {
public:
    // Whether all of it was given. If not, nothing was, and the mail stays.
    static bool AddPayMailRewardByChargeID(int chargeId) {
        UNBUILT("what is paid for");
        return chargeId < 0;
    }
};
