/*
 * Checks how answers that arrive as text get back to the code that asked. Messages are sent to
 * scene objects by name, as the Java side does, and reach their callbacks when the main thread
 * delivers them. Other tests give answer texts straight to the parsers and look at the record that
 * comes out, whether the text is sound or not. The last one pins down the encoding of stored keys.
 */
#include <gtest/gtest.h>

#include "engine/bridge/Java.h"
#include "engine/host/Clock.h"
#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"
#include "game/sdk/results/MD5Code.h"
#include "game/sdk/results/UserAPI.h"

namespace {

class ResultsTest : public testing::Test {
protected:
    ~ResultsTest() override {
        Scene::Reset();
        Clock::Reset();
    }
};

TEST_F(ResultsTest, EachAnswerFindsItsOwnCallback) {
    Clock::Drive(0);  // both fall into one tick
    std::string heard;
    std::string first =
        StringCallback::createCallback("get", [&](const std::string& text) { heard += "1" + text; }).Name();
    std::string second =
        StringCallback::createCallback("get", [&](const std::string& text) { heard += "2" + text; }).Name();
    // The same prefix in the same tick must still give two names, since an answer finds its
    // callback by nothing but the name.
    EXPECT_NE(first, second);
    Java::SendMessage(second, "OnResult", "b");
    // The callback takes one answer, so "late" is dropped. As the second is answered before the
    // first, the expected text begins with 2.
    Java::SendMessage(second, "OnResult", "late");
    Java::SendMessage(first, "OnResult", "a");
    MainThread::Deliver();
    EXPECT_EQ(heard, "2b1a");
    // An object made for a single callback is gone once it has been answered.
    EXPECT_FALSE(Scene::Find(first));
}

// Here the callbacks sit on an object that others share. One message answers both of them and they
// are removed, but the object itself must stay, unlike one that was made for a single callback.
TEST_F(ResultsTest, TheLinkObjectOutlivesItsAnswers) {
    SceneObject& link = SceneObject::Create("SDKLinkUI");
    int answers = 0;
    for (int i = 0; i < 2; ++i) link.Add<StringCallback>().callback = [&](const std::string&) { ++answers; };
    Java::SendMessage("SDKLinkUI", "OnResult", "");
    MainThread::Deliver();
    EXPECT_EQ(answers, 2);
    EXPECT_FALSE(link.Get<StringCallback>());
    EXPECT_FALSE(link.IsDoomed());
}

// The callback runs exactly once for any text, so callers can rely on it to end their waiting. A
// text that holds no JSON object counts as a failed connection with status 0. An object without a
// whole number as status, such as 1.5, did arrive but gets -1; "1" in quotes is as good as 1.
TEST_F(ResultsTest, ARecordComesWhateverTheAnswerIs) {
    struct {
        const char* text;
        int status;
        bool success, net;
    } cases[] = {{"", 0, false, false},
                 {"words", 0, false, false},
                 {"[1]", 0, false, false},
                 {"{\"msg\":\"x\"}", -1, false, true},
                 {"{\"status\":\"1\"}", 1, true, true},
                 {"{\"status\":1.5}", -1, false, true}};
    for (auto& [text, status, success, net] : cases) {
        int answers = 0;
        ServerResultCall::Call<LoginResult>(text, [&](const LoginResult& result) {
            ++answers;
            EXPECT_EQ(result.StatusCode, status) << text;
            EXPECT_EQ(result.Success(), success) << text;
            EXPECT_EQ(result.NetSuccess(), net) << text;
        });
        EXPECT_EQ(answers, 1);
    }
}

TEST_F(ResultsTest, ReadsMailMarkAndRemoteLogin) {
    // Only 1, plain or in quotes, means there is mail; 2, true and null don't. Status 10004 is the
    // one taken as a login elsewhere, whatever the mail says.
    for (auto [mail, has] : {std::pair("1", true), {"\"1\"", true}, {"2", false}, {"true", false}, {"null", false}}) {
        HeartStatus status;
        status.Parse(Json::parse(fmt::format(R"({{"status": 10004, "data": {{"mail": {}}}}})", mail)));
        EXPECT_EQ(status.HasMail, has) << mail;
        EXPECT_TRUE(FerrowickHelper::CheckIsDiffLogin(status));
    }
}

// The sums a player has spent are stored under such keys.
TEST_F(ResultsTest, HiddenKeysStayTheSame) {
    // If the encoding changed, sums stored under the old keys would no longer be found, so the
    // expected texts here must not be adapted to new code.
    EXPECT_EQ(MD5Code::Encode(""), "");
    EXPECT_EQ(MD5Code::Encode("T"), "E0");
    EXPECT_EQ(MD5Code::Encode("TotalPay_"), "E6mdHFa@HGUO");
    // The bytes count and not the characters: this sign has three in UTF-8 and gives four
    // characters, just as the nine of "TotalPay_" give twelve.
    EXPECT_EQ(MD5Code::Encode("龙").size(), 4u);
}

}  // namespace
