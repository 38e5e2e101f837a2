/*
 * Feeds made-up publisher settings to the SDK's services and checks what the game gets to hear.
 * Tests that need a publisher hand JSON to the fixture, which stores it as a resource and has the
 * service read it again. Calls that answer later are followed by a step that ends the workers and
 * then delivers their messages, and only after it are the results compared. The tests of short
 * forms, reward texts and kept events work on plain values without a service, and the ping is
 * driven by hand, frame by frame, with a replaced ping function.
 */
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/services/QActivityAPI.h"
#include "game/sdk/services/ReachabilityPing.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/sdk/toolkit/USabrel.h"
#include "publisher/Server.h"
#include "publisher/Service.h"
#include "tests/game/DataFolder.h"

namespace {

class PublisherSdkTest : public testing::Test {
protected:
    // Reading again is what makes the new text count, so a test may publish several times, as the
    // one for activities does in each round.
    void Publish(const char* service) {
        Resources::AddText("settings/Service", service);
        Service::Read();
    }
    // The order matters: the workers have to be done before the main thread delivers, or what they
    // post last would still be waiting when the test compares.
    static void Answers() {
        Worker::EndAll();
        MainThread::Deliver();
    }
    ~PublisherSdkTest() override {
        Scene::Reset();
        Resources::Clear();
        // With the resources cleared, this second reading drops the settings of the test, which
        // would otherwise still hold in the next one.
        Service::Read();
    }
};

TEST_F(PublisherSdkTest, ThePublisherSteersTheGame) {
    Publish(R"({"param": {"two": 2, "text": "0", "word": "yes", "half": "0.5", "on": true}})");
    using Params = USDKUtils::UServerData;
    EXPECT_EQ(Params::GetServerParamI("two", 7), 2);
    // A text that is no number counts like a missing entry, so the caller's 7 comes back. "0.5"
    // below is a number in quotes and is read.
    EXPECT_EQ(Params::GetServerParamI("word", 7), 7);
    EXPECT_EQ(Params::GetServerParamI("missing", 7), 7);
    EXPECT_EQ(Params::GetServerParamF("half", 7), 0.5f);
    EXPECT_EQ(Params::GetServerParamS("word", ""), "yes");
    EXPECT_TRUE(Params::GetServerParamB("two", false));
    EXPECT_TRUE(Params::GetServerParamB("on", false));
    EXPECT_FALSE(Params::GetServerParamB("text", true));
    // In the three checks above the default is the opposite of what is expected, so the value must
    // come from the settings. Here both are true, so the check holds whether "yes" is read as true
    // or passed over for the default.
    EXPECT_TRUE(Params::GetServerParamB("word", true));
}

TEST_F(PublisherSdkTest, NoticesThatCantBeReadAreLeftOut) {
    // Ids 1 and 5 are news, as type 2 may stand as a number or in quotes. Id 4 has no type and
    // lands among the system notices. An id that is a word, a value of null and an entry that is
    // no object each cost just that entry.
    Publish(R"({"notices": [{"id": 1, "title": "News", "notice_type": 2}, {"id": "word", "notice_type": 2},
                            {"id": 3, "notice_type": 2, "value": null}, {"id": 4}, "none",
                            {"id": 5, "notice_type": "2"}]})");
    std::vector<int64_t> news, system;
    // The inner function holds a reference to the caller's list and not to the parameter, so it
    // stays good after this one has returned. The lists must live until the answers are delivered.
    auto into = [](std::vector<int64_t>& ids) {
        return [&ids](const std::string&, const std::vector<QGameNoticeItem>& notices) {
            for (const QGameNoticeItem& each : notices) ids.push_back(each.id);
        };
    };
    QCommonAPI::getGameNotice(false, into(news));
    QCommonAPI::getGameNotice(true, into(system));
    Answers();
    EXPECT_EQ(news, (std::vector<int64_t>{1, 5}));
    EXPECT_EQ(system, (std::vector<int64_t>{4}));
}

TEST_F(PublisherSdkTest, PlayersNumbersHaveAShortForm) {
    // Nothing at all gives a placeholder. Long numbers are shortened, while short ones such as 12
    // and 30, words, and numbers with a minus sign come back as they are.
    const char* cases[][2] = {{"", "-*-"},
                              {"12", "12"},
                              {"123456789012", "A1CBE991A14"},
                              {"987654321", "FBAH8CK3"},
                              {"10000030", "#CAB4A"},
                              {"30", "30"},
                              {"guest", "guest"},
                              {"-12345", "-12345"}};
    for (auto& [uid, shown] : cases) EXPECT_EQ(QCommonAPI::ConvertToDisplayUID(uid), shown);
}

// A reward reads type_item_count. Type 3 has its meaning in the item: -1 opens all levels, 0 the
// next one, and 1 those up to the count, so "3_1_9" goes up to 9. An unknown type keeps its
// numbers, while a text without parts gives -1 for both.
TEST_F(PublisherSdkTest, RewardTexts) {
    struct {
        const char* text;
        GRewardType type;
        int item, count;
    } cases[] = {{"1_1001_5", GRewardType::AddItems, 1001, 5},  {"2_7_1", GRewardType::UpgradeItem, 7, 1},
                 {"3_-1_0", GRewardType::OpenAllLevels, -1, 0}, {"3_0_0", GRewardType::UnlockNext, 0, 0},
                 {"3_1_9", GRewardType::UnlockUpTo, 1, 9},      {"9_1_1", GRewardType::Unknown, 1, 1},
                 {"word", GRewardType::Unknown, -1, -1}};
    for (auto& [text, type, item, count] : cases) {
        GRewardItem read = GRewardItem::Parse(text);
        EXPECT_EQ(read.type, type) << text;
        EXPECT_EQ(read.itemId, item) << text;
        EXPECT_EQ(read.count, count) << text;
    }
}

// The second start must not bring a second message. The publisher's showConfigDialog of 0 takes
// effect only when the answers are delivered, so the flag is still true right after both calls.
TEST_F(PublisherSdkTest, TheSdkStartsOnceAndBringsItsParameters) {
    Publish(R"({"param": {"showConfigDialog": 0, "list": [1, 2]}})");
    int messages = 0;
    USabrel::OnGotPackageListData.Add(nullptr, [&] { ++messages; });
    USabrel::initSDK();
    USabrel::initSDK();
    EXPECT_TRUE(USDKUtils::UServerData::isNeedCurrencyConfirm);
    Answers();
    // The listener refers to a local counter and has to leave the event before the test ends.
    USabrel::OnGotPackageListData.Clear();
    EXPECT_EQ(messages, 1);
    EXPECT_FALSE(USDKUtils::UServerData::isNeedCurrencyConfirm);
    // A value that is no text is handed out as compact JSON, so the list loses its space.
    EXPECT_EQ(USDKUtils::UServerData::GetServerParamS("list", ""), "[1,2]");
}

// "a" and "b" come while nobody listens and are kept in order. The first listener takes them at
// once and uses them up, so the second hears just the "c" that is sent to both.
TEST_F(PublisherSdkTest, LostOrdersWaitForTheFirstListener) {
    KeptEvent orders;
    orders("a");
    orders("b");
    std::string first, second;
    orders.Add(nullptr, [&](const std::string& order) { first += order; });
    orders.Add(nullptr, [&](const std::string& order) { second += order; });
    orders("c");
    EXPECT_EQ(first, "abc");
    EXPECT_EQ(second, "c");
}

// Neither case nor a space in front matters for a code, and a code may be redeemed again by the
// same player or by another. The expected text is one word for each of the five tries: two
// refusals, then the gift three times.
TEST_F(PublisherSdkTest, CodesAreAnsweredAgain) {
    DataFolder folder;
    Publish(R"({"codes": [{"code": "Spring", "data": ["1_3_10"]}]})");
    std::string answers;
    auto redeem = [&](const char* code) {
        USDKUtils::UCommon::GetCDKeyDataWithDealResultByGame(code, [&](bool good, const std::string& data) {
            answers += good ? JsonHelper::ParseToJson(data)["data"][0].get<std::string>() + " " : "no ";
        });
        // Each try is delivered before the next, which keeps the answers in the order of the
        // calls.
        Answers();
    };
    Server::SetSession({"1", "Fern", 1});
    for (const char* code : {"summer", "", " spring", "SPRING"}) redeem(code);
    Server::SetSession({"2", "Moss", 1});
    redeem("Spring");
    Server::Reset();
    EXPECT_EQ(answers, "no no 1_3_10 1_3_10 1_3_10 ");
}

// A found activity is written as its id and then item x count for each reward, so "1_3_10" gives
// 3x10. The rewards may be a list or JSON within a text, even two layers deep. A reward field that
// can't be read leaves an activity without tiers, but a reward with just two parts, "1_3", leaves
// the whole list empty, activity 8 included.
TEST_F(PublisherSdkTest, ActivitiesBringTheirTiers) {
    auto read = [&](const char* activities) {
        // Doubled braces stand for single ones in a format text, so the list ends up in an object
        // under "activities".
        Publish(fmt::format("{{\"activities\": {}}}", activities).c_str());
        // These words remain if the callback isn't called by the time the answers are delivered,
        // which tells that apart from an empty list.
        std::string found = "none came";
        QActivityAPI::GetConfig([&](const ActivityConfig& config) {
            found = std::to_string(config.StatusCode);
            for (const ActivityConfigItem& each : config.Configs) {
                found += fmt::format(" {}:", each.ActId);
                for (const ActivityConfigItemReward& tier : each.Rewards)
                    for (const RewardItem& item : tier.Rewards)
                        found += fmt::format("{}x{},", item.RewardItemId, item.RewardCount);
            }
        });
        Answers();
        return found;
    };
    const char* cases[][2] = {
        {R"([{"id": 0}, {"type": 3001}, 5])", "1"},
        {R"([{"id": 7, "reward": [{"id": 1, "reward": ["1_3_10", "2_20001_1"]}, {"reward": ["x"]}]}])",
         "1 7:3x10,20001x1,"},
        {R"([{"id": "7", "reward": "[{\"id\": 1, \"reward\": \"[\\\"1_3_10\\\"]\"}]"}])", "1 7:3x10,"},
        {R"([{"id": 7, "reward": "soon"}])", "1 7:"},
        {R"([{"id": 7, "reward": [{"id": 1, "reward": ["1_3"]}]}, {"id": 8}])", "1"}};
    for (auto& [activities, expected] : cases) EXPECT_EQ(read(activities), expected) << activities;
}

// The number before the dash names the address where it went wrong, 70001 for the first and 70002
// for the second. After the dash, 1 means no answer in time and 2 a failed ping. If both answer,
// the result is empty.
TEST_F(PublisherSdkTest, ThePingTellsWhereTheWayEnds) {
    struct {
        int first, second;  // milliseconds; -1 fails, -2 never answers
        const char* result;
    } cases[] = {{5, 7, ""}, {-2, 7, "70001-1"}, {-1, 7, "70001-2"}, {5, -1, "70002-2"}, {5, -2, "70002-1"}};
    for (auto& [first, second, expected] : cases) {
        auto& probe = SceneObject::Create("Probe").Add<ReachabilityPing>();
        probe.startPing = [&](const std::string& address) {
            auto ping = std::make_shared<Ping>();
            int time = address == probe.addresses[0] ? first : second;
            // Both -1 and -2 become -1 here, and only done tells them apart: a ping that failed is
            // finished, a silent one never is.
            ping->milliseconds = std::max(time, -1);
            ping->done = time > -2;
            return ping;
        };
        std::vector<std::string> results;
        probe.StartPing([&](const std::string& result) { results.push_back(result); });
        // Eight frames of a second each are enough for an address that stays silent to be given
        // up. The list of results belongs to this round, so the probe must have reported by then,
        // and exactly once.
        for (int frame = 0; frame < 8; ++frame) {
            Clock::Advance(1);
            Scene::RunStarted();
            Scene::EachFrame();
        }
        EXPECT_EQ(results, std::vector<std::string>{expected});
    }
    Clock::Reset();
}

}  // namespace
