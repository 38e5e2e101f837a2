// The newcomers' tasks. Until they are built everyone has finished them.
#pragma once

#include <cstdint>

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(NewbieTaskType, None, 唤醒角色1, 累计登录两天, 合成两名工人, 挖光两个资源, 完成订单1, 获得两个礼盒,
            打开两个礼盒, 解锁建筑地基, 解开迷雾, 采集5个马铃薯, 完成主线任务, 采集任意资源, 完成订单2, 唤醒角色2,
            幸运抽奖, 采集任意资源2, 任意合并一次, 完成建造, 完成主线任务2, 打开礼盒, 合并农作物, 完成订单3, 抓住漂浮物,
            建造邮局车, 开采矿藏, 合成资源, 采集任意资源3, 打开宝藏, 一次合并五个风车1, 消费一名超级工人, 幸运抽奖2,
            消耗体力, 一次合并五个风车2, 采集建筑, 派遣工人, 使用金币, 全部完成)

class NewbieTaskManager {
public:
    static bool ExtraRewardReceived() {
        UNBUILT("newcomer tasks");
        return true;
    }
    static bool IsNewbieTaskFinished() { return ExtraRewardReceived(); }
    static void TryAddNewbieTaskValue(NewbieTaskType type, int value) {}
    // Which objects have been counted.
    static bool CanAdd(uint64_t guid) { return false; }
    static void AddCacheGuids(uint64_t guid) {}
};
