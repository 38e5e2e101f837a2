/*
 * Listens to merges and starts a cinematic at the merge place for a dragon made while the player
 * owns none.
 */
#include "game/creatures/OwnedMonsterManager.h"

#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/progression/TvCinematicController.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

// The player's first dragon comes out of an egg.
static const bool celebrates =
    Moments::Merged.Join(MergeTurn::FirstDragon, "first dragon", [](const Merge& merge, DrawnObject& made) {
        // The count must still be 0, so this turn has to come before the new dragon is counted. It
        // is asked last, and not for merges that make no dragon.
        bool isFirst = KessaryAppConfig::TOBBEL_ENABLED() && made.IsAMonster() &&
                       OwnedMonsterManager::GetOwnedMonstersCount() == 0;
        if (!isFirst || !InLevel_UIEventHandler::Instance() || !Game::InAHomeArea()) return;
        TvCinematicController::TryStartCinematic(
            Vec3(merge.place), [] { TvCinematicController::StartCustomAnimation("first_dragon_merge"); }, true, 1, 2);
    });
