/*
 * Turns what the player does into progress on the newcomers' tasks and saves it. Deeds, appearing
 * objects and entered levels come in through hooks that are joined at static initialisation;
 * nearly all of them end in TryAddNewbieTaskValue, which compares the task's level with the home
 * island's before it counts. A finished task of the last level also moves the closing task on.
 * Once the last reward and all tasks have been received, the hooks for deeds, people and objects
 * return early.
 */
#include "features/tasks/NewbieTaskManager.h"

#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/sdk/InnerMetrics.h"

// No reader for types is given, so TaskList takes each row's id as its type. The code below
// depends on it: it hands values of NewbieTaskType to Find, which compares ids.
TaskList NewbieTaskManager::tasks("_Data_Newbie Task");

// ---- what counts ----

// Where two or three tasks are alike, all count, but for the missions: the second waits for the first.
static constexpr DeedCount<NewbieTaskType> counts[]{
    {DeedID::Merge, NewbieTaskType::唤醒角色1, ConstUtils::NewbieTask_WakeUp_Role_1},
    {DeedID::Merge, NewbieTaskType::唤醒角色2, ConstUtils::NewbieTask_WakeUp_Role_2},
    {DeedID::Merge, NewbieTaskType::任意合并一次},
    {DeedID::Merge, NewbieTaskType::合成资源},
    {DeedID::Merge, NewbieTaskType::合并农作物, nullptr, CategoryID::Crops},
    {DeedID::MergeFive, NewbieTaskType::合成两名工人, ConstUtils::NewbieTask_Merge2Woker, CategoryID::ANY, 2},
    {DeedID::MergeFive, NewbieTaskType::一次合并五个风车1, nullptr, CategoryID::Winnower},
    {DeedID::MergeFive, NewbieTaskType::一次合并五个风车2, nullptr, CategoryID::Winnower},
    {DeedID::CatchFloating, NewbieTaskType::抓住漂浮物},
    {DeedID::CollectIngredient, NewbieTaskType::采集5个马铃薯},
    {DeedID::ClearFog, NewbieTaskType::解开迷雾},
    {DeedID::OpenGift, NewbieTaskType::打开两个礼盒},
    {DeedID::OpenGift, NewbieTaskType::打开礼盒},
    {DeedID::OpenFreeGift, NewbieTaskType::打开两个礼盒},
    {DeedID::OpenFreeGift, NewbieTaskType::打开礼盒},
    {DeedID::OpenCharacterGift, NewbieTaskType::打开宝藏},
    {DeedID::StartBuilding, NewbieTaskType::建造邮局车, nullptr, CategoryID::ResourcesFixCar},
    {DeedID::Produce, NewbieTaskType::采集建筑},
    {DeedID::DigOut, NewbieTaskType::挖光两个资源},
    {DeedID::Dig, NewbieTaskType::采集任意资源},
    {DeedID::Dig, NewbieTaskType::采集任意资源2},
    {DeedID::Dig, NewbieTaskType::采集任意资源3},
    {DeedID::Dig, NewbieTaskType::开采矿藏, nullptr, CategoryID::ResourcesCar},
    {DeedID::SendWorker, NewbieTaskType::派遣工人},
    {DeedID::SendWorker, NewbieTaskType::完成建造},
    {DeedID::SpendSuperWorker, NewbieTaskType::消费一名超级工人},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单1},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单2},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单3},
    {DeedID::FinishMission, NewbieTaskType::完成主线任务},
    {DeedID::LogInAnotherDay, NewbieTaskType::累计登录两天},
    {DeedID::SpendCoins, NewbieTaskType::使用金币},
    {DeedID::SpendEnergy, NewbieTaskType::消耗体力},
    {DeedID::DrawLuckyEnergy, NewbieTaskType::幸运抽奖},
    {DeedID::DrawLuckyEnergy, NewbieTaskType::幸运抽奖2},
};
// Runs for each entry of the table above that fits a deed, so one deed can move several tasks.
static const bool joined = Deeds::Count("newcomer tasks", counts, [](NewbieTaskType type, int count) {
    if (NewbieTaskManager::IsNewbieTaskFinished()) return;
    if (type == NewbieTaskType::完成主线任务) {
        // The missions have one entry in the table but two tasks. As long as the first isn't done
        // it takes the count; from then on the same deed goes to the second. The mission that
        // completes the first doesn't count for the second as well.
        const CountedTask* first = NewbieTaskManager::tasks.Find(int(type));
        if (first && first->IsDone()) type = NewbieTaskType::完成主线任务2;
    }
    NewbieTaskManager::TryAddNewbieTaskValue(type, count);
});

// Who came on more days than his task has counted gets them now.
static const bool countsDays = Moments::LevelEntered.Join("newcomer tasks", [](Level&) {
    CountedTask* task = NewbieTaskManager::tasks.OfType(int(NewbieTaskType::累计登录两天));
    // Only the difference to 2 is added, so entering levels again on the same day adds nothing
    // more: with 1 counted and five days gone by, 1 is added; with 2 counted, nothing. This goes
    // straight to the list, without the comparison of levels in TryAddNewbieTaskValue.
    if (InnerMetrics::DaysSinceFirstLogin() > 1 && task && task->currentCount < 2)
        NewbieTaskManager::tasks.Count(*task, 2 - task->currentCount);
});

// Nobody wakes twice: who is awake before the island has the task's level counts when it has.
static void CountAwake(Level&) {
    if (NewbieTaskManager::IsNewbieTaskFinished()) return;
    for (auto [role, type] : {std::pair{1, NewbieTaskType::唤醒角色1}, {2, NewbieTaskType::唤醒角色2}}) {
        // A task that is done is passed over, so this can run at each entered level without
        // counting a person again.
        const CountedTask* task = NewbieTaskManager::tasks.Find(int(type));
        if (task && !task->IsDone() && Questions::HasRole(role)) NewbieTaskManager::TryAddNewbieTaskValue(type, 1);
    }
}
// Two moments are needed: entering covers an island that has the level already, rising covers one
// that reaches it while the player is there.
static const bool countsAwake[]{Moments::LevelEntered.Join("newcomer tasks: people", CountAwake),
                                Moments::IslandRose.Join("newcomer tasks: people", CountAwake)};

// Each gift and each foundation counts once.
static const bool looksAtObjects =
    Moments::ObjectAppeared.Join(ObjectTurn::Tasks, "newcomer tasks", [](DrawnObject& object) {
        const std::string& name = object.PrefabName;
        // Gifts are known by the beginning of their name, so all kinds of them count; the
        // foundation has to match its name exactly.
        bool isGift = name.starts_with("Post_Gift_");
        if (!isGift && name != ConstUtils::NewbieTask_Unlock_BuildBase) return;
        // The test for the end comes first, so that the saved list of GUIDs stops growing once the
        // tasks are over.
        if (NewbieTaskManager::IsNewbieTaskFinished() || !NewbieTaskManager::CanAdd(object.GUID())) return;
        // The GUID is noted whether or not the task takes the value. An object that appears while
        // the island's level is still too low is used up and won't count when it is loaded again.
        NewbieTaskManager::AddCacheGuids(object.GUID());
        NewbieTaskManager::TryAddNewbieTaskValue(isGift ? NewbieTaskType::获得两个礼盒 : NewbieTaskType::解锁建筑地基,
                                                 1);
    });

// GUIDs are kept as decimal text, so the number has to be converted just as AddCacheGuids does it,
// or nothing would be found.
bool NewbieTaskManager::CanAdd(uint64_t guid) {
    return std::find(newbieTaskGuids.begin(), newbieTaskGuids.end(), std::to_string(guid)) == newbieTaskGuids.end();
}

// What comes before the island has the task's level is lost.
void NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType type, int value) {
    // A task can be absent, as Restore drops those whose row is gone from the table; then the
    // value is ignored.
    CountedTask* task = tasks.Find(int(type));
    if (!task || task->isReceived) return;
    int level = GetMainLandLevel();
    // Level 0 means that no home island was found, and then the level holds nothing back.
    // Otherwise a task with condition 5 ignores what is done at level 4 and counts from 5 on.
    if (level >= 1 && level < task->row->levelCondition) return;
    // The last one counts those that are done of the last level.
    CountedTask* last = tasks.Find(int(NewbieTaskType::全部完成));
    // Count is true only at the moment when the target is reached, so the recount below runs once
    // for each finished task of the last level. The closing task itself is left out, or it would
    // count itself.
    if (!tasks.Count(*task, value) || !last || task == last || task->row->levelCondition != lastLevel) return;
    int done = 0;
    for (const CountedTask* each : OfLevel(lastLevel)) done += each != last && each->IsDone();
    // Count adds, so it gets the difference to the fresh total: with 3 on the closing task and 4
    // others done, it gets 1. Recounting rather than adding 1 also makes up for a finish that was
    // missed.
    tasks.Count(*last, done - last->currentCount);
}

// Away from home it stands in the save, and changes only there. Reading it takes long, so it is remembered.
static std::optional<int> savedLevel;
// Without this an old number would survive a visit home: 4 is read while away, the island rises to
// 5 during the visit, and the next trip would still find 4.
static const bool forgets = Moments::SceneLeft.Join("newcomer tasks", [] { savedLevel.reset(); });

int NewbieTaskManager::GetMainLandLevel() {
    const Level* here = Game::CurrentLevel();
    // At home the live level answers, as the save may be behind it.
    if (here && here->Data().IsAHomeArea) return here->curLevel;
    if (!savedLevel) {
        auto home = Level::LoadSaveFileWithID("Level_Home");
        // A missing save is remembered as 0, too, so it isn't looked for again at each deed.
        savedLevel = home ? home->m_CurLevel : 0;
    }
    return *savedLevel;
}

// The pointers lead into the list's own vector. They hold until the tasks are begun or restored
// anew, so don't keep them.
std::vector<CountedTask*> NewbieTaskManager::OfLevel(int level) {
    std::vector<CountedTask*> found;
    for (CountedTask& each : tasks.tasks)
        if (each.row->levelCondition == level) found.push_back(&each);
    return found;
}

// ---- the last reward ----

const std::vector<Reward>& NewbieTaskManager::ExtraReward() {
    // Built at the first call and kept for good, so the reference stays valid for callers.
    static const std::vector<Reward> rewards{{CurrencyID::Energy, 200},
                                             {CurrencyID::Emblems, 100},
                                             {CurrencyID::Premium, 20},
                                             Reward("Seed_Gift_3"),
                                             Reward("SuperWorker_5")};
    return rewards;
}

// CanReceive is read before the mark is set, since it turns false with it. The first call after
// all tasks are done gives true, the next one false, so the reward can't be given twice.
bool NewbieTaskManager::SetExtraRewardReceived() {
    const bool canReceive = CanReceive();
    isExtraRewardReceived |= canReceive;
    return canReceive;
}

// ---- saving; the mark of the last reward lies with what it gives, so that a crash takes both or neither ----

static const bool kept[]{
    PlayerShares::Keep<std::vector<CountedTask>>(
        65, "newcomer tasks", [] { return NewbieTaskManager::tasks.tasks; },
        [](const std::vector<CountedTask>& saved) {
            // An empty list is taken for a player who hasn't begun, and he gets every row of the
            // table.
            if (saved.empty())
                NewbieTaskManager::tasks.Begin();
            else
                NewbieTaskManager::tasks.Restore(saved);
            // The remembered level belongs to the save that was loaded before.
            savedLevel.reset();
        }),
    PlayerShares::Keep(76, "things counted for newcomer tasks", &NewbieTaskManager::newbieTaskGuids),
    PlayerShares::Keep<int>(
        91, "the newcomers' last reward", [] { return int(NewbieTaskManager::isExtraRewardReceived); },
        [](int saved) { NewbieTaskManager::isExtraRewardReceived = saved != 0; }),
};
