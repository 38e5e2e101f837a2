// What a board object yields: a default and up to five entries with chances of their own, tried in order.
//
// A plain object name works wherever a table's name is expected. "#LevelLoot_Coins" stands for the present level's
// table of that suffix. LootListDefinition is a fixed list of objects with counts.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/objects/loot/LootTableRef.h"

class DrawnObject;

struct LootItemChancePair {
    std::string LootItemPrefabName;  // empty for an entry that names another table
    LootTableRef m_subLootTable;
    float m_dropChance = 1;

    // A name that is a table by now is one; later rows can't be known yet.
    static LootItemChancePair Create(const std::string& name, float chance);
    bool TryDrop() const;
    std::string GetPrefabName() const;
    std::string GetDefaultPrefab() const;  // without a roll
    std::string ToString() const;
};

class LootTable {
public:
    static constexpr const char* k_LEVEL_LOOT_PREFIX = "#LevelLoot_";
    static constexpr const char* k_LOOT_FOR_HOME_EGG_PROXY_BELOW_MIN_DP = "Loot_HomeEggProxyBelowMinDP";

    static inline UberDictionary<std::string, std::unique_ptr<LootTable>> LootTables{"LootTables", "LootTable"};
    static void LoadLootTables();
    static LootTable* GetLoot_CreateIfNecessary(const std::string& name);

    std::string DropPrefab();
    std::string GetDefaultLootPrefab() const { return m_defaultDrop.GetDefaultPrefab(); }
    std::vector<LootItemChancePair> GetAllLootPairs();
    std::vector<std::string> GetAllLoots();
    bool IsSingetonLoot() const { return m_lootTable.empty(); }

    // Rolls and creates; the object isn't placed yet.
    DrawnObject* Drop() { return Drop(""); }
    DrawnObject* Drop_AD() { return Drop("_AD"); }
    DrawnObject* Drop_Fish() { return Drop("_Fish"); }
    DrawnObject* Drop_Energy() { return Drop("_Energy"); }
    // None when the board has no room for what was rolled.
    DrawnObject* TryDrop_CheckFreeCells(DrawnObject& from);
    DrawnObject* TryDropWithinRadius(DrawnObject& originator, int cellRadius, bool swoops);
    std::string ToString();

private:
    DrawnObject* Drop(const char* suffix);
    void TryCacheLevelLoot();

    std::string m_name;
    LootItemChancePair m_defaultDrop;
    std::vector<LootItemChancePair> m_lootTable;
    std::string m_levelLootSuffix;         // of a level-relative table
    std::string m_valuesCachedForLevelID;  // whose table it holds now
};

struct LootListDefinition {
    struct ItemAmountPair {
        std::string id;
        int count;
    };
    std::vector<ItemAmountPair> Items;
    int AllItemCount = 0;

    static inline UberDictionary<std::string, std::unique_ptr<LootListDefinition>> Definitions{"Definitions",
                                                                                               "LootListDefinition"};
    static void LoadPredefinedBundles();
};
