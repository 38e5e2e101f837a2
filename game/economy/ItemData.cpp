/*
 * Routes each item to whatever keeps it: experience to the level being played, energy of the
 * server's activity to an island's save, and the rest to Currencies. Lists go through the
 * single-item AddItem one by one, so the same rules hold for them.
 */
#include "game/economy/ItemData.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObject.h"

static bool IsLevelExp(CurrencyID id) {
    return id == CurrencyID::MainLevelExp || id == CurrencyID::OceanLevelExp || id == CurrencyID::HaskLevelExp;
}
// Without a current level the experience is dropped, not kept for later.
static void AddLevelExp(int count) {
    if (Level* level = Game::CurrentLevel()) level->UpdatePointsCount(count);
}

std::string ItemData::ToString() const { return fmt::format("id:{} || count:{}", itemID(), itemCount); }

void ItemData::AddItem(const ItemData& item) {
    if (IsLevelExp(item.currencyID))
        AddLevelExp(item.itemCount);
    else if (item.currencyID == CurrencyID::Energy_ServerActivity)
        AddServerActivityEnergy(item.itemCount);
    else
        Currencies::Credit(item.currencyID, item.itemCount);
}

void ItemData::AddItem(const std::vector<ItemData>& items) {
    for (const ItemData& item : items) AddItem(item);
}

void ItemData::UseItem(const ItemData& item) {
    // Experience is taken by adding a negative count: using 30 passes -30 to UpdatePointsCount.
    if (IsLevelExp(item.currencyID))
        AddLevelExp(-item.itemCount);
    else
        Currencies::Charge(item.currencyID, item.itemCount);
}

void ItemData::AddServerActivityEnergy(int count) {
    std::string island = TravelManager::On(LandType::ActivityLand_Server).level;
    // When the island doesn't exist, nothing is credited, not even at home; the home island only
    // steps in when the save can't be loaded.
    if (!Level::Exists(island)) return;
    if (!Level::LoadSaveFileWithID(island)) {
        DebugTool::LogError("邮件补发服务器活动岛体力失败，体力转入主岛");
        island = Globals::k_homeLevelID;
    }
    Currencies::CreditEnergy(island, count);
}

DrawnObject* ItemData::AddItem(const std::string& objectName, int count) {
    DrawnObject* made = nullptr;
    // A count of 0 or less makes nothing and returns null.
    for (int i = 0; i < count; ++i)
        made = DrawnObject::CreateAtPointBySameName(objectName, {}, {.isShowFlyEffect = false});
    return made;
}
