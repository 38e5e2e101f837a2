// Windows about the player's rank among the racers of the home island: all seven, when the next race begins, and
// whether the last one has changed it.
#pragma once

#include "features/rewards/panels/RewardTips.h"

namespace Ranks {

int Level();  // the player's, from 0
// A badge, and what the rank is called.
std::string Picture(int level);
std::string Name(int level);

}  // namespace Ranks

class RankLevelPanel : public SlidingPanel {
    DESCRIBED(RankLevelPanel, SlidingPanel)
public:
    // What opens when it closes, if anything.
    static void Open(const char* next = "");
    void OnClickTipBtn();

protected:
    void Fill() override;
    void Closed() override;

private:
    std::string next;
};

class RaceHintUIPanel : public SlidingPanel {
    DESCRIBED(RaceHintUIPanel, SlidingPanel)
public:
    void OnClickHintBtn();

protected:
    void Fill() override;
};

ENUMERATION(RankChangeType, 下降, 不变, 提升)  // he falls, stays or rises

// Inside the panel of a race.
class RankChangeTip : public InnerWindow {
    DESCRIBED(RankChangeTip, InnerWindow)
public:
    void InitRankChangeType(RankChangeType type);
};
