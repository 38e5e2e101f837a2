// Buys packs for the player, from his tap to what he reads at the end. The goods come by the order's own mail, through
// PaidGoods; who calls this only shows what came.
//
//     PayUtils::TryMakePurchase(*pack, {this, [this] { … }});
#pragma once

#include <set>
#include <string>

#include "engine/text/Date.h"
#include "features/account/CloudAccount.h"
#include "features/account/LogUtils.h"
#include "game/core/VersionCtrl.h"
#include "game/sdk/toolkit/UPay.h"

class PremiumCurrencyPackDefinition;
class PurchaseShopData;

class DataItemMgr {
public:
    static constexpr char KEY_SPLICE = ':';
    static constexpr const char* GPChargeTag = "mi";

    static void Init();
    // The pack of a table by its key there. Told once, whatever the store does.
    static void Pay(const std::string& table, const std::string& key, Callback<Purchase> callback);
    static void Pay(int itemId, UDealPayReason reason, int countOrLevel, Callback<Purchase> callback);
    // Whatever it costs, without a mail: for what the toolkit itself gives.
    static void Buy(int itemId, int count, Callback<bool> callback);
    static const UPayItem* PriceOf(const std::string& table, const std::string& key);  // none for what isn't sold
    // By which mails call a charge.
    static std::string PayIdOf(int chargeId);
};

class PayUtils {
public:
    // For the island that is played, unless it's told.
    static void TryMakePurchase(const PurchaseShopData& pack, Callback<> success = {}, Callback<> failure = {},
                                const std::string& island = "");
    // For the publisher's statistics: the screen from which the player buys, then how it ended.
    static void SendLogType(PayUIType screen, AuType origin);
    static void SendLogType(LogPayResult result);
    static void AddTotalPayValue(float score);
    // Packs that may have been paid for while their goods are still to come. Only gems can be bought anew meanwhile.
    // What certainly was paid for is known after a restart, too, for a day.
    static bool IsAwaited(const std::string& pack);
    static bool IsAnyAwaited();
    // For which island it was asked for last, and when, also after a restart; empty when that wasn't on this device.
    struct Wish {
        std::string island;
        Date at;
    };
    static Wish LastWish(const std::string& pack);
    static void HasCome(const std::string& pack);
    static inline std::set<std::string> late;

    static inline PayUIType uITypeID = PayUIType::Shop;
    static inline AuType auTypeID = AuType::ByPlayer;
    static inline LogPayResult payResultID = LogPayResult::NotBought;
};

// The packs of the gem catalogue.
class Billing {
public:
    static void Initialize();
    static void TryMakePurchase(const PremiumCurrencyPackDefinition& pack, Callback<> success = {});
    static inline Event<> OnReady;
};

// The button in shops and settings with which players of one platform ask for what they have paid.
class RestorePurchaseUtils {
public:
    static bool IsIOS() { return VersionCtrl::isIOSPack; }
    static void OnClickToRecovery();
};

// What covers the screen while the store works.
class PayLoadingPanel {
public:
    static void Show();
    static void Hide();
};
