// What the publisher's server gives by a number, in mails and for exchange codes:
//
//     below 200       so much of a currency
//     301 to 306      a special gift
//     above 10000     a row of "_Data_Exchange code": objects, looks, frames, heads
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "features/rewards/RewardDataItem.h"

class ItemCell;
class SceneObject;

struct ExchangeCodeData {
    int itemID = 0;
    std::string prefabName;  // an object's kind, or the number of a look, a frame or a head
    std::string LevelName;   // the island that an object is for
    RewardDataType rewardType = RewardDataType::Object;

    static std::vector<ExchangeCodeData> datas;
    static void Init();
    static const ExchangeCodeData* GetDataById(int itemId);
};

struct ServerReward {
    int id = 0, count = 0;

    static ServerReward Read(const std::string& told);  // "1_3_50"
    // What it names is there, and so is the feature that takes it.
    bool CanGive() const;
    void Show(ItemCell& cell) const;
    // All of them, seen to fly from there, or none.
    static bool Give(const std::vector<ServerReward>& rewards, SceneObject& from);

    std::optional<RewardDataItem> Item() const;  // none for a pack

private:
    void Give(SceneObject& from) const;  // of a pack, only shows it
};
