// Dragons that were saved asleep wake one after the other, also while the game was closed.
#include "features/creatures/Component_MonsterHome.h"
#include "game/core/time/SyncTime.h"
#include "tests/game/creatures/DragonIsland.h"

using Enums::MonsterStateID;

// Sets up a home where one sleep takes ten minutes and moves the synced clock to see who wakes.
// LayDown puts dragons straight to bed, Pass shifts the time, and a few frames then let the home
// act on it. Sleepers queue, so time that is left over after one wakes counts for the next. The
// clock is shared, hence the reset in the destructor.
class HomeTest : public DragonIsland {
protected:
    HomeTest() {
        // Ten minutes is why the tests step by 600 seconds. With a strength of 3, a fourth tired
        // dragon finds no bed.
        Kind("Test_Home", {{"Float Register 2", "10"}, {"Strength", "3"}});  // minutes
        Templates::AddText(R"(<node name="Test_Home"><DrawnObject/><SpriteRenderer picture="board|Grass1"/>
            <BoxCollider size="1,1"/><Component_MonsterHome/></node>)",
                           "test");
        home = *Put("Test_Home", 0, 0).Get<Component_MonsterHome>();
    }
    ~HomeTest() override { SyncTime::Reset(); }
    static void Pass(int seconds) { SyncTime::Sync(SyncTime::TotalSecondsUTC() + seconds); }
    void LayDown(int count) {
        for (int i = 0; i < count; ++i) {
            Monster& dragon = Hatch(i, 1);
            // Capacity and state are set by hand, as this dragon skips the walk to bed that a
            // tired one would take.
            dragon.m_workCapacityLeft = 0;
            dragon.MonsterState = MonsterStateID::Sleep;
            home->EnterHome(dragon, HomeEnterReasonID::Sleep, true);
        }
        Frames(2);
    }
    Ref<Component_MonsterHome> home;
};

TEST_F(HomeTest, TheySleepOneAfterTheOther) {
    LayDown(3);
    EXPECT_TRUE(Monster::AllMonstersAlseep());
    EXPECT_NEAR(home->GetSpeedUpCost(), 25, 1);  // 10 minutes at a half, and twice 10
    // 3 sleepers times 600 seconds: the waits add up, they do not run side by side.
    EXPECT_NEAR(home->GetSleepSecondsLeftForAllOccupants(), 1800, 2);
    EXPECT_EQ(Component_MonsterHome::GetRewardedVideoCandidateHome({home}), home.Get());
    for (int left : {2, 1, 0}) {
        Pass(600);
        Frames(3);
        EXPECT_EQ(int(home->Sleepers().size()), left);
    }
    for (Monster* each : Monster::Monsters) EXPECT_GE(each->m_workCapacityLeft, 60);
}

// While there is a free bed; and whoever is needed on his way there comes back.
TEST_F(HomeTest, WhoIsTiredGoesToBed) {
    auto isAsleep = [](Monster& dragon) {
        // The state alone is not enough, because a dragon is already in Sleep while it walks to
        // the home.
        return Until([&] { return dragon.InAHome(); }, 15) && dragon.MonsterState == MonsterStateID::Sleep;
    };
    for (int i = 0; i < 3; ++i) Hatch(i, 1).m_workCapacityLeft = 0;
    // Without the house that comes with the first dragon.
    ASSERT_TRUE(Until([] { return Count("MonsterHouse_1") == 1; }));
    // That house would offer more beds, and the late dragon below could not be turned away.
    First("MonsterHouse_1").DestroyDrawnObject();
    Monster& called = *Monster::Monsters.front();
    ASSERT_TRUE(Until([&] { return called.MonsterState == MonsterStateID::Sleep; }));
    called.Select();
    EXPECT_EQ(called.MonsterState, MonsterStateID::Idle);
    called.Deselect();
    for (Monster* each : Monster::Monsters) EXPECT_TRUE(isAsleep(*each));
    Monster& late = Hatch(0, 2);
    late.m_workCapacityLeft = 0;
    EXPECT_FALSE(isAsleep(late));
    Pass(600);
    EXPECT_TRUE(isAsleep(late));
    // Four dragons less three sleepers leaves one awake, and its capacity shows that it is the one
    // who has slept.
    EXPECT_EQ(Monster::ActiveMonsters.size(), 1u);
    EXPECT_GE(Monster::ActiveMonsters.front()->m_workCapacityLeft, 60);
}

TEST_F(HomeTest, AClockSetBackLetsNobodySleepLonger) {
    LayDown(1);
    Pass(-86400);
    Frames(2);
    // Had the day been added to the wait, 87000 seconds would be left instead of 600.
    EXPECT_NEAR(home->GetSleepSecondsLeftForAllOccupants(), 600, 2);
}

// With the game open.
TEST_F(HomeTest, TheySleepOnWhileTheMachineSleeps) {
    LayDown(4);
    // 25 minutes are two full sleeps and 5 minutes of the third, which leaves 300 seconds for that
    // one and 600 for the fourth.
    Pass(25 * 60);
    Frames(3);
    EXPECT_EQ(home->Sleepers().size(), 2u);
    EXPECT_NEAR(home->GetSleepSecondsLeftForAllOccupants(), 300 + 600, 2);
}

TEST_F(HomeTest, AsManyWakeAsTheAbsenceWasLong) {
    LayDown(4);
    struct Case {
        int minutes, stillAsleep;
    };
    // The absences add up over the rounds: 5 minutes wake nobody, 21 wake two, 30 wake the third
    // and 130 the last. Dropping the remainder at a load would break the second and third rounds.
    for (auto [minutes, stillAsleep] : {Case{5, 4}, Case{16, 2}, Case{9, 1}, Case{100, 0}}) {
        SCOPED_TRACE(minutes);
        Game::Instance()->LoadLevel("Level_Home");
        // The time passes while the level is changing, so it counts as absence. Afterwards the
        // home is looked up anew, since the level has been loaded again.
        Pass(minutes * 60);
        ASSERT_TRUE(Until([] { return !Game::IsChangingScenes; }));
        Frames(3);
        EXPECT_EQ(int(First("Test_Home").Get<Component_MonsterHome>()->Sleepers().size()), stillAsleep);
        EXPECT_EQ(Monster::Monsters.size(), 4u);
        EXPECT_EQ(int(Monster::ActiveMonsters.size()), 4 - stillAsleep);
    }
}
