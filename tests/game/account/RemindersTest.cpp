// When the desktop calls the player back.
#include <gtest/gtest.h>

#include "features/account/ServiceUtils.h"
#include "game/sdk/TvNotifications.h"
#include "tests/game/core/GameTest.h"

namespace {

// Checks when a player is called back: at fixed hours of the day and when home's energy is full,
// and how the text of a limited lottery is read. Daily asks for the reminders as of a local time
// on 4 March 2026 and writes each as day, hour and minute, so that one string shows their number,
// order and times at once. The lottery test works on a bare service, while the energy test needs a
// running game and travels from home to an ocean level.
std::string Daily(int hour, int minute) {
    std::string text;
    for (const Reminder& each : ServiceUtils::DailyReminders(Date(2026, 3, 4, hour, minute, 20, Zone::Local))) {
        Date at = Date::FromUnixSeconds(each.time).ToLocal();
        text += fmt::format("{}.{}:{:02} ", at.Day(), at.Hour(), at.Minute());
    }
    return text;
}

TEST(RemindersTest, CallAtTheNextThreeHoursButNotWithinMinutes) {
    EXPECT_EQ(Daily(10, 30), "4.12:00 4.17:00 4.21:00 ");
    // Noon is three minutes off and is left out, so the list starts at 17:00 and borrows 8:00 from
    // the next day to stay at three.
    EXPECT_EQ(Daily(11, 57), "4.17:00 4.21:00 5.8:00 ");
    EXPECT_EQ(Daily(20, 57), "5.8:00 5.12:00 5.17:00 ");
    EXPECT_EQ(Daily(22, 10), "5.8:00 5.12:00 5.17:00 ");
    EXPECT_EQ(Daily(23, 58), "5.8:00 5.12:00 5.17:00 ");
}

TEST(RemindersTest, TheLimitedLotteryNeedsThreeNumbers) {
    ServiceUtils& service = SceneObject::Create("Service").Add<ServiceUtils>();
    service.ReadLimitLottery("3|1702630400|1703985811");
    // Two numbers, or a word among three, must leave the lottery and the end time of the first
    // reading untouched.
    service.ReadLimitLottery("4|1702630400");
    service.ReadLimitLottery("4|x|1703985811");
    EXPECT_EQ(service.CurLimitLotteryID, 3);
    EXPECT_EQ(service.LimitLotteryEndTime.ToUnixSeconds(), 1703985811);
    service.ReadLimitLottery("5|1|2");
    EXPECT_EQ(service.CurLimitLotteryID, 5);
    Scene::Reset();
}

TEST_F(GameTest, AMinimisedGameTellsWhenTheEnergyIsFull) {
    ASSERT_TRUE(UntilInLevel());
    Level& home = *Game::CurrentLevel();
    home.m_CurLevelEnergy = home.MaxLevelEnergy();
    EXPECT_TRUE(TvNotifications::Reminders().empty());
    home.m_CurLevelEnergy -= 3;
    home.m_EnergyTimeS = TimeStamp(20);
    auto reminders = TvNotifications::Reminders();
    ASSERT_EQ(reminders.size(), 1u);
    // Three points are missing. The first comes in 20 seconds and the other two take a full span
    // each, hence 20 + 2 spans.
    EXPECT_NEAR(double(reminders[0].seconds), 20 + 2 * home.EnergyRecoverTime(), 1);
    EXPECT_NE(ScriptLocalization::Get(reminders[0].term), "");

    // Read while home is still the current level, because the reminder must go on counting with
    // home's span after the journey.
    const int each = home.EnergyRecoverTime();
    Game::Instance()->LoadLevel("Level_Townland");
    ASSERT_TRUE(Until([] { return Game::CurrentLevel() && Game::CurrentLevel()->IsOceanLevel(); }));
    reminders = TvNotifications::Reminders();
    ASSERT_EQ(reminders.size(), 1u) << "of home";
    // The wider margin leaves room for the time that the journey itself takes.
    EXPECT_NEAR(double(reminders[0].seconds), 20 + 2 * each, 15);
}

}  // namespace
