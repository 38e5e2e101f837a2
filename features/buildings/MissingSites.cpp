// A home that was saved before its map had the foundation of a house or a monument gets it when it is entered. What
// these have become since counts as well, wherever it lies, so nobody gets a second one.
#include <algorithm>

#include "features/buildings/YsmereMonument.h"
#include "features/shops/menu/Component_Ui_BuildMenu.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/ObjectRecord.h"

using Records = std::vector<std::shared_ptr<SaveData_DrawnObject>>;

// On the board or packed away.
static bool Hold(const Records& records, const std::vector<std::string>& names) {
    auto isOne = [&](const std::string& name) { return std::ranges::count(names, DrawnObject::NameToday(name)) > 0; };
    return std::ranges::any_of(records, [&](const auto& record) {
        if (!record) return false;
        const auto& held = record->m_customLootData;
        return isOne(record->m_prefabName) ||
               (held && (std::ranges::any_of(held->m_lootPrefabNames, isOne) || Hold(held->m_instanceLoot, names)));
    });
}

static bool IsMonument(const MatchObjectDefinition& kind) {
    const SceneObject* found = PrefabDB::Find(kind.PrefabName);
    return found && found->Get<YsmereMonument>();
}

// The foundation, what stands half built, and the house; of a monument, those that it becomes.
static std::vector<std::string> StagesOf(const MatchObjectDefinition& foundation) {
    std::vector<std::string> stages{foundation.PrefabName};
    for (auto* next = &foundation; IsMonument(foundation) && (next = next->ChainObj->GetNextAfter(*next));)
        stages.push_back(next->PrefabName);
    if (foundation.BuildFourName.size() < 2) return stages;
    stages.push_back(foundation.BuildFourName[1]);
    const MatchObjectDefinition* half = MatchObjectDefinition::Find(stages.back());
    const auto* house = half ? Component_Ui_BuildMenu::FindBuildDefinition(half->BulidInfoSaveID) : nullptr;
    if (house) stages.push_back(house->Prefab);
    return stages;
}

// Known before the board stands, as long as the save can be read.
static std::vector<const MatchObjectDefinition*> missing;

static void LookForSites(Board& board, Level& level) {
    missing.clear();
    if (!level.Data().IsAHomeArea || !Board::LoadedFromSave()) return;
    const Records& saved = SaveData_Level::CurrentLoadedData->m_drawnObjectsData;
    for (int x = 0; x < board.m_widthInCells; ++x)
        for (int y = 0; y < board.m_heightInCells; ++y) {
            const TiledTile* tile = board.m_mapData->Entities().At(x, y);
            const auto* kind = tile ? MatchObjectDefinition::Find(tile->PrefabName) : nullptr;
            // What still lies under fog comes with its land.
            if (kind && (kind->HasCategory(CategoryID::CompoundFour) || IsMonument(*kind)) &&
                board.m_fogMap->IsClearAt(x, y) && !Hold(saved, StagesOf(*kind)))
                missing.push_back(kind);
        }
}

static void BringSites(Level&) {
    for (const MatchObjectDefinition* kind : std::exchange(missing, {}))
        if (DrawnObject::ObjectsOf(kind).empty())  // else it stood on land that is new itself
            DrawnObject::CreateAtPointAndSwoopToFreeCell(kind->PrefabName, CameraManager::Instance()->Position2D());
}

static const bool joined[]{Moments::BoardBegins.Join("sites of older homes", LookForSites),
                           Moments::LevelEntered.Join("sites of older homes", BringSites)};
