// What the panel of the developer console offers beside the switches of features.
#pragma once

#include "engine/scene/Description.h"
#include "game/core/KessaryAppConfig.h"

class DebugPanelOptions {
public:
    RECORD(DebugPanelOptions)

    static inline int StarIncrease = 0;
    static inline std::string ItemId;
    static inline bool& CompleteIAPTransactions = KessaryAppConfig::COMPLETE_TRANSACTIONS;
};
