/*
 * Works out which daily packs a land offers now and remembers which of them were bought today. The
 * memory is one player number per shop id: 1 once it is paid for, put back to 0 by the first check
 * on a new day. GetAvailableData reads these marks when it filters the list, so a bought pack
 * drops out until CheckRefresh has cleared its mark. That check runs when a level is entered and
 * when a new day begins.
 */
#include "features/shops/packs/ResidentShopUtils.h"

#include <algorithm>

#include "features/shops/purchases/PaidGoods.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"

static std::string KeyOf(const std::string& shopId) { return "residentGiftPurchased_" + shopId; }

bool ResidentShopUtils::IsGiftPurchasedToday(const std::string& shopId) {
    return UPlayerUtils::GetInt(KeyOf(shopId)) == 1;
}
// A payment that is reported late doesn't use up the new day: paid at 23:50 and reported at 00:05,
// the two midnights differ and nothing is saved.
void ResidentShopUtils::SetGiftPurchased(const std::string& shopId, Date paidAt) {
    if (paidAt.Midnight() == TvDate::Now().Midnight()) UPlayerUtils::Save(KeyOf(shopId), 1);
}

static bool IsOfferedOn(LandType land, const PurchaseShopData& pack) {
    switch (land) {
        case LandType::MainLand:
            return pack.isMainLandGift;
        case LandType::CurrentActivityLand:
        case LandType::LastActivityLand:
        case LandType::ActivityLand_Server:
            return pack.isActivityLandGift;
        case LandType::SpecialActvityLand:
            return pack.isActivityLandGift_Special;
        default:
            return false;
    }
}

// Some islands don't know any energy.
static bool IsOfUse(const PurchaseShopData& pack) {
    // A pack without energy passes on any island, and so does every pack while there is no current
    // level. One with energy is dropped where the level's maximum is 0.
    const Level* level = Game::CurrentLevel();
    return pack.energyCount < 1 || !level || level->MaxLevelEnergy() > 0;
}

PurchaseShopData::List ResidentShopUtils::GetAvailableData(LandType land) {
    PurchaseShopData::List packs = PurchaseShopData::GetRightTopDatas();
    std::erase_if(packs, [land](const PurchaseShopData* each) {
        return !IsOfferedOn(land, *each) || !IsOfUse(*each) || IsGiftPurchasedToday(each->shopId) ||
               !PaidGoods::CanGive(each->shopId);
    });
    // The higher `sort` comes first; packs with equal values have no fixed order among themselves.
    std::sort(packs.begin(), packs.end(), [](auto* one, auto* other) { return one->sort > other->sort; });
    return packs;
}

void ResidentShopUtils::CheckRefresh() {
    constexpr const char* lastDay = "residentGiftRefresh";
    std::string today = TvDate::Now().Midnight().ToText();
    // Both joined moments may call this on the same day. The second call ends here, or else it
    // would wipe the marks of what was bought since the first.
    if (UPlayerUtils::GetString(lastDay) == today) return;
    UPlayerUtils::Save(lastDay, today);
    for (const PurchaseShopData* each : PurchaseShopData::GetRightTopDatas())
        if (IsGiftPurchasedToday(each->shopId)) UPlayerUtils::Save(KeyOf(each->shopId), 0);
}

static const bool joined[]{
    Moments::LevelEntered.Join(LevelTurn::ResidentGifts, "daily packs",
                               [](Level&) { ResidentShopUtils::CheckRefresh(); }),
    Moments::NewDay.Join(DayTurn::ResidentGifts, "daily packs", ResidentShopUtils::CheckRefresh),
};
