/*
 * Turns the ids under which something was paid for into charge numbers and has PaidGoods give what
 * belongs to them. While static objects are set up, it also joins to PaidGoods the effects of
 * packs that do more than credit an amount: land cleared of its fog, and a second worker for a
 * time. Both halves meet only in PaidGoods, which is asked by charge or product here and runs the
 * joined effects by pack name.
 */
#include "game/shops/purchases/MailUtils.h"

#include "engine/text/Numbers.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/VersionCtrl.h"
#include "game/economy/Currencies.h"
#include "game/shops/energy/EnergyShopMgr.h"
#include "game/shops/purchases/PaidGoods.h"
#include "game/shops/purchases/PurchaseShopData.h"
#include "game/fog/Component_FogArea.h"
#include "game/sdk/pay/U3DPayConfig.h"

bool MailUtils::AddPayMailRewardByChargeID(int chargeId) { return PaidGoods::Give(chargeId); }
// All or nothing: every charge is checked before the first is given, so one that can't be given
// refuses the whole letter. An empty list is refused too.
bool MailUtils::AddPayMailRewards(const std::vector<RewardItem>& rewards, const std::string& boughtOn) {
    std::vector<int> charges;
    for (const RewardItem& each : rewards) charges.push_back(ChargeOf(each.ProductId));
    if (charges.empty() || !std::all_of(charges.begin(), charges.end(), PaidGoods::CanGiveCharge)) return false;
    for (int charge : charges) PaidGoods::Give(charge, boughtOn);
    return true;
}
bool MailUtils::AddPayMailRewardByChargeStr(const std::string& productId) {
    return PaidGoods::Give(U3DPayConfig::GetChargeIndexByProductId(productId));
}

int MailUtils::ChargeOf(const std::string& payId) {
    // With isGPPack "mi12" loses its first two letters and becomes 12. What ParseInt can't read
    // becomes charge 0.
    bool isStores = VersionCtrl::isGPPack && payId.starts_with("mi");
    return Numbers::ParseInt(isStores ? payId.substr(2) : payId).value_or(0);
}

// ---- packs with an effect ----

// Land under fog. The island that is played clears it at once, any other when it is entered.
static bool SellsLand(const char* pack, const char* level, FogGroupID fog) {
    // The effect may run long after this call and holds `level` as a bare pointer, so the name has
    // to be a constant that outlives it.
    return PaidGoods::Join(pack, [level, fog](const Order&) {
        // Recorded in any case and first, because the fog itself can be cleared here only while
        // that very island is being played.
        Level::RecordChargeIslslad(level, fog);
        const Level* here = Game::CurrentLevel();
        Component_FogArea* area = here && here->ID == level ? Component_FogArea::Of(fog) : nullptr;
        if (area) area->Unfog();
    });
}

// A second worker for a time. Who pays again begins that time anew.
static void HireWorker(const char* durationOf) {
    const PurchaseShopData* row = PurchaseShopData::GetDataByShopID(durationOf);
    // In seconds, 7 * 24 * 3600. It stands in when the row is missing or its duration isn't above
    // 0.
    constexpr int week = 604800;
    Currencies::s_vipWorkerEffectTime = TimeStamp(row && row->duration > 0 ? row->duration : week);
    // Credited only when there is none, so that paying again renews the time without adding
    // another worker.
    if (Currencies::GetCurrencyAmount(CurrencyID::VipWorker) < 1) Currencies::Credit(CurrencyID::VipWorker, 1);
}

// The values are of no use; the array is there so that its initializers run the joins. "VipWorker"
// takes its time from the row of "VipWorker2".
static const bool joined[]{
    SellsLand("Treasure Island", ConstUtils::Level_Home, FogGroupID::B),
    SellsLand("Myst Island", ConstUtils::Level_Home, FogGroupID::A),
    SellsLand("Coral Island", "Level_Townland", FogGroupID::A3),
    SellsLand("Shell Island", "Level_Townland", FogGroupID::G2),
    SellsLand("Ocean Island", "Level_Townland", FogGroupID::F2),
    PaidGoods::Join("VipWorker", [](const Order&) { HireWorker("VipWorker2"); }),
    PaidGoods::Join("VipWorker2", [](const Order&) { HireWorker("VipWorker2"); }),
    PaidGoods::Join("VIP exclusive permissions", [](const Order&) { MailUtils::VIP_Exclusive_Permissions(); }),
};
UNBUILT_NAMES("PaidGoods.Join of the passes, the puzzle, water drops, and the second rewards of islands for their missions");

void MailUtils::VIP_Exclusive_Permissions() {
    // The time comes from this pack's own row.
    HireWorker("VIP exclusive permissions");
    UNBUILT("BuffManager.AddBuff: AddMainMaxEnergyCount, ExtraEnergyFly");
    EnergyShopMgr::state.isFreeVipWorkerExperienced = true;
}
