#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scene.h"
#include "features/account/CloudAccount.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "publisher/Server.h"
#include "tests/game/DataFolder.h"

namespace {

constexpr const char* accountApi = "com.vantic.sdks.ferrowick.account.AccountAPI";

class CloudAccountTest : public testing::Test {
protected:
    // The date is fixed before anything logs in, because the server's accounts take their time of
    // registration from it and the tests build file names with that number. The component has to
    // be started before it is used.
    CloudAccountTest() {
        Server::Reset();
        Clock::Drive(0);
        Date::SetNow(Date::FromUnixSeconds(1'700'000'000));
        SceneObject::Create("CloudAccount").Add<CloudAccount>();
        Scene::RunStarted();
    }
    // Answers still on their way are delivered while the account object exists, so this comes
    // before the scene is reset. The login flag is static and would outlive the object.
    ~CloudAccountTest() override {
        Server::Reset();
        MainThread::Deliver();
        Scene::Reset();
        SyncTime::Reset();
        Clock::Reset();
        CloudAccount::isLoggin = false;
    }
    // Workers end first and their results are delivered before the routines run, so an answer is
    // seen within the same step. A login has several such stages, which is why the tests take
    // several steps.
    void Step(float seconds = 0.02f) {
        Worker::EndAll();
        MainThread::Deliver();
        Clock::Drive(seconds);
        Routines::Step(seconds);
        Scene::EndDestroyed();
    }
    void Login() {
        CloudAccount::Instance()->DoAccountLogin(
            [this] { told += "in "; }, [this](LoginFailResult, const BaseResult&) { told += "failed "; }, true);
    }

    DataFolder folder;
    std::string told;
};

TEST_F(CloudAccountTest, LogsInOnceAndTakesTheServersClock) {
    Login();
    // Asked again while the first is still waiting: the success may be told only once.
    Login();
    // Steps of no length, so that the synchronised time stays exactly at the login's second and
    // can be compared below.
    for (int i = 0; i < 4; ++i) Step(0);
    EXPECT_EQ(told, "in ");
    EXPECT_TRUE(CloudAccount::isLoggin);
    EXPECT_FALSE(CloudAccount::Instance()->LoginWaiting);
    Date::SetNow(Date(2000, 1, 1));
    EXPECT_EQ(SyncTime::TotalSecondsUTC(), 1'700'000'000) << "whatever is done to the machine's clock";
    EXPECT_EQ(CloudAccount::DatabaseName(CloudAccount::Instance()->user).size(), 32u);
    // Pins the name for given values. Saves are found by it, so another way of building it would
    // leave files already written unfound.
    EXPECT_EQ(CloudAccount::DatabaseName({"1", "", 2}), "OOOOOOOOOOOOOOOOOOOOOOOOREJfMV8y");
}

TEST_F(CloudAccountTest, WhoWasForgottenByTheServiceFindsHisSaves) {
    auto fileOf = [&](const char* uid, int64_t registered) {
        return folder / (CloudAccount::DatabaseName({uid, "", registered}) + ".db").c_str();
    };
    const Files::Path played = fileOf("100000002", 1'600'000'000), before = fileOf("100000001", 1'500'000'000);
    Files::Write(before, "before");
    Files::Write(played, "played last");
    // Sets the order of age explicitly, as two files written in a row may bear the same time. The
    // newer one is to be found first.
    std::filesystem::last_write_time(before, std::filesystem::last_write_time(played) - std::chrono::hours(1));
    Login();
    for (int i = 0; i < 4; ++i) Step(0);
    // The new account has the uid of the older save, but the one played last wins: age decides,
    // not the uid.
    EXPECT_EQ(Files::Read(fileOf("100000001", 1'700'000'000)), "played last");
    EXPECT_TRUE(Files::Exists(before));
    // Whoever comes next on this device finds the other saves.
    UserAPI::logout();
    CloudAccount::Instance()->BindAccount([] {});
    for (int i = 0; i < 10; ++i) Step();
    UserAPI::logout();
    Login();
    for (int i = 0; i < 10; ++i) Step();
    EXPECT_EQ(Server::Session().uid, "100000002");
    // Again the uid would point to the other save. That one has been given to the first player
    // already, so the one left over is found.
    EXPECT_EQ(Files::Read(fileOf("100000002", 1'700'000'000)), "before");
}

// The game ended right after the service had made him a new account.
TEST_F(CloudAccountTest, WhoWasForgottenFindsHisSavesAtTheSecondStartToo) {
    auto fileOf = [&](int64_t registered) {
        return folder / (CloudAccount::DatabaseName({"100000001", "", registered}) + ".db").c_str();
    };
    Login();
    for (int i = 0; i < 4; ++i) Step(0);
    // Written after the first login, so that login can't have found it. This leaves the state of a
    // game that ended before the save was taken over.
    Files::Write(fileOf(1'600'000'000), "played last");
    // The clock has moved on by 100 seconds, but the account keeps its registration at
    // 1'700'000'000, and the file name follows that and not the time of the login.
    Date::SetNow(Date::FromUnixSeconds(1'700'000'100));
    Login();
    for (int i = 0; i < 4; ++i) Step(0);
    EXPECT_EQ(Files::Read(fileOf(1'700'000'000)), "played last");
}

TEST_F(CloudAccountTest, AGuestIsLinkedOnlyToAnAccountWithoutAGame) {
    auto steps = [this] {
        for (int i = 0; i < 10; ++i) Step();
    };
    // Uploads rest from the call until the binding has ended, whether it succeeds or not, and the
    // callback comes in both cases. Afterwards the game and the server have to agree on who is
    // playing.
    auto link = [&] {
        CloudAccount::Instance()->BindAccount([this] { told += "ended "; });
        EXPECT_TRUE(CloudAccount::Instance()->restsUploads);
        steps();
        EXPECT_FALSE(CloudAccount::Instance()->restsUploads);
        EXPECT_EQ(Server::Session().uid, CloudAccount::Instance()->user.Uid);
    };
    Login();
    steps();
    link();
    EXPECT_TRUE(Server::KnowsAccount());
    std::string first = Server::Session().uid;
    UserAPI::logout();
    Login();
    steps();
    EXPECT_NE(Server::Session().uid, first);
    // The account already belongs to the first player's game, so this guest isn't linked to it and
    // goes on as he was.
    link();
    EXPECT_FALSE(Server::KnowsAccount()) << "he is a guest still";
    EXPECT_EQ(told, "in ended in ended ");
}

TEST_F(CloudAccountTest, TellsOnceWhenTheAccountIsUsedElsewhere) {
    Login();
    for (int i = 0; i < 4; ++i) Step();
    CloudAccount::Instance()->BindLoginDiff([this] { told += "elsewhere "; });
    // Replaces the heartbeat alone, and from here on it reports the use elsewhere with every beat.
    JavaMethods other(accountApi, {{"heartBeat", [](std::string object, std::string method) {
                                        Java::SendMessage(object, method, R"({"status": 10004})");
                                    }}});
    // Asks for a beat at once. The four steps after it last 0.08 seconds together, too short to
    // wait for the next regular one.
    Moments::Resumed();
    for (int i = 0; i < 4; ++i) Step();
    EXPECT_EQ(told, "in elsewhere ") << "as soon as the player is back";
    // Another 1000 seconds leave time for more beats, none of which may tell the player again.
    for (int i = 0; i < 10; ++i) Step(100);
    EXPECT_EQ(told, "in elsewhere ");
    EXPECT_FALSE(CloudAccount::isLoggin);
    EXPECT_TRUE(CloudAccount::Instance()->forceQuit);
}

// A server that never answers must not lock the start panel.
TEST_F(CloudAccountTest, ASilentServerFailsTheLogin) {
    std::string object;
    // Keeps the name of the object that waits for the answer and sends none, so that the test can
    // answer too late.
    JavaMethods silent(accountApi, {{"accountLogin", [&](bool, std::string name, std::string) { object = name; }}});
    Login();
    // After 10 seconds the login still waits; after 70 in all it has to have failed.
    Step(10);
    EXPECT_EQ(told, "");
    Step(60);
    EXPECT_EQ(told, "failed ");
    Java::SendMessage(object, "OnResult", R"({"status": 1, "data": {"user": {"uid": "9"}}})");
    Step();
    EXPECT_EQ(told, "failed ") << "the late answer belongs to nobody";
    // The failed attempt mustn't block the next one, which has to be waiting for its own answer.
    Login();
    EXPECT_TRUE(CloudAccount::Instance()->LoginWaiting);
}

}  // namespace
