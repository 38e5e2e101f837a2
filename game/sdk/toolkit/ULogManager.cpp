/*
 * Passes the toolkit's events on to LogSender and keeps the flags of wanted logs from the
 * publisher's answer. Consume, start and game-over logs are dropped without internet; page logs
 * are passed on without asking. The flags serve callers of IsLogOn; the senders here don't look at
 * them.
 */
#include "game/sdk/toolkit/ULogManager.h"

#include "engine/text/Numbers.h"
#include "game/sdk/toolkit/UInnerDataManager.h"
#include "game/sdk/toolkit/USDKUtils.h"

static bool IsThere() { return USDKUtils::UCommon::IsHaveInternet(); }

void ULogManager::sendConsumeLog(int count, int currencyItemId, const ULogData& what) {
    if (!IsThere()) return;
    // Irregular data only brings a warning; the log is still sent.
    if (ULogData::IsNullOrEmpty(what))
        Log::Warning("调用消费 {}个{} 的日志数据不规范，请检查输出LOG", count,
                     UInnerDataManager::GetItemName(currencyItemId));
    LogSender::SendConsumeLog(count, currencyItemId, what);
}
void ULogManager::OnItemCountChangeEvt(int itemId, int change, const ULogData& what) {
    bool isCurrency = itemId == UInnerDataManager::COIN_ID || itemId == UInnerDataManager::DIAMOND_ID;
    // A change of -30 is sent as 30 spent. Gains and other items send nothing.
    if (isCurrency && change < 0) sendConsumeLog(-change, itemId, what);
}

void ULogManager::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
    Log::Info("发送界面跳转日志 ： {}__{}__{}", from, to, mark);
    LogSender::SendPageLog(isPage, from, to, mark);
}

void ULogManager::SendStartGameLog() {
    if (IsThere()) LogSender::SendStartGameLog();
}
void ULogManager::SendGameOverLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                                  int coinCollection) {
    if (IsThere()) LogSender::SendGameOverLog(isWin, revieveCount, distance, score, gameTimeSeconds, coinCollection);
}

void ULogManager::onGotInitLog(const std::string& answer) {
    Json map = JsonHelper::ParseToJson(answer);
    const Json* data = JsonExtension::optString(map, "status") == "1" ? JsonExtension::optArray(map, "data") : nullptr;
    if (!data || data->empty()) return;
    // Gathered apart, so that one unreadable entry leaves the former flags whole.
    std::vector<int> flags;
    for (const Json& each : *data) {
        auto flag = Numbers::ParseInt(JsonHelper::PlainText(each));
        if (!flag) return;
        flags.push_back(*flag);
    }
    logsFlag = std::move(flags);
}
bool ULogManager::IsLogOn(LogSender::Type type) {
    // Types count from 1, and a lower one must not be passed: flags 1, 0, 1 turn on types 1 and 3.
    // A type past the end is off.
    return logsFlag.size() >= size_t(type) && logsFlag[size_t(type) - 1] == 1;
}
