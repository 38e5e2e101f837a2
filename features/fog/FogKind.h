// What lies over an area of fog, for each kind of goal that opens one.
#pragma once

#include "game/board/FogGroupID.h"
#include "game/core/GameActionHandler.h"
#include "game/economy/CurrencyID.h"

class Goal;

struct FogKind {
    // When the player first sees what it takes.
    enum Sight { Always, BesideLand, AfterOthers };
    // What the badges tell until it can be opened.
    enum Badges { WhatToMake, LevelToReach, WhatToBuild };
    // By what it opens.
    enum Opener { Tap, Itself, Wait, Purchase, Island, Key };

    GameActionTypeID goal;
    const char* tile;   // the template over each square
    const char* label;  // and the one over the whole area
    Sight sight;
    Badges badges;
    Opener opener;
    CurrencyID price;  // paid as often as the goal counts

    // None for a group that the level gives no goal, unless a key opens it.
    static const FogKind* Of(FogGroupID group, const Goal* goal);
};
