// What the lands differ in: a row for each, in the order of LandType. Passes, races, shops and icons are one class each
// with this table; who needs another difference adds a column. TravelManager::On tells what stands on a land now.
#pragma once

#include <iterator>

#include "game/lands/LandType.h"

struct Land {
    LandType type;
    bool isPast = false;                   // of the last period: the game doesn't begin there any more
    bool isActivity = false;               // the HUD shows packs, missions and roles of its own
    bool racesByDeeds = false;             // merging, building and digging score in its race
    bool renewsEnergy = false;             // its energy shop begins the new day while the player is there
    LandType energyShop = LandType::None;  // whose it shares, and whose special goods
    LandType timedPacks = LandType::None;  // whose packs for some hours it offers
    const char* energyPack = "";           // is offered when energy runs short
    const char* shopTag = nullptr;         // by which its special goods are known among those of its list
    const char* finishPack = "Activity completion Gift Pack";  // is offered when all its missions are done

    // ---- islands that come and go ----
    const char* noneLeft = nullptr;  // the log says so when all have had their turn
    LandType past = LandType::None;  // where its island is kept once its time is over
    int stay = 0;                    // so many seconds longer; the next one waits for that
    int every = 0;                   // days from one to the next; without them the publisher tells when each is open
    const char* saveKey = nullptr;   // its islands follow each other in this place of the save
    const char* toldEnd = nullptr;   // of a past one: the mark that the player was told of its end

    // ---- the way there ----
    bool isDownloaded = false;                // it comes in a group of files
    int seenFrom = 0, opensFrom = 0;          // on the travel map, from these levels of the home island on
    const char* entered = "HaveEnterLevel_";  // the mark that the player was there

    static const Land& Of(LandType type);
};

inline constexpr Land Lands[]{
    {.type = LandType::None},
    {.type = LandType::MainLand, .racesByDeeds = true, .renewsEnergy = true, .timedPacks = LandType::MainLand},
    {.type = LandType::CurrentActivityLand,
     .renewsEnergy = true,
     .noneLeft = "没有可随机周四活动岛",
     .past = LandType::LastActivityLand,
     .stay = 300,
     .every = 7},
    {.type = LandType::LastActivityLand, .isPast = true, .renewsEnergy = true},
    {.type = LandType::SpecialActvityLand,
     .isActivity = true,
     .renewsEnergy = true,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy",
     .shopTag = "3",
     .finishPack = "Activity completion Gift Pack 1",
     .noneLeft = "没有可随机单机活动岛",
     .past = LandType::SpecialActvityLand_Last,
     .every = 4,
     .saveKey = "Level_Activity_2"},
    {.type = LandType::SpecialActvityLand_Last,
     .isPast = true,
     .isActivity = true,
     .toldEnd = "PopSpecialActivityName_"},
    {.type = LandType::ActivityLand_Server,
     .isActivity = true,
     .racesByDeeds = true,
     .renewsEnergy = true,
     .timedPacks = LandType::ActivityLand_Server,
     .energyPack = "ActivityBigEnergy",
     .shopTag = "4",
     .past = LandType::ActivityLand_Server_Last,
     .stay = 300,
     .saveKey = "Level_Activity_Server",
     .isDownloaded = true},
    {.type = LandType::ActivityLand_Server_Last,
     .isPast = true,
     .isActivity = true,
     .renewsEnergy = true,
     .shopTag = "5",
     .toldEnd = "PopServerActivityName_",
     .isDownloaded = true},
    {.type = LandType::ActivityLand_GP,
     .energyShop = LandType::ActivityLand_Chain,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy",
     .past = LandType::ActivityLand_GP_Last,
     .every = 4,
     .saveKey = "Level_Activity_2",
     .isDownloaded = true,
     .entered = "HaveEnterGPLevel_"},
    {.type = LandType::ActivityLand_GP_Last,
     .isPast = true,
     .energyShop = LandType::ActivityLand_Chain_last,
     .toldEnd = "PopServerActivityName_",
     .isDownloaded = true,
     .entered = "HaveEnterGPLevel_"},
    {.type = LandType::OceanLand, .timedPacks = LandType::OceanLand, .seenFrom = 6, .opensFrom = 12},
    {.type = LandType::ActivityLand_Chain,
     .isActivity = true,
     .racesByDeeds = true,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy",
     .shopTag = "6",
     .finishPack = "Activity completion Gift Pack 1",
     .past = LandType::ActivityLand_Chain_last,
     .every = 4,
     .saveKey = "Level_Activity_2",
     .isDownloaded = true,
     .entered = "HaveEnterChainLevel_"},
    {.type = LandType::ActivityLand_Chain_last,
     .isPast = true,
     .isActivity = true,
     .shopTag = "7",
     .toldEnd = "PopChianActivityName_",
     .isDownloaded = true,
     .entered = "HaveEnterChainLevel_"},
    {.type = LandType::HaskLand, .isDownloaded = true, .seenFrom = 6, .opensFrom = 8},
    {.type = LandType::ActivityLand_Magic,
     .isActivity = true,
     .racesByDeeds = true,
     .timedPacks = LandType::ActivityLand_Magic,
     .energyPack = "Magic Big Energy Pack",
     .shopTag = "8",
     .finishPack = "Magic completion Gift Pack",
     .past = LandType::ActivityLand_Magic_last,
     .every = 4,
     .saveKey = "Level_HPMagicIsland",
     .isDownloaded = true,
     .entered = "HaveEnterMagicLevel_"},
    {.type = LandType::ActivityLand_Magic_last,
     .isPast = true,
     .isActivity = true,
     .shopTag = "9",
     .toldEnd = "PopMagicActivityName_",
     .isDownloaded = true,
     .entered = "HaveEnterMagicLevel_"},
};
inline const Land& Land::Of(LandType type) { return Lands[size_t(type)]; }
static_assert([] {
    for (size_t i = 0; i < std::size(Lands); ++i)
        if (Lands[i].type != LandType(i)) return false;
    return true;
}());
