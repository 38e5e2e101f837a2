/*
 * Ties the members of the shop records to the keys under which they are saved, and answers two
 * questions about the records: how long a pack still has, and which list holds a land's special
 * offers. The key tables serve both reading and writing, so a member that is missing from them
 * isn't kept by them. The lists of offers and packs go through two small helpers, so that each is
 * stored in the same way.
 */
#include "features/shops/state/SaveData_Shop.h"

#include "game/core/time/SyncTime.h"

// The key, not the member's name or its place in the table, ties a value to its member. Names can
// change freely, but a key that is given to another member would make saves from before fill the
// wrong one.
SAVE_FIELDS(SaveData_ShopLimitedItem, Key(0, &R::m_prefabId), Key(1, &R::m_totalPurchased), Key(2, &R::tag),
            Key(3, &R::isBuilding), Key(4, &R::builded), Key(5, &R::isActivityItem), Key(6, &R::extraShopType))

SAVE_FIELDS(SaveData_TimedShopEntry, Key(0, &R::m_timedShopId), Key(1, &R::m_prefabId), Key(2, &R::m_saleLimit),
            Key(3, &R::m_timesPurchased))

SAVE_FIELDS(SaveData_Lottery, Key(0, &R::todayDrawCount).AsText(), Key(1, &R::guaranteedValue).AsText(),
            Key(2, &R::nextFreeDrawTime), Key(3, &R::todayFreeDrawCount).AsText(), Key(4, &R::lotteryTicket).AsText(),
            Key(5, &R::lotteryPoints).AsText(), Key(6, &R::nextRestDrawTime), Key(7, &R::haveClickTenDrawGuide))

SAVE_FIELDS(SaveData_PurchaseShop, Key(0, &R::shopId), Key(1, &R::disappearTime))

// Lists of offers and of packs are keyed by what they offer.
template <class R>
static auto OffersAt(int key, SaveData_Shop::Offers R::*list) {
    return Key(key, list).IfAny().KeyedBy(&SaveData_ShopLimitedItem::m_prefabId);
}
// R is deduced from the member pointer, so the helper can be used inside SAVE_FIELDS like a plain
// Key.
template <class R>
static auto PacksAt(int key, SaveData_Shop::Packs R::*list) {
    return Key(key, list).IfAny().KeyedBy(&SaveData_PurchaseShop::shopId);
}

// The order here doesn't follow the numbers: 29 stands before 27 and 28. All from 0 to 29 are
// taken, so a new member needs a higher number or a name, as the last three have.
SAVE_FIELDS(SaveData_Shop, Key(0, &R::UnlocksActivatedByPlayer), Key(1, &R::HardCoinIDsPurchased),
            Key(2, &R::m_dailyPass), Key(3, &R::DidPurchasePremiumLand), Key(4, &R::DidPurchaseStarterPack),
            Key(5, &R::EventTimedOffersPurchased), Key(6, &R::PurchasedTimedBundleChests),
            Key(7, &R::PurchasedProgressionDupes),
            Key(8, &R::SmartTimedShopEntries).IfAny().KeyedBy(&SaveData_TimedShopEntry::m_timedShopId),
            Key(9, &R::DidPurchasePremiumLand2), Key(10, &R::DidPurchasePremiumLand3),
            OffersAt(11, &R::ingreditentShopLimitedItems), Key(12, &R::lastRefreshTime),
            OffersAt(13, &R::houseShopLimitedItems), OffersAt(14, &R::specialShopLimitedItems),
            PacksAt(15, &R::purchaseLimitItems), Key(16, &R::lastPurchaseShopRefreshTime),
            Key(17, &R::firstPurchaseShopLoginTime), OffersAt(18, &R::specialShopLimitedItems_SpecialLevel),
            OffersAt(19, &R::specialShopLimitedItems_ServerLevel), PacksAt(20, &R::purchaseLimitItems_AC),
            OffersAt(21, &R::specialShopLimitedItems_Ocean), PacksAt(22, &R::purchaseLimitItems_Fixed),
            PacksAt(23, &R::purchaseLimitItems_Ocean), OffersAt(24, &R::specialShopLimitedItems_GPLevel),
            Key(25, &R::lottery_Premium), Key(26, &R::lottery_Coin), Key(29, &R::lottery_Limit),
            OffersAt(27, &R::specialShopLimitedItems_MagicLevel), PacksAt(28, &R::purchaseLimitItems_Magic),
            Key("awaited", &R::AwaitedPacks).IfAny(), Key("paidAt", &R::lastPaidAt),
             Key("effects", &R::EffectsHad).IfAny())

BuildType SaveData_ShopLimitedItem::GetBuidType() const { return FromText<BuildType>(tag); }

// A pack that ends in 90 seconds gives 90, one that ended 30 seconds ago gives -30. A time that
// was never set gives 0, which ShoudDisapper also counts as over.
double SaveData_PurchaseShop::GetLeftTime() const { return disappearTime < 1 ? 0 : TvDate::SecondsTo(disappearTime); }

SaveData_Shop::Offers* SaveData_Shop::SpecialItemsOf(LandType land) {
    switch (land) {
        case LandType::MainLand:
            return &specialShopLimitedItems;
        case LandType::SpecialActvityLand:
        case LandType::SpecialActvityLand_Last:
            return &specialShopLimitedItems_SpecialLevel;
        case LandType::ActivityLand_Server:
        case LandType::ActivityLand_Server_Last:
            return &specialShopLimitedItems_ServerLevel;
        // These four lands share one list, so clearing it for one of them clears it for the others
        // too. In the same way a land and its "Last" one share theirs above and below.
        case LandType::ActivityLand_GP:
        case LandType::ActivityLand_GP_Last:
        case LandType::ActivityLand_Chain:
        case LandType::ActivityLand_Chain_last:
            return &specialShopLimitedItems_GPLevel;
        case LandType::ActivityLand_Magic:
        case LandType::ActivityLand_Magic_last:
            return &specialShopLimitedItems_MagicLevel;
        case LandType::OceanLand:
            return &specialShopLimitedItems_Ocean;
        // CurrentActivityLand and LastActivityLand, among others, end here, so callers that go
        // through all lands have to test the pointer.
        default:
            return nullptr;
    }
}
