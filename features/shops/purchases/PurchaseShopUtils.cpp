/*
 * Keeps the lists of packs that are sold for some hours: picks the list for an island, adds and
 * removes packs, refills the home island's list and opens an offer once a day. The lists are part
 * of ShopSaveManager::state, and the functions here reach them through PacksOf, which cuts down
 * end times that lie too far ahead. A pack enters through AddData, asked for by TryAddShopData or
 * drawn at random by CheckRefresh. The seconds of the game's clock and the entering of a level
 * drive the refill and the daily offer.
 */
#include "features/shops/purchases/PurchaseShopUtils.h"

#include <algorithm>

#include "features/collection/RoleDataManager.h"
#include "features/collection/SkinManager.h"
#include "features/shops/packs/LimitActivityCtrls.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/Lands.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/panels/UIUtil.h"

using Packs = SaveData_Shop::Packs;

// ---- the lists ----

static Packs* FindPacks(LandType land) {
    SaveData_Shop& state = ShopSaveManager::state;
    // The land's own row says whose list it uses, so two lands can lead to the same one. The
    // pointer goes into the live state, not to a copy.
    switch (Land::Of(land).timedPacks) {
        case LandType::MainLand:
            return &state.purchaseLimitItems;
        case LandType::ActivityLand_Server:
            return &state.purchaseLimitItems_AC;
        case LandType::SpecialActvityLand:
            return &state.purchaseLimitItems_Fixed;
        case LandType::ActivityLand_Magic:
            return &state.purchaseLimitItems_Magic;
        case LandType::OceanLand:
            return &state.purchaseLimitItems_Ocean;
        default:
            return nullptr;
    }
}

// None for lands without packs. Whatever the clock showed when one came, it never stays longer than its own time.
static Packs* PacksOf(LandType land) {
    Packs* packs = FindPacks(land);
    if (!packs) return nullptr;
    // A pack of 24 hours that came while the clock ran 48 hours ahead would end 72 hours from now;
    // the minimum brings that down to 24. An id without a row is left as it is, since its duration
    // is unknown.
    for (SaveData_PurchaseShop& each : *packs)
        if (const auto* pack = PurchaseShopData::GetDataByShopID(each.shopId))
            each.disappearTime = std::min(each.disappearTime, TvDate::Now().AddSeconds(pack->duration).ToFileTime());
    return packs;
}

// Hat boxes wake characters. Once all are awake, their pieces are worth only coins.
static bool WakesNobody(const PurchaseShopData& pack) {
    // The count serves as yes or no, so one such reward among several is enough. Only the role
    // numbered MaxRoleCount() is asked for, and it stands for all of them.
    return std::ranges::count(pack.mapRewards, ConstUtils::MergeItem_Roles_plinters_Gift, &ItemAmountPair::ItemID) &&
           RoleDataManager::HasRole(RoleDataManager::MaxRoleCount());
}

static bool IsSold(const PurchaseShopData& pack) {
    return PaidGoods::CanGive(pack.shopId) && !WakesNobody(pack) &&
           !(pack.IsSoldOnce() && ShopSaveManager::HasPurchasedTimedBundleChest(pack.shopId));
}

std::vector<PurchaseShopUtils::Offer> PurchaseShopUtils::Offers(LandType land) {
    std::vector<Offer> offers;
    // An entry that is over, or whose row is gone, is passed over here but stays in the list.
    if (const Packs* packs = PacksOf(land))
        for (const SaveData_PurchaseShop& each : *packs)
            if (const auto* pack = PurchaseShopData::GetDataByShopID(each.shopId);
                pack && !each.ShoudDisapper() && IsSold(*pack))
                offers.push_back({pack, each.disappearTime});
    return offers;
}

bool PurchaseShopUtils::HaveCurShopItem(std::string_view shopId, LandType land) {
    const Packs* packs = PacksOf(land);
    return packs && std::any_of(packs->begin(), packs->end(), [&](const SaveData_PurchaseShop& each) {
               return each.shopId == shopId && !each.ShoudDisapper();
           });
}

void PurchaseShopUtils::TryAddShopData(std::string_view shopId, LandType land) {
    const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(shopId);
    // A pack whose time is over doesn't count as being there, so it can be offered again. The test
    // of PacksOf must come before AddData, which uses the pointer without looking.
    if (!pack || !IsSold(*pack) || !PacksOf(land) || HaveCurShopItem(shopId, land)) return;
    AddData(*pack, land);
    OnPurchaseDataChange();
}

void PurchaseShopUtils::AddData(const PurchaseShopData& data, LandType land) {
    Packs& packs = *PacksOf(land);
    // An entry that is over may still be in the list, and a second one with the same id must not
    // join it. The new one goes to the end, which keeps the list in order of arrival.
    std::erase_if(packs, [&](const SaveData_PurchaseShop& each) { return each.shopId == data.shopId; });  // it was over
    packs.push_back({data.shopId, TvDate::Now().AddSeconds(data.duration).ToFileTime()});
}

// Since then, in hours. A clock that was set back begins them anew.
static double HoursSince(int64_t& time) {
    // SecondsTo is negative for a time that has passed, hence the minus: 7200 seconds ago gives 2.
    // A time of 0 gives a huge number, so whatever waits for it is due at once.
    double hours = -TvDate::SecondsTo(time) / 3600;
    if (hours < 0) time = TvDate::Now().ToFileTime();
    return std::max(0.0, hours);
}

void PurchaseShopUtils::Remove(std::string_view shopId) {
    size_t removed = 0;
    // Only a land that uses its own list is visited, so a shared list is gone through once, by its
    // owner.
    for (const Land& land : Lands)
        if (Packs* packs = land.timedPacks == land.type ? PacksOf(land.type) : nullptr)
            removed += std::erase_if(*packs, [&](const SaveData_PurchaseShop& each) { return each.shopId == shopId; });
    if (!removed) return;
    // Its place stays free for a while.
    int64_t& last = ShopSaveManager::state.lastPurchaseShopRefreshTime;
    // With the last look ten hours ago, the next second would fill the gap; starting the wait anew
    // leaves it open for four hours. With a look one hour ago the wait simply runs on, three hours
    // more.
    if (HoursSince(last) > RefreshDuration) last = TvDate::Now().ToFileTime();
    OnPurchaseDataChange();
}

// ---- new packs on the home island ----

// So many at random out of those that may come by themselves and aren't there yet; all of them when there are fewer.
static PurchaseShopData::List Draw(int level, size_t count) {
    PurchaseShopData::List free = PurchaseShopData::GetRightLimitDatasByLevel(level);
    std::erase_if(free, [](const PurchaseShopData* each) {
        return !IsSold(*each) || PurchaseShopUtils::HaveCurShopItem(each->shopId);
    });
    if (free.size() < count) {
        std::sort(free.begin(), free.end(), [](auto* one, auto* other) { return one->sort < other->sort; });
        return free;
    }
    // Here there are at least as many as wanted, so resize can only shorten the list and adds no
    // null pointers. With five free and two wanted, the first two of the shuffled five remain.
    free = Globals::RandomizedListCopy(std::move(free));
    free.resize(count);
    return free;
}

void PurchaseShopUtils::CheckRefresh(bool needCheckDurataion) {
    SaveData_Shop& state = ShopSaveManager::state;
    // Midnight is stored rather than the moment itself: a player who begins at 15:00 gets the
    // first packs after nine hours, not 24.
    if (!state.firstPurchaseShopLoginTime) {
        state.firstPurchaseShopLoginTime = TvDate::Now().Midnight().ToFileTime();
        return;
    }
    if (HoursSince(state.firstPurchaseShopLoginTime) < 24) return;
    if (needCheckDurataion) {
        if (HoursSince(state.lastPurchaseShopRefreshTime) <= RefreshDuration) return;
        // The wait begins anew even if the list turns out to be full below.
        state.lastPurchaseShopRefreshTime = TvDate::Now().ToFileTime();
    }
    Packs& packs = *PacksOf(LandType::MainLand);
    std::erase_if(packs, [](const SaveData_PurchaseShop& each) { return each.ShoudDisapper(); });
    // This also guards the subtraction below, which is unsigned and would wrap round. With one
    // pack left, two are drawn.
    if (packs.size() >= size_t(MaxCount)) return;
    const Level* level = Game::CurrentLevel();
    PurchaseShopData::List drawn = Draw(level ? level->curLevel : 1, size_t(MaxCount) - packs.size());
    for (const PurchaseShopData* each : drawn) AddData(*each, LandType::MainLand);
    if (!drawn.empty()) OnPurchaseDataChange();
}

static constexpr const char* lastDay = "randomPopTime";
static std::string Today() { return TvDate::Now().Midnight().ToText(); }
bool PurchaseShopUtils::HasShownToday() { return UPlayerUtils::GetString(lastDay) == Today(); }
void PurchaseShopUtils::SetShownToday() { UPlayerUtils::Save(lastDay, Today()); }

void PurchaseShopUtils::RandomShowShops() {
    const Level* level = Game::CurrentLevel();
    if (SkinManager::m_IsPreviewing || !level || !level->IsHomeLevel() || level->curLevel <= 5) return;
    if (HasShownToday()) return;
    // The day is marked before the offers are looked up, so a day without offers is used up too.
    // The returns above leave it unmarked.
    SetShownToday();
    std::vector<Offer> offers = Offers();
    if (!offers.empty()) LimitActivityCtrls::OnShowGift(Globals::RandomElement(offers).pack->shopId);
}

// ---- its share in the game ----

// What the player has won and what is new open in the first two seconds. An offer doesn't queue behind that: it waits
// for the next time that he enters the island.
static int secondsToOffer = 0;
static void ShowOffer() {
    // Set to 3 on entering, the count goes 2, 1, 0 and the offer opens on the third turn. A window
    // that shows on one of these turns cancels it until a level is entered again.
    if (secondsToOffer > 0 && (UIUtil::IsShowing() || PopupManager::IsPopShowing())) secondsToOffer = 0;
    if (secondsToOffer > 0 && --secondsToOffer == 0) PurchaseShopUtils::RandomShowShops();
}

static const bool joined[]{
    // CheckRefresh is wrapped in a lambda below because its default argument is lost when it is
    // passed as a function.
    Moments::EachSecond.Join("the day's offer", ShowOffer),
    Moments::EachSecond.Join(SecondTurn::TimedPacks, "timed packs", [] { PurchaseShopUtils::CheckRefresh(); }),
    Moments::LevelEntered.Join(LevelTurn::DailyPacks, "timed packs", [](Level&) { secondsToOffer = 3; }),
};
