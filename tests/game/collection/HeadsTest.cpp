// Heads and frames: won once, marked until looked at, and still worn after a restart.
#include "features/collection/HeadDecoratePanel.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinManager.h"
#include "game/economy/Currencies.h"
#include "game/save/records/Shares.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Checks the static head and frame collections of HeadUtils through what they return and hold:
// winning adds an entry and marks it red, choosing clears the mark, and a saved record restores
// both. Heads and frames outlive a single case, so the fixture empties their lists before each one
// and puts the choice back to 0 afterwards. Nothing of one case leaks into the next.
class HeadsTest : public IslandTest {
protected:
    HeadsTest() {
        HeadUtils::heads.owned = HeadUtils::heads.red = HeadUtils::frames.owned = HeadUtils::frames.red = {};
    }
    ~HeadsTest() override { HeadUtils::heads.selected = HeadUtils::frames.selected = 0; }
};

TEST_F(HeadsTest, WhatWasWonOnceIsMarkedUntilChosen) {
    EXPECT_TRUE(HeadUtils::TryAddHeadIcon(102, true));
    EXPECT_FALSE(HeadUtils::TryAddHeadIcon(102, true));
    // The second, refused win adds no second mark: the list holds 102 exactly once.
    EXPECT_EQ(HeadUtils::heads.red, std::vector{102});
    EXPECT_TRUE(HeadUtils::HaveRed());
    HeadUtils::heads.Select(102);
    EXPECT_FALSE(HeadUtils::HaveRed());

    // A frame that the player has becomes gems.
    int gems = Currencies::GetCurrencyAmount(CurrencyID::Premium);
    EXPECT_TRUE(HeadUtils::TryAddHeadFrame(3, false));
    EXPECT_FALSE(HeadUtils::TryAddHeadFrame(3, false));
    // The second win of frame 3 pays 150 gems instead. The balance is compared only after sixty
    // frames, so a payment that takes some frames still counts.
    Frames(60);
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), gems + 150);
}

TEST_F(HeadsTest, ThatOfALookIsWornAtOnceOrOnlyMarked) {
    // Look 42 is put on at once, so head 107 is selected and unmarked. Look 43 is only given: head
    // 108 gets the mark, and 107 stays selected in both rounds.
    for (const auto& [look, head, isWorn] : {std::tuple(42, 107, true), {43, 108, false}}) {
        SkinManager::Instance()->GiveSkin(look, isWorn);
        EXPECT_EQ(HeadUtils::heads.selected, 107);
        EXPECT_EQ(HeadUtils::heads.IsRed(head), !isWorn);
    }
}

TEST_F(HeadsTest, UnknownOnesShowTheFirst) {
    EXPECT_EQ(HeadUtils::PictureOfHead(2), "roles|hr_3/Avatar");
    EXPECT_EQ(HeadUtils::PictureOfFrame(0), HeadUtils::PictureOfFrame(999));
    EXPECT_EQ(HeadUtils::PictureOfFrame(-1), HeadUtils::PictureOfFrame(0));
    // Numbers above and below the known range fall back to picture 0 rather than failing.
    for (int unknown : {999, 99, -1}) EXPECT_EQ(HeadUtils::PictureOfHead(unknown), HeadUtils::PictureOfHead(0));
}

TEST_F(HeadsTest, TheyAreSavedWithTheJourneys) {
    HeadUtils::TryAddHeadIcon(101, true);
    HeadUtils::TryAddHeadFrame(2, false);
    HeadUtils::frames.Select(2);
    HeadUtils::SetLandSkinReceivedMark("Level_Activity_7");
    SaveData_ActivityLevel saved;
    TravelShares::Save(saved);
    // The lists and the chosen frame are wiped between saving and loading, so 101 and 2 can come
    // only from the saved record.
    HeadUtils::heads.owned = HeadUtils::heads.red = HeadUtils::frames.owned = {};
    HeadUtils::frames.selected = 0;
    TravelShares::Load(&saved);
    EXPECT_EQ(HeadUtils::heads.owned, std::vector{101});
    EXPECT_TRUE(HeadUtils::heads.IsRed(101));
    EXPECT_EQ(HeadUtils::frames.selected, 2);
    EXPECT_TRUE(HeadUtils::IsLandSkinReceived("Level_Activity_7"));
    EXPECT_FALSE(HeadUtils::IsLandSkinReceived("Level_Activity_8"));
}
