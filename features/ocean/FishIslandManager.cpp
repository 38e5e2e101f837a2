#include "features/ocean/FishIslandManager.h"

#include "game/core/Globals.h"
#include "game/core/Moments.h"

void FishIslandManager::CheckFeedFish() {
    if (std::exchange(Instance()->m_IsCheckFishFeedIng, true)) return;
    auto feed = [] {
        Instance()->m_IsCheckFishFeedIng = false;
        Instance()->CheckFeedAllFish(true);
    };
    Globals::Instance()->WaitThenDo(2, feed, false);
}

static const bool feeds = Moments::Merged.Join(MergeTurn::Fish, "fish",
                                               [](const Merge&, DrawnObject&) { FishIslandManager::CheckFeedFish(); });
static const bool forgets = Moments::SceneLeft.Join("fish", [] { FishIslandManager::Instance()->ResetData(); });
