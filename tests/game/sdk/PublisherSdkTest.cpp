#include <gtest/gtest.h>

#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "publisher/Service.h"

namespace {

class PublisherSdkTest : public testing::Test {
protected:
    void Publish(const char* service) {
        Resources::AddText("settings/Service", service);
        Service::Read();
    }
    static void Answers() {
        Worker::EndAll();
        MainThread::Deliver();
    }
    ~PublisherSdkTest() override {
        Scene::Reset();
        Resources::Clear();
        Service::Read();
    }
};

TEST_F(PublisherSdkTest, ThePublisherSteersTheGame) {
    Publish(R"({"param": {"two": 2, "text": "0", "word": "yes", "half": "0.5", "on": true}})");
    using Params = USDKUtils::UServerData;
    EXPECT_EQ(Params::GetServerParamI("two", 7), 2);
    EXPECT_EQ(Params::GetServerParamI("word", 7), 7);
    EXPECT_EQ(Params::GetServerParamI("missing", 7), 7);
    EXPECT_EQ(Params::GetServerParamF("half", 7), 0.5f);
    EXPECT_EQ(Params::GetServerParamS("word", ""), "yes");
    EXPECT_TRUE(Params::GetServerParamB("two", false));
    EXPECT_TRUE(Params::GetServerParamB("on", false));
    EXPECT_FALSE(Params::GetServerParamB("text", true));
    EXPECT_TRUE(Params::GetServerParamB("word", true));
}

TEST_F(PublisherSdkTest, NoticesThatCantBeReadAreLeftOut) {
    Publish(R"({"notices": [{"id": 1, "title": "News", "notice_type": 2}, {"id": "word", "notice_type": 2},
                            {"id": 3, "notice_type": 2, "value": null}, {"id": 4}, "none",
                            {"id": 5, "notice_type": "2"}]})");
    std::vector<int64_t> news, system;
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

}  // namespace
