// Prices of what can be bought, and how each is paid: with materials, coins or diamonds, or at the store. The table
// "CFG/UDatapayConfig" lists them; the build makes it from the tables of packs.
//
//     USDKUtils::UPay::Buy(itemId, 1, {this, [this](const UPayResult& result, int charge, int) { … }});
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"
#include "game/sdk/ketra/Logs.h"

enum class UPayResultCode { Paid = 1, Busy = 2, NotFound = 3, Failed = 4, CoinsShort = 5, DiamondsShort = 6 };
enum class UDealPayReason { Upgrade, Buy, ToTopLevel };
enum class UPayType { None, Coins, Diamonds, Materials, Charge };

struct UPayResult {
    UPayResultCode code = UPayResultCode::Paid;
    std::string message{};
    bool isBuyWithCharge = false;
};
// The two numbers are the price and the UPayType, for a charge its id and the type, or -1 when nothing happened.
using UPayAnswer = Callback<const UPayResult&, int, int>;

struct UInternalItem {
    int itemId = 0, Count = 0;
};
struct UChargeItem {
    int cId = 0;
    float money = 0;
    std::string desc;  // the id of the pack
    bool isGift = false;
};

// One way to pay for an item.
struct UPayItem {
    int id = -2;
    UDealPayReason isBuy = UDealPayReason::Buy;
    int count = 0;  // bought by it, or the level that is reached
    int priceInCoin = 0, priceInDiamond = 0;
    std::vector<UInternalItem> priceInFragments;
    float priceInRMB = -1;
    int priceInLess = 0;  // so much of a currency is bought when it is short; below 1 just what is missing
    int chargeId = 0;
    std::string giveReward;

    explicit UPayItem(const std::string& row);
    void GiveReward() const;
    std::string ToString() const;  // for the log
};

class UPaymentConfigManager {
public:
    static void Initialize();
    static void Read(const std::string& table);
    // The smallest that is large enough. The largest one of coins or diamonds, when none is.
    static const UPayItem* GetPayConfigItem(int itemId, int count, UDealPayReason reason, bool forceMath);
    static const UChargeItem* GetCharge(int chargeId);
};

namespace USDKUtils {

struct UPay {
    static const UPayItem* GetPayConfigItem(int itemId, int count, UDealPayReason reason, bool forceMath = false) {
        return UPaymentConfigManager::GetPayConfigItem(itemId, count, reason, forceMath);
    }
    static const UChargeItem* GetCharge(int chargeId) { return UPaymentConfigManager::GetCharge(chargeId); }

    static void Buy(int itemId, int count, UPayAnswer callback, bool chargeWhenShort = true) {
        Pay(itemId, count, UDealPayReason::Buy, std::move(callback), chargeWhenShort);
    }
    static void Upgrade(int itemId, int level, UPayAnswer callback, bool chargeWhenShort = true) {
        Pay(itemId, level, UDealPayReason::Upgrade, std::move(callback), chargeWhenShort);
    }
    static void QuickUpgrade(int itemId, int topLevel, UPayAnswer callback, bool chargeWhenShort = true) {
        Pay(itemId, topLevel, UDealPayReason::ToTopLevel, std::move(callback), chargeWhenShort);
    }
    // At the store, whatever it is for. `ext` goes along to the server.
    static void StartBuyCharge(int chargeId, UPayAnswer callback, const ULogData& what = {},
                               const std::string& ext = "");
    static void BuySubscribePayment(int chargeId, const std::string& ext, UPayAnswer callback) {
        StartBuyCharge(chargeId, std::move(callback), {}, ext);
    }
    // Stores of this kind have neither large payments nor purchases to be restored.
    static constexpr bool HasLargeCharge() { return false; }
    static constexpr bool HasRestoreChargeFunc() { return false; }

    // Whoever is set here is asked before the store opens, and goes on: to the store, or with what was given already.
    using Next = std::function<void(bool goOn, bool isGranted)>;
    static inline std::function<void(int chargeId, Next next)> BeforeStartCharge;

    // One charge has just begun: a second tap starts no other.
    static bool IsCanPay();
    static int GetPaySuccessTimes(int chargeId);
    static float TotalPay();
    static float TodayPay();
    static void AddPay(float money);

    static inline Event<bool, int> OnPayTriggerEvent;  // a charge begins, or has ended
    static inline Event<bool, int, float> OnPayEvent;  // whether it was paid, the charge and its price

    static void Pay(int itemId, int count, UDealPayReason reason, UPayAnswer callback, bool chargeWhenShort = true);
};

}  // namespace USDKUtils
