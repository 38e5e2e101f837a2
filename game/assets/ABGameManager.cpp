/*
 * Keeps the list of open groups' names and turns the names of levels into groups. PrepareGroups
 * fills the list as a step of the load sequence; until then it is empty.
 */
#include "game/assets/ABGameManager.h"

#include "game/assets/ABMgr.h"
#include "game/board/LevelData.h"
#include "game/core/LoadSequence.h"

static std::vector<std::string> names;

const std::vector<std::string>& ABGameManager::GroupNames() { return names; }

void ABGameManager::PrepareGroups() {
    // The names must be there first, since AddActivityResourceName reads them through GroupNames.
    names = ABMgr::Inst()->GetABList();
    AddActivityResourceName();
}

// "A" and the number behind the level's last "_".
IABGroup* ABGameManager::GetGroupByGameLevelName(const std::string& levelID) {
    const LevelData* row = LevelDataManager::LevelData[levelID];
    if (row && row->IsSmallTown()) return ABMgr::Inst()->GetABGroup("F001");
    return GetGroup('A', levelID);
}
IABGroup* ABGameManager::GetGroup(char letter, const std::string& name) {
    // "Level_Activity_12" with 'A' hands "A12" to FixResourcesName. Without a "_" the whole name
    // follows the letter.
    std::string group = QGameResItem::FixResourcesName(letter + name.substr(name.rfind('_') + 1));
    return group.empty() ? nullptr : ABMgr::Inst()->GetABGroup(group);
}

bool ABGameManager::IsChainLevel(const std::string& levelID) {
    return ABMgr::Inst()->IsOfFamily(levelID, QGameResItem::ChainFamily);
}
bool ABGameManager::IsMagicLevel(const std::string& levelID) {
    return ABMgr::Inst()->IsOfFamily(levelID, QGameResItem::MagicFamily);
}

static const bool loads = LoadSequence::Join("groups", ABGameManager::PrepareGroups);
