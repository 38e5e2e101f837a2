/*
 * Pairs deeds with the daily tasks they advance and hands the pairs to Deeds::Count at static
 * initialization, with DailyTaskManager::TryAddTaskValue as the receiver of type and count.
 */
#include "game/progression/DailyTaskManager.h"

#include "game/progression/Deeds.h"

// Feeding animals counts no more; tables may still name it.
static constexpr DeedCount<DailyTaskType> counts[]{
    {DeedID::CatchFloating, DailyTaskType::抓住漂浮物},
    {DeedID::BuyInShop, DailyTaskType::商店购买物品},
    {DeedID::EarnCoins, DailyTaskType::收集金币},
    {DeedID::DrawLuckyEnergy, DailyTaskType::幸运抽奖},
    {DeedID::Merge, DailyTaskType::任意合并一次},
    {DeedID::SendWorker, DailyTaskType::向工人求助},
    {DeedID::SpendCoins, DailyTaskType::使用金币},
    {DeedID::SpendPremium, DailyTaskType::使用绿钞},
    {DeedID::DrawForCoins, DailyTaskType::金币抽奖},
    {DeedID::DrawForPremium, DailyTaskType::绿钞抽奖},
    {DeedID::PlaceOutdoors, DailyTaskType::室外摆放},
    {DeedID::PlaceIndoors, DailyTaskType::室内摆放},
    {DeedID::HarvestBalloons, DailyTaskType::收获气球增益},
    {DeedID::HarvestEnergyTree, DailyTaskType::收获体力树},
    {DeedID::HarvestMoneyTree, DailyTaskType::收获摇钱树},
    {DeedID::HarvestEnergyPool, DailyTaskType::收获体力增益},
    {DeedID::HarvestPremiumTree, DailyTaskType::收获绿钞加工厂},
};
// The table is constexpr with static storage, so it is complete before this initializer runs and
// lives as long as the program, even if only a reference to it is kept. The bool exists to make
// the call happen.
static const bool joined = Deeds::Count("daily tasks", counts, DailyTaskManager::TryAddTaskValue);
