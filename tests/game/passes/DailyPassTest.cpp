// Gems for thirty days: once a day, and nothing for days without a visit.
#include "features/passes/daily/DailyPass.h"

#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/save/records/PlayerRecord.h"
#include "tests/game/objects/IslandTest.h"

// Moves the clock from visit to visit and compares the premium currency and the counters of the
// one shared DailyPass with what a thirty-day pass owes. A purchase through PaidGoods pays its
// first 25 at once; later days are paid by the dialog call, when a visit falls on a day not yet
// paid. As the pass is shared, it is cleared after each test, and between the cases of the test
// with the wrong clock. A jump in time sets the clock first and resets SyncTime after it.
class DailyPassTest : public IslandTest {
protected:
    DailyPassTest() { At(first); }
    ~DailyPassTest() override { DailyPass::Debug_ClearDailyPass(); }
    static void At(Date date) {
        Date::SetNow(date.ToLocal());
        SyncTime::Reset();
    }
    static void Buy() { EXPECT_TRUE(PaidGoods::GivePack("daily_gems")); }
    static inline const Date first{2024, 3, 1, 10, 0, 0, Zone::Utc};
};

TEST_F(DailyPassTest, EachDayWithAVisitPaysOnce) {
    int gems = Currencies::Premium();
    Buy();
    EXPECT_EQ(Currencies::Premium(), gems + 25) << "the first day's only";
    struct {
        double day;
        int left, missed;
        bool pays;
    } visits[]{{0.5, 29, 0, false}, {0.96, 28, 0, true}, {3.96, 25, 2, true}, {5.6, 24, 2, true}, {50, 0, 26, false}};
    // Days paid, left and missed add up to 30 at each visit. At 3.96 three days have gone since 28
    // were left: one is paid now and two are missed, so 3 + 25 + 2. At 50 the 24 that were left
    // are all lost, which makes 26 missed. 0.96 pays although 24 hours aren't over, for it falls
    // on another day.
    for (const auto& each : visits) {
        At(first.AddDays(each.day));
        gems = Currencies::Premium();
        EXPECT_EQ(DailyPass::HasGemsToCollectToday(), each.pays) << each.day;
        DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems();
        EXPECT_EQ(Currencies::Premium(), gems + 25 * each.pays) << each.day;
        EXPECT_EQ(DailyPass::Instance()->DaysLeft(), each.left) << each.day;
        EXPECT_EQ(DailyPass::Instance()->DaysMissed(), each.missed) << each.day;
    }
    Buy();
    EXPECT_EQ(DailyPass::Instance()->DaysLeft(), 29) << "a new one";
}

TEST_F(DailyPassTest, AClockThatWasFarAheadLosesNoDay) {
    struct {
        std::vector<int> ahead;  // too far ahead nothing can be taken
        int left, missed;
    } cases[]{{{100}, 29, 1}, {{29}, 28, 0}, {{10}, 28, 0}, {{10, 11, 20}, 26, 0}};
    // The purchase leaves 29, and each visit ahead that pays takes one more: three of them leave
    // 26. Day 100 is past the end and takes nothing, so day 1, on which nobody collects, is missed
    // once the clock shows day 2. In the other cases a day paid ahead stands for it.
    for (const auto& [ahead, left, missed] : cases) {
        DailyPass::Debug_ClearDailyPass();
        At(first);
        Buy();
        for (int days : ahead) {
            At(first.AddDays(days));
            DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems();
        }
        // Saved while the clock is still ahead, so it is the record with the wrong date that has
        // to cope with the return.
        SaveData_PlayerData saved;
        PlayerShares::Save(saved);
        PlayerShares::Load(&saved);
        At(first.AddDays(1));
        EXPECT_EQ(DailyPass::Instance()->DaysLeft(), left) << ahead.back();
        At(first.AddDays(2));
        EXPECT_TRUE(DailyPass::HasGemsToCollectToday()) << ahead.back();
        EXPECT_EQ(DailyPass::Instance()->DaysMissed(), missed) << ahead.back();
    }
}

TEST_F(DailyPassTest, ASecondPackAddsItsDays) {
    Buy();
    At(first.AddDays(1));
    Buy();
    // Two packs are 60 days, less the first day and this one, which are both paid.
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 58);
    DailyPass::CRM_CreditDailyGemPack();
    EXPECT_EQ(DailyPass::Instance()->DaysLeftToCollect, 60);
    EXPECT_EQ(DailyPass::Instance()->DaysCollected, 0);
}

TEST_F(DailyPassTest, ItIsReadBack) {
    Buy();
    const SaveData_DailyPass pass = *DailyPass::Instance();
    auto text = [](const SaveData_DailyPass& each) { return SaveData_DailyPass::fields.Export(each).WriteToJson(); };
    SaveData_DailyPass read;
    TvSyncObject stored = SaveData_DailyPass::fields.Export(pass);
    SaveData_DailyPass::fields.Import(read, stored);
    EXPECT_EQ(text(read), text(pass));
    // Without a mark the times are the machine's.
    TvSyncObject old;
    // The entry "-1" is the mark; all others are copied, so the old record differs in nothing
    // else.
    for (const auto& [key, value] : stored.Entries())
        if (key != "-1") old.SetValue(key, value);
    SaveData_DailyPass::fields.Import(read, old);
    // The same figures are taken for local time: 10:00 on a machine one hour ahead of UTC becomes
    // 09:00 UTC.
    EXPECT_EQ(read.CreationTime, pass.CreationTime.WithZone(Zone::Local).ToUtc());
}
