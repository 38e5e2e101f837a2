/*
 * Writes two progress figures to the log, at error level, and changes nothing itself.
 */
#include "features/activities/live/ActivityUtils.h"

#include "features/collection/AtlasRedUtils.h"
#include "features/travel/ActivityRole.h"
#include "game/objects/definitions/DiscoveryChainManager.h"

void ActivityUtils::CheckAtlasProgresss(const std::string& levelID) {
    int sum1 = 0;
    // Sums the chain sizes on the last page of the atlas only. With sum1 40 and progress 0.25,
    // sum2 is logged as 10.
    for (const DiscoveryChain* chain : AtlasRedUtils::pages.back().ChainsOn(levelID)) sum1 += chain->ChainSize;
    const float progress = AtlasRedUtils::GetLevelAtlasProgress(levelID);
    Log::Error("sum1:{0} sum2:{1} progress:{2}", sum1, std::lround(progress * float(sum1)), progress);
}

void ActivityUtils::CheckRoleData() {
    ActivityRole* role = ActivityRole::Find(1);
    if (const IslandActivityRoleUseData* wish = role ? role->RoleUseData() : nullptr)
        Log::Error("{0}/{1}", wish->order.CompleteCount(), wish->order.materials.size());
}
