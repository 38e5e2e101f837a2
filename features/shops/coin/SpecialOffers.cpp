/*
 * Chooses the special goods for home, for the ocean and for the islands of activities, and tells
 * whether a free gift waits among them. The saved lists are changed in place: what the player's
 * progress or the end of an event has made outdated goes, and what takes its place comes from
 * shopSpecialDatas. Goods without such a condition are added to an empty list only, so what is
 * sold out stays so until the list is emptied. The tag of an offer records why it is there, and
 * the next check relies on it.
 */
#include <algorithm>

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/ocean/PetBag.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/lands/TravelManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

using Offer = SaveData_ShopLimitedItem;
using Offers = SaveData_Shop::Offers;
// A reference, so that the changes below reach the state that is saved.
static SaveData_Shop& state = ShopSaveManager::state;

static bool IsOcean(const ShopGoods& row) { return row.activityLevelName == ConstUtils::Level_Ocean; }
static bool Has(const Offers& offers, const std::string& tag) {
    return std::any_of(offers.begin(), offers.end(), [&](const Offer& each) { return each.tag == tag; });
}

// ---- at home ----

static constexpr int waterDrops = 1;  // as extraShopType

static void CheckHome() {
    Offers& offers = state.specialShopLimitedItems;
    const int role = RoleDataManager::NextUnlockRoleID();
    const std::string tag = RoleDataManager::HasRole(role) ? "" : std::to_string(role);  // none once all are awake
    // Has to be read before the erasure: a list that merely lost its character must not get the
    // lasting goods again.
    const bool isNew = offers.empty();
    // If character 5 was next and now 6 is, the offers tagged "5" go. Offers without a tag and
    // those of activities stay.
    std::erase_if(offers,
                  [&](const Offer& each) { return !each.tag.empty() && !each.isActivityItem && each.tag != tag; });
    // Determined once before the loop, so that all rows of the new character get in and not just
    // the first.
    const bool needsRole = !tag.empty() && !Has(offers, tag);
    size_t front = 0;  // where whoever comes next is seen
    for (const ShopGoods& row : ShopGoods::shopSpecialDatas) {
        if (row.isActivityItem || IsOcean(row)) continue;
        // The growing index puts these rows ahead of the rest and keeps the order of the table
        // among them.
        if (row.roleTag == role && needsRole)
            offers.insert(offers.begin() + ptrdiff_t(front++), {.m_prefabId = row.shopId, .tag = tag});
        else if (row.roleTag < 0 && !row.isWaterDropItem && isNew)
            offers.push_back({.m_prefabId = row.shopId});
    }
    // Comes last, so at a new stock the water drops stand even before the character.
    ShopSpecialUtils::CheckWaterDropData();
}

void ShopSpecialUtils::RemoveWaterDropData() {
    std::erase_if(state.specialShopLimitedItems, [](const Offer& each) { return each.extraShopType == waterDrops; });
}
void ShopSpecialUtils::CheckWaterDropData() {
    if (!MainlandActivityManager::waterDropMgr.IsInEventTime()) return RemoveWaterDropData();
    Offers& offers = state.specialShopLimitedItems;
    // Those already listed are left alone, and with them the count of what was bought.
    if (std::any_of(offers.begin(), offers.end(), [](const Offer& each) { return each.extraShopType == waterDrops; }))
        return;
    // In front: they are there for a while only.
    auto at = offers.begin();
    // Going on behind the inserted offer keeps the order of the table, and takes the fresh
    // iterator that is needed because insert can invalidate the old one.
    for (const ShopGoods& row : ShopGoods::shopSpecialDatas)
        if (row.isWaterDropItem)
            at = std::next(offers.insert(at, {.m_prefabId = row.shopId, .extraShopType = waterDrops}));
}

// ---- on islands that come and go ----

static void CheckIsland(const Land& land) {
    const std::string& level = TravelManager::On(land.type).level;
    // While no island of this sort is there, its old offers stay in the list; they go when the
    // next one begins.
    if (level.empty()) return;
    Offers& offers = *state.SpecialItemsOf(land.type);
    // A level "Isle2" with the shop tag "a" gives "Isle2/a". Offers of "Isle1/a" have the same
    // ending and another level, so they are removed. The slash keeps a tag such as "ba" from
    // matching the ending "a".
    const std::string mark = fmt::format("/{}", land.shopTag), tag = level + mark;
    std::erase_if(offers, [&](const Offer& each) { return each.tag.ends_with(mark) && each.tag != tag; });
    // One offer with this tag shows that the island was stocked before.
    if (Has(offers, tag)) return;
    for (const ShopGoods& row : ShopGoods::shopSpecialDatas)
        if (row.isActivityItem && row.activityLevelName == level)
            offers.push_back({.m_prefabId = row.shopId, .tag = tag, .isActivityItem = true});
}

bool ShopSpecialUtils::IsOfferedOn(LandType land, const SaveData_ShopLimitedItem& offer) {
    const Land& here = Land::Of(land);
    // A land that names another one in energyShop sells under that one's tag. Without a tag,
    // whatever isn't an activity item is offered.
    const char* tag = here.energyShop == LandType::None ? here.shopTag : Land::Of(here.energyShop).shopTag;
    return tag ? offer.tag.ends_with(fmt::format("/{}", tag)) : !offer.isActivityItem;
}

// ---- on the ocean island: one rare and one epic fish that the player lacks ----

static constexpr RarityID fishRarities[]{RarityID::Rare, RarityID::Epic};

using Fish = MatchObjectDefinition;
// False for null as well, so it can't be negated to find discovered ones without a check for null.
static bool IsMissing(const Fish* fish) { return fish && fish->m_discoveryState == DiscoveryItemStateID::Undiscovered; }
// The row that sells young ones of this kind.
static const ShopGoods* RowOf(const Fish& fish) {
    // A fish row has the young one's PrefabName as its shop ID. CheckOcean depends on this when it
    // looks up the fish by the ID in the offer.
    const Fish* young = PetBagUtil::GetSpecificLevelFishDef(fish, 3);
    const ShopGoods* row = young ? ShopGoods::Find(ShopGoods::shopSpecialDatas, young->PrefabName) : nullptr;
    return row && IsOcean(*row) && !row->isGiftBox ? row : nullptr;
}

// The first in the order of the table that sells a missing one; when none is missing, any.
static void AddFish(RarityID rarity) {
    const std::vector<const Fish*> all = PetBagUtil::GetMaxLevelFishs(rarity);
    const ShopGoods* chosen = nullptr;
    // Comparing the pointers compares places in the table, since all rows lie in the same vector.
    for (const Fish* fish : all)
        if (const ShopGoods* row = IsMissing(fish) ? RowOf(*fish) : nullptr)
            if (!chosen || row < chosen) chosen = row;
    // The fish drawn may have no row of its own; then nothing is added this time.
    if (const Fish* any = chosen ? nullptr : Globals::RandomElement(all)) chosen = RowOf(*any);
    if (chosen) state.specialShopLimitedItems_Ocean.push_back({.m_prefabId = chosen->shopId, .tag = ToText(rarity)});
}

static void CheckOcean() {
    Offers& offers = state.specialShopLimitedItems_Ocean;
    // Read before AddFish puts anything into the list, because the gift boxes at the end depend on
    // it.
    const bool isNew = offers.empty();
    for (RarityID rarity : fishRarities) {
        const std::vector<const Fish*> all = PetBagUtil::GetMaxLevelFishs(rarity);
        // With every fish of this rarity discovered, the offer in an existing stock may stay, for
        // no better one could replace it. A new stock has none yet and always gets one.
        bool isCovered = !isNew && std::none_of(all.begin(), all.end(), IsMissing);
        // What was discovered since makes room for another.
        std::erase_if(offers, [&](const Offer& each) {
            // Boxes and fish of the other rarity have a different tag and are passed over.
            const Fish* young = each.tag == ToText(rarity) ? Fish::Find(each.m_prefabId) : nullptr;
            if (!young) return false;
            // Discovery is judged by the fully grown fish, though the young one is sold.
            const Fish* grown = PetBagUtil::GetMaxFishDef(*young);
            if (IsMissing(grown)) isCovered = true;
            // So an offer goes once its grown fish is discovered while another is still missing,
            // and AddFish then fills the gap.
            return grown && !IsMissing(grown) && !isCovered;
        });
        if (!isCovered) AddFish(rarity);
    }
    if (!isNew) return;
    for (const ShopGoods& row : ShopGoods::shopSpecialDatas)
        if (IsOcean(row) && row.isGiftBox) offers.push_back({.m_prefabId = row.shopId});
}

// Home and ocean come before the islands because they take an empty list for a new stock, which
// offers of an island in the same list would hide. Islands that share the list of this land are
// brought up to date together.
void ShopSpecialUtils::CheckSpecialShopDatas(LandType land) {
    const bool all = land == LandType::None;
    if (all || land == LandType::MainLand) CheckHome();
    if (all || land == LandType::OceanLand) CheckOcean();
    for (const Land& each : Lands)
        if (each.shopTag && (all || state.SpecialItemsOf(each.type) == state.SpecialItemsOf(land))) CheckIsland(each);
}

// ---- free gifts ----

static bool HasGift(const Offers& offers, const std::string& level) {
    // A gift with a limit of 1 waits while 0 were taken, and no longer after the first.
    return std::any_of(offers.begin(), offers.end(), [&](const Offer& each) {
        const ShopGoods* row = ShopGoods::Find(ShopGoods::shopSpecialDatas, each.m_prefabId);
        return row && row->price.itemCount < 1 && row->activityLevelName == level &&
               each.m_totalPurchased < row->limitCount;
    });
}
// Rows for home name no level, hence the empty one.
bool ShopSpecialUtils::HaveMainLandRed() { return HasGift(state.specialShopLimitedItems, ""); }
bool ShopSpecialUtils::HaveOceanLandRed() {
    // Before the free kelp box was received, gifts in the ocean's list aren't announced.
    return EnergyShopMgr::state.isFreeKelpBoxReceived &&
           HasGift(state.specialShopLimitedItems_Ocean, ConstUtils::Level_Ocean);
}
bool ShopSpecialUtils::HaveActivitylandRed(LandType land) {
    // A land without a list of special goods has no gift.
    const Offers* offers = state.SpecialItemsOf(land);
    return offers && HasGift(*offers, TravelManager::On(land).level);
}
bool ShopSpecialUtils::HaveFreeGift() {
    const Level* level = Game::CurrentLevel();
    // On any other level the answer is no, even if gifts wait at home; activity islands are asked
    // through HaveActivitylandRed.
    return level && (level->IsHomeLevel() ? HaveMainLandRed() : level->IsOceanLevel() && HaveOceanLandRed());
}
