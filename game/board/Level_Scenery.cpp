// What stands around a level's board, and what is handed over when the player enters it.
#include "engine/host/Log.h"
#include "engine/resources/Templates.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/board/MapData.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootOrbManager.h"

// The island's own, or else the game's.
std::string Level::SceneryTemplate(const char* groupFolder, const std::string& name, const char* folder) const {
    if (IsABLevel) {
        std::string own =
            ABGameManager::PathOf(ID, ABKey::PART_TAG_1, fmt::format("Prefab/{}{}.prefab", groupFolder, name));
        // The group's own prefab wins only if it exists. For groupFolder "BG/" and name "Sky" the
        // path sought ends in "Prefab/BG/Sky.prefab"; if there is none, the level falls through to
        // the shared name below.
        if (Templates::Has(own)) return own;
    }
    // A decoration "Tree" becomes "Decorate/Tree", while a background passes an empty folder and
    // keeps its bare name.
    return folder + name;
}

// A missing parent is logged once and the backgrounds are still made, only without being attached
// to anything.
void Level::CreatMapBG() {
    if (data->MapBGImg.empty()) return;
    SceneObject* parent = Scene::Find("MapBGParent");
    if (!parent) Log::Error("地图背景为空请在场景中设置");
    for (const std::string& name : data->MapBGImg) {
        SceneObject* background = Globals::CreateFromPrefab(SceneryTemplate("BG/", name, ""));
        if (background && parent) background->SetParent(parent);
    }
}

void Level::CreatMapDecorate(const MapData& mapData) {
    for (const DerotateData& each : mapData.MapDerotateDataList) {
        std::string name = SceneryTemplate("Decorate/", each.PrefabName, "Decorate/");
        // Asked first because the created object is dereferenced without a test. The first unknown
        // prefab ends the whole run: decorations before it stay, those after it are not laid.
        if (!PrefabDB::PrefabExists(name)) {
            Log::Error("生成装饰地块数据错误 {}", each.PrefabName);
            return;
        }
        SceneObject& made = *Globals::CreateFromPrefab(name);
        made.SetName(name);
        made.SetPosition(each.Position);
        made.SetLocalAngles(each.Rotation);
        made.SetLocalScale(each.Scale);
    }
}

// ---- wallpapers ----

void Level::MakeWallPaperList() {
    if (data->m_LeftWallPaperID.empty() || data->m_RightWallPaperID.empty()) return;
    int largest = 0;
    for (const auto& ids : {data->m_LeftWallPaperID, data->m_RightWallPaperID})
        for (int id : ids) largest = std::max(largest, id);
    // With left {1, 3} and right {2, 5} the list gets five empty names, indices 0 to 4, and names
    // stored earlier are lost. SetWallPaperID lengthens it when an index beyond the end comes.
    m_WallPaperIDList.assign(size_t(largest), "");
}

void Level::SetWallPaperID(int wallId, const std::string& paperPrefabName) {
    if (wallId < 0) return Log::Error("There is no wall {}", wallId);
    // The list grows but never shrinks here: with 5 entries and wall 7 it becomes 8 long, and 5
    // and 6 stay empty. Negative numbers must be turned away before the cast to size_t, which
    // would make them huge.
    if (m_WallPaperIDList.size() <= size_t(wallId)) m_WallPaperIDList.resize(size_t(wallId) + 1);
    m_WallPaperIDList[size_t(wallId)] = paperPrefabName;
}

// ---- loot ----

void Level::DeliverOwedObjects() {
    // Nothing happens when no record is found for this level. The panel is given a copy of the
    // names, not the list inside the record.
    if (const SaveData_BringHome* owed = LootOrbManager::GetLootorb(ID))
        LootOrbManager::CreatFlyPanel(ID, std::vector(owed->m_DrawnObjectName));
}

DrawnObject* Level::CreateLevelLootOrb(const std::vector<std::shared_ptr<SaveData_DrawnObject>>& loadedObjs) {
    DrawnObject* orb = LootOrb::Create(loadedObjs);
    if (!orb) return nullptr;
    orb->ScaleRestingScale(1.5f);
    orb->RestoreLocalScale();
    return orb;
}

void Level::DropLevelLootOrb(DrawnObject& orb) {
    // The orb's wall and carpet categories and its flip go into the search, so the cells found
    // suit its kind. When none is found near the middle of the screen, any free cells are sought
    // instead.
    MetaCell place = Board::Instance()->GetClosestMetaCellToScreenCenter(
        orb.HasCategory(CategoryID::WallDrawn), orb.HasCategory(CategoryID::CarpetDrawn), orb.m_IsFlip, orb.m_metaCell);
    if (place)
        Globals::SwoopDropToMetaCell(orb, place, orb.Position2D());
    else
        Globals::SwoopDropToFreeMetaCell(orb);
}

void Level::BringHomeItems_Drop(const std::vector<std::shared_ptr<SaveData_DrawnObject>>& loadedObjs) {
    DrawnObject* orb = CreateLevelLootOrb(loadedObjs);
    if (!orb) return;
    // Label and reward mark are set before the drop, so the orb is complete when it sets off for
    // its cells.
    orb->SetLabel("Script/Level_OrbRewardsLable");
    orb->CustomLootBundle().IsLevelReward = true;
    DropLevelLootOrb(*orb);
}
