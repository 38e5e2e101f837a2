// What happens to board objects, told to the goals and whoever else listens.
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"

class DrawnObject;

// Tables name these. Some are never raised: they name goals that are counted in other ways.
ENUMERATION(GameActionTypeID, None, Create, Match, Match5Plus, Activate, DieFromTimeout, HealLandCell, HarvestFrom,
            DropDragonOn, HealDeadLandWithMatch, MatchOnDeadLand, KillGrubbets, DestroyFromNoHP, HaveHealedLand,
            HealAllLand, Have, Score, DragonPower, PremiumLand, CloudDungeon, PremiumLand2, PremiumLand3, Winnower,
            ChargeIsland, GetNewMeitrial, Sun, Level, UnlockBuild)

class GameActionHandler {
public:
    static inline Event<GameActionTypeID, DrawnObject*> OnAction;
    // The object may end soon after; keep no hold of it.
    static void RegisterAction(GameActionTypeID id, DrawnObject* target) { OnAction(id, target); }
};
