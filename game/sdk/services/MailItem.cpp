/*
 * Turns the publisher's JSON into mails with their rewards. A mail's "value" is itself JSON kept
 * as text, so ParseMail parses it a second time and lets the mail's type choose the reader:
 * Products for pay mails, Items for the others. ParseMails skips entries that give no mail and
 * keeps the rest in their order.
 */
#include "game/sdk/services/MailItem.h"

#include "game/sdk/ketra/SDKCallback.h"

using namespace JsonExtension;

static std::vector<RewardItem> Products(const Json& value) {
    std::vector<RewardItem> rewards;
    // The products may lie under "data" or be the object itself: {"data": {"p": 2}} and {"p": 2}
    // both give two of "p".
    const Json* products = value.is_object() && value.contains("data") ? optJson(value, "data") : &value;
    if (products && products->is_object())
        for (const auto& [product, count] : products->items())
            rewards.push_back({RewardType::AddItem, product, 0, optInt(*products, product, 1)});
    return rewards;
}

// Texts such as "1_3_250": the kind of reward, the item and how many.
static std::vector<RewardItem> Items(const Json& value) {
    std::vector<RewardItem> rewards;
    // Here too the list may stand alone or under "data".
    const Json* items = value.is_array() ? &value : optArray(value, "data");
    if (!items) return rewards;
    for (const Json& each : *items)
        if (auto item = GRewardItem::Parse(JsonHelper::PlainText(each)); item.IsWhole())
            rewards.push_back({RewardType(item.typeId), "", item.itemId, item.count});
    return rewards;
}

std::optional<MailItem> MailHelper::ParseMail(const Json& map) {
    MailItem mail;
    mail.Id = optString(map, "id");
    if (mail.Id.empty()) return {};
    mail.Title = optString(map, "title");
    mail.Content = optString(map, "content");
    mail.Type = MailType(optInt(map, "type", int(MailType::Reward)));
    mail.Value = optString(map, "value");
    mail.IsConfMail = optInt(map, "is_conf") == 1;
    mail.CreateTimeTsInSeconds = optLong(map, "ts");
    Json value = JsonHelper::Parse(mail.Value);
    // The text in Value is kept as well, so unreadable rewards leave a mail with an empty list,
    // not no mail.
    mail.RewardValues = mail.Type == MailType::Pay ? Products(value) : Items(value);
    return mail;
}

std::vector<MailItem> MailHelper::ParseMails(const Json& list) {
    std::vector<MailItem> mails;
    if (list.is_array())
        for (const Json& each : list)
            if (auto mail = ParseMail(each)) mails.push_back(std::move(*mail));
    return mails;
}
