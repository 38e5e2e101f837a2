// The lotteries of the decoration island. All that a draw does is done here, and saved at once; screens only show it:
//
//     std::vector<LotteryFind> finds = LotteryBase::Of(LotteryType::Coin_Draw).Draw(10);
#pragma once

#include <vector>

#include "engine/scene/Enumeration.h"
#include "features/shops/state/SaveData_Shop.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/economy/ItemData.h"

struct LotteryInfoData;
struct LotterySuitItemData;

ENUMERATION(LotteryType, Premium_Draw, Coin_Draw, Limit_Draw)

struct LotteryFind {
    const MatchObjectDefinition* kind;
    bool isNew = false;
    ItemData refund{CurrencyID::NONE, 0};  // what a house that he had already was worth
};

// One of them, told by what differs.
class LotteryBase {
public:
    static constexpr int MaxDailyDrawCount = ConstUtils::MaxDailyDrawCount;
    static constexpr int mostMisses = 9;  // in a row; then the next draw is one of the two best qualities

    LotteryType type;
    CurrencyID currency, ticket;
    CurrencyID points = CurrencyID::NONE;
    int oneDrawCost;
    int freeEvery = 0, freeADay = 0;  // seconds between free draws, and how many there are in a day
    DeedID deed;
    SaveData_Lottery SaveData_Shop::*record;

    static const LotteryBase& Of(LotteryType type);
    static const std::vector<LotteryBase>& All();

    // Whose points shop it leads to: coins bring no points, so theirs is the premium one.
    const LotteryBase& GivingPoints() const {
        return points == CurrencyID::NONE ? Of(LotteryType::Premium_Draw) : *this;
    }
    // None when it doesn't run, or can't give all that it shows.
    const LotteryInfoData* Data() const;
    // So many draws in tickets, if there are enough, or else in what it costs.
    ItemData PriceOf(int count) const;

    int TodayDrawLeftCount() const;
    int NextGuarateedValue() const;  // misses that are still possible; at 0 the next draw is certain
    int TodayFreeDrawLeftCount() const;
    double SecondsToFreeDraw() const;  // below 0 when it is due
    bool HaveFreeDraw() const;

    // One draw, the free one if it is due, or ten. None, and the player was told why, when that can't be.
    std::vector<LotteryFind> Draw(int count) const;

private:
    SaveData_Lottery& State() const;
    const LotterySuitItemData& DrawOne(const LotteryInfoData& data) const;
};
