// Icons fly to where gains are counted.
#include "game/ui/flights/FlyTween.h"

#include "engine/ui/Sprite.h"
#include "tests/game/ui/Screen.h"

// Drives flights of icons frame by frame and checks when the bar holds its number, when it begins
// to count and how often the callbacks run. TestBar is the target: it only records what it is told
// through FlightTarget. The fixture places it on the level's screen and registers an "Icon"
// template for flights of plain objects. Each test starts flights and then reads these records,
// mostly after letting time pass with Play, so the seconds given there belong to what is tested.
class TestBar : public Component, public FlightTarget {
    DESCRIBED(TestBar, Component)
public:
    void HoldNumber() override { holds = true; }
    void CountUp(float seconds) override { holds = false, countsFor = seconds; }
    void IconLanded() override { ++landed; }
    bool holds = false;
    float countsFor = -1;
    int landed = 0;
};
DESCRIBE(TestBar)

class FlyTweenTest : public LevelScreenTest {
protected:
    FlyTweenTest() : bar(Object("Bar").Add<TestBar>()), start(Object("Start")) {
        bar.Object().SetLocalPosition({500, 600});
        Templates::AddText(R"(<templates><node name="Icon"><Widget/></node></templates>)", "test");
    }
    SceneObject& Object(const char* name) { return SceneObject::Create(name, screen); }
    static int Flying() { return int(FlyTween::Instance()->Object().GetAllInChildren<Sprite>().size()); }
    FlyParams Coins(int count) {
        return {.currencyID = CurrencyID::Emblems,
                .addCount = count,
                .startObj = start,
                .endObj = bar.Object(),
                .bar = Ref<FlightTarget>(bar),
                .realAddCurrency = false};
    }

    TestBar& bar;
    SceneObject& start;
};

TEST_F(FlyTweenTest, TheBarHoldsItsNumberUntilTheFirstIconLands) {
    FlyTween::PlayCurrencyTween(Coins(25));
    EXPECT_TRUE(bar.holds);
    EXPECT_EQ(Flying(), 0);
    Play(0.85f);
    EXPECT_TRUE(bar.holds);
    // The 25 emblems travel as ten icons, as the landings below show. Now eight are in the air and
    // the bar still holds, so the first is yet to land.
    EXPECT_EQ(Flying(), 8);
    Play(0.1f);
    EXPECT_FALSE(bar.holds);
    EXPECT_NEAR(bar.countsFor, 0.9f, 1e-5f);
    Play(1.5f);
    EXPECT_EQ(bar.landed, 10);
    EXPECT_EQ(Flying(), 0);
    EXPECT_EQ(bar.Object().LocalScale(), (Vec3{1, 1, 1}));
}

TEST_F(FlyTweenTest, NothingToFlyChangesNothing) {
    // Held by hand, because a fresh bar is free anyway and the check would then pass without any
    // release.
    bar.HoldNumber();
    FlyTween::PlayCurrencyTween(Coins(0));
    EXPECT_FALSE(bar.holds);
    int finished = 0;
    FlyTween::PlayObjTween("Icon", 0, start, bar.Object(), FliesFrom::Screen, [&] { ++finished; });
    // No frame is played here: with nothing to fly, the callback runs inside the call.
    EXPECT_EQ(finished, 1);
}

TEST_F(FlyTweenTest, EachFlightFinishesOnceWhateverElseLands) {
    int first = 0, finished = 0;
    // Two flights of seven icons overlap on one target. The expected 2 shows that both callbacks
    // run per flight; per icon it would be 14.
    for (int i = 0; i < 2; ++i)
        FlyTween::PlayObjTween(
            "Icon", 7, start, bar.Object(), FliesFrom::Screen, [&] { ++finished; }, [&] { ++first; });
    Play(1);
    EXPECT_EQ(first, 2);
    EXPECT_EQ(finished, 0);
    Play(1);
    EXPECT_EQ(finished, 2);
    // Also when there is nothing left to fly to.
    FlyTween::PlayObjTween("Icon", 1, start, bar.Object(), FliesFrom::Screen, [&] { ++finished; });
    bar.Object().Destroy();
    Play(1.5f);
    EXPECT_EQ(finished, 3);
}

TEST_F(FlyTweenTest, AStoppedFlightLeavesTheBarFree) {
    FlyTween::PlayCurrencyTween(Coins(10));
    Play(0.05f);
    FlyTween::StopCurrencyTween(CurrencyID::Emblems);
    // Read before another frame, so stopping itself must release the bar.
    EXPECT_FALSE(bar.holds);
    Play(1);
    EXPECT_EQ(bar.landed, 0);
}
