// The shop with tabs: prices that rise, what is locked, the camp's four offers, and a building that needs room.
#include "features/rewards/eggs/TvEggBankManager.h"
#include "features/shops/menu/Component_Ui_BuildMenu.h"
#include "features/shops/menu/Component_Ui_PremiumLand.h"
#include "features/shops/menu/Component_Ui_ShopMenu.h"
#include "features/shops/menu/Component_Ui_TimedShopMenu.h"
#include "features/shops/menu/Component_Ui_UberShop.h"
#include "features/shops/menu/Modal_EggBank.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/tasks/DailyQuestManager.h"
#include "game/board/LevelData.h"
#include "game/core/framework/KsConsts.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/loot/LootBundle.h"
#include "game/ui/dialogs/PlainDialogs.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/Rows.h"
#include "tests/game/objects/IslandTest.h"

// Works the shop's panels as a player would, by finding buttons by name and clicking them, and
// then checks coins, board and panels. A test first fills the tables and has the definitions
// loaded from them, and then opens a panel, often through Cell and Press. Definitions, shop state
// and price increments are static, so the fixture clears them around the tests; what else a test
// changes it mostly resets itself.
class ShopMenuTest : public IslandTest {
protected:
    // Clears before the test as well as after it, so rows that were loaded elsewhere don't shift
    // the cells a test counts on.
    ShopMenuTest() {
        ShopSaveManager::state = {};
        Component_Ui_BuildMenu::MenuItemDefinitions.clear();
    }
    ~ShopMenuTest() override {
        ShopSaveManager::state = {};
        DailyQuestManager::quest.isEnabled = false;
        Component_Ui_BuildMenu::MenuItemDefinitions.clear();
        // A purchase kept here would raise prices in later tests.
        PermaCostIncManager::PermaIncrements.Clear();
    }
    static void Coins(int count) { Currencies::SetCurrencyAmount(CurrencyID::Emblems, count, true); }
    static int Coins() { return Currencies::GetCurrencyAmount(CurrencyID::Emblems); }
    // Of the shop, which shows that tab now.
    SceneObject& Cell(Component_Ui_UberShop::ShopTab tab, int number) {
        // The tab matters only when the shop is still closed. While it is open the argument is
        // ignored, so one test can't change tabs through this.
        if (!Component_Ui_UberShop::IsShown()) Component_Ui_UberShop::Show(tab);
        Frames(30);
        // Cells are numbered from 1, the rows from 0, so Cell(tab, 1) is row 0. Written with the
        // word class, Rows means the type even where a function or variable of that name is in
        // scope.
        return *Ref((*UIUtil::GetNormalUIPanel("UberShop")->Object().GetInChildren<class Rows>())[number - 1]);
    }
    static void Press(SceneObject& cell, const char* button) { cell.Find(button)->Get<Button>()->Click(); }
};

TEST_F(ShopMenuTest, PricesRiseUpToTheirCap) {
    Kind("Low", {{"iLvl", "1"}, {"Categories", "Crops"}});
    Kind("High", {{"iLvl", "3"}, {"Categories", "Crops"}});
    Put("Low", 0, 0);
    Put("High", 1, 0);
    struct Case {
        const char *increment, *perma, *cap;
        int cost;
    };
    // The base cost is 100. An increment of 10 adds 100 for the two crops, so they weigh 10
    // together and not 2: the higher level counts for more. A cap of 150 cuts the 200 down, but
    // one of 50 lies below the base cost and is ignored. The last case has no increment from the
    // board, and one purchase adds its 7.
    for (const Case& each : {Case{"", "", "", 100}, Case{"10", "", "", 200}, Case{"10", "", "150", 150},
                             Case{"10", "", "50", 200}, Case{"", "7", "", 107}}) {
        // Otherwise increments from an earlier case would add to this one's price.
        PermaCostIncManager::PermaIncrements.Clear();
        AddTable("_Data_Test", {{{"Save ID", "x"},
                                 {"Prefab", "Low"},
                                 {"Currency", "Emblems"},
                                 {"Cost", "100"},
                                 {"Cost Increment", each.increment},
                                 {"Cost Increment Category", "Crops"},
                                 {"Perma-Increment", each.perma},
                                 {"Perma-Increment Tag", "t"},
                                 {"Cost Cap", each.cap},
                                 {"Stars to Unlock", ""},
                                 {"Show in: Egg Button", ""},
                                 {"Show in: Chest Button", "x"},
                                 {"Required Discovery", ""},
                                 {"Purchase Limit", "2"},
                                 {"Order", ""}}});
        ShopMenu_ItemDefinition row(ExcelTextDatabase({"_Data_Test"}).Rows.at(0));
        // An empty text starts with the terminating zero, so just the case with a permanent
        // increment buys something.
        if (*each.perma) row.Bought();
        EXPECT_EQ(row.GetCurrentCost(), each.cost) << &each;
    }
}

// By fives, as the best player merges.
TEST_F(ShopMenuTest, WhatLevelsSellWinsNoneAlone) {
    // For each level with shop tags, takes every shop row of the goal's chain, buys all that is
    // left of it and merges that up to the goal. The result must stay below the amount the level
    // asks for.
    int levels = 0;
    for (const auto& [id, level] : LevelDataManager::LevelData) {
        if (level->ShopTags.empty()) continue;
        ++levels;
        const auto* wanted = MatchObjectDefinition::Find(level->LevelCompletion_PrefabName);
        ASSERT_TRUE(wanted) << id;
        for (const auto& row : Component_Ui_ShopMenu::MenuItemDefinitions) {
            ASSERT_TRUE(row.ObjectDef) << row.SaveID;
            if (row.ObjectDef->ChainLocID() != wanted->ChainLocID()) continue;
            int count = row.Left();
            // Five make two and three of the rest make one. 14 pieces give 2 * 2 + 4 / 3 = 5,
            // these give 2, and 2 give 0. A row that already sells the goal or something higher
            // isn't merged at all.
            for (int step = row.ObjectDef->ChainPosition; step < wanted->ChainPosition; ++step)
                count = count / 5 * 2 + count % 5 / 3;
            // Strictly less, since an equal count would already win the level.
            EXPECT_LT(count, level->LevelCompletion_PrefabAmount) << id;
        }
    }
    // Makes sure the loop had levels to look at.
    EXPECT_GT(levels, 10);
}

// Unlocked by a first tap, bought by the next.
TEST_F(ShopMenuTest, ABuildingWithoutRoomCostsNothing) {
    Kind("Test_Site", {}, {}, "<Component_Constructible/>");
    Kind("Test_House");
    AddTable("_Data_Test", {{{"Save ID", "Test"},
                             {"Prefab", "Test_House"},
                             {"Build Site Prefab", "Test_Site"},
                             {"Currency", "Emblems"},
                             {"BuildTime", "0,1,0"},
                             {"Speed Up Cost", "7"},
                             {"Cost", "50"},
                             {"Cost Increment", ""},
                             {"Stars to Unlock", "1"},
                             {"Show in Home Menu", "x"},
                             {"Show in Level Menu", ""},
                             {"Order", "1"}}});
    // The row is read at index 0 below, so nothing may stand before it.
    Component_Ui_BuildMenu::MenuItemDefinitions.clear();
    Component_Ui_BuildMenu::LoadBuildData("_Data_Test");
    const ShopMenuRow& row = *Component_Ui_BuildMenu::MenuItemDefinitions.at(0);
    Coins(200);
    EXPECT_TRUE(row.Locked());
    // The star makes the row ready but doesn't unlock it; that takes the tap on Open below.
    LevelDataManager::TotalHomeStarsEarned = 1;
    EXPECT_TRUE(row.ReadyToUnlock());

    SceneObject& cell = Cell(Component_Ui_UberShop::Build, 1);
    EXPECT_FALSE(cell.Find("Buy")->IsActive());
    Press(cell, "Open");
    EXPECT_TRUE(row.Unlocked());
    // With no free cell left, Buy must leave both the coins and the board as they are.
    FillBoard(0);
    Press(cell, "Buy");
    EXPECT_EQ(Coins(), 200);
    // Frees a single cell. The frames after it let the wall go before the next try.
    First("Test_Wall").DestroyDrawnObject();
    Frames(2);
    Press(cell, "Buy");
    Frames(2);
    // What is bought is the building site, not the finished house, and only now are the 50 coins
    // taken.
    EXPECT_EQ(Count("Test_Site"), 1);
    EXPECT_EQ(Coins(), 150);
    // The fixture doesn't reset the stars, so the test does it.
    LevelDataManager::TotalHomeStarsEarned = 0;
}

TEST_F(ShopMenuTest, TheCampSellsItsFourthOfferOnceTheOthersAreGone) {
    Kind("Thing");
    Kind("Wonder");
    // Makes a table row out of the four cells that differ between the offers.
    auto row = [](const char* id, const char* thing, const char* tier, const char* limit) {
        return std::vector<std::pair<std::string, std::string>>{
            {"Timed Shop ID", id}, {"Loot or Prefab ID", thing}, {"Price Tier", tier},
            {"Weight", "1"},       {"Sale Limit Range", limit},  {"Currency", "Emblems"},
            {"Base Cost", "20"},   {"Cost Increment", "5"},      {"Required Discovery", ""}};
    };
    AddTable("_Data_TimedShop", {row("a", "Thing", "1", "2"), row("b", "Wonder", "Mystery", "1")});
    Component_Ui_TimedShopMenu::Init_LoadDefinitions();
    DailyQuestManager::quest.isEnabled = true;
    Coins(100);
    SceneObject& thing = Cell(Component_Ui_UberShop::TimedShop, 1);
    // Four slots are kept although the table has two rows.
    EXPECT_EQ(ShopSaveManager::state.SmartTimedShopEntries.size(), 4u);
    EXPECT_FALSE(Component_Ui_TimedShopMenu::IsMysteryItemUnlocked());
    Press(thing, "Buy");
    Press(thing, "Buy");
    // The price rises by 5 after the first purchase, so 100 - 20 - 25 leaves 55.
    EXPECT_EQ(Coins(), 55) << "20 and 25";
    EXPECT_FALSE(thing.Find("Buy")->IsActive()) << "sold out";
    EXPECT_TRUE(Component_Ui_TimedShopMenu::IsMysteryItemUnlocked()) << "the slots without a row are sold out, too";

    // The unlocked offer has to be found again from the saved state.
    Component_Ui_TimedShopMenu::Forget();  // as after a restart
    // It is the second cell and not the fourth, as the slots without a row show none.
    SceneObject& wonder = Cell(Component_Ui_UberShop::TimedShop, 2);
    Press(wonder, "Open");
    Press(wonder, "Buy");
    Frames(2);
    EXPECT_EQ(Count("Wonder"), 1);
    // The other offer's increment doesn't touch this one: 55 - 20 is 35.
    EXPECT_EQ(Coins(), 35);
}

TEST_F(ShopMenuTest, WithNothingToSellItStaysEmpty) {
    Component_Ui_UberShop::Show();
    Frames(30);
    // An empty shop still opens and shows its notice instead of refusing.
    EXPECT_TRUE(Component_Ui_UberShop::IsShown());
    EXPECT_TRUE(UIUtil::GetNormalUIPanel("UberShop")->Object().Find("Dialog/Empty")->IsActive());
}

TEST_F(ShopMenuTest, TheEggBankIsPaidForOnceAndGivesAll) {
    Kind("Thing");
    AddTable("_Data_EggBankEggContent", {{{"Slot", "Unopened"}, {"Type", "Thing"}, {"Misc", ""}, {"Chance", "1"}}});
    AddTable("_Data_EggBankMysteryItems",
             {{{"Prefab ID", "Thing"}, {"Weight", "1"}, {"Min Drops", "2"}, {"Max Drops", "2"}}});
    // Comes after both tables, which it reads. Minimum and maximum drops are both 2, so the count
    // checked at the end doesn't depend on luck.
    TvEggBankItemDropManager::Init();
    TvABTestUtils::SetData(KsConsts::AB_TEST_KEY__EGG_BANK, TvEggBankVariant{true, {false, 5}});
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 70, true);
    // The bank holds six eggs, and the seventh must be turned down.
    for (int i = 0; i < 6; ++i) EXPECT_TRUE(TvEggBankManager::AddEgg(true));
    EXPECT_FALSE(TvEggBankManager::AddEgg(true));

    Modal_EggBank::ShowEggBank();
    Frames(10);
    SceneObject& bank = Ref(Scene::FindFirst<Modal_EggBank>())->Object();
    // Open is off at first; the six eggs are clicked before it is pressed.
    EXPECT_FALSE(bank.Find("Open")->Get<Button>()->IsEnabled());
    for (int i = 0; i < 6; ++i) (*bank.Find("Eggs")->Get<class Rows>())[i]->Get<Button>()->Click();
    Press(bank, "Open");
    Frames(10);
    auto& question = *Ref(Scene::FindFirst<Component_Ui_ModalConfirmPurchase>());
    Press(question.Object(), "Buttons/Price");
    Frames(30);
    // Opening costs 30 of the 70, taken once.
    EXPECT_EQ(Currencies::GetCurrencyAmount(CurrencyID::Premium), 40);
    // Five eggs with one thing each and a mystery egg with two make 7.
    EXPECT_EQ(First("EggBank").CustomLootBundle().Count(), 7) << "with a mystery egg";
    EXPECT_EQ(TvEggBankManager::GetCollectedEggsCount(), 0);
    TvABTestUtils::DeleteData(KsConsts::AB_TEST_KEY__EGG_BANK);

    // Where the bank is switched off again, what still lies there pays what it is worth.
    const int coins = Coins();
    // The tap pays 50 coins and must not put the egg into the bank, so the count stays 0.
    Put("JeweledEggNormal", 0, 0).TriggerTapBehavior();
    Frames(30);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(TvEggBankManager::GetCollectedEggsCount(), 0);
}

TEST_F(ShopMenuTest, LandIsSoldOnceItsGoalIsReached) {
    AddTable("_Data_Test", {{{"Orrin ID", "premium_land_3"}, {"Cost-en", "9.99"}}});
    auto pack = std::make_shared<PremiumCurrencyPackDefinition>(ExcelTextDatabase({"_Data_Test"}).Rows.at(0));
    // The panel is given just the id, so the pack has to be in the map under it before the panel
    // opens.
    PremiumCurrencyPackDefinition::DefinitionMap.Set(pack->OrrinID, pack);
    for (bool isReached : {false, true}) {
        Component_Ui_PremiumLand::ShowForPremiumLandId("premium_land_3", isReached);
        Frames(30);
        SceneObject& offer = Ref(Scene::FindFirst<Component_Ui_PremiumLand>())->Object();
        // The goal decides whether Buy can be pressed, while the price is shown either way.
        EXPECT_EQ(offer.Find("Buttons/Buy")->Get<Button>()->IsEnabled(), isReached);
        EXPECT_EQ(offer.Find("Buttons/Buy")->Get<Label>()->Text(), "$9.99");
        Press(offer, "Close");
        // The closed panel must be gone before the next round, or FindFirst could return it
        // instead of the new one.
        Frames(30);
    }
    // The map is static and would keep the pack for later tests.
    PremiumCurrencyPackDefinition::DefinitionMap.Remove(pack->OrrinID);
}
