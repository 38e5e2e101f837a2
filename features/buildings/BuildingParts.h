// What buildings, carts and workers on the board keep of their own, each a component that only its kinds have.
#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"
#include "game/core/time/TimeStamp.h"
#include "game/save/records/SmallRecords.h"

struct SaveData_DrawnObject;

// A finished building rises star by star on pieces of its chain, and rests after it has given something.
class BuildingStars : public Component {
    DESCRIBED(BuildingStars, Component)
public:
    static constexpr int maxStar = 5;
    int buildStar = 1, buildExp = 0;  // toward the next star
    std::optional<TimeStamp> buildOutResourcesCD;
    // It gives nothing for so long.
    void Rest(int seconds) { buildOutResourcesCD = TimeStamp(seconds); }
    bool IsResting();
    void ResourcesBuildDone() { buildOutResourcesCD.reset(); }
    // Of one that stands on another island.
    static int SavedStars(const SaveData_DrawnObject& record);
    void Restored() { buildStar = std::max(buildStar, 1); }
    static const SaveFields<BuildingStars> fields;
};

// A foundation that takes four pieces.
class CompoundFour : public Component {
    DESCRIBED(CompoundFour, Component)
public:
    int buildFourCount = 0;
    static const SaveFields<CompoundFour> fields;
};

// A cart that is unloaded round by round, and repaired for the next star.
class ResourcesCar : public Component {
    DESCRIBED(ResourcesCar, Component)
public:
    static constexpr int maxStar = 3;
    int resourcesCarStar = 1, resourcesCarExcavateRound = 0;
    void Restored() { resourcesCarStar = std::max(resourcesCarStar, 1); }
    static const SaveFields<ResourcesCar> fields;
};

// The seconds of work that a super worker still has in him.
class SuperWorker : public Component {
    DESCRIBED(SuperWorker, Component)
public:
    static constexpr int fullTime = 3600;
    int superWorkerTime = fullTime;
    void Restored() {
        if (!superWorkerTime) superWorkerTime = fullTime;
    }
    static const SaveFields<SuperWorker> fields;
};
