/*
 * Counts deeds for the guide tasks, which are worked through in the order of the list: only the
 * first unclaimed one takes progress, with finished farms as the exception. Deeds and appearing
 * objects both go through Add, which also plays the flight once the task is at its target. All
 * counting needs the main island, the first level and a week that isn't over. The week's end is
 * set once by RecordEndTime and saved together with tasks and GUIDs.
 */
#include "features/tasks/TaskGuideManager.h"

#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/tables/ExcelCell.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"

// The table's type column holds enum names, so a reader is passed; here a task's type and its id
// are different things.
TaskList TaskGuideManager::tasks("_Data_TaskGuide",
                                 [](const ExcelCell& cell) { return int(cell.Enum<TaskGuideType>("guide tasks")); });

// ---- what counts ----

static constexpr DeedCount<TaskGuideType> counts[]{
    {DeedID::MergeFive, TaskGuideType::五合二合成2个铜币, ConstUtils::Magic_Coin_1_Root},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个银币, ConstUtils::Magic_Coin_2_Root},
    {DeedID::MergeFive, TaskGuideType::五合二合成2把钥匙, ConstUtils::Winnower_Root_1},
    {DeedID::MergeFive, TaskGuideType::合成一个大礼包, ConstUtils::Mission_OpenPosGift_2},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_1},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_3},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_5},
    {DeedID::UseRainbowStone, TaskGuideType::使用合成石合成7级农场的建造, ConstUtils::Post_6},
    {DeedID::CatchFloating, TaskGuideType::收集5个漂浮物},
    {DeedID::CollectIngredient, TaskGuideType::收集农作物},
    {DeedID::Dig, TaskGuideType::挖掘3次稻草资源车, ConstUtils::Post_Resources_Car},
    {DeedID::FeedBuilding, TaskGuideType::使用农场回收资源},
    {DeedID::FinishWithSuperWorker, TaskGuideType::使用超级工人完成3个建筑的修建},
};

// The flight needs a place to start from, so a deed without an object counts silently.
static void Add(TaskGuideType type, int count, SceneObject* from) {
    if (TaskGuideManager::TryAddTaskValue(type, count) && from) FlyTween::PlayTaskGuideTween(*from, FliesFrom::Board);
}

static const bool joined = Deeds::Count(
    "task guide", counts, [](TaskGuideType type, int count, const Deed& deed) { Add(type, count, deed.object); });

// Each finished farm counts once.
static const bool looksAtObjects =
    Moments::ObjectAppeared.Join(ObjectTurn::Tasks, "task guide", [](DrawnObject& object) {
        if (object.PrefabName != ConstUtils::Mission_PostEnd || !TaskGuideManager::CanAddGuid(object.GUID())) return;
        // Noted before it is counted, and also when nothing counts at the moment; the farm isn't
        // looked at again when its island is loaded the next time.
        TaskGuideManager::AddGuid(object.GUID());
        Add(TaskGuideType::完成一个农场的建造, 1, &object.Object());
    });

bool TaskGuideManager::CanAddGuid(uint64_t guid) {
    return std::find(cacheGuids.begin(), cacheGuids.end(), std::to_string(guid)) == cacheGuids.end();
}

// A finished farm counts before its turn, too.
bool TaskGuideManager::TryAddTaskValue(TaskGuideType type, int value) {
    const Level* level = Game::CurrentLevel();
    if (!level || !Hud::Instance()->isMainLand() || level->curLevel < firstLevel || !IsInEventTime()) return false;
    // A farm's task is looked up by its type anywhere in the list; everything else is offered to
    // the current task only.
    CountedTask* task = type == TaskGuideType::完成一个农场的建造 ? tasks.OfType(int(type)) : GetCurrentTaskVo();
    // Drops deeds of another kind than the current task: while digging is asked for, a caught
    // object changes nothing.
    if (!task || task->row->type != int(type)) return false;
    if (!task->IsDone()) tasks.Count(*task, value);
    // True also when the target had been reached before this call, not just at the step that
    // reaches it.
    return task->IsDone();
}

CountedTask* TaskGuideManager::GetCurrentTaskVo() {
    for (CountedTask& each : tasks.tasks)
        if (!each.isReceived) return &each;
    return nullptr;
}

// ---- the week ----

bool TaskGuideManager::RecordEndTime() {
    // Called whenever the button's visibility is asked for, so a second call must leave the end
    // alone; otherwise the week would start over each time.
    if (endTime) return false;
    endTime = TvDate::Now().AddDays(durationDays);
    return true;
}
// Without an end the week hasn't begun, and that counts as being in time. SecondsLeft gives 0 for
// it and falls below 0 once the end has passed.
bool TaskGuideManager::IsInEventTime() { return !endTime || SecondsLeft() >= 0; }
double TaskGuideManager::SecondsLeft() { return endTime ? (*endTime - TvDate::Now()).TotalSeconds() : 0; }

// ---- saving ----

struct SaveData_GuideTask {
    std::vector<CountedTask> saveData_GuideTaskVos;
    std::vector<std::string> cacheGuides;
    // Tells an end that isn't set from a stored time of 0.
    bool haveRecordTime = false;
    int64_t endTime = 0;
    static const SaveFields<SaveData_GuideTask> fields;
};
SAVE_FIELDS(SaveData_GuideTask, Key(0, &R::saveData_GuideTaskVos).IfAny().KeyedBy(&CountedTask::taskID),
            Key(1, &R::cacheGuides), Key(2, &R::haveRecordTime), Key(3, &R::endTime))

struct GuideTaskKeeper {
    using M = TaskGuideManager;
    static SaveData_GuideTask Save() {
        return {M::tasks.tasks, M::cacheGuids, M::endTime.has_value(), M::endTime ? M::endTime->ToFileTime() : 0};
    }
    static void Restore(const SaveData_GuideTask& saved) {
        // Nothing saved means a new player, who starts with all rows of the table.
        if (saved.saveData_GuideTaskVos.empty())
            M::tasks.Begin();
        else
            M::tasks.Restore(saved.saveData_GuideTaskVos);
        M::cacheGuids = saved.cacheGuides;
        // Cleared first, so that a save without an end doesn't keep the one that was set before it
        // was loaded.
        M::endTime.reset();
        if (saved.haveRecordTime) M::endTime = TvDate::SavedTime(saved.endTime);
    }
};
static const bool kept =
    PlayerShares::Keep<SaveData_GuideTask>(89, "guide tasks", GuideTaskKeeper::Save, GuideTaskKeeper::Restore);
