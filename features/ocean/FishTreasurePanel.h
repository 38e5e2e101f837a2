// What a sunken chest belongs to: a species of fish, how far the player has come with it, and what the last one brings.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class AtlasInfoItem;
class MatchObjectDefinition;
struct DiscoveryChain;

class FishTreasurePanel : public SlidingPanel {
    DESCRIBED(FishTreasurePanel, SlidingPanel)
public:
    static void Open(const MatchObjectDefinition& first);

    Ref<AtlasInfoItem> fishTreasureAtlasInfo;

protected:
    void Fill() override;

private:
    const DiscoveryChain* discoveryChain = nullptr;
};
