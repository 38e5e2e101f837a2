// The account's mails on the publisher's server.
#pragma once

#include "game/sdk/results/BaseResult.h"
#include "game/sdk/services/MailItem.h"

class MailGetResult : public BaseResult {
public:
    std::vector<MailItem> Mails, Coming;  // what was paid for may be on its way yet
    bool Parse(const Json& map) override;
};
class MailReceiveResult : public BaseResult {};

class MailAPI {
public:
    static void Get(Callback<const MailGetResult&> callback);
    // Those whose contents the player has.
    static void Del(const std::vector<std::string>& ids, Callback<const MailReceiveResult&> callback);
};
