/*
 * Reads the price table, picks the row for a request and settles it with materials, coins or
 * diamonds, money, or for free. Read has to fill the tables before Pay can find a price. Pay
 * copies the row into a Request and hands it to Decide, which either answers at once or goes on to
 * StartBuyCharge. That one holds a short lock shared by all charges, asks BeforeStartCharge if it
 * is set, and books what was paid in the preferences before it answers.
 */
#include "game/sdk/toolkit/UPay.h"

#include <map>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/io/Json.h"
#include "engine/io/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/toolkit/UInnerDataManager.h"
#include "game/sdk/toolkit/ULogManager.h"
#include "game/sdk/toolkit/USDKUtils.h"

using namespace JsonExtension;
using USDKUtils::UPay;
using Code = UPayResultCode;

// ---- the table ----

static std::map<int, UChargeItem> charges;
// By item id. Each list is sorted by reason and then count, which GetPayConfigItem relies on.
static std::map<int, std::vector<UPayItem>> items;

// Throws instead of giving a default, so that a broken field can't pass for a price of 0.
static int ToInt(const std::string& text) {
    std::optional<int> number = Numbers::ParseInt(text);
    if (!number) throw std::runtime_error(fmt::format("\"{}\" is no number", text));
    return *number;
}

// What can't be read ends the row; what was read before it counts.
UPayItem::UPayItem(const std::string& row) {
    // "1_10_500_0_3*2#4*1_0_0_0_1$2$5_7" reads as: buy 10 for 500 coins, or for two of item 3 and
    // one of item 4, with 5 of item 2 as the reward and 7 as the id. Field 5 is not read.
    std::vector<std::string> fields = Text::Split(row, "_");
    Guard("a price", [&] {
        isBuy = UDealPayReason(ToInt(fields.at(0)));
        count = ToInt(fields.at(1));
        priceInCoin = ToInt(fields.at(2));
        priceInDiamond = ToInt(fields.at(3));
        for (const std::string& each : Text::Split(fields.at(4), "#"))
            if (size_t star = each.find('*'); star != each.npos)
                priceInFragments.push_back({ToInt(each.substr(0, star)), ToInt(each.substr(star + 1))});
        priceInLess = ToInt(fields.at(6));
        chargeId = ToInt(fields.at(7));
        if (chargeId > 0) {
            // An id that isn't in charges makes at() throw. The price then stays 0, which counts
            // as no money price, and the reward after it is not read.
            priceInRMB = 0;
            priceInRMB = charges.at(chargeId).money;
        }
        giveReward = fields.at(8);
        // The id is optional: without a tenth field, or with one that is no number, it stays -2.
        if (fields.size() > 9) id = Numbers::ParseInt(fields[9]).value_or(id);
    });
}

// Replaces both tables. Pointers that GetPayConfigItem and GetCharge gave out before are invalid
// afterwards, and a table that can't be parsed leaves both empty.
void UPaymentConfigManager::Read(const std::string& table) {
    charges.clear();
    items.clear();
    Json config = JsonHelper::ParseToJson(table);
    if (config.is_null()) return Log::Error("计费表加载失败，请检查配置文件(CFG//UDatapayConfig)是否存在或者是否有效");
    // Charges come before items because each row of an item looks up its money price in them.
    if (const Json* list = optArray(config, "charges"))
        for (const Json& each : *list)
            if (each.is_object())
                charges[optInt(each, "cId")] = {optInt(each, "cId"), optFloat(each, "money"), optString(each, "desc"),
                                                optInt(each, "isGift") > 0};
    if (const Json* list = optArray(config, "items"))
        for (const Json& each : *list) {
            if (!each.is_object()) continue;
            std::vector<UPayItem>& ways = items[optInt(each, "itemId")];
            // When an item id is listed twice, the later entry replaces the rows of the earlier
            // one.
            ways.clear();
            for (const std::string& row : Text::Split(optString(each, "content"), "|")) ways.emplace_back(row);
            // Being stable, the sort leaves rows of equal reason and count in the table's order,
            // so the first of them is the one found.
            std::stable_sort(ways.begin(), ways.end(), [](const UPayItem& a, const UPayItem& b) {
                return std::pair(a.isBuy, a.count) < std::pair(b.isBuy, b.count);
            });
        }
}

void UPaymentConfigManager::Initialize() {
    std::string name = "CFG/UDatapayConfig";
    std::optional<std::string> text = Resources::Text(name + "-v" + Text::ToLower(USDKUtils::UChannelID::Current()));
    // A channel's own table goes first, its name in lower case after "-v"; a missing or empty one
    // falls back to the common table.
    if (!text || text->empty()) text = Resources::Text(name);
    Read(text.value_or(""));
}

const UPayItem* UPaymentConfigManager::GetPayConfigItem(int itemId, int count, UDealPayReason reason, bool forceMath) {
    auto found = items.find(itemId);
    if (found == items.end()) return nullptr;
    const UPayItem* last = nullptr;
    for (const UPayItem& each : found->second) {
        if (each.isBuy != reason) continue;
        // With rows for 10, 50 and 100, a request for 30 gets the row for 50, but nothing under
        // forceMath, which wants the exact count.
        if (forceMath ? each.count == count : each.count >= count) return &each;
        last = &each;
    }
    bool isCurrency = itemId == UInnerDataManager::COIN_ID || itemId == UInnerDataManager::DIAMOND_ID;
    // A request for 200 from those rows gets the one for 100 if the item is coins or diamonds.
    // Other items get nothing, since the row would give too few.
    return isCurrency && !forceMath ? last : nullptr;
}

const UChargeItem* UPaymentConfigManager::GetCharge(int chargeId) {
    auto found = charges.find(chargeId);
    return found == charges.end() ? nullptr : &found->second;
}

// Entries "type$item$count$key$value", joined by "*".
void UPayItem::GiveReward() const {
    for (const std::string& entry : Text::Split(giveReward, "*")) {
        if (entry.empty()) continue;
        std::vector<std::string> fields = Text::Split(entry, "$");
        // "1$2$50*3$0$0$skin$blue" adds 50 of item 2 and then stores "blue" under "skin". Item and
        // count must be numbers even for type 3, where they go unused, or ToInt throws; entries
        // before that one have been given by then.
        int type = ToInt(fields.at(0)), item = ToInt(fields.at(1)), amount = ToInt(fields.at(2));
        if (type == 1) UInnerDataManager::ChangeItemCount(item, amount);
        if (type == 3) Preferences::SetText(fields.at(3), fields.at(4));
        // Items have no levels in this game.
    }
}

std::string UPayItem::ToString() const {
    // Both arrays are indexed by isBuy, so they must follow the order of UDealPayReason, and a
    // row's first field has to be 0, 1 or 2.
    constexpr const char *verbs[]{"升级", "购买", "一键满级"}, *units[]{"级", "个", ""};
    std::string price;
    auto add = [&](int amount, const char* currency) {
        if (amount < 1) return;
        price += std::to_string(amount) + currency;
        // The amount in brackets is what a top-up would buy: 500 coins with priceInLess 1000 show
        // as 500金币(1000).
        if (priceInLess > 0) price += fmt::format("({})", priceInLess);
        price += ";   ";
    };
    add(priceInCoin, "金币");
    add(priceInDiamond, "钻石");
    if (!priceInFragments.empty()) price += "材料：";
    for (const UInternalItem& each : priceInFragments)
        price += fmt::format("{} * {}；", UInnerDataManager::GetItemName(each.itemId), each.Count);
    if (priceInRMB > 0) price += fmt::format("￥{:.7g}(计费点{})", priceInRMB, chargeId);
    return fmt::format("{} {}{}需要{}", verbs[size_t(isBuy)], count, units[size_t(isBuy)],
                       price.empty() ? "免费" : price);
}

// ---- how a request is paid ----

namespace {

// Each request has its own, so that a second one changes nothing for the first.
struct Request {
    // A copy and not a pointer into the tables, since an answer may come after Read has cleared
    // them.
    UPayItem item;
    int itemId, count;
    UDealPayReason reason;
    bool chargeWhenShort;
    UPayAnswer callback;

    ULogData Log() const {
        return {reason == UDealPayReason::Buy ? ULogData::BuyItem : ULogData::UpgradeItem, itemId, count};
    }
};

std::string Verb(UDealPayReason reason) {
    constexpr const char* verbs[]{"升级", "购买", "一键满级"};
    return verbs[size_t(reason)];
}

std::string NamesOf(const std::vector<UInternalItem>& materials) {
    std::vector<std::string> names;
    for (const UInternalItem& each : materials)
        names.push_back(fmt::format("{} * {}", UInnerDataManager::GetItemName(each.itemId), each.Count));
    return "[" + Text::Join(names, ",") + "]";
}

void Answer(const Request& request, UPayResult result, int value, UPayType type) {
    // The reward is given before the callback, which therefore sees the new counts. A failed
    // request gives none.
    if (result.code == Code::Paid && type != UPayType::Charge) request.item.GiveReward();
    request.callback(result, value, int(type));
}

void PayWithMoney(const Request& request) {
    UPay::StartBuyCharge(
        request.item.chargeId,
        [request](const UPayResult& result, int charge, int) {
            // This bypasses Answer, so the row's giveReward is not handed out for a charge, whose
            // goods come by mail.
            request.callback(result, charge, int(UPayType::Charge));
        },
        request.Log());
}

void Decide(const Request& request);

// Buys what is missing of a currency, then goes on.
void TopUp(const Request& request, int currency, int price) {
    int missing =
        request.item.priceInLess > 0 ? request.item.priceInLess : price - UInnerDataManager::GetItemCount(currency);
    const UPayItem* pack = UPay::GetPayConfigItem(currency, missing, UDealPayReason::Buy);
    if (!pack) return request.callback({Code::NotFound, "未找到货币的价格配置信息"}, -1, -1);
    UPay::StartBuyCharge(
        pack->chargeId,
        [request, currency](const UPayResult& result, int charge, int type) {
            if (result.code == Code::Paid) return Decide(request);
            UPayResult failed = result;
            if (failed.code == Code::Failed)
                failed.code = currency == UInnerDataManager::COIN_ID ? Code::CoinsShort : Code::DiamondsShort;
            request.callback(failed, charge, type);
        },
        request.Log());
}

void Decide(const Request& request) {
    const UPayItem& item = request.item;
    auto isThere = [](const UInternalItem& each) { return UInnerDataManager::GetItemCount(each.itemId) >= each.Count; };
    const auto& materials = item.priceInFragments;
    // All materials are checked before one is taken, so a request never uses up part of them. With
    // two of item 3 but no item 4, "3*2#4*1" takes nothing and the next price is tried.
    if (!materials.empty() && std::all_of(materials.begin(), materials.end(), isThere)) {
        for (const UInternalItem& each : materials) UInnerDataManager::ChangeItemCount(each.itemId, -each.Count);
        return Answer(request, {Code::Paid, "成功使用材料:" + NamesOf(materials)}, 0, UPayType::Materials);
    }
    // Coins go before diamonds: a row with 500 coins and 20 diamonds costs the coins alone.
    bool inCoins = item.priceInCoin > 0;
    int currency = inCoins ? UInnerDataManager::COIN_ID : UInnerDataManager::DIAMOND_ID;
    int price = inCoins ? item.priceInCoin : item.priceInDiamond;
    if (price > 0 && UInnerDataManager::ChangeItemCount(currency, -price)) {
        ULogManager::sendConsumeLog(price, currency, request.Log());
        return Answer(request, {Code::Paid, fmt::format("消耗{} * {}", inCoins ? "金币" : "钻石", price)}, price,
                      inCoins ? UPayType::Coins : UPayType::Diamonds);
    }
    if (item.priceInRMB > 0) return PayWithMoney(request);
    if (price > 0) {
        if (request.chargeWhenShort) return TopUp(request, currency, price);
        std::string name = UInnerDataManager::GetItemName(currency);
        return request.callback(
            {inCoins ? Code::CoinsShort : Code::DiamondsShort,
             fmt::format("当前{0}数量={1},{2}{3}需要{4}个{0}", name, UInnerDataManager::GetItemCount(currency),
                         Verb(request.reason), UInnerDataManager::GetItemName(request.itemId), price)},
            price, 0);
    }
    // Without this, a row priced in materials alone would fall through and be free as soon as they
    // ran short.
    if (!materials.empty())
        return request.callback({Code::Failed, "材料不足:" + NamesOf(materials)}, 0, int(UPayType::Materials));
    // Only a row without any price gets here. It still goes through Answer, so its reward is
    // given.
    Answer(request, {Code::Paid, "免费" + Verb(request.reason)}, 0, UPayType::None);
}

// ---- the charge under way ----

constexpr double lockSeconds = 3;
int lastCharge = -1;
// Starts one lock time in the past, so that a charge is possible at game time 0: 0 - (-3) is 3,
// just enough for IsCanPay.
double lockedAt = -lockSeconds;

UPayResult Busy() { return {Code::Busy, "当前有其他计费点正在调用中，调用的计费点为：" + std::to_string(lastCharge)}; }
// The date is part of the key, so a new day begins a sum of its own. The sums of earlier days are
// not removed here.
std::string TodayKey() {
    Date now = Date::Now();
    return fmt::format("Q_Pay_TodayPay_{}_{}_{}", now.Year(), now.Month(), now.Day());
}
std::string TimesKey(int chargeId) { return "pay_success_times_" + std::to_string(chargeId); }

}  // namespace

void UPay::Pay(int itemId, int count, UDealPayReason reason, UPayAnswer callback, bool chargeWhenShort) {
    // A charge under way holds up each request, even one that would be paid in coins. It is
    // answered with -1 for both numbers.
    if (!IsCanPay()) return callback(Busy(), -1, -1);
    const UPayItem* item = GetPayConfigItem(itemId, count, reason);
    if (!item) return callback({Code::NotFound, fmt::format("未找到{}{}的价格配置信息", Verb(reason), itemId)}, -1, -1);
    Decide({*item, itemId, count, reason, chargeWhenShort, std::move(callback)});
}

// Locked at 10, it is free again at 13, even if the charge has not ended. A game time below
// lockedAt means the clock began anew; without that second test the lock could last until the
// clock caught up.
bool UPay::IsCanPay() { return Clock::GameTime() - lockedAt >= lockSeconds || Clock::GameTime() < lockedAt; }

void UPay::StartBuyCharge(int chargeId, UPayAnswer callback, const ULogData& what, const std::string& ext) {
    if (!IsCanPay()) return callback(Busy(), -1, -1);
    // Locked before BeforeStartCharge is asked, so that a second tap can't start another charge
    // while that question is open.
    lockedAt = Clock::GameTime();
    lastCharge = chargeId;
    auto end = [chargeId, callback = std::move(callback)](bool paid) {
        // The lock may have run out and another charge may have begun. Ending this one must not
        // unlock that one, so only the latest charge resets it. This comes before the callback,
        // which may thus start the next charge itself.
        if (lastCharge == chargeId) lockedAt = -lockSeconds;
        OnPayTriggerEvent(false, chargeId);
        const UChargeItem* charge = GetCharge(chargeId);
        // A charge that isn't in the table can still be paid; it then counts as one more success
        // but adds 0 to the sums.
        float money = charge ? charge->money : 0;
        if (paid) {
            // The sums and the number of successes are stored before the callback and OnPayEvent,
            // so both can read them with this charge included.
            AddPay(money);
            Preferences::SetInt(TimesKey(chargeId), GetPaySuccessTimes(chargeId) + 1);
        }
        // The goods come by mail.
        callback(
            {paid ? Code::Paid : Code::Failed, fmt::format("计费点{}支付{}", chargeId, paid ? "成功" : "失败"), true},
            chargeId, int(UPayType::Charge));
        OnPayEvent(paid, chargeId, money);
    };
    // Captures copies, as does end, because BeforeStartCharge may call back long after
    // StartBuyCharge has returned.
    auto pay = [=] {
        OnPayTriggerEvent(true, chargeId);
        KetraSDK::DoCharge(chargeId, end, what, ext);
    };
    if (!BeforeStartCharge) return pay();
    BeforeStartCharge(chargeId, [=](bool goOn, bool isGranted) {
        // Only going on without a grant opens the store. A grant ends the charge as paid, with its
        // price booked, whatever goOn says; neither of the two ends it as failed.
        if (goOn && !isGranted) return pay();
        end(isGranted);
    });
}

int UPay::GetPaySuccessTimes(int chargeId) { return Preferences::GetInt(TimesKey(chargeId)); }
float UPay::TotalPay() { return Preferences::GetFloat("Q_Pay_TotalPay"); }
float UPay::TodayPay() { return Preferences::GetFloat(TodayKey()); }
// A charge of 6 on a total of 30, the first of its day, leaves 36 in all and 6 for today.
void UPay::AddPay(float money) {
    Preferences::Together([money] {
        Preferences::SetFloat("Q_Pay_TotalPay", TotalPay() + money);
        Preferences::SetFloat(TodayKey(), TodayPay() + money);
    });
}
