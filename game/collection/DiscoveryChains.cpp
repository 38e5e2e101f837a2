/*
 * Files each kind under its chain's term, at the index one below its position.
 */
#include "game/collection/DiscoveryChains.h"

#include "game/objects/definitions/MatchObjectDefinition.h"

DiscoveryChain* DiscoveryChains::Register(MatchObjectDefinition& kind) {
    auto& held = Chains.GetOrAdd(kind.ChainLocID());
    if (!held) held = std::make_unique<DiscoveryChain>();
    // Position 4 goes to index 3, and a chain of two grows to four with a gap at index 2.
    // Positions below 1 count as 1.
    size_t place = size_t(std::max(kind.ChainPosition, 1)) - 1;
    if (held->kinds.size() <= place) held->kinds.resize(place + 1);
    MatchObjectDefinition*& at = held->kinds[place];
    if (at)
        DebugTool::LogError("An object wants to have the same position in a discovery chain as another object: {}. Fix this error in Object "
                            "Definition data!",
                            kind.PrefabName);
    else at = &kind;
    return held.get();
}

void DiscoveryChains::Forget(const MatchObjectDefinition& kind) {
    // Blanks the slot instead of erasing it, so later kinds keep their positions and Length
    // doesn't change.
    if (auto* chain = Chains.Find(kind.ChainLocID())) std::replace((*chain)->kinds.begin(), (*chain)->kinds.end(), const_cast<MatchObjectDefinition*>(&kind), static_cast<MatchObjectDefinition*>(nullptr));
}
