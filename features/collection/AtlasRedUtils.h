// What the book lists on each island, and whether a box waits in it.
//
// A page is a row of the table in the source. Everything else, its tab, its red marks and how much of it is found,
// follows from the chains that it lists.
#pragma once

#include <string>
#include <vector>

#include "game/objects/Rarity.h"
#include "game/objects/definitions/CategoryID.h"

class MatchObjectDefinition;
class SceneObject;
struct DiscoveryChain;

struct AtlasPage {
    enum Island { Home, Ocean, Other };
    std::vector<Island> islands;  // where it is in the book
    CategoryID category;
    // Money is that of all islands, but away from home only a part of it. Fish have a single food.
    enum Source { OfIsland, OfAllIslands, Money, FishFood } source = OfIsland;
    RarityID rarity = RarityID::NONE;  // of a chain's first kind, when it matters

    static Island IslandOf(const std::string& level);
    bool IsOn(const std::string& level) const;
    std::vector<const DiscoveryChain*> ChainsOn(const std::string& level) const;
};

class AtlasRedUtils {
public:
    // In the order of their tabs.
    static const std::vector<AtlasPage> pages;       // at home and on the activities' islands
    static const std::vector<AtlasPage> oceanPages;  // under the sea

    // What a chain's row shows: its kinds, and after the last crop or kelp what that yields.
    static std::vector<MatchObjectDefinition*> KindsOf(const DiscoveryChain& chain, const std::string& level);

    static bool IsItemDiscoverd(const MatchObjectDefinition* kind);  // met, its box opened or not
    static bool IsMatchdefHaveRed(const MatchObjectDefinition* kind);
    // Pays what lies in it, wherever it is opened; false when it was open already.
    static bool OpenBox(MatchObjectDefinition& kind, SceneObject& from);
    static bool CurChainHaveRed(const DiscoveryChain& chain);
    static bool HaveRed(const AtlasPage& page, const std::string& level);
    static bool HaveRedByLevelName(const std::string& level);
    static bool HaveActivityRed(const std::string& level);  // not counting money
    static bool HaveRed();                                  // on this island

    // The share that was met of what belongs to an activity's island.
    static float GetLevelAtlasProgress(const std::string& level);
    static float GetLevelProgress(const std::string& level);
};
