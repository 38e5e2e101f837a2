/*
 * Fills the grid of fog groups from the map alone, or from the map and a save together, and turns
 * it back into a record. With a save this takes two passes over the grid. The second settles the
 * open sea and must wait for the first, which finds out which groups are left at all.
 */
#include "game/board/FogMap.h"

#include <set>

#include "game/board/MapData.h"
#include "game/save/records/BoardRecords.h"

static FogGroupID OnMap(const MapData& map, TvIndex at) {
    const TiledTile* tile = map.Fog().Get(at);
    return tile ? tile->FogGroup : FogGroupID::NONE;
}

FogMap::FogMap(const MapData& map) : groups(map.m_widthInCells, map.m_heightInCells) {
    groups.Init([&](TvIndex at) { return OnMap(map, at); });
}

FogMap::FogMap(const MapData& map, const SaveData_Board& saved, const TvGrid<uint8_t>& savedSquares) : FogMap(map) {
    auto wasSaved = [&](TvIndex at) {
        if (!saved.m_fogMapData) return FogGroupID::NONE;
        const auto& columns = saved.m_fogMapData->m_fogGroupIDMap;
        // The map may be larger than the one that was saved; squares beyond the saved columns
        // count as open.
        bool known = size_t(at.x) < columns.size() && size_t(at.y) < columns[size_t(at.x)].size();
        return known ? columns[size_t(at.x)][size_t(at.y)] : FogGroupID::NONE;
    };
    std::set<FogGroupID> left;
    groups.Init([&](TvIndex at) {
        FogGroupID mapped = OnMap(map, at);
        bool isNew = !savedSquares.Get(at) && map.Ground().Get(at);
        // A square without fog on the map is open whatever the save says; new land takes the map's
        // fog, and the rest keeps its saved state.
        FogGroupID group = mapped == FogGroupID::NONE || isNew ? mapped : wasSaved(at);
        left.insert(group);
        return group;
    });
    // Over the open sea the fog of the map comes and goes with the rest of its group.
    groups.Enumerate([&](TvIndex at, FogGroupID) {
        // If group 5 was cleared on all its land, it isn't among those left and its sea isn't
        // fogged again; one square of it still fogged brings the fog of its sea back.
        if (!savedSquares.Get(at) && !map.Ground().Get(at) && left.contains(OnMap(map, at)))
            groups.Set(at, OnMap(map, at));
    });
}

SaveData_FogMap FogMap::GetSaveDataObject() const {
    SaveData_FogMap record;
    for (int x = 0; x < groups.dimensions.x; ++x) {
        std::vector<FogGroupID>& column = record.m_fogGroupIDMap.emplace_back();
        // Columns by x, each running up y, as the constructor reads them back.
        for (int y = 0; y < groups.dimensions.y; ++y) column.push_back(groups.Get(x, y));
    }
    return record;
}
