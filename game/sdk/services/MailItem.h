// A mail from the publisher, and what it brings.
#pragma once

#include <optional>
#include <vector>

#include "engine/io/Json.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(MailType, Reward = 2, Pay = 12)
ENUMERATION(RewardType, None = 0, AddItem = 1, UpgradeItem = 2, UnlockLevel = 3)

struct RewardItem {
    ::RewardType RewardType = ::RewardType::None;
    std::string ProductId;  // of the store, in pay mails; others have an item's number
    int RewardItemId = 0;
    int RewardCount = 0;
    bool operator==(const RewardItem&) const = default;
};

struct MailItem {
    std::string Id, Title, Content;
    MailType Type = MailType::Reward;
    std::string Value;  // the rewards as they came
    bool IsConfMail = false;
    std::vector<RewardItem> RewardValues;
    int64_t CreateTimeTsInSeconds = 0;
};

namespace MailHelper {

// None without an id. Rewards that can't be read are left out.
std::optional<MailItem> ParseMail(const Json& map);
std::vector<MailItem> ParseMails(const Json& list);

}  // namespace MailHelper
