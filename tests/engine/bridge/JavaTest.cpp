/*
 * Registers a class of plain functions under a Java name, calls them by name, and follows the
 * messages that they send back. Messages wait in the main thread's queue until Deliver, which the
 * tests call where a frame would. What arrives is kept in a list that outlives each test, so SetUp
 * clears it.
 */
#include "engine/bridge/Java.h"

#include <gtest/gtest.h>

#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"

namespace {

std::vector<std::string> heard;

class MessageTaker : public Component {
    DESCRIBED(MessageTaker, Component)
    void OnResult(std::string text) {
        heard.push_back(text);
        // Sent while messages are being delivered, so it has to wait for the next Deliver instead
        // of joining the current one.
        if (text == "again") Java::SendMessage("MessageTaker", "OnResult", "inner");
    }
    void OnNothing() { heard.push_back("nothing"); }
};
DESCRIBE(MessageTaker, OnResult, OnNothing)

const JavaMethods methods("test.Shop",
                          {
                              {"buy", [](std::string what, int count, double price,
                                         bool gift) { return fmt::format("{} {} {} {}", what, count, price, gift); }},
                              {"answer", [](std::string object, std::string method,
                                            std::string text) { Java::SendMessage(object, method, text); }},
                              {"count", [](JavaTexts texts) { return texts.size(); }},
                              {"fail", [] { throw JavaError("out of order"); }},
                          });

class JavaTest : public testing::Test {
protected:
    void SetUp() override { heard.clear(); }
    void TearDown() override {
        // Whatever still waits is delivered while its scene exists, and doesn't reach the next
        // test.
        MainThread::Deliver();
        Scene::Reset();
    }
    JavaClass shop{"test.Shop"};
};

TEST_F(JavaTest, CallsByName) {
    // The whole number 3 is accepted for a double. Below, a text isn't accepted for a number, nor
    // a missing argument, nor a text as an int result.
    EXPECT_EQ(shop.Call<std::string>("buy", "tea", 2, 3, true), "tea 2 3 true");
    EXPECT_EQ(shop.Call<int>("count", JavaTexts{"a", "b"}), 2);
    EXPECT_THROW(JavaClass("test.None"), JavaError);
    EXPECT_THROW(shop.Call("steal"), JavaError);
    EXPECT_THROW(shop.Call("buy", "tea"), JavaError);
    EXPECT_THROW(shop.Call("buy", "tea", "two", 3, true), JavaError);
    EXPECT_THROW(shop.Call<int>("buy", "tea", 2, 3, true), JavaError);
    EXPECT_THROW(shop.Call("fail"), JavaError);
}

TEST_F(JavaTest, AnswersComeInALaterFrameInOrder) {
    SceneObject::Create("MessageTaker").Add<MessageTaker>();
    shop.Call("answer", "MessageTaker", "OnResult", "again");
    // OnNothing takes no text, and is called all the same.
    shop.Call("answer", "MessageTaker", "OnNothing", "");
    EXPECT_TRUE(heard.empty());
    EXPECT_TRUE(MainThread::IsAwaiting());
    MainThread::Deliver();
    EXPECT_EQ(heard, (std::vector<std::string>{"again", "nothing"}));
    MainThread::Deliver();
    EXPECT_EQ(heard.back(), "inner");
}

TEST_F(JavaTest, AnswersToNobodyAreDropped) {
    SceneObject& object = SceneObject::Create("MessageTaker");
    object.Add<MessageTaker>();
    shop.Call("answer", "MessageTaker", "OnWrong", "1");
    shop.Call("answer", "MessageTaker", "OnResult", "2");
    // The second message was sent while its receiver lived, but on delivery there is nobody left
    // to take it.
    object.DestroyNow();
    MainThread::Deliver();
    EXPECT_TRUE(heard.empty());
}

TEST_F(JavaTest, WorkersDeliverToTheMainThread) {
    std::thread::id main = std::this_thread::get_id(), ran;
    Worker::Run([&] { MainThread::Post([&] { ran = std::this_thread::get_id(); }); });
    // Waits for the worker, so that its post is in the queue before Deliver looks there.
    Worker::EndAll();
    MainThread::Deliver();
    EXPECT_TRUE(ran == main);
    EXPECT_FALSE(MainThread::IsAwaiting());
}

}  // namespace
