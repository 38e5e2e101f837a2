// What the player shall do next, as the list on the HUD, the mission panel, the celebration and the card of a new one
// show it. The main island and the activity islands have tables of their own, but fill the same rows.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/economy/Reward.h"

class ExcelRow;
class MatchObjectDefinition;
class Rows;

struct MissionRow {
    int MissionId = 0;
    std::string prefabName;                             // the thing it is about; its picture stands for the mission
    const MatchObjectDefinition* definition = nullptr;  // of that name, or none
    std::string title, kind, missionDes;           // terms: of its own, of what is to be done, of how; may be empty
    int missionCount = 0, missionCount2 = 0;       // how often; the second one when it was done before, if there is one
    std::vector<ItemData> itemDatas, itemDatas_2;  // the rewards, likewise
    std::vector<Reward> things;                    // that come along each time
    int vipScore = 0;                              // points for the VIP pass
    int initTalkID = 0, destroyTalkID = 0;         // guides that begin and follow it
    bool showsChain = false;                       // the steps to its thing tell more than words
    bool isWaterDrop = false;                      // stands for an activity: it is never complete

    virtual ~MissionRow() = default;
    bool HasStartTriggleGuide() const;
    bool HasEndTriggleGuide() const;

protected:
    // The columns that all tables share.
    void Read(const ExcelRow& row, const char* titleColumn);
};

struct ActiveMission {
    const MissionRow* missionData;  // kept by its table for the whole run
    int missionId = 0;
    int currentCount = 0;      // may pass what is needed
    bool isReceived = false;   // the reward was credited; the mission is about to go
    bool isFirstShow = false;  // it counts and pays as the first time
    bool isPresented = true;   // it has flown to its place in the list

    int NeedCount() const;
    std::vector<Reward> Rewards() const;
    void ShowRewards(Rows& cells) const;  // with the points for the VIP pass behind them
    bool CanReceive() const { return currentCount >= NeedCount(); }
    void AddCount(int amount);
    std::string CountText() const;  // "2/5"
};
using MissionRef = std::shared_ptr<ActiveMission>;
