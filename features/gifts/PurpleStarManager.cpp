/*
 * Rolls for one purple star: none where nothing can be bought or in event and challenge areas,
 * else by the chance of the player's group, where a number outside 1 to 3 takes the first chance.
 */
#include "features/gifts/PurpleStarManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"

bool PurpleStarManager::CanCreatePurpleStar() {
    if (!Game::CanMakePurchase() || Game::InAnEventArea() || Game::InAChallengeArea()) return false;
    constexpr float chances[]{K_CHANCE_OF_DRAGON_STAR, K_FLAT_CHANCE_LOW, K_FLAT_CHANCE_MID, K_FLAT_CHANCE_HIGH};
    int group = KessaryAppConfig::PURPLE_STARS_AB_TEST;
    return Globals::Chance(chances[group >= 1 && group <= 3 ? group : 0]);
}
