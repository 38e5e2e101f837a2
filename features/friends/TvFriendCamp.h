// A home island as somebody saved it, to be looked at by others.
#pragma once

#include <memory>
#include <vector>

#include "features/creatures/CreatureRecords.h"
#include "game/board/MapData.h"
#include "game/save/records/LevelRecords.h"

struct TvFriendCamp {
    using Dragons = std::vector<std::shared_ptr<SaveData_DrawnObject>>;

    std::shared_ptr<SaveData_Level> level;
    std::shared_ptr<SaveData_OwnedMonsters> monsters;
    std::shared_ptr<const MapData> map;

    // Throws std::runtime_error when the home has no map.
    TvFriendCamp(std::shared_ptr<SaveData_Level> level, std::shared_ptr<SaveData_OwnedMonsters> monsters);

    // Those of the owner's dragons that are seen there: all kinds of them, when there are too many.
    static Dragons Choose(const Dragons& owned);
    static constexpr int mostDragons = 20;

private:
    static std::shared_ptr<const MapData> LoadCampMapData(const SaveData_Level& level);
    static bool HasItemOverPremiumLand3(const SaveData_Level& level);
};
