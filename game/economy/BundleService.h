// The bundles of goods that can be bought for a limited time.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "engine/scene/Enumeration.h"
#include "game/core/framework/ServiceLocator.h"

ENUMERATION(BundleItemType, IN_GAME_ITEM, COIN, STONE, GEM, MONSTER)

struct BundleItem {
    std::string BundleItemID;  // the name of an object
    BundleItemType Type = BundleItemType::IN_GAME_ITEM;
    int Amount = 0;
};
struct BundleData {
    std::vector<BundleItem> BundleItems;
};

class IBundleService {
public:
    virtual ~IBundleService() = default;
    virtual void RefreshBundleData() = 0;
    virtual const BundleData* GetBundle(const std::string& id) = 0;  // none for an unknown one
};

class BundleService : public AbstractService, public IBundleService {
public:
    void RefreshBundleData() override { UNBUILT("purchase bundles"); }
    const BundleData* GetBundle(const std::string& id) override {
        UNBUILT("purchase bundles");
        return nullptr;
    }
};
