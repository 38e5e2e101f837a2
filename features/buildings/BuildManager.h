// The houses of the home island's town: which kinds are being built, and which stand. Fog, gifts and seeds ask for
// them.
#pragma once

#include <vector>

#include "game/core/Singletons.h"
#include "game/objects/definitions/ChainNameManager.h"

class BuildManager : public SingletonMgr<BuildManager> {
public:
    // Kinds by their numbers, ascending.
    std::vector<int> CurConstrucrBuildList, OpenSuccessBuildList;

    void AddConstructBuild(BuildType type);     // its foundation stands
    void RemoveConstructBuild(BuildType type);  // the house stands
    bool HasConstrucrBuild() const { return !CurConstrucrBuildList.empty(); }
    bool NoBuilds() const { return CurConstrucrBuildList.empty() && OpenSuccessBuildList.empty(); }
    bool IsCompleteBuild(BuildType type) const;
    bool IsOpenBuildLimit(BuildType type, int stars) const {
        return IsCompleteBuild(type) && GetBuildStart(type) >= stars;
    }
    int GetBuildStart(BuildType type) const;  // its stars

    // Each is none when there is no such house.
    BuildType CurBuildIndex() const;          // the first one being built
    BuildType BuildLastSuccessIndex() const;  // the last one that stands
    // What is being built, else what stands, else the first of all: gifts are never empty.
    BuildType BuildToSupport() const;
    BuildType GetLastNewBuild() const { return HasConstrucrBuild() ? CurBuildIndex() : BuildLastSuccessIndex(); }
};
