// What packs give for money: all that their rows tell, whenever and wherever the player gets it.
#include "features/missions/MissionRewardPop.h"
#include "features/shops/purchases/PaidGoods.h"

#include "features/activities/tallies/Consume.h"
#include "features/rewards/RewardDataItem.h"
#include "features/shops/bundles/BundleService.h"
#include "features/shops/purchases/MailUtils.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/ObjectRecord.h"
#include "game/sdk/services/QActivityAPI.h"
#include "game/ui/hud/Hud.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Pays out packs, mails and single rewards and compares what the player owns before and after.
// Owned takes a snapshot and Gain subtracts two of them, so a test names the whole gain, and an
// unexpected extra fails it just as a missing piece does. The shop's state, the tally and the
// islands are static and outlive a test, which is why several tests put them back at their end.
class PaidGoodsTest : public IslandTest {
protected:
    using Wealth = std::map<std::string, int64_t>;
    // Currencies, energy, and things in orbs.
    static Wealth Owned() {
        Wealth owned;
        for (const auto& [currency, amount] : Currencies::CurrencyAmounts) owned[ToText(currency)] += amount;
        // Energy belongs to the level the player is on, so a gain shows here only if it reached
        // that level.
        owned["energy"] = Game::CurrentLevel()->m_CurLevelEnergy;
        // Looks into orbs alone. What lies in a chest isn't counted, and the bundle's test relies
        // on that. Pieces are counted one by one, so two of a kind give 2.
        for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
            if (each->Object().Get<LootOrb>()) {
                for (const std::string& thing : each->CustomLootBundle().PrefabLoot) ++owned[thing];
                for (const auto& thing : each->CustomLootBundle().InstanceLoot) ++owned[thing->m_prefabName];
            }
        return owned;
    }
    // Names whose amount stayed the same are left out, so a wanted map must not list zeros.
    static Wealth Gain(const std::string& pack, const std::string& boughtOn) {
        Wealth before = Owned(), gain;
        EXPECT_TRUE(PaidGoods::Give({{pack, boughtOn}})) << pack;
        // Goods that reach the board a frame later must be there before the second snapshot.
        Frames(2);
        // A name that is new since the first snapshot reads as 0 there, so its whole amount is the
        // gain.
        for (const auto& [name, amount] : Owned())
            if (amount != before[name]) gain[name] = amount - before[name];
        return gain;
    }
};

// Its letter may have got lost.
TEST_F(PaidGoodsTest, APackThatIsAwaitedIsBarredForADay) {
    const char* pack = "Daily_Morning";
    ShopSaveManager::state.AwaitedPacks = {pack};
    ShopSaveManager::state.lastPaidAt = TvDate::Now().ToFileTime();
    EXPECT_TRUE(PayUtils::IsAwaited(pack));
    // 25 hours, one more than the day for which the pack is barred.
    Clock::Drive(25 * 3600);
    EXPECT_FALSE(PayUtils::IsAwaited(pack));
    EXPECT_FALSE(Gain(pack, "Level_Home").empty()) << "it still pays";
    EXPECT_TRUE(ShopSaveManager::state.AwaitedPacks.empty());
}

TEST_F(PaidGoodsTest, EachPackGivesTheSameWheneverItIsConfirmed) {
    int packs = 0;
    for (const PurchaseShopData& pack : PurchaseShopData::purchaseShopDatas) {
        // A row that can't be given is reported and passed over, so the rows after it are still
        // tested.
        if (!PaidGoods::CanGive(pack.shopId)) {
            ADD_FAILURE() << pack.shopId << " can't be given";
            continue;
        }
        Wealth wanted;
        // Zero counts stay out of the map, since Gain never reports a change of 0.
        if (pack.premiumCount) wanted["Premium"] = pack.premiumCount;
        if (pack.coinCount) wanted["Emblems"] = pack.coinCount;
        if (pack.energyCount) wanted["energy"] = pack.energyCount;
        for (const ItemAmountPair& each : pack.mapRewards) wanted[each.ItemID] = each.Count;
        // What islands add to the reward for their missions stands in a table of theirs.
        if (pack.shopId.find("completion") != std::string::npos)
            for (const Reward& each : MissionReward_ActivityLevel::GetReawrdByLevelName("Level_Activity_2")->charge)
                wanted[each.object.empty() ? ToText(each.currency) : each.object] = each.count;
        for (const char* boughtOn : {"Level_Home", "", "Level_Activity_101"}) {
            // There is one such worker; who pays again keeps him longer.
            bool hires = pack.shopId.starts_with("V") && Currencies::GetCurrencyAmount(CurrencyID::VipWorker) < 1;
            // The map serves all three places, so the worker has to be taken out again. The first
            // such pack brings the count from 0 to 1. At the next place he is there already, and
            // an entry left over would ask for a second one.
            hires ? void(wanted["VipWorker"] = 1) : void(wanted.erase("VipWorker"));
            EXPECT_EQ(Gain(pack.shopId, boughtOn), wanted) << pack.shopId << " bought on " << boughtOn;
        }
        ++packs;
    }
    // Without this the test would pass on an empty table.
    EXPECT_GT(packs, 20);
}

// The save of an island that has closed still lies where the next one's will.
TEST_F(PaidGoodsTest, EnergyComesHomeFromAnIslandThatHasClosed) {
    using enum LandType;
    // A copy, not a reference, because the entry itself is changed below and needs its old value
    // at the end.
    const TravelManager::Island before = TravelManager::On(ActivityLand_Server);
    SaveData_Level closed;
    closed.m_LevelName = "Level_Activity_102";
    TvSaveLoad::SaveLevelData(closed, "Level_Activity_Server");
    // The closed island still has 100 seconds to run as the last one, while the current entry
    // already names its successor.
    TravelManager::On(ActivityLand_Server_Last) = {.level = "Level_Activity_102", .end = TvDate::Now().AddSeconds(100)};
    TravelManager::On(ActivityLand_Server).level = "Level_Activity_101";
    // Both names must bring the energy to the level the player is on, whether the island is the
    // old one or the new.
    for (const char* boughtOn : {"Level_Activity_102", "Level_Activity_101"})
        EXPECT_EQ(Gain("ActivityBigEnergy", boughtOn), (Wealth{{"Premium", 100}, {"energy", 100}})) << boughtOn;
    const int64_t energy = Owned()["energy"];
    // A single reward that names the closed island takes the same way home.
    RewardDataItem::Of(RewardDataType::Currency, "4", 20, "Level_Activity_102").Give();
    EXPECT_EQ(Owned()["energy"], energy + 20) << "of a pass";
    TravelManager::On(ActivityLand_Server_Last) = {};
    TravelManager::On(ActivityLand_Server) = before;
}

// Who pays far from home takes part in the week's tally, too.
TEST_F(PaidGoodsTest, ATallyBeginsWhereverThePlayerIs) {
    // Offers one tally whose time runs from 100 seconds ago to 100 seconds ahead, so it is open
    // now, and returns the id of the one that is running afterwards.
    auto week = [](int id) {
        const int64_t now = TvDate::UtcNow().ToUnixSeconds();
        Consume::OnConfig({{.ActId = id,
                            .ActType = int(ParamActivityType::TotalPay),
                            .StartTime = std::to_string(now - 100),
                            .EndTime = std::to_string(now + 100),
                            .Rewards = {{.PayMoney = 50, .Rewards = {{.RewardItemId = 3, .RewardCount = 10}}}}}});
        Consume::pay.CheckRefresh();
        return Consume::pay.activityId;
    };
    Hud::Instance()->curLandType = LandType::HaskLand;
    EXPECT_EQ(week(71), 71);
    EXPECT_EQ(week(72), 72);
    // 60 is more than the 50 that the only reward asks for, so tally 72 now owes something and 73
    // must not take its place. Before, with nothing paid, 72 could follow 71 at once.
    Consume::pay.AddExp(60);
    EXPECT_EQ(week(73), 72) << "what it owes is paid at home";
    Hud::Instance()->curLandType = LandType::MainLand;
    // The tally is static and still holds the 60, so it is emptied before the config is.
    Consume::pay.OnClear();
    Consume::OnConfig({{}});
}

TEST_F(PaidGoodsTest, AMailIsGivenWholeOrStays) {
    Wealth before = Owned();
    auto give = [](std::vector<RewardItem> products) {
        MailItem mail;
        mail.RewardValues = std::move(products);
        return MailUtils::AddPayMailRewards(mail);
    };
    // The good product stands first on purpose: giving one after the other would have paid it
    // before the unknown one was met. The comparison below shows that nothing was.
    EXPECT_FALSE(give({{.ProductId = "mi3"}, {.ProductId = "mi999"}}));
    EXPECT_FALSE(give({}));
    EXPECT_EQ(Owned(), before);
    EXPECT_TRUE(give({{.ProductId = "mi3"}, {.ProductId = "mi4"}}));
    EXPECT_EQ(Owned()["Premium"], before["Premium"] + 700);
}

// Passes and islands have a page of their own, too.
TEST_F(PaidGoodsTest, SeveralFeaturesShareAPackAndOneThatFailsKeepsItInItsLetter) {
    AddTable("_Data_Test", {{{"ShopID", "Shared"},
                             {"Premium Amount", "5"},
                             {"Duration", "3600"},
                             {"UIPrefabName", "Picnic"},
                             {"RightLimitGift", "x"},
                             {"HaveLimit", "x"}}});
    for (const ExcelRow& each : ExcelTextDatabase({"_Data_Test"}).Rows)
        PurchaseShopData::purchaseShopDatas.emplace_back(each);
    // Static, so the handlers can reach them without a capture and never point to locals of a test
    // that has ended. They are set anew below because they keep their values if the test runs
    // again.
    static int effects;
    static bool fails;
    effects = 0;
    fails = true;
    auto counts = [](const Order&) { ++effects; };
    PaidGoods::Join("Shared", counts);
    // Stands between the two that count, so there is work both before and after the failure.
    PaidGoods::Join("Shared", [](const Order&) {
        if (fails) throw std::runtime_error("not today");
    });
    PaidGoods::Join("Sha*", counts);

    PurchaseShopUtils::TryAddShopData("Shared");
    Wealth before = Owned();
    EXPECT_FALSE(PaidGoods::GivePack("Shared"));
    // The pack's own 5 Premium wait as well until no handler fails.
    EXPECT_EQ(Owned(), before);
    EXPECT_TRUE(PurchaseShopUtils::HaveCurShopItem("Shared"));
    EXPECT_EQ(Log::CaughtCount(), 1);
    Log::Clear();

    fails = false;
    EXPECT_EQ(Gain("Shared", ""), (Wealth{{"Premium", 5}}));
    // Two handlers count, and both tries together must run each of them once. A retry does what is
    // still missing and no more.
    EXPECT_EQ(effects, 2) << "the first didn't come again";
    EXPECT_EQ(Gain("Shared", ""), (Wealth{{"Premium", 5}}));
    // What was done is forgotten once the pack is given, so a new purchase runs both again: 2 and
    // 2 make 4.
    EXPECT_EQ(effects, 4);
    EXPECT_FALSE(PurchaseShopUtils::HaveCurShopItem("Shared"));
    ShopSaveManager::state = {};
}

// Its things lie in the chest that offered it, or else in an orb.
TEST_F(PaidGoodsTest, ABundleComesInAChest) {
    const BundleData& bundle = *IBundleService::Instance()->GetBundle("starter_pack_bundle");
    for (const BundleItem& each : bundle.BundleItems)
        if (!MatchObjectDefinition::Find(each.BundleItemID)) Kind(each.BundleItemID);
    const std::string& chest = bundle.Config.InGameItemID;
    Kind(chest);
    AddTable("_Data_Catalog - Vuderu Reza",
             {{{"Orrin ID", "starter_pack"}, {"Save ID", bundle.ID}, {"Cost-zh-CN", "30"}}});
    // Reads the row added above, so the table has to come first.
    PremiumCurrencyPackDefinition::LoadDefinitions();

    Put(chest, 1, 1);
    // With an id set, a tally is running and can count the price.
    Consume::pay.activityId = 1;
    // The things went into the chest, where Owned doesn't look, so Premium is all that shows.
    EXPECT_EQ(Gain("starter_pack", ""), (Wealth{{"Premium", 250}}));
    EXPECT_EQ(Consume::pay.track.totalExp, 30) << "its price counts like any other";
    Consume::pay.OnClear();
    EXPECT_TRUE(ShopSaveManager::state.DidPurchaseStarterPack);
    Wealth wanted{{"Premium", 250}};
    // Now the things come in an orb and are counted. An id that the bundle lists twice is wanted
    // twice, and entries of other types are left out.
    for (const BundleItem& each : bundle.BundleItems)
        if (each.Type == BundleItemType::IN_GAME_ITEM) ++wanted[each.BundleItemID];
    EXPECT_EQ(Gain("starter_pack", ""), wanted);
    ShopSaveManager::state = {};
}

}  // namespace
