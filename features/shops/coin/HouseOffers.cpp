/*
 * Keeps the saved offers of house goods and of ingredients in step with the player's progress. In
 * both halves an empty list stands for a new stock and is filled from the tables, while a list
 * that holds offers is only adjusted. For houses the new stock starts with gift boxes and gives
 * the remaining places to materials, and later materials get no more places than old ones gave up.
 * An offer saves the shop ID and a tag, from which the next call tells what is already listed.
 */
#include <algorithm>

#include "features/buildings/BuildManager.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/food/FoodManager.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

using Rows = std::vector<const ShopGoods*>;
using Offer = SaveData_ShopLimitedItem;

// ---- houses ----

// At most so many, which are counted off.
static Rows MaterialsOf(BuildType house, int& room) {
    // Room is shared by the calls that follow one another: with 5 places left and 3 rows found
    // here, the next house can take 2. At 0 nothing more is found.
    Rows found;
    for (const ShopGoods& row : ShopGoods::shopHouseDatas)
        if (room > 0 && !row.isGiftBox && row.buildType == house && row.IsDiscovered()) {
            found.push_back(&row);
            --room;
        }
    return found;
}

enum class House { None, Building, Built };
static void Add(const Rows& rows, House house) {
    for (const ShopGoods* row : rows)
        ShopSaveManager::state.houseShopLimitedItems.push_back({.m_prefabId = row->shopId,
                                                                .tag = ToText(row->buildType),
                                                                .isBuilding = house == House::Building,
                                                                .builded = house == House::Built});
}

// The places draw their houses independently of the table, so a place whose house has no
// discovered box of that priority stays out and the result may be shorter than three. The pointers
// lead into shopHouseDatas and last until the tables are loaded again.
std::vector<const ShopGoods*> ShopHouseUtils::RandomGiftBoxData(int buildIndex) {
    std::vector<int> houses;
    while (houses.size() < 3) {
        int drawn = Globals::RandomInt(1, buildIndex);
        // Below 3 there aren't three different houses to draw, and without allowing repeats the
        // loop would never end.
        if (buildIndex < 3 || std::find(houses.begin(), houses.end(), drawn) == houses.end()) houses.push_back(drawn);
    }
    Rows boxes;
    for (int place = 1; place <= 3; ++place)
        for (const ShopGoods& row : ShopGoods::shopHouseDatas)
            if (row.isGiftBox && row.priority == place && int(row.buildType) == houses[size_t(place) - 1] &&
                row.IsDiscovered()) {
                boxes.push_back(&row);
                break;
            }
    return boxes;
}

static void Fill(const std::vector<int>& building, int lastBuilt) {
    // All foundations lie on the island from the start: the first one is what the player is at.
    Rows boxes = ShopHouseUtils::RandomGiftBoxData(int(BuildManager::Instance()->BuildToSupport()));
    Add(boxes, House::None);
    // Three boxes leave 11 of the 14 places for materials, two leave 12.
    int room = ShopHouseUtils::totalGiftCount - int(boxes.size());
    // From the end of the list backwards, so the house added last is served first when the places
    // run short; the finished one gets what is left.
    for (auto each = building.rbegin(); each != building.rend(); ++each)
        Add(MaterialsOf(BuildType(*each), room), House::Building);
    if (lastBuilt > 0) Add(MaterialsOf(BuildType(lastBuilt), room), House::Built);
}

// What belongs to a house that is no longer being built, or no longer the last, makes room for what came in its place.
static void Renew(const std::vector<int>& building, int lastBuilt) {
    SaveData_Shop::Offers& offers = ShopSaveManager::state.houseShopLimitedItems;
    auto isListed = [](const std::vector<int>& list, int house) {
        return std::find(list.begin(), list.end(), house) != list.end();
    };
    // Has to be gathered before anything is erased, since the offers themselves are the record of
    // which houses were stocked.
    std::vector<int> known;
    int knownBuilt = 0;
    for (const Offer& offer : offers) {
        int house = int(offer.GetBuidType());
        if (offer.isBuilding && !isListed(known, house)) known.push_back(house);
        if (offer.builded && !knownBuilt) knownBuilt = house;
    }
    // The number of erased offers is the room for newcomers: if a finished house had 4, the new
    // ones share 4 places, and if nothing was erased they get none.
    int room = int(std::erase_if(
        offers, [&](const Offer& each) { return each.isBuilding && !isListed(building, int(each.GetBuidType())); }));
    for (int house : building)
        if (!isListed(known, house)) Add(MaterialsOf(BuildType(house), room), House::Building);

    if (lastBuilt == knownBuilt) return;
    // The same exchange for the finished house, with its own count; places left over from the
    // building ones aren't carried on.
    room = int(std::erase_if(offers, [](const Offer& each) { return each.builded; }));
    Add(MaterialsOf(BuildType(lastBuilt), room), House::Built);
}

void ShopHouseUtils::CheckHouseShopDatas() {
    const BuildManager& town = *BuildManager::Instance();
    int lastBuilt = int(town.BuildLastSuccessIndex());
    if (ShopSaveManager::state.houseShopLimitedItems.empty())
        Fill(town.CurConstrucrBuildList, lastBuilt);
    else
        Renew(town.CurConstrucrBuildList, lastBuilt);
}

// ---- ingredients ----

void ShopIngreditentsUtils::CheckIngreditentShopDatas() {
    SaveData_Shop::Offers& offers = ShopSaveManager::state.ingreditentShopLimitedItems;
    const std::vector<IngredientType>& needed = FoodManager::PlayerIngredientList;
    // Read before the erasure below, or a list that it empties would be taken for a new stock.
    const bool isNew = offers.empty();
    // What no dish takes any more isn't sold.
    std::erase_if(offers, [](const Offer& each) {
        // An offer whose row is no longer in the table stays here; NormalShopPanel::OffersOf
        // passes over it.
        const ShopGoods* row = ShopGoods::Find(ShopGoods::shopIngredientDatas, each.m_prefabId);
        return row && std::ranges::count(FoodManager::PlayerRemoveIngredientList, row->ingredientType) > 0;
    });
    // A copy, because several rows may share a tag: checked against the growing list, the first
    // row added would keep out the others of its ingredient.
    const SaveData_Shop::Offers before = offers;
    for (const ShopGoods& row : ShopGoods::shopIngredientDatas) {
        const std::string tag = ToText(row.ingredientType);
        bool isNeeded = std::find(needed.begin(), needed.end(), row.ingredientType) != needed.end();
        bool isSeen = AtlasRedUtils::IsItemDiscoverd(row.RequireDiscoveryOf);
        // What needs no discovery came with the new stock.
        bool isMissing =
            isNew || std::none_of(before.begin(), before.end(), [&](auto& each) { return each.tag == tag; });
        if (row.RequireDiscoveryOf ? isNeeded && isSeen && isMissing : isNew)
            offers.push_back({.m_prefabId = row.shopId, .tag = tag});
    }
}
