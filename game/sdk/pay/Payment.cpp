/*
 * Sends purchases, upgrades, subscription checks and price queries to the Java store class, and
 * pairs each of these with a scene object that waits for the answer. The object's name travels
 * with the request, so the answer comes back to its OnSuccess or OnFail, which runs the caller's
 * call-back. When a request can't be sent, the code calls OnFail itself, so the caller still gets
 * a reply, possibly before the method returns. Paid amounts end up in two sums kept in
 * Preferences.
 */
#include "game/sdk/pay/Payment.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/Preferences.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/sdk/ketra/User.h"
#include "game/sdk/results/BaseResult.h"
#include "game/sdk/results/MD5Code.h"

DESCRIBE(U3DPayCallback, OnSuccess, OnFail)

using namespace JsonExtension;

static SdkClass store("com.vantic.sdks.pay.Payment");

// ---- answers ----

SkuDetails::SkuDetails(const Json& map)
    : mChargeIndex(optInt(map, "cIndex", -1)),
      mChargeId(optString(map, "productId")),
      mPrice(optString(map, "price")),
      mPriceAmountMicros(optLong(map, "price_amount_micros", -1)),
      mPriceCurrencyCode(optString(map, "price_currency_code")),
      mTitle(optString(map, "title")),
      mDescription(optString(map, "description")),
      isMonth(optInt(map, "is_sub") == 1),
      mJson(JsonHelper::ToText(map)) {}

// 4990000 micros give "4.99" and 5000000 give "5.00", which is cut to "5".
std::string SkuDetails::getDisplayPrice() const {
    std::string amount = fmt::format("{:.2f}", double(mPriceAmountMicros) / 1e6);
    if (amount.ends_with(".00")) amount.resize(amount.size() - 3);
    return mPriceCurrencyCode + " " + amount;
}

// An answer may come after the scene has changed, so the waiting object has to outlive it.
void U3DPayCallback::Created() { Object().SurviveScenes(); }

U3DPayCallback& U3DPayCallback::Create(const std::string& tag, Callback<const std::string&> success,
                                       Callback<const std::string&, const std::string&> fail) {
    static int requests = 0;
    // The counter keeps names apart when two requests fall into the same tick; a shared name could
    // bring an answer to the wrong object.
    std::string name = fmt::format("U3DPayCallback_{}_{}{}", Clock::WallTicks(), ++requests, tag);
    auto& made = SceneObject::Create(name).Add<U3DPayCallback>();
    made.OnSuccessEvt = std::move(success);
    made.OnFailEvt = std::move(fail);
    return made;
}

void U3DPayCallback::OnSuccess(std::string goodsId) {
    Log::Info("Pay OnSuccess");
    // The object is given up before the call-back runs. The call-back is a member, so Destroy has
    // to leave this component usable until the method returns.
    Object().Destroy();
    OnSuccessEvt(goodsId);
}
void U3DPayCallback::OnFail(std::string data) {
    Log::Info("Pay OnFail : {}", data);
    Object().Destroy();
    // The text is empty when the request was never sent, so parsing has to accept that too.
    Json map = JsonHelper::ParseToJson(data);
    OnFailEvt(optString(map, "goodsId"), optString(map, "msg"));
}

// ---- requests ----

static Json PayDic(const GP_ChargeItem& item) {
    // Indexed by the value of EnumChargeType, so the order must stay that of the enumeration: OPPO
    // is 2 and gives "oppo".
    constexpr const char* codes[]{"gp", "mi", "oppo", "huawei", "samsung", "vivo"};
    // Seven significant digits hide the rounding of a float: 4.99 goes out as "4.99", not as
    // 4.98999977.
    return {{"cId", std::to_string(item.chargeIndex)},
            {"month", item.isMonth ? 1 : 0},
            {"ext", item.ext},
            {"type", codes[size_t(item.mType)]},
            {"code", item.chargeName},
            {"price", fmt::format("{:.7g}", item.chargeAmount)},
            {"name", item.chargeDesc}};
}
std::string Payment::getPayData(const GP_ChargeItem& item) { return JsonHelper::ToText(PayDic(item)); }

// Those that the store doesn't sell are left out.
static std::string PayList(const std::vector<int>& chargeIds) {
    // Starting from an array keeps the list an array even when no id has a price point.
    Json list = Json::array();
    for (int id : chargeIds)
        if (auto item = U3DPayConfig::GetPayItem(id)) list.push_back(PayDic(*item));
    return JsonHelper::ToText(list);
}

void Payment::Init() {
    // One-time products go first and subscriptions second. For OPPO both lists are empty.
    store.Send("setProducts", JavaTexts(U3DPayConfig::getAllCharges(false)),
               JavaTexts(U3DPayConfig::getAllCharges(true)));
}

bool Payment::canDoCharge() {
    // Loading comes first because it also sets mChargeType, which the next line tests. Only OPPO
    // is judged by country; the others need just one price point.
    U3DPayConfig::Load();
    if (U3DPayConfig::mChargeType != EnumChargeType::OPPO) return !U3DPayConfig::GPPayItems.empty();
    return U3DPayConfig::isValidCountry(User::getCountryCode());
}

void Payment::DoCharge(int chargeId, Callback<bool> callback, const ULogData& what, const std::string& ext) {
    // A test payment is answered at once and adds nothing to the sums or the payment log.
    if (test) return callback(true);
    if (checkChargeCountryBySDK && !canDoCharge()) {
        Log::Info("不能触发计费");
        return callback(false);
    }
    auto item = U3DPayConfig::GetPayItem(chargeId);
    if (!item) return callback(false);
    // GetPayItem returns a copy, so `ext` stays with this request and doesn't reach the price
    // list.
    item->ext = ext;
    // The call-backs hold copies of what they need, since the item and the arguments may be gone
    // when the store answers. The sums are raised before the caller is told, so a call-back that
    // reads TotalPay sees this payment in it.
    U3DPayCallback& taker = U3DPayCallback::Create(
        "DoCharge_" + std::to_string(chargeId),
        [=, price = item->chargeAmount](const std::string&) {
            AddPay(price);
            callback(true);
            LogSender::SendPaymentLog(chargeId, what);
        },
        [callback](const std::string&, const std::string&) { callback(false); });
    if (!store.Send("Buy", getPayData(*item), item->isMonth, taker.Name())) taker.OnFail("");
}

void Payment::upgardeChargeTo(int chargeIdNew, int chargeIdOld, Callback<bool> callback, const ULogData& what) {
    if (test) return callback(true);
    auto fresh = U3DPayConfig::GetPayItem(chargeIdNew), old = U3DPayConfig::GetPayItem(chargeIdOld);
    if (!fresh || !old) return callback(false);
    // Only the difference is added to the sums: going from 4.99 to 9.99 adds 5. Both charges need
    // a price point, or the request is refused above.
    U3DPayCallback& taker = U3DPayCallback::Create(
        fmt::format("upgardeChargeTo_{}_{}", chargeIdNew, chargeIdOld),
        [=, more = fresh->chargeAmount - old->chargeAmount](const std::string&) {
            AddPay(more);
            callback(true);
            LogSender::SendPaymentLog(chargeIdNew, what);
        },
        [callback](const std::string&, const std::string&) { callback(false); });
    // Java takes the old charge first and then the new one, the reverse of this method's own
    // parameters.
    if (!store.Send("upgradeMonthCharge", getPayData(*old), getPayData(*fresh), taker.Name())) taker.OnFail("");
}

void Payment::CheckMulMonthValidate(const std::vector<int>& chargeIds, Callback<const std::vector<int>&> callback) {
    if (test) return callback(chargeIds);
    // The answer lists the valid ids with bars between them: "3|7" becomes 3 and 7, and a piece
    // that is no number is skipped. A failure gives an empty list, so the caller can't tell it
    // from having no valid subscription.
    U3DPayCallback& taker = U3DPayCallback::Create(
        "CheckMulMonthValidate",
        [callback](const std::string& text) {
            std::vector<int> valid;
            for (const std::string& each : Text::Split(text, "|"))
                if (auto id = Numbers::ParseInt(each)) valid.push_back(*id);
            callback(valid);
        },
        [callback](const std::string&, const std::string&) { callback({}); });
    if (!store.Send("CheckMulMonthValidate", PayList(chargeIds), taker.Name())) taker.OnFail("");
}
void Payment::CheckMonthValidate(int chargeId, Callback<bool> callback) {
    // Asks for a list of one and looks for the id in the answer, so a failed request counts as not
    // valid.
    CheckMulMonthValidate({chargeId}, [chargeId, callback](const std::vector<int>& valid) {
        callback(std::find(valid.begin(), valid.end(), chargeId) != valid.end());
    });
}

void Payment::GetChargesDetail(const std::vector<int>& chargeIds, Callback<const std::map<int, SkuDetails>&> callback) {
    U3DPayCallback& taker = U3DPayCallback::Create(
        "GetChargesDetail",
        [callback](const std::string& text) {
            std::map<int, SkuDetails> details;
            for (const Json& each : JsonHelper::ParseToJson(text))
                if (each.is_object()) {
                    SkuDetails one(each);
                    // The first entry of a charge index is kept and later ones are dropped.
                    // Entries without "cIndex" share the key -1.
                    details.emplace(one.mChargeIndex, one);
                }
            callback(details);
        },
        [callback](const std::string&, const std::string&) { callback({}); });
    if (!store.Send("GetChargesDetail", PayList(chargeIds), taker.Name())) taker.OnFail("");
}

void Payment::GetChargeDetail(int chargeId, Callback<const SkuDetails*> callback) {
    GetChargesDetail({chargeId}, [chargeId, callback = std::move(callback)](const std::map<int, SkuDetails>& details) {
        auto found = details.find(chargeId);
        // The pointer leads into the map of this answer, so a caller that needs the details later
        // has to copy them during the call-back.
        callback(found == details.end() ? nullptr : &found->second);
    });
}

std::string Payment::GetChargeDetailImmediate(const std::string& product) {
    // Waits for Java's answer instead of using a call-back object. The second argument is what
    // comes back when the call fails.
    return store.Ask("getChargeDetailImmediate", std::string(), product);
}

// ---- what was spent ----

static std::string TotalKey() { return MD5Code::Encode("TotalPay_"); }
static std::string TodayKey() {
    // The date is part of the key, so a new day starts a new sum without any reset. Changing this
    // format would lose sight of what was already counted today.
    Date now = Date::Now();
    return MD5Code::Encode("TodayPay_") + fmt::format("{}-{}-{}", now.Year(), now.Month(), now.Day());
}
float Payment::TotalPay() { return Preferences::GetFloat(TotalKey()); }
float Payment::TodayPay() { return Preferences::GetFloat(TodayKey()); }
void Payment::AddPay(float money) {
    // Both sums grow by the same amount, in the unit of the price list and not in the currency the
    // store shows.
    Preferences::Together([money] {
        Preferences::SetFloat(TodayKey(), TodayPay() + money);
        Preferences::SetFloat(TotalKey(), TotalPay() + money);
    });
}
