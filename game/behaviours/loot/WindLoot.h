// Loot that the wind carries over a level.
#pragma once

#include "engine/host/Log.h"

class ExcelRow;

class WindLoot {
public:
    explicit WindLoot(const ExcelRow& row) { UNBUILT("floating loot"); }
    void InitForNewLevel() {}
    void Update() {}
};
