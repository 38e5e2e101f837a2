// The missions of the island that is played, when it isn't the home: single goals as there, of a table of their own.
// Once all are done the island pays once more.
#pragma once

#include "engine/scene/Enumeration.h"
#include "features/missions/MissionRewardPop.h"
#include "features/missions/Missions.h"
#include "game/core/Singletons.h"

ENUMERATION(ActivityMissionType, None, 合成物品, 完成订单, 完成订单2, 完成订单3, 完成订单4, 解锁死地, 摆放室外装饰物,
            摆放室内装饰物, 提升舒适度积分, 完成抽奖, 消耗物品, 收集物品, 拓宽地块, 摆放具体室外装饰物,
            摆放具体室内装饰物, 解锁区域地块)

struct ActivityMissionData : MissionRow {
    explicit ActivityMissionData(const ExcelRow& row);
    std::string levelName;
    ActivityMissionType type = ActivityMissionType::None;
    int roleIndex = 0;  // whose orders count; 0: anybody's
};

class ActivityMissionMgr : public Missions, public SingletonMgr<ActivityMissionMgr> {
public:
    // Counts for the first mission that asks for it.
    static void TryAddMissionValue(const std::string& prefabName, ActivityMissionType type, int roleIndex,
                                   int addValue);

    void LoadMissionActivityConfig(const std::string& table);  // after those that were read before
    const ActivityMissionData* GetMissionDataByMissionId(int id) const override;
    const ActivityMissionData* GetDataByLevelAndType(ActivityMissionType type, const std::string& level) const;
    void ShowWhere(const ActiveMission& mission) const override;

    static int MissionCount(const std::string& level);
    static int GetLevelTotalVipScore(const std::string& level);
    bool HasOpenMissions() const;  // some of this island's are still to be done

    // ---- the reward for all of them; the second part is bought ----
    bool haveReceiveNormalReward = false, haveReceiveExtraReward = false;
    bool CanReceive() const { return !haveReceiveNormalReward && !HasOpenMissions(); }
    // The whole row, with its mark.
    void OnReceiveNormalReward();
    static void OnBuyExtraReward(const std::string& level);

protected:
    void Awake() override;
    bool IsCurMissionFistShow(int missionID) const override { return !WasDone(missionID); }
    int FirstGuide() const override;
    std::vector<MissionRef> AddMissionData(int) override { return {}; }
    void Added(ActiveMission& mission) override;
    void Removed(const ActiveMission& mission) override;

private:
    friend struct ActivityMissionShares;
    std::vector<std::unique_ptr<const ActivityMissionData>> rows;
};
