/*
 * Takes a purchase from the tap to the answer. The two TryMakePurchase refuse what can't be given
 * or is still on its way, put up the waiting screen and call DataItemMgr::Pay, which finds the
 * charge and starts the store and a timer against each other. A paid charge is written down as
 * awaited and its callback handed to CloudAccount; a timeout answers Late. PaidGoods gives the
 * goods and calls HasCome, which ends the wait. Billing::Initialize must have run before, as it
 * loads the tables used here.
 */
#include "features/shops/purchases/PayUtils.h"

#include "features/activities/tallies/Consume.h"

#include <map>

#include "engine/io/Preferences.h"
#include "engine/resources/Templates.h"
#include "engine/text/Text.h"
#include "engine/ui/UIRoot.h"
#include "features/account/CloudAccount.h"
#include "features/shops/purchases/BoughtGems.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/UDataManager.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/pay/Payment.h"
#include "game/sdk/toolkit/UPay.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/TipsManager.h"

// ---- charges ----

static std::map<std::string, UDataItem> dataDic;

void DataItemMgr::Init() {
    // Table and key are joined into one text to search by. Of two rows with the same pair the
    // first stays, since emplace doesn't overwrite.
    for (const UDataItem& each : UDataManager::Find<UDataItem>())
        dataDic.emplace(each.excel + KEY_SPLICE + each.key, each);
}

const UPayItem* DataItemMgr::PriceOf(const std::string& table, const std::string& key) {
    auto found = dataDic.find(table + KEY_SPLICE + key);
    return found == dataDic.end() ? nullptr
                                  : USDKUtils::UPay::GetPayConfigItem(found->second.id, 1, UDealPayReason::Buy);
}

std::string DataItemMgr::PayIdOf(int chargeId) {
    return (VersionCtrl::isGPPack ? GPChargeTag : "") + std::to_string(chargeId);
}

// The store may never answer; then the player goes on, and a letter brings what he pays for yet.
static constexpr double storePatience = 90;  // seconds

static Routine GiveUp(std::shared_ptr<Callback<Purchase>> order) {
    co_await WaitSeconds(storePatience);
    // The exchange empties the shared callback, so a store that answers after this finds the
    // caller's callback already taken.
    std::exchange(*order, {})(Purchase::Late);
}

static void AwaitGoods(int charge) {
    const UChargeItem* pack = USDKUtils::UPay::GetCharge(charge);
    if (!pack) return;
    std::vector<std::string>& paid = ShopSaveManager::state.AwaitedPacks;
    // A pack is listed once, however often it was paid for, but the time below is renewed by each
    // payment.
    if (std::find(paid.begin(), paid.end(), pack->desc) == paid.end()) paid.push_back(pack->desc);
    ShopSaveManager::state.lastPaidAt = TvDate::Now().ToFileTime();
    // Saved at once, so that the wait is still known if the game ends before the goods arrive.
    TvSaveLoad::AutoSaveLevel();
}

void DataItemMgr::Pay(const std::string& table, const std::string& key, Callback<Purchase> callback) {
    auto found = dataDic.find(table + KEY_SPLICE + key);
    if (found == dataDic.end()) {
        Log::Error("不存在计费项目：{}:{}", table, key);
        return callback(Purchase::Failed);
    }
    Pay(found->second.id, UDealPayReason::Buy, 1, std::move(callback));
}

void DataItemMgr::Pay(int itemId, UDealPayReason reason, int countOrLevel, Callback<Purchase> callback) {
    // Whoever is first answers: the store, or time.
    auto order = std::make_shared<Callback<Purchase>>(std::move(callback));
    RoutineHandle timeout = Routines::Run(GiveUp(order));
    // Noted before the store opens, because the player may be elsewhere when it answers.
    std::string island = Game::CurrentLevel() ? Game::CurrentLevel()->ID : "";
    auto ended = [order, timeout, island](const UPayResult& result, int charge, int) mutable {
        Log::Info("消费结果 {}", int(result.code));
        timeout.Stop();
        Callback<Purchase> answer = std::exchange(*order, {});
        if (result.code != UPayResultCode::Paid) {
            // After a timeout the pack may stand in late. A store that now says no frees it to be
            // bought again. This works because the charge's description is the same id that
            // TryMakePurchase inserts.
            if (const UChargeItem* pack = USDKUtils::UPay::GetCharge(charge)) PayUtils::late.erase(pack->desc);
            return answer(Purchase::Failed);
        }
        // Paid doesn't yet mean Given. The wait is recorded before the answer is handed on, so
        // that goods which arrive can end it.
        AwaitGoods(charge);
        CloudAccount::Instance()->BindPayCallbackAction(PayIdOf(charge), island, std::move(answer));
        CloudAccount::Instance()->DoPayQuickHeart();
    };
    USDKUtils::UPay::Pay(itemId, countOrLevel, reason, std::move(ended));
}

// Unlike Pay, this has no time limit and records no wait: the store's own result is the answer.
void DataItemMgr::Buy(int itemId, int count, Callback<bool> callback) {
    USDKUtils::UPay::Buy(itemId, count, [callback = std::move(callback)](const UPayResult& result, int, int) {
        callback(result.code == UPayResultCode::Paid);
    });
}

// ---- the waiting screen ----

static Ref<SceneObject> loading;
void PayLoadingPanel::Show() {
    // A screen that is already up is used again, and without a UI root none is made.
    if (!loading && UIRoot::Instance()) loading = Templates::Make("PayLoadingPanel", &UIRoot::Instance()->Object());
    if (loading) BackKey::Enter(*loading);  // it is the store's now
}
void PayLoadingPanel::Hide() {
    if (loading) loading->Destroy();
    loading = nullptr;
}

static void TellNotYet(const char* why) {
    const std::string title = ScriptLocalization::Get("Script/Dialog_Purchase_Incomplete_Title");
    auto note = ModalGeneric1ButtonDefinition::Simple1Button(title, ScriptLocalization::Get(why));
    PopupManager::Show(note->SetShowOrder(false), PopupAdditionMode::STACK);
}

// ---- packs of the purchase shop ----

static const std::string boughtOn = "BoughtOn_";
PayUtils::Wish PayUtils::LastWish(const std::string& pack) {
    // The text is "island|time", as TryMakePurchase writes it: "Level_Townland|1000" gives that
    // island and the saved time 1000. Without a second part the time is a default Date.
    std::vector<std::string> told = Text::Split(Preferences::GetText(boughtOn + pack), "|");
    return {told[0], told.size() > 1 ? TvDate::SavedTime(std::atoll(told[1].c_str())) : Date()};
}

void PayUtils::TryMakePurchase(const PurchaseShopData& pack, Callback<> success, Callback<> failure,
                               const std::string& island) {
    bool isSold = !pack.IsSoldOnce() || !ShopSaveManager::HasPurchasedTimedBundleChest(pack.shopId);
    // Asked before any money is taken, since what can't be given must not be sold.
    if (!isSold || !PaidGoods::CanGive(pack.shopId)) {
        TipsManager::ShowTipKey("Dialogs/Purchase_Failed");
        return failure();
    }
    // A normalGift may be bought again while an earlier one is on its way; any other pack has to
    // arrive first.
    if (!pack.normalGift && IsAwaited(pack.shopId)) {
        failure();
        return TellNotYet("Dialogs/Purchase_Late");
    }
    const Level* here = Game::CurrentLevel();
    const std::string where = !island.empty() ? island : here ? here->ID : "";
    // Written before the store is asked, and kept whatever the outcome, so that a mail that comes
    // much later can still be matched by MailUtils. A new attempt replaces the former one.
    Preferences::SetText(boughtOn + pack.shopId, fmt::format("{}|{}", where, TvDate::Now().ToFileTime()));
    PayLoadingPanel::Show();
    // The pack is captured by reference and must live until the answer, which can take the full
    // patience of the store or longer.
    auto ended = [&pack, success = std::move(success), failure = std::move(failure)](Purchase end) {
        PayLoadingPanel::Hide();
        SendLogType(end == Purchase::Given ? LogPayResult::Bought : LogPayResult::Failed);
        if (end == Purchase::Given) AudioManager::Instance()->PlayByClipName("SFX_PremiumPurchased", 1);
        (end == Purchase::Given ? success : failure)();
        if (end == Purchase::Given) return TipsManager::ShowTipKey("Dialogs/Purchase_Successful");
        if (end == Purchase::Failed) return TipsManager::ShowTipKey("Dialogs/Purchase_Failed");
        late.insert(pack.shopId);
        TellNotYet("Dialogs/Purchase_Late");
    };
    DataItemMgr::Pay("PurchaseShop", pack.shopId, std::move(ended));
}

void PayUtils::SendLogType(PayUIType screen, AuType origin) {
    uITypeID = screen;
    auTypeID = origin;
}
void PayUtils::SendLogType(LogPayResult result) {
    payResultID = result;
    // Screen and origin are those of the last call to the other SendLogType, which therefore has
    // to come before the purchase.
    LogUtils::Send("page", {{"id", int(uITypeID)}, {"au", int(auTypeID)}, {"result", int(result)}});
}
// A letter can get lost. One that comes after a day still pays, but nobody waits for it.
static bool MayStillCome() {
    // One time serves all packs: if A is paid on Monday at 10:00 and B at 20:00, both are awaited
    // until Tuesday 20:00. The absolute value also ends the wait when the clock was set back by a
    // day or more.
    return std::abs(TvDate::SecondsTo(ShopSaveManager::state.lastPaidAt)) < TimeSpan::FromDays(1).TotalSeconds();
}
bool PayUtils::IsAwaited(const std::string& pack) {
    const std::vector<std::string>& paid = ShopSaveManager::state.AwaitedPacks;
    // A pack in late has no such limit; it waits until its goods come or the store reports a
    // failure.
    return late.count(pack) || (std::find(paid.begin(), paid.end(), pack) != paid.end() && MayStillCome());
}
bool PayUtils::IsAnyAwaited() {
    return !late.empty() || (!ShopSaveManager::state.AwaitedPacks.empty() && MayStillCome());
}
void PayUtils::HasCome(const std::string& pack) {
    // Both lists have to be cleared, since a pack can be in each: timed out first and paid
    // afterwards.
    late.erase(pack);
    std::erase(ShopSaveManager::state.AwaitedPacks, pack);
}
void PayUtils::AddTotalPayValue(float score) { Consume::pay.AddExp(int(score)); }

void RestorePurchaseUtils::OnClickToRecovery() {
    Log::Info("OnClickToRecovery");
    if (IsIOS() && Preferences::GetInt("Restore_Transcation") == 1) TipsManager::ShowTipKey("Dialogs/Purchase_resumed");
}

// ---- packs of the gem catalogue ----

void Billing::Initialize() {
    PremiumCurrencyPackDefinition::LoadDefinitions();
    PurchaseShopData::LoadDefinitions();
    UPaymentConfigManager::Initialize();
    Payment::Init();
    DataItemMgr::Init();
    // Needs the definitions loaded above. OnReady comes last, so that whoever it calls finds
    // prices and packs in place.
    PremiumCurrencyPackDefinition::UpdateWithRemoteStoreData();
    SubscribeUtil::CheckSubscribeState();
    OnReady();
}
static const bool joined = LoadSequence::Join("billing", Billing::Initialize);

void Billing::TryMakePurchase(const PremiumCurrencyPackDefinition& pack, Callback<> success) {
    if (!PaidGoods::CanGive(pack.OrrinID)) return TellNotYet("Script/Dialog_Purcahse_Unavailable_Body");
    // Plain gems can be bought again while others are on their way.
    if (!pack.IsPlain() && PayUtils::IsAwaited(pack.OrrinID)) return TellNotYet("Dialogs/Purchase_Late");
    PayLoadingPanel::Show();
    // The charge is found by U3DID, while waiting and giving go by OrrinID.
    DataItemMgr::Pay("CatalogDragonGems", pack.U3DID, [&pack, success = std::move(success)](Purchase end) {
        PayLoadingPanel::Hide();
        if (end == Purchase::Failed) return TellNotYet("Script/Dialog_Purcahse_Unavailable_Body");
        if (end == Purchase::Late) {
            PayUtils::late.insert(pack.OrrinID);
            return TellNotYet("Dialogs/Purchase_Late");
        }
        AudioManager::Instance()->PlayByClipName("SFX_PremiumPurchased", 1);
        // Only a thank-you: Given means that the gems have been credited already.
        if (pack.IsPlain())
            PopupManager::Show(std::make_shared<BoughtGemsPopupDefinition>(pack), PopupAdditionMode::STACK);
        success();
    });
}
