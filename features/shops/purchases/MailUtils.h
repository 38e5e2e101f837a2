// Gives what a mail from the publisher says was paid for.
#pragma once

#include "game/sdk/services/MailItem.h"

class MailUtils {
public:
    // Whether all of it was given. If not, nothing was, and the mail stays.
    static bool AddPayMailRewards(const MailItem& mail, const std::string& boughtOn = "");
    static bool AddPayMailRewardByChargeID(int chargeId);
    // By the store's own name of the product.
    static bool AddPayMailRewardByChargeStr(const std::string& productId);
    // Of the text "mi5", which mails have, or of "5". 0 for anything else.
    static int ChargeOf(const std::string& payId);
    static std::vector<std::string> PacksOf(const MailItem& mail);  // empty names for what isn't sold any more
};
