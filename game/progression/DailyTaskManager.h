// The tasks of the day.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(DailyTaskType, None, 抓住漂浮物, 商店购买物品, 收集金币, 投喂动物, 幸运抽奖, 任意合并一次, 向工人求助,
            使用金币, 使用绿钞, 金币抽奖, 绿钞抽奖, 室外摆放, 室内摆放, 收获气球增益, 收获体力树, 收获摇钱树,
            收获体力增益, 收获绿钞加工厂)

class DailyTaskManager {
public:
    static bool TryAddTaskValue(DailyTaskType type, int value) {
        UNBUILT("daily tasks");
        return false;
    }
};
