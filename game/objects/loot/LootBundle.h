// Loot that a board object carries: names still to be created, and records of whole objects that were put away.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/objects/definitions/CategoryID.h"

class DrawnObject;
class LootTable;
class MatchObjectDefinition;
struct LootListDefinition;
struct SaveData_DrawnObject;
struct SaveData_LootBundle;

class LootBundle {
public:
    using Record = std::shared_ptr<SaveData_DrawnObject>;

    LootBundle() = default;
    explicit LootBundle(const SaveData_LootBundle& data);
    SaveData_LootBundle GetSaveDataObject() const;

    // Names come before records wherever the bundle is walked or emptied.
    std::vector<std::string> PrefabLoot;
    std::vector<Record> InstanceLoot;
    bool IsLevelReward = false;
    int Count() const { return int(PrefabLoot.size() + InstanceLoot.size()); }
    bool HasLoot() const { return Count() > 0; }

    // Kinds that may not lie here by name are made at once and kept as records.
    void AddLoot(const std::string& name, int count = 1);
    void AddLoot(Record record);
    void AddLoot(const LootBundle& other);
    void AddLoot(const LootListDefinition& list);
    void AddLoot(LootTable& table, int drops);
    void Clear();

    std::string GetPrefabAtIndex(int index) const;
    int GetItemLevelSumOfLoot() const;
    int GetSellValueOfLoot() const;
    const MatchObjectDefinition* CheckContentsFor_Category_AndGetDef(CategoryID category) const;
    bool CheckContentsFor_Category(CategoryID category) const { return CheckContentsFor_Category_AndGetDef(category); }

    // Puts the first item on the board, at the object that drops it; none when there is no room for it.
    DrawnObject* TryDrop_CheckFreeCells(DrawnObject& from);
    DrawnObject* DropPrefabLoot();  // creates the first name without placing it

private:
    template <class Visit>
    void VisitKinds(Visit&& visit) const;
};
