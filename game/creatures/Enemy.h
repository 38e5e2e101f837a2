// What attacks the dragons of levels. Until they are built there are none.
#pragma once

#include "game/creatures/Being.h"

class Enemy : public Being {
public:
    Enemy* AsEnemy() override { return this; }

    static inline std::vector<Enemy*> Enemies;

    static Enemy* GetEnemyWithLeastLife() {
        UNBUILT("enemies");
        return nullptr;
    }
};
