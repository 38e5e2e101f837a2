/*
 * Checks which milestones of launches, chests and levels are noted in the shared metrics record,
 * and that the record survives being saved. Time is set through SyncTime, and Init starts the
 * record afresh before and after each test.
 */
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/SaveFields.h"
#include "game/sdk/Track.h"

namespace {

class MetricsTest : public testing::Test {
protected:
    MetricsTest() {
        SyncTime::Sync(first);
        InnerMetrics::Init(nullptr);
    }
    ~MetricsTest() override {
        SyncTime::Reset();
        InnerMetrics::Init(nullptr);
    }
    void AfterDays(double days) { SyncTime::Sync(first + int64_t(days * 24 * 60 * 60)); }

    const int64_t first = 1'700'000'000;
    // Bound before the constructor's body calls Init, so the tests rely on Init renewing the
    // record in place.
    SaveData_InnerMetrics& record = InnerMetrics::Record();
};

TEST_F(MetricsTest, MilestonesOfDays) {
    // Day 2 is also reached by a later launch, but days 7 and 30 need a launch on the day itself:
    // on day 9 the seventh is missed.
    struct {
        double day;
        bool day1, day2, day7, day30;
    } cases[] = {{0, true, false, false, false},
                 {1, true, true, false, false},
                 {7, true, true, true, false},
                 {9, true, true, false, false},
                 {30, true, true, false, true}};
    for (auto& [day, day1, day2, day7, day30] : cases) {
        SyncTime::Sync(first);
        InnerMetrics::Init(nullptr);
        // Called for its effect: it fixes the day from which the others are counted, so it must
        // come before time moves on.
        InnerMetrics::FirstLoginTime();
        AfterDays(day);
        AdjustEvents::OnLaunch();
        EXPECT_EQ(record.eventSentDay1, day1) << day;
        EXPECT_EQ(record.eventSentDay2, day2) << day;
        EXPECT_EQ(record.eventSentDay7, day7) << day;
        EXPECT_EQ(record.eventSentDay30, day30) << day;
    }
}

TEST_F(MetricsTest, ChestsCountForThreeDays) {
    for (int i = 0; i < 5; ++i) AdjustEvents::OnChestOpenedWithGem();
    EXPECT_TRUE(record.eventSent5PlusChestsOpenedWithGem);
    AfterDays(3.1);
    for (int i = 0; i < 5; ++i) AdjustEvents::OnChestOpenedWithGem();
    // Chests are still counted after three days, but ten of them no longer send the event for
    // seven.
    EXPECT_EQ(record.chestOpenWithGem, 10);
    EXPECT_FALSE(record.eventSent7PlusChestsOpenedWithGem);
}

TEST_F(MetricsTest, SavedUnderTheKeysOfOldSaves) {
    AdjustEvents::OnLevelComplete("Level_Grasslands_6");
    AdjustEvents::OnLevelComplete("Level_Grove_7_Challenge1");
    AdjustEvents::OnLevelComplete("Level_Home");
    Track::Disable();
    // Too large for 32 bits, so a field saved as an int would come back changed.
    record.firstLoginTime = 133'444'555'666'777'888;
    TvSyncObject saved = SaveData_InnerMetrics::fields.Export(record);
    EXPECT_TRUE(saved.GetBool(12));      // level 10
    EXPECT_FALSE(saved.GetBool(10));     // level 20
    EXPECT_TRUE(saved.GetBool(11));      // level 30
    EXPECT_FALSE(saved.ContainsKey(6));  // nothing was bought yet
    SaveData_InnerMetrics restored;
    SaveData_InnerMetrics::fields.Import(restored, saved);
    EXPECT_TRUE(restored.eventSentLevel10Complete);
    EXPECT_FALSE(restored.MetricsOn);
    EXPECT_EQ(restored.firstLoginTime, record.firstLoginTime);
    EXPECT_EQ(restored.FirstSession, record.FirstSession);
}

}  // namespace
