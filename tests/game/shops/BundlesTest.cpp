// Bundles out of chests, copies in glass cases, hired workers, and the offers that nothing makes yet.
#include "features/activities/live/TvEventManager.h"
#include "features/shops/bundles/BundleStore.h"
#include "features/shops/bundles/Modal_ProgressionDupeOffer.h"
#include "features/shops/bundles/TvAlarmClockManager.h"
#include "features/shops/bundles/TvProgressionDupeController.h"
#include "features/shops/bundles/TvTimedEventOffer.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/economy/ChaliceTestManager.h"
#include "game/economy/Currencies.h"
#include "game/objects/loot/LootBundle.h"
#include "game/sdk/pay/QPayAPI.h"
#include "game/ui/dialogs/PopupManager.h"
#include "tests/game/objects/IslandTest.h"

class BundlesTest : public IslandTest {
protected:
    // The shop's state is static, so it is emptied before a test as well as after, whatever ran
    // earlier.
    BundlesTest() { ShopSaveManager::state = {}; }
    ~BundlesTest() override {
        ShopSaveManager::state = {};
        Currencies::s_vipWorkerEffectTime.reset();
    }
    static IBundleService& Bundles() { return *IBundleService::Instance(); }
    // A bundle is on offer for as long as a timer under its id exists, and the id has to be
    // written as it was when the timer was started.
    static bool IsOnOffer(const char* id) { return TvServices::GetTimerService()->GetTimer(id); }
    static std::string Shown() { return PopupManager::ShownName(); }
    static int Gems() { return Currencies::GetCurrencyAmount(CurrencyID::Premium); }
    // All that lies on the board or in orbs there.
    static int CountAll(const std::string& kind) {
        int count = Count(kind);
        // Loot may still be wrapped in an orb, where counting the objects on the board would miss
        // it. The loop asks first whether the orb has loot of its own before it touches the
        // bundle.
        for (DrawnObject* orb : DrawnObject::ObjectsOf(CategoryID::LootOrbs))
            for (int i = 0; orb->HasCustomLoot() && i < orb->CustomLootBundle().Count(); ++i)
                count += orb->CustomLootBundle().GetPrefabAtIndex(i) == kind;
        return count;
    }
};

// Looking a bundle up ignores case, but starting its timer doesn't: only the id in small letters
// begins the 900 seconds. Before any start a known bundle is ACTIVE, while an unknown one is
// EXPIRED.
TEST_F(BundlesTest, BundlesAreFoundInAnyCaseAndStartInTheirOwn) {
    EXPECT_EQ(Bundles().GetBundle("TimedBundleChest_3")->Config.ExpireSeconds, 900);
    EXPECT_EQ(Bundles().GetBundle("nothing"), nullptr);
    EXPECT_EQ(Bundles().GetBundleStatus("nothing"), BundleStatus::EXPIRED);
    EXPECT_EQ(Bundles().GetBundleStatus("TimedBundleChest_3"), BundleStatus::ACTIVE);
    EXPECT_EQ(BundleStore::GetPremiumCost(*Bundles().GetBundle("TimedBundleChest_3")), 150);
    Bundles().StartBundleTimer("TimedBundleChest_3", true);
    EXPECT_FALSE(IsOnOffer("TimedBundleChest_3"));
    Bundles().StartBundleTimer("timedbundlechest_3", true);
    EXPECT_TRUE(IsOnOffer("timedbundlechest_3"));
    Clock::Drive(901);
    EXPECT_TRUE(IsOnOffer("timedbundlechest_3"));  // who looks brings it up to date
    // The timer outlasts its time until the frames that follow have dealt with it, and only then
    // does the bundle count as expired.
    Frames(150);
    EXPECT_FALSE(IsOnOffer("timedbundlechest_3"));
    EXPECT_EQ(Bundles().GetBundleStatus("timedbundlechest_3"), BundleStatus::EXPIRED);
}

TEST_F(BundlesTest, TheGoldenChestBringsTheStarterPackAndPaidItOpens) {
    DrawnObject& chest = Put("Gold_Chest", 0, 0);
    EXPECT_EQ(chest.CustomLootBundle().Count(), 4);
    // The chest leaves a vault behind and starts the offer of the starter pack with it.
    chest.ConfirmedTap();
    EXPECT_TRUE(UntilRest());
    ASSERT_EQ(Count("Gold_Vault_1"), 1);
    EXPECT_TRUE(IsOnOffer("starter_pack_bundle"));

    // While nothing is paid, a tap only opens the offer and the vault stays where it is.
    First("Gold_Vault_1").ConfirmedTap();
    Frames(30);
    EXPECT_EQ(Shown(), "Modal_TimedBundle");
    EXPECT_EQ(Count("Gold_Vault_1"), 1);
    PopupManager::SceneExitCleanup();

    int gems = Gems();
    ASSERT_TRUE(PaidGoods::GivePack("starter_pack"));
    // The payment ends the offer and brings the gems at once. The other goods stay in the vault
    // until it is tapped again.
    EXPECT_FALSE(IsOnOffer("starter_pack_bundle"));
    EXPECT_EQ(Gems(), gems + 250);
    First("Gold_Vault_1").ConfirmedTap();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("Gold_Vault_1"), 0);
    EXPECT_EQ(CountAll("Dragon_Crimson_Nest"), 2);
    EXPECT_EQ(CountAll("Dragon_Pegasus_Nest"), 3);
    EXPECT_EQ(CountAll("GoldStorage_5"), 1);
}

// The payment is confirmed when the chest has gone, and then a second one, made while the first was late.
TEST_F(BundlesTest, WhatIsPaidForComesWithoutItsChestToo) {
    // One second past the ten minutes, and some frames for the timer to notice. The vault then
    // opens without payment and holds four bones in place of the pack.
    Bundles().StartBundleTimer("starter_pack_bundle", true);
    Clock::Drive(601);
    Frames(120);
    Put("Gold_Vault_1", 0, 0).ConfirmedTap();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(CountAll("Bones 1"), 4);
    // There is no vault left to tap, so the goods come straight to the board, two nests for each
    // payment.
    for (int paid = 1; paid <= 2; ++paid) {
        ASSERT_TRUE(PaidGoods::GivePack("starter_pack"));
        Frames(5);
        EXPECT_EQ(CountAll("Dragon_Crimson_Nest"), paid * 2);
    }
    // Another vault, as of an older save, holds nothing that was paid for.
    Put("Gold_Vault_1", 1, 1).ConfirmedTap();
    EXPECT_TRUE(UntilRest());
    // The second vault adds its own four bones, and the nests stay at the four that were paid for.
    EXPECT_EQ(CountAll("Bones 1"), 8);
    EXPECT_EQ(CountAll("Dragon_Crimson_Nest"), 4);
}

// A pack is refused before any money is taken if something in it doesn't exist in the game, as
// with the last two.
TEST_F(BundlesTest, ABundleWhoseThingsArentThereIsntSold) {
    EXPECT_TRUE(BundleStore::CanGive(*Bundles().GetBundle("starter_pack_bundle")));
    EXPECT_FALSE(BundleStore::CanGive(*Bundles().GetBundle("timedbundlechest_1")));
    EXPECT_FALSE(BundleStore::CanGive(*Bundles().GetBundle("remotetimedbundle_test")));
}

TEST_F(BundlesTest, ACopyIsBoughtOutOfItsGlassCase) {
    Kind("Test_Dear", {{"Dupe Chance", "1"}, {"Dupe Cost", "5"}});
    TvProgressionDupeController::CreateCase(Put("Test_Dear", 0, 0));
    EXPECT_TRUE(UntilRest());
    // With 4 gems the copy, which costs 5, isn't sold and the case stays, so the second round can
    // tap the same one. With 5 it is sold and nothing is left.
    for (int gems : {4, 5}) {
        Currencies::SetCurrencyAmount(CurrencyID::Premium, gems, true);
        First("ProgressionDupe_Case_1x1").ConfirmedTap();
        Frames(30);
        ASSERT_EQ(Shown(), "Modal_ProgressionDupeOffer");
        Scene::FindFirst<Modal_ProgressionDupeOffer>()->OnPurchase();
        Frames(60);
        PopupManager::SceneExitCleanup();
        // The comparison gives 0 or 1, which is just the number of opened cases expected in that
        // round.
        EXPECT_EQ(Count("ProgressionDupe_Case_Purchased_1x1"), gems == 5) << gems;
    }
    EXPECT_EQ(Gems(), 0);
}

// ---- workers ----

TEST_F(BundlesTest, WhoPaysTwiceKeepsAWorkerForTwiceTheTime) {
    ASSERT_TRUE(PaidGoods::GivePack("VipWorker2"));
    EXPECT_EQ(Currencies::VipWorker(), 1);
    ASSERT_TRUE(PaidGoods::GivePack("VipWorker2"));
    EXPECT_EQ(Currencies::VipWorker(), 1);
    EXPECT_NEAR(Currencies::s_vipWorkerEffectTime->SecondsLeft(), 14 * 24 * 3600, 5);
}

// The offer opens only while no extra worker is hired. With one at work the same lack of workers
// opens nothing.
TEST_F(BundlesTest, WhoLacksAWorkerIsOfferedOneMoreButNoThird) {
    PriceTag::Missing(CurrencyID::Worker);
    Frames(30);
    EXPECT_EQ(Shown(), "VipWorkerBuyPop");
    PopupManager::SceneExitCleanup();
    SubscribeUtil::HireWorker(60);
    PriceTag::Missing(CurrencyID::Worker);
    Frames(30);
    EXPECT_EQ(Shown(), "");
}

// The store is asked once, and knows of no subscription here.
TEST_F(BundlesTest, ASubscribedWorkerStaysUntilTheStoreSaysNo) {
    SubscribeUtil::HireWorker(10);
    SubscribeUtil::IsSubscribeEffective = true;
    // The ten seconds are over, yet the worker stays as the subscription still counts. Once the
    // store has answered, both the worker and the mark are gone.
    Clock::Drive(11);
    EXPECT_EQ(Currencies::VipWorker(), 1);
    EXPECT_TRUE(Until([] { return Currencies::VipWorker() == 0; }));
    EXPECT_FALSE(SubscribeUtil::IsSubscribeEffective);
}

TEST_F(BundlesTest, ASubscriptionIsReadFromItsAnswer) {
    static const struct {
        const char* text;
        bool isValid;
        int64_t until;
    } cases[]{{R"({"status":1,"data":{"status":1,"expire_ts":2000000000}})", true, 2000000000},
              {R"({"status":1,"data":{"status":"1"}})", true, 0},
              {R"({"status":1})", false, 0},
              {"no answer", false, 0}};
    for (const auto& each : cases)
        ServerResultCall::Call<QSubscribeStatus>(each.text, [&](const QSubscribeStatus& status) {
            EXPECT_EQ(status.IsValid, each.isValid) << each.text;
            EXPECT_EQ(status.ValidTimeTsInSeconds, each.until) << each.text;
        });
}

// ---- what nothing offers yet ----

TEST_F(BundlesTest, AlarmClocksComeWithStarsAndShortenSleep) {
    using Manager = TvAlarmClockManager;
    // Without any clocks to hand out there are no goals, whatever the number of stars.
    EXPECT_TRUE(Manager::GetAwardingStarGoals(50).empty());
    Manager::alarmClocks = {
        {.id = "a", .iapId = "alarm_bonus_1"}, {.id = "b", .iapId = "alarm_bonus_2"}, {.id = "c"}, {.id = "d"}};
    EXPECT_EQ(Manager::GetAwardingStarGoals(50), (std::vector<int>{10, 15, 22}));
    // Goals that already have their clock are left out, so of all those up to 130 just 125 is new.
    Manager::spawnedStarGoals = {10, 15, 22, 40, 55, 70};
    EXPECT_EQ(Manager::GetAwardingStarGoals(130), (std::vector<int>{125}));
    // A purchase is matched by its iapId and takes 15 off the sleep, so two make 30 and an unknown
    // id changes nothing. Clocks a and b are then bought, which makes c the next.
    Manager::OnPurchaseAlarm("alarm_bonus_1");
    EXPECT_EQ(Manager::totalSleepReduction, 15);
    Manager::OnPurchaseAlarm("alarm_bonus_2");
    Manager::OnPurchaseAlarm("unknown");
    EXPECT_EQ(Manager::totalSleepReduction, 30);
    EXPECT_EQ(Manager::GetNextAlarmClock()->id, "c");
    PopupManager::SceneExitCleanup();
    // These lists are static, and clocks left in them would turn up in other tests.
    Manager::alarmClocks.clear(), Manager::purchasedAlarmIds.clear(), Manager::spawnedStarGoals.clear();
    Manager::totalSleepReduction = 0;
}

TEST_F(BundlesTest, AnEventsOfferLiesInOneOrb) {
    TvEventDefinition event{.LevelId = "Level_7", .DragonId = "Dragon_Crimson_1_Root"};
    event.SoftCurrencyRewards = {"Magic_Coin_1_Root"};
    // No offer is loaded yet, so this purchase gives nothing and isn't noted.
    TvTimedEventOfferManager::OnPurchaseEventOffer(event);
    EXPECT_TRUE(ShopSaveManager::state.EventTimedOffersPurchased.empty());
    TvTimedEventOfferManager::LoadTimedOffer(&event);
    TvTimedEventOfferManager::OnPurchaseEventOffer(event);
    Frames(5);
    // The purchase is stored under a fixed beginning and the level's id. The dragon and the coin
    // together make the two things counted below.
    EXPECT_TRUE(ShopSaveManager::DidPurchaseEventTimedOffer("event_timed_offer_Level_7"));
    EXPECT_EQ(CountAll("Dragon_Crimson_1_Root") + CountAll("Magic_Coin_1_Root"), 2);
}

// Whatever the test data leaves out keeps the value that the caller passes in: the refresh time
// stays 120 and Level_2 costs 1, while the cap and Level_1 are replaced.
TEST_F(BundlesTest, ATestMayReplaceTheEnergyRules) {
    EXPECT_EQ(ChaliceTestManager::GetChaliceRefreshDurationInSeconds(120), 120);
    ChaliceTestManager::SetChaliceData(Json::parse(R"({"chaliceCap":7,"chaliceCostByLevelId":{"Level_1":3}})"));
    EXPECT_EQ(ChaliceTestManager::GetChaliceRefreshDurationInSeconds(120), 120);
    EXPECT_EQ(ChaliceTestManager::GetChaliceCap(100), 7);
    EXPECT_EQ(ChaliceTestManager::GetChaliceCostForLevel("Level_1", 1), 3);
    EXPECT_EQ(ChaliceTestManager::GetChaliceCostForLevel("Level_2", 1), 1);
    ChaliceTestManager::SetChaliceData(5);
    errors = 1;
    // The 5 is no object, so it is turned down and the cap from the earlier data still holds.
    EXPECT_EQ(ChaliceTestManager::GetChaliceCap(100), 7);
}
