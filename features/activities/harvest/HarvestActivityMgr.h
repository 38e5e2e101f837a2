// The harvest: a farmer stands on the home board and asks for corn and pumpkins, one wish after the other. For each he
// gives experience of the event, fields and seeds. Rows of "_Data_MainActivity_HarvesSeason" are his wishes.
#pragma once

#include <optional>

#include "features/orders/Exchange.h"

class HarvestActivityMgr {
public:
    struct Wish : Exchange {
        int exp = 0;
    };
    // What he wishes for now, counted on the board; none once he has everything.
    static std::optional<Wish> CurHarvestMissionData();
    static bool IsHarvestMissionComplete();
    static bool IsEnoughToExchange();
    // He takes what he asked for, and gives: all at once, so that no end of the game comes between. False, and nothing
    // happens, when something is missing or there is no room.
    static bool ExchangeHarvest();

    // The wishes of the event that runs; a test has its own.
    static void LoadMainActivityHarvestData(const std::string& table);

private:
    friend struct HarvestPlay;
    static inline int exchanges = 0;  // that were done
};
