// The packs that are on sale for some hours. Each kind of island has a list of its own in the shops' record; Lands.h
// tells whose a land shares. The home island's fills up by itself, the others hold what was offered there.
//
//     PurchaseShopUtils::TryAddShopData("Coins_Day_Boost");  // it is on offer
//     LimitActivityCtrls::OnShowGift("Coins_Day_Boost");     // and its page opens
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Event.h"
#include "features/shops/state/SaveData_Shop.h"
#include "game/lands/LandType.h"

class PurchaseShopData;

class PurchaseShopUtils {
public:
    static constexpr int MaxCount = 3;         // so many come by themselves
    static constexpr int RefreshDuration = 4;  // hours from one look for new ones to the next

    struct Offer {
        const PurchaseShopData* pack;
        int64_t disappearTime;  // a file time
        double SecondsLeft() const { return SaveData_PurchaseShop{"", disappearTime}.GetLeftTime(); }
    };
    // What can be bought there now, in the order in which it came.
    static std::vector<Offer> Offers(LandType land = LandType::MainLand);
    static bool HaveCurShopItem(std::string_view shopId, LandType land = LandType::MainLand);

    // Once for each pack, for as long as its row tells.
    static void TryAddShopData(std::string_view shopId, LandType land = LandType::MainLand);
    static void Remove(std::string_view shopId);  // it was bought, wherever that was
    // Some came or went.
    static inline Event<> OnPurchaseDataChange;

    // The home island's packs that are over go, and new ones come; none on the player's first day. Without the test it
    // looks at once, not only every four hours.
    static void CheckRefresh(bool needCheckDurataion = true);
    // Once a day one of them opens by itself: this one, unless another did, because of what the player has done.
    static void RandomShowShops();
    static bool HasShownToday();
    static void SetShownToday();

private:
    static void AddData(const PurchaseShopData& data, LandType land);
};
