// The missions of the activity island that is played.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

// What missions can ask for. The table in ActivityMissionMgr.cpp maps deeds to some of these
// values, and their numbers follow from the order in which they stand.
ENUMERATION(ActivityMissionType, None, 合成物品, 完成订单, 完成订单2, 完成订单3, 完成订单4, 解锁死地, 摆放室外装饰物,
            摆放室内装饰物, 提升舒适度积分, 完成抽奖, 消耗物品, 收集物品, 拓宽地块, 摆放具体室外装饰物,
            摆放具体室内装饰物, 解锁区域地块)

class ActivityMissionMgr {
public:
    static void TryAddMissionValue(const std::string& prefabName, ActivityMissionType type, int roleIndex,
                                   int addValue) {
        UNBUILT("missions of activity islands");
    }
};
