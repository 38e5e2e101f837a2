// Castles of sand, the levels that they reach, and the box of the day.
#include "features/activities/ActivityTokens.h"
#include "features/missions/MissionManager.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "tests/game/activities/EventTest.h"

// Runs a beach event whose levels are reached by finding sand castles, with a free side, a bought
// side and a daily box for buyers. The constructor registers the gift, three castles of one chain,
// a mission and a table of four levels. Look then makes the offer and puts that table on the
// track, so it has to come before a test reads levels. Tests move the clock from noon of the first
// day and ask the track what can be received. The beach is shared between tests, so the destructor
// clears it.
class BeachTest : public EventTest {
protected:
    BeachTest() : EventTest("SunBeach", {}, {{"UIIconPath", "ui|Gift"}, {"TaskId", std::to_string(id)}}) {
        Kind(ChainNameManager::GetMainActivityNormalSunGiftName(id, 2));
        for (int step = 1; step <= 3; ++step)
            Kind(Castle(step), {{"Key - Chain", "Test_Castles"},
                                {"Chain Order", std::to_string(step)},
                                {"Categories", "MainActivitySunMetarial"},
                                {"LevelName", name}});
        std::vector<std::vector<std::pair<std::string, std::string>>> levels;
        for (const char* level : {"0", "1", "2", "3"})
            levels.push_back({{"Level", level},
                              {"Level Exp", "1"},
                              {"RewardType_1", "Currency"},
                              {"Normal Prefab Name", "3"},
                              {"Normal Count", "5"},
                              {"Purchase Prefab Name", "Test_Gift"},
                              {"WaterItem_Extra_Order", "2"},
                              {"Purchase Count", "1"}});
        AddTable("_Data_Test_Mission",
                 {{{"Mission ID", std::to_string(id)}, {"Mission Type", "水滴活动"}, {"PrefabName", Castle(1)}}});
        MissionManager::Instance()->LoadMissionData("_Data_Test_Mission");
        AddTable("_Data_Test_Levels", levels);
        Game::CurrentLevel()->curLevel = 9;
        // Noon is half a day from midnight, which the fractions of days further down rely on: 0.49
        // is still today, 0.51 is tomorrow.
        Date::SetNow(noon);
    }
    ~BeachTest() override { beach.OnClear(); }
    static std::string Castle(int step) { return ChainNameManager::GetActivityMaterialName(false, 0, 1, step, id); }
    void Look(int from) {
        // One error is added only if this offer can start the event: none has a name yet, and
        // today lies within the 21 days, so from is between -20 and 0.
        errors += beach.name.empty() && from <= 0 && from > -21;  // its own table isn't there
        Offer(from, 21);
        // The levels go in after the offer, as the start of the event looks for a table of its
        // own. If no event came of the offer, there is no track to fill.
        if (!beach.name.empty()) beach.track.levels = TrackLevel::Read("_Data_Test_Levels");
    }
    static inline WaterDrop& beach = MainlandActivityManager::waterDropMgr;
    const Date noon = first.Midnight().AddSeconds(12 * 3600);
};

TEST_F(BeachTest, EachCastleThatWasFoundReachesItsLevel) {
    Look(0);
    EXPECT_EQ(beach.track.Completed(), 1) << "the free box";
    // Finds add up from case to case: castle 1 opens level 2 and castle 2 opens level 3. The empty
    // case shows that asking again changes nothing, and level 4 stays shut because castle 3 is not
    // found.
    const struct {
        std::vector<int> found;
        bool levels[4];
    } cases[]{{{1}, {true, true, false, false}}, {{2}, {true, true, true, false}}, {{}, {true, true, true, false}}};
    for (const auto& [found, levels] : cases) {
        for (int step : found)
            MatchObjectDefinition::Find(Castle(step))->m_discoveryState = DiscoveryItemStateID::Discovered;
        for (int level = 1; level <= 4; ++level)
            EXPECT_EQ(beach.track.CanReceive(level, TrackSide::Free), levels[level - 1]) << level;
        // The track has four levels, so a fifth is beyond its end and must read as not complete.
        EXPECT_FALSE(beach.track.IsComplete(5));
    }
    ReceiveAll(beach.track);
    EXPECT_FALSE(beach.track.HasReward());
    beach.OnBuyBattlePass();
    EXPECT_TRUE(beach.track.CanReceive(3, TrackSide::Bought)) << "what was won before the pass was bought";
    // A parcel of the beach, or a chest once it is over.
    RewardDataItem parcel = beach.track.levels[2].extraItems.at(0);
    // A copy, so it outlives the clearing of the beach below. Its order of 2 comes from
    // WaterItem_Extra_Order and must be kept when the gift turns into a chest.
    parcel.RefreshPrefabLevel();
    EXPECT_EQ(parcel.prefabName, ChainNameManager::GetMainActivityNormalSunGiftName(id, 2));
    beach.OnClear();
    parcel.RefreshPrefabLevel();
    EXPECT_EQ(parcel.prefabName, "Pig_Gift_2");
}

TEST_F(BeachTest, WhatIsLeftOfTheLastBeachPaysNothing) {
    // This castle lies on the board before the event starts. The start must remove it without
    // counting it as found, so that only the free box is complete.
    Put(Castle(2), 0, 0);
    Frames(2);
    EXPECT_EQ(beach.GetCurLevel(), 0);
    Look(0);
    Frames(2);
    EXPECT_EQ(Count(Castle(2)), 0);
    EXPECT_EQ(beach.GetCurLevel(), 0);
    EXPECT_EQ(beach.track.Completed(), 1);
}

TEST_F(BeachTest, DropsThatNobodyTapsDontFillTheIsland) {
    constexpr const char* drop = "ActivityDrawm_Sun";
    Kind(drop, {{"Off-Grid", "x"}, {"Tap Arrow?", "x"}});
    const Vec3 middle(center->Center());
    int fallen = 0;
    auto fall = [&](float away) {
        ActivityToken::CreatMainActivitySunDrawn(2, middle + Vec3{away, 0, 0});
        // Each call drops 2 points. The sum is compared with what the drops on the ground hold at
        // the end.
        fallen += 2;
        Frames(1);
    };
    fall(0);
    fall(0.5f);
    EXPECT_EQ(Count(drop), 1) << "it joins what lies close by";
    // The drops land at 1.1, -2.2, 3.3 and so on, too far apart to join as the one at 0.5 did.
    // With the first pile that would make 30, yet 20 may lie there, and they must hold the full 62
    // points of the 31 calls.
    for (int i = 1; i < 30; ++i) fall(float(i % 2 ? i : -i) * 1.1f);
    EXPECT_EQ(Count(drop), 20);
    int held = 0, arrows = 0;
    for (DrawnObject* each : DrawnObject::ObjectsOf(MatchObjectDefinition::Find(drop))) {
        held += each->Get<ActivityToken>()->uiActivityExp;
        // Arrows are counted over all drops together: one is enough to show what to tap.
        for (SceneObject* child : each->m_root->Children()) arrows += child->Name().starts_with("TapArrow_Root");
    }
    EXPECT_EQ(held, fallen);
    EXPECT_EQ(arrows, 1);
}

TEST_F(BeachTest, OneThatNeverBeganOwesNothing) {
    // One below the level that the constructor sets. The offer gives the event its name, but it
    // doesn't begin, so not even the free box is owed.
    Game::CurrentLevel()->curLevel = 8;
    Look(0);
    EXPECT_EQ(beach.name, name);
    EXPECT_FALSE(beach.HaveRewardToReceive());
    Date::SetNow(noon.AddDays(30));
    // This offer ended long ago and nothing is owed, so the name must go as well.
    Look(-300);
    EXPECT_EQ(beach.name, "");
}

TEST_F(BeachTest, BuyersHaveABoxEachDay) {
    Look(0);
    beach.OnBuyBattlePass();
    ReceiveAll(beach.track);
    auto isThere = [&](double day) {
        Date::SetNow(noon.AddDays(day));
        // The box is renewed by this call, not by the clock alone, so it must follow each change
        // of the date.
        beach.CheckDailyBox();
        return beach.track.CanReceive(1, TrackSide::Bought);
    };
    EXPECT_FALSE(isThere(0.49));
    EXPECT_TRUE(isThere(0.51)) << "from midnight on";
    ReceiveAll(beach.track);
    EXPECT_FALSE(isThere(0.6));
    // The clock was ahead by days, and is right again.
    EXPECT_TRUE(isThere(6));
    ReceiveAll(beach.track);
    // The last box was taken on day 6. Back on day 2 there is none yet, but the buyer mustn't wait
    // until day 7: day 3 brings one.
    EXPECT_FALSE(isThere(2));
    EXPECT_TRUE(isThere(3)) << "a day at most";
}

TEST_F(BeachTest, ThePassIsNotOnSaleAfterTheEnd) {
    Look(0);
    EXPECT_TRUE(beach.IsPassOnSale());
    // The 21 days began at midnight, so they end 20.5 days after this noon; 20.6 is just past
    // that.
    Date::SetNow(noon.AddDays(20.6));
    EXPECT_FALSE(beach.IsPassOnSale()) << "its panel may be open yet";
}
