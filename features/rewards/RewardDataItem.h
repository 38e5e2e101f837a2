// One reward as tables tell it: an object, a currency, a look, a head, a frame or a weather. Events, passes, letters
// and exchange codes give alike through it.
#pragma once

#include <string>
#include <vector>

#include "features/rewards/RewardDataType.h"

class ExcelRow;
class ItemCell;
class SceneObject;

struct RewardDataItem {
    RewardDataType curRewardType = RewardDataType::None;
    int itemId = 0;          // of all but objects: its number
    std::string prefabName;  // an object's kind
    int itemCount = 1;
    std::string rewardLevel;  // the island that an object is for; empty: the one that is played
    int sunGift = -1;         // the beach's parcel of that size, or a chest while there is no beach; -1: as it says

    // As cells name it: a number, or an object's kind.
    static RewardDataItem Of(RewardDataType type, const std::string& what, int count, std::string level = "");
    // Up to three, from the columns "RewardType_1", "Reward_1", "Count_1" and "RewardLevel_1" and those that follow.
    // With a prefix, "Charge_", the types stand behind the first three: "RewardType_4", "Charge_Reward_1".
    static std::vector<RewardDataItem> Read(const ExcelRow& row, const std::string& prefix = "");
    // One at most, as the tables of passes tell it for each side: "Normal Prefab Name" or "Purchase Prefab Name".
    static std::vector<RewardDataItem> ReadPass(const ExcelRow& row, bool isBoughtSide);
    // Up to two, from "RewardType_3", "PrefabName_3", "RewardCount_3" and "RewardLevel_3", and the same with 4.
    static std::vector<RewardDataItem> ReadBox(const ExcelRow& row);

    // What belongs to the ocean island waits there, or is a gift for home as long as the player hasn't been there. The
    // parcels of the beach are this one's.
    void RefreshPrefabLevel();
    // What it names is there.
    bool CanGive() const;
    // The player's at once, then seen to fly from there.
    void Give(SceneObject& from) const { Give(&from); }
    // The same, for who shows it in another way: things for this island still wait for their orb.
    void Give() const { Give(nullptr); }
    void Show(ItemCell& cell) const;
    static void ShowPicture(ItemCell& cell, const std::string& picture, int count);

private:
    void Give(SceneObject* from) const;
};
