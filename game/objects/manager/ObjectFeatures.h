// What the live features keep on single objects and do with them: buildings and their stars, roles, pending outputs,
// skins, dragon power.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/core/time/TimeStamp.h"
#include "game/objects/core/ObjectDuty.h"
#include "game/objects/core/ObjectTypes.h"

class ObjectFeatures : public ObjectDuty<ObjectFeatures> {
public:
    // ---- buildings ----
    int buildStar = 1, buildExp = 0, buildFourCount = 0;
    int resourcesCarStar = 1, resourcesCarExcavateRound = 0;
    static constexpr int ResourcesCarMaxStar = 3;
    int superWorkerTime = 0;
    bool isBuildResourcesCD = false;
    std::optional<TimeStamp> buildOutResourcesCD;
    void ResourcesBuildDone();
    // A drop on a building that takes it: a piece of a four-piece set, experience, a super worker.
    bool TryGiveToBuilding();
    void SetResourcesCarData(DrawnObject& replacement);

    // ---- outputs it releases when tapped ----
    std::vector<std::string> OutputResourcesName;
    std::vector<bool> OutIsLVDrawnList;
    void OutResources();  // all that it holds
    void OutResources(int outCount);
    std::string OutputHeadIconName() const;  // the first of its kind, shown for all; empty when it holds none
    bool HasPendingOutputs() const { return !OutputResourcesName.empty(); }

    // ---- activities, fish, skins ----
    int uiActivityType = 0, uiActivityExp = 0, activityRoleCollectCount = 0;
    std::string m_FishGiftExchangeName;
    bool IsTimeSkin = false;
    std::optional<TimeStamp> cutdownSkinTime;

    // ---- dragon power ----
    static inline int TotalDragonPower = 0;
    static inline DragonPowerHeadlineStyleID DragonPowerHeadlineStyle = DragonPowerHeadlineStyleID::OverallDelta;
    bool ShouldCountDragonPower() const;
    void AddDragonPower(int power);
    void ReduceDragonPower();

    // ---- the home-decoration island's objects fill these ----
    virtual void PutDownTheObject() {}
    virtual void SetHaskIslandCellColor(int xPos, int yPos, bool isOutOfBound) {}
    virtual void ResetErrorDrawnPos() {}
    virtual void RotateWallDrawn() {}

protected:
    bool ReleaseOutput(size_t index);
    void CutdownTimeSkin();

private:
    int m_powerCounted = 0;
};
