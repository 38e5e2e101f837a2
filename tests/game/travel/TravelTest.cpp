// Sailing to an island that comes by download, and what remains of its stay.
#include "features/travel/TravelUtils.h"

#include "features/collection/SkinActivity.h"
#include "features/creatures/CreatureRecords.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/travel/ABLoadPop.h"
#include "game/assets/ABMgr.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/Rows.h"
#include "tests/game/core/GameTest.h"

namespace {

using enum LandType;
// The island that is on, and one whose files are not here. What is left on either lies under the
// same key, Level_Activity_Server, so a record needs its level and its stay to be told apart.
const std::string bay = "Level_Activity_101", earlier = "Level_Activity_100";

class TravelTest : public GameTest {
protected:
    // Gives the live group, not a copy: a date changed through it counts at the manager's next
    // check.
    static IABGroup& Group() { return *ABMgr::Inst()->GetABGroup("A101"); }
    // Moves the previews of the two other groups 90 days away, so that neither can be the
    // announced island.
    static void AnnounceNone() {
        for (const char* other : {"A102", "A103"})
            ABMgr::Inst()->GetABGroup(other)->OpenPreviewTime = TvDate::Now().AddDays(90);
    }
    // Something was left there, in that stay.
    static void Leave(const std::string& level, int stay,
                      std::vector<std::shared_ptr<SaveData_DrawnObject>> things = {}) {
        SaveData_Level record;
        record.m_LevelName = level;
        record.m_drawnObjectsData = things;
        record.m_drawnObjectsData.push_back(std::make_shared<SaveData_DrawnObject>());
        record.m_drawnObjectsData.back()->m_prefabName = "Lantern_1";
        // Key 40 holds the stay. The level's name alone is not enough, since the same island comes
        // more than once.
        record.others.SetValue(40, stay);
        TvSaveLoad::SaveLevelData(record, "Level_Activity_Server");
    }
};

TEST_F(TravelTest, ASaveGoesOnceItsStayHasEnded) {
    ASSERT_TRUE(UntilInLevel());
    EXPECT_EQ(LevelDataManager::Item(bay)->SaveKey, "Level_Activity_Server");
    const int stay = TravelManager::On(ActivityLand_Server).Stay();
    const struct {
        std::string level;
        int stay;
        std::string last;
        bool isStaying, isKept;
    } cases[]{
        {bay, stay, earlier, false, true},  {bay, stay - 21, earlier, false, false},
        {bay, stay - 21, bay, true, false},  // it has returned
        {earlier, 0, earlier, true, true},  {earlier, 0, earlier, false, false},
        {"", 0, earlier, false, false},  // from before the database
    };
    // In the first case level and stay both match the island that is here, so the record stays
    // although the last island's time is over. In the second the stay is 21 too low and it goes.
    // In the third an end 100 seconds ahead does not help, because bay itself is here again with a
    // new stay. A record of the earlier island depends on the end alone.
    for (const auto& each : cases) {
        Leave(each.level, each.stay);
        TravelManager::On(ActivityLand_Server_Last) = {.level = each.last,
                                                       .end = TvDate::Now().AddSeconds(each.isStaying ? 100 : -1)};
        TravelManager::ChangeSaves();
        EXPECT_EQ(TvSaveLoad::HasGameData("Level_Activity_Server"), each.isKept) << each.level << each.stay;
    }
}

// A clock that was ahead has ended it, and the player was on the one that came then.
TEST_F(TravelTest, ASaveReturnsWithItsStay) {
    ASSERT_TRUE(UntilInLevel());
    // A reference into the manager, so the assignments in the loop change the island it works
    // with; first has to be a copy to survive them.
    TravelManager::Island& here = TravelManager::On(ActivityLand_Server);
    const TravelManager::Island first = here, ahead{.level = earlier, .start = here.start.AddDays(7)};
    Leave(first.level, first.Stay());
    // Round one puts bay's record aside and finds none for the island ahead, so one is left there.
    // From then on each swap must bring back the record of the island that stands: bay, earlier,
    // bay again. Had the record been thrown away instead, round two would find nothing.
    for (const auto& [stands, isSaved] : {std::pair(ahead, false), {first, true}, {ahead, true}, {first, true}}) {
        here = stands;
        TravelManager::ChangeSaves();
        auto saved = TvSaveLoad::LoadLevelData(std::string("Level_Activity_Server"));
        ASSERT_EQ(saved != nullptr, isSaved);
        if (!isSaved)
            Leave(ahead.level, ahead.Stay());
        else
            EXPECT_EQ(saved->m_LevelName, stands.level);
    }
    here = first;
}

TEST_F(TravelTest, ASaveGoesWhileThePlayerIsAtHome) {
    ASSERT_TRUE(UntilInLevel());
    Leave(earlier, 0);
    // The end lies two seconds ahead, and nothing here calls ChangeSaves: the running game has to
    // notice by itself. The first 90 steps must be over before that end, the 180 after them reach
    // past it.
    TravelManager::On(ActivityLand_Server_Last) = {.level = earlier, .end = TvDate::Now().AddSeconds(2)};
    auto isGone = [] { return !TvSaveLoad::HasGameData("Level_Activity_Server"); };
    EXPECT_FALSE(Until(isGone, 90));
    EXPECT_TRUE(Until(isGone, 180));
}

TEST_F(TravelTest, WorkersAndDragonsComeHomeFromAnIslandThatHasGone) {
    ASSERT_TRUE(UntilInLevel());
    auto dug = std::make_shared<SaveData_DrawnObject>(), guest = std::make_shared<SaveData_DrawnObject>();
    dug->m_guid = 71, guest->m_guid = 72;
    dug->m_prefabName = "Lantern_2", guest->m_prefabName = "Unknown dragon";
    // Key 50 marks what keeps a worker busy. The lantern that Leave adds has no such mark, so one
    // worker comes back and not two.
    dug->others.SetValue(50, true);
    SaveData_Monster dragon;
    dragon.m_homeLevelID = "Level_Home", dragon.m_currentLevelID = earlier;
    dragon.PutInto(*guest);
    SaveData_OwnedMonsters owned;
    owned.OwnedMonsters = {guest};
    OwnedMonsterManager::Init(&owned);
    Leave(earlier, 0, {dug});
    const int workers = Currencies::Worker();
    TravelManager::ChangeSaves();
    EXPECT_EQ(Currencies::Worker(), workers + 1);
    // It returns without him.
    for (int seconds : {100, -1}) {
        // An end 100 seconds ahead brings the record back from where it was put; one that has
        // passed sends it away a second time.
        TravelManager::On(ActivityLand_Server_Last) = {.level = earlier, .end = TvDate::Now().AddSeconds(seconds)};
        TravelManager::ChangeSaves();
        EXPECT_EQ(TvSaveLoad::HasGameData("Level_Activity_Server"), seconds > 0);
    }
    // Still one more and not two: the second departure of the same record must not free the worker
    // again.
    EXPECT_EQ(Currencies::Worker(), workers + 1);
    EXPECT_TRUE(OwnedMonsterManager::GetMonstersWithCurrentLevel(earlier).empty());
    EXPECT_EQ(OwnedMonsterManager::GetMonstersWithCurrentLevel("Level_Home").size(), 1u);
}

TEST_F(TravelTest, WhatLayOnTheFirstLanternBayWaitsForTheNext) {
    ASSERT_TRUE(UntilInLevel());
    SaveData_Level saved;
    saved.m_LevelName = bay;
    for (auto [name, isDead] :
         {std::pair("Lantern_3", false), std::pair("Boat_1", true), std::pair("Unknown", false)}) {
        auto& thing = saved.m_drawnObjectsData.emplace_back(std::make_shared<SaveData_DrawnObject>());
        thing->m_guid = saved.m_drawnObjectsData.size();
        thing->m_prefabName = name;
        thing->m_wasDeadWhenSaved = isDead;
    }
    // Saved under the island's own name, not under the key that Leave uses. Entering a level has
    // to find it there and clear it away.
    TvSaveLoad::SaveLevelData(saved, bay);
    Moments::LevelEntered(*Game::CurrentLevel());
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(bay);
    ASSERT_TRUE(owed);
    // One name for three things: Lantern_3 becomes the material named by 101, 1 and 3, the boat
    // was dead when saved, and Unknown has no counterpart.
    EXPECT_EQ(owed->m_DrawnObjectName, std::vector{ChainNameManager::GetActivityMaterialName(true, 101, 1, 3)});
    EXPECT_FALSE(TvSaveLoad::HasGameData(bay));
}

TEST_F(TravelTest, ANewIslandIsMarkedUntilThePlayerWasThere) {
    ASSERT_TRUE(UntilInLevel());
    EXPECT_TRUE(TravelUtils::HaveRed(ActivityLand_Server));
    TravelUtils::Mark(Land::Of(ActivityLand_Server).entered, TravelManager::On(ActivityLand_Server));
    EXPECT_TRUE(TravelUtils::HaveEntered(ActivityLand_Server));
    // The mark was made for one start. Moving the start by 21 days makes this another stay, so the
    // old mark no longer counts.
    TravelManager::On(ActivityLand_Server).start = TravelManager::On(ActivityLand_Server).start.AddDays(21);
    EXPECT_FALSE(TravelUtils::HaveEntered(ActivityLand_Server)) << "when it returns";
    EXPECT_FALSE(TravelUtils::HaveRed(ActivityLand_Chain));
    TravelManager::On(ActivityLand_Server).level = earlier;
    EXPECT_FALSE(TravelUtils::HaveRed(ActivityLand_Server)) << "the map can't show it without its files";
}

TEST_F(TravelTest, ANewLevelIsCelebratedBeforeTheMapOpens) {
    ASSERT_TRUE(UntilInLevel());
    // A condition that is never true makes Until a plain wait of 60 steps.
    Until([] { return false; }, 60);
    Hud& hud = *Hud::Instance();
    const int needed = Game::CurrentLevel()->GexExp().needed;
    hud.PlayCurrencyTween(CurrencyID::MainLevelExp, needed, hud.Object(), FliesFrom::Screen);
    // Both taps come before a panel is up, so the map is asked for twice while the celebration is
    // still due.
    for (int tap = 0; tap < 2; ++tap) HudButton::Find("travelObj")->Get<HudButton>()->OnClick();
    EXPECT_TRUE(Until([] { return !UIUtil::CurrentName().empty(); }));
    EXPECT_EQ(UIUtil::CurrentName(), "LevelUpPanel");
    Until([] { return false; }, 300);
    UIUtil::CloseCurrentView();
    EXPECT_TRUE(Until([] { return UIUtil::CurrentName() == "TravelUIPanel"; }));
    Until([] { return false; }, 60);
    UIUtil::CloseCurrentView();
    Until([] { return false; }, 60);
    EXPECT_EQ(UIUtil::CurrentName(), "") << "two taps open it once";
}

TEST_F(TravelTest, IslandsAreSeenBeforeTheyOpen) {
    ASSERT_TRUE(UntilInLevel());
    const struct {
        int homeLevel;
        bool areSeen, isOceanLocked, isHaskLocked;
    } cases[]{{5, false}, {6, true, true, true}, {8, true, true, false}, {12, true, false, false}};
    TravelManager::On(SpecialActvityLand).level = "";
    AnnounceNone();
    NormalUIPanel& map = *UIUtil::GetNormalUIPanel("TravelUIPanel");
    // At 5 the two further islands have no rows. At 6 both are shown and locked, at 8 row 3 is
    // open, at 12 row 2 as well. Fields left out, as in the first case, are false and are not
    // looked at.
    for (const auto& [homeLevel, areSeen, isOceanLocked, isHaskLocked] : cases) {
        Game::CurrentLevel()->curLevel = homeLevel;
        UIUtil::OpenView(&map);
        Until([] { return false; }, 60);
        const ::Rows& rows = *map.Object().GetInChildren<::Rows>();
        ASSERT_EQ(rows.Count(), areSeen ? 4 : 2) << homeLevel;
        for (auto [row, isLocked] : {std::pair(2, isOceanLocked), std::pair(3, isHaskLocked)})
            if (areSeen) {
                EXPECT_EQ(rows[row]->Find("Locked")->IsActive(), isLocked) << homeLevel;
                EXPECT_EQ(rows[row]->Find("Go")->IsActive(), !isLocked) << homeLevel;
            }
        UIUtil::CloseCurrentView();
        Until([] { return false; }, 60);
    }
    // Works because the last case left the home level at 12, where the ocean is open.
    TravelUtils::Go(OceanLand);
    EXPECT_TRUE(Until([] { return Game::CurrentLevel() && Game::CurrentLevel()->IsOceanLevel(); }));
}

TEST_F(TravelTest, TheWardrobeStaysWhileItsIslandIsDownloaded) {
    ASSERT_TRUE(UntilInLevel());
    int closed = 0;
    auto close = [&] { ++closed; };
    // Bay has to be downloaded, so the load dialog comes and close must wait. Level_Home needs no
    // download, so there close runs within the call.
    SkinActivity::Enter(bay, close);
    EXPECT_TRUE(Until([] { return Scene::FindFirst<ABLoadPop>() != nullptr; }));
    EXPECT_EQ(closed, 0);
    SkinActivity::Enter("Level_Home", close);
    EXPECT_EQ(closed, 1);
}

TEST_F(TravelTest, AnAnnouncedIslandIsShownBeforeItOpens) {
    ASSERT_TRUE(UntilInLevel());
    TravelManager::On(ActivityLand_Server).level = "";
    AnnounceNone();
    const struct {
        double opensIn, announced;  // days from now
        bool isShown;
    } cases[]{{2, -1, true}, {2, 2, false}, {-1, -2, false}};
    // A preview shows only between announcement and opening. In the first case now lies between
    // the two; in the second the announcement is still to come; in the third the island opened a
    // day ago.
    for (const auto& [opensIn, announced, isShown] : cases) {
        Group().StartTime = TvDate::Now().AddDays(opensIn);
        // Equal days must give equal dates. A second call of Now could come a little later, and
        // the announcement would then lie behind the opening.
        Group().OpenPreviewTime = announced == opensIn ? Group().StartTime : TvDate::Now().AddDays(announced);
        EXPECT_EQ(TravelUtils::GetPreviewActivity().has_value(), isShown) << opensIn;
    }
}

TEST_F(TravelTest, AnIslandGoesWhenItsTimeIsOver) {
    ASSERT_TRUE(UntilInLevel());
    // A reference, so each comparison below sees what the last refresh wrote.
    const std::string& present = TravelManager::On(ActivityLand_Server).level;
    EXPECT_EQ(present, bay);
    Date end = std::exchange(Group().LimitEndTime, TvDate::Now().AddSeconds(-1));
    TravelManager::CheckRefreshAll();
    EXPECT_EQ(present, "");
    EXPECT_FALSE(SkinActivity::IsOn(bay));
    Group().LimitEndTime = end;
    TravelManager::CheckRefreshAll();
    EXPECT_EQ(present, bay);
}

TEST_F(TravelTest, WhoPlaysForWeeksMeetsTheIslandsOfTheseWeeks) {
    ASSERT_TRUE(UntilInLevel());
    // Three weeks at once, 21 * 86400 = 1,814,400 seconds. The refresh is not called here; the 200
    // steps give the running game time to find the new stay itself.
    Clock::Drive(21 * 86400);
    Until([] { return false; }, 200);
    const TravelManager::Island& island = TravelManager::On(ActivityLand_Server);
    EXPECT_EQ(island.level, bay);
    EXPECT_EQ(island.start, Date(2024, 1, 25));
    EXPECT_TRUE(TravelManager::IsReachable(ActivityLand_Server));
}

}  // namespace
