/*
 * Keeps for each level the names of the objects owed to it, and turns such names into a single
 * orb. AddLootorb gathers them, GetLootorb finds them, and CreatFlyPanel makes the orb and then
 * strikes the level from the list.
 */
#include "game/behaviours/loot/LootOrbManager.h"

#include "game/behaviours/loot/LootOrb.h"
#include "game/board/CameraManager.h"
#include "game/objects/core/DrawnObject.h"
#include "game/save/records/Shares.h"

static const bool kept = PlayerShares::Keep(80, "what is owed to levels", &LootOrbManager::lootorbList);

void LootOrbManager::AddLootorb(const std::string& levelID, const std::string& name) {
    auto owed =
        std::find_if(lootorbList.begin(), lootorbList.end(), [&](auto& each) { return each.levelName == levelID; });
    // The insertion may move the whole list, so its result replaces the old iterator.
    if (owed == lootorbList.end()) owed = lootorbList.insert(owed, {levelID, {}});
    owed->m_DrawnObjectName.push_back(name);
}

const SaveData_BringHome* LootOrbManager::GetLootorb(const std::string& levelID) {
    for (const SaveData_BringHome& each : lootorbList)
        if (each.levelName == levelID) return &each;
    // A pointer given out above leads into the list and holds only until that changes.
    return nullptr;
}

DrawnObject* LootOrbManager::CreatLootOrb(const std::vector<std::string>& names) {
    if (names.empty()) return nullptr;
    DrawnObject* made = LootOrb::Create(names.front());
    if (!made) return nullptr;
    // The first name made the orb; the others go into it as treasures.
    for (size_t i = 1; i < names.size(); ++i) made->Object().Get<LootOrb>()->AddTreasure(names[i]);
    made->SetRootPosition(CameraManager::Instance()->ScreenCenterWorldCoords().Flat());
    made->UpdateZ(true);
    return made;
}

void LootOrbManager::CreatFlyPanel(const std::string& levelID, const std::vector<std::string>& names) {
    // An empty list of names also clears the debt, but a failed orb keeps it.
    if (!names.empty() && !CreatLootOrb(std::vector(names))) return;  // still owed
    std::erase_if(lootorbList, [&](auto& each) { return each.levelName == levelID; });
}
