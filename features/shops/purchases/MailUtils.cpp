/*
 * Turns the charges named in a publisher's mail into orders for PaidGoods, and joins the effects
 * of the packs that sell land. A product id becomes a charge number, the charge's description is
 * the id of the pack, and the player's last wish for that pack tells the island and the time. The
 * land effects join while the program starts. They mark the pack as bought in saved state first
 * and then clear fog on the current level; land elsewhere is cleared from that state when its
 * level begins or is entered.
 */
#include "features/shops/purchases/MailUtils.h"

#include "engine/text/Numbers.h"
#include "features/fog/Component_FogArea.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/VersionCtrl.h"
#include "game/goals/Goal.h"
#include "game/sdk/pay/U3DPayConfig.h"
#include "game/sdk/toolkit/UPay.h"

static std::string PackOf(int chargeId) {
    const UChargeItem* charge = USDKUtils::UPay::GetCharge(chargeId);
    return charge ? charge->desc : "";
}
std::vector<std::string> MailUtils::PacksOf(const MailItem& mail) {
    std::vector<std::string> packs;
    for (const RewardItem& each : mail.RewardValues) packs.push_back(PackOf(ChargeOf(each.ProductId)));
    return packs;
}

bool MailUtils::AddPayMailRewards(const MailItem& mail, const std::string& boughtOn) {
    int64_t written = mail.CreateTimeTsInSeconds, now = SyncTime::TotalSecondsUTC();
    // The age of the mail is measured in UTC and then taken off the player's own clock. Written at
    // 1000 and read at 4600, it was paid 3600 seconds ago. A mail from the future, or one without
    // a time, counts as paid now.
    Date paidAt = TvDate::Now().AddSeconds(written > 0 ? double(std::min(written - now, int64_t(0))) : 0);
    std::vector<Order> orders;
    for (const std::string& pack : PacksOf(mail)) {
        const PayUtils::Wish wish = PayUtils::LastWish(pack);
        // What was asked for just before an event ended is for that one.
        const bool isAnswer = wish.at <= paidAt && paidAt < wish.at.AddDays(1);
        // Asked for on Monday at 10:00, a mail of Tuesday 9:00 counts for Monday 10:00; one of
        // Tuesday 10:00 or later keeps its own time. The island of the wish is used in both cases.
        orders.push_back({pack, wish.island.empty() ? boughtOn : wish.island, isAnswer ? wish.at : paidAt});
    }
    return PaidGoods::Give(orders);
}
bool MailUtils::AddPayMailRewardByChargeID(int chargeId) {
    // The order has no island and is dated now. False can also mean that this is no time for
    // goods, as between two scenes.
    if (PaidGoods::GivePack(PackOf(chargeId))) return true;
    Log::Error("获取商品表{}数据为空", chargeId);
    return false;
}
bool MailUtils::AddPayMailRewardByChargeStr(const std::string& productId) {
    return AddPayMailRewardByChargeID(U3DPayConfig::GetChargeIndexByProductId(productId));
}

int MailUtils::ChargeOf(const std::string& payId) {
    // The two letters are cut off only while isGPPack is set: "mi5" is then read as "5".
    bool isStores = VersionCtrl::isGPPack && payId.starts_with("mi");
    return Numbers::ParseInt(isStores ? payId.substr(2) : payId).value_or(0);
}

// ---- packs with an effect ----

// Land under fog. The island that is played clears it at once, any other when it is entered. One that was never saved
// can't remember it, so the player's own record does.
static bool SellsLand(const char* pack, const char* level, FogGroupID fog) {
    // The lambdas keep the bare pointers, so pack and level must be literals or other text that
    // lives as long as the program.
    Moments::LevelBegins.Join("bought isle", [pack, level, fog](Level& begun) {
        std::vector<FogGroupID>& paid = begun.m_ChargeIslandFogIDList;
        if (begun.ID == level && ShopSaveManager::HasPurchasedTimedBundleChest(pack) &&
            std::find(paid.begin(), paid.end(), fog) == paid.end())
            paid.push_back(fog);
    });
    return PaidGoods::Join(pack, [pack, level, fog](const Order&) {
        ShopSaveManager::PurchasedTimedBundleChest(pack);
        Level::RecordChargeIslslad(level, fog);
        const Level* here = Game::CurrentLevel();
        Component_FogArea* area = here && here->ID == level ? Component_FogArea::Of(fog) : nullptr;
        if (area) area->Unfog();
    });
}

// Land of the catalogue has a goal that nothing else fulfils. Fog on it goes at once, or when the player comes home.
static constexpr struct {
    const char* pack;
    bool SaveData_Shop::*isBought;
    GameActionTypeID goal;
} premiumLands[]{{"premium_land", &SaveData_Shop::DidPurchasePremiumLand, GameActionTypeID::PremiumLand},
                 {"premium_land_2*", &SaveData_Shop::DidPurchasePremiumLand2, GameActionTypeID::PremiumLand2},
                 {"premium_land_3", &SaveData_Shop::DidPurchasePremiumLand3, GameActionTypeID::PremiumLand3}};

static void ClearBoughtLand() {
    if (!Game::CurrentLevel() || !Game::CurrentLevel()->IsHomeLevel()) return;
    for (Component_FogArea* area : Component_FogArea::All())
        for (const auto& land : premiumLands)
            if (area->FogGoal() && area->FogGoal()->GoalType == land.goal && ShopSaveManager::state.*land.isBought)
                area->ClearFogAearAll();
}
static const bool joinedLands = [] {
    for (const auto& land : premiumLands)
        PaidGoods::Join(land.pack, [land](const Order&) {
            // The flag has to be set first, since ClearBoughtLand reads it. Away from home that
            // call does nothing, and LevelEntered does the work later.
            ShopSaveManager::state.*land.isBought = true;
            ClearBoughtLand();
        });
    return Moments::LevelEntered.Join("bought land", [](Level&) { ClearBoughtLand(); });
}();

// The array exists to make these calls run at the start. All five packs are in needEffects of
// PaidGoods, so without their line here they couldn't be sold or given.
static const bool joined[]{
    SellsLand("Treasure Island", ConstUtils::Level_Home, FogGroupID::B),
    SellsLand("Myst Island", ConstUtils::Level_Home, FogGroupID::A),
    SellsLand("Coral Island", "Level_Townland", FogGroupID::A3),
    SellsLand("Shell Island", "Level_Townland", FogGroupID::G2),
    SellsLand("Ocean Island", "Level_Townland", FogGroupID::F2),
};
