// Shows what came, and where it went: a currency flies to its bar, things for this island come out in an orb, and a
// small plane takes the others to the travel button. All is the player's before the panel opens. One comes after the
// other.
//
//     MergeItemsRewardPanel::AddRewards(row->rewards, {this, [this] { ShowNext(); }});
#pragma once

#include <deque>

#include "features/rewards/RewardDataItem.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/panels/SlidingPanel.h"

class MergeItemsRewardPanel : public SlidingPanel {
    DESCRIBED(MergeItemsRewardPanel, SlidingPanel)
public:
    static void AddRewards(std::vector<RewardDataItem> items, Callback<> closed = {});
    // Was given before.
    static void ShowRewards(const ObjectsByIsland& objects);
    // What was given for this island comes out in an orb.
    static void Release(const std::vector<RewardDataItem>& items);

protected:
    void Fill() override;
    void Closed() override;

private:
    struct Gains {
        std::vector<RewardDataItem> items;
        bool isOnlyShown = false;
        Callback<> closed;
    };
    static void Show(Gains gains);
    std::deque<Gains> waiting;  // the first one is shown, or is next
};
