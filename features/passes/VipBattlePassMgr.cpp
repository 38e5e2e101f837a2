/*
 * Joins the VIP pass to the counting of deeds: the table turns a deed into a kind of task, and
 * TryAddTaskValue is the callback that receives kind and amount.
 */
#include "features/passes/VipBattlePassMgr.h"

#include "game/core/Deeds.h"

// Several deeds may feed one kind, as the first four rows do. A deed without a row moves no task.
static constexpr DeedCount<VipDailyTaskType> counts[]{
    {DeedID::OpenGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenFreeGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenCharacterGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenSeedBag, VipDailyTaskType::打开礼盒},
    {DeedID::DigOut, VipDailyTaskType::挖掘资源},
    {DeedID::CompleteOrder, VipDailyTaskType::完成订单},
    {DeedID::CollectIngredient, VipDailyTaskType::收集食材},
    {DeedID::Dig, VipDailyTaskType::采集资源车},
    {DeedID::SpendEnergy, VipDailyTaskType::消耗体力},
    {DeedID::SpendCoins, VipDailyTaskType::使用金币},
    {DeedID::FinishDailyTasks, VipDailyTaskType::完成全部每日任务},
    {DeedID::BuyInShop, VipDailyTaskType::商店购买物品},
    {DeedID::MergeFive, VipDailyTaskType::一次合成5个物品},
    {DeedID::CatchFloating, VipDailyTaskType::收集漂浮物},
    {DeedID::DrawLuckyEnergy, VipDailyTaskType::幸运抽奖},
};
static const bool joined = Deeds::Count("VIP pass", counts, VipBattlePassMgr::TryAddTaskValue);
