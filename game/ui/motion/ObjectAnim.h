// How board objects react to what happens to them, each a tween with a name by which it is stopped and found.
#pragma once

#include "engine/scene/Vector.h"

class DrawnObject;
class MetaCell;

class ObjectAnim {
public:
    // A partner leans toward the cell where the merge would be.
    static void PlayPotentialMatch(DrawnObject& dragged, DrawnObject& partner, const MetaCell& targetCell);
    static void StopPotentialMatch(DrawnObject& partner);
    static void PlayPotentialMatch_OnOwner(DrawnObject& owner);
    static void StopPotentialMatch_OnOwner(DrawnObject& owner);

    static void PlayDropFromCarry(DrawnObject& object, float x, float y);
    static void PlayDropFromCarry_ScaleUpOnly(DrawnObject& object);
    static void PlaySpawnedSomething(DrawnObject& object);
    static void PlayDieFromTimeout(DrawnObject& object);
    static void PlayHitBoundary(DrawnObject& object);
    static void StopPushed(DrawnObject& object);
    static void PlayNewObjectAppear(DrawnObject& object, bool resetToRestingScaleFirst = true);
    static void PlayGreenArrowAppear(DrawnObject& arrow);
    static void PlayObjectHitByProjectile(DrawnObject& target);
    static void PlayBeingFiredProjectile(DrawnObject& being, const DrawnObject& firedAt);
    static void PlayNewEnemyAppear(DrawnObject& enemy);
    static void PlayTapBehaviorJitter(DrawnObject& target);
    static void PlayCellAppears(int xCellIndex, int yCellIndex);
};
