// Logs and events for the publisher's statistics.
#pragma once

#include <vector>

#include "game/sdk/ketra/KetraControl.h"

// What money or a currency was spent for. Where that isn't known it is -1.
struct ULogData {
    enum Type { BuyItem = 1, UpgradeItem = 4 };
    int type = -1, forItemId = -1;
    int itemCountOrLevel = -1;
    int pageName = -1;  // where the player decided it
    // It lacks what the publisher wants to know; says what.
    static bool IsNullOrEmpty(const ULogData& data);
};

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
    static void SendConsumeLog(int costCount, int coinOrDiamondId, const ULogData& what);
    static void SendPaymentLog(int chargeId, const ULogData& what);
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
    // Charges were shown on a page, one was asked for, and paid. Those that the store doesn't sell aren't told.
    static void SendViewCharges(const std::string& pageName, const std::vector<int>& ids);
    static void SendCallCharge(const std::string& pageName, int chargeId) {
        SendCharge("sendCallCharge", pageName, chargeId);
    }
    static void SendChargeSuccess(const std::string& pageName, int chargeId) {
        SendCharge("sendChargeSuccess", pageName, chargeId);
    }

protected:
    static SdkClass& Sdk() { return KetraControl::getAnalyImpl(); }

private:
    static void SendCharge(const char* method, const std::string& pageName, int chargeId);
};
