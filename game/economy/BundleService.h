// The bundles of goods that can be bought for a limited time.
#pragma once

#include "engine/host/Log.h"
#include "game/core/framework/ServiceLocator.h"

class IBundleService {
public:
    virtual ~IBundleService() = default;
    virtual void RefreshBundleData() = 0;
};

class BundleService : public AbstractService, public IBundleService {
public:
    void RefreshBundleData() override { UNBUILT("purchase bundles"); }
};
