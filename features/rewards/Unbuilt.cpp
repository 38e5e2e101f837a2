// Where lotteries and rewards will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/economy/CurrencyID.h"

UNBUILT_LOADER(
    "lotteries",
    "LotterySuiteItemGuideData, LotteryPointsItemData, LotterySuitItemData, LotterySuitData, LotteryInfoData");
UNBUILT_LOADER("daily chests", "DailyChestDefinition.LoadDailyChestDefinitions");

static const bool tells = Moments::AmountChanged.Join("lottery tickets", [](CurrencyID currency) {
    if (currency >= CurrencyID::LotteryTick_Premium) UNBUILT("LotteryUtil.CanShowLotteryUseTip");
});
