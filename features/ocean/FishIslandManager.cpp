#include "features/ocean/FishIslandManager.h"

#include "game/board/Level.h"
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

// The sea behind the island has the pool in it.
static void FillPool(Level& level) {
    if (level.Data().m_SubislandType != SubislandType::Fish) return;
    FishIslandManager& fish = *FishIslandManager::Instance();
    if (SceneObject* sea = Scene::Find("MapBGParent")) fish.m_FishPoolCollider = sea->GetInChildren<PolygonCollider>();
    fish.CreatFishInPool();
}

static const bool joined[]{
    Moments::LevelBegins.Join("fish", FillPool),
    Moments::Merged.Join(MergeTurn::Fish, "fish",
                         [](const Merge&, DrawnObject&) { FishIslandManager::CheckFeedFish(); }),
    Moments::GaveOut.Join("fish", [](DrawnObject&) { FishIslandManager::CheckFeedFish(); }),
    Moments::SceneLeft.Join("fish", [] { FishIslandManager::Instance()->ResetData(); }),
};
