// The missions of the main island: single goals beside the list of the day. Guides hand them over; later each one that
// is done draws another, about the town's houses, their gifts, or what the kitchen needs.
#pragma once

#include "features/missions/MissionData.h"
#include "features/missions/Missions.h"
#include "game/core/Singletons.h"

class MissionManager : public Missions, public SingletonMgr<MissionManager> {
public:
    // Counts for the first mission that asks for it, while the player is on the main island.
    static void TryAddMissionValue(const std::string& name, MissionType type, int value);

    void LoadMissionData(const std::string& table);  // after those that were read before
    const MissionData* GetMissionDataByMissionId(int id) const override;
    bool CanBeDone(int missionID) const override;
    void ShowWhere(const ActiveMission& mission) const override;

    // An ingredient has gone from the player's kitchen: missions that ask for it ask for another.
    void ChangePassMission(IngredientType retired);

protected:
    void Awake() override;
    bool IsCurMissionFistShow(int missionID) const override;
    int FirstGuide() const override { return 5; }
    std::vector<MissionRef> AddMissionData(int finished) override;
    void Removed(const ActiveMission& mission) override;
    void DropImpossible() override;

private:
    // ---- drawing: MissionDraws.cpp ----
    using Rows = std::vector<const MissionData*>;
    template <class Test>
    Rows RowsWith(Test test) const;
    const MissionData* FirstOf(MissionType type) const;
    const MissionData* DrawBuilding(BuildType type, int finished) const;
    const MissionData* DrawGift(BuildType type, int finished) const;
    const MissionData* DrawIngredient(int finished) const;
    const MissionData* DrawKnown(int finished) const;

    std::vector<std::unique_ptr<const MissionData>> missionDatas;
};
