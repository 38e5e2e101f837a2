// What the toolkit tells the publisher's statistics: currencies that were spent, pages, and how rounds were played.
// Only while the publisher can be reached; nothing waits for later.
#pragma once

#include <string>
#include <vector>

#include "game/sdk/ketra/Logs.h"

class ULogManager {
public:
    static void sendConsumeLog(int count, int currencyItemId, const ULogData& what);
    // Of all that changes the amount of an item.
    static void OnItemCountChangeEvt(int itemId, int change, const ULogData& what);
    static void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);
    static void SendStartGameLog();
    static void SendGameOverLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                                int coinCollection);

    // The kinds of logs that the publisher wants, each with 1, from LogSender::Type 1 on.
    static void onGotInitLog(const std::string& answer);
    static bool IsLogOn(LogSender::Type type);

private:
    static inline std::vector<int> logsFlag;
};
