// How experience reaches the levels of a track, and what they pay.
#include "features/activities/track/LevelTrack.h"

#include "game/economy/Currencies.h"
#include "tests/game/objects/IslandTest.h"

// Tests how a track turns total experience into levels, and how it pays the rewards of both its
// sides. Track builds levels whose thresholds are totals from the start of the track, with 5 on
// the normal side and 7 on the extra side of each.
static LevelTrack Track(std::vector<int> at) {
    LevelTrack track;
    const RewardDataItem gems{RewardDataType::Currency, int(CurrencyID::Premium), "", 5},
        more{gems.curRewardType, 3, "", 7};
    for (int each : at) track.levels.push_back({.at = each, .normalItems = {gems}, .extraItems = {more}});
    return track;
}

TEST(LevelTrackTest, ExperienceFillsOneLevelAfterTheOther) {
    LevelTrack track = Track({100, 300, 600});
    struct {
        // A total of 350 has passed 100 and 300, so two levels are complete and the third holds
        // 50. From 600 on the last level stays full at 300, the span from 300 to 600.
        int total, level, exp, complete;
    } cases[]{{0, 1, 0, 0},     {99, 1, 99, 0},   {100, 2, 0, 1},  {350, 3, 50, 2},
              {599, 3, 299, 2}, {600, 3, 300, 3}, {900, 3, 300, 3}};
    for (const auto& each : cases) {
        track.totalExp = each.total;
        EXPECT_EQ(track.CurrentLevel(), each.level) << each.total;
        EXPECT_EQ(track.CurrentExp(), each.exp) << each.total;
        EXPECT_EQ(track.Completed(), each.complete) << each.total;
    }
    EXPECT_EQ(Track({}).CurrentLevel(), 0);
    EXPECT_EQ(Track({}).CurrentMaxExp(), 0);
}

using TrackRewards = IslandTest;
TEST_F(TrackRewards, EachSidePaysOnceAndTheBoughtOneOnlyWithThePass) {
    LevelTrack track = Track({10, 20, 30});
    SceneObject& from = SceneObject::Create("Cell");
    auto all = [&] { track.ReceiveAll([&](int, TrackSide) -> SceneObject& { return from; }); };
    int gems = Currencies::Premium();
    track.AddExp(25);
    EXPECT_TRUE(track.HasReward());
    all();
    all();
    EXPECT_EQ(Currencies::Premium(), gems + 10) << "credited with the mark, whatever still flies";
    EXPECT_FALSE(track.HasReward());
    track.isBought = true;
    all();
    // 25 experience reaches the levels at 10 and 20. The normal side paid 2 x 5 before; the pass
    // adds 2 x 7, which makes 24.
    EXPECT_EQ(Currencies::Premium(), gems + 24);
    // Each side keeps its own bits, one per level: 3 means that the first two were received.
    EXPECT_EQ(track.received[0], 3u);
    EXPECT_EQ(track.received[1], 3u);
}
