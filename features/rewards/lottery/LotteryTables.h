// What the lotteries of the decoration island hold, as their tables tell: a lottery draws a quality by its weight, then
// one of its suits of that quality, then one piece of that suit.
#pragma once

#include <string>
#include <vector>

#include "game/economy/ItemData.h"

// A piece; drawing it adds to the lottery's points.
struct LotterySuitItemData {
    int itemId = 0;
    std::string prefabName;
    int score = 0;
    ItemData refund{CurrencyID::NONE, 0};  // for a house that the player has already

    static std::vector<LotterySuitItemData> lotteryItemDatas;
};

struct LotterySuitData {
    int suitId = 0, suitTypeID = 0;  // its quality
    std::string suitName;
    std::vector<int> suitItems;
    mutable std::vector<const LotterySuitItemData*> known = {};  // once they were asked for

    static std::vector<LotterySuitData> lotterySuitDatas;
    // Those that there are: a piece that this version of the game doesn't know is neither shown nor drawn.
    const std::vector<const LotterySuitItemData*>& GetSuitItems() const;
};

struct LotteryInfoData {
    static constexpr int premium = 1, coin = 2;  // other ids are limited lotteries

    int suitGroupId = 0;
    std::string nameKey;
    std::vector<int> weights, qualities;  // side by side, the lowest quality first
    std::vector<int> groups;              // its suits
    std::vector<std::string> decoratePath, descriptions;

    static std::vector<LotteryInfoData> lotteryInfoDatas;
    static const LotteryInfoData* Find(int suitGroupId);

    std::vector<const LotterySuitData*> GetLotterySuitDatas() const;
    std::vector<const LotterySuitData*> SuitsOf(int quality) const;
    int TotalWeight() const;
    int PercentOf(size_t index) const;
    // Each quality has something to draw, and nothing is shown that can't be drawn.
    bool CanGive() const;
};

// The first ten draws for coins are a fixed set.
struct LotterySuiteItemGuideData {
    static inline std::vector<std::string> lotteryItemDatas;
};

// What is sold for points.
struct LotteryPointsItemData {
    int itemId = 0;
    std::string prefabName;
    int price = 0;
    int groupID = 0;  // whose shop lists it; 0: the premium lottery's

    static std::vector<LotteryPointsItemData> lotteryItemDatas;
    static std::vector<const LotteryPointsItemData*> Of(const LotteryInfoData& lottery);
};
