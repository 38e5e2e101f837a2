/*
 * Files object kinds into discovery chains, in which a kind's place follows from its
 * ChainPosition, and answers questions about them. AddToChain files a kind under its ChainLocID
 * and again, for each of its categories and levels, under its EnglishChainName. The chains point
 * to the kinds without owning them, so the definitions have to live as long as the chains are
 * used.
 */
#include "game/objects/definitions/DiscoveryChainManager.h"

#include "game/objects/definitions/MatchObjectDefinition.h"

// ---- a chain ----

bool DiscoveryChain::Add(MatchObjectDefinition& kind) {
    // Positions count from 1 and places from 0. Position 0 would wrap around when turned into an
    // index, so it has to be refused before the place is looked up.
    if (kind.ChainPosition < 1 || kind.ChainPosition > k_MAX_CHAIN_PLANNED_FOR) {
        DebugTool::LogError("{} has the position {} in its discovery chain; they run from 1 to {}", kind.PrefabName,
                            kind.ChainPosition, k_MAX_CHAIN_PLANNED_FOR);
        return false;
    }
    MatchObjectDefinition*& place = Chain[size_t(kind.ChainPosition) - 1];
    // The first to come keeps the place. A refused kind leaves size, categories and name of the
    // chain untouched.
    if (place) {
        DebugTool::LogError(
            "An object wants to have the same position in a discovery chain as another object: {}. Fix "
            "this error in Object Definition data!",
            kind.Name());
        return false;
    }
    place = &kind;
    ++ChainSize;
    // Categories shared by several kinds are stored repeatedly, which does no harm as HasCategory
    // just asks whether one occurs.
    categories.insert(categories.end(), kind.Categories.begin(), kind.Categories.end());
    ChainName = kind.ChainName();
    return true;
}

bool DiscoveryChain::HasCategory(CategoryID category) const {
    return std::find(categories.begin(), categories.end(), category) != categories.end();
}

MatchObjectDefinition* DiscoveryChain::GetNextAfter(const MatchObjectDefinition& afterThisObject) const {
    // The position of a kind, counted from 1, is also the index of its successor, counted from 0.
    // In a chain of three, position 2 leads to index 2, the third kind; position 3 has no
    // successor.
    int next = afterThisObject.ChainPosition;
    return next > 0 && next < ChainSize ? Chain[size_t(next)] : nullptr;
}

std::vector<MatchObjectDefinition*> DiscoveryChain::ChainMatchObjectDefinition() const {
    // Stops at the first empty place: with positions 1, 2 and 4 filled, the result holds two
    // kinds.
    return {Chain.begin(), std::find(Chain.begin(), Chain.end(), nullptr)};
}

// ---- all of them ----

// A chain may come from several tables, in any order.
DiscoveryChain* DiscoveryChainManager::AddToChain(MatchObjectDefinition& kind) {
    if (!kind.HasChain()) return nullptr;
    auto& held = DiscoveryChains.GetOrAdd(kind.ChainLocID());
    if (!held) held = std::make_unique<DiscoveryChain>();
    DiscoveryChain* chain = held.get();
    // A second kind at position 1 means that two chains share a key. It gets a chain of its own,
    // kept alive in strays, while later kinds with that key still join the first.
    if (const MatchObjectDefinition* first = chain->Chain[0]; first && kind.ChainPosition == 1) {
        DebugTool::LogError("重复的key值:{0} 分别是 {1} 和 {0}", kind.ChainLocID(), first->ChainLocID());
        chain = strays.emplace_back(std::make_unique<DiscoveryChain>()).get();
    }
    chain->Add(kind);
    AddCategroyDiscoverList(kind);
    return chain;
}

void DiscoveryChainManager::AddCategroyDiscoverList(MatchObjectDefinition& kind) {
    // A kind with two categories and three levels is filed six times; one without categories or
    // levels is not filed here at all.
    for (CategoryID category : kind.Categories)
        for (const std::string& level : kind.LevelName) {
            Chains& chains = categoryDiscoverList[category]
                                 .try_emplace(level, "DiscoverManager", "DiscoverManager.cs")
                                 .first->second;
            auto& held = chains.GetOrAdd(kind.EnglishChainName);
            if (!held) held = std::make_unique<DiscoveryChain>();
            held->Add(kind);
        }
}

// Destroys the chains, so pointers handed out by AddToChain or GetLevelDiscoverChains must not be
// used afterwards.
void DiscoveryChainManager::Clear() {
    DiscoveryChains.Clear();
    categoryDiscoverList.clear();
    strays.clear();
}

// ---- questions ----

const DiscoveryChainManager::Chains* DiscoveryChainManager::GetLevelDiscoverChains(CategoryID categoryType,
                                                                                   const std::string& levelName) {
    // Looks with find and not with brackets, so that asking about an unknown category or level
    // adds no empty entry.
    auto levels = categoryDiscoverList.find(categoryType);
    if (levels == categoryDiscoverList.end()) return nullptr;
    auto chains = levels->second.find(levelName);
    return chains == levels->second.end() ? nullptr : &chains->second;
}

MatchObjectDefinition* DiscoveryChainManager::GetChainSiblingAtIndex(const MatchObjectDefinition* kind,
                                                                     int chainOrder1Based) {
    // No kind or no chain is an ordinary answer and gives null quietly; an order out of range is
    // logged as well.
    const DiscoveryChain* chain = kind ? DiscoveryChains[kind->ChainLocID()] : nullptr;
    if (!chain) return nullptr;
    if (chainOrder1Based < 1) {
        DebugTool::LogError(
            "DiscoveryChain::GetChainSiblingAtIndex() was given a chainOrder1Based that was 0, which is "
            "not allowed. These are 1-based. In chain: {}",
            kind->ChainLocID());
        return nullptr;
    }
    if (chainOrder1Based > chain->ChainSize) {
        DebugTool::LogError(
            "DiscoveryChain::GetChainSiblingAtIndex() was given a chainOrder1Based that was greater than "
            "the size of the chain: {0} in chain: {1}",
            chainOrder1Based, kind->ChainLocID());
        return nullptr;
    }
    return chain->Chain[size_t(chainOrder1Based) - 1];
}

bool DiscoveryChainManager::IsDiscoveredBreed(const std::string& chainLocKey) {
    const DiscoveryChain* chain = DiscoveryChains[chainLocKey];
    // Empty places are skipped. A kind just discovered counts even if it is an egg, but one in the
    // Discovered state counts only if it is not.
    return chain && std::any_of(chain->Chain.begin(), chain->Chain.end(), [](const MatchObjectDefinition* each) {
               return each && (each->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable ||
                               (each->m_discoveryState == DiscoveryItemStateID::Discovered && !each->IsEgg));
           });
}
