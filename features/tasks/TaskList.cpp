/*
 * Reads task tables into rows and keeps the running tasks that point to them. LoadRows has to come
 * before Begin or Restore, because both tie tasks to rows that are loaded. Progress then goes
 * through Count or CountType, and Claim marks a finished task as received. Giving the reward is
 * left to the caller.
 */
#include "features/tasks/TaskList.h"

#include "engine/host/Log.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

// The row isn't saved, only the id; Restore finds the row again by it.
SAVE_FIELDS(CountedTask, Key(0, &R::taskID), Key(1, &R::currentCount), Key(2, &R::isReceived))

std::string CountedTask::Progress() const {
    return fmt::format("({}/{})", std::min(currentCount, row->target), row->target);
}

// Created at the first call, so lists that are globals in other files can use it whatever the
// order of static initialisation.
std::vector<TaskList*>& TaskList::All() {
    static std::vector<TaskList*> lists;
    return lists;
}

// ---- the rows ----

// A picture's parts stand apart by "|" or "/", whichever the table has.
static bool ReadPicture(const std::string& text, std::string& picture) {
    // Exactly one separator is allowed: "a/b" becomes "a|b", while "a" and "a/b/c" fail. An empty
    // cell is fine and leaves the picture empty.
    size_t gap = text.find_first_of("|/");
    if (text.empty()) return true;
    if (gap == std::string::npos || text.find_first_of("|/", gap + 1) != std::string::npos) return false;
    picture = text.substr(0, gap) + "|" + text.substr(gap + 1);
    return true;
}

TaskRow TaskList::Read(const ExcelRow& from) const {
    auto cell = [&](const char* caption) -> const ExcelCell& { return from.Optional(caption); };
    TaskRow row;
    row.id = from["Task ID"];
    const ExcelCell& type = cell(from.HasColumn("Task Type") ? "Task Type" : "TaskType");
    // Tables without a type, or lists without a reader for it, use the id as type.
    row.type = readType && type.HasValue() ? readType(type) : row.id;
    row.name = cell(from.HasColumn("TaskTitle") ? "TaskTitle" : "Task Name").String();
    row.description = cell(from.HasColumn("TaskDes") ? "TaskDes" : "Task Des").String();
    row.level = cell("LevelName").HasValue() ? cell("LevelName").String() : "Level_Home";
    row.levelCondition = cell("Level Condition").Int32();
    row.target = from["Target Count"];
    row.reward = {CurrencyID(cell("Reward ID").Int32()), from["Reward Count"].Int32()};
    row.exp = cell("Reawrd Exp").Int32();
    row.content = cell("Res Path").String();
    return row;
}

void TaskList::LoadRows() {
    for (TaskList* list : All()) {
        // Tasks point into rows, so they have to go before the rows do, or their pointers would
        // dangle.
        list->tasks.clear();
        list->rows.clear();
        for (const ExcelRow& from : ExcelTextDatabase({list->table}).Rows) {
            // Only a table that has this column can switch rows off by leaving the cell empty.
            if (from.HasColumn("Is Effective") && !from["Is Effective"].HasValue()) continue;
            TaskRow row = list->Read(from);
            if (!ReadPicture(from.Optional("UIAtlasName").String(), row.picture)) {
                Log::Error("{} has no picture \"{}\" for task {}", list->table, from["UIAtlasName"].String(), row.id);
                // One bad picture costs just its own row; the rest of the table still loads.
                continue;
            }
            list->rows.push_back(std::move(row));
        }
    }
}
static const bool loads = LoadSequence::Join("tasks", TaskList::LoadRows);

// ---- the tasks ----

void TaskList::Begin() {
    std::vector<const TaskRow*> all;
    for (const TaskRow& row : rows) all.push_back(&row);
    Begin(all);
}
// The chosen pointers must lead into this list's rows, as they are kept in the tasks. Former
// progress is thrown away.
void TaskList::Begin(const std::vector<const TaskRow*>& chosen) {
    tasks.clear();
    for (const TaskRow* row : chosen) tasks.push_back({.taskID = row->id, .row = row});
    if (!tasks.empty()) changed();
}

void TaskList::Restore(const std::vector<CountedTask>& saved) {
    tasks = saved;
    for (CountedTask& task : tasks) task.row = Row(task.taskID);
    // A task whose row has left the table is dropped, because the other methods read the row
    // without a test.
    std::erase_if(tasks, [](const CountedTask& task) { return !task.row; });
}

const TaskRow* TaskList::Row(int id) const {
    for (const TaskRow& each : rows)
        if (each.id == id) return &each;
    return nullptr;
}
CountedTask* TaskList::Find(int id) {
    for (CountedTask& each : tasks)
        if (each.taskID == id) return &each;
    return nullptr;
}
CountedTask* TaskList::OfType(int type) {
    for (CountedTask& each : tasks)
        if (each.row->type == type) return &each;
    return nullptr;
}

// A done task takes nothing more, but the step that finishes it isn't cut off: 4 of 5 plus 3
// becomes 7. True comes only from that step, and isDone is called before changed.
bool TaskList::Count(CountedTask& task, int count) {
    const bool wasDone = task.IsDone();
    if (!wasDone) task.currentCount += count;
    const bool isReached = !wasDone && task.IsDone();
    if (isReached) isDone(task);
    changed();
    return isReached;
}

bool TaskList::Claim(int id) {
    CountedTask* task = Find(id);
    if (!task || !task->CanReceive()) return false;
    task->isReceived = true;
    return true;
}

// Tells whether there is a task of this type, even if it was done already, not whether it has
// reached its target.
bool TaskList::CountType(int type, int count) {
    CountedTask* task = OfType(type);
    if (task) Count(*task, count);
    return task;
}

int TaskList::DoneCount() const {
    return int(std::count_if(tasks.begin(), tasks.end(), [](auto& each) { return each.IsDone(); }));
}
// True for an empty list as well, while HaveRed is false for one.
bool TaskList::AllReceived() const {
    return std::all_of(tasks.begin(), tasks.end(), [](auto& each) { return each.isReceived; });
}
bool TaskList::HaveRed() const {
    return std::any_of(tasks.begin(), tasks.end(), [](auto& each) { return each.CanReceive(); });
}
