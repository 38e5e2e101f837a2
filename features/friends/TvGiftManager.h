// What friends could send each other, each as likely as its weight. Nobody sends any.
#pragma once

#include <string>
#include <vector>

struct TvGiftVO {
    std::string rewardId;
    float chance = 0;
};

struct TvGiftModel {
    std::string PlayerId, GiftId, GiftRequestKey;
};

class TvGiftManager {
public:
    static const std::vector<TvGiftVO> GiftData;
    static const TvGiftVO& GetRandomGift();
    static const TvGiftVO& GiftAt(float draw);  // from 0 to 1
};
