// Which land a level belongs to.
#include <gtest/gtest.h>

#include "features/travel/RaceManager.h"
#include "game/lands/TravelManager.h"

using enum LandType;

TEST(LandsTest, ALevelIsOfTheFirstLandThatHasIt) {
    TravelManager travel;
    travel.On(ActivityLand_Chain_last).level = "Level_Old";
    travel.On(CurrentActivityLand).level = travel.On(ActivityLand_Magic).level = "Level_New";
    const std::pair<const char*, LandType> cases[]{{"Level_Home", MainLand},
                                                   {"Level_Townland", OceanLand},
                                                   {"Level_HaskIsland", HaskLand},
                                                   {"Level_Old", ActivityLand_Chain_last},
                                                   {"Level_New", CurrentActivityLand},
                                                   {"Level_Other", None},
                                                   {"", None}};
    for (const auto& [level, land] : cases) EXPECT_EQ(travel.LandOf(level), land) << level;
}
