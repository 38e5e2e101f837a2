/*
 * Gives the player a list of tasks for the day and a further reward for finishing them. Deeds told
 * elsewhere reach TryAddTaskValue through the table of counts, while a new day or the entering of
 * a home area leads to CheckRefresh, which has RandomDailyTasks draw a new list when it is due.
 * ClaimExtraReward moves allTaskFinishDays on by one, and that number picks the row of the reward
 * table. DailyTaskKeeper carries this state to the player's save and back.
 */
#include "features/tasks/DailyTaskManager.h"

#include "features/account/LogUtils.h"
#include "features/rewards/lottery/LotteryBase.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

// The task type is kept as a plain int, which is why CanBeDone casts DailyTaskType before it
// compares.
TaskList DailyTaskManager::tasks("_Data_Daily Task",
                                 [](const ExcelCell& cell) { return int(cell.Enum<DailyTaskType>("daily tasks")); });

// ---- what counts; feeding animals does no more, but tables may still name it ----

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
static const bool joined = Deeds::Count("daily tasks", counts, DailyTaskManager::TryAddTaskValue);

// ---- a new day ----

static const bool looksAtDate[]{
    Moments::NewDay.Join("daily tasks", [] { DailyTaskManager::CheckRefresh(); }),
    Moments::LevelEntered.Join(LevelTurn::DailyTasks, "daily tasks",
                               [](Level& level) {
                                   if (level.Data().IsAHomeArea) DailyTaskManager::CheckRefresh();
                               }),
};

bool DailyTaskManager::CheckRefresh(bool forceRefresh) {
    Date now = TvDate::Now();
    // A day that lies ahead, since the clock was, counts as this one.
    lastRefreshTime = std::min(lastRefreshTime, now.Midnight());
    // The stored time is a midnight, so a full day has passed at the next one, however late the
    // list was drawn. Drawn on Monday at 23:50, it is stored as Monday 0:00; on Tuesday at 0:05
    // that is 24 hours and 5 minutes ago, and a new day begins.
    bool isNewDay = now - lastRefreshTime >= TimeSpan::FromDays(1);
    if (isNewDay) lastRefreshTime = now.Midnight();
    // A forced draw leaves the stored day alone, so the next list still comes at the usual
    // midnight.
    if (isNewDay || forceRefresh) RandomDailyTasks();
    return isNewDay || forceRefresh;
}

// Some can only be done on the decoration island, with what stands there. A draw for gems must cost none.
static constexpr const char* decorationIsland = "Level_HaskIsland";

static bool CanBeDone(const TaskRow& row) {
    using enum Enums::HomeSpecialBuild;
    static constexpr std::pair<DailyTaskType, Enums::HomeSpecialBuild> needs[]{
        {DailyTaskType::收获体力树, EnergyTree},           {DailyTaskType::收获摇钱树, CoinTree},
        {DailyTaskType::收获气球增益, HomeBalloonFactory}, {DailyTaskType::收获体力增益, EnergyPool},
        {DailyTaskType::收获绿钞加工厂, PremiunTree},
    };
    // A harvest needs its building. The first match settles the answer, and the lottery below
    // isn't looked at.
    for (auto [type, building] : needs)
        if (row.type == int(type)) return DrawnObjectManager::Instance()->HasCurHomeSpecialBuild(building);
    const LotteryBase& gems = LotteryBase::Of(LotteryType::Premium_Draw);
    // Other types pass at once. A draw for gems passes with a free draw left, or when the price of
    // one is asked in the lottery's ticket.
    return row.type != int(DailyTaskType::绿钞抽奖) || gems.HaveFreeDraw() || gems.PriceOf(1).currencyID == gems.ticket;
}

// One from the decoration island, for who has it, then seven others, or as many as there are.
void DailyTaskManager::RandomDailyTasks() {
    extraRewardReceived = false;
    // A full row of days starts over only here and not when it is claimed, so the last day can
    // still be seen as reached until the next list.
    if (allTaskFinishDays >= totalDays) allTaskFinishDays = 0;
    std::vector<const TaskRow*> special, others, chosen;
    for (const TaskRow& row : tasks.rows) (row.level == decorationIsland ? special : others).push_back(&row);
    // A drawn row is taken out of its list, so it can't come twice on one day. The pointers lead
    // into tasks.rows, which must not change before Begin has got them.
    auto draw = [&](std::vector<const TaskRow*>& from) { chosen.push_back(Globals::RemoveRandomElement(from)); };
    if (!special.empty() && TvSaveLoad::LoadLevelData<SaveData_Level>("Level_Hask")) {
        // What can't be done is sorted out before the draw, so the special task is missing only if
        // none of them is possible.
        std::erase_if(special, [](const TaskRow* row) { return !CanBeDone(*row); });
        if (!special.empty()) draw(special);
    }
    for (int i = 0; i < dailyTaskCount && !others.empty(); ++i) draw(others);
    tasks.Begin(chosen);
}

// ---- the reward for all of a day ----

std::optional<Reward> DailyTaskManager::ExtraReward(int day) {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Daily Task Reward"}).Rows) {
        if (row["Day"].Int32() != day) continue;
        // A 2 marks a currency, and PrefabName then holds the number of that currency instead of
        // the name of an object.
        bool isCurrency = row.Optional("RewardType_1").Int32() == 2;
        if (!isCurrency) return Reward(row["PrefabName"].String(), row["Reward Count"]);
        return Reward(CurrencyID(row["PrefabName"].Int32()), row["Reward Count"]);
    }
    // A day that the table doesn't name has no reward.
    return {};
}

std::optional<Reward> DailyTaskManager::ClaimExtraReward() {
    if (!HaveExtraReward()) return {};
    extraRewardReceived = true;
    LogUtils::Send("dailytask", {{"id", allTaskFinishDays}});
    // The log above gets the count before this day and the reward is looked up with the count
    // after it. After 2 finished days the log says 2 and the reward is that of day 3, so the
    // table's days start at 1.
    std::optional<Reward> reward = ExtraReward(++allTaskFinishDays);
    Deeds::Tell({DeedID::FinishDailyTasks});
    return reward;
}

// ---- saving ----

struct SaveData_DailyTask {
    int64_t lastRefreshTime = 0;
    int allTaskFinishDays = 0;
    std::vector<CountedTask> savaData_DailyTaskVos;
    bool extraRewardReceived = false;
    static const SaveFields<SaveData_DailyTask> fields;
};
SAVE_FIELDS(SaveData_DailyTask, Key(0, &R::lastRefreshTime), Key(1, &R::allTaskFinishDays),
            Key(2, &R::savaData_DailyTaskVos).IfAny().KeyedBy(&CountedTask::taskID), Key(3, &R::extraRewardReceived))

struct DailyTaskKeeper {
    using M = DailyTaskManager;
    static SaveData_DailyTask Save() {
        // The values are matched to the fields of SaveData_DailyTask by their order alone, so both
        // have to be changed together.
        return {M::lastRefreshTime.ToFileTime(), M::allTaskFinishDays, M::tasks.tasks, M::extraRewardReceived};
    }
    // If totalDays were 7, a saved 7 would stay 7 with the reward received, but become 0 without
    // it. A 9 would become 7 or 2.
    static void Restore(const SaveData_DailyTask& saved) {
        M::lastRefreshTime = TvDate::SavedTime(saved.lastRefreshTime);
        // A full row shows until the next day begins anew.
        M::allTaskFinishDays = saved.extraRewardReceived ? std::min(saved.allTaskFinishDays, M::totalDays)
                                                         : saved.allTaskFinishDays % M::totalDays;
        M::extraRewardReceived = saved.extraRewardReceived;
        M::tasks.Restore(saved.savaData_DailyTaskVos);
    }
};
static const bool kept =
    PlayerShares::Keep<SaveData_DailyTask>(66, "daily tasks", DailyTaskKeeper::Save, DailyTaskKeeper::Restore);
