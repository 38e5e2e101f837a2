// The publisher's service, called as the game calls it.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"
#include "engine/text/Date.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/results/UserAPI.h"
#include "publisher/Server.h"
#include "publisher/Store.h"
#include "tests/game/DataFolder.h"

namespace {

// Calls the publisher's service by the class and method names the game uses and checks players,
// sessions, saves and letters. Answers come through callbacks, never inside the call, so the
// helpers finish the workers and deliver the messages before they return. The data lies in a
// folder made for each test; Server::Reset followed by a login stands for a new start that has
// only these files. Several tests damage the files in between to see what survives.
class PublisherTest : public testing::Test {
protected:
    PublisherTest() {
        // From here on the clock moves only when a test moves it, so exact times can be expected:
        // Drive(1000) turns 1,700,000,000 into 1,700,001,000.
        Clock::Drive(0);
        Date::SetNow(Date::FromUnixSeconds(1'700'000'000));
        Server::Reset();
    }
    ~PublisherTest() override {
        Server::Reset();
        MainThread::Deliver();
        Scene::Reset();
        Clock::Reset();
    }
    static void Deliver() {
        // The workers must end first, since their answers are what is delivered next. The other
        // way round, these would be left lying until the next call.
        Worker::EndAll();
        MainThread::Deliver();
    }
    // Adds the name of the callback and its method behind the given arguments and returns the
    // parsed answer. It writes to a local, so the delivery has to happen before the return.
    // Without an answer the result is a null Json.
    template <class... Args>
    Json Ask(const char* className, const char* method, Args... args) {
        Json answer;
        StringCallback& taker =
            StringCallback::createCallback("test", [&](const std::string& text) { answer = Json::parse(text); });
        JavaClass(className).Call(method, args..., taker.Name(), "OnResult");
        EXPECT_TRUE(answer.is_null()) << "never inside the call";
        Deliver();
        return answer;
    }
    // Logs in as a guest or with the account and waits for the answer. If none comes, the user is
    // empty.
    UserInfo Login(bool guest) {
        UserInfo user;
        UserAPI::DoLogin(guest, [&](const LoginResult& result) { user = result.User; });
        Deliver();
        return user;
    }

    // What is bought comes in a letter, late by so many seconds if it is meant to.
    void Buy(int late = 0) {
        Store::behaviour = {.mailAfter = late, .asks = false};
        JavaClass("com.vantic.sdks.pay.Payment")
            .Call("Buy", R"({"cId": 3, "code": "cash1", "price": 1})", false, "none");
        Deliver();
        // The behaviour is shared by the whole program, so a delay meant for one purchase must not
        // reach the next.
        Store::behaviour = {};
    }
    // The numbers of those that were paid for.
    std::vector<int> Letters() {
        std::vector<int> ids;
        Json answer = Ask(mails, "getMails");
        // Other letters are passed over by their type. The ids arrive as text and become numbers,
        // so that tests can compare them.
        for (const Json& each : answer["data"]["mails"])
            if (each["type"] == 12) ids.push_back(std::stoi(each["id"].get<std::string>()));
        return ids;
    }

    static constexpr const char* mails = "com.vantic.sdks.ferrowick.mail.MailAPI";
    static constexpr const char* archive = "com.vantic.sdks.ferrowick.archive.ArchiveAPI";
    // Destroyed only after the destructor's body, in which the server has already been reset.
    DataFolder folder;
};

TEST_F(PublisherTest, AGuestStaysTheSamePlayer) {
    UserInfo guest = Login(true);
    EXPECT_EQ(guest.LoginTimeTs, 1'700'000'000);
    Clock::Drive(1000);
    // Drops what the server holds in memory, so the same Uid must come from the files. The time of
    // registration stays, while that of the login moves on by 1000.
    Server::Reset();
    UserInfo again = Login(true);
    EXPECT_FALSE(guest.Uid.empty());
    EXPECT_EQ(again.Uid, guest.Uid);
    EXPECT_EQ(again.RegTimeTs, 1'700'000'000);
    EXPECT_EQ(again.LoginTimeTs, 1'700'001'000);

    EXPECT_FALSE(QCommonAPI::CheckHasAccountSuccessRecordLocal());
    EXPECT_EQ(Login(false).Uid, guest.Uid) << "the island goes along into the account";
    EXPECT_TRUE(QCommonAPI::CheckHasAccountSuccessRecordLocal());
}

TEST_F(PublisherTest, TheFirstLoginWithAnAccountTakesTheGuestsGame) {
    std::string first = Login(true).Uid;
    EXPECT_EQ(Login(false).Uid, first);
    UserAPI::logout();
    std::string next = Login(true).Uid;
    EXPECT_NE(next, first) << "a new player";
    EXPECT_EQ(Login(false).Uid, first) << "the account has its game";
    EXPECT_FALSE(QCommonAPI::CheckHasAccountSuccessRecordLocal()) << "the guest may go on with his";
    UserAPI::logout();
    Deliver();
    EXPECT_FALSE(QCommonAPI::CheckHasAccountSuccessRecordLocal()) << "both ways to begin are offered again";
    EXPECT_EQ(Login(true).Uid, next);

    Ask(archive, "uploadArchive", R"({"1":"7"})");
    // This goes further than logout, after which the guest came back as the same player. Now the
    // next guest is a new one with an empty archive, and the account still leads to its own game.
    EXPECT_EQ(Ask("com.vantic.sdks.account.GPSDK", "AccountLogout")["status"], 1);
    std::string last = Login(true).Uid;
    EXPECT_NE(last, next);
    EXPECT_EQ(Ask(archive, "getAllArchives")["data"]["archive"], Json::object());
    EXPECT_EQ(Login(false).Uid, first) << "nobody else was deleted";
}

TEST_F(PublisherTest, WhoAsksForAnAccountEndsItsSessionOnlyWhenHeKeepsIt) {
    Login(true);
    Login(false);
    // Kept as the session of another device. The upload below puts it back and shows whether it
    // still counts.
    Server::Account elsewhere = Server::Session();
    UserAPI::logout();
    Login(true);
    EXPECT_EQ(Login(false).Uid, elsewhere.uid) << "it has a game of its own, and the guest goes on with his";
    UserAPI::logout();
    Login(true);
    auto upload = [&] {
        Server::SetSession(elsewhere);
        return Ask(archive, "uploadArchive", R"({"1":"7"})")["status"];
    };
    // The account was asked for but left again by a logout, so the other session goes on. After
    // the login that is kept, the same upload is refused with 10004.
    EXPECT_EQ(upload(), 1);
    UserAPI::logout();
    Login(false);
    EXPECT_EQ(upload(), 10004);
}

TEST_F(PublisherTest, TheHeartbeatNeedsALogin) {
    HeartStatus status;
    auto beat = [&] {
        UserAPI::DoHeart([&](const HeartStatus& result) { status = result; });
        Deliver();
    };
    beat();
    // Without a login the service does answer, so the network part succeeds, but the beat itself
    // is refused.
    EXPECT_TRUE(status.NetSuccess());
    EXPECT_FALSE(status.Success());
    Login(true);
    beat();
    EXPECT_TRUE(status.Success());
    EXPECT_EQ(status.CurrentTimeTs, 1'700'000'000);
    EXPECT_FALSE(status.HasMail);

    Server::Account here = Server::Session();
    Login(true);  // on another device
    beat();
    EXPECT_TRUE(status.Success());
    // Goes back to the older session of the same guest. The second login has ended it, so the
    // heartbeat as well as uploads and claimed letters get 10004.
    Server::SetSession(here);
    beat();
    EXPECT_EQ(status.StatusCode, 10004);
    EXPECT_EQ(Ask(archive, "uploadArchive", R"({"1":"7"})")["status"], 10004);
    EXPECT_EQ(Ask("com.vantic.sdks.ferrowick.mail.MailAPI", "receiveMails", "1")["status"], 10004);
    UserAPI::logout();
    beat();
    EXPECT_FALSE(status.Success());
}

TEST_F(PublisherTest, TheArchiveKeepsEntriesOfEachAccount) {
    Login(true);
    Json uploaded = Ask(archive, "uploadArchive", R"({"1":"7","3":"save"})");
    EXPECT_EQ(uploaded["data"]["time"], 1'700'000'000);
    Ask(archive, "uploadArchive", R"({"1":"8"})");
    // An upload replaces only the entries it names: "1" becomes "8", while "3" stays as it was.
    EXPECT_EQ(Ask(archive, "getAllArchives")["data"]["archive"], Json::parse(R"({"1":"8","3":"save"})"));
    // Keys are separated by a bar, and one that doesn't exist, like 9, is left out of the answer.
    EXPECT_EQ(Ask(archive, "getArchies", "1|9")["data"]["archive"], Json::parse(R"({"1":"8"})"));
    EXPECT_EQ(Ask(archive, "uploadArchive", "words")["status"], 0);
    // Two uploads were stored. The one that was no Json failed and doesn't raise the version.
    EXPECT_EQ(Login(true).ArchiveVersion, 2);
    Server::SetSession({"7"});
    EXPECT_EQ(Ask(archive, "getAllArchives")["data"]["archive"], Json::object());
}

TEST_F(PublisherTest, TheResourceListIsEmptyButValid) {
    Json list = Ask("com.vantic.sdks.account.GPSDK", "getHotResConfig", "65792");
    EXPECT_EQ(list["status"], 1);
    EXPECT_EQ(list["data"], Json::array());
}

TEST_F(PublisherTest, ADamagedFileCutsNobodyOffFromTheSaves) {
    UserInfo player = Login(true);
    Ask(archive, "uploadArchive", R"({"1":"7"})");
    // The server must let go of the file before the test writes over it.
    Server::Reset();
    std::string words = "no database, but perhaps somebody can mend it";
    Files::Write(folder / "Publisher.db", words);
    UserInfo again = Login(true);
    EXPECT_EQ(again.Uid, player.Uid);
    EXPECT_EQ(again.RegTimeTs, player.RegTimeTs);
    // The damaged file is put aside byte for byte, while the player and his archive are there
    // again.
    EXPECT_EQ(Files::Read(folder / "Publisher.db.damaged"), words);
    EXPECT_EQ(Ask(archive, "getAllArchives")["data"]["archive"], Json::parse(R"({"1":"7"})"));
}

TEST_F(PublisherTest, PaidLettersOutlastDamageAndClaimedOnesStayClaimed) {
    Login(true);
    Buy();
    Buy();
    ASSERT_EQ(Letters(), (std::vector{1, 2}));
    Ask(mails, "receiveMails", "2");
    Server::Reset();
    Files::Write(folder / "Publisher.db", "damaged");
    Login(true);
    EXPECT_EQ(Letters(), std::vector{1});
    Buy();
    // Letter 2 was claimed and is gone, but its number must not be used again: the game would take
    // the new letter for one it has already received.
    EXPECT_GT(Letters().at(1), 2) << "the game knows 2 as given";
}

TEST_F(PublisherTest, AFileThatHasLostChangesGoesOnFromItsCopy) {
    UserInfo player = Login(true);
    Buy();
    Buy();
    Ask(mails, "receiveMails", "2");
    const Files::Path file = folder / "Publisher.db", changes = folder / "Publisher.db-wal";
    // Read while the server still has the database open, when recent changes lie in the
    // write-ahead log. SQLite normally merges and deletes that log when the last connection
    // closes.
    std::string killed = *Files::Read(file), lastChanges = *Files::Read(changes);
    // The log's header has 32 bytes, so byte 40 lies in the header of the first frame, in the salt
    // that has to match. One changed bit makes this frame and what follows it invalid.
    lastChanges.at(40) ^= 1;  // the database then drops all that follows without a word
    auto check = [&](const char* what) {
        UserInfo again = Login(true);
        EXPECT_EQ(again.Uid, player.Uid) << what;
        EXPECT_EQ(again.RegTimeTs, player.RegTimeTs) << what;
        EXPECT_EQ(Letters(), std::vector{1}) << what;
        // Lets go of the files, so that the next case can replace them.
        Server::Reset();
    };
    Server::Reset();
    Files::Write(file, killed);
    Files::Write(changes, lastChanges);
    check("damaged changes");
    // An empty file and a missing one both look like a new database to SQLite, so neither reports
    // an error. The player must still come back from the copy.
    Files::Write(file, "");
    check("an empty file");
    Files::Delete(file);
    check("no file");

    Files::Write(file, "damaged");
    // With the copy damaged as well, the old player can't be restored. A new one has to be made
    // and must still be the same after another start.
    Files::Write(folder / "Publisher.db.copy", "damaged");
    std::string next = Login(true).Uid;
    EXPECT_FALSE(next.empty());
    Server::Reset();
    EXPECT_EQ(Login(true).Uid, next);
}

TEST_F(PublisherTest, ALetterIsThereWhateverTheClockDoes) {
    // Hours count from the fixture's starting time, not from the last call, so a smaller number
    // sets the clock back.
    auto at = [](int hours) { Date::SetNow(Date::FromUnixSeconds(1'700'000'000).AddHours(hours)); };
    at(100'000);
    Login(true);
    Buy();
    // Due an hour after it was bought, so only the first letter is there now.
    Buy(3600);
    EXPECT_EQ(Letters(), std::vector{1});
    at(0);
    EXPECT_EQ(Letters(), std::vector{1});
    at(-2);
    EXPECT_EQ(Letters(), std::vector{1});
    // The clock went back as far as -2, and the late letter comes one hour after that. If its hour
    // still counted from 100,000, it would stay away for years.
    at(-1);
    EXPECT_EQ(Letters(), (std::vector{1, 2})) << "an hour late, as it was meant to be";

    // Letters once didn't tell when they were written.
    at(100'000);
    Buy();
    Server::Reset();
    // Makes the three letters look like old ones without a time of writing. The server is reset
    // before, so the next login reads the changed rows from the file.
    Sqlite(folder / "Publisher.db").Run("UPDATE mail SET written = 0");
    at(0);
    Login(true);
    EXPECT_EQ(Letters().size(), 3u);
}

}  // namespace
