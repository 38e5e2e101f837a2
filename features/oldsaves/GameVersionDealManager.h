// Older versions of the game saved some things wrongly. What they left is repaired when the player's file is loaded;
// its next save tells that this version has had it.
#pragma once

#include <map>
#include <string>

#include "game/save/storage/TvSyncObject.h"

class GameVersionDealManager {
public:
    static void OnLoad();

    // By file; those that a repair has changed are left, as they are to be saved.
    using Saves = std::map<std::string, TvSyncObject>;
    enum Platform { Android, IOS };
    static void Repair(Saves& saves, const std::string& savedBy, Platform platform);

    // Takes the names of both weekly islands' things back to what they were before "1.0.6".
    static void RepleceActivityData(Saves& saves);
};
