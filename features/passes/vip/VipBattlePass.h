// The VIP pass: for sixteen days four tasks a day fill it, and the missions of four islands by night, which come one
// after the other. The publisher names it for some days; whoever begins on the last of them has all sixteen, too. They
// count from the day on which he first opens it with all that belongs to it.
//
//     VipBattlePass::vip.AddScore(20);
#pragma once

#include "engine/scene/Enumeration.h"
#include "features/passes/BattlePass.h"
#include "features/passes/vip/VipPassInfo.h"
#include "features/tasks/TaskList.h"

ENUMERATION(VipDailyTaskType, 打开礼盒, 挖掘资源, 完成订单, 收集食材, 采集资源车, 消耗体力, 使用金币, 完成全部每日任务,
            商店购买物品, 一次合成5个物品, 收集漂浮物, 幸运抽奖)

class VipPeriod : public PassPeriod {
public:
    using PassPeriod::PassPeriod;
    const VipPassInfo* Info() const override { return VipPassInfo::Find(name); }
    void LoadLevels() override;
    bool IsInEventTime() const override;
    bool HaveRed() const override;
    std::string PanelName() const override;
    std::string HintDialog() const override { return Info() ? Info()->hintUIPath : ""; }
    std::string LevelText(int level) const override;
    void OpenPanel() override;
    void OnClear() override;
};

struct SaveData_VipPass;

class VipBattlePass : public BattlePass {
public:
    static VipBattlePass vip;
    static constexpr int days = 16;
    const VipPassInfo* Info() const { return VipPassInfo::Find(running.name); }

    bool haveDownLoadRes = false;  // he has opened it with all that belongs to it
    void CheckRefresh() override;
    bool Counts(UIActivityEnum) const override { return false; }  // no tokens

    // ---- its islands ----
    // Of a mission there.
    void AddScore(int score);
    int curLevelTaskScore = 0;                          // on the present one
    int CurLevelIndex(const std::string& level) const;  // its place among them, from 1; 0: it's none of them
    bool HaveVipTaskData() const;                       // the player can sail to one, without a download

    // ---- its tasks ----
    static TaskList tasks;
    static constexpr int tasksADay = 4;
    bool CheckDailyTask();  // whether it has drawn new ones
    static bool TryAddTaskValue(VipDailyTaskType type, int value);
    bool Claim(int taskID);
    double GetLeftTaskTime() const;  // seconds

    SaveData_VipPass Save() const;
    void Restore(const SaveData_VipPass& saved);

private:
    friend class VipPeriod;
    VipBattlePass();
    void TryBegin();
    void SetActivityStartTime();  // today
    bool CheckMoudleRes();

    std::vector<std::string> begun;  // by name and the publisher's date: none begins twice
    Date lastTaskRefreshTime;
};
