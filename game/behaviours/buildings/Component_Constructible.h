// Sites on which dragons build, and other things they work on.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/objects/core/ObjectTypes.h"

class Monster;

class Component_Constructible : public Component {
    DESCRIBED(Component_Constructible, Component)
public:
    void AddProgress(float secondsOfProgress) { UNBUILT("building sites of the catalogue"); }
    bool Done() const { return true; }
};

// Work that is counted and never ends by itself; whoever gave it asks whether it is done.
class WorkableOn : public Component {
    DESCRIBED(WorkableOn, Component)
public:
    void Init(float workNeededToFinish) { TotalWorkNeededToFinish = workNeededToFinish; }
    void AddWorkProgress(float progress);
    float PercentDone() const { return WorkProgress / TotalWorkNeededToFinish; }
    bool Done() const { return WorkProgress >= TotalWorkNeededToFinish; }

protected:
    void EachFrame() override;

private:
    float WorkProgress = 0, TotalWorkNeededToFinish = 0;
    int framesSinceWork = 0;  // the bar goes when nobody works
};

class Buildings {
public:
    static bool BuildingAvailableForWork();
    // A free site, by chance, on which the dragon begins to build.
    static bool TryReserveABuildTarget(Monster& monster, AutonomyLevelID autonomyLevel);
};
