// The home island, and a player who knows no pass and no race yet.
#pragma once

#include "features/shops/purchases/PayUtils.h"
#include "game/save/records/Shares.h"
#include "tests/game/objects/IslandTest.h"

class RecurringTest : public IslandTest {
protected:
    RecurringTest() { Forget(); }
    ~RecurringTest() override { Forget(); }
    static void Forget() {
        SaveData_ActivityLevel none;
        TravelShares::Load(&none);
        PayUtils::late.clear();
    }
    // As after a restart.
    static void Reload() {
        SaveData_ActivityLevel saved;
        TravelShares::Save(saved);
        TravelShares::Load(&saved);
    }
    static inline const Date thursday{2024, 1, 4, 8, 0, 0}, monday = thursday.AddDays(4);
};
