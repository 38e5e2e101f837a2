// The chance that a purple star comes, which differs for groups of players.
#pragma once

class PurpleStarManager {
public:
    static constexpr float K_FLAT_CHANCE_LOW = 0.01f, K_FLAT_CHANCE_MID = 0.025f, K_FLAT_CHANCE_HIGH = 0.1f;
    static constexpr float K_CHANCE_OF_DRAGON_STAR = 0.05f;

    static bool CanCreatePurpleStar();
};
