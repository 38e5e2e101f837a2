#include "game/sdk/ketra/Logs.h"

#include "game/sdk/ketra/KetraSDK.h"

static int GameLevel(bool highest) {
    auto receiver = KetraSDK::Receiver();
    return receiver ? receiver->callback->GetGameLevel(highest) : 1;
}
static std::string ItemKey(bool isBuyItem, int item) { return fmt::format("{}_{}", isBuyItem ? 1 : 4, item); }

void LogSender::Send(Type type, const std::vector<std::pair<const char*, JavaValue>>& values) {
    SdkClass& log = KetraControl::getLogImpl();
    if (!log.Send("initLogT", int(type))) return;
    for (auto& [method, value] : values) log.Send(method, value);
    log.Send("sendLog", int(type));
}

static JavaValue V(auto value) { return JavaTypes::Pack(value); }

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

void LogSender::SendConsumeLog(bool isBuyItem, int costCount, int coinOrDiamondId, int itemIdFor, int consumePath) {
    Send(Type::Consume, {{"setConsumeHeroId", V(ItemKey(isBuyItem, itemIdFor))},
                         {"setConsumeCardNum", V(coinOrDiamondId)},
                         {"setConsumeItemId", V(itemIdFor)},
                         {"setConsumeDiamondNum", V(costCount)},
                         {"setConsumePath", V(consumePath)},
                         {"setConsumeMaxLevel", V(GameLevel(true))}});
}

void LogSender::SendPaymentLog(bool isBuyItem, int chargeId, float money, int itemIdFor, int consumePath) {
    Send(Type::Charge, {{"setChargeId", V(chargeId)},
                        {"setChargeHeroId", V(ItemKey(isBuyItem, itemIdFor))},
                        {"setChargeMoney", V(money)},
                        {"setChargeLevel", V(GameLevel(false))},
                        {"setChargePath", V(consumePath)},
                        {"setChargeMaxLevel", V(GameLevel(true))}});
}

void LogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
    Send(Type::PageJump, {{"setPageType", V(isPage ? 1 : 2)},
                          {"setPageFrom", V(from)},
                          {"setPageTo", V(to)},
                          {"setPageRemark", V(mark)}});
}
