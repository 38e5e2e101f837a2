// A row of the main island's missions.
#pragma once

#include "engine/scene/Enumeration.h"
#include "features/missions/ActiveMission.h"
#include "game/objects/definitions/CategoryID.h"
#include "game/objects/definitions/ChainNameManager.h"

ENUMERATION(MissionType, None, 合成物品, 完成订单, 解锁迷雾, 挖掘资源, 打开礼盒_已废弃, 收集食材, 完成五合二操作,
            使用建筑产出物品, 采集资源车, 使用物品, 派遣工人, 农场小礼盒, 农场中礼盒, 农场大礼盒, 牛奶厂小礼盒,
            牛奶厂中礼盒, 牛奶厂大礼盒, 农贸市场小礼盒, 农贸市场中礼盒, 农贸市场大礼盒, 伐木场小礼盒, 伐木场中礼盒,
            伐木场大礼盒, 酒吧小礼盒, 酒吧中礼盒, 酒吧大礼盒, 甜品店小礼盒, 甜品店中礼盒, 甜品店大礼盒, 矿场小礼盒,
            矿场中礼盒, 矿场大礼盒, 消防局小礼盒, 消防局中礼盒, 消防局大礼盒, 学校小礼盒, 学校中礼盒, 学校大礼盒,
            医院小礼盒, 医院中礼盒, 医院大礼盒, 维修小礼盒, 维修中礼盒, 维修大礼盒, 打开小种子袋, 打开中种子袋,
            打开大种子袋, 打开免费礼盒, 打开人物礼盒, 分享至朋友圈, 水滴活动)

class MissionData : public MissionRow {
public:
    explicit MissionData(const ExcelRow& row);

    MissionType missionType = MissionType::None;
    BuildType buildType = BuildType::无;  // the building whose houses or gifts it asks for
    int sort = 0;
    bool isGiftBox = false;  // a gift of that building

    // ---- what its thing is; nothing without one ----
    bool Is(CategoryID category) const;
    bool IsBuildingItem() const { return Is(CategoryID::Build); }
    bool IsRolePieceItem() const { return Is(CategoryID::Role); }
    bool IsGiftItem() const { return Is(CategoryID::Gift); }
    bool IsIngredientItem() const { return Is(CategoryID::Ingredient); }
    bool IsCurrencyData() const { return Is(CategoryID::Currency); }
    bool IsCompleteBuildItem() const;
    bool IsDiscovered() const;  // or about to be
    std::string ToString() const;
};
