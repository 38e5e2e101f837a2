// Energy lights the lantern, and its light raises what parcels hold.
#include "features/activities/blessing/BuffActivityManager.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/loot/PendingOutputs.h"
#include "tests/game/objects/IslandTest.h"

class BlessingTest : public IslandTest {
protected:
    BlessingTest() {
        AddTable("_Data_Test_Menu", {{{"MainActivityName", "MainActivity_906"},
                                      {"MainActivityID", "906"},
                                      {"MainActivityType", "BUFFActivity"},
                                      {"MainActivityBuffType", "LVDrawnBuff"}}});
        AddTable("_Data_Test_Info", {{{"EventName", "MainActivity_906"}, {"LoadDataName", "None"}}});
        MainlandActivityManager::LoadMainActivityMenuData("_Data_Test_Menu");
        MainlandActivityManager::LoadInfo("_Data_Test_Info");
        Game::CurrentLevel()->curLevel = 10;
    }
    ~BlessingTest() override {
        event.OnClear();
        MainlandActivityManager::m_RecordActivityName.reset();
    }
    static void Begin() {
        Date today = TvDate::Now().Midnight();
        MainlandActivityManager::Offers offers;
        offers.push_back({"MainActivity_906", today.AddDays(-3), today.AddDays(4)});
        MainlandActivityManager::CheckRefresh(offers);
        for (int at : {10, 20, 30, 40}) event.track.levels.push_back({.at = at, .buffTime = 3600});
    }
    static void Spend(int energy) { Deeds::Tell({DeedID::SpendEnergy, energy}); }
    static long Raised(const std::vector<std::string>& names) {
        return std::ranges::count(BuffActivityManager::CreatLVDrawnList(names), true);
    }
    static inline LimitedEvent& event = MainlandActivityManager::eventMgr;
};

TEST_F(BlessingTest, EnergyAtHomeLightsTheLantern) {
    Spend(5);
    EXPECT_EQ(event.track.totalExp, 0);
    Begin();
    Spend(15);
    EXPECT_EQ(event.track.totalExp, 15);
    EXPECT_FALSE(event.IsBufffEffect());
    event.track.ReceiveAll([](int, TrackSide) -> SceneObject& { return Game::Instance()->Object(); });
    EXPECT_NEAR(event.GetBuffLeftTime(), 3600, 1);
    EXPECT_EQ(event.GetEffectBuffLevel(), 1);
}

TEST_F(BlessingTest, ItsLightRaisesSomeOfAParcel) {
    const std::vector<std::string> parcel{"Flower_1", "Post_1", "Post_2", "Post_1"};
    Begin();
    EXPECT_EQ(Raised(parcel), 0) << "nothing burns";
    Spend(10);
    event.track.ReceiveAll([](int, TrackSide) -> SceneObject& { return Game::Instance()->Object(); });
    EXPECT_EQ(BuffActivityManager::CreatLVDrawnList(parcel), (std::vector<bool>{false, true, false, false}));
    Spend(30);
    event.track.ReceiveAll([](int, TrackSide) -> SceneObject& { return Game::Instance()->Object(); });
    EXPECT_EQ(Raised(parcel), 2);

    DrawnObject& box = Put("Post_Gift_1", 0, 0);
    box.Get<PendingOutputs>()->Hold(parcel, BuffActivityManager::CreatLVDrawnList(parcel));
    DrawnObject& again = Reload(box);
    again.Get<PendingOutputs>()->OutResources();
    Frames(2);
    EXPECT_EQ(Count("Flower_1"), 1);
    EXPECT_EQ(Count("Post_1"), 1);
    EXPECT_EQ(Count("Post_2"), 1);
    EXPECT_EQ(Count("Post_3"), 1);
    Clock::Drive(7300);
    EXPECT_EQ(Raised(parcel), 2) << "four hours burn longer than two";
    Clock::Drive(7300);
    EXPECT_EQ(Raised(parcel), 0);
}
