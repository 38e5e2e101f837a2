// The VIP pass: rewards for the tasks of sixteen days.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(VipDailyTaskType, 打开礼盒, 挖掘资源, 完成订单, 收集食材, 采集资源车, 消耗体力, 使用金币, 完成全部每日任务,
            商店购买物品, 一次合成5个物品, 收集漂浮物, 幸运抽奖)

class VipBattlePassMgr {
public:
    static void AddExp(int exp) { UNBUILT("the VIP pass"); }
    static bool TryAddTaskValue(VipDailyTaskType type, int value) {
        UNBUILT("the VIP pass");
        return false;
    }
};
