// The task guide: one task after another, on the main land.
#pragma once

#include <cstdint>

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(TaskGuideType, None, 五合二合成2个铜币, 收集5个漂浮物, 五合二合成2把钥匙, 五合二合成2个银币, 合成一个大礼包,
            挖掘3次稻草资源车, 五合二合成2个资源堆, 收集农作物, 完成一个农场的建造, 使用农场回收资源,
            使用超级工人完成3个建筑的修建, 使用合成石合成7级农场的建造)

class TaskGuideManager {
public:
    static bool TryAddTaskValue(TaskGuideType type, int value) {
        UNBUILT("the task guide");
        return false;
    }
    // Which objects have been counted.
    static bool CanAddGuid(uint64_t guid) { return false; }
    static void AddGuid(uint64_t guid) {}
};
