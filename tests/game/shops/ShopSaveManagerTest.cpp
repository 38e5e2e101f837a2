// When the shops get new goods, and what is kept of them.
#include "features/shops/state/ShopSaveManager.h"

#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "game/core/time/SyncTime.h"

namespace {

// Sets the date by hand, asks the manager to refresh and looks whether the old goods are still
// there. Each test starts from an empty state, as a refresh depends on the time of the one before.
// The last test needs no time and takes a record through import and export.
class ShopSaveManagerTest : public testing::Test {
protected:
    ShopSaveManagerTest() {
        SyncTime::Reset();
        ShopSaveManager::state = {};
    }
    ~ShopSaveManagerTest() override {
        ShopSaveManager::state = {};
        Clock::Reset();
    }
    // Hours count from one fixed moment, so a smaller number than before sets the clock back.
    static void At(double hours) { Date::SetNow(Date(2026, 3, 2, 10).AddHours(hours)); }
    // What the last goods left shows whether new ones came.
    static bool Refreshes(double hours) {
        At(hours);
        ShopSaveManager::state.specialShopLimitedItems_Ocean = {{.m_prefabId = "old"}};
        ShopSaveManager::CheckRefresh();
        return ShopSaveManager::state.specialShopLimitedItems_Ocean.empty() ||
               ShopSaveManager::state.specialShopLimitedItems_Ocean[0].m_prefabId != "old";
    }
    static double HoursLeft() { return ShopSaveManager::GetNextRefreshTime() / 3600; }
};

TEST_F(ShopSaveManagerTest, NewGoodsComeInStepsOfSixHoursFromTheFirstTime) {
    EXPECT_TRUE(Refreshes(0));
    EXPECT_NEAR(HoursLeft(), 6, 0.01);
    EXPECT_FALSE(Refreshes(5.99));
    EXPECT_TRUE(Refreshes(13));  // once for both steps
    // The steps stay at 6, 12 and 18 hours, so at 13 there are 5 left and not 6.
    EXPECT_NEAR(HoursLeft(), 5, 0.01);
}

TEST_F(ShopSaveManagerTest, NobodyWaitsLongerWhenTheClockIsSetBack) {
    EXPECT_TRUE(Refreshes(100));
    EXPECT_FALSE(Refreshes(0));
    // The next goods were due at hour 106. With the clock back at 0 the wait is cut to one step of
    // 6 hours.
    EXPECT_NEAR(HoursLeft(), 6, 0.01);
    EXPECT_TRUE(Refreshes(6.01));
}

TEST_F(ShopSaveManagerTest, AnIslandsGoodsCanBeNewAlone) {
    Refreshes(0);
    At(2);
    SaveData_Shop& state = ShopSaveManager::state;
    state.specialShopLimitedItems_Ocean = state.specialShopLimitedItems_MagicLevel = {{.m_prefabId = "old"}};
    ShopSaveManager::ForceRefresh(LandType::ActivityLand_Magic_last);
    EXPECT_EQ(state.specialShopLimitedItems_Ocean.size(), 1u);
    EXPECT_TRUE(state.specialShopLimitedItems_MagicLevel.empty());
    // The forced refresh leaves the schedule alone: due at 6, now 2, so 4 remain.
    EXPECT_NEAR(HoursLeft(), 4, 0.01);
}

TEST_F(ShopSaveManagerTest, TheRecordKeepsWhatItDoesntKnow) {
    TvSyncObject stored;
    stored.SetValue(4, true);
    stored.SetValue(12, "12345");
    // No field of the shop takes key 2, yet the nested object must still be there after the
    // export.
    TvSyncObject pass;
    pass.SetValue(0, 3);
    stored.SetValue(2, pass);
    SaveData_Shop shop;
    SaveData_Shop::fields.Import(shop, stored);
    EXPECT_TRUE(shop.DidPurchaseStarterPack);
    // The time is stored as text and read as a number.
    EXPECT_EQ(shop.lastRefreshTime, 12345);
    shop.purchaseLimitItems = {{"gems", 5}, {"gems", 7}, {"wood", 6}};

    TvSyncObject again = SaveData_Shop::fields.Export(shop);
    EXPECT_EQ(again.GetSyncObjectReference(2).GetInt(0), 3);
    EXPECT_FALSE(again.ContainsKey(14));
    SaveData_Shop restored;
    SaveData_Shop::fields.Import(restored, again);
    ASSERT_EQ(restored.purchaseLimitItems.size(), 2u);  // an offer stands once
    // Of the two entries for gems the later one wins, 7 over 5, and it keeps the first place.
    EXPECT_EQ(restored.purchaseLimitItems[0].disappearTime, 7);
}

}  // namespace
