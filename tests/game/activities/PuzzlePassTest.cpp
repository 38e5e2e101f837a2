// The pass of the puzzle, with the levels of the puzzle that the game brings.
#include "engine/io/Files.h"
#include "engine/resources/Resources.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABMgr.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "tests/game/core/GameTest.h"

// Tests which puzzle a late pass belongs to, using the game's own levels. Fetch copies the files
// of the puzzle's group to where a download would put them, opens the groups and loads the
// activities. The tests then put a pack into PayUtils::late, clear the puzzle and confirm the
// purchase, and look at whether the pass went to the current puzzle. The puzzle is the manager's
// own object, so each test clears it at the end.
class PuzzlePassTest : public GameTest {
protected:
    // Its group lies beside the game; a player of that level would download it.
    static bool Fetch() {
        ABMgr& groups = *ABMgr::Inst();
        if (!Until([&] { return !groups.GetABList().empty(); })) return false;
        for (const QGameResItem& item : groups.List())
            if (item.GroupName() == "C001")
                for (const QGameResItemPart& part : item.ConfigParts) {
                    // The folder has to exist before the file is copied into it.
                    Files::CreateFolder(part.SavePath.parent_path());
                    Files::Copy(
                        Resources::BuiltInFolder() / "groups/c001" / (part.SavePath.filename().string() + ".ab"),
                        part.SavePath);
                }
        // The order matters: groups are configured for the player's level and opened first, and
        // only then can the activities be loaded from them.
        groups.InitServerConfig({.homeLevel = 10, .now = TvDate::Now()});
        groups.OpenGroups();
        ABGameManager::PrepareGroups();
        MainlandActivityManager::Load();
        return MainlandActivityManager::GetInfo(name);
    }
    static constexpr const char* name = "MainActivity_1";
};

TEST_F(PuzzlePassTest, ALatePassIsForAnotherPuzzleWhenNoLevelWasReached) {
    ASSERT_TRUE(Fetch());
    LimitedIslandBuild& puzzle = MainlandActivityManager::buildMgr;
    for (bool isReached : {true, false}) {
        puzzle.OnClear();
        puzzle.name = name;
        puzzle.track.totalExp = isReached ? 100000 : 0;
        // The pack must be in the list while OnClear runs. The list is emptied before the
        // confirmation, so what decides is what clearing kept: with levels reached the pass is for
        // the old puzzle, with none it goes to the new one.
        PayUtils::late.insert(puzzle.Pack());
        puzzle.OnClear();
        PayUtils::late.clear();
        puzzle.name = name;
        puzzle.OnBuyBattlePass();
        EXPECT_EQ(puzzle.track.isBought, !isReached);
    }
    puzzle.OnClear();
}

TEST_F(PuzzlePassTest, ALatePassWaitsUntilItsPuzzleIsHere) {
    LimitedIslandBuild& puzzle = MainlandActivityManager::buildMgr;
    puzzle.name = name;
    puzzle.track.totalExp = 100000;
    PayUtils::late.insert(puzzle.Pack());
    puzzle.OnClear();
    PayUtils::late.clear();
    // No puzzle is current here and its levels aren't loaded, so this confirmation has to wait.
    // Entering the level after Fetch settles it, and the next confirmation is free for the current
    // puzzle.
    puzzle.OnBuyBattlePass();
    ASSERT_TRUE(UntilInLevel() && Fetch());
    Moments::LevelEntered(*Game::CurrentLevel());
    puzzle.name = name;
    puzzle.OnBuyBattlePass();
    EXPECT_TRUE(puzzle.track.isBought) << "the last one was paid for by then";
    puzzle.OnClear();
}

TEST_F(PuzzlePassTest, WhatWasBoughtWhileTheClockWasAheadIsForThePuzzleOfToday) {
    ASSERT_TRUE(UntilInLevel() && Fetch());
    LimitedIslandBuild& puzzle = MainlandActivityManager::buildMgr;
    puzzle.OnClear();
    const Date now = TvDate::Now();
    MainlandActivityManager::Offers offers;
    // The offer runs from day 20 to day 34, so with the clock at day 21 it is under way.
    offers.push_back({name, now.AddDays(20), now.AddDays(34)});
    Date::SetNow(now.AddDays(21));
    MainlandActivityManager::CheckRefresh(offers);
    // One point makes the later reset visible: the puzzle of today starts at 0 experience but
    // keeps the pass.
    puzzle.track.AddExp(1);
    puzzle.OnBuyBattlePass();
    Date::SetNow(now);
    offers.front() = {name, now.AddDays(-1), now.AddDays(13)};
    MainlandActivityManager::CheckRefresh(offers);
    EXPECT_EQ(puzzle.track.totalExp, 0);
    EXPECT_TRUE(puzzle.track.isBought);
    puzzle.OnClear();
}
