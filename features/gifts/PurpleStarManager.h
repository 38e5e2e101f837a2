// The chance that a purple star comes, which differs for groups of players.
#pragma once

#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"

class PurpleStarManager {
public:
    static constexpr float K_FLAT_CHANCE_LOW = 0.01f, K_FLAT_CHANCE_MID = 0.025f, K_FLAT_CHANCE_HIGH = 0.1f;
    static constexpr float K_CHANCE_OF_DRAGON_STAR = 0.05f;

    static bool CanCreatePurpleStar() {
        if (!Game::CanMakePurchase() || Game::InAnEventArea() || Game::InAChallengeArea()) return false;
        constexpr float chances[]{K_CHANCE_OF_DRAGON_STAR, K_FLAT_CHANCE_LOW, K_FLAT_CHANCE_MID, K_FLAT_CHANCE_HIGH};
        int group = KessaryAppConfig::PURPLE_STARS_AB_TEST;
        return Globals::Chance(chances[group >= 1 && group <= 3 ? group : 0]);
    }
};
