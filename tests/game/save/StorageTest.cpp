// What is stored, read back, damaged, killed.
#include <poll.h>
#include <sys/wait.h>

#include <fstream>

#include "tests/game/save/Saving.h"

namespace {

class StorageTest : public Saving {};

// Returns what a shell command prints. The letter is an int so that EOF differs from the byte
// 0xFF.
std::string Output(const std::string& command) {
    std::string output;
    FILE* pipe = popen(command.c_str(), "r");
    for (int letter; (letter = fgetc(pipe)) != EOF;) output += char(letter);
    pclose(pipe);
    return output;
}

TEST_F(StorageTest, ANewPlayerSeesTheWorldMapAndIsKnownFromTheFirstSaveOn) {
    ASSERT_TRUE(Start());
    EXPECT_TRUE(TvSaveLoad::IsMigrated());
    EXPECT_EQ(Manager().GetFilenames(), std::vector<std::string>{"_WorldMap"});
    EXPECT_EQ(Manager().GetGameState("_WorldMap").GetSyncObject(0).GetSyncObject(0).GetFloat("y"), 21.41f);

    SaveAll({{"_playerData", Dictionary(1)},
             {"Level_Home", Dictionary(2)},
             {"DragonBook", Dictionary(3)},
             {"_BringHome", Dictionary(4)},
             {"Level_Far", Dictionary(5)}});
    // Start replaces the manager, so the values below come from the database and not from memory.
    ASSERT_TRUE(Start());
    for (auto [file, value] : {std::pair{"_playerData", 1}, {"Level_Home", 2}, {"DragonBook", 3}, {"Level_Far", 5}})
        EXPECT_EQ(Manager().GetGameState(file).GetInt(8), value) << file;
    EXPECT_FALSE(TvSaveLoad::HasGameData("_BringHome"));  // the player record holds what is owed
}

// Reads the rows with sqlite3, base64, openssl and gunzip, so an error that the game makes alike
// in writing and reading would still show. Settings are merely base64. A level is zipped, turned
// into base64, encrypted, and turned into base64 again.
TEST_F(StorageTest, CommonToolsOpenTheDatabase) {
    ASSERT_TRUE(Start());
    SaveAll({{"_Settings", Dictionary(7)}, {"Level_Home", Dictionary(8)}});
    std::string shell = fmt::format("sqlite3 '{}' ", DatabaseFile().string());
    EXPECT_EQ(Output(shell + "'SELECT file FROM storage ORDER BY file'"), "Level_Home\n_Settings\n_WorldMap\n");
    EXPECT_EQ(Output(shell + "\"SELECT data FROM storage WHERE file = '_Settings'\" | base64 -d"), R"({"8":7})");

    // openssl takes the key and the vector as hex digits: "1234" becomes 31323334.
    auto hex = [](std::string_view text) {
        std::string digits;
        for (char letter : text) digits += fmt::format("{:02x}", letter);
        return digits;
    };
    Files::Path text = folder / "text";
    // With -nopad, openssl leaves the filling of the last block in its output. It goes to a file
    // because the command below reads it twice, once for the last byte and once for the rest.
    Output(shell +
           "\"SELECT data FROM storage WHERE file = 'Level_Home'\" | base64 -d | openssl enc -d -aes-256-cbc -nopad" +
           fmt::format(" -K {} -iv {} > '{}'", hex(TvSyncManager::GenerateKey("1234")), hex("TRBKNmopaHsedfiw"),
                       text.string()));
    // The last byte tells how many fill the last block.
    EXPECT_EQ(Output(fmt::format("head -c -$(tail -c1 '{0}' | od -An -tu1 | tr -d ' ') '{0}' | base64 -d | gunzip",
                                 text.string())),
              R"({"8":8})");
}

// AES-256 needs a key of 32 bytes. "before", "1234" and "behind" make 16 letters, so 16 fillers go
// in front. With an id of 26 letters the three make 38, and the first six, here the whole word
// before, fall away.
TEST_F(StorageTest, TheKeyHasAlwaysThirtyTwoLetters) {
    EXPECT_EQ(TvSyncManager::GenerateKey("1234"), "xxxxxxxxxxxxxxxxbefore1234behind");
    EXPECT_EQ(TvSyncManager::GenerateKey("01234567890123456789abcdef"), "01234567890123456789abcdefbehind");
}

TEST_F(StorageTest, TheSameTextLooksDifferentEachTimeAndOpensForItsAccountOnly) {
    ASSERT_TRUE(Start());
    std::string first = TvSaveLoad::EncodeDataBase("text"), second = TvSaveLoad::EncodeDataBase("text");
    EXPECT_NE(first, second);
    EXPECT_EQ(TvSaveLoad::DecodeDataBase(first), "text");
    EXPECT_TRUE(TvSaveLoad::IsZipData("Level_Home"));
    EXPECT_FALSE(TvSaveLoad::IsZipData("Level_Home_stats"));
    // The key contains the account's id, so under another id the text no longer opens, and the
    // answer is nullopt instead of garbage.
    CloudAccount::Instance()->user.Uid = "another";
    ASSERT_TRUE(Start());
    EXPECT_EQ(TvSaveLoad::DecodeDataBase(first), std::nullopt);
}

// ---- whatever happens, nothing is lost ----

TEST_F(StorageTest, ADatabaseThatIsNoneIsToldAndLeftAlone) {
    std::filesystem::create_directories(folder);
    std::ofstream(DatabaseFile()) << std::string(10000, 'x');
    try {
        Start();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_TRUE(std::string(error.what()).starts_with("DB_OPEN_FAILED")) << error.what();
        EXPECT_NE(std::string(error.what()).find("ks_db.db"), std::string::npos);
    }
    // A start that throws leaves no half-made instance behind.
    EXPECT_FALSE(TvSyncManager::Instance());
    EXPECT_TRUE(TvSaveLoad::HasDbFile());
    // The same size as before: the file was neither emptied nor replaced by a new database.
    EXPECT_EQ(std::filesystem::file_size(DatabaseFile()), 10000u);
}

TEST_F(StorageTest, ADamagedTableIsNoNewPlayer) {
    ASSERT_TRUE(Start());
    TvSyncObject large;
    for (int i = 0; i < 2000; ++i) large.SetValue(i, i * 7919);
    SaveAll({{"_playerData", Dictionary(1)}, {"_Settings", large}});
    // The database is closed first, so that nothing still to be written covers the damage done
    // below.
    Manager().TryCloseImmediately();
    TvSyncManager::DestroyInstance();
    std::fstream file(DatabaseFile(), std::ios::in | std::ios::out | std::ios::binary);
    // SQLite's pages have 4096 bytes by default, so this skips the first one with the header and
    // the schema. The database still opens, and the failure comes when the table is read.
    file.seekp(4096);
    file << std::string(4096, '\xFF');  // the table's first page
    file.close();

    EXPECT_FALSE(Start());
    EXPECT_EQ(Manager().ErrorCode(), "DB_READ_FAILED");
    // Whoever goes on all the same doesn't write over it.
    std::optional<std::string> before = Files::Read(DatabaseFile());
    // Begins as true, so only a callback that reports failure can make it false.
    bool written = true;
    Manager().ApplyActionToGameState(
        TvSyncAction(SyncType::Synchronous, SyncAction_ReplaceFile("_playerData", Dictionary(2))),
        [&](bool well) { written = well; });
    EXPECT_FALSE(written);
    TvSyncManager::DestroyInstance();
    // Compared once the manager is gone, so a write made while closing would show as well.
    EXPECT_EQ(Files::Read(DatabaseFile()), before);
}

TEST_F(StorageTest, ADamagedFileIsKeptUnderAnotherName) {
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(1)}, {"Level_Activity_1", Dictionary(2)}, {"Tutorial", Dictionary(3)}});
    std::string island = Rows()["Level_Activity_1"];
    island[island.size() / 2] ^= 1;
    Change("UPDATE storage SET data = @data WHERE file = 'Level_Activity_1'", {{"data", island}});
    // An empty text counts as damaged, not as a file that was never saved.
    Change("UPDATE storage SET data = '' WHERE file = 'Tutorial'");

    ASSERT_TRUE(Start());  // the game can do without them
    EXPECT_TRUE(TvSaveLoad::IsDamaged("Level_Activity_1"));
    EXPECT_TRUE(TvSaveLoad::IsDamaged("Tutorial"));
    EXPECT_FALSE(TvSaveLoad::HasGameData("Level_Activity_1"));
    SaveAll({{"Level_Activity_1", Dictionary(4)}});
    EXPECT_FALSE(TvSaveLoad::IsDamaged("Level_Activity_1"));
    // This save goes over a sound row. The damaged text must still be there once, under its other
    // name.
    SaveAll({{"Level_Activity_1", Dictionary(5)}});
    int kept = 0;
    for (auto& [file, data] : Rows()) kept += file.starts_with("Level_Activity_1 damaged") && data == island;
    EXPECT_EQ(kept, 1);
    ASSERT_TRUE(Start());
    EXPECT_EQ(Manager().GetGameState("Level_Activity_1").GetInt(8), 5);
}

TEST_F(StorageTest, WithoutTheFilesThatHoldTheProgressTheGameDoesntGoOn) {
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(1)}, {"Level_Home", Dictionary(2)}});
    auto rows = Rows();
    // Valid base64, but it gives only three bytes, less than one AES block of 16.
    Change("UPDATE storage SET data = 'AAAA' WHERE file = 'Level_Home'");
    EXPECT_FALSE(Start());
    EXPECT_EQ(Manager().ErrorCode(), "LOAD_FAILED");
    EXPECT_NE(Manager().ErrorMessage().find("Level_Home"), std::string::npos);
    // Once it is whole again, so is the game.
    Change("UPDATE storage SET data = @data WHERE file = 'Level_Home'", {{"data", rows["Level_Home"]}});
    // Load and not Start: the same manager has to recover from its failed attempt.
    EXPECT_TRUE(Load());
    SaveAll({{"Level_Home", Dictionary(3)}});
}

TEST_F(StorageTest, WhatCantBeEncodedLeavesTheOldFile) {
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(2)}});
    TvSyncObject endless;
    // Wraps the object in another one a thousand times, from the inside out, which nests it deeper
    // than can be encoded.
    for (int i = 0; i < 1000; ++i) {
        TvSyncObject around;
        around.SetValue(0, std::move(endless));
        endless = std::move(around);
    }
    auto before = Rows();
    bool written = true;
    // The player's file could be written by itself, but it shares an action with one that can't,
    // so its 9 must not be stored either.
    TvSyncAction action(SyncType::Synchronous, SyncAction_ReplaceFile("_playerData", Dictionary(9)));
    action.Add(SyncAction_ReplaceFile("Tutorial", std::move(endless)));
    Manager().ApplyActionToGameState(std::move(action), [&](bool well) { written = well; });
    EXPECT_FALSE(written);
    EXPECT_TRUE(Manager().ErrorCode().starts_with("SAVE_FAILED"));
    EXPECT_EQ(Rows(), before);
}

// Each round forks a child that saves without pause, kills it, and opens the same database in the
// parent. The generation is the newest save known to be written: what is found must be at least as
// new, and all four files must come from the same save.
TEST_F(StorageTest, AKillAtAnyMomentLeavesTheLastSaveWhole) {
    ASSERT_TRUE(Start());
    // A forked child gets only the calling thread, and an open SQLite connection must not be
    // carried across a fork, so the manager and the workers end here first.
    TvSyncManager::DestroyInstance();
    Worker::EndAll();
    const std::vector<std::string> files{"_playerData", "Tutorial", "Level_Home", "Level_Home_stats"};
    int generation = 0;
    // A busy machine takes more rounds.
    for (int round = 0; round < 25 || (generation <= 10 && round < 250); ++round) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        pid_t child = fork();
        if (child == 0) {
            // Saves as fast as it can, half of them in the background, and tells of each that is written.
            TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
            Manager().LoadGameState([](bool) {});
            // The child never leaves this loop, so it doesn't run on into the rest of the test.
            // The numbers go on from the last round, so a newer save can be told by its greater
            // number.
            for (int next = generation + 1; true; ++next) {
                TvSyncAction action(SyncType::Asynchronous);
                for (const std::string& file : files) {
                    TvSyncObject data = Dictionary(next);
                    // Five hundred more numbers make the write longer, so a kill is likelier to
                    // fall within it. As they are multiples of next, they also show which save
                    // they came from.
                    for (int i = 1000; i < 1500; ++i) data.SetValue(i, next * i);
                    action.Add(SyncAction_ReplaceFile(file, std::move(data)));
                }
                Manager().ApplyActionToGameState(std::move(action));
                // Odd saves get a single frame and are never told of. Even ones are flushed and
                // told of only once they are written.
                if (next % 2)
                    Frames(0.1);
                else
                    Manager().Flush([&](bool written) { written = written && write(told[1], &next, sizeof next); });
            }
        }
        pollfd first{told[0], POLLIN, 0};
        if (round % 5) poll(&first, 1, 10'000);  // else before anything is written, as a rule
        // The kill comes 3 ms later each round, at 30 ms in round 10, so it strikes at different
        // stages of a save.
        usleep(round * 3000);
        kill(child, SIGKILL);
        // The child has to be gone before the parent opens its database.
        waitpid(child, nullptr, 0);
        // While the parent holds a writing end itself, read would wait for ever on the drained
        // pipe instead of reporting its end.
        close(told[1]);
        for (int next; read(told[0], &next, sizeof next) == sizeof next;) generation = next;
        close(told[0]);

        ASSERT_TRUE(Start());
        if (!generation) continue;
        int stored = Manager().GetGameState(files[0]).GetInt(8);
        // It may be newer than what was told: odd saves aren't reported, and a kill can fall
        // between the writing and the telling.
        EXPECT_GE(stored, generation);
        for (const std::string& file : files)
            EXPECT_EQ(Manager().GetGameState(file).GetInt(1499), stored * 1499) << file;
        generation = stored;
        TvSyncManager::DestroyInstance();
        Worker::EndAll();
    }
    // Without enough written saves the checks above would have proved little.
    EXPECT_GT(generation, 10);
}

TEST_F(StorageTest, ClearedFilesAndAllDataGo) {
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(1)}, {"Level_Activity_1", Dictionary(2)}});
    TvSaveLoad::ClearGameData("Level_Activity_1");
    EXPECT_FALSE(TvSaveLoad::HasGameData("Level_Activity_1"));
    EXPECT_FALSE(Rows().contains("Level_Activity_1"));
    for (int value : {3, 4}) {  // one is being written, and one waits
        Manager().ApplyActionToGameState(SyncType::Asynchronous,
                                         SyncAction_ReplaceFile("_playerData", Dictionary(value)));
        if (value == 3) Frames(0.05);
    }
    // Both saves are still under way, and neither may bring its row back after the clearing. The
    // frames that follow give them time to try.
    Manager().ClearAllData();
    Frames(0.5);
    EXPECT_TRUE(Rows().empty());
    // An emptied database loads like a new player's and isn't an error.
    EXPECT_TRUE(Load());
}

}  // namespace
