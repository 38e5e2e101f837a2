// How the toolkit finds a price, and what becomes of a charge.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/scene/Scene.h"
#include "game/sdk/pay/Payment.h"
#include "game/sdk/toolkit/UPay.h"
#include "tests/game/DataFolder.h"

using USDKUtils::UPay;

namespace {

class PayTest : public testing::Test {
protected:
    // The charges and packs are deliberately uneven: ids and money come as numbers or as digits in
    // quotes, while 7, "no item" and "1_x" can't be used and must not spoil their neighbours. In a
    // pack text the entries are parted by "|". The first number tells buying (1) from upgrading
    // (0), the second is the count, the eighth place names the charge and the tenth, where there
    // is one, the pack's id, as the 12 of item 300.
    PayTest() {
        Payment::test = true;
        Clock::Advance(10);
        UPaymentConfigManager::Read(R"({"charges": [{"cId": 3, "money": 1.5}, {"cId": "4", "money": "2.5"}, 7],
            "items": [{"itemId": 2, "content": "1_10_0_0__0_0_4_|1_5_0_0__0_0_3_|0_2_7_0__0_0_0_"},
                      {"itemId": 300, "content": "1_1_0_0__0_0_3__12|1_x"}, "no item"]})");
    }
    ~PayTest() override {
        Payment::test = false;
        // The hook may hold references to a test's local variables, so it has to go before the
        // next test charges anything.
        UPay::BeforeStartCharge = {};
        UPaymentConfigManager::Read("{}");
        Clock::Reset();
        Scene::Reset();
    }
    // Only an answer given before Buy returns is seen; otherwise "nothing" is left. The callback
    // refers to the local string, so an answer that is kept for later must not be called once this
    // method has returned.
    std::string Buy(int item) {
        std::string told = "nothing";
        UPay::Buy(item, 1, [&](const UPayResult& result, int value, int type) {
            told = fmt::format("{} {} {}", int(result.code), value, type);
        });
        return told;
    }
    DataFolder folder;
};

// Item 2 is sold in fives and tens: 7 gets the 10, 20 gets the largest there is, and 7 with exact
// set gets none. That fallback has its limit, as item 300 with its single pack of 1 gives nothing
// for 2.
TEST_F(PayTest, TheSmallestPackThatIsLargeEnoughIsFound) {
    const struct {
        int item, count;
        UDealPayReason reason;
        bool exact;
        int found;
    } cases[]{{2, 5, UDealPayReason::Buy, false, 5},     {2, 7, UDealPayReason::Buy, false, 10},
              {2, 20, UDealPayReason::Buy, false, 10},   {2, 7, UDealPayReason::Buy, true, 0},
              {2, 1, UDealPayReason::Upgrade, false, 2}, {300, 2, UDealPayReason::Buy, false, 0},
              {301, 1, UDealPayReason::Buy, false, 0}};
    for (const auto& [item, count, reason, exact, found] : cases) {
        const UPayItem* pack = UPay::GetPayConfigItem(item, count, reason, exact);
        EXPECT_EQ(pack ? pack->count : 0, found) << item << " x" << count;
    }
    EXPECT_EQ(UPay::GetPayConfigItem(300, 1, UDealPayReason::Buy)->id, 12);
    EXPECT_EQ(UPay::GetPayConfigItem(2, 1, UDealPayReason::Buy)->ToString(), "购买 5个需要￥1.5(计费点3)");
}

// Item 300 leads to charge 3, whose 1.5 is then the total. Item 5 has no pack and is turned down
// with -1 for both numbers, without adding to the total.
TEST_F(PayTest, EachChargeIsAnsweredOnceAndCounted) {
    EXPECT_EQ(Buy(300), "1 3 4");
    EXPECT_EQ(Buy(5), "3 -1 -1");
    EXPECT_FLOAT_EQ(UPay::TotalPay(), 1.5f);
    EXPECT_EQ(UPay::GetPaySuccessTimes(3), 1);

    // The hook keeps the answer and nobody calls it, so this charge stays open and the next one is
    // refused with code 2. Three seconds later a new charge may start although the old one was
    // never answered.
    UPay::Next next;
    UPay::BeforeStartCharge = [&](int, UPay::Next answer) { next = std::move(answer); };
    EXPECT_EQ(Buy(300), "nothing");
    EXPECT_EQ(Buy(300), "2 -1 -1") << "one is under way";
    Clock::Advance(3);
    EXPECT_EQ(Buy(300), "nothing");
    UPay::BeforeStartCharge = [](int, const UPay::Next& answer) { answer(false, false); };
    Clock::Advance(3);
    EXPECT_EQ(Buy(300), "4 3 4");
    // A charge refused by the hook still reports its numbers, 3 and 4, but the count of successes
    // stays at 1.
    EXPECT_EQ(UPay::GetPaySuccessTimes(3), 1);
}

TEST_F(PayTest, TheStoresPriceIsShown) {
    // The amounts are millionths of the currency unit: 4'990'000 is 4.99. A whole amount loses its
    // decimals, any other keeps two, so 5.5 is shown as 5.50.
    const std::pair<int64_t, const char*> prices[]{
        {4'990'000, "USD 4.99"}, {5'000'000, "USD 5"}, {5'500'000, "USD 5.50"}};
    for (const auto& [micros, text] : prices)
        EXPECT_EQ(SkuDetails({{"price_amount_micros", micros}, {"price_currency_code", "USD"}}).getDisplayPrice(),
                  text);
}

}  // namespace
