/*
 * Tracks which kinds of house have a foundation on the board and which stand finished, in two
 * ascending lists that are saved with the player. When an object of either category appears, its
 * kind moves into the matching list and out of the other, so a kind is in at most one of them.
 * Other features ask through the queries below or through the HasHouse question, which needs both
 * a finished house and enough stars.
 */
#include "features/buildings/BuildManager.h"

#include "features/buildings/BuildingParts.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"

static std::vector<int>& Building() { return BuildManager::Instance()->CurConstrucrBuildList; }
static std::vector<int>& Standing() { return BuildManager::Instance()->OpenSuccessBuildList; }
static const bool keepsBuilding = PlayerShares::Keep<std::vector<int>>(
    64, "houses being built", Building, [](const std::vector<int>& saved) { Building() = saved; });
static const bool keepsStanding = PlayerShares::Keep<std::vector<int>>(
    69, "houses", Standing, [](const std::vector<int>& saved) { Standing() = saved; });

static const bool countsSites = Moments::ObjectAppeared.Join(ObjectTurn::OpenSites, "houses", [](DrawnObject& object) {
    if (object.HasCategory(CategoryID::CompoundFour))
        BuildManager::Instance()->AddConstructBuild(DrawnObjectManager::GetDrawnBuildType(*object.Definition));
});
static const bool countsHouses =
    Moments::ObjectAppeared.Join(ObjectTurn::FinishedSites, "houses", [](DrawnObject& object) {
        if (object.HasCategory(CategoryID::CompleteBuild))
            BuildManager::Instance()->RemoveConstructBuild(DrawnObjectManager::GetDrawnBuildType(*object.Definition));
    });

static const bool tells = Questions::HasHouse.Join(
    "houses", [](int type, int stars) { return BuildManager::Instance()->IsOpenBuildLimit(BuildType(type), stars); });

// Erasing first keeps a kind from being in both lists, and telling the same kind twice changes
// nothing. The insert goes to the sorted place: 3 put into 1, 4 gives 1, 3, 4. The searches and
// the front and back lookups below rely on that order.
static void Move(std::vector<int>& from, std::vector<int>& to, BuildType type) {
    std::erase(from, int(type));
    auto place = std::lower_bound(to.begin(), to.end(), int(type));
    if (place == to.end() || *place != int(type)) to.insert(place, int(type));
}
void BuildManager::AddConstructBuild(BuildType type) { Move(OpenSuccessBuildList, CurConstrucrBuildList, type); }
void BuildManager::RemoveConstructBuild(BuildType type) { Move(CurConstrucrBuildList, OpenSuccessBuildList, type); }

bool BuildManager::IsCompleteBuild(BuildType type) const {
    return std::binary_search(OpenSuccessBuildList.begin(), OpenSuccessBuildList.end(), int(type));
}
BuildType BuildManager::CurBuildIndex() const {
    return CurConstrucrBuildList.empty() ? BuildType::无 : BuildType(CurConstrucrBuildList.front());
}
// Falls through three cases: the lowest kind being built, else the highest kind that stands, else
// a fixed first house when both lists are empty.
BuildType BuildManager::BuildToSupport() const { return NoBuilds() ? BuildType::邮局 : GetLastNewBuild(); }
BuildType BuildManager::BuildLastSuccessIndex() const {
    return OpenSuccessBuildList.empty() ? BuildType::无 : BuildType(OpenSuccessBuildList.back());
}

// In the home area the stars come from the living object, and 1 is the answer when it or its stars
// can't be found. Elsewhere they come from the home level's save, and 0 means that no such house
// was found there.
int BuildManager::GetBuildStart(BuildType type) const {
    const std::string house = ChainNameManager::GetBuildEndName(type);
    if (Game::InAHomeArea()) {
        const DrawnObject* stands = DrawnObjectManager::Instance()->FindDrawn(house);
        const BuildingStars* stars = stands ? stands->Get<BuildingStars>() : nullptr;
        return stars ? stars->buildStar : 1;
    }
    // Entries of the saved list may be null, so each is tested before its name is compared.
    if (auto home = Level::LoadSaveFileWithID("Level_Home"))
        for (const auto& saved : home->m_drawnObjectsData)
            if (saved && saved->m_prefabName == house) return BuildingStars::SavedStars(*saved);
    return 0;
}
