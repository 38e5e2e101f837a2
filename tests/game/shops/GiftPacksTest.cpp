// Packs for money: what is on offer when and where, and their pages.
#include <set>

#include "features/collection/RoleDataManager.h"
#include "features/shops/bundles/BundleService.h"
#include "features/shops/bundles/TvAlarmClockManager.h"
#include "features/shops/packs/LimitActivityCtrls.h"
#include "features/shops/packs/ResidentShopUtils.h"
#include "features/shops/packs/ShopGiftCtrl.h"
#include "features/shops/packs/ShopPieceItem.h"
#include "features/shops/packs/TimedOffers.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/framework/TvServices.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/TimerService.h"
#include "game/lands/Lands.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/Carousel.h"
#include "tests/game/objects/IslandTest.h"

// Checks which packs for money are on offer on each land, for how long, and how their pages and
// pop-ups behave. The fixture replaces the list of packs with a few of its own, empties the saved
// state and moves the clock by hand. A change of time does nothing by itself to bring new packs: a
// test sets the clock, calls CheckRefresh, and then reads the offers, while a pack whose time is
// over drops out when the offers are read.
TEST(GiftBox, ChancesReadAsPercents) {
    EXPECT_EQ(ShopPieceItem::ChanceText(25), "25%");
    EXPECT_EQ(ShopPieceItem::ChanceText(12.5f), "12.5%");
    EXPECT_EQ(ShopPieceItem::ChanceText(33.333f), "33.3%");
}

// Its packs A to D may come up by themselves. "Late" asks for level 9 and "Offered" is put up by
// request, so neither should turn up in a refresh. Each pack lasts 36000 seconds, or ten hours,
// which the times in the tests are built around.
class GiftPacksTest : public IslandTest {
protected:
    GiftPacksTest() {
        ShopSaveManager::state = {};
        // The list is shared by the whole program, and packs already in it would mix with the
        // fixture's own.
        PurchaseShopData::purchaseShopDatas.clear();
        for (const char* name : {"A", "B", "C", "D"}) Pack(name, {{"RightLimitGift", "x"}});
        Pack("Late", {{"RightLimitGift", "x"}, {"Level", "9"}});
        Pack("Offered", {{"RightLimitGift", "x"}, {"TriggerGift", "x"}});
        At(0);
    }
    ~GiftPacksTest() override { ShopSaveManager::state = {}; }

    static void Pack(const std::string& name, Cells row) {
        // Adds the cells that all packs have in common. The row came by value, so the caller's
        // cells are untouched.
        row.insert(row.end(), {{"ShopID", name},
                               {"Premium Amount", "5"},
                               {"Duration", "36000"},
                               {"UIPrefabName", "Picnic"},
                               {"U3D ID", "1003"}});
        AddTable("_Data_Test", {row});
        for (const ExcelRow& each : ExcelTextDatabase({"_Data_Test"}).Rows)
            PurchaseShopData::purchaseShopDatas.emplace_back(each);
    }
    // Counts from ten in the morning, so midnight is at 14 and At(14.1) is six minutes past it.
    static void At(double hours) { Date::SetNow(Date(2026, 3, 2, 10).AddHours(hours)); }
    // Each name is followed by a space, the last one too, which is why the expected strings end in
    // one.
    static std::string Offered(LandType land = LandType::MainLand) {
        std::string names;
        for (const auto& each : PurchaseShopUtils::Offers(land)) names += each.pack->shopId + " ";
        return names;
    }
    // Makes a set of the letters, for tests where the order is left to chance. It counts packs as
    // long as their names are one letter long. If "Late" slipped in, it would add four and spoil
    // the count of three.
    static std::set<char> Letters(const std::string& names) {
        std::set<char> letters(names.begin(), names.end());
        letters.erase(' ');
        return letters;
    }
};

TEST_F(GiftPacksTest, ThreeComeFromTheSecondDayOnAndOthersTakeTheirPlaces) {
    PurchaseShopUtils::CheckRefresh(false);
    // Neither the first look nor a second one on the same day brings anything.
    PurchaseShopUtils::CheckRefresh(false);
    EXPECT_EQ(Offered(), "");
    At(14.1);  // the next day has begun
    PurchaseShopUtils::CheckRefresh();
    std::string first = Offered();
    EXPECT_EQ(Letters(first).size(), 3u) << first;
    // 9.9 hours after they came, so the same three stand in the same order.
    At(24);
    PurchaseShopUtils::CheckRefresh();
    EXPECT_EQ(Offered(), first);
    At(24.2);  // their ten hours are over
    // Read without a refresh in between, so the offers leave by the clock alone.
    EXPECT_EQ(Offered(), "");
    PurchaseShopUtils::CheckRefresh();  // but it looked 0.2 hours ago
    EXPECT_EQ(Offered(), "");
    // Packs are looked for every four hours. This is 4.1 hours after the look at 24 but 3.9 after
    // the one at 24.2, so a look that came too early doesn't start the wait again.
    At(28.1);
    PurchaseShopUtils::CheckRefresh();
    EXPECT_EQ(Letters(Offered()).size(), 3u);
}

TEST_F(GiftPacksTest, WhatWasBoughtGoesAndOnlyItsPlaceIsFilled) {
    // The first look marks the first day. Without it the one at 30 would be the first and bring
    // nothing.
    PurchaseShopUtils::CheckRefresh();
    At(30);
    PurchaseShopUtils::CheckRefresh();
    std::set<char> before = Letters(Offered());
    // The second of the three, so that a gap in the middle is tested.
    std::string bought = PurchaseShopUtils::Offers()[1].pack->shopId;
    At(35);
    PurchaseShopUtils::Remove(bought);
    PurchaseShopUtils::CheckRefresh();
    // The last packs came five hours ago, more than the usual wait, yet the place stays empty: the
    // purchase starts a wait of its own.
    EXPECT_EQ(Letters(Offered()).size(), 2u);  // for four hours
    // 4.1 hours after the purchase and 9.1 after the packs came, so the place may be filled while
    // the other two still have time left.
    At(39.1);
    PurchaseShopUtils::CheckRefresh();
    std::set<char> after = Letters(Offered());
    EXPECT_EQ(after.size(), 3u);
    // Which pack fills the gap is left open. What must hold is that the two that were not bought
    // are still there.
    before.erase(bought[0]);
    for (char each : before) EXPECT_TRUE(after.count(each));
}

TEST_F(GiftPacksTest, OneThatIsOfferedStandsOnceInItsLandsList) {
    // For each land, the lands on which the pack then shows, in the order of Lands. The three GP
    // lands share one list, and HaskLand has none, so nothing is added.
    struct {
        LandType land;
        std::string alsoOn;
    } cases[]{{LandType::MainLand, "MainLand "},
              {LandType::ActivityLand_Server, "ActivityLand_Server "},
              {LandType::ActivityLand_GP, "SpecialActvityLand ActivityLand_GP ActivityLand_Chain "},
              {LandType::ActivityLand_Magic, "ActivityLand_Magic "},
              {LandType::OceanLand, "OceanLand "},
              {LandType::HaskLand, ""}};
    for (const auto& each : cases) {
        ShopSaveManager::state = {};
        PurchaseShopUtils::TryAddShopData("Offered", each.land);
        // Added twice, but the comparison below is with the name standing once. "Nothing" is no
        // pack at all and must leave no trace.
        PurchaseShopUtils::TryAddShopData("Offered", each.land);
        PurchaseShopUtils::TryAddShopData("Nothing", each.land);
        std::string on;
        for (const Land& land : Lands) {
            if (Offered(land.type) == "Offered ") on += ToText(land.type) + " ";
            EXPECT_EQ(PurchaseShopUtils::HaveCurShopItem("Offered", land.type), !Offered(land.type).empty());
        }
        EXPECT_EQ(on, each.alsoOn);
    }
}

TEST_F(GiftPacksTest, HatBoxesAreSoldWhileSomebodySleepsAndComeAlsoAfterwards) {
    Pack("Hats", {{"PrefabName 1", "Roles_plinters_Gift"}, {"Count 1", "5"}});
    PurchaseShopUtils::TryAddShopData("Hats");
    EXPECT_EQ(Offered(), "Hats ");
    // With everybody awake there is no use for hat boxes, so the offer is hidden. CanGive must
    // still say yes, or somebody who has paid would get nothing.
    const int awake = std::exchange(RoleDataManager::curUnlockRoleID, RoleDataManager::MaxRoleCount());
    EXPECT_EQ(Offered(), "");
    EXPECT_TRUE(PaidGoods::CanGive("Hats")) << "it may be paid already";
    // The number is shared by the whole program and the fixture doesn't put it back.
    RoleDataManager::curUnlockRoleID = awake;
}

TEST_F(GiftPacksTest, ThoseOfTheDayComeBackAfterMidnight) {
    PurchaseShopData::purchaseShopDatas.clear();
    // The names are the same as the Sort values, and they are added out of order. "951" shows that
    // the highest comes first.
    for (const char* sort : {"5", "9", "1"})
        Pack(sort, {{"RightTopGift", "x"}, {"Sort", sort}, {"IsMainLandGift", "x"}});
    Pack("7", {{"RightTopGift", "x"}, {"Sort", "7"}, {"IsActivityLandGift", "x"}});
    auto offered = [](LandType land = LandType::MainLand) {
        std::string names;
        for (const PurchaseShopData* each : ResidentShopUtils::GetAvailableData(land)) names += each->shopId;
        return names;
    };
    ResidentShopUtils::CheckRefresh();
    EXPECT_EQ(offered(), "951");
    EXPECT_EQ(offered(LandType::ActivityLand_Server), "7");
    EXPECT_EQ(offered(LandType::SpecialActvityLand_Last), "");
    At(13.8);  // ten to twelve
    // Kept for the late purchase at the end, which has to carry a time from before midnight.
    const Date beforeMidnight = TvDate::Now();
    ResidentShopUtils::SetGiftPurchased("9", beforeMidnight);
    ResidentShopUtils::CheckRefresh();
    EXPECT_EQ(offered(), "51");
    At(14.1);
    // A new day has begun, so the pack that was bought at 13.8 is on offer again.
    ResidentShopUtils::CheckRefresh();
    EXPECT_EQ(offered(), "951");
    // The purchase is booked today but dated yesterday. It goes by its date, so today's pack
    // stays.
    ResidentShopUtils::SetGiftPurchased("5", beforeMidnight);  // its letter was late
    EXPECT_EQ(offered(), "951");
}

TEST_F(GiftPacksTest, AWrongClockKeepsNoPackLongerThanItsTime) {
    // The pack is put up while the clock is far ahead. When it is set right, the end would lie
    // years away, but the pack gets its ten hours from here and no more: there at 9.9, gone at
    // 10.1.
    At(100'000);
    PurchaseShopUtils::TryAddShopData("A");
    At(0);
    EXPECT_EQ(Offered(), "A ");
    At(9.9);
    EXPECT_EQ(Offered(), "A ");
    At(10.1);
    EXPECT_EQ(Offered(), "");
}

// Pages of one layout are neighbours; leafing goes round; a second tap while they move does nothing.
TEST_F(GiftPacksTest, PagesAreLeafedThrough) {
    // Put up directly, without a refresh, so the three pages and their order are known: C is the
    // last, number 2.
    for (const char* name : {"A", "B", "C"}) PurchaseShopUtils::TryAddShopData(name);
    LimitActivityCtrls::Refresh();
    EXPECT_EQ(Hud::Instance()->Object().GetAllInChildren<LimitActivityItem>().size(), 3u);
    ShopGiftCtrl& pages = *ShopGiftCtrl::Instance();
    pages.Open("C", AuType::ByPlayer);
    Frames(60);
    Carousel& carousel = *pages.Object().GetInChildren<Carousel>();
    EXPECT_EQ(carousel.Current(), 2);
    carousel.ShowRight();
    // The first tap goes round from page 2 to page 0. If this one counted as well, the carousel
    // would stop at 1.
    carousel.ShowRight();
    Frames(60);
    EXPECT_EQ(carousel.Current(), 0);
    int seen = 0;
    // At rest a single page is active, and it stands in the middle. The others must be switched
    // off, not just moved aside.
    for (SceneObject* page : carousel.Object().Children())
        if (page->IsActive()) {
            ++seen;
            EXPECT_EQ(page->LocalPosition().x, 0);
        }
    EXPECT_EQ(seen, 1);
    pages.OnClickClose();
    Frames(60);
    // One that is gone: the first shows.
    pages.Open("D", AuType::ByPlayer);
    Frames(60);
    EXPECT_EQ(carousel.Current(), 0);
    UIUtil::CloseCurrentView();
}

// What the island offers for a time, though nothing does yet.
TEST_F(GiftPacksTest, AnAlarmClockTellsItsPartAndLeavesInTime) {
    // The badge shows the discount, and none at all for 0. The text tells the whole reduction with
    // this clock included: 15 already there and 15 more are 30%.
    struct {
        int discount, reduction, before;
        std::string badge, told;
    } cases[]{{0, 15, 0, "", "15%"}, {25, 15, 15, "-25%", "30%"}};
    LanguageManager::Initialize();
    TvAlarmClock clock{.id = "a", .prefabName = "Flower_1"};
    for (const auto& each : cases) {
        clock.discount = each.discount;
        clock.sleepReduction = each.reduction;
        TvAlarmClockManager::totalSleepReduction = each.before;
        auto offer = Modal_TimedBonus::Describe(clock, 60);
        EXPECT_EQ(offer->discount, each.badge);
        // Looks for the number inside the text, so the wording around it may change.
        EXPECT_NE(offer->body.find(each.told), std::string::npos) << offer->body;
    }
    // The total is shared by the whole program and still holds the 15 of the last case.
    TvAlarmClockManager::totalSleepReduction = 0;
    Modal_TimedBonus::Show(clock, 60);
    Frames(30);
    EXPECT_EQ(PopupManager::ShownName(), "TimedOfferPop");
    // An hour later its time is over. Nobody closes the pop-up, it goes by itself within the next
    // frames.
    At(1);
    Frames(60);
    EXPECT_EQ(PopupManager::ShownName(), "");
}

TEST_F(GiftPacksTest, BabyDragonsComeOnceTheyWereShownAndForStrongIslands) {
    // The first case meets every condition and is offered. Each of the others breaks one of them:
    // not shown yet, already bought, power 12 instead of 13, expired, or no timer running.
    struct {
        bool shown, bought;
        int power;
        BundleStatus status;
        bool hasTimer, isOffered;
    } cases[]{
        {true, false, 13, BundleStatus::ACTIVE, true, true},   {false, false, 13, BundleStatus::ACTIVE, true, false},
        {true, true, 13, BundleStatus::ACTIVE, true, false},   {true, false, 12, BundleStatus::ACTIVE, true, false},
        {true, false, 13, BundleStatus::EXPIRED, true, false}, {true, false, 13, BundleStatus::ACTIVE, false, false}};
    const std::string id = Component_Ui_ManualTimedOffer::bundle;
    for (const auto& each : cases) {
        ShopSaveManager::state = {};
        if (each.bought) ShopSaveManager::PurchasedTimedBundleChest(id);
        DrawnObject::TotalDragonPower = each.power;
        TvServices::GetDB()->SetBool("did_present_baby_dragon_bundle_2", each.shown, false);
        // Stops what the case before has started, or the one without a timer would still find it
        // running.
        TvServices::GetTimerService()->StopTimer(id);
        if (each.hasTimer) IBundleService::Instance()->StartBundleTimer(id, false);
        // Written after the timer is started, so the status of the case is what stands under this
        // ID when it is checked.
        TvServices::GetDB()->SetInt(id, int(each.status), false);
        // The difference of the addresses is the case's number in the list, which a failure then
        // prints. It works because the loop takes the cases by reference.
        EXPECT_EQ(Component_Ui_ManualTimedOffer::CheckForActiveBundles(), each.isOffered) << &each - cases;
    }
    // The fixture empties the saved shop state alone, so the timer and the power are put back
    // here.
    TvServices::GetTimerService()->StopTimer(id);
    DrawnObject::TotalDragonPower = 0;
}
