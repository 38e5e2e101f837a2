// The fish pool of the ocean island.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/input/Collider.h"
#include "game/core/Singletons.h"

// CheckFeedFish is static and needs no instance; the other methods and the collider belong to the
// single instance that SingletonMgr provides.
class FishIslandManager : public SingletonMgr<FishIslandManager> {
public:
    static void CheckFeedFish() { UNBUILT("the fish pool"); }
    void ShowPoolCollider(bool shown) { UNBUILT("the fish pool"); }
    void CreatFishInPool() { UNBUILT("the fish pool"); }
    // Has an empty body, so a call leaves the pool and its data as they are.
    void CreatSingleFish(const std::string& fishPrefabName, Vec3 position, bool isAddData) {}
    Ref<PolygonCollider> m_FishPoolCollider;
};
