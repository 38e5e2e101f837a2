// Shows what came, and where it went: a currency flies to its bar, things for this island come out in an orb, and a
// small plane takes the others to the travel button. All is the player's before the panel opens. One comes after the
// other.
//
//     MergeItemsRewardPanel::AddRewards({CurrencyID::Energy, 20}, [this] { ShowNext(); });
#pragma once

#include <deque>

#include "game/economy/ItemData.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/panels/SlidingPanel.h"

class MergeItemsRewardPanel : public SlidingPanel {
    DESCRIBED(MergeItemsRewardPanel, SlidingPanel)
public:
    static void AddRewards(const ItemData& currency, Callback<> closed = {});
    static void AddRewards(const ObjectsByIsland& objects, Callback<> closed = {});
    // Was given before.
    static void ShowRewards(const ObjectsByIsland& objects);

protected:
    void Fill() override;
    void Closed() override;

private:
    struct Gains {
        ItemData currency{CurrencyID::NONE, 0};
        ObjectsByIsland objects;
        bool isOnlyShown = false;
        Callback<> closed;
    };
    static void Show(Gains gains);
    std::deque<Gains> waiting;  // the first one is shown, or is next
};
