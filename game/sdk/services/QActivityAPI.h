// What the publisher runs for some days: each activity with its times, pictures and tiers of rewards.
#pragma once

#include "game/sdk/results/BaseResult.h"
#include "game/sdk/services/MailItem.h"

struct ActivityConfigItemReward {
    int RewardId = 0, Num = 0, DisplayNum = 0;
    int PayMoney = 0;  // from which sum on
    std::vector<RewardItem> Rewards;
};

struct ActivityConfigItem {
    int ActId = 0, ActType = 0;
    std::string BannerImgUrl, BgImgUrl;
    std::string ShowStartTime, ShowEndTime, StartTime, EndTime;  // Unix seconds
    std::vector<ActivityConfigItemReward> Rewards;
};

class ActivityConfig : public BaseResult {
public:
    std::vector<ActivityConfigItem> Configs;
    bool Parse(const Json& map) override;
};

class QActivityAPI {
public:
    static void GetConfig(Callback<const ActivityConfig&> callback);
};
