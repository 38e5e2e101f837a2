/*
 * Pairs deeds with the weekly tasks they advance and registers the pairs with Deeds::Count, which
 * gets WeeklyTaskManager::TryAddTaskValue to pass type and count to.
 */
#include "game/progression/WeeklyTaskManager.h"

#include "game/core/ConstUtils.h"
#include "game/progression/Deeds.h"

// Only the Merge row gives a third value; the others leave the rest of DeedCount at its defaults.
static constexpr DeedCount<WeeklyTaskType> counts[]{
    {DeedID::DrawLuckyEnergy, WeeklyTaskType::幸运抽奖},
    {DeedID::TakeFreeGiftInShop, WeeklyTaskType::商店领取免费礼盒},
    {DeedID::UseRainbowStone, WeeklyTaskType::使用彩虹石},
    {DeedID::BuyInShop, WeeklyTaskType::商店购买物品},
    {DeedID::Produce, WeeklyTaskType::采集建筑},
    {DeedID::Merge, WeeklyTaskType::合成顶级风车, ConstUtils::WeeklyTask_MergeWinnower},
    {DeedID::SpendPremium, WeeklyTaskType::使用钞票},
    {DeedID::MergeFive, WeeklyTaskType::完成五合操作},
    {DeedID::SendWorker, WeeklyTaskType::派遣工人},
    {DeedID::SpendSuperWorker, WeeklyTaskType::消耗超级工人},
    {DeedID::SpendCoins, WeeklyTaskType::使用金币},
    {DeedID::CollectIngredient, WeeklyTaskType::收集食材},
    {DeedID::OpenSeedBag, WeeklyTaskType::打开种子袋},
};
static const bool joined = Deeds::Count("weekly tasks", counts, WeeklyTaskManager::TryAddTaskValue);
