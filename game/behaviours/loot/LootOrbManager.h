// What was earned away from the level it belongs to: handed over as one orb when that level is entered.
#pragma once

#include <string>
#include <vector>

#include "game/save/records/LevelRecords.h"

class DrawnObject;

class LootOrbManager {
public:
    static inline int CurMaxSort = 0;
    static inline std::vector<SaveData_BringHome> lootorbList;  // saved with the player

    static void AddLootorb(const std::string& levelID, const std::string& name);
    static const SaveData_BringHome* GetLootorb(const std::string& levelID);
    // One orb at the middle of the screen.
    static DrawnObject* CreatLootOrb(const std::vector<std::string>& names);
    // The same; what was owed to the level is paid with it.
    static void CreatFlyPanel(const std::string& levelID, const std::vector<std::string>& names);
};
