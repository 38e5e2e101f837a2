/*
 * Keeps the total of dragon power over all counted objects; each one remembers its own share, so
 * that exactly this share is taken off again.
 */
#include "game/objects/ObjectFeatures.h"

#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DEFINE_DUTY(ObjectFeatures)

// ---- dragon power ----

bool ObjectFeatures::ShouldCountDragonPower() const {
    return !Drawn().IsIcon && Drawn().Definition && Drawn().Definition->HasDragonPower();
}

void ObjectFeatures::AddDragonPower(int power) {
    TotalDragonPower += power;
    m_powerCounted = power;
}

void ObjectFeatures::ReduceDragonPower() {
    if (!m_powerCounted) return;
    // The share drops to zero as it is read, so a second call stops at the test above and
    // subtracts nothing.
    TotalDragonPower -= std::exchange(m_powerCounted, 0);
    GoalManager::DragonPowerChanged();
}
