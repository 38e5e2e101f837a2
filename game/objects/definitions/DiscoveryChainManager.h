// The merge chains of the collection: which kinds belong together, in their order. Filled while the tables load.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/objects/definitions/CategoryID.h"

class MatchObjectDefinition;

struct DiscoveryChain {
    static constexpr int k_MAX_CHAIN_PLANNED_FOR = 18;

    std::array<MatchObjectDefinition*, k_MAX_CHAIN_PLANNED_FOR> Chain{};  // by position, from 1
    std::vector<CategoryID> categories;                                   // of all its kinds, with repeats
    int ChainSize = 0;                                                    // how many kinds it has
    std::string ChainName;

    // A taken position stays as it is.
    bool Add(MatchObjectDefinition& kind);
    bool HasCategory(CategoryID category) const;
    MatchObjectDefinition* GetNextAfter(const MatchObjectDefinition& afterThisObject) const;
    // In their order, as far as the first gap.
    std::vector<MatchObjectDefinition*> ChainMatchObjectDefinition() const;
};

class DiscoveryChainManager {
public:
    using Chains = UberDictionary<std::string, std::unique_ptr<DiscoveryChain>>;

    // Every chain, by its term.
    static inline Chains DiscoveryChains{"Discovery Chains", "cs"};
    // Chains of their own for each category and level of a kind, by their English names. The screens list these.
    static inline std::map<CategoryID, std::map<std::string, Chains>> categoryDiscoverList;

    // The chain the kind belongs to, or none.
    static DiscoveryChain* AddToChain(MatchObjectDefinition& kind);
    static void Clear();

    static const Chains* GetLevelDiscoverChains(CategoryID categoryType, const std::string& levelName);
    // From 1; none beyond its ends.
    static MatchObjectDefinition* GetChainSiblingAtIndex(const MatchObjectDefinition* kind, int chainOrder1Based);
    // An egg alone counts only while it is new.
    static bool IsDiscoveredBreed(const std::string& chainLocKey);

private:
    static void AddCategroyDiscoverList(MatchObjectDefinition& kind);
    // Of kinds that claim the start of a chain that has one.
    static inline std::vector<std::unique_ptr<DiscoveryChain>> strays;
};
