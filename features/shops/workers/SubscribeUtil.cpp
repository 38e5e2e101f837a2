#include "features/shops/workers/SubscribeUtil.h"

#include "features/boosts/BuffManager.h"
#include "features/buildings/WorkerManager.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/core/Moments.h"
#include "game/core/VersionCtrl.h"
#include "game/economy/Currencies.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/pay/Payment.h"
#include "game/sdk/pay/QPayAPI.h"
#include "game/sdk/toolkit/UPay.h"

static constexpr int day = 24 * 3600;

static int DurationOf(const char* pack) {
    const PurchaseShopData* row = PurchaseShopData::GetDataByShopID(pack);
    return row && row->duration > 0 ? row->duration : 7 * day;
}

// ---- the worker ----

static void LetWorkFor(int seconds) {
    auto& until = Currencies::s_vipWorkerEffectTime;
    // Whoever was hired before is the same one, at home or still at work.
    if (!until) Currencies::SetCurrencyAmount(CurrencyID::VipWorker, 1, false);
    until.emplace(seconds);
    WorkerManager::CheckAllFixBuild();
}
void SubscribeUtil::HireWorker(int seconds) {
    const auto& until = Currencies::s_vipWorkerEffectTime;
    LetWorkFor(seconds + (until ? std::max(until->SecondsLeft(), 0) : 0));
}

void SubscribeUtil::TryFree() {
    EnergyShopMgr::state.isFreeVipWorkerExperienced = true;
    isTriggerFreeVipWorker = false;
    HireWorker(day);
    TvSaveLoad::AutoSaveLevel();
}

// ---- the subscription ----

// Those that don't run yet; 0 seconds: for as long as the table says.
static void GiveBoosts(int seconds) {
    BuffManager& boosts = *BuffManager::Instance();
    for (auto kind : {Enums::BuffType::AddMainMaxEnergyCount, Enums::BuffType::ExtraEnergyFly})
        if (!boosts.HasCurBuff(kind)) boosts.AddBuff(kind, seconds);
}

void SubscribeUtil::CheckSubscribeState() {
    const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(shopId);
    if (isAsking || !pack || !PaidGoods::CanGive(shopId)) return;
    const UPayItem* item = USDKUtils::UPay::GetPayConfigItem(pack->U3DID, 1, UDealPayReason::Buy);
    if (!item) return Log::Error("获取VIP专属权限计费点失败");

    isAsking = true;
    if (VersionCtrl::isIOSPack || VersionCtrl::isGPPack) return Payment::CheckMonthValidate(item->chargeId, TakeAnswer);
    QPayAPI::CheckSubscribeStatus(std::to_string(item->chargeId), [](const QSubscribeStatus& status) {
        if (int64_t left = status.ValidTimeTsInSeconds - int64_t(TimeStamp().Seconds()); left > 0)
            LetWorkFor(int(left));
        TakeAnswer(status.IsValid);
    });
}

// The store doesn't tell until when it is valid, so it is asked again each day.
static void KeepWorker() {
    const auto& until = Currencies::s_vipWorkerEffectTime;
    if (!SubscribeUtil::IsSubscribeEffective) return;
    if (!(until && until->Going())) SubscribeUtil::HireWorker(day);
    GiveBoosts(day);
}
void SubscribeUtil::TakeAnswer(bool isValid) {
    isAsking = false;
    IsSubscribeEffective = isValid;
    if (PaidGoods::IsTime()) KeepWorker();
}
// The first answer may come before the player's game is read.
static const bool keeps = Moments::LevelEntered.Join("the subscribed worker", [](Level&) { KeepWorker(); });

// ---- what is paid for ----

static bool Hires(const char* pack) {
    return PaidGoods::Join(pack, [](const Order&) { SubscribeUtil::HireWorker(DurationOf("VipWorker2")); });
}
static void Subscribe(const Order& order) {
    SubscribeUtil::IsSubscribeEffective = true;
    SubscribeUtil::HireWorker(DurationOf(SubscribeUtil::shopId));
    GiveBoosts(0);
    EnergyShopMgr::state.isFreeVipWorkerExperienced = true;
}
static const bool joined[]{
    Hires("VipWorker"),
    Hires("VipWorker2"),
    PaidGoods::Join(SubscribeUtil::shopId, Subscribe),
    // His time is over: whoever has subscribed keeps him while the store is asked.
    (Currencies::keepsWorker =
         [] {
             if (SubscribeUtil::IsSubscribeEffective) SubscribeUtil::CheckSubscribeState();
             return SubscribeUtil::IsSubscribeEffective;
         }) != nullptr,
};
