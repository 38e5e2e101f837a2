// The breeds of dragons, and the book that tells which the player has met.
//
// The book can show each dragon on a card of its own, but for now it holds none, so its breeds are what players see.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "features/creatures/MonsterDefinition.h"
#include "game/objects/Rarity.h"
#include "game/save/records/SaveFields.h"

struct DragonBreed {
    std::string id;  // the term of its merge chain
    Enums::MonsterTypeID type = Enums::MonsterTypeID::NONE;
    RarityID rarity = RarityID::NONE;
    std::string shortNameKey;
    int sortOrder = 0;
};

struct GameData {
    static inline std::vector<DragonBreed> breeds;
};

struct SaveData_DragonBook : SaveFile<SaveData_DragonBook> {
    std::vector<std::string> seenBreeds, discoveredBreeds;
    static const SaveFields<SaveData_DragonBook> fields;
};

struct DragonBookTab {
    const DragonBreed* breed;
    std::string prefab;                         // its egg
    bool isDiscovered = false, isSeen = false;  // owned once; looked at in the book
};

// A dragon or an egg.
struct DragonBookItem {
    explicit DragonBookItem(const DrawnObject& object);
    uint64_t guid;
    bool isDragon;
    std::string breedId, name, prefab;
    int level, dragonPower, order;
};

class DragonBook {
public:
    enum class MergeInfo { None, Merge3, Merge5 };

    // With what was saved; on the first opening with the dragons on the board.
    static DragonBook Build();
    void Save() const;

    std::vector<DragonBookTab> tabs;  // those that were met come first
    void SetSeen(DragonBookTab& tab);

    std::vector<DragonBookItem> items;
    std::vector<DragonBookItem> GetItems(const std::string& breedId) const;  // in the order of their chain
    MergeInfo GetMergeInfo(const std::string& prefab) const;
    bool CanMerge(const DragonBookItem& item) const;  // as the player prefers it
    std::vector<int> GetCountPerLevel(const std::string& breedId) const;

private:
    static SaveData_DragonBook FirstState();
};
