/*
 * Passes the game's doings to the SDK's log and analytics classes. A log is a sequence of calls:
 * initLogT opens it, one setter follows for each value, and sendLog closes it. The public methods
 * of LogSender only build the list of setters and leave the sequence to Send. Analystics instead
 * sends charges as JSON, made from the entries of U3DPayConfig.
 */
#include "game/sdk/ketra/Logs.h"

#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/pay/U3DPayConfig.h"

// Both checks run before the answer, so data without type and item logs two lines.
bool ULogData::IsNullOrEmpty(const ULogData& data) {
    if (data.type <= 0) Log::Info("没有设置类型");
    if (data.forItemId <= 0) Log::Info("没有设置消费/计费是为了什么物品");
    return data.type <= 0 || data.forItemId <= 0;
}

// Before KetraSDK::Init there is no receiver, and the level counts as 1.
static int GameLevel(bool highest) {
    auto receiver = KetraSDK::Receiver();
    return receiver ? receiver->callback->GetGameLevel(highest) : 1;
}
// Whatever isn't BuyItem gets a 4, an unset type too: item 1001 bought gives "1_1001", and a
// default ULogData gives "4_-1".
static std::string ItemKey(const ULogData& what) {
    return fmt::format("{}_{}", what.type == ULogData::BuyItem ? 1 : 4, what.forItemId);
}

// If the opening call fails, no setter and no closing call follows. The setters run in the order
// of the list.
void LogSender::Send(Type type, const std::vector<std::pair<const char*, JavaValue>>& values) {
    SdkClass& log = KetraControl::getLogImpl();
    if (!log.Send("initLogT", int(type))) return;
    for (auto& [method, value] : values) log.Send(method, value);
    log.Send("sendLog", int(type));
}

static JavaValue V(auto value) { return JavaTypes::Pack(value); }

// The code is -100 for a start, 1 for a win and 0 for a loss. Score and distance lose their
// fraction, so 12.9 is sent as 12.
void LogSender::SendPlayLog(int code, int revieveCount, float distance, float score, int gameTimeSeconds,
                            int coinCollection) {
    Send(Type::Play, {{"setDeathScore", V(int(score))},
                      {"setDeathDistance", V(int(distance))},
                      {"setDeathRoadName", V(GameLevel(false))},
                      {"setDeathRevieveCount", V(revieveCount)},
                      {"setDeathCoinCollection", V(coinCollection)},
                      {"setDeathGameTime", V(gameTimeSeconds)},
                      {"setDeathResult", V(code)}});
}

void LogSender::SendConsumeLog(int costCount, int coinOrDiamondId, const ULogData& what) {
    Send(Type::Consume, {{"setConsumeHeroId", V(ItemKey(what))},
                         {"setConsumeCardNum", V(coinOrDiamondId)},
                         {"setConsumeItemId", V(what.forItemId)},
                         {"setConsumeDiamondNum", V(costCount)},
                         {"setConsumePath", V(what.pageName)},
                         {"setConsumeMaxLevel", V(GameLevel(true))}});
}

void LogSender::SendPaymentLog(int chargeId, const ULogData& what) {
    // A charge that isn't in the list is still logged, with 0 as its money.
    auto item = U3DPayConfig::GetPayItem(chargeId);
    Send(Type::Charge, {{"setChargeId", V(chargeId)},
                        {"setChargeHeroId", V(ItemKey(what))},
                        {"setChargeMoney", V(item ? item->chargeAmount : 0)},
                        {"setChargeLevel", V(GameLevel(false))},
                        {"setChargePath", V(what.pageName)},
                        {"setChargeMaxLevel", V(GameLevel(true))}});
}

void LogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
    Send(Type::PageJump, {{"setPageType", V(isPage ? 1 : 2)},
                          {"setPageFrom", V(from)},
                          {"setPageTo", V(to)},
                          {"setPageRemark", V(mark)}});
}

// ---- charges ----

static Json ChargeRecord(const GP_ChargeItem& item) {
    // Index and price go out as texts; seven significant digits keep a float of 4.99 at "4.99".
    return {{"id", item.chargeName},
            {"name", item.chargeDesc},
            {"index", std::to_string(item.chargeIndex)},
            {"price", fmt::format("{:.7g}", item.chargeAmount)}};
}

void Analystics::SendViewCharges(const std::string& pageName, const std::vector<int>& ids) {
    Json list = Json::array();
    // Ids without an entry are left out, and if none remains nothing is sent.
    for (int id : ids)
        if (auto item = U3DPayConfig::GetPayItem(id)) list.push_back(ChargeRecord(*item));
    if (!list.empty()) Sdk().Send("sendViewCharges", pageName, JsonHelper::ToText(list));
}
void Analystics::SendCharge(const char* method, const std::string& pageName, int chargeId) {
    if (auto item = U3DPayConfig::GetPayItem(chargeId))
        Sdk().Send(method, pageName, JsonHelper::ToText(ChargeRecord(*item)));
}
