// The tables of races: what each is about, who takes part, how others score, and what a place pays.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "features/rewards/RewardDataItem.h"
#include "game/core/tables/Range.h"

struct RaceInfoData {
    std::string eventName;             // by which an island's row names it
    std::string eventTitle, eventDes;  // terms
    std::string eventIcon_1;           // on the HUD
    std::string LoadDataName;          // the table of its levels; only home has them

    static const RaceInfoData* Find(const std::string& eventName);
};

// How fast those of some places score in an hour, in percent.
struct RaceParamData {
    RangeI ranks;
    RangeF offline[2], online[2];  // of their own points, and of the player's

    static const RaceParamData& Of(int rank);
};

// With how many points those of some places begin.
struct RandomRankScore {
    RangeI ranks;
    std::array<int, 7> level{},
        effect{};  // by rank level: the first one's points, and a bonus to their growth in percent

    int GetInitScore(int rank, int rankLevel) const;
    float GetGrowMult(int rankLevel) const { return float(effect[Column(rankLevel)]); }
    static const RandomRankScore& Of(int rank, bool isHome);

private:
    static size_t Column(int rankLevel) { return rankLevel < 0 || rankLevel > 6 ? 6 : size_t(rankLevel); }
};

struct RandomNameData {
    std::string CN_Name, EN_Name;
    static std::vector<RandomNameData> all;
};

namespace RaceRewardData {

// What a place pays at a rank level; nothing for most.
std::vector<RewardDataItem> Of(int rank, int rankLevel);

}  // namespace RaceRewardData
