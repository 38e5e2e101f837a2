// Dragon power. What a feature keeps on single objects is a part of its own (ObjectParts.h).
#pragma once

#include "game/objects/ObjectDuty.h"
#include "game/objects/ObjectTypes.h"

class ObjectFeatures : public ObjectDuty<ObjectFeatures> {
public:
    static inline int TotalDragonPower = 0;
    static inline DragonPowerHeadlineStyleID DragonPowerHeadlineStyle = DragonPowerHeadlineStyleID::OverallDelta;
    bool ShouldCountDragonPower() const;
    void AddDragonPower(int power);
    void ReduceDragonPower();

private:
    int m_powerCounted = 0;
};
