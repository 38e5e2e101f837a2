// What the coin shop offers, and that its prices are fair.
#include "engine/ui/Label.h"
#include "features/buildings/BuildManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/shops/coin/DiscountItemPop.h"
#include "features/shops/coin/NormalShopPanel.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/ModalEnergyShopPanel.h"
#include "features/shops/packs/PushBall.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Feeds the coin shop small tables of made-up rows, lets its refresh code turn them into saved
// offers, and checks which offers come, stay and go. It then opens the panel and clicks through
// purchases and refreshes. The offers live in ShopSaveManager::state, which the whole program
// shares, so a test puts in its rows first, then empties what was offered before, then asks for a
// refresh. The last two tests take the loaded tables instead: recursive helpers reckon what goods
// and packs are worth, and the result is compared with the price.
class CoinShopTest : public IslandTest {
protected:
    using Offers = SaveData_Shop::Offers;
    // The saved state and the town's two lists are shared by the whole program, so what a test
    // leaves there would decide what the next one is offered.
    ~CoinShopTest() override {
        ShopSaveManager::state = {};
        BuildManager::Instance()->CurConstrucrBuildList.clear();
        BuildManager::Instance()->OpenSuccessBuildList.clear();
    }
    static SaveData_Shop& State() { return ShopSaveManager::state; }

    // The shop's rows are these alone. Each costs 10 coins, and there are two of it.
    static void SetRows(ShopGoods::List& rows, std::vector<Cells> told) {
        // The list belongs to the shop itself, not to the test, so the rows that were in it are
        // dropped here.
        rows.clear();
        // Taken by reference, since the missing cells are added to the row itself before the whole
        // table is handed on.
        for (Cells& row : told)
            for (const char* column : {"Loot or Prefab ID", "Reward Count", "Base Cost", "Currency", "Limit Count",
                                       "LevelCondition", "Gift Box", "Tip Key"}) {
                // What counts is whether the column was told, not whether it has a value. A test
                // can tell an empty "Gift Box" and it stays empty.
                bool isTold = std::any_of(row.begin(), row.end(), [&](auto& cell) { return cell.first == column; });
                // The column is a plain C string, so one side is made a std::string to compare the
                // text and not the pointers.
                std::string usual = column == std::string("Loot or Prefab ID") ? "Flower_1"
                                    : column == std::string("Reward Count")    ? "1"
                                    : column == std::string("Base Cost")       ? "10"
                                    : column == std::string("Currency")        ? "Emblems"
                                    : column == std::string("Limit Count")     ? "2"
                                                                               : "";
                // A column nobody told gets its usual value, or an empty cell where there is none,
                // so each row ends up with all eight columns.
                if (!isTold && !usual.empty()) row.emplace_back(column, usual);
                if (!isTold && usual.empty()) row.emplace_back(column, "");
            }
        AddTable("_Data_Test", told);
        // The rows are read back from the table, so goods are built from an ExcelRow and the
        // reading of the columns is tested along with the rest.
        ReadTables({"_Data_Test"}, "Shop ID", [&](const ExcelRow& row) { rows.emplace_back(row); });
    }
    // Keeps the order of the offers, so comparing with one string checks both what is offered and
    // in what order. No offers give an empty string.
    static std::string Names(const Offers& offers) {
        std::string names;
        for (const SaveData_ShopLimitedItem& each : offers) names += (names.empty() ? "" : " ") + each.m_prefabId;
        return names;
    }
    // What a player would see on that land: the saved offers, less those that IsOfferedOn turns
    // down. A land without a list of its own gives an empty string, the same as one whose list has
    // nothing to show.
    static std::string SpecialOn(LandType land) {
        Offers shown, *offers = State().SpecialItemsOf(land);
        if (offers)
            for (const SaveData_ShopLimitedItem& each : *offers)
                if (ShopSpecialUtils::IsOfferedOn(land, each)) shown.push_back(each);
        return Names(shown);
    }
};

// ---- what is offered ----

TEST_F(CoinShopTest, EachIslandHasGoodsOfItsOwn) {
    // One row without a role and three for roles: the first, the second and the last there is.
    // With nobody awake the next role is 1, so "one" is expected and the other two have to stay
    // away.
    std::vector<Cells> rows{{{"Shop ID", "always"}},
                            {{"Shop ID", "one"}, {"Role Tag", "1"}},
                            {{"Shop ID", "two"}, {"Role Tag", "2"}},
                            {{"Shop ID", "last"}, {"Role Tag", std::to_string(RoleDataManager::MaxRoleCount())}}};
    for (const Land& land : Lands)
        if (land.shopTag) {
            // The land's level and the row's ActivityName get the same text, which is what ties
            // the goods to the island. The row's ID is the land's own name, so the expected offer
            // can be told from the land alone.
            TravelManager::On(land.type).level = "Level_" + ToText(land.type);
            rows.push_back({{"Shop ID", ToText(land.type)},
                            {"Is Activity Item", "x"},
                            {"ActivityName", "Level_" + ToText(land.type)}});
        }
    SetRows(ShopGoods::shopSpecialDatas, rows);
    State() = {};
    RoleDataManager::curUnlockRoleID = 0;
    // LandType::None is asked for, yet the loop below finds offers on every land with a shopTag,
    // so this one call fills them all.
    ShopSpecialUtils::CheckSpecialShopDatas(LandType::None);
    using enum LandType;
    // The lands whose offer isn't simply their own row. The main land has the piece of the next
    // role ahead of "always", and the two GP lands show the row of the matching Chain land.
    const std::map<LandType, std::string> others{{MainLand, "one always"},
                                                 {ActivityLand_GP, "ActivityLand_Chain"},
                                                 {ActivityLand_GP_Last, "ActivityLand_Chain_last"}};
    for (const Land& land : Lands) {
        auto other = others.find(land.type);
        std::string expected = other != others.end() ? other->second : land.shopTag ? ToText(land.type) : "";
        EXPECT_EQ(SpecialOn(land.type), expected) << ToText(land.type);
    }

    // The next character, and the next island, bring their own; the others stay as they are.
    State().specialShopLimitedItems[1].m_totalPurchased = 1;
    RoleDataManager::curUnlockRoleID = 1;
    // The order matters: the later land has to take over the old level before the line below
    // overwrites it, or both would end up with "Level_New".
    TravelManager::On(ActivityLand_Server_Last).level = TravelManager::On(ActivityLand_Server).level;
    TravelManager::On(ActivityLand_Server).level = "Level_New";
    ShopSpecialUtils::CheckSpecialShopDatas(None);
    EXPECT_EQ(SpecialOn(MainLand), "two always");
    // The second offer was marked as bought once before the refresh. It keeps that count although
    // the first one was replaced, so offers that stay are not built anew.
    EXPECT_EQ(State().specialShopLimitedItems[1].m_totalPurchased, 1);
    // No row names "Level_New", so the land has nothing to sell, while its former goods went with
    // their level to the other land.
    EXPECT_EQ(SpecialOn(ActivityLand_Server), "");
    EXPECT_EQ(SpecialOn(ActivityLand_Server_Last), "ActivityLand_Server");

    // Nobody needs a piece of who is awake.
    RoleDataManager::curUnlockRoleID = RoleDataManager::MaxRoleCount() - 1;
    // With all but one awake, the next role is MaxRoleCount, whose row is "last". Once that one is
    // awake too there is no next, and the row without a role is left alone.
    ShopSpecialUtils::CheckSpecialShopDatas(None);
    EXPECT_EQ(SpecialOn(MainLand), "last always");
    RoleDataManager::curUnlockRoleID = RoleDataManager::MaxRoleCount();
    ShopSpecialUtils::CheckSpecialShopDatas(None);
    EXPECT_EQ(SpecialOn(MainLand), "always");
    // The fixture's destructor doesn't put this back, and the next role to be offered depends on
    // it.
    RoleDataManager::curUnlockRoleID = 0;
}

TEST_F(CoinShopTest, TheOceanIslandSellsFishThatThePlayerLacks) {
    // Makes a fish of one line at one step. The shop sells step 3, while step 6 is what the player
    // must have found for the line to count as his.
    auto fish = [](int line, int step) -> MatchObjectDefinition& {
        return Kind(fmt::format("Fish\\FishRare_{}_{}", line, step), {{"Categories", "Fish"},
                                                                      {"Rarity", "Rare"},
                                                                      {"Key - Chain", "Obj/Chain/Fish"},
                                                                      {"Chain Order", std::to_string(step)},
                                                                      {"LevelName", ConstUtils::Level_Ocean}});
    };
    std::vector<Cells> rows{{{"Shop ID", "box"}, {"ActivityName", ConstUtils::Level_Ocean}, {"Gift Box", "x"}}};
    // Kept as pointers so that the test can mark the grown fish as discovered later, between two
    // refreshes.
    std::vector<MatchObjectDefinition*> grown;
    for (int line : {1, 2}) {
        rows.push_back({{"Shop ID", fish(line, 3).PrefabName}, {"ActivityName", ConstUtils::Level_Ocean}});
        grown.push_back(&fish(line, 6));
    }
    SetRows(ShopGoods::shopSpecialDatas, rows);
    State() = {};
    auto offered = [] {
        ShopSpecialUtils::CheckSpecialShopDatas(LandType::OceanLand);
        return SpecialOn(LandType::OceanLand);
    };
    EXPECT_EQ(offered(), "Fish\\FishRare_1_3 box");
    // Asked twice on purpose: a second refresh with nothing changed must neither add another fish
    // nor swap the one that is there.
    EXPECT_EQ(offered(), "Fish\\FishRare_1_3 box");
    grown[0]->m_discoveryState = DiscoveryItemStateID::Discovered;
    // The found line's fish goes, the box keeps its place and moves up, and the new fish is put
    // behind it. That is why the order is now the other way round.
    EXPECT_EQ(offered(), "box Fish\\FishRare_2_3");
    grown[1]->m_discoveryState = DiscoveryItemStateID::Discovered;  // none is missing: the last one stays
    EXPECT_EQ(offered(), "box Fish\\FishRare_2_3");
}

TEST_F(CoinShopTest, MaterialsFollowTheHousesThatAreBuilt) {
    std::vector<Cells> rows;
    // Building IDs 1, 2 and 3 in the lists further down stand for these houses in this order, as
    // the counts show.
    for (const char* house : {"邮局", "消防局", "高中"}) {
        for (int i = 1; i <= 3; ++i)
            rows.push_back({{"Shop ID", fmt::format("{} box {}", house, i)},
                            {"Build Tag", house},
                            {"Gift Box", "x"},
                            {"Priority", std::to_string(i)}});
        for (int i = 1; i <= 6; ++i)
            rows.push_back({{"Shop ID", fmt::format("{} {}", house, i)}, {"Build Tag", house}, {"Gift Box", ""}});
        // A seventh plain row for each house, with an object that the test doesn't mark as
        // discovered. The counts of six below hold as long as it stays out.
        rows.push_back({{"Shop ID", "unseen"}, {"Build Tag", house}, {"Loot or Prefab ID", "Crystal_8"}});
    }
    SetRows(ShopGoods::shopHouseDatas, rows);
    // The rows made by SetRows give Flower_1 by default, so this one mark makes the six plain
    // goods of each house fit to be offered.
    MatchObjectDefinition::Find("Flower_1")->m_discoveryState = DiscoveryItemStateID::Discovered;
    BuildManager& town = *BuildManager::Instance();
    // A reference into the saved state, so names and counts below follow each refresh without
    // being fetched again.
    Offers& offers = State().houseShopLimitedItems;
    // Counts a house's offers that are marked as being built or as built. Offers with neither mark
    // are passed over.
    auto count = [&](const std::string& house) {
        return std::count_if(offers.begin(), offers.end(),
                             [&](auto& each) { return each.tag == house && (each.isBuilding || each.builded); });
    };
    // Starts from an empty list. The later steps call CheckHouseShopDatas alone, because there the
    // point is what happens to offers that are already standing.
    auto refill = [&] {
        offers.clear();
        ShopHouseUtils::CheckHouseShopDatas();
    };

    town.CurConstrucrBuildList = town.OpenSuccessBuildList = {};
    refill();  // nothing is built: boxes for the first house
    EXPECT_EQ(Names(offers), "邮局 box 1 邮局 box 2 邮局 box 3");

    town.CurConstrucrBuildList = {1, 2};
    town.OpenSuccessBuildList = {3};
    refill();  // the last one begun first, as far as there is room
    // House 2 was begun last and gets all six of its goods, house 1 gets five of its six, and the
    // list is full. 6 + 5 = 11, so three of the fourteen offers carry neither mark. House 3 finds
    // no room.
    EXPECT_EQ(offers.size(), 14u);
    EXPECT_EQ(count("消防局"), 6);
    EXPECT_EQ(count("邮局"), 5);
    EXPECT_EQ(count("高中"), 0);

    // House 2 leaves the list, its six offers go with it, and house 3 gets all six of its own in
    // the room that this makes.
    town.CurConstrucrBuildList = {1, 3};  // one ends while another begins, which takes its place
    ShopHouseUtils::CheckHouseShopDatas();
    EXPECT_EQ(count("消防局"), 0);
    EXPECT_EQ(count("高中"), 6);
    // House 2 is back, but the offers of the other two still fill the list, and standing offers
    // are not pushed out for it.
    town.CurConstrucrBuildList = {1, 2, 3};  // no room for this one
    ShopHouseUtils::CheckHouseShopDatas();
    EXPECT_EQ(count("消防局"), 0);
}

// ---- the shop is used ----

TEST_F(CoinShopTest, WhatRunsOutCostsNothingMore) {
    // Three rows with a different reason each to refuse a click: "paid" runs out after two, "gift"
    // after one, and "far" asks for level 99.
    SetRows(ShopGoods::shopSpecialDatas,
            {{{"Shop ID", "paid"}, {"Reward Count", "3"}},
             {{"Shop ID", "gift"}, {"Base Cost", "0"}, {"Reward Count", "3"}, {"Limit Count", "1"}},
             {{"Shop ID", "far"}, {"LevelCondition", "99"}}});
    State() = {};
    ShopSaveManager::CheckRefresh();
    // A round hundred, so that the coins left tell how many purchases went through at ten each.
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 100, false);
    EXPECT_TRUE(ShopSpecialUtils::HaveFreeGift());

    auto* shop = UIUtil::Get<NormalShopPanel>("NormalShopPanel");
    UIUtil::OpenView(shop);
    Frames(60);
    // Looks the row up anew at each click, so it doesn't hold on to parts that the panel may have
    // replaced. The goods begin at child 1.
    auto row = [&](int index) { return Parts(*shop->Object().Find("Dialog/List/View/Rows")->Child(size_t(index))); };
    auto click = [&](int index, const char* button) { row(index).Get<Button>(button).Click(); };
    click(1, "Free");  // gifts stand first
    // The gift has a limit of one, so this second click has to do nothing.
    click(1, "Free");
    EXPECT_FALSE(ShopSpecialUtils::HaveFreeGift());
    // Three clicks on something that is sold twice: 100 - 2 * 10 = 80 coins are left, and the
    // third click finds it sold out.
    for (int i = 0; i < 3; ++i) click(2, "Buy");
    EXPECT_TRUE(row(2)["SoldOut"].IsActive());
    click(3, "Buy");  // locked
    EXPECT_EQ(Currencies::Emblems(), 80);
    // The saved list keeps the order of the table, where "paid" is first, although the panel shows
    // it behind the gift.
    EXPECT_EQ(State().specialShopLimitedItems[0].m_totalPurchased, 2);

    // New goods come while it is open: it shows them when it opens again, and what is bought now isn't taken from them.
    State().lastRefreshTime -= 7 * TimeSpan::hour;
    // The time of the last refresh was moved back instead of the clock, so the goods are due at
    // once while nothing else in the game grows older.
    ShopSaveManager::CheckRefresh();
    // The open panel still shows the old row, which is sold out. Were the click booked on the new
    // goods, ten coins would be gone.
    click(2, "Buy");
    EXPECT_EQ(Currencies::Emblems(), 80);
    // Nor does anybody pay for what has come by itself, before he was asked or while he was.
    const int gems = Currencies::Premium();
    // Gives him enough to pay with, so that an unchanged amount can't be explained by his being
    // too poor.
    Currencies::Credit(CurrencyID::Premium, NormalShopPanel::RefreshCost);
    // With 0 hours the new goods were there before he asked, from the refresh above. With 7 they
    // come while the question is on the screen, and his yes must cost nothing then either.
    for (int hours : {0, 7}) {
        shop->OnClickRefresh();
        Frames(60);
        Clock::Drive(hours * 3600);
        Frames(90);
        Scene::Find("CommomTipPop")->Get<CommomTipPop>()->OnClickSure();
        Frames(60);
        EXPECT_EQ(Currencies::Premium(), gems + NormalShopPanel::RefreshCost) << hours;
    }
    shop->OnClickClose();
    Frames(60);
    UIUtil::CloseCurrentView();  // a pack is offered to who spends coins
    Frames(60);
    UIUtil::OpenView(shop);
    Frames(60);
    // The panel was opened again and shows the new goods, so the same click that did nothing
    // before now goes through: 80 - 10 = 70.
    click(2, "Buy");
    EXPECT_EQ(Currencies::Emblems(), 70);
    UIUtil::CloseCurrentView();
    Frames(60);
    EXPECT_EQ(Count("Loot_Orb_1_Root"), 2);

    // Nobody pays for new goods where there are none.
    EXPECT_TRUE(shop->refreshObj->Find("Now")->IsActive());
    ShopGoods::shopSpecialDatas.clear();
    // Needed after the rows are gone, because the offers already saved would otherwise still
    // stand. With neither, the button for new goods is hidden.
    ShopSaveManager::ForceRefresh(LandType::MainLand);
    UIUtil::OpenView(shop);
    Frames(60);
    EXPECT_FALSE(shop->refreshObj->Find("Now")->IsActive());
    UIUtil::CloseCurrentView();
    Frames(60);
}

TEST_F(CoinShopTest, ABalloonIsBoughtOnce) {
    GameDrawnPushManager::PushBalloon(*MatchObjectDefinition::Find("Post_5"), {});
    Frames(120);
    Currencies::SetCurrencyAmount(CurrencyID::Emblems, 1000, false);
    DiscountItemPop::Show(First("PushBall"));
    Frames(60);
    auto* dialog = Scene::Find("DiscountitemsUI")->Get<DiscountItemPop>();
    // Two clicks with no frame between them, as from a quick double tap. 1000 - 300 = 700 shows
    // one payment, and there is one Post_5 on the land.
    dialog->OnClickSure();
    dialog->OnClickSure();
    Frames(60);
    EXPECT_EQ(Currencies::Emblems(), 700);
    EXPECT_EQ(Count("Post_5"), 1);
    EXPECT_EQ(Count("PushBall"), 0);
}

// ---- content ----

// Coins for one of them, merged on by fives as far as that pays, and sold.
static float Worth(const std::string& name) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    // A name that isn't defined counts as nothing, where PriceOf needs a name that exists.
    if (!kind) return 0;
    // A gift is worth what it gives on average, taking the most that each layer can give, so the
    // estimate errs on the high side. A layer of up to 2 with a 50 percent chance of something
    // worth 10 adds 2 * 0.5 * 10 = 10.
    if (kind->GiftMenuID) {
        float sum = 0;
        for (const GiftData::Layer& layer :
             GiftDefinitionManager::Instance()->GetGiftData(kind->GiftMenuID, *kind).layers)
            for (const GiftData::Candidate& each : layer.candidates)
                if (layer.count) sum += float(layer.count->Max) * each.percent / 100 * Worth(each.name);
        return sum;
    }
    // Coins count with their Strength and the rest with the sell value, where one below zero is
    // taken as zero.
    float worth =
        kind->HasCategory(CategoryID::Coins) ? kind->Strength : std::max(0.0f, float(kind->GetSellValue(false)));
    std::vector<std::string> next = kind->GetMatchOutputList();
    // Five merge into two, so one is worth two fifths of the next step if that beats selling it
    // now: 2 coins now, but 10 for the next step, makes 10 * 2 / 5 = 4. The recursion ends at a
    // kind that has no output or gives itself.
    return next.empty() || next[0] == name ? worth : std::max(worth, Worth(next[0]) * 2 / 5);
}

TEST_F(CoinShopTest, RowsAreWholeAndNoOfferBringsBackItsPrice) {
    // One set for all three lists, so an ID may not come back in another list either.
    std::set<std::string> ids;
    int count = 0;
    for (const ShopGoods::List* rows :
         {&ShopGoods::shopSpecialDatas, &ShopGoods::shopHouseDatas, &ShopGoods::shopIngredientDatas})
        for (const ShopGoods& row : *rows) {
            ++count;
            EXPECT_TRUE(ids.insert(row.shopId).second) << row.shopId;
            EXPECT_TRUE(row.Definition()) << row.shopId;
            EXPECT_TRUE(row.isGiftBox || !row.tipKey.empty()) << row.shopId;
            EXPECT_GT(row.limitCount, 0) << row.shopId;
            // A pinwheel or a drop is worth ten coins, whatever else there is to do with them.
            const float price = float(row.price.itemCount) * (row.price.currencyID == CurrencyID::Emblems ? 1 : 10);
            // The whole reward must be worth less than the price, equal isn't enough: three pieces
            // for 10 coins may be worth 3.3 each, not 3.4. A free row has no price to compare
            // with, so it may give one piece and no more.
            if (price > 0)
                EXPECT_LT(Worth(row.reward.object) * float(row.reward.count), price) << row.shopId;
            else
                EXPECT_EQ(row.reward.count, 1) << row.shopId;
        }
    // Lists that were not loaded would pass the loops above without a single check.
    EXPECT_GE(count, 50);
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions)
        if (GameDrawnPushManager::IsWorthABall(*kind)) {
            const MergeItemPriceData* row = MergeItemPriceData::GetDataByName(name);
            // Ends the test here if there is no price, since the next line reads it through the
            // pointer.
            ASSERT_TRUE(row) << name;
            EXPECT_LT(Worth(name), float(row->price.itemCount)) << name;
        }
}

// ---- packs for money ----

// Coins that the shop asks for one of them, or else for what it gives or was merged from.
static float PriceOf(const std::string& name) {
    // The first row found decides, special goods before those for houses. A row that gives 3 for
    // 30 coins makes 10 for one. Rows for other currencies and free ones are skipped.
    for (const ShopGoods::List* rows : {&ShopGoods::shopSpecialDatas, &ShopGoods::shopHouseDatas})
        for (const ShopGoods& row : *rows)
            if (row.reward.object == name && row.price.currencyID == CurrencyID::Emblems && row.price.itemCount > 0)
                return float(row.price.itemCount) / float(row.reward.count);
    const MatchObjectDefinition& kind = *MatchObjectDefinition::Find(name);
    // Coins by chain position, for what no row sells: position 1 is 10, position 6 is 1000. Lower
    // positions are clamped to 0 and higher ones to 6.
    const float byStep[]{0, 10, 25, 60, 150, 400, 1000};
    if (kind.GiftMenuID) {
        float sum = 0;
        // Like the sum in Worth, but with the least that a layer gives. There a high estimate is
        // the strict one, here a low one is, because a pack has to prove that it is worth enough.
        for (const GiftData::Layer& layer :
             GiftDefinitionManager::Instance()->GetGiftData(kind.GiftMenuID, kind).layers)
            for (const GiftData::Candidate& each : layer.candidates)
                if (layer.count) sum += float(layer.count->Min) * each.percent / 100 * PriceOf(each.name);
        return sum;
    }
    // A bag of seeds holds as many as its step and two more, each of that step.
    const int step = std::clamp(kind.ChainPosition, 0, int(std::size(byStep)) - 1);
    // A gift of step 2 counts as four pieces of 25, so 100 coins. Anything else counts as one
    // piece.
    return byStep[step] * (kind.HasCategory(CategoryID::Gift) ? float(step + 2) : 1);
}

// In gems: ten coins are one, and energy is worth what the energy shop asks on one day for as much.
static float WorthInGems(const PurchaseShopData& pack) {
    float coins = float(pack.coinCount);
    // Buys the energy in the shop's big packs, each at the price for that many bought before, so
    // much energy counts for more than its share. The last pack counts in part: if 30 are left and
    // a pack holds 100 for 350 coins, that adds 105.
    for (int left = pack.energyCount, bought = 0; left > 0; ++bought) {
        auto [price, energy] = ModalEnergyShopPanel::BigPack(bought);
        coins += float(price) * float(std::min(left, energy)) / float(energy);
        left -= energy;
    }
    for (const ItemAmountPair& each : pack.mapRewards) coins += PriceOf(each.ItemID) * float(each.Count);
    return float(pack.premiumCount) + coins / 10;
}

// What the packs of gems would give for that price.
static float GemsFor(float price) {
    float gemsBelow = 0, priceBelow = 0;
    for (const PurchaseShopData& pack : PurchaseShopData::purchaseShopDatas) {
        // Only the gem packs make up the scale. They have to stand in the list by rising price, as
        // the first one that costs enough ends the search.
        if (!pack.normalGift) continue;
        const float gems = WorthInGems(pack), cost = float(pack.cnPrice);
        // Draws a straight line between the two neighbours, starting from nothing for nothing. If
        // 10 buys 100 gems and 30 buys 360, a price of 20 stands for 100 + 260 * 10 / 20 = 230.
        // For a price above zero the divisor can't be zero, since the price is above priceBelow
        // and not above cost.
        if (price <= cost) return gemsBelow + (gems - gemsBelow) * (price - priceBelow) / (cost - priceBelow);
        gemsBelow = gems;
        priceBelow = cost;
    }
    // Above the dearest gem pack the scale ends, and its gems are the answer.
    return gemsBelow;
}

TEST_F(CoinShopTest, PacksAreWorthAThirdMoreThanTheGemsForTheirPrice) {
    int count = 0;
    for (const PurchaseShopData& pack : PurchaseShopData::purchaseShopDatas) {
        const float worth = WorthInGems(pack);
        // Gem packs are the measure itself and are left out, as are packs without a price and
        // those that hold nothing counted in WorthInGems.
        if (pack.normalGift || pack.cnPrice == 0 || worth == 0) continue;
        ++count;
        // Where the price would buy 90 gems, the pack must be worth 120 or more.
        EXPECT_GE(worth, GemsFor(float(pack.cnPrice)) * 4 / 3) << pack.shopId;
    }
    EXPECT_GT(count, 15);
}
