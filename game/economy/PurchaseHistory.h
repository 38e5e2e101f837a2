// What was bought in the shops: how often each item, and by how much items have become dearer for good.
#pragma once

#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"

struct SaveData_PermaCostIncs;

class PurchaseHistoryManager {
public:
    static int Count() { return PurchaseHistory.Count(); }
    static std::vector<std::string> GetPurchasedItemsNames() { return PurchaseHistory.Keys(); }
    static int GetPurchaseCount(const std::string& name) { return PurchaseHistory[name]; }
    static void SetPurchaseCount(const std::string& name, int count) { PurchaseHistory.Set(name, count); }
    static void IncPurchaseCount(const std::string& name) { ++PurchaseHistory.GetOrAdd(name); }

    static inline UberDictionary<std::string, int> PurchaseHistory{"PurchaseHistory", "cs"};
};

// Items that share a tag get dearer together.
class PermaCostIncManager {
public:
    static int GetIncrementValue(const std::string& tag) { return PermaIncrements[tag]; }
    static void ItemPurchasedWithIncrementTag(const std::string& tag, int increment) {
        PermaIncrements.GetOrAdd(tag) += increment;
    }
    static SaveData_PermaCostIncs GetSaveDataObject();
    static void InitFromSaveData(const SaveData_PermaCostIncs& record);

    static inline UberDictionary<std::string, int> PermaIncrements{"PermaIncrements", "cs"};
};
