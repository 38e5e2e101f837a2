// The look that can be brought home from this island, how much is still to be found and built for it, and how long the
// island stays.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

struct LevelActivityRewardData;

class ActivityRewardPanel : public SlidingPanel {
    DESCRIBED(ActivityRewardPanel, SlidingPanel)
public:
    void OnClickFindAndReceive();
    void OnClickJump();
    void OnClickDetail();

protected:
    void Fill() override;

private:
    void Receive(const LevelActivityRewardData& row);
};
