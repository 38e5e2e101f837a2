// Chests, their odds and their times, eggs that let choose, and the panel that tells what came.
#include <cmath>

#include "features/gifts/Component_Ui_OpenGiftPanel.h"
#include "features/rewards/chests/DailyChests.h"
#include "features/rewards/chests/VictoryChestManager.h"
#include "features/rewards/eggs/DecisionEggs.h"
#include "features/rewards/panels/MergeItemsRewardPanel.h"
#include "game/board/LevelData.h"
#include "game/economy/Currencies.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/loot/LootInfoButton.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

// Checks that what the game tells the player about chests, eggs and rewards agrees with what it
// then gives. Objects and panels are driven as a player would drive them, with Frames giving them
// time to appear and Clock::Drive moving the hours. The orb list and the chest inventory are
// static, so the fixture clears them around its tests; the test of the decision egg puts back its
// own statics. Tables have to be added before the loader that reads them is called, and a panel is
// read after some frames have passed.
class ChestsTest : public IslandTest {
protected:
    ChestsTest() { LootOrbManager::lootorbList.clear(); }
    ~ChestsTest() override {
        VictoryChestManager::chestsInventory = {};
        LootOrbManager::lootorbList.clear();
    }
    const RewardDataItem gems5{RewardDataType::Currency, int(CurrencyID::Premium), "", 5};
    // The last field names the land the objects belong to. Two different lands are needed, because
    // the test of the reward panel expects their orbs to end differently.
    const std::vector<RewardDataItem> things{{RewardDataType::Object, 0, "Tree_1", 2, "Level_Home"},
                                             {RewardDataType::Object, 0, "Rock_1", 1, "Level_Townland"}};
    static SceneObject& Dialog(const char* name) { return *Ref(Scene::Find(name)); }
};

// What the open list says, against parcels opened as the panel opens them.
TEST_F(ChestsTest, AParcelGivesWhatItsListTells) {
    DrawnObject& box = Put("Post_Gift_2", 0, 0);
    box.Tapped();
    Frames(30);
    GiftData gift = OpenGiftDefinition(box).gift;
    Scene::FindFirst<Component_Ui_OpenGiftPanel>()->ShowInfo();
    Frames(30);
    SceneObject& list = *Dialog("ShopInfoPop").Find("List/View/Rows");
    // Counts rows of the list, not layers: a layer without a count or candidates has no row, so
    // the layer's own index would drift away from the list.
    int line = 0;
    constexpr int times = 100000;
    for (const GiftData::Layer& layer : gift.layers) {
        if (!layer.count || layer.candidates.empty()) continue;
        auto& cells = *(*list.Get<class Rows>())[line++]->GetInChildren<class Rows>();
        ASSERT_EQ(cells.Count(), int(layer.candidates.size()));
        double sum = 0;
        std::map<std::string, int> drawn;
        for (int i = 0; i < times; ++i) ++drawn[layer.Draw()];
        for (int i = 0; i < cells.Count(); ++i) {
            std::string percent = cells[i]->Find("Chance")->Get<Label>()->Text();
            double share = std::stod(percent) / 100;
            // For a share of one half, 100,000 draws have a standard deviation of about 0.0016, so
            // 0.006 leaves nearly four of them for chance.
            EXPECT_NEAR(double(drawn[layer.candidates[size_t(i)].name]) / times, share, 0.006) << percent;
            sum += share;
        }
        // The shares are read back from the printed text, so the printed numbers themselves have
        // to add up. Thirds rounded one by one would show 33, 33 and 33, and fail here.
        EXPECT_NEAR(sum, 1, 1e-9);
        // The lookup above has already made an entry for a candidate that was never drawn, so a
        // greater size means that a name came which the list doesn't hold.
        EXPECT_EQ(drawn.size(), layer.candidates.size()) << "nothing else comes";
    }
    // Without this the loop could skip its layers and the test would pass having compared nothing.
    EXPECT_GT(line, 1);
}

TEST_F(ChestsTest, ChancesAreWholePercents) {
    GiftData::Layer layer;
    for (const char* name : {"a", "b", "c"}) layer.Add(name, 100 / 3.0f);
    // The expected values are those of rounded running totals: 33.3, 66.7 and 100 become 33, 67
    // and 100, and their differences are 33, 34 and 33, which still make 100.
    layer.RoundChances();
    EXPECT_EQ(layer.candidates[0].percent, 33);
    EXPECT_EQ(layer.candidates[1].percent, 34);
    EXPECT_EQ(layer.candidates[2].percent, 33);
}

TEST_F(ChestsTest, NoWaitIsLongerThanItsLength) {
    VictoryChestManager::AddNewChestToInventory("Victory_Chest_T2");
    VictoryChestManager::StartUnlocking(0);
    VictoryChestVO& chest = VictoryChestManager::chestsInventory[0];
    // The chest is a reference into the inventory, so this changes the manager's own record.
    // Capping the answer alone would not do: with the start still 500 hours ahead, the chest would
    // again ask for three hours after the three hours below.
    chest.m_timeUnlockStarted = chest.m_timeUnlockStarted.AddHours(500);  // the clock was ahead
    EXPECT_EQ(chest.TimeToUnlockInSeconds(), 3 * 3600);
    Clock::Drive(3 * 3600);
    EXPECT_EQ(chest.GetState(), VictoryChestState::Ready);

    chest.m_chestPrefabName = "Chest_Of_Old";
    EXPECT_EQ(chest.GetState(), VictoryChestState::Empty) << "nobody can open a kind that is gone";

    std::vector<std::string> chests;
    for (int day = 0; day < 8; ++day) {
        chests.push_back(TvDailyChestsManager::TryClaimChest());
        EXPECT_EQ(TvDailyChestsManager::TryClaimChest(), "");
        // Exactly one interval is still too early; the extra second further down opens the next
        // day and lets the next turn claim.
        Clock::Drive(TvDailyChestsManager::dailyChestInterval);
        EXPECT_FALSE(TvDailyChestsManager::IsDailyChestUnlocked()) << "a moment later it is";
        Clock::Drive(1);
    }
    EXPECT_EQ(chests.front(), "Chest_1");
    // The eighth claim, at index 7, gives the first chest again, while the total goes on counting
    // to 8.
    EXPECT_EQ(chests.back(), chests.front());
    EXPECT_EQ(TvDailyChestsManager::GetTotalChestsCollected(), 8);
}

TEST_F(ChestsTest, OddsOfLootAddUp) {
    // Chances are tried in order: the tree takes 50%, Inner takes half of the remaining half, and
    // the default gets the last 25%. Inner is a table itself, so its share has to appear under
    // Rock_1.
    AddTable("_Data_Loot Tables", {{{"Loot Table Name", "Inner"}, {"Default Item", "Rock_1"}},
                                   {{"Loot Table Name", "Outer"},
                                    {"Default Item", "Flower_1"},
                                    {"Item 1", "Tree_1"},
                                    {"Chance 1", "0.5"},
                                    {"Item 2", "Inner"},
                                    {"Chance 2", "0.5"}}});
    LootTable::LoadLootTables();
    // The odds are those of a single drop; creating two or three doesn't multiply them.
    MatchObjectDefinition& chest = Kind("Odd_Chest", {{"On Tap: Create", "Outer"}, {"On Tap: Creation Count", "2,3"}});
    std::string odds = Component_Ui_LootInfoButton::OddsOf(chest);
    for (const char* line : {"50.0% Obj/Name/Tree_1", "25.0% Obj/Name/Rock_1", "25.0% Obj/Name/Flower_1"})
        EXPECT_NE(odds.find(line), odds.npos) << odds;
    EXPECT_EQ(Component_Ui_LootInfoButton::OddsOf(Kind("Stone")), "");
}

TEST_F(ChestsTest, ADecisionEggOffersThreeThingsAndBecomesOne) {
    // The second slot could be a tree or a rock, but the first already offers the tree, so the
    // rock is the one sure answer.
    AddTable("_Data_EggBankEggContent",
             {{{"Slot", "Decision:1"}, {"Type", "Tree_1"}, {"Misc", ""}, {"Chance", "1"}},
              {{"Slot", "Decision:2"}, {"Type", "Tree_1"}, {"Misc", ""}, {"Chance", "1"}},
              {{"Slot", "Decision:2"}, {"Type", "Rock_1"}, {"Misc", ""}, {"Chance", "1"}},
              {{"Slot", "Decision:3"}, {"Type", "Coins"}, {"Misc", "Weighted"}, {"Chance", "1"}}});
    TvEggBankItemDropManager::Init();
    const std::string coin = MatchObjectDefinition::Find("Magic_Coin_2_Root")->Name();
    // The history is kept under the definition's Name(), not under the prefab name that the egg
    // offers.
    PurchaseHistoryManager::SetPurchaseCount(coin, 3);
    TvEggBankManager::CollectedEggs = {"Tree_1", TvEggBankManager::decision};
    Modal_DecisionEgg::Open(1);
    Frames(30);
    using enum EggContentSlot;
    EXPECT_EQ(TvDecisionEggManager::GetEgg(Decision1), "Tree_1");
    EXPECT_EQ(TvDecisionEggManager::GetEgg(Decision2), "Rock_1");
    EXPECT_EQ(TvDecisionEggManager::GetEgg(Decision3), "Magic_Coin_2_Root") << "what was bought before";
    EXPECT_FALSE(TvDecisionEggManager::Submit());
    SceneObject& dialog = Dialog("Modal_DecisionEgg");
    EXPECT_FALSE(dialog.Find("Buttons/Sure")->IsActive());
    (*dialog.Find("Offers")->Get<class Rows>())[1]->Find("Item")->Get<Button>()->Click();
    // The offer at index 1 was clicked, so the egg at index 1 is replaced in its place and the
    // tree before it stays.
    dialog.Find("Buttons/Sure")->Get<Button>()->Click();
    EXPECT_EQ(TvEggBankManager::CollectedEggs, (std::vector<std::string>{"Tree_1", "Rock_1"}));
    TvEggBankManager::CollectedEggs = {};
    PurchaseHistoryManager::PurchaseHistory.Clear();
}

// Each has its turn, with its call-back; what it shows was the player's before.
TEST_F(ChestsTest, RewardsAreShownOneAfterTheOther) {
    std::string closed;
    int gems = Currencies::Premium();
    MergeItemsRewardPanel::AddRewards({gems5}, [&] { closed += "gems "; });
    MergeItemsRewardPanel::AddRewards(things, [&] {
        closed += "things ";
        // Adds to the queue from within a call-back, while the panel is still busy closing the one
        // before.
        MergeItemsRewardPanel::AddRewards({gems5}, [&] { closed += "more "; });
    });
    // Both are given as soon as they are queued, before the panel has shown anything, so nothing
    // depends on the player closing it.
    EXPECT_EQ(Currencies::Premium(), gems + 5);
    EXPECT_NE(LootOrbManager::GetLootorb("Level_Home"), nullptr);
    auto* panel = UIUtil::Get<MergeItemsRewardPanel>("MergeRewardsPanel");
    for (const char* expected : {"gems ", "gems things ", "gems things more "}) {
        Frames(60);
        EXPECT_TRUE(panel->isOnShow);
        panel->OnClickClose();
        Frames(60);
        EXPECT_EQ(closed, expected);
    }
    Frames(60);
    EXPECT_FALSE(panel->isOnShow);
    EXPECT_EQ(Currencies::Premium(), gems + 10);
    EXPECT_EQ(LootOrbManager::GetLootorb("Level_Home"), nullptr) << "they lie here in an orb";
    EXPECT_EQ(LootOrbManager::GetLootorb("Level_Townland")->m_DrawnObjectName.size(), 1u);
}

TEST_F(ChestsTest, WonChestsAreWorthTheirWait) {
    for (const auto& [id, level] : LevelDataManager::LevelData)
        EXPECT_TRUE(level->HasTimedChests() || !level->HasPickAndChooseRewards()) << id;
    struct Case {
        const char* name;
        int hours, gems;
    };
    for (const auto& [name, hours, gems] : {Case{"T1", 1, 10},
                                            {"T2", 3, 25},
                                            {"T3", 6, 45},
                                            {"T1_Big", 12, 80},
                                            {"T2_Big", 12, 80},
                                            {"T3_Big", 12, 80}}) {
        const auto* kind = MatchObjectDefinition::Find(fmt::format("Victory_Chest_{}", name));
        ASSERT_NE(kind, nullptr) << name;
        // The table is in hours and the definition in seconds: T2 has 3 hours, which is 10,800.
        EXPECT_EQ(kind->TimedUnlockSeconds, float(hours * 3600)) << name;
        EXPECT_EQ(kind->OnTapGemCost, gems) << name;
        EXPECT_FALSE(kind->Matchable()) << "one that was paid for would forget it";
        // A sample, not a proof: a drop with a chance of 1% stays unseen in 200 draws about 13% of
        // the time.
        for (int i = 0; i < 200; ++i) {
            std::string drop = kind->TapBehavior->CreateOnTap.Get()->DropPrefab();
            const auto* thing = MatchObjectDefinition::Find(drop);
            ASSERT_NE(thing, nullptr) << drop;
            for (CategoryID money : {CategoryID::Coins, CategoryID::Dollars, CategoryID::Currency})
                EXPECT_FALSE(thing->HasCategory(money)) << drop;
        }
        DrawnObject& chest = Put(kind->PrefabName, 0, 0);
        EXPECT_FALSE(chest.OnTapRequiresPayment()) << "it was waited or paid for";
        // The next kind is put on the same tile, so this one has to be gone first.
        chest.DestroyDrawnObject();
        Frames(2);
    }
    EXPECT_FALSE(Put("Daily_Plinth", 0, 0).IsInASellableState(false));
}
