/*
 * Reads rewards out of the SDK's texts, one alone or the whole "data" list of an answer. A bad
 * part becomes -1 and the item is still returned, so callers must check it themselves.
 */
#include "game/sdk/ketra/SDKCallback.h"

#include "engine/io/Json.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

GRewardItem GRewardItem::Parse(const std::string& text) {
    std::vector<std::string> parts = Text::Split(text, "_");
    auto part = [&](size_t i) { return i < parts.size() ? Numbers::ParseInt(parts[i]).value_or(-1) : -1; };
    GRewardItem item{.itemId = part(1), .count = part(2), .typeId = part(0)};
    if (item.typeId == 1) item.type = GRewardType::AddItems;
    if (item.typeId == 2) item.type = GRewardType::UpgradeItem;
    // Kind 3 is decided by its item: "3" alone has item -1 and opens all levels, "3_0" unlocks the
    // next, "3_1_20" is UnlockUpTo with count 20, and "3_7_2" adds items.
    if (item.typeId == 3)
        item.type = item.itemId == -1  ? GRewardType::OpenAllLevels
                    : item.itemId == 0 ? GRewardType::UnlockNext
                    : item.itemId == 1 ? GRewardType::UnlockUpTo
                                       : GRewardType::AddItems;
    return item;
}

std::vector<GRewardItem> GRewardItem::ParseAnswer(const std::string& answer) {
    std::vector<GRewardItem> items;
    Json map = JsonHelper::ParseToJson(answer);
    const Json* data = JsonExtension::optString(map, "status") == "0" ? nullptr : JsonExtension::optArray(map, "data");
    if (data)
        for (const Json& each : *data) items.push_back(Parse(JsonHelper::PlainText(each)));
    return items;
}
