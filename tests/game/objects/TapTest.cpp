// What taps give, and what is owed when there is no room for it.
#include "engine/input/Collider.h"
#include "engine/render/Camera.h"
#include "engine/ui/Slider.h"
#include "game/assets/AudioManager.h"
#include "game/assets/Component_PlayingAudio.h"
#include "game/board/Level.h"
#include "game/economy/Currencies.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/Component_ConfirmButton.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "tests/game/objects/IslandTest.h"

// Taps things on a running board and checks what comes out, what stays owed and what is credited
// at once. A test usually declares its kinds, puts them down, fills the board with walls until a
// given number of cells is free, taps, and lets frames pass before it counts, since loot needs
// time to land. Reload hands back the object to go on with, so a pointer has to be taken from it
// anew. Long waits are passed by driving the clock or writing a stamp.
class TapTest : public IslandTest {
protected:
    TapTest() {
        Kind("Test_Seed");
        // Nine cells in a square, so it finds no room where a few cells are free and a seed still
        // fits.
        Kind("Test_Slab", {{"W", "3"}, {"H", "3"}});
    }
    // It gives one thing a tap, and after two it rests for a minute.
    DrawnObject& PutBush(const char* gives) {
        Kind("Test_Bush", {{"On Tap: Num Taps", "2"},
                           {"On Tap: Create", gives},
                           {"On Tap: Creation Count", "1"},
                           {"On Tap: Recharge Every N Seconds", "60"},
                           {"On Tap: off-lineRecord", "x"},
                           {"On Tap: Custom Script", "CustomCall_TapFactory"}});
        return Put("Test_Bush", 0, 0);
    }
};

TEST_F(TapTest, BehindAnEmptyCornerWhatIsSeenThereIsTouched) {
    DrawnObject &large = Put("Test_Slab", 0, 0), &small = Put("Test_Seed", 5, 5);
    BoxCollider& area = *large.Get<BoxCollider>();
    area.size = {};
    // In front of the seed, so drawing order alone would give the slab at both places.
    large.Get<SpriteRenderer>()->sortingOrder = 1;
    const Box seen = area.Bounds();
    auto touched = [](Vec2 place) {
        const Vec2 screen = CameraManager::Instance()->TheCamera().WorldToScreen(place);
        return Globals::GetObjectUnderScreenPoint(int(screen.x), int(screen.y));
    };
    // A share of 0.5 would be the very edge of the box. At 0.4 the slab's picture is empty and the
    // seed behind it is touched; at 0.2 the slab itself is seen and wins. With nothing behind it,
    // the slab is touched even at its empty corner.
    for (auto [share, expected] : {std::pair(0.4f, &small), {0.2f, &large}}) {
        const Vec2 place = seen.Center().Flat() + seen.Size().Flat() * share;
        EXPECT_EQ(touched(place), &large) << "alone";
        small.SetRootPosition(place);
        EXPECT_EQ(touched(place), expected) << share;
    }
}

TEST_F(TapTest, AChestGivesAllItHoldsHoweverFullTheBoardIs) {
    Kind("Test_Chest", {{"On Tap: Num Taps", "1"},
                        {"On Tap: Create", "Test_Seed"},
                        {"On Tap: Creation Count", "4"},
                        {"On Tap: Die", "x"}});
    DrawnObject* chest = &Put("Test_Chest", 0, 0);
    // Three cells for four seeds: three come out, one stays owed, and the chest may not die before
    // it is paid.
    FillBoard(3);
    Tap(*chest);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 3);
    ASSERT_EQ(Count("Test_Chest"), 1);
    chest = &Reload(*chest);
    EXPECT_EQ(chest->m_tapsLeft, 1);

    // Six cells are more than the one owed seed needs. The count still ends at 4 and not at 7, so
    // the second tap pays only the rest, and then the chest dies.
    for (int i = 0; i < 6; ++i) First("Test_Wall").DestroyDrawnObject();
    Tap(*chest);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 4);
    EXPECT_EQ(Count("Test_Chest"), 0);
}

TEST_F(TapTest, APlantRestsAndGivesAgain) {
    DrawnObject* bush = &PutBush("Test_Seed");
    // Two taps give a seed each; the third falls into the rest and gives nothing.
    for (int i = 0; i < 3; ++i) {
        Tap(*bush);
        EXPECT_TRUE(UntilRest());
    }
    EXPECT_EQ(Count("Test_Seed"), 2);
    EXPECT_EQ(bush->m_tapsLeft, 0);

    // The clock is set back.
    bush->m_tapRechargeTimeStamp = TimeStamp(7000);
    // A wait of 7000 seconds cannot come from a recharge of 60, so a running frame cuts it to the
    // full 60.
    Frames(2);
    EXPECT_NEAR(bush->m_tapRechargeTimeStamp->SecondsLeft(), 60, 1);

    // While the player is away too.
    bush = &Reload(*bush, 70);
    EXPECT_EQ(bush->m_tapsLeft, 2);
    Tap(*bush);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 3);
    EXPECT_EQ(Reload(*bush).m_AllTapNum, 2) << "a dig would begin anew at each start";
}

TEST_F(TapTest, ARefusedTapPaysNothing) {
    DrawnObject& bush = PutBush("Test_Slab");
    FillBoard(1);
    // Ten seconds is well below the full 60, so a wait begun anew would show as more than 10.
    bush.m_tapRechargeTimeStamp = TimeStamp(10);
    Tap(bush);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(bush.m_tapsLeft, 2);
    EXPECT_LE(bush.m_tapRechargeTimeStamp->SecondsLeft(), 10) << "its handler would begin the wait anew";
}

TEST_F(TapTest, AnOrbPassesOverWhatIsUnknownAndWaitsForRoom) {
    DrawnObject& orb = *LootOrb::Create("Test_Unheard");
    for (const char* name : {"Test_Seed", "Test_Slab", "Test_Seed"}) orb.Object().Get<LootOrb>()->AddTreasure(name);
    orb.SetRootPosition(Place(0, 0).Center);
    FillBoard(6);
    // The reference is used again after both taps, which holds only as long as the orb itself
    // stays.
    LootBundle& bundle = orb.CustomLootBundle();
    // The unknown name is passed over and kept, the first seed comes out, and the slab finds no
    // square of three by three in six cells. The second seed waits behind it although a single
    // cell would do, so the order is kept.
    Tap(orb);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 1);
    EXPECT_EQ(bundle.PrefabLoot, (std::vector<std::string>{"Test_Unheard", "Test_Slab", "Test_Seed"}));

    while (Count("Test_Wall") > 0) First("Test_Wall").DestroyDrawnObject();
    Tap(orb);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 2);
    EXPECT_EQ(Count("Test_Slab"), 1);
    ASSERT_EQ(Count("Loot_Orb_1_Root"), 1) << "it keeps what may be known again some day";
    EXPECT_EQ(bundle.PrefabLoot, (std::vector<std::string>{"Test_Unheard"}));
}

TEST_F(TapTest, ACoinIsCreditedAndNoLongerSaved) {
    int before = Currencies::Emblems();
    Kind("Test_Coin", {{"On Tap: Custom Script", "CustomCall_EmblemTapped"}, {"Strength", "5"}});
    Tap(Put("Test_Coin", 0, 0));
    // No frame passes between the tap and these checks. The credit and the leaving of the save
    // list belong together, or a save in between would count the coin twice.
    EXPECT_EQ(Currencies::Emblems(), before + 5);
    EXPECT_TRUE(ObjectSaving::GetSaveList().empty());

    DrawnObject& flying = Put("Test_Coin", 0, 0);
    flying.TryFlyToUIAtScreenLocation(nullptr, {});
    EXPECT_FALSE(flying.IsInASellableState(true)) << "it is the player's already";
    EXPECT_TRUE(ObjectSaving::GetSaveList().empty());
}

TEST_F(TapTest, WhatRestsDiesInItsTimeAndLeavesSomething) {
    Kind("Test_Moth", {{"Lifetime Range", "60,60"}, {"Lifetime / Tap / Harvest: On Die", "Test_Seed"}});
    DrawnObject& moth = Put("Test_Moth", 0, 0);
    Frames(30);
    // Looked up anew at each call, since the bar is gone once the moth has died.
    auto bar = [] { return Board::Instance()->InWorldUIRoot()->Find("Ui_InWorld_ProgressMeter_LifeTime"); };
    ASSERT_TRUE(bar());
    EXPECT_GT(bar()->Position().y, moth.Y() + moth.m_originalHeightOffsetToTop) << "above it";
    // The range 60,60 leaves one possible lifetime. After 50 seconds the moth must still live; 15
    // more make 65 and it is over.
    Clock::Drive(50);
    Frames(5);
    EXPECT_EQ(Count("Test_Moth"), 1);
    Clock::Drive(15);
    Frames(5);
    EXPECT_EQ(Count("Test_Moth"), 0);
    EXPECT_FALSE(bar());
    // What it leaves lies on the very cell where it rested.
    EXPECT_EQ(CellOf(First("Test_Seed")), (TvIndex{0, 0}));
}

TEST_F(TapTest, AnArrowPointsToAKindUntilOneOfItWasTapped) {
    Kind("Test_Bell", {{"Tap Arrow?", "x"}});
    DrawnObject &tapped = Put("Test_Bell", 0, 0), &other = Put("Test_Bell", 3, 0);
    auto hasArrow = [](DrawnObject& object) { return object.Root()->Find("TapArrow_Root") != nullptr; };
    EXPECT_TRUE(hasArrow(tapped) && hasArrow(other));
    Tap(tapped);
    Frames(2);
    EXPECT_FALSE(hasArrow(tapped) || hasArrow(other));
    // The tap is remembered for the kind and not for the object, so one put down later gets no
    // arrow either.
    EXPECT_FALSE(hasArrow(Put("Test_Bell", 0, 3)));
}

TEST_F(TapTest, ATapCanBeAskedAbout) {
    Kind("Test_Chest", {{"On Tap: Num Taps", "1"}, {"On Tap: Create", "Test_Seed"}, {"Tap Confirm?", "x"}});
    DrawnObject& chest = Put("Test_Chest", 0, 0);
    Game::TapConfirmSettingOn = true;
    Tap(chest);
    // Long enough for a seed to have come out, had the tap not been held back by the question.
    Frames(80);
    EXPECT_EQ(Count("Test_Seed"), 0);
    auto* question = Board::Instance()->InWorldUIRoot()->GetInChildren<Component_ConfirmButton>();
    ASSERT_TRUE(question);
    // The answer goes through a real press and lift at the button's place on the screen, not
    // through a direct call.
    Vec2 place = OnScreen(question->Object().GetInChildren<Button>()->Object().Position().Flat());
    Press(place);
    Lift(place);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 1);
    EXPECT_FALSE(Board::Instance()->InWorldUIRoot()->GetInChildren<Component_ConfirmButton>());
    // The setting is global and would make later taps ask too.
    Game::TapConfirmSettingOn = false;
}

TEST_F(TapTest, ABarShowsForAMomentHowMuchIsLeft) {
    Kind("Test_Log", {{"HP", "20"}, {"Break: Breaks Into", "Test_Seed"}, {"Break: Count Range", "2,2"}});
    DrawnObject& log = Put("Test_Log", 0, 0);
    Frames(10);
    // False as long as the log holds: 20 less 5 leaves 15, and the meter shows 15 / 20 = 0.75. The
    // later 15 bring it to zero, and the call returns true.
    EXPECT_FALSE(log.DoDamage(5));
    Frames(60);
    ASSERT_TRUE(log.HasProgressMeter());
    EXPECT_NEAR(log.m_meter->ProgressBarSlider->Value(), 0.75f, 0.01f);
    Frames(360);
    EXPECT_FALSE(log.HasProgressMeter());
    EXPECT_TRUE(log.DoDamage(15));
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Log"), 0);
    EXPECT_EQ(Count("Test_Seed"), 2);
}

TEST_F(TapTest, ManyOfOneSoundAreNoBang) {
    auto playing = [] {
        std::vector<Component_PlayingAudio*> all = Scene::FindAll<Component_PlayingAudio>();
        return std::count_if(all.begin(), all.end(), [](auto* each) { return each->m_source->clip.Name() == "Coin"; });
    };
    // Nine calls in one moment make three sounds. After 0.06 seconds one more is let in while the
    // three still play, hence 4.
    for (int i = 0; i < 9; ++i) AudioManager::Instance()->PlayByClipName("SFX_CoinCollect");
    EXPECT_EQ(playing(), 3);
    Clock::Drive(0.06);
    AudioManager::Instance()->PlayByClipName("SFX_CoinCollect");
    EXPECT_EQ(playing(), 4);
}

TEST_F(TapTest, AFactoryThatCouldGiveButAPartGivesAllNextTime) {
    Kind("Test_Mill", {{"Categories", "Factory"},
                       {"On Tap: Num Taps", "3"},
                       {"On Tap: Create", "Test_Seed"},
                       {"On Tap: Creation Count", "4"}});
    DrawnObject& mill = Put("Test_Mill", 0, 0);
    mill.CreatCount = 4;
    FillBoard(3);
    Tap(mill);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Test_Seed"), 3);
    // The tap that gave only three of four is not spent.
    EXPECT_EQ(mill.m_tapsLeft, 3);
    while (Count("Test_Wall") > 0) First("Test_Wall").DestroyDrawnObject();
    // The first tap with room brings the one seed still owed, 3 + 1 = 4. The next is a whole one
    // again, 4 + 4 = 8.
    for (int seeds : {4, 8}) {
        Tap(mill);
        EXPECT_TRUE(UntilRest());
        EXPECT_EQ(Count("Test_Seed"), seeds);
    }
}

TEST_F(TapTest, WhatIsUsedUpGoesAtOnceHoweverLongItCouldHaveLived) {
    Kind("Test_Jar", {{"On Tap: Num Taps", "1"},
                      {"On Tap: Custom Script", "CustomCall_TapFactory"},
                      {"On Tap: Die", "x"},
                      {"Lifetime Range", "600,600"},
                      {"Lifetime / Tap / Harvest: On Die", "Test_Seed"}});
    Tap(Put("Test_Jar", 0, 0));
    // A few frames are enough: the last tap ends the jar, and its 600 seconds do not hold it back.
    // It still leaves its seed as with any death.
    Frames(5);
    EXPECT_EQ(Count("Test_Jar"), 0);
    EXPECT_EQ(Count("Test_Seed"), 1);
}

// The bar comes up where the first one was, and goes where the third one was.
TEST_F(TapTest, TheSecondOfTwoQuickTapsSellsNothing) {
    Kind("Test_Shell", {{"Sell Value", "1"}});
    DrawnObject& shell = Put("Test_Shell", 0, 0);
    Put("Test_Shell", 2, 0);
    const SceneObject& sell = Component_ObjectInfoBar::Instance()->Button_Sell->Object();
    auto tapSell = [&] {
        // The button's place is read at each tap, because the bar moves while it comes up.
        const Vec2 place = UIEvents::MainCamera()->WorldToScreen(sell.Position());
        Press(place);
        Lift(place);
    };
    Tap(shell);
    // Follows the tap on the shell without a frame between, so the button may not answer yet.
    // After 30 frames the same tap sells.
    tapSell();
    EXPECT_EQ(Count("Test_Shell"), 2);
    Frames(30);
    tapSell();
    EXPECT_EQ(Count("Test_Shell"), 1);
    EXPECT_TRUE(UIEvents::Find(UIEvents::LastPress())) << "the next tap would reach the board";
}
