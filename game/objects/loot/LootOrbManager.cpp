/*
 * Keeps the objects owed to levels, one entry per level ID, and pays them out as an orb.
 * AddLootorb files a name, GetLootorb finds the entry, and CreatFlyPanel builds the orb and then
 * has Settle strike the names off. An entry comes with its first name and goes with its last, so
 * one that is found still owes something.
 */
#include "game/objects/loot/LootOrbManager.h"

#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/loot/LootOrb.h"
#include "game/save/records/Shares.h"

static const bool kept = PlayerShares::Keep(80, "what is owed to levels", &LootOrbManager::lootorbList);

static auto OwedTo(const std::string& levelID) {
    auto& all = LootOrbManager::lootorbList;
    return std::find_if(all.begin(), all.end(), [&](auto& each) { return each.levelName == levelID; });
}

std::string LootOrbManager::IslandOf(const std::string& levelID) {
    if (!levelID.empty()) return levelID;
    return Game::CurrentLevel() ? Game::CurrentLevel()->ID : ConstUtils::Level_Home;
}

void LootOrbManager::AddLootorb(const std::string& levelID, const std::string& name) {
    if (TakesIntoBag(levelID, name)) return;
    auto owed = OwedTo(levelID);
    // The iterator insert returns has to replace the old one, which growing the vector may
    // invalidate.
    if (owed == lootorbList.end()) owed = lootorbList.insert(owed, {levelID, {}});
    owed->m_DrawnObjectName.push_back(name);
}

// The pointer leads into lootorbList and holds only until that list next changes.
const SaveData_BringHome* LootOrbManager::GetLootorb(const std::string& levelID) {
    auto owed = OwedTo(levelID);
    return owed == lootorbList.end() ? nullptr : &*owed;
}

DrawnObject* LootOrbManager::CreatLootOrb(const std::vector<std::string>& names) {
    if (names.empty()) return nullptr;
    DrawnObject* made = LootOrb::Create(names.front());
    if (!made) return nullptr;
    for (size_t i = 1; i < names.size(); ++i) made->Object().Get<LootOrb>()->AddTreasure(names[i]);
    made->SetRootPosition(CameraManager::Instance()->ScreenCenterWorldCoords().Flat());
    made->UpdateZ(true);
    return made;
}

void LootOrbManager::CreatFlyPanel(const std::string& levelID, const std::vector<std::string>& names) {
    // Settling comes last: if no orb could be made, the debt stays for another try.
    if (GetLootorb(levelID) && CreatLootOrb(names)) Settle(levelID, names);
}

void LootOrbManager::Settle(const std::string& levelID, const std::vector<std::string>& names) {
    auto owed = OwedTo(levelID);
    if (owed == lootorbList.end()) return;
    std::vector<std::string>& left = owed->m_DrawnObjectName;
    // Each name pays off one copy: with {a, a, b} owed, paying {a, b} leaves {a}. The names must
    // not be the owed list itself, since that shrinks during the loop.
    for (const std::string& name : names)
        if (auto paid = std::find(left.begin(), left.end(), name); paid != left.end()) left.erase(paid);
    if (left.empty()) lootorbList.erase(owed);
}
