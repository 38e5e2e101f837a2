// Dragon power, and what only the objects of the home-decoration island do. What a feature keeps on single objects is
// a part of its own (ObjectParts.h).
#pragma once

#include "game/objects/ObjectDuty.h"
#include "game/objects/ObjectTypes.h"

class ObjectFeatures : public ObjectDuty<ObjectFeatures> {
public:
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

private:
    int m_powerCounted = 0;
};
