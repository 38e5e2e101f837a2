// The tasks of the week.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(WeeklyTaskType, None, 幸运抽奖, 商店领取免费礼盒, 使用彩虹石, 商店购买物品, 采集建筑, 合成顶级风车,
            使用钞票, 完成五合操作, 派遣工人, 消耗超级工人, 使用金币, 收集食材, 打开种子袋, 投喂动物, 获得投喂宝箱)

class WeeklyTaskManager {
public:
    static bool TryAddTaskValue(WeeklyTaskType type, int value) {
        UNBUILT("weekly tasks");
        return false;
    }
};
