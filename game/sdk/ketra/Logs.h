// Logs and events for the publisher's statistics.
#pragma once

#include "game/sdk/ketra/KetraControl.h"

class LogSender {
public:
    enum class Type {
        Play = 1,
        Consume = 2,
        Charge = 3,
        Output = 5,
        Temporary = 6,
        Click = 7,
        PageJump = 8,
        Shown = 10
    };

    static void SendStartGameLog() { SendPlayLog(-100, -1, -1, -1, 0, 0); }
    static void SendGameOverLog(bool isWin, int revieveCount, float distance, float score, int gameTimeSeconds,
                                int coinCollection) {
        SendPlayLog(isWin, revieveCount, distance, score, gameTimeSeconds, coinCollection);
    }
    // Coins or diamonds were spent on an item.
    static void SendConsumeLog(bool isBuyItem, int costCount, int coinOrDiamondId, int itemIdFor, int consumePath);
    static void SendPaymentLog(bool isBuyItem, int chargeId, float money, int itemIdFor, int consumePath);
    static void SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark);

private:
    static void SendPlayLog(int code, int revieveCount, float distance, float score, int gameTimeSeconds,
                            int coinCollection);
    // Each value goes to a method of its own, between the log's begin and its end.
    static void Send(Type type, const std::vector<std::pair<const char*, JavaValue>>& values);
};

class Analystics {
public:
    static void SendGPLog(const std::string& category, const std::string& action, const std::string& label) {
        Sdk().Send("Send", category, action, label);
    }
    static void SendStreamEvent(const std::string& eventName, const std::string& param, bool newUserEvent) {
        Sdk().Send("sendStreamEvent", eventName, param, int(newUserEvent));
    }
    static void SendStreamEventJson(const std::string& eventName, const std::string& json, bool newUserEvent) {
        Sdk().Send("sendStreamEventJson", eventName, json, int(newUserEvent));
    }

protected:
    static SdkClass& Sdk() { return KetraControl::getAnalyImpl(); }
};
