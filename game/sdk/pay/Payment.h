// Takes a charge to the store and brings back whether it was paid. It gives nothing: that comes by mail.
//
//     Payment::DoCharge(5, {this, [this](bool paid) { … }});
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/sdk/ketra/Logs.h"
#include "game/sdk/pay/U3DPayConfig.h"

struct SkuDetails {
    int mChargeIndex = -1;
    std::string mChargeId, mPrice;
    int64_t mPriceAmountMicros = -1;  // millionths
    std::string mPriceCurrencyCode, mTitle, mDescription;
    bool isMonth = false;
    std::string mJson;

    SkuDetails() = default;
    explicit SkuDetails(const Json& map);
    std::string getDisplayPrice() const;  // "USD 4.99"
};

// Takes the answer to one request, and is gone: the store may answer again, but only the first answer counts.
class U3DPayCallback : public Component {
    DESCRIBED(U3DPayCallback, Component)
public:
    static U3DPayCallback& Create(const std::string& tag, Callback<const std::string&> success,
                                  Callback<const std::string&, const std::string&> fail);
    const std::string& Name() const { return Object().Name(); }
    void OnSuccess(std::string goodsId);
    void OnFail(std::string data);

protected:
    void Created() override;

private:
    Callback<const std::string&> OnSuccessEvt;
    Callback<const std::string&, const std::string&> OnFailEvt;  // the product, and why
};

class Payment {
public:
    static void Init();                                  // tells the store what there is to buy
    static inline bool test = false;                     // for developers: all counts as paid, without a store
    static inline bool checkChargeCountryBySDK = false;  // whether countries without the store get no charges
    static bool canDoCharge();                           // it sells in the player's country
    // `ext` goes along to the server.
    static void DoCharge(int chargeId, Callback<bool> callback, const ULogData& what = {}, const std::string& ext = "");
    static void upgardeChargeTo(int chargeIdNew, int chargeIdOld, Callback<bool> callback, const ULogData& what = {});

    // Nothing is to be restored: what was paid for waits in a letter.
    static void RestorePurchases(const Callback<bool>& done) { done(true); }
    static void CheckMonthValidate(int chargeId, Callback<bool> callback);
    static void CheckMulMonthValidate(const std::vector<int>& chargeIds, Callback<const std::vector<int>&> callback);

    static void GetChargesDetail(const std::vector<int>& chargeIds,
                                 Callback<const std::map<int, SkuDetails>&> callback);
    static void GetChargeDetail(int chargeId,
                                Callback<const SkuDetails*> callback);        // none when the store tells nothing
    static std::string GetChargeDetailImmediate(const std::string& product);  // as JSON; empty when it isn't known

    // What was spent on this device.
    static float TotalPay();
    static float TodayPay();
    static void AddPay(float money);

    static std::string getPayData(const GP_ChargeItem& item);
};
