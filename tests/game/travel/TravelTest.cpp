// Sailing to an island that comes by download.
#include "features/travel/TravelUtils.h"

#include "features/collection/SkinActivity.h"
#include "features/travel/ABLoadPop.h"
#include "game/assets/ABMgr.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/dialogs/PopupManager.h"
#include "tests/game/core/GameTest.h"

namespace {

const std::string bay = "Level_Activity_101", earlier = "Level_Activity_100";

TEST_F(GameTest, AnEarlierIslandsSaveGoesOnceItsStayHasEnded) {
    ASSERT_TRUE(UntilInLevel());
    const struct {
        std::string saved;
        bool isStaying, isKept;
    } cases[]{{bay, false, true}, {earlier, true, true}, {earlier, false, false}};
    for (const auto& [saved, isStaying, isKept] : cases) {
        SaveData_Level record;
        record.m_LevelName = saved;
        TvSaveLoad::SaveLevelData(record, LevelDataManager::Item(bay)->SaveKey);
        Game::Instance()->TravelManager->On(LandType::ActivityLand_Server_Last).level = isStaying ? earlier : "";
        TravelUtils::Travel(bay);
        EXPECT_EQ(Level::LoadSaveFileWithID(bay) != nullptr, isKept) << saved << isStaying;
    }
}

TEST_F(GameTest, ANewIslandIsMarkedUntilThePlayerWasThere) {
    ASSERT_TRUE(UntilInLevel());
    EXPECT_TRUE(TravelUtils::HaveRed(LandType::ActivityLand_Server));
    EXPECT_FALSE(TravelUtils::IsReady(bay, {})) << "it isn't downloaded yet";
    EXPECT_TRUE(TravelUtils::IsReady("Level_Home", {}));
    TravelUtils::Travel(bay);
    EXPECT_TRUE(TravelUtils::HaveEntered(bay));
    EXPECT_FALSE(TravelUtils::HaveRed(LandType::ActivityLand_Chain));
}

TEST_F(GameTest, TheWardrobeStaysWhileItsIslandIsDownloaded) {
    ASSERT_TRUE(UntilInLevel());
    int closed = 0;
    auto close = [&] { ++closed; };
    SkinActivity::Enter(bay, close);
    EXPECT_TRUE(Until([] { return Scene::FindFirst<ABLoadPop>() != nullptr; }));
    EXPECT_EQ(closed, 0);
    SkinActivity::Enter("Level_Home", close);
    EXPECT_EQ(closed, 1);
}

TEST_F(GameTest, AnAnnouncedIslandIsShownBeforeItOpens) {
    ASSERT_TRUE(UntilInLevel());
    IABGroup& group = *ABMgr::Inst()->GetABGroup("A101");
    std::string& present = Game::Instance()->TravelManager->On(LandType::ActivityLand_Server).level;
    present = "";
    const struct {
        double opensIn, announced;  // days from now
        bool isShown;
    } cases[]{{2, -1, true}, {2, 2, false}, {-1, -2, false}};
    for (const auto& [opensIn, announced, isShown] : cases) {
        group.StartTime = TvDate::Now().AddDays(opensIn);
        group.OpenPreviewTime = announced == opensIn ? group.StartTime : TvDate::Now().AddDays(announced);
        EXPECT_EQ(TravelUtils::GetPreviewActivity().has_value(), isShown) << opensIn;
    }
}

TEST_F(GameTest, AnIslandGoesWhenItsTimeIsOver) {
    ASSERT_TRUE(UntilInLevel());
    TravelManager& travel = *Game::Instance()->TravelManager;
    IABGroup& group = *ABMgr::Inst()->GetABGroup("A101");
    const std::string& present = travel.On(LandType::ActivityLand_Server).level;
    EXPECT_EQ(present, bay);
    Date end = std::exchange(group.LimitEndTime, TvDate::Now());
    travel.CheckRefresh_Server();
    EXPECT_EQ(present, "");
    group.LimitEndTime = end;
    travel.CheckRefresh_Server();
    EXPECT_EQ(present, bay);
}

}  // namespace
