// Mails as the server sends them, and the list of those that were claimed.
#include "features/account/MailUIPanel.h"
#include "game/sdk/results/ArchiveAPI.h"
#include "game/sdk/services/MailAPI.h"
#include "game/ui/panels/UIUtil.h"
#include "publisher/Server.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Writes product, item, an x and the count without gaps. A reward by item has no product and reads
// "5x6"; one by product has item 0, so "mi10x2" is two of "mi1".
std::string Rewards(int type, const Json& value) {
    auto mail = MailHelper::ParseMail({{"id", 7}, {"type", type}, {"value", value}});
    std::string text;
    for (const RewardItem& each : mail->RewardValues)
        text += fmt::format("{}{}x{} ", each.ProductId, each.RewardItemId, each.RewardCount);
    return text;
}

TEST(MailItemTest, ReadsWhatCanBeRead) {
    // The second number is the item and the third the count. The first entry has no number in
    // front and the second is too short, so both are dropped; the fourth number of the last is
    // ignored. One bad entry doesn't spoil the rest.
    EXPECT_EQ(Rewards(2, R"(["a_3_10", "1_3", "4_5_6_7"])"), "5x6 ");
    EXPECT_EQ(Rewards(2, R"({"data": ["1_3_10"]})"), "3x10 ");
    EXPECT_EQ(Rewards(2, R"({"data": "1_3_10"})"), "");
    // A count that can't be read becomes 1, so the player still gets the product. The rewards may
    // also stand without the "data" around them, as in the next line.
    EXPECT_EQ(Rewards(12, R"({"data": {"mi1": 2, "mi2": "x"}})"), "mi10x2 mi20x1 ");
    EXPECT_EQ(Rewards(12, R"({"mi1": 3})"), "mi10x3 ");
    EXPECT_EQ(Rewards(12, R"({"data": 5})"), "");
    EXPECT_EQ(Rewards(2, "no JSON"), "");
    // Of the four, one isn't an object, one has no id and one has an empty id. The last remains.
    EXPECT_EQ(MailHelper::ParseMails(Json::parse(R"([5, {"title": "x"}, {"id": ""}, {"id": "1"}])")).size(), 1u);
}

class ClaimedMailsTest : public Saving {
protected:
    // The user is set by the answer to the login, so that is waited for before the game starts.
    ClaimedMailsTest() {
        Server::Reset();
        UserAPI::DoLogin(true, [](const LoginResult& result) { CloudAccount::Instance()->user = result.User; });
        Wait();
        Start();
        SaveAll({{"_playerData", Dictionary(1)}});
        CloudAccount::preMailDelList = {"1", "2"};
    }
    // These lists are static and would be carried into the next test.
    ~ClaimedMailsTest() override {
        CloudAccount::preMailDelList.clear();
        CloudAccount::deletedMails.clear();
        Server::Reset();
    }
    // Goes round ten times, since the answer to one request may start another that needs a worker
    // and frames of its own.
    static void Wait() {
        for (int i = 0; i < 10; ++i) {
            Worker::EndAll();
            Frames(0.1);
        }
    }
};

TEST_F(ClaimedMailsTest, OnlyWhatTheServerConfirmsLeavesTheList) {
    std::string asked;
    int status = 0, answers = 0;
    // Adds a mail while the request is under way, and reads the status at the time of the call, so
    // the test can change it between two requests.
    JavaMethods server("com.vantic.sdks.ferrowick.mail.MailAPI",
                       {{"receiveMails", [&](std::string ids, std::string object, std::string method) {
                             asked = ids;
                             CloudAccount::preMailDelList.push_back("3");  // claimed meanwhile
                             Java::SendMessage(object, method, fmt::format(R"({{"status": {}}})", status));
                         }}});
    CloudAccount::Instance()->ClearPreDelMailList([&] { ++answers; });
    Wait();
    EXPECT_EQ(asked, "1|2");
    EXPECT_EQ(CloudAccount::preMailDelList, (std::vector<std::string>{"1", "2", "3"}));
    // Takes out the "3" that the first request added, so the second starts from the same two
    // mails. When it is confirmed, just the ids that were sent may leave; emptying the whole list
    // would lose the "3" added meanwhile.
    CloudAccount::preMailDelList.pop_back();
    status = 1;
    CloudAccount::Instance()->ClearPreDelMailList([&] { ++answers; });
    Wait();
    EXPECT_EQ(CloudAccount::preMailDelList, std::vector<std::string>{"3"});
    // The callback came for the refused request as well as for the confirmed one.
    EXPECT_EQ(answers, 2);
    // An open panel may still show it.
    EXPECT_TRUE(CloudAccount::isPreDelMail("1"));
}

// What another device has uploaded is played next, and knows nothing of the goods.
TEST_F(ClaimedMailsTest, AMailStaysUntilTheCloudHasItsGoods) {
    bool isAsked = false;
    JavaMethods server("com.vantic.sdks.ferrowick.mail.MailAPI",
                       {{"receiveMails", [&](std::string, std::string, std::string) { isAsked = true; }}});
    CloudAccount::Instance()->SetCloudStorage(true);
    Wait();
    CloudAccount::Instance()->StopAll();  // forgets what it knew of the cloud
    // Uploaded past the CloudAccount, so to it this is the work of another device. The claimed
    // goods aren't in it, and the server mustn't be told to drop their mails yet.
    ArchiveAPI::Upload({{1, "1900000000"}, {3, "another game"}}, {});
    Wait();
    bool isAnswered = false;
    CloudAccount::Instance()->ClearPreDelMailList([&] { isAnswered = true; });
    Wait();
    // The caller gets his answer even though no request was sent, so he isn't left waiting.
    EXPECT_TRUE(isAnswered);
    EXPECT_FALSE(isAsked);
}

class LettersTest : public IslandTest {};

TEST_F(LettersTest, OnesThatCantBeFetchedArentGone) {
    JavaMethods server("com.vantic.sdks.ferrowick.mail.MailAPI",
                       {{"getMails", [](std::string object, std::string method) {
                             Java::SendMessage(object, method, R"({"status": 0})");
                         }}});
    // Set beforehand to show that a failed fetch leaves the red mark alone: there may still be
    // unread mails.
    MailUIPanel::isMailRed = true;
    NormalUIPanel* panel = UIUtil::GetNormalUIPanel("MailUIPanel");
    UIUtil::OpenView(panel);
    Frames(60);
    // The label of the empty list has to say that the mails weren't fetched, and not that there
    // are none.
    EXPECT_EQ(panel->Object().Find("Dialog/Empty")->Get<Label>()->Text(), ScriptLocalization::Get("Mail/NotFetched"));
    UIUtil::CloseCurrentView();
    Frames(60);
    EXPECT_TRUE(MailUIPanel::isMailRed);
    // The mark is static, so it is put back for the tests that follow.
    MailUIPanel::isMailRed = false;
}

}  // namespace
