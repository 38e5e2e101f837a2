// The energy shop: when free energy can be taken, when a new day and a new count begin, and what packs cost.
#include "features/shops/energy/KeyedEnergyShop.h"
#include "features/shops/energy/ModalEnergyShopPanel.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/PriceTag.h"
#include "tests/game/core/GameTest.h"

// Sets the clock by hand and checks what the energy shop makes of it: the hours of free energy,
// the cards of a day, and the rising price of big packs. The main record is EnergyShopMgr::state,
// which all managers share, so a second manager for the same land stands for a restart. Some
// islands keep theirs in the database under keys instead, through KeyedEnergyShop. The last two
// tests run out of energy in the level and look at what the screen offers then.
class EnergyShopTest : public GameTest {
protected:
    // The state is emptied after the level is up, so what loading may have left there doesn't
    // matter. The clock then stands half an hour before the first free energy at 8. EXPECT is used
    // because ASSERT returns a value, which a constructor can't.
    EnergyShopTest() {
        EXPECT_TRUE(UntilInLevel());
        SyncTime::Reset();
        EnergyShopMgr::state = {};
        At(7.5);
    }
    ~EnergyShopTest() override { EnergyShopMgr::state = {}; }
    // Hours since a day began.
    static void At(double hours) { Date::SetNow(Date(2026, 3, 2, 0, 0, 0, Zone::Local).AddHours(hours)); }

    // Members are built before the constructor's body runs, so this manager exists before the
    // state is emptied there.
    EnergyShopMgr home{LandType::MainLand};
};

TEST_F(EnergyShopTest, FreeEnergyComesAtFixedHours) {
    struct Case {
        double hours;
        const char* next;
    };
    // Puts a slot into one string: its number, whether it ends or begins next, and in how many
    // seconds. No slot gives an empty string.
    auto next = [&] {
        auto slot = home.NextFreeEnergy();
        return slot ? fmt::format("{} {} {:.0f}", slot->index, slot->inTiming ? "ends" : "begins", slot->seconds) : "";
    };
    constexpr double second = 1.0 / 3600;
    // Slot 0 runs from 8 to 10 and still counts at 10 sharp, with 0 seconds left. One second later
    // the next is slot 1 at 12, 7199 seconds away. Slot 3 ends at 23, and after that nothing more
    // comes that day.
    for (const Case& each : {Case{7.5, "0 begins 1800"}, Case{8, "0 ends 7200"}, Case{10, "0 ends 0"},
                             Case{10 + second, "1 begins 7199"}, Case{22.5, "3 ends 1800"}, Case{23.5, ""}}) {
        At(each.hours);
        EXPECT_EQ(next(), each.next) << each.hours;
    }
    At(9);
    // Once slot 0 is taken it is passed over, though it is open for another hour. Slot 1 is next,
    // three hours or 10800 seconds away.
    home.OnReceive(0);
    EXPECT_EQ(next(), "1 begins 10800");
    At(24 + 9);
    EXPECT_EQ(next(), "0 ends 3600") << "a new day";
    home.OnReceive(0);
    // The energy was just taken on the second day, and now it is the first again. A record of
    // another day doesn't count, even if that day is later.
    At(9);
    EXPECT_EQ(next(), "0 ends 3600") << "the clock was set back";
}

// The game may end at any moment.
TEST_F(EnergyShopTest, TheFreeDayOfAWorkerIsSavedWithHim) {
    SubscribeUtil::TryFree();
    // Both are loaded right after the call, with no frame in between, so the used-up free day and
    // the worker must have been written together inside it.
    EXPECT_TRUE(TvSaveLoad::LoadTutorial()->isFreeVipWorkerExperienced);
    EXPECT_EQ(TvSaveLoad::LoadPlayerData()->m_vipWorker, 1);
}

TEST_F(EnergyShopTest, CardsStayForADay) {
    std::vector<int> cards = home.GetLuckyRandomResult();
    ASSERT_EQ(cards.size(), 12u);
    home.SetLuckyPosSelecte(4);
    // A fresh manager must find the same twelve cards, so they are stored and not dealt anew for
    // each object.
    EXPECT_EQ(EnergyShopMgr(LandType::MainLand).GetLuckyRandomResult(), cards) << "after a restart";
    EXPECT_TRUE(home.IsLuckyPosSelected(4));
    At(24 + 8);
    EXPECT_NE(home.GetLuckyRandomResult(), cards);
    // The choice belongs to the old cards and goes with them when new ones are dealt.
    EXPECT_FALSE(home.IsLuckyPosSelected(4));
}

TEST_F(EnergyShopTest, BigPacksGetDearerUntilTheirTimeIsOver) {
    struct Case {
        LandType land;
        int hours;
    };
    for (auto [land, hours] : {Case{LandType::MainLand, 24}, Case{LandType::ActivityLand_Server, 12}}) {
        EnergyShopMgr shop(land);
        At(10);
        std::vector<int> prices;
        // Buys once an hour from 10 to 15. The count goes up after the body, so the first price is
        // that for nothing bought yet: three at 350, then 350 more each time.
        for (int i = 0; i < 6; ++i, shop.AddBigEnergyGiftBuyCount()) {
            prices.push_back(ModalEnergyShopPanel::BigPack(shop.BigEnergyGiftBuyCount()).price);
            At(10 + i);
        }
        EXPECT_EQ(prices, (std::vector{350, 350, 350, 700, 1050, 1400}));
        // The time runs from the first purchase at 10 and later ones don't extend it. At 15 five
        // hours are gone, which leaves 19 on the main land and 7 on the other.
        EXPECT_EQ(shop.GetNextFirstEnergyDuration(), (hours - 5) * 3600);
        At(10 + hours);
        // At the very end of the time the count still stands. 0.01 hours, or 36 seconds, later it
        // starts from zero.
        EXPECT_EQ(shop.BigEnergyGiftBuyCount(), 6);
        At(10 + hours + 0.01);
        EXPECT_EQ(shop.BigEnergyGiftBuyCount(), 0);
    }
}

TEST_F(EnergyShopTest, ASmallPackTakesTheLastCoins) {
    auto pack = [](int coins) {
        auto found = ModalEnergyShopPanel::SmallPack(coins);
        return found ? fmt::format("{} for {}", found->energy, found->price) : "";
    };
    // One energy costs five coins, and as many whole ones are sold as the coins allow: 349 / 5
    // gives 69, for 345. From 350 on the first big pack can be paid, so there is no small one, and
    // under 5 there is nothing to sell.
    EXPECT_EQ(pack(349), "69 for 345");
    EXPECT_EQ(pack(350), "");
    EXPECT_EQ(pack(5), "1 for 5");
    EXPECT_EQ(pack(4), "");
}

TEST_F(EnergyShopTest, LandsShareOrLackARecord) {
    EnergyShopMgr gp(LandType::ActivityLand_GP), ocean(LandType::OceanLand);
    // Bought on the GP land and counted on the Chain land, so the two use one record. The ocean
    // has none: a purchase there is accepted and leaves the count at 0.
    gp.AddBigEnergyGiftBuyCount();
    EXPECT_EQ(EnergyShopMgr(LandType::ActivityLand_Chain).BigEnergyGiftBuyCount(), 1);
    ocean.AddBigEnergyGiftBuyCount();
    EXPECT_EQ(ocean.BigEnergyGiftBuyCount(), 0);
}

TEST_F(EnergyShopTest, EarlierIslandsKeepTheirsUnderKeys) {
    At(13);
    KeyedEnergyShop shop(LandType::LastActivityLand);
    shop.OnReceive(1);
    shop.SetLuckyPosSelecte(11);
    shop.AddBigEnergyGiftBuyCount();
    std::vector<int> cards = shop.GetLuckyRandomResult();
    // Read straight from the database, which pins the key's spelling. With another one, choices
    // saved earlier would no longer be found.
    EXPECT_EQ(TvServices::GetDB()->GetInt("LuckPos_LastActivity_11", 0), 1);

    // One manager for the same land, which has to find everything, and one for another land, which
    // must not be touched by it.
    KeyedEnergyShop again(LandType::LastActivityLand), other(LandType::CurrentActivityLand);
    EXPECT_FALSE(again.CanReveive(1));
    EXPECT_TRUE(other.CanReveive(1));
    EXPECT_TRUE(again.IsLuckyPosSelected(11));
    EXPECT_EQ(again.GetLuckyRandomResult(), cards);
    // Noon of the next day, 23 hours after the purchase, so the count of big packs still stands.
    At(13 + 23);
    EXPECT_EQ(again.BigEnergyGiftBuyCount(), 1);
    // The free energy that was taken comes back through this call. A new manager is asked, so the
    // change must have reached the database.
    again.RefreshDailyEnergyTime();
    EXPECT_TRUE(KeyedEnergyShop(LandType::LastActivityLand).CanReveive(1));
}

TEST_F(EnergyShopTest, WhoRunsOutForTheFirstTimeGetsAGift) {
    EnergyShopMgr::state.EnergyStep_1 = false;
    PriceTag::Missing(CurrencyID::Energy);
    EXPECT_FALSE(UIUtil::IsOnShow("ModalEnergyShop"));
    SceneObject& button = *HudButton::Find("ModalEnergyShop");
    EXPECT_TRUE(button.GetInChildren<BouncingArrow>()->ArrowObj->IsActive()) << "an arrow points at it";
    button.Get<Button>()->Click();
    // Ends the test if the dialog doesn't open, since the lines below go through pointers to it.
    ASSERT_TRUE(Until([] { return UIUtil::IsOnShow("ModalEnergyShop"); }));
    SceneObject& dialog = *UIUtil::GetNormalUIPanel("ModalEnergyShop")->Object().Find("Dialog");
    // With the word class the name means the type, even where something else called Rows would
    // hide it.
    const class Rows& offers = *dialog.GetInChildren<class Rows>();
    EXPECT_EQ(offers.Count(), 1);
    // The gift has to be taken first: there is one offer and no way to close the dialog. After the
    // click the button is back and the other offers join in.
    EXPECT_FALSE(dialog.Find("Close")->IsActive());

    int energy = Game::CurrentLevel()->m_CurLevelEnergy;
    offers[0]->Find("Take")->Get<Button>()->Click();
    EXPECT_EQ(Game::CurrentLevel()->m_CurLevelEnergy, energy + 90);
    EXPECT_TRUE(dialog.Find("Close")->IsActive());
    EXPECT_GT(offers.Count(), 1);
}

// A pack that is sold once can't be offered again.
TEST_F(EnergyShopTest, WhoHasBoughtThePackFindsTheShop) {
    SaveData_Tutorial& steps = EnergyShopMgr::state;
    // All three steps are marked as done, so this is no longer the first time and the shop opens
    // by itself, without the arrow.
    steps.EnergyStep_1 = steps.EnergyStep_2 = steps.EnergyStep_3 = true;
    ShopSaveManager::PurchasedTimedBundleChest("Big Energy Pack");
    PriceTag::Missing(CurrencyID::Energy);
    EXPECT_TRUE(Until([] { return UIUtil::IsOnShow("ModalEnergyShop"); }));
    EXPECT_FALSE(PurchaseShopUtils::HaveCurShopItem("Big Energy Pack")) << "it takes no other pack's place";
    // The fixture puts back the energy record alone, and the purchase was noted in this other one.
    ShopSaveManager::state = {};
}
