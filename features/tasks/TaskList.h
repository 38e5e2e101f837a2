// A list of tasks that count what the player does, each with a reward that is claimed once. Daily, weekly, newcomer and
// guide tasks are such lists; what is special about each stands in its manager:
//
//     static TaskList tasks("_Data_Weekly Task");
//     if (CountedTask* task = tasks.OfType(int(WeeklyTaskType::使用金币))) tasks.Count(*task, 50);
//     if (tasks.Claim(task.taskID)) Gain(task.row->reward, button);
//
//     list       begins anew     counts                           record in the player's save
//     daily      each midnight   always                           66, tasks by id
//     weekly     each Monday     always                           67, tasks in their order
//     newcomer   never           from the island's level on       65, in their order; 76 counted things; 91 last reward
//     guide      never           the current one, for a week      89, tasks by id
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "game/economy/ItemData.h"
#include "game/save/records/SaveFields.h"

class ExcelCell;
class ExcelRow;

// One row of a list's table. Texts are terms, pictures are written "atlas|drawing".
struct TaskRow {
    int id = 0;
    int type = 0;  // what it counts; the id where the table doesn't tell
    std::string name, description, picture;
    std::string level;       // the island where it can be done
    int levelCondition = 0;  // the home island's level from which on it counts
    int target = 0;
    ItemData reward{CurrencyID::NONE, 0};
    int exp = 0;          // for the week
    std::string content;  // the template that explains it
};

struct CountedTask {
    int taskID = 0, currentCount = 0;
    bool isReceived = false;       // its reward was claimed
    const TaskRow* row = nullptr;  // isn't saved

    bool IsDone() const { return currentCount >= row->target; }
    bool CanReceive() const { return IsDone() && !isReceived; }
    std::string Progress() const;  // "3/10"
    static const SaveFields<CountedTask> fields;
};

class TaskList {
public:
    using ReadType = int (*)(const ExcelCell&);  // of the column "TaskType"
    explicit TaskList(const char* table, ReadType readType = nullptr) : table(table), readType(readType) {
        All().push_back(this);
    }

    std::vector<TaskRow> rows;
    std::vector<CountedTask> tasks;
    Event<> changed;                   // after each count, and when others begin
    Event<const CountedTask&> isDone;  // one has reached its target

    static void LoadRows();  // of all lists
    void Begin();            // a task for each row
    void Begin(const std::vector<const TaskRow*>& chosen);
    void Restore(const std::vector<CountedTask>& saved);  // those whose row is gone go, too

    const TaskRow* Row(int id) const;
    CountedTask* Find(int id);
    CountedTask* OfType(int type);  // the first one
    // Whether it has just reached its target. One that had counts no further.
    bool Count(CountedTask& task, int count);
    bool CountType(int type, int count);  // for the first one of that type; false without one
    // Whether it was there to claim; the caller gives its reward.
    bool Claim(int id);

    int DoneCount() const;
    bool AllDone() const { return !tasks.empty() && DoneCount() == int(tasks.size()); }
    bool AllReceived() const;
    bool HaveRed() const;  // a reward waits

private:
    static std::vector<TaskList*>& All();
    TaskRow Read(const ExcelRow& from) const;
    const char* table;
    ReadType readType;
};
