// What was earned away from the level it belongs to: handed over as one orb when that level is entered.
#pragma once

#include <string>
#include <vector>

#include "game/core/Question.h"
#include "game/save/records/LevelRecords.h"

class DrawnObject;

class LootOrbManager {
public:
    static inline int CurMaxSort = 0;
    static inline std::vector<SaveData_BringHome> lootorbList;  // saved with the player

    // An empty name stands for the level that is played.
    static std::string IslandOf(const std::string& levelID);
    static void AddLootorb(const std::string& levelID, const std::string& name);
    // Whether the island has put it into a bag of its own: then no orb comes.
    static inline Question<bool(const std::string& levelID, const std::string& name)> TakesIntoBag{false};
    static void Settle(const std::string& levelID, const std::vector<std::string>& names);  // no longer owed
    static const SaveData_BringHome* GetLootorb(const std::string& levelID);
    // One orb at the middle of the screen.
    static DrawnObject* CreatLootOrb(const std::vector<std::string>& names);
    // The same; these are no longer owed to the level.
    static void CreatFlyPanel(const std::string& levelID, const std::vector<std::string>& names);
};
