// What the publisher's statistics get to read.
#include <gtest/gtest.h>

#include "engine/host/Log.h"
#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/pay/Payment.h"
#include "game/sdk/toolkit/ULogManager.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "tests/game/DataFolder.h"

namespace {

class StatisticsTest : public testing::Test {
protected:
    StatisticsTest() {
        // Charge 5 costs 4.99 and charge 6 a round 20. The tests use 77 as a charge that isn't
        // listed.
        U3DPayConfig::Read(Json::parse(R"({"items": [
            {"chargeId": 5, "displayName": "Purse", "gpName": "purse", "gpPrice": 4.99},
            {"chargeId": 6, "displayName": "Chest", "gpName": "chest", "gpPrice": 20, "isMonthly": 1}]})"));
    }
    // All these settings are static and outlive the test. Several tests switch them, so they are
    // put back here even if a test stops halfway.
    ~StatisticsTest() override {
        U3DPayConfig::GPPayItems.clear();
        Payment::test = Payment::checkChargeCountryBySDK = false;
        U3DPayConfig::mChargeType = EnumChargeType::GooglePlay;
        USDKUtils::UCommon::isServiceThere = true;
        Scene::Reset();
    }
    // The last of the log's lines that the statistics wrote.
    template <class Function>
    static std::string Told(Function&& send) {
        // The log is emptied first, so a line found afterwards comes from this call. An empty
        // result means that nothing was reported.
        Log::Clear();
        send();
        for (size_t i = Log::Lines().size(); i-- > 0;)
            if (std::string line = Log::Lines()[i].text; line.starts_with("log ") || line.find("purse") != line.npos)
                return line;
        return "";
    }
    DataFolder folder;
};

TEST_F(StatisticsTest, EachLogHasItsValues) {
    // The second one leaves out its last values, and their defaults show in the log: the path
    // becomes -1.
    const ULogData buys{ULogData::BuyItem, 1001, 3, 7}, upgrades{ULogData::UpgradeItem, 1001};
    // The hero id joins the kind of change and the item, 1_1001 for buying and 4_1001 for
    // upgrading. The charge's money is held as a float, so 4.99 appears as 4.989999771118164 once
    // it is written with the digits of a double.
    const struct {
        std::function<void()> send;
        const char* told;
    } cases[]{
        {LogSender::SendStartGameLog,
         R"(log 1 {"DeathScore":-1,"DeathDistance":-1,"DeathRoadName":1,"DeathRevieveCount":-1,)"
         R"("DeathCoinCollection":0,"DeathGameTime":0,"DeathResult":-100})"},
        {[&] { ULogManager::sendConsumeLog(50, 2, buys); },
         R"(log 2 {"ConsumeHeroId":"1_1001","ConsumeCardNum":2,"ConsumeItemId":1001,"ConsumeDiamondNum":50,)"
         R"("ConsumePath":7,"ConsumeMaxLevel":1})"},
        {[&] { LogSender::SendPaymentLog(5, upgrades); },
         R"(log 3 {"ChargeId":5,"ChargeHeroId":"4_1001","ChargeMoney":4.989999771118164,"ChargeLevel":1,)"
         R"("ChargePath":-1,"ChargeMaxLevel":1})"},
        {[] { USDKUtils::ULogSender::SendPageLog(false, "a", "b", "c"); },
         R"(log 8 {"PageType":2,"PageFrom":"a","PageTo":"b","PageRemark":"c"})"},
        {[] {
             // Charge 77 isn't in the price list and is left out of the report. When it is the
             // only one, as further down, no line is written at all.
             Analystics::SendViewCharges("Shop", {5, 77});
         },
         R"(Shop shows [{"id":"purse","name":"Purse","index":"5","price":"4.99"}])"},
        {[] { Analystics::SendChargeSuccess("Shop", 5); },
         R"(Shop sold {"id":"purse","name":"Purse","index":"5","price":"4.99"})"},
        {[] { Analystics::SendViewCharges("Shop", {77}); }, ""},
        {[&] { ULogManager::OnItemCountChangeEvt(2, 5, buys); }, ""},
        {[&] {
             // The flag stays off after this case until the fixture sets it back, so this case has
             // to remain the last. A gain of items, just above, isn't reported even while the
             // service is there.
             USDKUtils::UCommon::isServiceThere = false;
             ULogManager::OnItemCountChangeEvt(2, -5, buys);
         },
         ""},
    };
    for (const auto& each : cases) EXPECT_EQ(Told(each.send), each.told);
}

TEST_F(StatisticsTest, ThePublisherChoosesItsLogs) {
    using Type = LogSender::Type;
    // The order counts, since the state is kept from round to round. After the first answer
    // Consume is on and the other two are off. An empty text, a status of 0, an empty list and a
    // word in place of a number must then leave that as it is.
    for (const char* answer : {R"({"status": 1, "data": [1, "1", 0]})", "", R"({"status": 0, "data": [0]})",
                               R"({"status": 1, "data": []})", R"({"status": 1, "data": ["all"]})"}) {
        ULogManager::onGotInitLog(answer);
        EXPECT_TRUE(ULogManager::IsLogOn(Type::Consume)) << answer;
        EXPECT_FALSE(ULogManager::IsLogOn(Type::Charge)) << answer;
        EXPECT_FALSE(ULogManager::IsLogOn(Type::PageJump)) << answer;
    }
}

TEST_F(StatisticsTest, ChargesGoThroughTheFacade) {
    std::string answers;
    auto answer = [&](bool paid) { answers += paid ? "paid " : "no "; };
    // Stands in for the store's Java class: Buy reports success at once to the object whose name
    // it is given. The callback runs only when the main thread delivers that message.
    JavaMethods store(
        "com.vantic.sdks.pay.Payment",
        {{"Buy", [](std::string, bool, std::string taker) { Java::SendMessage(taker, "OnSuccess", ""); }}});
    auto charge = [&] {
        KetraSDK::DoCharge(5, answer);
        MainThread::Deliver();
    };
    // A paid charge is both reported to the statistics and added to the sum of the day.
    EXPECT_NE(Told(charge).find("log 3"), std::string::npos);
    EXPECT_FLOAT_EQ(KetraSDK::TodayPay(), 4.99f);
    KetraSDK::test = true;
    charge();
    // In test mode the game is told "paid" as usual, but the day's sum must stay at the one real
    // purchase.
    EXPECT_FLOAT_EQ(KetraSDK::TodayPay(), 4.99f) << "nothing was paid";
    KetraSDK::test = false;
    KetraSDK::checkChargeCountryBySDK = true;
    charge();
    // With this charge type the same store and charge give a refusal, the "no" at the end of the
    // answers.
    U3DPayConfig::mChargeType = EnumChargeType::OPPO;
    charge();
    EXPECT_EQ(answers, "paid paid paid no ");
}

TEST_F(StatisticsTest, TheStoreAnswersEachChargeOnce) {
    std::string answers;
    auto answer = [&](bool paid) { answers += paid ? "paid " : "no "; };
    {
        JavaMethods store("com.vantic.sdks.pay.Payment", {{"Buy", [](std::string, bool, std::string taker) {
                                                               // The store reports success and failure for one
                                                               // purchase. The first message settles it, and the
                                                               // second must not reach the game.
                                                               for (const char* told : {"OnSuccess", "OnFail"})
                                                                   Java::SendMessage(taker, told, "");
                                                           }}});
        KetraSDK::DoCharge(5, answer);
        MainThread::Deliver();
    }
    JavaMethods closed("com.vantic.sdks.pay.Payment",
                       {{"Buy", [](std::string, bool, std::string) { throw JavaError("it is closed"); }}});
    KetraSDK::DoCharge(5, answer);
    EXPECT_EQ(answers, "paid no ");
    // A callback object left behind would wait for ever, so none may remain, neither after a
    // success nor after the error.
    EXPECT_TRUE(Scene::FindAll<U3DPayCallback>().empty()) << "nobody waits any more";
}

// What the store says about a price goes first. It knows just the purse here, so charge 6 falls
// back on its listed 20, shown as "USD 20". With false as second argument there is no such
// fallback, and a charge that neither side knows gives nothing.
TEST_F(StatisticsTest, AChargeTheStoreDoesntKnowHasOurPrice) {
    JavaMethods store("com.vantic.sdks.pay.Payment",
                      {{"getChargeDetailImmediate", [](std::string product) {
                            return std::string(product == "purse" ? R"({"price": "5 €"})" : "");
                        }}});
    EXPECT_EQ(KetraSDK::getChargeDetailImmediate(5)->mPrice, "5 €");
    EXPECT_EQ(KetraSDK::getChargeDetailImmediate(6)->getDisplayPrice(), "USD 20");
    EXPECT_FALSE(KetraSDK::getChargeDetailImmediate(6, false));
    EXPECT_FALSE(KetraSDK::getChargeDetailImmediate(77));
}

}  // namespace
