// Gives what a mail from the publisher says was paid for.
#pragma once

#include "game/sdk/services/MailItem.h"

class MailUtils {
public:
    // Whether all of it was given. If not, nothing was, and the mail stays.
    static bool AddPayMailRewardByChargeID(int chargeId);
    // All products of a mail, or none of them.
    static bool AddPayMailRewards(const std::vector<RewardItem>& rewards, const std::string& boughtOn = "");
    // By the store's own name of the product.
    static bool AddPayMailRewardByChargeStr(const std::string& productId);
    // Of the text "mi5", which mails have, or of "5". 0 for anything else.
    static int ChargeOf(const std::string& payId);
};
