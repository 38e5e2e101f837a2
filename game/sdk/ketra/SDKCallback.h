// What the publisher's SDK asks of the game, and tells it. Without an answer of the game's own it is only logged.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"

enum class GRewardType { AddItems, UpgradeItem, UnlockUpTo, UnlockNext, OpenAllLevels, TakeItems, Unknown };

struct GRewardItem {
    int itemId = -1, count = -1, typeId = -1;
    GRewardType type = GRewardType::Unknown;

    // "1_1001_5": kind, item, count. What is missing or no number is -1.
    static GRewardItem Parse(const std::string& text);
    bool IsWhole() const { return typeId >= 0 && itemId >= 0 && count >= 0; }
    // The texts under "data" of an answer; none unless it is a success.
    static std::vector<GRewardItem> ParseAnswer(const std::string& answer);
};

class SDKCallback {
public:
    virtual ~SDKCallback() = default;
    virtual void OnMailCountChanged(int count) { Log::Info("OnMailCountChanged:{}", count); }
    virtual void UseUIMode(int mode) { Log::Info("UseUIMode:{}", mode); }
    virtual void OnGotServerData(const std::string& data, const std::vector<GRewardItem>& items) {
        Log::Info("OnGotServerData:{}", data);
    }
    virtual void JumpPage(const std::string& page) { Log::Info("JumpPage:{}", page); }
    virtual void ShowTips(const std::string& tip) { Log::Info("ShowTips:{}", tip); }
    virtual std::string GetUserData() { return ""; }
    virtual int GetMaxScore() { return 1; }
    virtual int GetGameLevel(bool highest) { return 1; }
};
