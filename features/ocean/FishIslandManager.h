// The fish pool of the ocean island.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/input/Collider.h"
#include "game/core/Singletons.h"

class FishIslandManager : public SingletonMgr<FishIslandManager> {
public:
    // Feeds them two seconds later, once, however often it is asked meanwhile.
    static void CheckFeedFish();
    void CheckFeedAllFish(bool isAuto) { UNBUILT("the fish pool"); }
    bool m_IsCheckFishFeedIng = false;
    void ResetData() {}
    void ShowPoolCollider(bool shown) { UNBUILT("the fish pool"); }
    void CreatFishInPool() { UNBUILT("the fish pool"); }
    void CreatSingleFish(const std::string& fishPrefabName, Vec3 position, bool isAddData) {}
    Ref<PolygonCollider> m_FishPoolCollider;
};
