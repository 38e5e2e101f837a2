/*
 * Requests the publisher's activities and parses them in three levels: activity, reward tier and
 * single reward. Entries with an id below 1 are skipped at the first two levels, while one
 * unreadable reward rejects the whole configuration. The lists of tiers and of rewards both go
 * through ListIn, which makes an empty list of whatever isn't one.
 */
#include "game/sdk/services/QActivityAPI.h"

#include "game/sdk/ketra/KetraControl.h"
#include "game/sdk/ketra/SDKCallback.h"

using namespace JsonExtension;

// A list, written as such or as text.
static Json ListIn(const Json& map, const char* key) {
    Json list = JsonHelper::Parse(optString(map, key));
    return list.is_array() ? list : Json::array();
}

bool ActivityConfig::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = optArray(map, "data");
    // An answer without a list means that no activities are running, which is a valid result and
    // not a failure.
    if (!data) return true;
    for (const Json& each : *data) {
        ActivityConfigItem activity{.ActId = optInt(each, "id"),
                                    .ActType = optInt(each, "type"),
                                    .BannerImgUrl = optString(each, "banner_url"),
                                    .BgImgUrl = optString(each, "bg_url"),
                                    .ShowStartTime = optString(each, "show_start_time"),
                                    .ShowEndTime = optString(each, "show_end_time"),
                                    .StartTime = optString(each, "start_time"),
                                    .EndTime = optString(each, "end_time")};
        if (activity.ActId < 1) continue;
        // An activity without tiers is still kept, as is a tier without rewards; only the ids
        // decide about skipping.
        for (const Json& tier : ListIn(each, "reward")) {
            ActivityConfigItemReward reward{.RewardId = optInt(tier, "id"),
                                            .Num = optInt(tier, "real_num"),
                                            .DisplayNum = optInt(tier, "show_num"),
                                            .PayMoney = optInt(tier, "recharge")};
            if (reward.RewardId < 1) continue;
            // The same key as one level up, but read from the tier: here it holds the single
            // rewards.
            for (const Json& entry : ListIn(tier, "reward")) {
                auto item = GRewardItem::Parse(JsonHelper::PlainText(entry));
                if (!item.IsWhole()) {  // who promises what can't be read gets nobody into an activity
                    Log::Error("the reward {} of activity {} can't be read", JsonHelper::ToText(entry), activity.ActId);
                    // Activities read before the bad one are dropped too, so that a failed parse
                    // leaves no partial list behind.
                    Configs.clear();
                    return false;
                }
                reward.Rewards.push_back({RewardType(item.typeId), "", item.itemId, item.count});
            }
            activity.Rewards.push_back(std::move(reward));
        }
        // Reached only once all tiers of the activity have been read, so Configs holds whole
        // activities only.
        Configs.push_back(std::move(activity));
    }
    return true;
}

void QActivityAPI::GetConfig(Callback<const ActivityConfig&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<ActivityConfig>("GetConfig", std::move(callback));
    // Goes through the user class of KetraControl. If Send returns false, the empty answer still
    // runs the callback.
    if (!KetraControl::getUserImpl().Send("getGameActivityParam", answer.Name(), StringCallback::METHOD))
        answer.OnResult("");
}
