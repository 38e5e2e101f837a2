// Energy lights the lantern, and its light raises what parcels and digs hold.
#include "features/activities/blessing/BuffActivityManager.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "game/core/Deeds.h"
#include "game/objects/loot/PendingOutputs.h"
#include "tests/game/activities/EventTest.h"

// Checks an event in which spent energy fills a track, received levels make a lantern burn, and
// its light marks some of the things given out to come one step higher. Begin makes the offer and
// adds levels at 10, 20, 30 and 40 energy, an hour of light each. Spend reports energy as the game
// does, but the light starts only once ReceiveAll has taken the levels. Raised counts the marks
// that the manager sets for a list of names.
class BlessingTest : public EventTest {
protected:
    BlessingTest() : EventTest("BUFFActivity", {{"MainActivityBuffType", "LVDrawnBuff"}}) {}
    static void Begin() {
        Offer(-3);
        for (int at : {10, 20, 30, 40}) event.track.levels.push_back({.at = at, .buffTime = 3600});
    }
    static void Spend(int energy) { Deeds::Tell({DeedID::SpendEnergy, energy}); }
    static long Raised(const std::vector<std::string>& names) {
        return std::ranges::count(BuffActivityManager::CreatLVDrawnList(names), true);
    }
};

TEST_F(BlessingTest, EnergyAtHomeLightsTheLantern) {
    // Spent before the event runs, so these 5 must not show in the total.
    Spend(5);
    EXPECT_EQ(event.track.totalExp, 0);
    Begin();
    Spend(15);
    EXPECT_EQ(event.track.totalExp, 15);
    // 15 has passed the level at 10, but a level that is reached and not yet received gives no
    // light.
    EXPECT_FALSE(event.IsBufffEffect());
    ReceiveAll();
    EXPECT_NEAR(event.GetBuffLeftTime(), 3600, 1);
    EXPECT_EQ(event.GetEffectBuffLevel(), 1);
}

TEST_F(BlessingTest, ItsLightRaisesSomeOfADig) {
    Begin();
    Spend(10);
    ReceiveAll();
    DrawnObject& pile = Put("Post_Resources_Move_1", 0, 0);
    pile.Get<Component_RemoveFactory>()->StartRemove(false);
    pile.Get<Component_RemoveFactory>()->FinishRemove();
    EXPECT_EQ(std::ranges::count(pile.Get<PendingOutputs>()->OutIsLVDrawnList, true), 1);
}

TEST_F(BlessingTest, ItsLightRaisesSomeOfAParcel) {
    const std::vector<std::string> parcel{"Flower_1", "Post_1", "Post_2", "Post_1"};
    Begin();
    EXPECT_EQ(Raised(parcel), 0) << "nothing burns";
    Spend(10);
    ReceiveAll();
    // The marks stand in the order of the names: here the first Post_1 is raised.
    EXPECT_EQ(BuffActivityManager::CreatLVDrawnList(parcel), (std::vector<bool>{false, true, false, false}));
    // The total is now 40, so three more levels are received and two things are raised instead of
    // one.
    Spend(30);
    ReceiveAll();
    EXPECT_EQ(Raised(parcel), 2);

    DrawnObject& box = Put("Post_Gift_1", 0, 0);
    box.Get<PendingOutputs>()->Hold(parcel, BuffActivityManager::CreatLVDrawnList(parcel));
    // The marks were settled when the parcel was filled and must come through saving and loading
    // with it.
    DrawnObject& again = Reload(box);
    again.Get<PendingOutputs>()->OutResources();
    Frames(2);
    // Raising a Post_1 and the Post_2 leaves one each of Post_1, Post_2 and Post_3; the flower
    // stays as it was.
    EXPECT_EQ(Count("Flower_1"), 1);
    EXPECT_EQ(Count("Post_1"), 1);
    EXPECT_EQ(Count("Post_2"), 1);
    EXPECT_EQ(Count("Post_3"), 1);
    // Four levels give 14400 seconds. After 7300 the light still burns, after 14600 it is out.
    Clock::Drive(7300);
    EXPECT_EQ(Raised(parcel), 2) << "four hours burn longer than two";
    Clock::Drive(7300);
    EXPECT_EQ(Raised(parcel), 0);
}
