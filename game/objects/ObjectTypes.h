// The states, reasons and options of board objects.
#pragma once

#include "engine/scene/Enumeration.h"

ENUMERATION(MatchStateID,
            Idle,                       // resting in its cell or spot
            BeingCarried,               // by a creature
            SwoopingToCell,             // on its way to its target cells
            SwoopingToOffGridLocation,  // on its way to a free spot
            PostSwoopStillSelected,     // arrived, but still held by the finger
            ReservedForMatch,           // claimed by a merge search
            ReservedForMatchRecheck,    // claimed, to be checked again
            ReservedByEnemy,
            Matching,    // taking part in a merge
            FlyingToUI,  // on its way to the HUD
            Dying,       // shrinking before death
            Death,
            Icon,     // a copy inside a UI element
            Keyhole,  // a keyhole silhouette on the board
            DrawOnly)

ENUMERATION(DeathReasonID, None, LifeTimedOut, HarvestedAway, MasterMatched, SlaveMatched, ReachedTarget, Tapped,
            Replaced, SoldOrTrashed, PurposeFulfilled, UnSummoned, CheatUsed, Sold, NoHPLeft, Error)

// How the current swoop was started.
ENUMERATION(SwoopType, None, Merge, Homing, Output, Fallen)

// Whether a creature acts on its own or was sent by the player.
ENUMERATION(AutonomyLevelID, Autonomous, UserDirected)

ENUMERATION(DragonPowerHeadlineStyleID, SpecificToEveryDragon, OverallDelta)
