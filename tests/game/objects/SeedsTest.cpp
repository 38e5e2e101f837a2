// Springs, lantern flowers, drifting seeds and what offers and dragons bring to the board.
#include "engine/animation/Figure.h"
#include "features/buildings/YsmereMonument.h"
#include "features/gifts/EggNestChestMap.h"
#include "features/gifts/FloatingSeedManager.h"
#include "features/gifts/FloatingSeeds.h"
#include "features/gifts/WindLoot.h"
#include "features/shops/bundles/TvProgressionDupeController.h"
#include "features/shops/packs/PushBall.h"
#include "game/board/LevelData.h"
#include "game/core/time/TimerService.h"
#include "game/economy/Currencies.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/objects/parts/Component_NeighborHealer.h"
#include "game/objects/parts/CreatDrawnBallMono.h"
#include "game/objects/parts/CriticalMassRemoval.h"
#include "game/objects/parts/DirectUpgradeObject.h"
#include "game/objects/parts/ObjectContents.h"
#include "tests/game/objects/IslandTest.h"

// Runs the things that give, change or vanish by themselves, such as springs, flowers, seeds,
// glass cases, orbs and building sites, through simulated time. Most tests declare a kind or a
// table, put one thing on the board, let frames pass and count what is there. Where progress has
// to last, the thing is saved and loaded in between. Counters, tables and currencies are static,
// so tests set them before they measure.
class SeedsTest : public IslandTest {
protected:
    // Sixty frames make a second. Parts of a frame are cut off.
    static void Seconds(double seconds) { Frames(int(seconds * 60)); }
    static int Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    static void SetGems(int gems) {
        // Charges all there is before crediting, so the result is exactly the given number
        // whatever was there before.
        Currencies::Charge(CurrencyID::Premium, Gems());
        Currencies::Credit(CurrencyID::Premium, gems, EnumEconEarnType::COLLECT);
    }
};

// ---- spawners ----

TEST_F(SeedsTest, ASpringBringsThingsAsLongAsItCan) {
    struct Case {
        const char *name, *charges;
        int made;
    };
    Kind("Test_Dew");
    for (const Case& each : {Case{"without end", "", 4}, {"so often", "2", 2}, {"never", "0", 0}}) {
        SCOPED_TRACE(each.name);
        // The charges are part of the name, so each case declares a kind of its own.
        std::string spring = std::string("Test_Spring") + each.charges;
        Kind(spring, {{"Loot Spawn Nearby", "Test_Dew"},
                      {"Loot Spawn Pulse Time Range", "1"},
                      {"Loot Spawn Radius", "2"},
                      {"Loot Spawn Cycle Charges", each.charges}});
        DrawnObject& made = Put(spring, 0, 0);
        // With a pulse each second, four fall into this time. That gives four things without a
        // limit, two with two charges and none with zero. Half a second is kept as a margin.
        Seconds(4.5);
        EXPECT_EQ(Count("Test_Dew"), each.made);
        // What is left of it is kept.
        EXPECT_EQ(made.GetSaveDataObject()->m_spawnChargesLeft.value_or(-1), *each.charges ? 0 : -1);
        for (DrawnObject* left : DrawnObject::GetAllDrawnObjects()) left->DestroyDrawnObject();
        Frames(2);
    }
}

TEST_F(SeedsTest, AFullBoardCostsASpringNothing) {
    Kind("Test_Dew");
    Kind("Test_Spring", {{"Loot Spawn Nearby", "Test_Dew"},
                         {"Loot Spawn Pulse Time Range", "1"},
                         {"Loot Spawn Count Range", "2"},
                         {"Loot Spawn Radius", "-1"},
                         {"Loot Spawn Cycle Charges", "3"}});
    DrawnObject& spring = Put("Test_Spring", 0, 0);
    // Filled after the spring has its place, with one cell left free.
    FillBoard(1);
    Seconds(1.5);
    EXPECT_EQ(Count("Test_Dew"), 1);
    // One pulse has passed and wanted two things, but there was room for one. A pulse cut short
    // like this takes no charge.
    EXPECT_EQ(spring.m_spawnChargesLeft, 3);
}

// ---- lantern flowers ----

TEST_F(SeedsTest, ALanternFlowerHealsTheLandAroundIt) {
    // Counts the four neighbours only, not the cell of the flower.
    auto dead = [&] {
        int count = 0;
        for (TvIndex at : {TvIndex{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) count += Place(at.x, at.y).Anchor()->Dead();
        return count;
    };
    // Neighbours are made dead first, so the flower finds them so when it is put down. On dead
    // land it is dead itself.
    auto begin = [&](bool onDeadLand) -> DrawnObject& {
        for (TvIndex at : {TvIndex{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) Place(at.x, at.y).Anchor()->MakeDead(1);
        if (onDeadLand) Place(0, 0).Anchor()->MakeDead(1);
        return Put("Lantern_Flower", 0, 0);
    };
    begin(false);
    Seconds(9.5);
    // Just before the ten seconds are over, so a flower that heals too early is caught.
    EXPECT_EQ(dead(), 4);
    Seconds(4);
    EXPECT_EQ(dead(), 0) << "after ten seconds";
    EXPECT_EQ(Count("Lantern_Flower"), 0);

    Tap(begin(false));
    // Far less than ten seconds, so this can't be the flower's own time running out.
    Seconds(4);
    EXPECT_EQ(dead(), 0) << "at once when it is tapped";

    DrawnObject& sleeping = begin(true);
    ASSERT_TRUE(sleeping.Dead());
    Seconds(15);
    // Fifteen seconds would have been enough for a living flower. A dead one does nothing with
    // them.
    EXPECT_EQ(dead(), 4);
    Place(1, 0).Anchor()->TryInstantHeal();
    Seconds(3);
    EXPECT_FALSE(sleeping.Dead()) << "land beside it lives";
    // Once it lives it heals like any other, so it is given its ten seconds again and some to
    // spare.
    Seconds(13);
    EXPECT_EQ(dead(), 0);
}

// ---- drifting seeds ----

TEST_F(SeedsTest, SeedsComeInWavesAndDriftAway) {
    Kind("Test_Seed", {{"Off-Grid", "x"}, {"Immune to Death Component", "x"}, {"Can Drag", ""}, {"Saves", ""}});
    AddTable("_Data_FloatingSeeds", {{{"Level ID", "Level_Home"},
                                      {"Wind Loot", "Test_Seed"},
                                      {"Wind Loot Speed Range", "20"},
                                      {"Wind Loot Spawn Delay Range Seconds", "1"},
                                      {"Wind Loot Count per Wave Range1", "3_100"},
                                      {"Wind Loot Count per Wave Range2", "1_100"},
                                      {"Wind Loot Weight Refresh Hour", "6"},
                                      {"Wind Loot Weight Change Count", "50"},
                                      {"Wind Loot Wave Delay Range Seconds", "30"}}});
    // The counter is static. It has to be zero, as the number of seeds seen decides which of the
    // two count ranges is used.
    FloatingSeedManager::curFloatingSeedsCount = 0;
    FloatingSeedManager::LoadConfigData("_Data_FloatingSeeds");
    WindLoot::Here()->InitForNewLevel();
    // The whole wave of three is counted when it begins, before the first seed can be seen.
    EXPECT_EQ(FloatingSeedManager::curFloatingSeedsCount, 3);
    // Seeds of a wave come a second apart, so just the first is there.
    Seconds(1.2);
    ASSERT_EQ(Count("Test_Seed"), 1);
    float at = First("Test_Seed").X();
    Frames(10);
    EXPECT_GT(First("Test_Seed").X(), at);
    Seconds(2.2);
    EXPECT_GE(Count("Test_Seed"), 1);
    Seconds(15);
    EXPECT_EQ(Count("Test_Seed"), 0) << "the wave is over, and gone";
    // Beyond the change count of 50 the second range holds. The next wave brings one seed instead
    // of three, so 51 becomes 52.
    FloatingSeedManager::curFloatingSeedsCount = 51;
    // More than thirty seconds have passed since the first wave by the end of this, so the next
    // has begun.
    Seconds(16);
    EXPECT_EQ(FloatingSeedManager::curFloatingSeedsCount, 52) << "who has had many sees fewer";
}

TEST_F(SeedsTest, PeriodsOfSeedsKeepToTheirHours) {
    using M = FloatingSeedManager;
    const Date begin = SyncTime::UtcNow();
    struct Case {
        int hours;      // of a period
        double passed;  // hours
        double begins;  // the period then, in hours
        int count;
    };
    // A new period begins at a whole multiple of its length, not at the moment of the check. After
    // 13.5 hours of 6-hour periods two have ended, so the time moves on by 12 and the count starts
    // again at 0. After 5.9 hours nothing changes. A length of zero clears the count and leaves
    // the time alone.
    for (const Case& each :
         {Case{6, 5.9, 0, 7}, {6, 6.1, 6, 0}, {6, 13.5, 12, 0}, {0, 3, 0, 0} /* once divided by zero */}) {
        SCOPED_TRACE(fmt::format("{} hours of {}", each.passed, each.hours));
        M::FloatingWeightRefreshHour = each.hours;
        M::curFloatingSeedsCount = 7;
        M::lastRefreshTime = SyncTime::UtcNow().AddHours(-each.passed);
        // Copied before the check, which overwrites it.
        Date before = M::lastRefreshTime;
        M::CheckRefresh();
        EXPECT_NEAR((M::lastRefreshTime - before).TotalHours(), each.begins, 0.01);
        EXPECT_EQ(M::curFloatingSeedsCount, each.count);
    }
    // This value isn't carried on by whole periods: the refresh time jumps to the present. The
    // length is still zero from the last case.
    M::lastRefreshTime = SyncTime::Greenwich0();
    M::CheckRefresh();
    EXPECT_GE(M::lastRefreshTime, begin);
}

TEST_F(SeedsTest, ACaughtSeedGivesAndIsGone) {
    DrawnObject* seed = DrawnObject::Create("FloatingSeed_Flying_Root");
    seed->SetRootPosition(Place(0, 0).Center);
    Frames(3);
    Tap(*seed);
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("FloatingSeed_Flying_Root"), 0);
    // The seed itself is gone, so the one thing left is what it gave.
    EXPECT_EQ(DrawnObject::GetAllDrawnObjects().size(), 1u);

    Kind("Test_Many");
    Kind("Test_Few");
    // Three of one kind and none of the other lie on the board. The rarer one has to be picked far
    // more often, about 850 times in 1000, with 50 either way for chance.
    for (int i = 0; i < 3; ++i) Put("Test_Many", i, 2);
    int few = 0;
    for (int i = 0; i < 1000; ++i) few += FloatingSeeds::PickDrop({"Test_Many", "Test_Few"}) == "Test_Few";
    EXPECT_NEAR(few, 850, 50);
    // Nothing to choose from gives an empty name.
    EXPECT_EQ(FloatingSeeds::PickDrop({}), "");
}

// ---- gems raise a spring ----

TEST_F(SeedsTest, GemsRaiseASpringOnce) {
    DrawnObject& spring = Put("Spring_1", 0, 0);
    auto& upgrade = *spring.Get<DirectUpgradeObject>();
    int cost = upgrade.Cost();
    ASSERT_GT(cost, 0);
    // Asks for the upgrade and confirms it in the dialog, with half a second each for the dialog
    // to open and for the answer to take effect.
    auto answer = [&] {
        upgrade.OnUpgradeClicked();
        Frames(30);
        SceneObject* dialog = Scene::FindFirst<Component_Ui_ModalUpgradeConfirm>()
                                  ? &Scene::FindFirst<Component_Ui_ModalUpgradeConfirm>()->Object()
                                  : nullptr;
        // Leaves the lambda before a missing dialog is used. The test itself goes on.
        ASSERT_TRUE(dialog);
        dialog->Find("Buttons/Raise")->Get<Button>()->Click();
        Frames(30);
    };
    // What can't be paid in the end can be tried again.
    SetGems(cost);
    answer();
    EXPECT_TRUE(upgrade.IsUpgrading());
    // The price is due when the upgrade ends, not when it is confirmed. One gem short by then, the
    // spring stays as it is and nothing is taken.
    SetGems(cost - 1);
    Seconds(6);
    EXPECT_EQ(Count("Spring_1"), 1);
    EXPECT_EQ(Gems(), cost - 1);
    SetGems(cost + 5);
    answer();
    Seconds(6);
    EXPECT_EQ(Count("Spring_2"), 1);
    // Exactly one price is gone: the first try cost nothing and the second was charged once.
    EXPECT_EQ(Gems(), 5);
    EXPECT_EQ(Count("Spring_1"), 0);
}

// ---- storages ----

TEST_F(SeedsTest, AStorageRaisesTheRoomForCoins) {
    Kind("Test_Store", {{"Strength", "500"},
                        {"Stores Currency Enum", "Emblems"},
                        {"On Created: Custom Function", "Created_CurrencyStorage"},
                        {"On Destroyed: Custom Function", "Destroyed_CurrencyStorage"}});
    const int cap = Currencies::CurrencyCaps[CurrencyID::Emblems];
    struct Case {
        DeathReasonID reason;
        bool cutsCoins;
    };
    // Being merged or replaced leaves coins above the lower cap, as the storage only turns into
    // something else. Being sold or worn down takes away what no longer fits.
    for (const Case& each : {Case{DeathReasonID::SlaveMatched, false},
                             {DeathReasonID::Replaced, false},
                             {DeathReasonID::Sold, true},
                             {DeathReasonID::NoHPLeft, true}}) {
        SCOPED_TRACE(ToText(each.reason));
        DrawnObject& store = Put("Test_Store", 0, 0);
        EXPECT_EQ(Currencies::CurrencyCaps[CurrencyID::Emblems], cap + 500);
        // Filled up to the raised cap, so that 500 coins are too many once the storage is gone.
        Currencies::Fill(CurrencyID::Emblems);
        store.DestroyDrawnObject(each.reason);
        Frames(2);
        EXPECT_EQ(Currencies::CurrencyCaps[CurrencyID::Emblems], cap);
        EXPECT_EQ(Currencies::Emblems(), each.cutsCoins ? cap : cap + 500);
        // Starts the next case without coins, since some cases leave more than the cap.
        Currencies::Charge(CurrencyID::Emblems, Currencies::Emblems());
    }
}

// ---- glass cases ----

TEST_F(SeedsTest, AGlassCaseOffersACopyForAWhile) {
    // A bare node is enough for the offer's window here, as the test works on the case itself.
    Templates::AddText(R"(<node name="Modal_ProgressionDupeOffer"/>)", "test");
    Kind("Test_Dear", {{"Dupe Chance", "1"}, {"Dupe Cost", "5"}});
    DrawnObject& made = Put("Test_Dear", 0, 0);
    TvProgressionDupeController::CreateCase(made);
    EXPECT_TRUE(UntilRest());
    ASSERT_EQ(Count("ProgressionDupe_Case_1x1"), 1);
    DrawnObject* offered = &First("ProgressionDupe_Case_1x1");
    const std::string id = TvProgressionDupeController::GetDupeId(*offered);
    // The offer lasts an hour. Five seconds are allowed for what passed while the case was placed.
    EXPECT_NEAR(TvServices::GetTimerService()->GetTimer(id)->RemainingTime, 3600, 5);

    // Bought: the new case holds the copy, and a tap lets it out.
    DrawnObject* bought = offered->DestroyAndReplaceWith(
        *MatchObjectDefinition::Find(TvProgressionDupeController::GetPrefabForWidthAndHeight(*made.Definition, true)));
    ASSERT_TRUE(bought);
    EXPECT_EQ(bought->CustomLootBundle().GetPrefabAtIndex(0), "Test_Dear");
    Frames(3);
    bought->ConfirmedTap();
    Seconds(3);
    // The first thing was never used up, so with the copy there are two.
    EXPECT_EQ(Count("Test_Dear"), 2);
    EXPECT_EQ(Count("ProgressionDupe_Case_Purchased_1x1"), 0);

    // Not bought: it goes with its time.
    TvProgressionDupeController::CreateCase(made);
    EXPECT_TRUE(UntilRest());
    // One second beyond the hour, so the timer has run out by the next frames.
    Clock::Drive(3601);
    Seconds(3);
    EXPECT_EQ(Count("ProgressionDupe_Case_1x1"), 0);
}

// ---- balloons ----

TEST_F(SeedsTest, BalloonsCarryWhatStandsFarUpItsChain) {
    Templates::AddText(R"(<node name="DiscountitemsUI"/>)", "test");
    struct Case {
        const char* kind;
        bool comes;
    };
    // Four kinds are tried and one of them qualifies, so one balloon hangs afterwards. Being high
    // enough in a chain isn't all: Flower_6 gets none, although Post_5 does.
    for (const Case& each : {Case{"Post_4", false}, {"Post_5", true}, {"Flower_6", false}, {"Post_End", false}}) {
        GameDrawnPushManager::PushBalloon(*MatchObjectDefinition::Find(each.kind), Place(0, 0).Center);
        Frames(2);
        EXPECT_EQ(GameDrawnPushManager::HasSameNameBallInBoard(each.kind), each.comes) << each.kind;
    }
    ASSERT_EQ(Count("PushBall"), 1);
    GameDrawnPushManager::PushBalloon(*MatchObjectDefinition::Find("Post_5"), {});
    EXPECT_EQ(Count("PushBall"), 1) << "one of each";
    Seconds(1);
    EXPECT_EQ(First("PushBall").LocalPositionAnimTarget()->LocalPosition().Flat(), Vec2{}) << "it hangs where it is";

    // The record is taken before the balloon is destroyed, as it is all that is left to load from.
    // What the balloon carries must be in it.
    auto record = First("PushBall").GetSaveDataObject();
    First("PushBall").DestroyDrawnObject();
    Frames(2);
    EXPECT_EQ(DrawnObject::LoadFromSave_Entity(record, false)->Get<PushBall>()->m_ballDrawnName, "Post_5");

    CreatDrawnBallMono::Send("Flower_1");
    Seconds(6);
    EXPECT_EQ(Count("Flower_1"), 1);
}

TEST_F(SeedsTest, DecorationsOfACrowdGo) {
    struct Case {
        const char* type;
        int sixteen, seventeen;  // how many are left then
    };
    // Misc particles all go once there are sixteen, and the seventeenth goes too. Chest particles
    // may stay up to sixteen, so one more still leaves sixteen.
    for (const Case& each : {Case{"MiscParticles", 0, 0}, {"ChestParticles", 16, 16}}) {
        SCOPED_TRACE(each.type);
        Templates::AddText(
            fmt::format(R"(<node name="{0}"><CriticalMassRemoval m_removalType="{0}"/></node>)", each.type), "test");
        std::vector<Ref<SceneObject>> made;
        // The references turn to null when their objects are destroyed, so this counts the ones
        // that still exist.
        auto left = [&] { return std::count_if(made.begin(), made.end(), [](auto& one) { return bool(one); }); };
        for (int i = 0; i < 16; ++i) made.push_back(Templates::Make(each.type));
        Frames(2);
        EXPECT_EQ(left(), each.sixteen);
        made.push_back(Templates::Make(each.type));
        Frames(2);
        EXPECT_EQ(left(), each.seventeen);
        // Clears the crowd's count, so the next one made is the first again and stays in both
        // cases.
        CriticalMassRemoval::SceneChangeCleanup();
        made.push_back(Templates::Make(each.type));
        Frames(2);
        EXPECT_EQ(left(), each.seventeen + 1) << "a new level begins anew";
    }
}

TEST_F(SeedsTest, OrbsOfACrowdStandStillAndKeepWhatTheyHold) {
    // Counts the idle tweens of an orb: one while it moves, none while it stands still.
    auto stir = [](DrawnObject* orb) {
        return Tweens::Count(*orb->m_localPositionAnimTarget, {.name = "BaseAnimTween"});
    };
    std::vector<DrawnObject*> orbs;
    // Fifteen orbs are few enough to keep moving. With twenty all stop, the first fifteen
    // included.
    for (int i = 0; i < 15; ++i) orbs.push_back(LootOrb::Create("Flower_1"));
    Seconds(6);
    for (DrawnObject* each : orbs) EXPECT_EQ(stir(each), 1);
    while (orbs.size() < 20) orbs.push_back(LootOrb::Create("Flower_1"));
    Seconds(6);
    for (DrawnObject* each : orbs) {
        // Only the movement is dropped. Each orb must still hold its one thing.
        EXPECT_EQ(stir(each), 0);
        EXPECT_EQ(each->CustomLootBundle().Count(), 1);
    }
}

// ---- for dragons to come ----

TEST_F(SeedsTest, ASiteBecomesWhatWasBoughtForIt) {
    Kind("Test_Site", {}, {}, "<Component_Constructible/>");
    Kind("Test_House");
    DrawnObject* site = MatchObjectDefinition::Find("Test_Site")->CreateInMetaCell(Place(0, 0));
    // The site needs 60 units of work, and finishing it at once costs 7 gems.
    site->Get<Component_Constructible>()->Init(MatchObjectDefinition::Find("Test_House"), 60, 7);
    Frames(2);
    EXPECT_TRUE(Buildings::BuildingAvailableForWork());
    site->Get<Component_Constructible>()->AddProgress(15);
    Frames(1);
    // The meter shows in the frame after work was done and is gone a few frames later when no more
    // comes.
    EXPECT_TRUE(site->HasProgressMeter());
    Frames(4);
    EXPECT_FALSE(site->HasProgressMeter()) << "nobody works";

    // Reload gives another object, so the site and its component have to be fetched again. The 15
    // of 60 units must have come through as a quarter.
    site = &Reload(*site);
    auto* work = site->Get<Component_Constructible>();
    EXPECT_NEAR(work->PercentDone(), 0.25f, 0.01f);
    SetGems(10);
    work->Event_SpeedUpConfirmed();
    work->Event_SpeedUpConfirmed();  // twice from an open dialog
    // Two confirmations are paid once: 10 - 7 = 3.
    EXPECT_EQ(Gems(), 3);
    work->AddProgress(1);
    Frames(2);
    EXPECT_EQ(Count("Test_House"), 1);
    EXPECT_FALSE(Buildings::BuildingAvailableForWork());
}

TEST_F(SeedsTest, AMonumentTurnsIntoTheNext) {
    // Both kinds share a chain and differ in their order, which is how the first finds the next.
    for (int i : {1, 2}) {
        std::string name = "Test_Monument_" + std::to_string(i);
        Kind(name, {{"Key - Chain", "Obj/Chain/Test"}, {"Chain Order", std::to_string(i)}, {"iLvl", "1"}}, {},
             "<WorkableOn/><YsmereMonument/>");
    }
    DrawnObject* monument = &Put("Test_Monument_1", 0, 0);
    EXPECT_EQ(YsmereMonument::WorkRequired(*monument->Definition), 10);
    // One short of the ten it needs, so it must not turn yet.
    monument->Get<WorkableOn>()->AddWorkProgress(9);
    Frames(2);
    EXPECT_EQ(Count("Test_Monument_1"), 1);
    monument = &Reload(*monument);
    Frames(2);
    // One unit completes it only if the nine before it were saved and loaded.
    monument->Get<WorkableOn>()->AddWorkProgress(1);
    Frames(2);
    ASSERT_EQ(Count("Test_Monument_2"), 1);
    Frames(2);
    EXPECT_FALSE(First("Test_Monument_2").WorkOnIsAvailable()) << "nothing comes after it";
}

TEST_F(SeedsTest, NestsShowTheirEggs) {
    Kind("Test_Nest", {{"On Tap: Num Taps", "3"}, {"On Tap: Custom Script", "CustomCall_EggNestTapped"}}, {},
         R"(<Component_Nest eggs="1, 2, 3, 4"/><node name="1"/><node name="2"/><node name="3"/><node name="4"/>)");
    DrawnObject& nest = Put("Test_Nest", 0, 0);
    auto shown = [&] {
        std::string eggs;
        // Joins the names of the visible eggs, so one comparison tells how many are shown and
        // which.
        for (const char* each : {"1", "2", "3", "4"})
            if (nest.Object().Find(each)->IsActive()) eggs += each;
        return eggs;
    };
    // Four eggs are listed but three taps are left, so three are shown. Each tap then hides the
    // last one.
    EXPECT_EQ(shown(), "123");
    nest.TriggerTapBehavior();
    EXPECT_EQ(shown(), "12");

    Kind("Test_Chest");
    AddTable("_Data_EggNestChestMap",
             {{{"Egg", "Test_Egg"}, {"Nest", "Test_Nest"}, {"Chest", "Test_Chest"}, {"Vault", ""}}});
    EggNestChestMap::Load();
    EXPECT_EQ(EggNestChestMap::TryGetChestDefinition("Test_Egg"), MatchObjectDefinition::Find("Test_Chest"));
    // An empty column gives no definition, and so does an egg that isn't in the table.
    EXPECT_FALSE(EggNestChestMap::TryGetVaultDefinition("Test_Egg"));
    EXPECT_FALSE(EggNestChestMap::TryGetChestDefinition("Nobody"));
}
