/*
 * Gathers what is needed to show a saved home: the level, the dragons and a map put together to
 * suit that save. The constructor loads the map at once, adding the premium lands by the game's
 * configuration or by the cells in the save. Choose is separate and picks, partly by chance, which
 * dragons are shown.
 */
#include "features/friends/TvFriendCamp.h"

#include <set>

#include "features/collection/DragonBook.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Level.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/tables/TextResource.h"
#include "game/core/tables/XmlData.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// The level must not be null, while the monsters may be. The map is built from this->level because
// the parameter has been moved from by then, which relies on level being declared before map.
TvFriendCamp::TvFriendCamp(std::shared_ptr<SaveData_Level> level, std::shared_ptr<SaveData_OwnedMonsters> monsters)
    : level(std::move(level)), monsters(std::move(monsters)), map(LoadCampMapData(*this->level)) {}

// ---- the map ----

// Land that is sold apart may have a map of its own.
static std::string IfThere(const char* name) {
    // An empty path means that there is no such map.
    std::string path = Level::GetLevelResourceName(name);
    return LoadTextResource(path) ? path : "";
}

std::shared_ptr<const MapData> TvFriendCamp::LoadCampMapData(const SaveData_Level& level) {
    LoadedXmlData home(Level::GetLevelResourceName(ConstUtils::Level_Home));
    if (home.HadLoadError()) throw std::runtime_error("the map of the home can't be read");
    std::vector<std::string> more;
    if (KessaryAppConfig::PREMIUM_LAND_2_STATE) more.push_back(IfThere("Level_Home_Add PL2"));
    // The second land depends on the configuration, the third on whether this owner's save has a
    // cell on it.
    if (HasItemOverPremiumLand3(level)) more.push_back(IfThere("Level_Home_Add PL3"));
    LoadedXmlData scenery(Level::GetLevelResourceName(ConstUtils::Level_Home, "_Decorate"));
    return std::make_shared<const MapData>(home, more, &scenery);
}

bool TvFriendCamp::HasItemOverPremiumLand3(const SaveData_Level& level) {
    // Filled at the first successful load and kept for all later camps, as it depends on the
    // game's map and not on the owner.
    static std::optional<std::set<std::pair<int, int>>> pl3Indices;
    const std::string path = IfThere("Level_Home_Add PL3");
    if (path.empty() || !level.m_boardData) return false;
    Guard("the third premium land", [&] {
        if (pl3Indices) return;
        MapData land{LoadedXmlData(path)};
        auto& fogged = pl3Indices.emplace();
        land.Fog().Enumerate([&](TvIndex at, const TiledTile* tile) {
            // Only fogged tiles of the added map count as its land.
            if (tile && tile->FogGroup != FogGroupID::NONE) fogged.emplace(at.x, at.y);
        });
    });
    // If the land couldn't be loaded, the set is still missing and the answer is no.
    return pl3Indices && std::ranges::any_of(level.m_boardData->m_cellsData, [](const SaveData_Cell& cell) {
               return pl3Indices->contains({cell.m_xIndex, cell.m_yIndex});
           });
}

// ---- the dragons ----

TvFriendCamp::Dragons TvFriendCamp::Choose(const Dragons& owned) {
    constexpr size_t few = 40;
    // Up to 40 dragons, the first 20 are taken in their saved order, without a draw: 30 owned show
    // 20, 12 show all 12.
    if (owned.size() <= few) return {owned.begin(), owned.begin() + std::min<ptrdiff_t>(mostDragons, owned.size())};

    enum Rarity { Event, Common, Other };
    enum Age { Young, Old };
    Dragons catalog[3][2];
    for (const auto& each : owned) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(each->m_prefabName);
        // Dragons that are unknown, have no prefab or aren't at home take no part in the draw.
        if (!kind || !PrefabDB::PrefabExists(each->m_prefabName) || !SaveData_Monster::Of(*each).IsAtHome()) continue;
        constexpr int firstOld = 5;
        auto breed = std::ranges::find(GameData::breeds, kind->ChainLocID(), &DragonBreed::id);
        // A kind without a breed has no rarity and falls under Other, like all that is neither
        // Event nor Common.
        RarityID rarity = breed == GameData::breeds.end() ? RarityID::NONE : breed->rarity;
        // Level 4 still counts as young, level 5 as old.
        catalog[rarity == RarityID::Event    ? Event
                : rarity == RarityID::Common ? Common
                                             : Other][kind->ItemLevel < firstOld ? Young : Old]
            .push_back(each);
    }

    // Of 20 places these give 6, 6, 1, 1, 4 and 2. Rounded up, they must not add up to more than
    // mostDragons, or the subtraction below that fills the rest would wrap around.
    static constexpr struct {
        Rarity rarity;
        Age age;
        int percent;
    } shares[] = {{Event, Old, 30},   {Event, Young, 30}, {Common, Old, 5},
                  {Common, Young, 5}, {Other, Old, 20},   {Other, Young, 10}};
    Dragons chosen;
    for (const auto& share : shares) {
        Dragons drawn = Globals::RandomizedListCopy(catalog[share.rarity][share.age]);
        // A group with fewer dragons than its share gives what it has: 3 where 6 were wanted leave
        // 3 places to fill.
        drawn.resize(std::min<size_t>(drawn.size(), (share.percent * mostDragons + 99) / 100));
        chosen.insert(chosen.end(), drawn.begin(), drawn.end());
    }
    // Where some kinds are missing, anybody fills up, perhaps a second time.
    chosen.insert(chosen.end(), owned.begin(), owned.begin() + ptrdiff_t(mostDragons - chosen.size()));
    return chosen;
}
