/*
 * Turns an island's name into the chains its book pages list, and tells from their things whether
 * a box still waits. Each page is a row of a table; ChainsOn filters the chains by the page's
 * source, category and rarity, and the red marks and the progress are worked out from that list.
 * The shared state is each kind's discovery state, which OpenBox moves on once its coins are paid.
 * What a chain yields lies outside the chain itself, so it is looked up separately wherever it
 * counts.
 */
#include "features/collection/AtlasRedUtils.h"

#include "features/travel/IslandActivityManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/HudButton.h"

using enum AtlasPage::Island;
using enum AtlasPage::Source;

// The activity page must stay last: HaveActivityRed and GetLevelAtlasProgress take it with
// pages.back().
const std::vector<AtlasPage> AtlasRedUtils::pages{
    {{Home}, CategoryID::Role},
    {{Home}, CategoryID::Build, OfAllIslands},
    {{Home}, CategoryID::ResourcesObject},
    {{Home}, CategoryID::Gift},
    {{Home, Other}, CategoryID::Currency, Money},
    {{Home}, CategoryID::Crops},
    {{Other}, CategoryID::ActivityType},
};
// The three fish pages differ only in rarity. The food page ignores its category, since ChainsOn
// returns before comparing it.
const std::vector<AtlasPage> AtlasRedUtils::oceanPages{
    {{Ocean}, CategoryID::Fish, OfIsland, RarityID::Uncommon},
    {{Ocean}, CategoryID::Fish, OfIsland, RarityID::Rare},
    {{Ocean}, CategoryID::Fish, OfIsland, RarityID::Epic},
    {{Ocean}, CategoryID::NONE, FishFood},
};

// ---- what a page lists ----

AtlasPage::Island AtlasPage::IslandOf(const std::string& level) {
    return level == Globals::k_homeLevelID ? Home : level == "Level_Townland" ? Ocean : Other;
}
bool AtlasPage::IsOn(const std::string& level) const {
    return std::find(islands.begin(), islands.end(), IslandOf(level)) != islands.end();
}

// Coins, gems and rainbow stones are the same everywhere.
static bool IsSpentEverywhere(const MatchObjectDefinition& kind) {
    return kind.HasCategory({CategoryID::Coins, CategoryID::Dollars}) || kind.PrefabName.starts_with("Durostone_");
}

// Gives nothing when the page isn't in the book on this island or the island has no chains for the
// category. The pointers belong to DiscoveryChainManager, so the caller must not delete them.
std::vector<const DiscoveryChain*> AtlasPage::ChainsOn(const std::string& level) const {
    const auto* listed = source == OfIsland ? DiscoveryChainManager::GetLevelDiscoverChains(category, level)
                                            : &DiscoveryChainManager::DiscoveryChains;
    std::vector<const DiscoveryChain*> found;
    if (!listed || !IsOn(level)) return found;
    if (source == FishFood) {
        const MatchObjectDefinition* kelp = MatchObjectDefinition::Find("Fish\\Factory_Kelp_1");
        if (kelp && kelp->ChainObj) found.push_back(kelp->ChainObj);
        return found;
    }
    for (auto [name, chain] : *listed) {
        const MatchObjectDefinition* first = chain->Chain[0];
        // Lists made for one island were already asked for by category, so only the list of all
        // chains is checked for it here.
        if (!first || (source != OfIsland && !chain->HasCategory(category))) continue;
        if (source == Money && IslandOf(level) != Home && !IsSpentEverywhere(*first)) continue;
        // A first kind without any rarity fails too when the page asks for one.
        if (rarity != RarityID::NONE && (!first->Rarity || first->Rarity->Rareness != rarity)) continue;
        found.push_back(chain.get());
    }
    return found;
}

// A crop whose yield isn't known shows itself once more.
static MatchObjectDefinition* YieldOf(const DiscoveryChain& chain, const std::string& level) {
    // The last thing is found through ChainSize, not the length of the container: a size of 4
    // gives index 3, and 0 gives none.
    MatchObjectDefinition* last = chain.ChainSize > 0 ? chain.Chain[size_t(chain.ChainSize) - 1] : nullptr;
    if (!last) return nullptr;
    // Under the sea only a factory yields something, so rows of fish end with their last fish.
    if (AtlasPage::IslandOf(level) == Ocean)
        return last->HasCategory(CategoryID::Factory) ? MatchObjectDefinition::Find("Fish\\Ingredient_Kelp") : nullptr;
    if (!last->HasCategory(CategoryID::Crops)) return nullptr;
    MatchObjectDefinition* yield =
        last->TapBehavior ? MatchObjectDefinition::Find(last->TapBehavior->CreateOnTap.Name()) : nullptr;
    return yield ? yield : last;
}

std::vector<MatchObjectDefinition*> AtlasRedUtils::KindsOf(const DiscoveryChain& chain, const std::string& level) {
    std::vector<MatchObjectDefinition*> kinds = chain.ChainMatchObjectDefinition();
    // With fewer kinds than ChainSize the row gets no yield, as it would stand right after a gap.
    if (int(kinds.size()) < chain.ChainSize)
        Log::Error("chain length null");
    else if (MatchObjectDefinition* yield = YieldOf(chain, level))
        kinds.push_back(yield);
    return kinds;
}

// ---- what waits ----

bool AtlasRedUtils::IsItemDiscoverd(const MatchObjectDefinition* kind) {
    // Relies on the order of the states: JustDiscoveredAndUnlockable and whatever comes after it
    // count as met.
    return kind && kind->m_discoveryState >= DiscoveryItemStateID::JustDiscoveredAndUnlockable;
}
bool AtlasRedUtils::IsMatchdefHaveRed(const MatchObjectDefinition* kind) {
    return kind && kind->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable;
}
// Moving the state to Discovered is what makes a box pay once: a second call fails the check and
// gives nothing.
bool AtlasRedUtils::OpenBox(MatchObjectDefinition& kind, SceneObject& from) {
    if (!IsMatchdefHaveRed(&kind)) return false;
    Gain({CurrencyID::Emblems, kind.BookCoin}, from);
    kind.m_discoveryState = DiscoveryItemStateID::Discovered;
    return true;
}
bool AtlasRedUtils::CurChainHaveRed(const DiscoveryChain& chain) {
    return std::any_of(chain.Chain.begin(), chain.Chain.end(), IsMatchdefHaveRed);
}

// The yield is checked besides the chain, because its box can wait while all things of the chain
// itself are open.
bool AtlasRedUtils::HaveRed(const AtlasPage& page, const std::string& level) {
    for (const DiscoveryChain* chain : page.ChainsOn(level))
        if (CurChainHaveRed(*chain) || IsMatchdefHaveRed(YieldOf(*chain, level))) return true;
    return false;
}
bool AtlasRedUtils::HaveRedByLevelName(const std::string& level) {
    const auto& listed = AtlasPage::IslandOf(level) == Ocean ? oceanPages : pages;
    return std::any_of(listed.begin(), listed.end(), [&](const AtlasPage& page) { return HaveRed(page, level); });
}
// That page is only for other islands, so at home and under the sea this is false.
bool AtlasRedUtils::HaveActivityRed(const std::string& level) { return HaveRed(pages.back(), level); }
bool AtlasRedUtils::HaveRed() {
    const Level* level = Game::CurrentLevel();
    return level && HaveRedByLevelName(level->ID);
}

// The variable exists for its initializer, which registers the mark as the program starts.
static const bool marks = HudButton::Marks("atlasObj", [] { return AtlasRedUtils::HaveRed(); });

// ---- how much was met ----

float AtlasRedUtils::GetLevelAtlasProgress(const std::string& level) {
    // Yields aren't counted. Two chains of 5 and 3 things with 6 of them met give 6 / 8 = 0.75;
    // without chains the result is 0 instead of a division by zero.
    int found = 0, all = 0;
    for (const DiscoveryChain* chain : pages.back().ChainsOn(level)) {
        all += chain->ChainSize;
        for (const MatchObjectDefinition* kind : chain->ChainMatchObjectDefinition()) found += IsItemDiscoverd(kind);
    }
    return all == 0 ? 0 : float(found) / float(all);
}

// Where a character builds the island up, half of the way is what it got for that.
float AtlasRedUtils::GetLevelProgress(const std::string& level) {
    // On such an island a build-up of 0.5 and a found share of 0.25 give 0.375.
    float share = GetLevelAtlasProgress(level);
    const Level* current = Game::CurrentLevel();
    if (current && current->Data().m_LevelActivityType == LevelActivityType::LVDrawn)
        share = (IslandActivityManager::GetLvDrawmProgress() + share) / 2;
    return std::clamp(share, 0.0f, 1.0f);
}
