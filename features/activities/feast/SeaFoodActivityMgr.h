// The sea-food feast: a cook on the home board asks for what is dug for and merged, and pays with more to merge and
// with baskets. The first basket that is dug brings a diver, who pays with chests and parcels. Each dish that is found,
// the event's first chain, is a level of it. Rows of "_Data_MainActivity_SeaFood" are what both ask for, one after the
// other; the last ten come again and again.
#pragma once

#include <optional>

#include "features/orders/Exchange.h"

class SeaFoodActivityMgr {
public:
    enum Role { Cook = 1, Diver };
    static constexpr Role roles[]{Cook, Diver};

    // What somebody asks for now, counted on the board. None while the event doesn't run, or who isn't there.
    static std::optional<Exchange> GetSeaFoodRoleChargeData(Role role);
    static bool IsMainActivitySeaFoodRole2Open();
    static bool HasCurMaterial(const std::string& kind);  // one of them asks for it
    // Takes and gives. False, and nothing happens, when something is missing or there is no room.
    static bool ClickExchangeSeaFoodRole(Role role);

    // The dishes in their order.
    struct Step {
        const class MatchObjectDefinition* kind;
        bool isFound;
        bool isCurrent;  // found, but not the next one
        bool isLocked;   // not even the one before was found
    };
    static std::vector<Step> GetSeaFoodProgressData();

    // The orders of the event that runs; a test has its own.
    static void LoadMainActivitySeaFoodData(const std::string& table);

private:
    friend struct SeaFoodPlay;
    friend class SeaFoodRole;
    static const Exchange* CurOrder(Role role);
    static int NextOrder(Role role, int done);  // after so many
};
