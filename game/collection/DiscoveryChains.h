// The merge chains of the collection: which kinds belong together, in their order.
#pragma once

#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"

class MatchObjectDefinition;

struct DiscoveryChain {
    std::vector<MatchObjectDefinition*> kinds;  // by position, from 1; none where a position is free
};

class DiscoveryChains {
public:
    static inline UberDictionary<std::string, std::unique_ptr<DiscoveryChain>> Chains{"Chains", "DiscoveryChains"};

    // Enters the kind under its chain's term; a taken position stays as it is.
    static DiscoveryChain* Register(MatchObjectDefinition& kind);
    static void Forget(const MatchObjectDefinition& kind);
    static int Length(const DiscoveryChain& chain) { return int(chain.kinds.size()); }
};
