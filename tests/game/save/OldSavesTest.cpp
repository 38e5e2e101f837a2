// The saves from before there was a database: their files, what can have happened to them, and their way into it.
#include "features/oldsaves/BinaryForm.h"
#include "features/oldsaves/GameVersionDealManager.h"
#include "features/oldsaves/TvLocalSaveManager.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/save/storage/OldSaves.h"
#include "tests/game/save/Saving.h"

namespace {

// A thing with all its parts.
const std::string stamp = R"({"0":"258"})", timer = R"({"0":2,"1":5,"2":{"0":1,"1":9}})";
// Used again in the thing's loot, among the level's things and among the owned dragons.
const std::string dragon =
    R"({"0":"7","1":"Dragon","15":{"0":"Level_Home","1":"Level_Home","2":{"0":"8","1":"Rock"},"3":2,"4":"Fern"}})";
// Put together from the texts above, which therefore have to be defined before it.
const std::string thing = R"({"0":"42","1":"Tree_1","2":{"x":1,"y":2,"z":3},"3":2,"4":3,"5":true,"6":)" + timer +
                          R"(,"7":1,"8":4,"10":{"0":"House","1":)" + timer + R"(,"2":5,"3":)" + stamp +
                          R"(},"11":{"0":{"0":"Coin"},"1":{"0":)" + dragon +
                          R"(}},"12":3,"13":1.5,"14":{"0":"Term"},"16":{"0":"Grubbet","1":true},)"
                          R"("17":{"0":{"0":"7","1":"9"},"1":{},"2":)" +
                          stamp +
                          R"(},"18":4.5,"19":true,"20":true,"21":"Clock","22":"99","23":2,"24":1,"25":true,"26":true})";
// Tests below count on some of its values: 17 under 0, two things under 2, and 7.5 under 10, whose
// default is -1 and which so shows whether the end of the file was read.
const std::string level =
    R"({"0":17,"1":{"0":{"3_12":{"0":3,"1":12,"2":{"0":1,"1":2,"2":3,"3":4,"4":0.5},"3":false},)"
    R"("4_12":{"0":4,"1":12,"2":{},"3":true,"4":true,"5":"A3","6":"Key"}},"1":{"0":{"0":{"0":"NONE","1":"A3","2":"A3"},)"
    R"("1":{"0":"A3","1":"NONE","2":"NONE"}}}},"2":{"42":)" +
    thing + R"(,"7":)" + dragon +
    R"(},"3":{"0":{"x":1,"y":2,"z":-10},"1":5},"4":{"a":{"0":"a","1":2,"2":true,"3":true}},"5":)" + timer +
    R"(,"6":{"0":1,"1":2,"2":3,"3":4,"4":5,"5":6,"6":7,"7":8,"8":9,"9":{"0":1,"1":2},"10":)" + timer + R"(,"11":)" +
    timer + R"(,"12":)" + timer + R"(,"13":10},"7":true,"8":3,"9":true,"10":7.5,"11":2,"12":"v"})";
const std::string player =
    R"({"0":true,"1":true,"2":true,"3":"900","4":1,"5":2,"6":3,"7":4,"8":5,"9":6,"10":7,"11":8,"12":)" + stamp +
    R"(,"13":9,"14":"Level_Home","15":true,"16":true,"17":"Level_Home","18":{"0":{"Hat":3}},)"
    R"("19":{"1":4,"0":{"0":"258"}},"20":{"0":1,"1":2,"2":true,"5":"77","6":"Old","7":true,"8":"New","15":0.5,"17":3},)"
    R"("21":true,"22":true,"23":{"0":5},"24":{"0":"a"},"25":6,"26":7,"27":"8","28":{"0":"b"},"29":"9","30":"10","31":11,)"
    R"("32":{"0":{"0":"Chest","1":"5","2":true}},"33":{"E":{"0":"E","1":1,"4":"6","7":"n","8":{"0":"r"},"9":{"0":3}}},)"
    R"("34":true,"44":true,"45":true,"46":{"0":"1"},"47":12,"48":1,"49":2,"50":{"0":"2"},"51":3,"52":{"0":"3"},)"
    R"("53":{"0":"4"},"54":{"0":"c"},"55":{"0":{"0":"u"},"1":{"0":"h"},"2":{"0":25,"1":30,"2":1,"3":29,"4":"5","5":"6",)"
    R"("6":"7"},"3":true,"5":{},"8":{"t":{"0":"t","1":"p","2":1,"3":1}},"11":{"i":{"0":"i","1":2,"2":"g","5":true}},)"
    R"("12":"99"},"56":1,"58":2,"59":{"0":"5"},"60":3,"71":{"0":"1","1":2,"2":"3"}})";

// For each file the number of its formats and a content to write. Formats are tried from 1 up to
// that number, so a new format is tested only once the number here is raised.
const struct {
    const char* file;
    int formats;
    std::string content;
} samples[]{
    {"Level_Home", 8, level},
    {"Level_Home_stats", 4, R"({"0":1,"1":2,"2":3,"3":4,"4":5.5,"5":6,"6":7,"7":8})"},
    {"_playerData", 18, player},
    {"_homeStats", 2, R"({"0":1,"5":"D","8":9,"9":10,"10":"House"})"},
    {"_Settings", 8, R"({"0":true,"4":1,"7":"Fern","9":"99","13":true})"},
    {"_ObjectDefState", 2, R"({"0":{"0":"Tree_1"},"1":{"0":"Rock"},"2":{}})"},
    {"Tutorial", 1, R"({"0":{"0":"tip"}})"},
    {"_InnerMetrics", 7, R"({"0":1,"2":3,"4":true,"5":)" + stamp + R"(,"6":)" + stamp + R"(,"9":9,"17":2,"25":true})"},
    {"_ownedMonsters", 1, R"({"0":{"7":)" + dragon + "}}"},
    {"_WorldMap", 1, R"({"0":{"0":{"x":1,"y":2,"z":3},"1":4},"1":"Level_Home"})"},
    {"DragonBook", 1, R"({"0":{"0":"a"},"1":{"0":"b","1":"c"}})"},
    {"_MailDelList", 1, R"({"0":{"0":"m"}})"},
    {"EggBank", 1, R"({"0":{"0":"Egg"}})"},
    {"PurchaseHistory", 1, R"({"0":{"Hat":3,"Tree":1}})"},
    {"_BringHome", 1, "{}"},
    {"_TravelData", 1, "{}"},
};

// The name of the file chooses the form. It has to be a known one, as Of returns nothing for
// others and the result is used unchecked.
BinaryForm::Content ReadBack(const std::string& file, const std::string& bytes) {
    return BinaryForm::Of(file)->Read(file, bytes);
}

TEST(BinaryForms, EachIsReadInEachOfItsFormats) {
    for (const auto& [file, formats, content] : samples)
        for (int format = 1; format <= formats; ++format) {
            // An older format has no place for some of the fields, so the data that is read can
            // differ from the sample. Therefore it is written again in the same format and the
            // bytes are compared.
            const std::string bytes = BinaryForm::Of(file)->Write(TvSyncObject(content), format);
            const BinaryForm::Content read = ReadBack(file, bytes);
            EXPECT_TRUE(read.isWhole) << file << format;
            EXPECT_EQ(BinaryForm::Of(file)->Write(read.data, format), bytes) << file << format;
        }
}

TEST(BinaryForms, StandByteByByte) {
    auto hex = [](std::string_view bytes) {
        std::string digits;
        // Without the cast a byte above 7f could be a negative char and come out with a sign.
        for (char each : bytes) digits += fmt::format("{:02x}", uint8_t(each));
        return digits;
    };
    const std::string home = hex(BinaryForm::Of("Level_Home")->Write(TvSyncObject(level)));
    // Numbers stand with their lowest byte first: 08000000 is format 8, 03000000 the map, 11000000
    // the 17 of the experience. Further on 0000003f is the 0.5 of the first cell.
    EXPECT_TRUE(
        home.starts_with("080000000300000011000000"
                         "010000000200000002000000030000000c00000001"
                         "01000000010000000200000003000000040000000000003f00"))
        << "its format, map and experience; the board's cells";
    // Searched for anywhere, as their place depends on the lengths of the texts before them. 258
    // is 0x102 and so begins with 0201.
    for (const char* part : {
             "010000000201000000000000",  // 258 seconds
             "01000000020000000300000000000000060000000"
             "44e4f4e45024133024133024133044e4f4e45044e4f4e45",  // the fog
             "0b496e537061776e5a6f6e650457617665"                // the director's state
         })
        EXPECT_NE(home.find(part), home.npos) << part;
    // Format 1, one entry, then the length 1 and the letter a. EggBank on the next line has no
    // format in front and begins with its count.
    EXPECT_EQ(hex(BinaryForm::Of("_MailDelList")->Write(TvSyncObject(R"({"0":{"0":"a"}})"))), "01000000010000000161");
    EXPECT_EQ(hex(BinaryForm::Of("EggBank")->Write(TvSyncObject(R"({"0":{"0":"a"}})"))), "010000000161");
    EXPECT_EQ(hex(BinaryForm::Of("_ObjectDefState")->Write({})),
              "02000000"
              "0000000000000000"
              "0000000000000000"
              "0000000000000000");
    EXPECT_EQ(hex(BinaryForm::Of("_BringHome")->Write({})), "01000000");
    EXPECT_EQ(BinaryForm::Of("_MainActivity")->Write({}), "");
    // A name without a form gives nothing, by which foreign files are told from saves.
    EXPECT_FALSE(BinaryForm::Of("notes"));
}

// What joined later counts as the game had it before, where that isn't nothing.
TEST(BinaryForms, OlderFormatsHaveTheirOwnDefaults) {
    // The sample is written in an old format, which drops the field, and reading has to fill it
    // in. Level_Home has 7.5 under 10, but from format 6 it comes back as -1. An empty text means
    // that the field is missing.
    const struct {
        const char* file;
        int format;
        std::vector<const char*> path;
        const char* value;
    } cases[]{
        {"_playerData", 11, {"45"}, "True"}, {"_playerData", 11, {"47"}, "-1"},
        {"_playerData", 8, {"31"}, ""},      {"_playerData", 1, {"19", "1"}, "4"},
        {"_playerData", 2, {"19"}, ""},      {"Level_Home", 4, {"8"}, "-1"},
        {"Level_Home", 6, {"10"}, "-1"},     {"Level_Home", 6, {"9"}, "True"},
        {"Level_Home", 1, {"5", "0"}, "1"},  {"Level_Home", 1, {"2", "0", "27"}, "6"},
        {"Level_Home_stats", 2, {"7"}, "1"}, {"_homeStats", 1, {"10"}, "MonsterHouse_1"},
        {"_Settings", 1, {"4"}, "1"},        {"_Settings", 3, {"6"}, "True"},
        {"_InnerMetrics", 4, {"17"}, ""},    {"_InnerMetrics", 5, {"17"}, "2"},
    };
    for (const auto& [file, format, path, value] : cases) {
        // As a string_view the name is compared by its letters, not by its address. Each file of
        // the cases has to be among the samples, as the result is used without a check.
        auto sample = std::find_if(std::begin(samples), std::end(samples),
                                   [&, name = std::string_view(file)](auto& each) { return name == each.file; });
        TvSyncObject found = ReadBack(file, BinaryForm::Of(file)->Write(TvSyncObject(sample->content), format)).data;
        // Goes down through all keys but the last, which is read below. With a path of one key
        // nothing happens here.
        for (size_t i = 0; i + 1 < path.size(); ++i) found = found.GetSyncObject(path[i]);
        EXPECT_EQ(found.GetString(path.back()), value) << file << " " << format << " " << path.back();
    }
    // No bank holds more than six eggs.
    TvSyncObject eggs = ReadBack("EggBank", std::string("\7\0\0\0", 4) + "\1a\1b\1c\1d\1e\1f\1g").data;
    // The bytes tell of seven eggs, each a length and a letter. The count is given with its size
    // of 4, as a C string would end at its first zero.
    EXPECT_EQ(eggs.GetSyncObject(0).GetCount(), 6);
    // Half of what was spent counted as verified.
    TvSyncObject metrics =
        ReadBack("_InnerMetrics", BinaryForm::Of("_InnerMetrics")->Write(TvSyncObject(R"({"9":9})"))).data;
    // 9 halved and rounded down.
    EXPECT_EQ(metrics.GetInt(17), 4);
}

// Each length that a crash may leave.
TEST(BinaryForms, NoDamageIsTakenForASave) {
    const std::string whole = BinaryForm::Of("Level_Home")->Write(TvSyncObject(level));
    int isOver = 0;
    for (size_t length = 0; length < whole.size(); ++length) {
        // Stays empty if reading throws. Each shortened file has to end in one of two ways: it is
        // refused, or it is read but not called whole.
        std::optional<BinaryForm::Content> read;
        try {
            read = ReadBack("Level_Home", whole.substr(0, length));
        } catch (const std::exception&) {
            continue;
        }
        // Behind its things the rest keeps its defaults.
        EXPECT_FALSE(read->isWhole) << length;
        // Both things are there, or the file should have been refused.
        EXPECT_EQ(read->data.GetSyncObject(2).GetCount(), 2) << length;
        // The default and not the 7.5 of the sample.
        EXPECT_EQ(read->data.GetFloat(10), -1) << length;
        ++isOver;
    }
    // Without this the test would also pass if every shortened file were refused and the checks
    // above had never run.
    EXPECT_GT(isOver, 50);
    // One byte too many is damage as well, and so are zeros over the full length. The third has
    // format 9, where 8 is the last one known.
    EXPECT_THROW(ReadBack("Level_Home", whole + "x"), std::runtime_error);
    EXPECT_THROW(ReadBack("Level_Home", std::string(whole.size(), '\0')), std::runtime_error);
    EXPECT_THROW(ReadBack("Level_Home", "\x09" + whole.substr(1)), std::runtime_error);

    // Fog of two columns with three cells each becomes endless columns without any.
    const std::string fog("\2\0\0\0\3\0\0\0\0\0\0\0\6", 13);
    std::string wide = whole;
    // Only the first two numbers are replaced: 2 columns become 2147483647 and 3 cells become 0.
    // Their product is 0, so a check of the cells alone would let it pass.
    wide.replace(wide.find(fog), 8, std::string("\xff\xff\xff\x7f\0\0\0\0", 8));
    EXPECT_THROW(ReadBack("Level_Home", wide), std::runtime_error);

    TvSyncObject nested(R"({"0":"1","1":"Sack"})");
    // Each turn puts the sack into the loot of another one. After turn 125 there are 127 within
    // each other, which still have to be written and read; after turn 129 there are 131, which
    // have to be refused.
    for (int i = 0; i < 130; ++i) {
        TvSyncObject list, loot, outer(R"({"0":"1","1":"Sack"})");
        list.AddValue(0, std::move(nested));
        loot.AddValue(1, std::move(list));
        outer.AddValue(11, std::move(loot));
        nested = std::move(outer);
        if (i != 125 && i != 129) continue;
        TvSyncObject dragons, all;
        // A copy, as the following turns go on with the sack.
        all.SetValue(0, TvSyncObject(nested));
        dragons.SetValue(0, std::move(all));
        if (i == 125)
            EXPECT_NO_THROW(
                ReadBack("_ownedMonsters", BinaryForm::Of("_ownedMonsters")->Write(dragons)).data.WriteToJson());
        else
            EXPECT_THROW(BinaryForm::Of("_ownedMonsters")->Write(dragons), std::runtime_error);
    }
}

// ---- the files ----

class OldSavesTest : public Saving {
protected:
    OldSavesTest() {
        TvServices::Init([] {});
    }
    ~OldSavesTest() override { TvServices::Reset(); }

    void Put(const std::string& file, std::string_view bytes) { Files::Write(folder / file.c_str(), bytes); }
    // The names of the files that end in .txt, without that ending. Folders don't count, and
    // neither does the file that tells the owner.
    std::set<std::string> Left() const {
        std::set<std::string> names;
        for (const Files::Path& file : Files::List(folder))
            if (file.extension() == ".txt") names.insert(file.stem().string());
        return names;
    }
    // The two differ in their experience, 17 and 5, which shows the tests which of them was read.
    const std::string home = BinaryForm::Of("Level_Home")->Write(TvSyncObject(level));
    const std::string other = BinaryForm::Of("Level_Home")->Write(TvSyncObject(R"({"0":5})"));
};

TEST_F(OldSavesTest, TheFirstWholeCopyCounts) {
    // The half ends before its things are complete and can't be used. The late one lacks just 100
    // bytes behind them and can be used if there is nothing better.
    const std::string half = home.substr(0, home.size() / 2), late = home.substr(0, home.size() - 100);
    constexpr int none = -1;
    // The file comes first, then _TEMP, then _BACKUP, and the first whole one wins. One that is
    // cut behind its things counts only if none is whole: alone it gives 17, beside a whole copy
    // that gives 5.
    const struct {
        const char* name;
        std::string file, temp, backup;
        int experience;
    } cases[]{
        {"whole", home, other, other, 17},
        {"halved", half, other, "", 5},
        {"halved, and its further copy too", half, half, other, 5},
        {"halved, without copies", half, "", "", none},
        {"only a further copy", "", home, "", 17},
        {"zeros", std::string(500, '\0'), "", "", none},
        {"cut behind its things", late, "", "", 17},
        {"cut behind its things, with a whole copy", late, "", other, 5},
    };
    for (const auto& [name, file, temp, backup, experience] : cases) {
        for (auto [suffix, bytes] : {std::pair("", file), {"_TEMP", temp}, {"_BACKUP", backup}}) {
            // Clears away what the case before has left.
            Files::Delete(folder / (std::string("Level_Home") + suffix + ".txt").c_str());
            // An empty text means that there is no such file, not an empty one.
            if (!bytes.empty()) Put(std::string("Level_Home") + suffix + ".txt", bytes);
        }
        TvLocalSaveManager::Saves saves = TvLocalSaveManager("").LoadAllBinaryData();
        // There is an entry even if no copy can be read. It then has no value, which tells a lost
        // save from one that never was.
        ASSERT_EQ(saves.size(), 1u) << name;
        const auto& read = saves.at("Level_Home");
        EXPECT_EQ(read ? read->GetInt(0) : none, experience) << name;
    }
    // The file now claims a terabyte, which no memory could take. It has to be passed over for the
    // copy of the last case, which has 5.
    std::filesystem::resize_file(folder / "Level_Home.txt", uintmax_t(1) << 40);
    EXPECT_EQ(TvLocalSaveManager("").LoadAllBinaryData().at("Level_Home")->GetInt(0), 5);
}

TEST_F(OldSavesTest, TheyMoveInTogetherAndGo) {
    Put("Level_Home.txt", home);
    Put("_playerData.txt", BinaryForm::Of("_playerData")->Write(TvSyncObject(player)));
    // Copies go together with their save, even if they can't be read.
    Put("_playerData_BACKUP.txt", "old");
    // Empty, which is just what the form of this file writes.
    Put("_MainActivity.txt", "");
    Put("Level_Home_homeStats.txt", "whatever");
    // Neither this name nor the one with the number is that of a save, so both files have to stay.
    Put("notes.txt", "Dear diary");
    Put("Level_Home (1).txt", home);
    // A folder with the name of a save is neither read nor deleted.
    Files::CreateFolder(folder / "Level_Far.txt");
    // A link to itself gives an error when it is followed. The search has to get past it.
    std::filesystem::create_symlink("loop", folder / "loop");
    const std::set<std::string> others{"Level_Home (1)", "notes"};
    bool goesOn = false;
    TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
    // The answer is checked without a wait, so it has to come before the call returns.
    TvSaveLoad::MigrateAllSaveFilesToSyncManager([&](bool well) { goesOn = well; });
    EXPECT_TRUE(goesOn);
    EXPECT_EQ(Left(), others);
    EXPECT_TRUE(Files::FolderExists(folder / "Level_Far.txt"));
    EXPECT_TRUE(Load());
    EXPECT_EQ(Manager().GetGameState("Level_Home").GetInt(0), 17);
    EXPECT_EQ(Manager().GetGameState("_playerData").GetInt(10), 7);
    // Names with a blank, such as those of replaced files, would show that the move took the saves
    // for a conflict.
    for (const auto& [row, data] : Rows()) EXPECT_EQ(row.find(' '), row.npos) << row;
    // Saves that come later aren't asked for.
    Put("Level_Home.txt", other);
    TvSaveLoad::MigrateAllSaveFilesToSyncManager([](bool) {});
    // The two foreign files and the save that has just been put there.
    EXPECT_EQ(Left().size(), 3u);
    EXPECT_TRUE(Load());
    EXPECT_EQ(Manager().GetGameState("Level_Home").GetInt(0), 17);
    OldSaves::Current()->Delete();
    EXPECT_EQ(Left(), others);
}

TEST_F(OldSavesTest, WhatCantBeStoredStays) {
    Put("Level_Home.txt", home);
    TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
    // Makes each INSERT fail as on a full disk. The table has to exist for this, so the manager is
    // created first.
    Change("CREATE TRIGGER full BEFORE INSERT ON storage BEGIN SELECT RAISE(ABORT, 'full'); END");
    bool goesOn = true;
    TvSaveLoad::MigrateAllSaveFilesToSyncManager([&](bool well) { goesOn = well; });
    EXPECT_FALSE(goesOn);
    EXPECT_EQ(Manager().ErrorCode(), "SAVE_FAILED");
    // Files go only after their rows are stored; a failure leaves all of them and no rows.
    EXPECT_EQ(Left(), std::set<std::string>{"Level_Home"});
    EXPECT_TRUE(Rows().empty());
}

TEST_F(OldSavesTest, AnotherAccountDoesntGetThem) {
    Put("Level_Home.txt", home);
    // The file names an owner who isn't the player, so the start has to leave the saves alone.
    Put("OldSaves.owner", "somebody");
    ASSERT_TRUE(Start());
    TvSyncManager::DestroyInstance();
    // Without its database the device looks new again, and the question for old saves comes up
    // once more. It is answered with success, as nothing here belongs to the player.
    SqliteUtilities::DeleteDatabaseFile(TvSyncManagerSQLite::DB_NAME);
    TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
    TvSaveLoad::MigrateAllSaveFilesToSyncManager([](bool well) { EXPECT_TRUE(well); });
    EXPECT_EQ(Left(), std::set<std::string>{"Level_Home"});
    EXPECT_TRUE(Rows().empty());
}

TEST_F(OldSavesTest, TheirFolderMayHaveAName) {
    EXPECT_EQ(TvSaveDirectory::current(), "");
    // The last part of the path, whatever the number of slashes behind it.
    EXPECT_EQ(TvSaveDirectory::ExtractSaveDirectoryNameFromFullPath("/data/app/save_1//"), "save_1");
    EXPECT_TRUE(TvSaveDirectory::GetNewName().starts_with("save_1"));
    // A full path whose folder is gone. Only its last part is kept, and that is then looked for in
    // the current folder.
    TvServices::GetDB()->SetString("tv_save_folder_path", "/gone/save_1", true);
    TvSaveDirectory::FixPersistedSaveDirectoryFullPaths();
    EXPECT_EQ(TvSaveDirectory::current(), "save_1");
    const TvLocalSaveManager files(TvSaveDirectory::current());
    EXPECT_TRUE(files.LoadAllBinaryData().empty());
    // The bytes come first, then the name. The folder didn't exist until now; before, it simply
    // counted as one without saves.
    files.SaveBinaryData(home, "Level_Home");
    EXPECT_EQ(files.GetFilePath("Level_Home"), folder / "save_1/Level_Home.txt");
    EXPECT_EQ(files.LoadAllBinaryData().size(), 1u);
    files.BackupAllSaveFiles(folder / "kept");
    EXPECT_TRUE(Files::Exists(folder / "kept/Level_Home.txt"));
    // The folder used so far becomes the previous one, with its full path, while the current one
    // is kept as a name.
    TvSaveDirectory::Change("/somewhere/save_2/");
    EXPECT_EQ(TvSaveDirectory::current(), "save_2");
    EXPECT_EQ(TvSaveDirectory::previous(), (folder / "save_1").string());
    TvSaveDirectory::DeletePrevious();
    EXPECT_EQ(TvSaveDirectory::previous(), "");
    EXPECT_TRUE(files.DeleteFolder(true));
    // Without a name it is the common folder, in which the database lies too, so this has to be
    // refused.
    EXPECT_FALSE(TvLocalSaveManager("").DeleteFolder(true));
    // A folder that isn't there any more is forgotten.
    TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
    // save_2 was chosen above but never created.
    TvSaveLoad::MigrateAllSaveFilesToSyncManager([](bool well) { EXPECT_TRUE(well); });
    EXPECT_EQ(TvSaveDirectory::current(), "");
}

// ---- a device without a database ----

TEST_F(OldSavesTest, WithoutADatabaseTheSavesLieInAFile) {
    const Files::Path rows = folder / "ks_db.rows", blocked = folder / "ks_db.db-wal";
    // SQLite wants to write a file of this name beside its database. A folder with something in it
    // can't be replaced, so the database can't be opened.
    Files::CreateFolder(blocked / "in the way");
    ASSERT_TRUE(Start());
    SaveAll({{"_playerData", Dictionary(3)}, {"Level_Home", Dictionary(4)}});
    EXPECT_FALSE(TvSaveLoad::HasDbFile());
    // The second start has to read back what the first wrote, still without a database.
    ASSERT_TRUE(Start());
    EXPECT_EQ(Manager().GetGameState("Level_Home").GetInt(8), 4);
    EXPECT_TRUE(Files::Exists(rows));

    // With the way free again, the next start moves the rows into the database and deletes their
    // file, so that only one of both holds the game.
    Files::DeleteFolder(blocked, true);
    ASSERT_TRUE(Start());
    EXPECT_EQ(Manager().GetGameState("Level_Home").GetInt(8), 4);
    EXPECT_TRUE(TvSaveLoad::HasDbFile());
    EXPECT_FALSE(Files::Exists(rows));
    EXPECT_EQ(Rows().size(), 3u);
}

// ---- repairs ----

TEST(SaveRepairs, MendWhatOlderVersionsLeft) {
    using Repairs = GameVersionDealManager;
    // The version that saved, a record, and what each platform makes of it; an empty text means
    // that nothing was to be mended. The fifth case has 3, 5, 3, 3, 7 with a flag for each: the
    // repeated 3s go together with their flags, which leaves 3, 5, 7. Names that already begin
    // with AC2 and a backslash don't get it twice.
    const struct {
        const char *savedBy, *file, *before, *android, *ios;
    } cases[]{
        {"1.0.9", "_playerData", R"({"64":{"0":0,"1":4}})", R"({"64":{"0":9,"1":4}})", R"({"64":{"0":9,"1":4}})"},
        {"1.1.0", "_playerData", R"({"64":{"0":0}})", "", ""},
        {"1.2.0", "_playerData", R"({"64":{"0":0}})", "", ""},
        {"", "Level_Home", R"({"2":{"1":{"39":{"0":"","1":"Tree"}}}})",
         R"({"2":{"1":{"39":{"0":"Magic_Coin_1_Root","1":"Tree"}}}})",
         R"({"2":{"1":{"39":{"0":"Magic_Coin_1_Root","1":"Tree"}}}})"},
        {"1.0.5", "_playerData",
         R"({"88":{"0":{"0":"A","1":{"0":3,"1":5,"2":3,"3":3,"4":7},)"
         R"("2":{"0":true,"1":false,"2":false,"3":true,"4":true}}}})",
         "", R"({"88":{"0":{"0":"A","1":{"0":3,"1":5,"2":7},"2":{"0":true,"1":false,"2":true}}}})"},
        {"1.0.6", "_playerData", R"({"88":{"0":{"1":{"0":3,"1":3}}}})", "", ""},
        {"1.0.6", "Level_Activity_1", R"({"2":{"1":{"1":"ActivityIsland_1_Tree","44":"ActivityIsland_1_Ball"}}})", "",
         R"({"2":{"1":{"1":"AC1\\ActivityIsland_1_Tree","44":"AC1\\ActivityIsland_1_Ball"}}})"},
        {"bad", "Level_Activity_2",
         R"({"2":{"1":{"1":"AC2\\ActivityIsland","11":{"0":{"0":"ActivityIsland","1":"Tree"}}}}})", "",
         R"({"2":{"1":{"1":"AC2\\ActivityIsland","11":{"0":{"0":"AC2\\ActivityIsland","1":"Tree"}}}}})"},
        {"1.0.8", "_ObjectDefState", R"({"0":{"0":"ActivityIsland_2_Tree","1":"Tree"}})", "",
         R"({"0":{"0":"AC2\\ActivityIsland_2_Tree","1":"Tree"}})"},
    };
    for (const auto& [savedBy, file, before, android, ios] : cases)
        for (auto [platform, after] : {std::pair(Repairs::Android, android), {Repairs::IOS, ios}}) {
            // Both platforms begin with a fresh copy, as the repair changes the map.
            Repairs::Saves saves{{file, TvSyncObject(before)}};
            Repairs::Repair(saves, savedBy, platform);
            // A record that needed nothing is taken out of the map. It is asked for first, since
            // the brackets alone would add an empty one.
            EXPECT_EQ(saves.contains(file) ? saves[file].WriteToJson() : "", after) << savedBy << " " << before;
            Repairs::Saves again = saves;
            Repairs::Repair(again, savedBy, platform);
            // What is mended needs no second repair, even if it is still said to come from the old
            // version.
            EXPECT_TRUE(again.empty()) << before;
        }
    // The way back: the part in front of the name is taken off again, and an empty name stays
    // empty.
    Repairs::Saves saves{{"Level_Activity_1", TvSyncObject(R"({"2":{"1":{"1":"AC1\\ActivityIsland_1","44":""}}})")}};
    Repairs::RepleceActivityData(saves);
    EXPECT_EQ(saves["Level_Activity_1"].WriteToJson(), R"({"2":{"1":{"1":"ActivityIsland_1","44":""}}})");
}

}  // namespace
