/*
 * Runs the weekly tasks: it counts the player's deeds for them, begins them anew each Monday and
 * keeps the week's experience with its extra rewards. Deeds reach the list through the table of
 * counts. Claimed tasks add experience through OnReceive, and extra rewards are claimed by their
 * mark. CheckRefresh may be called at any time and does nothing within the same week; it runs on a
 * new day, on entering a level and after loading a save.
 */
#include "features/tasks/WeeklyTaskManager.h"

#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/PlayerRecord.h"

TaskList WeeklyTaskManager::tasks("_Data_Weekly Task");

// Each line leads from a deed to the task it counts for; the merge names in addition what has to
// be merged.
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

// ---- a new week ----

static const bool looksAtDate = Moments::NewDay.Join("weekly tasks", [] { WeeklyTaskManager::CheckRefresh(); }) &&
                                Moments::LevelEntered.Join(LevelTurn::DailyTasks, "weekly tasks",
                                                           [](Level&) { WeeklyTaskManager::CheckRefresh(); });

bool WeeklyTaskManager::CheckRefresh() {
    Date now = TvDate::Now();
    // Sunday is day 0 of the week here, so Monday gives (1 + 6) % 7 = 0, Wednesday 2 and Sunday 6
    // days since Monday.
    int sinceMonday = (int(now.DayOfWeek()) + 6) % 7;
    Date monday = now.Midnight().AddDays(-sinceMonday);
    // A week that lies ahead, since the clock was, counts as this one.
    lastRefreshTime = std::min(lastRefreshTime, monday);
    // The last refresh is kept as a Monday's midnight: late on Sunday less than 7 days have
    // passed, and at the next midnight exactly 7. Several missed weeks lead to one new beginning.
    if (now - lastRefreshTime < TimeSpan::FromDays(7)) return false;
    // Takes Monday and not the present time, or a player who first comes on Thursday would get the
    // next week on a Thursday.
    lastRefreshTime = monday;
    // Marks and experience are cleared before the tasks begin, since that tells listeners, who
    // then read all three.
    rewardReceivedMark = {};
    currentExp = 0;
    tasks.Begin();
    return true;
}

// ---- the week's experience ----

bool WeeklyTaskManager::OnReceive(int taskID) {
    // Experience is added only if the claim succeeds, so a task gives it once.
    if (!tasks.Claim(taskID)) return false;
    currentExp += tasks.Row(taskID)->exp;
    return true;
}

bool WeeklyTaskManager::IsExtraRewardReceived(int mark) {
    // Marks count from 1 and the array from 0; a mark outside the range counts as not received
    // instead of reading past the array.
    return mark >= 1 && mark <= marks && rewardReceivedMark[size_t(mark - 1)] == 1;
}

std::optional<Reward> WeeklyTaskManager::ExtraReward(int mark) {
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_Weekly Task Reward"}).Rows) {
        if (row["Mark"].Int32() != mark) continue;
        int currency = row.Optional("Reward ID").Int32();
        // Without a currency the reward is an object, named by its prefab. A mark that has no row
        // gives no reward.
        if (currency < 1) return Reward(row["PrefabName"].String(), row["Reward Count"]);
        return Reward(CurrencyID(currency), row["Reward Count"]);
    }
    return {};
}

std::optional<Reward> WeeklyTaskManager::ClaimExtraReward(int mark) {
    // The range is checked first, because the mark becomes an index below.
    if (mark < 1 || mark > marks || !CanReceive(mark)) return {};
    rewardReceivedMark[size_t(mark - 1)] = 1;
    return ExtraReward(mark);
}

// ---- saving ----

struct SaveData_WeeklyTask {
    int64_t lastRefreshTime = 0;
    int rewardReceivedMark_1 = 0, rewardReceivedMark_2 = 0, rewardReceivedMark_3 = 0, rewardReceivedMark_4 = 0,
        rewardReceivedMark_5 = 0;
    std::vector<CountedTask> saveData_WeeklyTaskVos;
    int currentExp = 0;
    static const SaveFields<SaveData_WeeklyTask> fields;
};
// The numbers are the places in the save, so they have to stay with their fields; a new field
// needs a number of its own.
SAVE_FIELDS(SaveData_WeeklyTask, Key(0, &R::lastRefreshTime), Key(1, &R::rewardReceivedMark_1),
            Key(2, &R::rewardReceivedMark_2), Key(3, &R::rewardReceivedMark_3), Key(4, &R::rewardReceivedMark_4),
            Key(5, &R::rewardReceivedMark_5), Key(6, &R::saveData_WeeklyTaskVos), Key(7, &R::currentExp))

struct WeeklyTaskKeeper {
    using M = WeeklyTaskManager;
    static SaveData_WeeklyTask Save() {
        const auto& mark = M::rewardReceivedMark;
        // The values go into the fields by position, and swapped marks would still compile, so
        // keep the order of the struct.
        return {M::lastRefreshTime.ToFileTime(),
                mark[0],
                mark[1],
                mark[2],
                mark[3],
                mark[4],
                M::tasks.tasks,
                M::currentExp};
    }
    static void Restore(const SaveData_WeeklyTask& saved) {
        M::lastRefreshTime = TvDate::SavedTime(saved.lastRefreshTime);
        M::rewardReceivedMark = {saved.rewardReceivedMark_1, saved.rewardReceivedMark_2, saved.rewardReceivedMark_3,
                                 saved.rewardReceivedMark_4, saved.rewardReceivedMark_5};
        M::currentExp = saved.currentExp;
        M::tasks.Restore(saved.saveData_WeeklyTaskVos);
        // Has to come last: it compares the restored date, and if the week has ended since, it
        // clears what was just restored.
        M::CheckRefresh();
    }
};
static const bool kept =
    PlayerShares::Keep<SaveData_WeeklyTask>(67, "weekly tasks", WeeklyTaskKeeper::Save, WeeklyTaskKeeper::Restore);
