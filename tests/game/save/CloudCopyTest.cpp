// The copy of the saves in the cloud: what is uploaded, and which copy is the game at the next start.
#include <fstream>

#include "engine/text/Date.h"
#include "game/sdk/results/ArchiveAPI.h"
#include "game/sdk/results/UserAPI.h"
#include "publisher/Server.h"
#include "tests/game/save/Saving.h"

namespace {

// Drives uploads and restarts against Server and checks which copy of the saves the game holds
// afterwards. A test mostly starts the game, writes records with SaveAll and uploads them, then
// changes the cloud with UploadElsewhere or the rows with Change, starts again and looks at
// PlayerHere, Rows or Cloud. Server, the clock and the account are shared by the whole process, so
// the constructor sets them up before each test. The service may answer later than the call
// returns, so the helpers call Wait before they use an answer.
class CloudCopyTest : public Saving {
protected:
    CloudCopyTest() {
        Server::Reset();
        // The times given to UploadElsewhere are chosen around this one: 1800000000 and 1900000000
        // lie ahead of the clock, 1600000000 behind it.
        Date::SetNow(Date::FromUnixSeconds(1'700'000'000));
        // The user arrives in the callback, so the Wait below has to run before a test uses the
        // account.
        UserAPI::DoLogin(true, [](const LoginResult& result) { Account().user = result.User; });
        Wait();
    }
    ~CloudCopyTest() override { Server::Reset(); }

    static CloudAccount& Account() { return *CloudAccount::Instance(); }
    // As on a device that starts: the time of the copy is asked for, then one of both is loaded.
    bool StartAgain() {
        // Uploads that still wait fail here, so none of them ends in the middle of the new start.
        Account().StopAll();
        // Stays 0 if the cloud has no time to tell. A test below sets -1 instead, for a cloud that
        // couldn't be reached.
        Account().cloudServerTime = 0;
        Account().GetCloudStorage(CLOUD_DATA_ENUMS::Time, [](const std::string* time) {
            // std::stoll throws on an empty text.
            if (!time->empty()) Account().cloudServerTime = std::stoll(*time);
        });
        Wait();
        return Start();
    }
    std::string Upload() {
        auto told = std::make_shared<std::string>("nothing");  // who isn't answered hears of it later
        // Both callbacks copy the shared pointer. An answer that comes after the return still
        // finds a living string, and the caller has got "nothing", which is neither success nor
        // failure.
        Account().SetCloudStorage(
            true, [=] { *told = "uploaded"; }, [=] { *told = "failed"; });
        Wait();
        return *told;
    }
    // Asks the service itself, for whoever has the session on Server just then, so it shows what
    // another device would get. The callback writes to a local by reference and therefore has to
    // run within the Wait.
    std::map<std::string, std::string> Cloud() {
        std::map<std::string, std::string> files;
        ArchiveAPI::GetAll([&](const ArchiveGetResult& result) {
            for (auto& [key, text] : result.Archives) files[ToText(CLOUD_DATA_ENUMS(key))] = text;
        });
        Wait();
        return files;
    }
    // What another device does meanwhile.
    void UploadElsewhere(const std::string& time, const std::string& player) {
        // Goes past Account(), so this device learns of the copy when it asks the next time. Entry
        // 1 is the time and entry 3 the player's record.
        ArchiveAPI::Upload({{1, time}, {3, player}}, {});
        Wait();
    }
    // The doubled braces are single ones for fmt: 50 gives {"8":50}. Field 8 is also the one that
    // PlayerHere reads.
    static std::string Player(int value) {
        return TvSaveLoad::Encode("_playerData", fmt::format(R"({{"8":{}}})", value));
    }
    static int PlayerHere() { return Manager().GetGameState("_playerData").GetInt(8); }
};

// Three uploads in a row: everything, nothing, then one change. Each is compared with the copy
// before it, and at the end the rows are emptied to see what the cloud alone brings back.
TEST_F(CloudCopyTest, OnlyWhatChangedIsUploadedAndComesBackOnAnEmptyDevice) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(2)}, {"DragonBook", Dictionary(3)}});
    EXPECT_EQ(Upload(), "uploaded");
    auto first = Cloud();
    EXPECT_FALSE(first["_playerData"].empty());
    EXPECT_FALSE(first.contains("DragonBook")) << "it has no entry of its own";
    // The same text lies in the row and in the cloud.
    EXPECT_EQ(Rows()["Time"], first["Time"]);

    EXPECT_EQ(Upload(), "uploaded") << "nothing to do is no failure";
    // The maps include the time, so an upload without changes must not write a new one either.
    EXPECT_EQ(Cloud(), first);
    // The player's record is written again with the same 1, while Tutorial goes from 2 to 5. Just
    // the second may count as changed.
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(5)}});
    TvSaveLoad::ClearGameData("_WorldMap");
    EXPECT_EQ(Upload(), "uploaded");
    auto second = Cloud();
    EXPECT_EQ(second["_playerData"], first["_playerData"]) << "the same game, though enciphered anew";
    EXPECT_NE(second["Tutorial"], first["Tutorial"]);
    EXPECT_EQ(second["_WorldMap"], "");

    Change("DELETE FROM storage");
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 1);
    EXPECT_EQ(Manager().GetGameState("Tutorial").GetInt(8), 5);
    // It comes back although it has no entry of its own, so it has to travel within another entry.
    EXPECT_EQ(Manager().GetGameState("DragonBook").GetInt(8), 3);
    EXPECT_FALSE(TvSaveLoad::HasGameData("_WorldMap"));
}

TEST_F(CloudCopyTest, FilesThatACopyDoesntTellOfStayAsTheyAre) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(2)}, {"Level_Start_1_stats", Dictionary(3)}});
    UploadElsewhere("1800000000", Player(50));  // from a game that knew no other entries
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 50);
    // Tutorial has an entry of its own, and the copy came without it. The stats below have none
    // and the copy says nothing of them, so they keep their 3.
    EXPECT_FALSE(TvSaveLoad::HasGameData("Tutorial"));
    EXPECT_EQ(Manager().GetGameState("Level_Start_1_stats").GetInt(8), 3);

    ASSERT_EQ(Upload(), "uploaded");
    TvSaveLoad::ClearGameData("Level_Start_1_stats");
    ASSERT_EQ(Upload(), "uploaded");
    SaveAll({{"Level_Start_1_stats", Dictionary(4)}});
    UploadElsewhere("1900000000", Player(60));
    ASSERT_TRUE(StartAgain());
    // This time it goes: the second upload told the cloud that the file had been cleared, and the
    // other device wrote just entries 1 and 3.
    EXPECT_FALSE(TvSaveLoad::HasGameData("Level_Start_1_stats"));
}

TEST_F(CloudCopyTest, AServiceThatHasLostTheLastCopyGetsItAgain) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    ASSERT_EQ(Upload(), "uploaded");
    std::string last = Cloud()["Time"];
    UploadElsewhere("1600000000", Player(50));
    // The clock is now behind both copies. The next upload can't simply take it as its time, which
    // has to be greater than the last one, about 1700000000.
    Date::SetNow(Date::FromUnixSeconds(1'500'000'000));
    ASSERT_TRUE(StartAgain());
    // The copy in the cloud is older than what was uploaded from here, so the 50 isn't loaded.
    EXPECT_EQ(PlayerHere(), 1);
    EXPECT_EQ(Upload(), "uploaded");
    EXPECT_EQ(TvSaveLoad::Decode("_playerData", Cloud()["_playerData"]), R"({"8":1})");
    EXPECT_GT(std::stoll(Cloud()["Time"]), std::stoll(last)) << "or another device would take it for its own";
}

TEST_F(CloudCopyTest, TheEndOfTheProgramWaitsForAnUploadButNotForLong) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    // Nobody has asked for an upload here; quitting has to start it.
    Scene::TellQuitting();
    EXPECT_FALSE(Cloud()["_playerData"].empty());

    // Takes the question and sends no answer, so quitting has to give up by itself.
    JavaMethods silent("com.vantic.sdks.ferrowick.archive.ArchiveAPI",
                       {{"getArchies", [](std::string, std::string, std::string) {}}});
    SaveAll({{"_playerData", Dictionary(2)}});
    // The steady clock, as the game's own time is set by the tests.
    auto start = std::chrono::steady_clock::now();
    Scene::TellQuitting();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(4));
}

// The service takes the player for the account's owner while it is asked.
TEST_F(CloudCopyTest, NothingOfAGuestGoesToAnotherAccountWhileTheyAreLinked) {
    std::string owner = Account().user.Uid;
    UserAPI::DoLogin(false, {});
    UserAPI::logout();
    UserAPI::DoLogin(true, [](const LoginResult& result) { Account().user = result.User; });
    Wait();
    ASSERT_NE(Account().user.Uid, owner);
    ASSERT_TRUE(StartAgain());
    // Linking begins at another moment of the upload in each round: at once with 0, after eleven
    // rounds of workers and frames with 11.
    for (int frames = 0; frames < 12; ++frames) {
        SaveAll({{"_playerData", Dictionary(frames)}});
        std::string told;
        Account().SetCloudStorage(true, [&] { told += "uploaded "; });
        for (int i = 0; i < frames; ++i) {
            Worker::EndAll();
            Frames(0.1);
        }
        Account().BindAccount([&] { told += "ended "; });
        Wait();
        // Each callback has run once, and the upload was over before the linking ended.
        EXPECT_EQ(told, "uploaded ended ");
        Server::Account guest = Server::Session();
        // Cloud reads for the session, so it's lent to the owner for one look and given back for
        // the next round.
        Server::SetSession({owner});
        EXPECT_EQ(Cloud(), (std::map<std::string, std::string>())) << frames;
        Server::SetSession(guest);
    }
}

TEST_F(CloudCopyTest, ANewerCopyOfAnotherDeviceCountsAtTheNextStartAndIsNeverReplaced) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(2)}, {"DragonBook", Dictionary(3)}});
    ASSERT_EQ(Upload(), "uploaded");
    Account().StopAll();  // forgets what it knew of the cloud
    UploadElsewhere("1800000000", Player(50));
    SaveAll({{"_playerData", Dictionary(4)}});
    EXPECT_EQ(Upload(), "failed");
    // Just the sizes are compared, as the same text looks different each time it is enciphered.
    EXPECT_EQ(Cloud()["_playerData"].size(), Player(50).size());

    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 50);
    EXPECT_EQ(Manager().GetGameState("DragonBook").GetInt(8), 3);
    // The player's 4 lost against the copy but is kept in a row of its own. It is deciphered with
    // the name of the file, not with that of the row.
    auto kept = TvSaveLoad::Decode("_playerData", Rows()["_playerData replaced"]);
    EXPECT_EQ(kept, R"({"8":4})");
    // Once the newer copy has been taken, this device may upload again.
    EXPECT_EQ(Upload(), "uploaded");
}

TEST_F(CloudCopyTest, ADeviceThatBeganWithTheCopyNeverReplacesANewerOne) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    ASSERT_EQ(Upload(), "uploaded");
    Change("DELETE FROM storage");
    ASSERT_TRUE(StartAgain());
    // The start has just read the time of the copy. The upload has to ask for it again, or it
    // would replace this one.
    UploadElsewhere("1800000000", Player(50));
    SaveAll({{"_playerData", Dictionary(2)}});
    EXPECT_EQ(Upload(), "failed");
    EXPECT_EQ(Cloud()["Time"], "1800000000");
}

// As when the player leaves while his game is fetched for a new device.
TEST_F(CloudCopyTest, NothingIsUploadedWhileTheSavesAreLoading) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    ASSERT_EQ(Upload(), "uploaded");
    Change("DELETE FROM storage");
    std::string text = Cloud()["_playerData"];
    {
        JavaMethods silent("com.vantic.sdks.ferrowick.archive.ArchiveAPI",
                           {{"getAllArchives", [](std::string, std::string) {}}});
        // LoadGameState is called directly, so the test can go on while the question for all
        // archives stays unanswered. The service answers again after the block, but this question
        // is lost.
        TvSyncManager::DestroyInstance();
        TvSyncManager::CreateInstance(std::make_unique<TvSyncManagerSQLite>(), SceneObject::Create("Game"));
        Manager().LoadGameState([](bool) {});
    }
    // The rows are empty at this moment, so an upload would replace the only copy with nothing.
    EXPECT_EQ(Upload(), "failed");
    EXPECT_EQ(Cloud()["_playerData"], text);
}

TEST_F(CloudCopyTest, AFileThatIsDamagedHereComesFromTheCopy) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"Level_Townland", Dictionary(2)}});
    ASSERT_EQ(Upload(), "uploaded");
    SaveAll({{"_playerData", Dictionary(3)}});
    Change("UPDATE storage SET data = 'x' WHERE file = 'Level_Townland'");
    ASSERT_TRUE(StartAgain());
    // The device's own saves count as a whole, so the player has 3 and not the 1 of the cloud;
    // only the damaged file is fetched.
    EXPECT_EQ(PlayerHere(), 3);
    EXPECT_EQ(Manager().GetGameState("Level_Townland").GetInt(8), 2);
}

// One changed byte, and a number is a text: the game would go on without all dragons.
TEST_F(CloudCopyTest, VitalRecordsAreTriedBeforeAnythingIsLoaded) {
    // Each damaged text is still well-formed JSON, so only a look at the fields finds it: the
    // second lacks key 0, the third has a text where 3 was.
    const struct {
        const char *file, *sound, *damaged;
    } cases[]{{"_ownedMonsters", R"({"0":{}})", R"({"0":{"5":{"0":"5","7":{}}}})"},
              {"_ownedMonsters", R"({"0":{}})", R"({"1":{}})"},
              {"Level_Home", R"({"13":3})", R"({"13":"three"})"},
              {"_playerData", R"({"4":3})", R"({"4":"three"})"}};
    ASSERT_TRUE(StartAgain());
    for (const auto& [file, sound, damaged] : cases) {
        Change("DELETE FROM storage");
        // Time 0 and an empty player, so the copy of the case before isn't loaded into this one.
        UploadElsewhere("0", "");
        ASSERT_TRUE(StartAgain());
        SaveAll({{"_playerData", TvSyncObject(R"({"4":1})")}, {file, TvSyncObject(sound)}});
        ASSERT_EQ(Upload(), "uploaded");
        SaveAll({{file, TvSyncObject(damaged)}});
        EXPECT_FALSE(StartAgain()) << damaged;
        EXPECT_TRUE(TvSyncManager::IsStoreDamaged);
        // The damage is reported first, and the copy is taken only with this consent. It has to be
        // given in each round, as the next one expects a refusal again.
        TvSyncManager::TakesCopy = true;
        ASSERT_TRUE(StartAgain());
        EXPECT_EQ(Manager().GetGameState(file).WriteToJson(), sound);
    }
}

// The upload arrives, its answer doesn't, and the player goes on.
TEST_F(CloudCopyTest, AnUploadWhoseAnswerIsLostIsStillOurOwn) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    ASSERT_EQ(Upload(), "uploaded");
    SaveAll({{"_playerData", Dictionary(2)}});
    Account().SetCloudStorage(true);
    // The time is noted as sent before it counts as the time of the copy. Once both rows differ
    // the upload is on its way, and StopAll cuts it off from its answer.
    for (int i = 0; i < 20 && Rows()["Time sent"] == Rows()["Time"]; ++i) Wait();
    Account().StopAll();
    SaveAll({{"_playerData", Dictionary(3)}});
    // With 7 here only the time noted as sent can tell that the copy is our own. If that failed,
    // the 2 in the cloud would replace the 3.
    Change("UPDATE storage SET data = '7' WHERE file = 'Time'");
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 3);
}

// Once a clock was ahead each next copy is a second later than the last, on all devices.
TEST_F(CloudCopyTest, ACopyOfAnotherDeviceIsNotOurOwnThoughItHasTheSameTime) {
    ASSERT_TRUE(StartAgain());  // or the other device would write for the player of the test before
    for (bool isRefused : {true, false}) {
        // The second round lies later, so that the copy left by the first is older.
        const int64_t time = isRefused ? 1'800'000'000 : 1'900'000'000;
        UploadElsewhere(std::to_string(time), Player(1));
        ASSERT_TRUE(StartAgain());
        SaveAll({{"_playerData", Dictionary(2)}});
        {
            // Nothing reaches the service: the upload is refused in the first round and stays
            // without an answer in the second.
            JavaMethods other("com.vantic.sdks.ferrowick.archive.ArchiveAPI",
                              {{"uploadArchive", [&](std::string, std::string object, std::string method) {
                                    if (isRefused) Java::SendMessage(object, method, R"({"status": 10004})");
                                }}});
            EXPECT_NE(Upload(), "uploaded");
        }
        // With the clock at 1700000000 and the copy at 1800000000, our own upload had to take
        // 1800000001. The other device now uses exactly that.
        const std::string next = std::to_string(time + 1);
        // As the times are equal, entry 39 has to tell them apart: it is empty in the first round
        // and has a foreign mark in the second.
        ArchiveAPI::Upload({{1, next}, {3, Player(50)}, {39, isRefused ? "" : next + " another"}}, {});
        Wait();
        ASSERT_TRUE(StartAgain());
        EXPECT_EQ(PlayerHere(), 50) << isRefused;
    }
}

TEST_F(CloudCopyTest, SavesOfAnAccountThatIsLostGetTheCipherOfTheNext) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"Tutorial", Dictionary(2)}});
    TvSyncManager::DestroyInstance();
    const std::string lost = std::exchange(Account().user.Uid, "100000007");
    // Taken before DB_NAME changes, as the old file is meant.
    const Files::Path file = DatabaseFile();
    TvSyncManagerSQLite::DB_NAME = "next";
    TvSyncManagerSQLite::TakeOver(file, lost);
    EXPECT_FALSE(Files::Exists(file));
    // The first start reads what was taken over, the second what the first has left. Both have to
    // manage with the new Uid.
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(Start());
        EXPECT_EQ(PlayerHere(), 1);
        EXPECT_EQ(Manager().GetGameState("Tutorial").GetInt(8), 2);
    }
}

// Whoever waits for his upload, as the settings do, hears that there is none any more.
TEST_F(CloudCopyTest, UploadsThatWaitFailWhenTheSessionEnds) {
    ASSERT_TRUE(StartAgain());
    int failed = 0;
    for (int i = 0; i < 3; ++i) Account().SetCloudStorage(true, {}, [&] { ++failed; });
    Account().StopAll();
    // There is no Wait in between, so StopAll itself has to call all three.
    EXPECT_EQ(failed, 3);
}

TEST_F(CloudCopyTest, ACopyThatIsOfNoUseNeverLocksAPlayerOut) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}});
    ASSERT_EQ(Upload(), "uploaded");
    for (const char* damaged : {"", "no game at all"}) {
        // The time is ahead of ours, yet neither text can be read as a player, so the saves here
        // stay.
        UploadElsewhere("1800000000", damaged);
        ASSERT_TRUE(StartAgain()) << damaged;
        EXPECT_EQ(PlayerHere(), 1);
    }
    EXPECT_EQ(Upload(), "uploaded");

    // One that can't be reached may be newer.
    UploadElsewhere("1900000000", Player(50));
    std::string uid = Server::Session().uid;
    Account().StopAll();
    // StartAgain would set this to 0, which means that there is no copy, so Start is called
    // directly below.
    Account().cloudServerTime = -1;
    UserAPI::logout();
    ASSERT_TRUE(Start());
    EXPECT_EQ(PlayerHere(), 1);
    UserAPI::DoLogin(true, {});
    Wait();
    SaveAll({{"_playerData", Dictionary(2)}});
    // The session is back and the copy proves to be newer than what was played meanwhile.
    EXPECT_EQ(Upload(), "failed");
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 50);

    // Without saves here it is asked for again, and no new game replaces it.
    Change("DELETE FROM storage");
    UserAPI::logout();
    EXPECT_FALSE(Start());
    EXPECT_EQ(Manager().ErrorCode(), "CLOUD_READ_FAILED");
}

TEST_F(CloudCopyTest, ThePlayerMayTakeTheCopyInsteadOfWhatIsDamaged) {
    ASSERT_TRUE(StartAgain());
    SaveAll({{"_playerData", Dictionary(1)}, {"DragonBook", Dictionary(3)}});
    ASSERT_EQ(Upload(), "uploaded");
    Change("UPDATE storage SET data = 'x' WHERE file = '_playerData'");
    EXPECT_FALSE(StartAgain());
    EXPECT_TRUE(TvSyncManager::IsStoreDamaged);
    EXPECT_EQ(Upload(), "failed") << "the copy is the last whole one";
    TvSyncManager::TakesCopy = true;
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 1);
    EXPECT_EQ(Manager().GetGameState("DragonBook").GetInt(8), 3);
    // Even the unreadable text is kept when the copy takes its place.
    EXPECT_EQ(Rows()["_playerData replaced"], "x");

    TvSyncManager::DestroyInstance();
    // SQLite could bring pages back from these companions, and the damage below would not be
    // complete.
    for (const char* companion : {"-wal", "-shm"}) Files::Delete(DatabaseFile() += companion);
    std::ofstream(DatabaseFile()) << std::string(10000, 'x');
    // A file that is no database throws, where a damaged row only made the start return false. The
    // flag is set in both cases.
    EXPECT_ANY_THROW(StartAgain());
    EXPECT_TRUE(TvSyncManager::IsStoreDamaged);
    TvSyncManager::TakesCopy = true;
    ASSERT_TRUE(StartAgain());
    EXPECT_EQ(PlayerHere(), 1);
}

}  // namespace
