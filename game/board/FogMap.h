// Which squares of the board lie under fog: the group of each. All squares of a group are opened together.
#pragma once

#include "game/board/FogGroupID.h"
#include "game/board/TvGrid.h"

class MapData;
struct SaveData_Board;
struct SaveData_FogMap;

class FogMap {
public:
    FogMap() = default;
    explicit FogMap(const MapData& map);
    // What was cleared stays so, and the map's new squares take its fog; a save without any keeps its land open.
    FogMap(const MapData& map, const SaveData_Board& saved, const TvGrid<uint8_t>& savedSquares);

    FogGroupID GetFogGroupId(int x, int y) const { return groups.Get(x, y); }
    bool FoggedAt(int x, int y) const { return GetFogGroupId(x, y) != FogGroupID::NONE; }
    bool IsClearAt(int x, int y) const { return !FoggedAt(x, y); }
    void Set(int x, int y, FogGroupID group) { groups.Set(x, y, group); }
    bool IsFogUnlocking = false;  // an area is being opened; meanwhile the board doesn't react to the finger

    SaveData_FogMap GetSaveDataObject() const;

private:
    TvGrid<FogGroupID> groups;
};
