/*
 * Loads the breeds from their tables and works out which of them the player has met. Build joins
 * the saved lists with the monsters owned now into sorted tabs, and saves when that brings a new
 * breed. The tabs are then the working state, from which Save writes the lists back. The remaining
 * methods answer questions about the items the book holds: their order, how many can merge, and
 * how many there are of each level.
 */
#include "features/collection/DragonBook.h"

#include "features/creatures/Monster.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/save/storage/TvSaveLoad.h"

SAVE_FIELDS(SaveData_DragonBook, Key(0, &R::seenBreeds), Key(1, &R::discoveredBreeds))

// ---- breeds ----

static void LoadBreeds() {
    // Keeps a second load from doubling the breeds. Tabs point into this vector, so a book built
    // before a reload must not be used after it.
    GameData::breeds.clear();
    for (const ExcelRow& row : ExcelTextDatabase(std::vector<std::string>{"_Data_Breeds", "_Data_Breeds_Event"}).Rows)
        GameData::breeds.push_back({row["Breed Chain ID"], row["Type"].Enum<Enums::MonsterTypeID>("_Data_Breeds"),
                                    row["Rarity"].Enum<RarityID>("_Data_Breeds"), row["Short Name Key"],
                                    row["Sort Order"]});
}
static const bool loads = LoadSequence::Join("breeds", LoadBreeds);

// ---- the book ----

static bool IsOwned(const std::string& breedId) {
    // A breed's id is compared with the term of the monster's chain, so a monster of any level in
    // that chain will do.
    return std::any_of(Monster::Monsters.begin(), Monster::Monsters.end(),
                       [&](Monster* each) { return each->Definition->ChainLocID() == breedId; });
}

SaveData_DragonBook DragonBook::FirstState() {
    SaveData_DragonBook state;
    for (const DragonBreed& breed : GameData::breeds)
        if (IsOwned(breed.id)) state.discoveredBreeds.push_back(breed.id);
    // Breeds that the chain manager already knows start out as seen, so they don't get the mark
    // for new ones.
    for (const DragonBreed& breed : GameData::breeds)
        if (DiscoveryChainManager::IsDiscoveredBreed(breed.id)) state.seenBreeds.push_back(breed.id);
    return state;
}

DragonBook DragonBook::Build() {
    auto saved = TvSaveLoad::LoadDragonBook();
    // The first state is stored at once, so later openings start from the save and not from what
    // is owned at that moment.
    if (!saved) TvSaveLoad::SaveDragonBook(*(saved = std::make_shared<SaveData_DragonBook>(FirstState())));
    auto isIn = [](const std::vector<std::string>& list, const std::string& id) {
        return std::find(list.begin(), list.end(), id) != list.end();
    };
    DragonBook book;
    bool hasNew = false;
    for (const DragonBreed& breed : GameData::breeds) {
        const DiscoveryChain* chain = DiscoveryChainManager::DiscoveryChains[breed.id];
        // A breed without a chain or a first thing still gets its tab, but without a picture.
        const MatchObjectDefinition* egg = chain ? chain->Chain[0] : nullptr;
        // New means owned now but not in the save yet.
        bool isKnown = isIn(saved->discoveredBreeds, breed.id), isNew = !isKnown && IsOwned(breed.id);
        book.tabs.push_back({&breed, egg ? egg->PrefabName : "", isKnown || isNew, isIn(saved->seenBreeds, breed.id)});
        hasNew = hasNew || isNew;
    }
    // False sorts before true, so a met breed with sort order 7 comes before an unmet one with 2.
    // Equal ones keep the order of the tables.
    std::stable_sort(book.tabs.begin(), book.tabs.end(), [](const DragonBookTab& one, const DragonBookTab& other) {
        return std::pair(!one.isDiscovered, one.breed->sortOrder) <
               std::pair(!other.isDiscovered, other.breed->sortOrder);
    });
    if (hasNew) book.Save();  // its dragons may be away next time
    return book;
}

// Writes both lists anew from the tabs alone, so an id that the tables don't list any more drops
// out of the save.
void DragonBook::Save() const {
    SaveData_DragonBook state;
    for (const DragonBookTab& tab : tabs) {
        if (tab.isSeen) state.seenBreeds.push_back(tab.breed->id);
        if (tab.isDiscovered) state.discoveredBreeds.push_back(tab.breed->id);
    }
    TvSaveLoad::SaveDragonBook(state);
}

// Saves on the first look only. The tab must be one of this book's own, not a copy, because Save
// reads `tabs`.
void DragonBook::SetSeen(DragonBookTab& tab) {
    if (std::exchange(tab.isSeen, true)) return;
    Save();
}

// ---- its items ----

DragonBookItem::DragonBookItem(const DrawnObject& object)
    : guid(object.GUID()),
      isDragon(object.IsAMonster()),
      breedId(object.Definition->ChainLocID()),
      name(isDragon ? static_cast<const Monster&>(object).FirstName() : object.Definition->Name()),
      prefab(object.Definition->PrefabName),
      level(object.Definition->ItemLevel),
      dragonPower(object.Definition->DragonPower),
      order(object.Definition->ChainPosition) {}

std::vector<DragonBookItem> DragonBook::GetItems(const std::string& breedId) const {
    std::vector<DragonBookItem> found = items;
    std::erase_if(found, [&](const DragonBookItem& each) { return each.breedId != breedId; });
    std::stable_sort(found.begin(), found.end(), [](auto& one, auto& other) { return one.order < other.order; });
    return found;
}

// Counts items of exactly this prefab: 2 give None, 3 or 4 give Merge3, and 5 or more give Merge5.
// What can't be matched gives None, however many there are.
DragonBook::MergeInfo DragonBook::GetMergeInfo(const std::string& prefab) const {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(prefab);
    if (!kind || !kind->Matchable()) return MergeInfo::None;
    auto count = std::count_if(items.begin(), items.end(), [&](auto& each) { return each.prefab == prefab; });
    return count >= 5 ? MergeInfo::Merge5 : count >= 3 ? MergeInfo::Merge3 : MergeInfo::None;
}
// A player who prefers merges of five gets false for 3 or 4 alike.
bool DragonBook::CanMerge(const DragonBookItem& item) const {
    MergeInfo info = GetMergeInfo(item.prefab);
    return Game::PreferDragonMerge5 ? info == MergeInfo::Merge5 : info != MergeInfo::None;
}

// The places run from 0 to 10. A dragon of level 3 counts at 3, while an egg sits one lower, so
// level 1 counts at 0; an egg of level 0 is held at 0 too. A level of 11 or more is logged and
// left out.
std::vector<int> DragonBook::GetCountPerLevel(const std::string& breedId) const {
    std::vector<int> counts(11);
    for (const DragonBookItem& each : GetItems(breedId)) {
        size_t place = size_t(std::max(each.isDragon ? each.level : each.level - 1, 0));
        if (each.level >= int(counts.size()))
            Log::Error("Dragon level is higner then expected. Increase array size.");
        else
            ++counts[place];
    }
    return counts;
}
