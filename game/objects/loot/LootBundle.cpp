/*
 * Stores loot as two lists, names and saved records, and treats them as one sequence with the
 * names in front. The AddLoot() overloads fill it, the sums and the category check walk it through
 * VisitKinds(), and the drop methods take items out again. An item without a definition doesn't
 * count in the sums and isn't dropped, but it stays in its list.
 */
#include "game/objects/loot/LootBundle.h"

#include "game/board/Board.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/save/records/ObjectRecord.h"

// Saved records are taken over first. The names then go through AddLoot(), so a kind that may no
// longer lie here by name becomes a record behind the saved ones.
LootBundle::LootBundle(const SaveData_LootBundle& data) : InstanceLoot(data.m_instanceLoot) {
    for (const std::string& name : data.m_lootPrefabNames) AddLoot(name);
}

SaveData_LootBundle LootBundle::GetSaveDataObject() const { return {PrefabLoot, InstanceLoot}; }

void LootBundle::AddLoot(const std::string& name, int count) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    // A count of 0 or less adds nothing. An unknown name is kept as a name.
    for (; count > 0; --count) {
        // The record is made inside the loop, so each piece gets one of its own.
        if (kind && kind->DisallowAsPrefabLoot)
            AddLoot(DrawnObject::Create_SaveData(*kind));
        else
            PrefabLoot.push_back(name);
    }
}
void LootBundle::AddLoot(Record record) {
    if (record)
        InstanceLoot.push_back(std::move(record));
    else
        DebugTool::LogError("LootBundle::AddLoot() got passed a solo SaveData_DrawnObject that is null.");
}
void LootBundle::AddLoot(const LootBundle& other) {
    // Walks copies, because a bundle added to itself would otherwise grow the vector while it is
    // being read.
    for (const std::string& name : std::vector(other.PrefabLoot)) AddLoot(name);
    for (const Record& record : std::vector(other.InstanceLoot)) AddLoot(record);
}
void LootBundle::AddLoot(const LootListDefinition& list) {
    for (const auto& item : list.Items) {
        if (item.id.empty())
            DebugTool::LogError("Error trying to add loot from LootListDefinition into a LootBundle.");
        else
            AddLoot(item.id, item.count);
    }
}
void LootBundle::AddLoot(LootTable& table, int drops) {
    for (; drops > 0; --drops) PrefabLoot.push_back(table.DropPrefab());
}
void LootBundle::Clear() {
    PrefabLoot.clear();
    InstanceLoot.clear();
}

std::string LootBundle::GetPrefabAtIndex(int index) const {
    // An empty bundle answers with an empty name and no error; only a wrong index into a filled
    // one is logged.
    if (Count() == 0) return {};
    if (index < 0 || index >= Count()) {
        DebugTool::LogError(
            "Index out of range in LootBundle.GetPrefabAtIndex() with index: {0} when max index allowed is {1}", index,
            Count() - 1);
        // After the error the first item stands in for the one asked for.
        index = 0;
    }
    int names = int(PrefabLoot.size());
    // With two names and one record, index 1 is the second name and index 2 is the first record.
    return index < names ? PrefabLoot[index] : InstanceLoot[index - names]->m_prefabName;
}

// Calls visit for each item that has a definition, until visit returns false.
template <class Visit>
void LootBundle::VisitKinds(Visit&& visit) const {
    for (int i = 0; i < Count(); ++i)
        if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(GetPrefabAtIndex(i)); kind && !visit(*kind))
            return;
}

int LootBundle::GetItemLevelSumOfLoot() const {
    int sum = 0;
    // The comma adds the level and then yields true, so the walk goes on even while the sum is 0.
    VisitKinds([&](auto& kind) { return sum += kind.ItemLevel, true; });
    return sum;
}

int LootBundle::GetSellValueOfLoot() const {
    int sum = 0;
    VisitKinds([&](auto& kind) {
        // Coins count with their Strength, other kinds with their sell price, which depends on
        // whether this is an event area. Coins of Strength 5 and an item that sells for 3 make 8.
        sum += kind.HasCategory(CategoryID::Coins) ? int(kind.Strength) : kind.GetSellValue(Game::InAnEventArea());
        return true;
    });
    return sum;
}

const MatchObjectDefinition* LootBundle::CheckContentsFor_Category_AndGetDef(CategoryID category) const {
    const MatchObjectDefinition* found = nullptr;
    VisitKinds([&](auto& kind) {
        if (kind.HasCategory(category)) found = &kind;
        return !found;
    });
    return found;
}

// What has no definition is passed over and kept: it may be known again some day.
static bool IsKnown(const std::string& name) { return !DrawnObject::ShouldSpawnIntoLootOrb(name); }

DrawnObject* LootBundle::TryDrop_CheckFreeCells(DrawnObject& from) {
    auto name = std::find_if(PrefabLoot.begin(), PrefabLoot.end(), IsKnown);
    if (name != PrefabLoot.end()) {
        // Only the first known name is tried. If it finds no room, the later names and the records
        // wait too, and the item stays in the bundle.
        if (Board::Instance()->BoardTooFullForByPrefabName(*name)) return nullptr;
        // Copied first, since erasing ends the life of the string that the iterator points to.
        std::string dropped = *name;
        PrefabLoot.erase(name);
        DrawnObjectManager::Instance()->CheckMissionCompleteState(dropped);
        return DrawnObject::CreateAtPointBySameName(dropped, from.Position2D(),
                                                    {.isShowFlyEffect = false, .allowFlyPlane = false});
    }
    // Records get their turn only when no known name is left.
    auto record =
        std::find_if(InstanceLoot.begin(), InstanceLoot.end(), [](auto& each) { return IsKnown(each->m_prefabName); });
    if (record == InstanceLoot.end() || Board::Instance()->BoardTooFullForByPrefabName((*record)->m_prefabName))
        return nullptr;
    // This shared pointer keeps the record alive once the list has let go of it.
    Record dropped = *record;
    InstanceLoot.erase(record);
    DrawnObject* object = DrawnObject::LoadFromSave_Entity(dropped, true);
    if (!object) return nullptr;
    // Where it stood, or beside what it comes from when it never stood anywhere.
    if (!dropped->m_position) object->SetRootPosition(from.Position2D());
    Globals::SwoopDropToFreeMetaCell(*object);
    return object;
}

DrawnObject* LootBundle::DropPrefabLoot() {
    auto name = std::find_if(PrefabLoot.begin(), PrefabLoot.end(), IsKnown);
    // Records aren't considered and room isn't checked: a bundle of records alone gives null.
    if (name == PrefabLoot.end()) return nullptr;
    std::string dropped = *name;
    PrefabLoot.erase(name);
    return DrawnObject::Create(dropped);
}
