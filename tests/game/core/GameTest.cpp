// From the loading scene into the home island, with saves that can't be read and levels that can't be built.
#include "tests/game/core/GameTest.h"

#include "engine/bridge/Java.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/save/storage/SaveLoad.h"

// Runs the whole game frame by frame and breaks its saves at chosen moments, mostly by changing
// the database beneath it. Most cases wait for a state or a dialog, repair or worsen the storage,
// press a button and compare the stored rows. The common rule is that data which can't be read or
// written is never silently replaced: the game stops, asks, or keeps a damaged copy. Saves that
// must be there at loading are written after Start and before the level is reached.
TEST_F(GameTest, EntersTheHomeIslandWithoutAMistakeInItsTables) {
    // Must come before the tables are loaded, or mistakes in them wouldn't count as errors at the
    // end.
    HearMistakes();
    ASSERT_TRUE(UntilInLevel());
    EXPECT_EQ(Game::CurrentLevel()->ID, "Level_Home");
    EXPECT_TRUE(Game::IsLoaded() && Game::InAHomeArea() && !Game::IsChangingScenes);
    EXPECT_EQ(Globals::CurrencyBaseStorageAmounts[CurrencyID::Booster_Bomb], 99);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

// The player's progress is in there. Nothing new begins over it.
TEST_F(GameTest, StopsAtSavesThatCantBeReadAndGoesOnOnceTheyCan) {
    Files::Write(DatabaseFile(), "this is no database, but it was one, and somebody may know how to mend it");
    ASSERT_TRUE(UntilToldOf("Dialogs/Save_Unreadable"));
    Press("Okay");
    // Okay tries again. The file is still unreadable, so the same question returns, and its 73
    // bytes show that nothing was written over it.
    ASSERT_TRUE(UntilToldOf("Dialogs/Save_Unreadable"));
    EXPECT_EQ(Files::Size(DatabaseFile()), 73);
    EXPECT_FALSE(Game::IsLoaded());
    std::filesystem::remove(DatabaseFile());
    Press("Okay");
    EXPECT_TRUE(UntilInLevel());
}

// There is no copy either. He is asked, and what is damaged stays.
TEST_F(GameTest, WhoHasNoCopyMayGoOnWithoutWhatIsDamaged) {
    // Stands in for the archive service and answers with an empty list, so there is no copy to
    // restore from.
    JavaMethods service("com.vantic.sdks.ferrowick.archive.ArchiveAPI",
                        {{"getAllArchives", [](std::string object, std::string method) {
                              Java::SendMessage(object, method, R"({"status": 1, "data": {"archive": {}}})");
                          }}});
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(5)},
             {"Level_Home", Dictionary(3)},
             {"_ownedMonsters", TvSyncObject(R"({"0":{}})")}});
    // Three records of different kinds become unreadable, while the database itself can still be
    // opened.
    Change("UPDATE storage SET data = 'x' WHERE file IN ('_playerData', 'Level_Home', '_ownedMonsters')");
    ASSERT_TRUE(Until([] { return InitPop::IsOpen(); }));
    EXPECT_FALSE(Game::IsLoaded());
    Press("Cancel");
    ASSERT_TRUE(UntilInLevel());
    // Saving writes new records under the old names, which is when the damaged ones could be lost.
    // All three must still be there with their "x", under names that contain " damaged ".
    TvSaveLoad::SaveCamp(*Game::CurrentLevel());
    int kept = 0;
    for (const auto& [file, data] : Rows()) kept += file.find(" damaged ") != file.npos && data == "x";
    EXPECT_EQ(kept, 3);
}

TEST_F(GameTest, ALevelThatCantBeBuiltKeepsItsSave) {
    ASSERT_TRUE(UntilInLevel());
    SaveAll({{"Level_Lost", Dictionary(7)}});
    Game::Instance()->LoadLevel("Level_Lost");
    EXPECT_TRUE(Game::IsChangingScenes);
    ASSERT_TRUE(UntilToldOf("Dialogs/Level_Unreadable"));
    // The failed change leads back to the island he came from, and the save of the lost level
    // still holds its 7.
    EXPECT_EQ(Game::CurrentLevel()->ID, "Level_Home");
    EXPECT_EQ(Manager().GetGameState("Level_Lost").GetInt(8), 7);
}

TEST_F(GameTest, WhatStopsTheStartIsToldAndCanBeTriedAgain) {
    ASSERT_TRUE(Start());
    // The player's data can be read, but the level has words where a number belongs. One bad
    // record is enough to stop the start.
    SaveAll({{"_playerData", TvSyncObject(R"({"8":5})")}, {"Level_Home", TvSyncObject(R"({"2":{},"13":"words"})")}});
    ASSERT_TRUE(UntilToldOf("Dialogs/Save_Unreadable"));
    // The bad record stays while the question is open. Only once it is removed by hand does trying
    // again succeed.
    EXPECT_TRUE(Rows().contains("Level_Home"));
    Change("DELETE FROM storage WHERE file = 'Level_Home'");
    Press("Okay");
    EXPECT_TRUE(UntilInLevel());
}

TEST_F(GameTest, AFullDiskIsToldOfAndTheGameGoesOnOnceThereIsRoom) {
    ASSERT_TRUE(UntilInLevel());
    // The trigger lets every insert into the storage fail, which acts like a full disk until it is
    // dropped.
    Change("CREATE TRIGGER full BEFORE INSERT ON storage BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 4321, true);
    TvSaveLoad::AutoSaveLevel();
    ASSERT_TRUE(UntilToldOf("Dialogs/Quit_Unsaved"));
    // The reference turns empty once its object is destroyed, so the wait below can tell the old
    // dialog from the one that follows it.
    const Ref<SceneObject> question = Scene::Find("UIRoot/InitPop");
    Game::Instance()->LoadLevel("Level_Home");  // he was on his way when it came
    ASSERT_TRUE(Until([&] { return !question; }));
    ASSERT_TRUE(UntilToldOf("Dialogs/Quit_Unsaved"));
    // Taken while writing still fails, so a difference later proves that pressing Okay saved the
    // waiting change.
    const std::string before = Rows()["_playerData"];
    Change("DROP TRIGGER full");
    Press("Okay");
    EXPECT_TRUE(Until([&] { return Rows()["_playerData"] != before; }));
    EXPECT_EQ(Game::GameState, Enums::GameStateID::InLevel);
}

TEST_F(GameTest, AHomeThatLostItsThingsGetsNewOnesAndIsKept) {
    ASSERT_TRUE(Start());
    // The level has a 0 where its things belong, but its progress of 3 can be read. The things are
    // made anew and the progress stays.
    SaveAll({{"_playerData", TvSyncObject(R"({"8":5})")}, {"Level_Home", TvSyncObject(R"({"0":0,"13":3})")}});
    std::string stored = Rows()["Level_Home"];
    ASSERT_TRUE(UntilInLevel());
    EXPECT_GT(DrawnObject::GetAllDrawnObjects().size(), 10u);
    EXPECT_EQ(Game::CurrentLevel()->curLevel, 3);
    Game::Instance()->SaveScene();
    int kept = 0;
    for (auto& [file, data] : Rows()) kept += file.starts_with("Level_Home damaged") && data == stored;
    // The old text is kept unchanged under another name, and exactly once, even though the scene
    // was saved again.
    EXPECT_EQ(kept, 1);
}

TEST_F(GameTest, MayBeMinimisedAtAnyMomentOfAChange) {
    ASSERT_TRUE(UntilInLevel());
    size_t things = DrawnObject::GetAllDrawnObjects().size();
    Game::Instance()->LoadLevel("Level_Home");
    // The condition is tested before each frame, so the game is paused and resumed once at every
    // step of the change, also while the scene is only half built.
    ASSERT_TRUE(Until([] {
        Frame::Pause(true);
        Frame::Pause(false);
        return Game::GameState == Enums::GameStateID::InLevel;
    }));
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), things);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

// Coins beside an island that doesn't know of them yet would come twice.
TEST_F(GameTest, AfterAFailureOnlyWhatWaitsIsWritten) {
    ASSERT_TRUE(UntilInLevel());
    Game::Instance()->SaveScene();
    std::string player = Rows()["_playerData"];
    Manager().ThrowInternalError("SAVE_FAILED", "the disk is full");
    ASSERT_TRUE(UntilToldOf("Dialogs/Save_Failed"));
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 4321, true);
    Game::Instance()->Quit();
    // Quitting normally saves, but after the failure the new amount of 4321 must not reach the
    // storage, as the island beside it would not match.
    EXPECT_EQ(Rows()["_playerData"], player);
}

TEST_F(GameTest, TellsBeforeTheLastStepsAreLost) {
    ASSERT_TRUE(UntilInLevel());
    Change("CREATE TRIGGER full BEFORE INSERT ON storage BEGIN SELECT RAISE(FAIL, 'the disk is full'); END");
    // Asking whether it may quit tries to save first. The refusal opens the dialog, and once
    // writing works the same question is answered with yes.
    EXPECT_FALSE(Frame::mayQuit());
    EXPECT_TRUE(UntilToldOf("Dialogs/Quit_Unsaved"));
    Change("DROP TRIGGER full");
    EXPECT_TRUE(Frame::mayQuit());
}

TEST_F(GameTest, BeginsAnewWhenAllSavesAreDeleted) {
    ASSERT_TRUE(UntilInLevel());
    int atFirst = Currencies::Emblems();
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, atFirst + 40, true);
    SaveLoad::DELETE_ALL_SAVES_CONFIRMED();
    // The amount is back at its first value at once, before a single frame has run. Only the world
    // needs time to return.
    EXPECT_EQ(Currencies::Emblems(), atFirst);
    EXPECT_TRUE(Until([] { return Game::InWorld(); }));
    EXPECT_EQ(Log::ErrorCount(), 0);
}

// A dialog ends the game, and then the program tells that it ends.
TEST_F(GameTest, ClosesItsSavesOnce) {
    ASSERT_TRUE(UntilInLevel());
    Game::Instance()->Quit();
    Scene::TellQuitting();
    int closed = 0;
    // Equal lines are gathered in the log with a count, so the counts are added up. Quitting and
    // the later notice both end the game, but only one closes the database.
    for (const Log::Line& line : Log::Lines()) closed += line.text == "Sqlite db Close" ? line.count : 0;
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Log::ErrorCount(), 0);
}

TEST_F(GameTest, NamesAllMissingVariables) {
    Resources::AddText("game_data/_Data_Globals",
                       "Num Columns: 2\r\nVariable\r\nValue\r\nROW:1\r\nd:Base Coin Storage\r\nd:7\r\n");
    int before = Globals::CurrencyBaseStorageAmounts[CurrencyID::Emblems];
    try {
        Globals::Init();
        // Reached only if Init accepted the table, which holds a single variable. The error must
        // name the missing ones together, not just the first.
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_NE(std::string(error.what()).find("Base Stone Storage, Base Premium Storage"), std::string::npos);
    }
    // A failed Init leaves the amounts from before in place.
    EXPECT_EQ(Globals::CurrencyBaseStorageAmounts[CurrencyID::Emblems], before);
}

TEST(AndroidBackPathItem, LeadsBackWithoutDetours) {
    AndroidBackPathItem::AddLevel("A");
    AndroidBackPathItem::AddLevel("A");
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::AddLevel("B");
    AndroidBackPathItem::AddLevel("A");
    AndroidBackPathItem::AddWorldMap();
    AndroidBackPathItem::LevelJustWonOrLost("A");
    // Six visits and a finished level leave just two entries, because repeats and the way over B
    // don't pile up.
    EXPECT_EQ(AndroidBackPathItem::GetAsString(), "[0] - LoadWorldMap    [1] - LoadLevel    ");
    // The path is static, so it is put back for the cases that follow.
    AndroidBackPathItem::ResetAndInitStack();
}
