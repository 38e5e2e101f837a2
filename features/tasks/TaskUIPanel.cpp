/*
 * Shows one tab of tasks at a time and lets the player claim them. Created collects the tabs and
 * listens to their lists, so each count redraws an open panel. Fill does the drawing: it asks the
 * current tab for its head, tasks and rewards, sorts the tasks and gives the buttons their
 * answers. A claim goes to the tab and is followed by a refresh, which moves the row to its new
 * place.
 */
#include "features/tasks/TaskUIPanel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Widget.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/tasks/TaskTabs.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(TaskUIPanel)

static const bool joined[]{
    // Joined as the program starts, so the HUD button has its mark and badge before a panel was
    // ever created.
    HudButton::Marks("TaskUIPanel", TaskRedUtils::HaveAnyRed),
    HudButton::Badge("TaskUIPanel",
                     [] {
                         const TaskList& tasks = DailyTaskManager::tasks;
                         bool isOpen = TaskRedUtils::IsOpen(TaskRedUtils::dailyGuideMark) && !tasks.tasks.empty();
                         // With 3 of 5 daily tasks done the badge reads "3/5"; a closed or empty
                         // list gives no text.
                         return isOpen ? fmt::format("{}/{}", tasks.DoneCount(), tasks.tasks.size()) : "";
                     }),
};

void TaskUIPanel::Created() {
    SlidingPanel::Created();
    // Tabs that are switched off have to be found as well. Their order here is the tab number by
    // which the other methods reach them.
    for (TaskTabMenu* each : dialog->GetAllInChildren<TaskTabMenu>(SceneObject::WithInactive)) {
        tabs.push_back(each);
        each->panel = this;
        each->List().changed.Add(this, &TaskUIPanel::OnCount);
    }
}

bool TaskUIPanel::GetIsActiveAtIndex(int tab) const { return tabs[size_t(tab)]->IsOpen(); }
bool TaskUIPanel::TabRedShow(int tab) const { return tabs[size_t(tab)]->HaveRed(); }

void TaskUIPanel::OnShow() {
    // Done before the base shows the panel, so that the first drawing of each tab fades in again.
    for (TaskTabMenu* each : tabs) each->tweenShowed = false;
    SlidingPanel::OnShow();
}

// Claims give coins, which tasks count again.
void TaskUIPanel::OnCount() {
    if (isOnShow) Refresh();
}

std::vector<CountedTask> TaskUIPanel::ReadyFirst(std::vector<CountedTask> tasks) {
    // A claimed task is also done, so the claim is asked first. Tasks at 1/3, 3/3 claimed and 3/3
    // unclaimed get ranks 1, 2 and 0, and the last one moves to the top. The sort is stable, so
    // equal ranks keep the order of the list.
    auto rank = [](const CountedTask& task) { return task.isReceived ? 2 : task.IsDone() ? 0 : 1; };
    std::stable_sort(tasks.begin(), tasks.end(), [&](auto& one, auto& other) { return rank(one) < rank(other); });
    return tasks;
}
void TaskUIPanel::ShowTask(Parts row, const CountedTask& task) {
    const TaskRow& about = *task.row;
    row.Is(about.id);
    row.Shown("Ready", task.CanReceive());
    row.Shown("Icon", !about.picture.empty());
    if (!about.picture.empty()) row.Picture("Icon", about.picture);
    row.Shown("Text", !about.picture.empty());
    row.Shown("Texts", about.picture.empty());
    std::string text = ScriptLocalization::Get(about.name) + " " + task.Progress();
    // A row has two layouts: with a picture the text stands in "Text", without one in "Texts",
    // which has room for the description.
    row.Text(about.picture.empty() ? "Texts/Name" : "Text", text);
    row.Text("Texts/Description", about.description.empty() ? "" : ScriptLocalization::Get(about.description));
    row.Shown("Take", task.CanReceive());
    row.Shown("Taken", task.isReceived);
}

void TaskUIPanel::Fill() {
    TaskTabMenu& tab = *tabs[size_t(Tab())];
    // Comes first, since it may begin the list anew, and the head, clock and rows below are drawn
    // from that list.
    tab.CheckRefresh();
    tab.FillHead();
    if (tab.SecondsLeft() > 0)
        time->Count([&tab] { return tab.SecondsLeft(); }, {this, [this] { Refresh(); }});
    else
        time->Object().SetActive(false);

    rows->Show(ReadyFirst(tab.Shown()), [&](Parts row, const CountedTask& task) {
        const TaskRow& about = *task.row;
        ShowTask(row, task);

        std::vector<Reward> rewards = tab.Rewards(about);
        row.Shown("Gift", rewards.empty());
        row.Get<Rows>("Rewards").Show(rewards,
                                      [](Parts cell, const Reward& each) { cell.Get<ItemCell>("").Show(each); });

        row.Shown("Find", !task.IsDone() && Finding::Knows(tab.Key(about)));
        // The answers keep key and id by value, because the task belongs to a sorted copy that is
        // gone after this call.
        row.OnClick("Find", [this, key = tab.Key(about)] {
            Finding::Lead(key);
            OnClickClose();
        });
        row.OnClick("Take", [this, id = about.id, from = Ref(row["Take"])] {
            tabs[size_t(Tab())]->Claim(id, *from);
            Refresh();
        });
    });
    // Only the first drawing after the panel opened fades in; later refreshes would flicker
    // otherwise.
    if (!std::exchange(tab.tweenShowed, true)) FadeIn(tab);
}

// The head, and one row after the other.
void TaskUIPanel::FadeIn(TaskTabMenu& tab) {
    auto fade = [](SceneObject& part, float delay) {
        part.Get<Widget>()->color.a = 0;
        // Stops only an earlier fade and leaves other tweens of the part running.
        Tweens::Stop(part, {.kind = "Fade"});
        Tweens::FadeTo(part, 1, 0.3f).Delay(delay);
    };
    fade(tab.Object(), 0);
    // Row 0 starts at once, row 1 after 0.1 seconds, row 2 after 0.2, until there is no further
    // row.
    for (int i = 0; SceneObject* row = (*rows)[i]; ++i) fade(*row, 0.1f * float(i));
}
