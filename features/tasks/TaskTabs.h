// The tabs of the task panel. Each is a list of tasks below a head of its own; the panel shows the list.
#pragma once

#include "engine/tween/Tweens.h"
#include "features/missions/Finding.h"
#include "features/tasks/TaskList.h"
#include "game/economy/Reward.h"
#include "game/ui/widgets/Rows.h"

class Slider;
class TaskUIPanel;

class TaskTabMenu : public Component {
    DESCRIBED(TaskTabMenu, Component)
public:
    TaskUIPanel* panel = nullptr;
    bool tweenShowed = false;  // it has faded in since the panel opened

    virtual TaskList& List() const = 0;
    virtual AnyTask Key(const TaskRow& row) const = 0;  // for Finding
    virtual bool IsOpen() const = 0;
    virtual bool HaveRed() const = 0;
    virtual void FillHead() = 0;
    virtual std::vector<CountedTask> Shown() const { return List().tasks; }
    virtual std::vector<Reward> Rewards(const TaskRow& row) const { return {row.reward}; }
    // The player takes the reward of one; icons start from there.
    virtual void Claim(int taskID, SceneObject& from);
    virtual double SecondsLeft() const { return 0; }  // until the list begins anew; 0: it doesn't
    virtual bool CheckRefresh() { return false; }

protected:
    SceneObject& Part(std::string_view path) const { return *Ref(Object().Find(path)); }
};

// Five days, each with a reward for all of its tasks. That is a task of its own at the end of the list, with id 0.
class DailyTaskTabMenu : public TaskTabMenu {
    DESCRIBED(DailyTaskTabMenu, TaskTabMenu)
public:
    TaskList& List() const override;
    AnyTask Key(const TaskRow& row) const override { return DailyTaskType(row.type); }
    bool IsOpen() const override;
    bool HaveRed() const override;
    void FillHead() override;
    std::vector<CountedTask> Shown() const override;
    std::vector<Reward> Rewards(const TaskRow& row) const override;
    void Claim(int taskID, SceneObject& from) override;
    double SecondsLeft() const override;
    bool CheckRefresh() override;

private:
    mutable TaskRow all;
};

// A bar that the week's tasks fill, with five rewards along it.
class WeeklyTaskTabMenu : public TaskTabMenu {
    DESCRIBED(WeeklyTaskTabMenu, TaskTabMenu)
public:
    TaskList& List() const override;
    AnyTask Key(const TaskRow& row) const override { return WeeklyTaskType(row.type); }
    bool IsOpen() const override;
    bool HaveRed() const override;
    void FillHead() override;
    std::vector<Reward> Rewards(const TaskRow& row) const override;
    void Claim(int taskID, SceneObject& from) override;
    double SecondsLeft() const override;
    bool CheckRefresh() override;
    void OnClickHintBtn();

private:
    void ShowExp(int exp);
    void OnGetExtraReward(int mark, SceneObject& from);
    int preExp = 0;  // on the bar
    TweenHandle counting;
};

// A button for each level of the island, and a gift for who has done all.
class NewbieTaskTabMenu : public TaskTabMenu {
    DESCRIBED(NewbieTaskTabMenu, TaskTabMenu)
public:
    int maxShowCount = 8;  // levels

    TaskList& List() const override;
    AnyTask Key(const TaskRow& row) const override { return NewbieTaskType(row.type); }
    bool IsOpen() const override;
    bool HaveRed() const override;
    void FillHead() override;
    std::vector<CountedTask> Shown() const override;
    void OnPrereeeExtraReward();
    void OnReleaseExtraReward();
    void OnReceiveExtraReward();

private:
    void OnTabClicked(int level);
    int level = 1;
};

// What a gift holds, shown while the finger rests on it, and after a mere tap for long enough to be read.
class NewbieRewardTip : public Component {
    DESCRIBED(NewbieRewardTip, Component)
public:
    void Show(const std::vector<Reward>& rewards);  // those of none or of an unknown object are left out
    void Hide() { leaving = Run(Leave()); }

protected:
    void Disabled() override { Object().SetActive(false); }

private:
    Routine Leave();

    RoutineHandle leaving;
};
