// What the lands differ in: a row for each, in the order of LandType. Passes, races, shops and icons are one class each
// with this table; who needs another difference adds a column. TravelManager::On tells what stands on a land now.
#pragma once

#include <iterator>

#include "game/lands/LandType.h"

struct Land {
    LandType type;
    bool isPast = false;                   // of the last period: the game doesn't begin there any more
    bool staysOpen = false;                // but for that, until its downloaded group ends
    bool isActivity = false;               // the HUD shows packs, missions and roles of its own
    bool racesByDeeds = false;             // merging, building and digging score in its race
    bool renewsEnergy = false;             // its energy shop begins the new day while the player is there
    LandType energyShop = LandType::None;  // whose it shares, and whose special goods
    LandType timedPacks = LandType::None;  // whose packs for some hours it offers
    const char* energyPack = "";           // is offered when energy runs short
    const char* shopTag = nullptr;         // by which its special goods are known among those of its list

    static const Land& Of(LandType type);
};

inline constexpr Land Lands[]{
    {.type = LandType::None},
    {.type = LandType::MainLand, .racesByDeeds = true, .renewsEnergy = true, .timedPacks = LandType::MainLand},
    {.type = LandType::CurrentActivityLand, .renewsEnergy = true},
    {.type = LandType::LastActivityLand, .isPast = true, .renewsEnergy = true},
    {.type = LandType::SpecialActvityLand,
     .isActivity = true,
     .renewsEnergy = true,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy",
     .shopTag = "3"},
    {.type = LandType::SpecialActvityLand_Last, .isPast = true, .isActivity = true},
    {.type = LandType::ActivityLand_Server,
     .isActivity = true,
     .racesByDeeds = true,
     .renewsEnergy = true,
     .timedPacks = LandType::ActivityLand_Server,
     .energyPack = "ActivityBigEnergy",
     .shopTag = "4"},
    {.type = LandType::ActivityLand_Server_Last,
     .isPast = true,
     .staysOpen = true,
     .isActivity = true,
     .renewsEnergy = true,
     .shopTag = "5"},
    {.type = LandType::ActivityLand_GP,
     .energyShop = LandType::ActivityLand_Chain,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy"},
    {.type = LandType::ActivityLand_GP_Last, .isPast = true, .energyShop = LandType::ActivityLand_Chain_last},
    {.type = LandType::OceanLand, .timedPacks = LandType::OceanLand},
    {.type = LandType::ActivityLand_Chain,
     .isActivity = true,
     .racesByDeeds = true,
     .timedPacks = LandType::SpecialActvityLand,
     .energyPack = "FixedBigEnergy",
     .shopTag = "6"},
    {.type = LandType::ActivityLand_Chain_last, .isPast = true, .isActivity = true, .shopTag = "7"},
    {.type = LandType::HaskLand},
    {.type = LandType::ActivityLand_Magic,
     .isActivity = true,
     .racesByDeeds = true,
     .timedPacks = LandType::ActivityLand_Magic,
     .energyPack = "Magic Big Energy Pack",
     .shopTag = "8"},
    {.type = LandType::ActivityLand_Magic_last, .isPast = true, .isActivity = true, .shopTag = "9"},
};
inline const Land& Land::Of(LandType type) { return Lands[size_t(type)]; }
static_assert([] {
    for (size_t i = 0; i < std::size(Lands); ++i)
        if (Lands[i].type != LandType(i)) return false;
    return true;
}());
