/*
 * Answers whether the asset groups of a level or an event have been downloaded. ACServerUtil finds
 * the group through ABGameManager and compares its state, while GPServerUtil asks GPABMgr. The
 * forms without a name take the level that TravelManager gives for the present island.
 */
#include "features/travel/ACServerUtil.h"

#include "game/assets/ABGameManager.h"
#include "game/assets/GPABMgr.h"
#include "game/lands/TravelManager.h"

// A name without a group counts as not complete, so callers needn't check for null.
static bool IsComplete(const IABGroup* group) { return group && group->State == ABLoadingState::COMPLETE; }

IABGroup* ACServerUtil::GetLevelABGroup(const std::string& levelName) {
    return ABGameManager::GetGroupByGameLevelName(levelName);
}
ABLoadingState ACServerUtil::GetLevelLoadState(const std::string& levelName) {
    IABGroup* group = GetLevelABGroup(levelName);
    return group ? group->State : ABLoadingState::NONE;
}

bool ACServerUtil::IsLoadComplte() {
    return IsLoadComplteByName(TravelManager::On(LandType::ActivityLand_Server).level);
}
bool ACServerUtil::IsLoadComplteByName(const std::string& levelName) { return IsComplete(GetLevelABGroup(levelName)); }
bool ACServerUtil::IsLoadComplteByName_B(const std::string& levelName) {
    return IsComplete(ABGameManager::GetGroup('B', levelName));
}
bool ACServerUtil::IsChainABGroupAllComplted(const std::string& levelName) {
    // Both the level's own group and its B group are needed; one of them alone gives false.
    return IsLoadComplteByName(levelName) && IsLoadComplteByName_B(levelName);
}
bool ACServerUtil::IsLimitedBuildLoadComplete(const std::string& eventName) {
    return IsComplete(ABGameManager::GetGroup('C', eventName));
}

bool GPServerUtil::IsLoadComplte() { return IsLoadComplteByName(TravelManager::On(LandType::ActivityLand_GP).level); }
bool GPServerUtil::IsLoadComplteByName(const std::string& levelName) {
    // An empty level name is answered here with false, before the manager is asked.
    return !levelName.empty() && GPABMgr::Instance()->IsLevelABLoaded_A(levelName);
}
