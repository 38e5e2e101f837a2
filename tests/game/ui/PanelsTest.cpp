// The sample panel of tools/look, played: its tabs, rows, prices and times are those of all panels. And what panels
// give.
#include "engine/ui/Sprite.h"
#include "game/economy/Currencies.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/widgets/JumpScrollView.h"
#include "game/ui/widgets/TabButtons.h"
#include "tests/game/objects/IslandTest.h"
#include "tests/game/ui/Screen.h"

// Opens the sample panel on a level's screen and uses it as a player would: switching tabs, buying
// rows, letting times run out and closing it while it slides. PanelsTest reads the results from
// labels and marks below the panel's "Dialog" node. GainTest runs on an island instead, because
// objects that a panel gives are owed to a level first and lie on the board only after the panel
// has closed. Currencies, in contrast, are credited at once.
void AddSamplePanel();

class PanelsTest : public LevelScreenTest {
protected:
    PanelsTest() {
        AddSamplePanel();
        // Twelve pays for the first row, which costs 5, and leaves 7, too few for the second.
        Currencies::CurrencyAmounts.Set(CurrencyID::Premium, 12);
        panel = UIUtil::Get<SlidingPanel>("SamplePanel");
        UIUtil::OpenView(panel);
        // Lets the panel finish sliding in. Until then its shield is up and clicks on its buttons
        // have no effect.
        Play(0.5f);
    }
    SceneObject* Find(const std::string& path) { return panel->Object().Find("Dialog/" + path); }
    // Hides the Click of the base class: paths begin at the panel's "Dialog" here, not at
    // "LevelScreen".
    void Click(const std::string& path) { Find(path)->Get<Button>()->Click(); }
    // Their names, as far as they show.
    std::string Rows() {
        std::string names;
        for (SceneObject* row : Find("List/View/Rows")->Children())
            if (row->IsActive()) names += row->Find("Name")->Get<Label>()->Text() + ". ";
        return names;
    }
    // Rows count from 0 but the first child is passed over, so row 0 is Child(1). Buy counts in
    // the same way.
    std::string Text(int row, const std::string& part) {
        return Find("List/View/Rows")->Child(size_t(row) + 1)->Find(part)->Get<Label>()->Text();
    }
    void Buy(int row) { Find("List/View/Rows")->Child(size_t(row) + 1)->Find("Buy")->Get<Button>()->Click(); }

    Ref<SlidingPanel> panel;
};

TEST_F(PanelsTest, TabsShowTheirRowsAndMarks) {
    EXPECT_EQ(Rows(), "Pocket money. Treasure. ");
    EXPECT_TRUE(Find("Tabs/Gifts/RedMark")->IsActive());
    Click("Tabs/Gifts");
    EXPECT_EQ(Rows(), "Gift of the day. ");
    Buy(0);  // costs nothing
    EXPECT_EQ(Text(0, "Left"), "Sold out");
    EXPECT_FALSE(Find("Tabs/Gifts/RedMark")->IsActive());
    UIUtil::CloseCurrentView();
    Play(1);
    UIUtil::OpenView(panel);
    EXPECT_EQ(Rows(), "Gift of the day. ");  // the tab stays
}

TEST_F(PanelsTest, APriceIsPaidOrWhatIsMissingIsTold) {
    // The fixture sets no amount of emblems, so the gain is measured against what is there.
    int coins = Currencies::Emblems();
    Buy(0);
    EXPECT_EQ(Currencies::Premium(), 7);
    EXPECT_EQ(Currencies::Emblems(), coins + 50);
    EXPECT_EQ(Text(0, "Left"), "2 left");
    // Only 7 are left, so this purchase fails as a whole: nothing is paid, the stock stays at 3
    // and a tip names what is missing.
    Buy(1);
    EXPECT_EQ(Currencies::Premium(), 7);
    EXPECT_EQ(Text(1, "Left"), "3 left");
    EXPECT_EQ(screen->Find("Tips")->Child(1)->GetInChildren<Label>()->Text(), "Dialogs/NotEnough_Diamonds");
}

TEST_F(PanelsTest, ATimeRunsOutOnce) {
    Buy(0);
    Clock::Drive(60);
    Play(0.1f);
    std::string before = Find("Time")->Get<Label>()->Text();
    // About 90 seconds were left at the start and 60 have passed. The frames played may take some
    // more, so anything from 20 to 30 seconds will do. The next 60 run past the end, which refills
    // the stock to 3 and starts a new time.
    EXPECT_TRUE(before.starts_with("00:2") || before == "00:30") << before;
    EXPECT_EQ(Text(0, "Left"), "2 left");
    Clock::Drive(60);
    Play(0.1f);
    EXPECT_EQ(Text(0, "Left"), "3 left");
    EXPECT_EQ(Find("Time")->Get<Label>()->Text().substr(0, 3), "06:");
}

TEST_F(PanelsTest, WhatSlidesHearsNoTap) {
    UIUtil::CloseCurrentView();
    Play(1);
    UIUtil::OpenView(panel);
    // This click comes in the frame of opening. Had it been heard, the panel would no longer count
    // as shown.
    Click("Close");
    EXPECT_TRUE(UIUtil::IsShow(*panel));
    EXPECT_TRUE(Find("Shield")->IsActive());
    Play(0.5f);
    EXPECT_FALSE(Find("Shield")->IsActive());
}

// It comes back once it has gone, and others come after it.
TEST_F(PanelsTest, OneAskedForAgainWhileOpenIsSeen) {
    UIUtil::OpenView(panel);
    Click("Close");
    // The second click falls while the panel is already sliding away. It must not use up the
    // repeated request, or the panel would not come back below.
    Click("Close");
    Play(0.3f);
    EXPECT_FALSE(UIUtil::IsUIShowing());
    Play(1.5f);
    EXPECT_TRUE(UIUtil::IsShow(*panel));
    EXPECT_TRUE(panel->Object().IsActive());
    // Being active is not enough: the dialog must have arrived at the end of its slide, not
    // stopped on the way.
    EXPECT_EQ(panel->Object().Find("Dialog")->LocalPosition().Flat(), panel->tweenInfo.toPos);
    Click("Close");
    Play(1);
    // The repeated request brought the panel back once, so this close is final.
    EXPECT_FALSE(UIUtil::IsShowing());
    EXPECT_FALSE(panel->Object().IsActive());
}

TEST_F(PanelsTest, ATabShowsItsState) {
    auto& tab = *Find("Tabs/Coins")->Get<Component_Ui_UberShop_Tab>();
    auto& marks = *Find("Tabs/Coins")->Get<Component_Ui_ShopButton>();
    tab.SetIsDisabled(true);
    EXPECT_TRUE(Find("Tabs/Coins/Lock")->IsActive());
    EXPECT_FALSE(Find("Tabs/Coins/Text")->IsActive());
    tab.SetIsDisabled(false);
    EXPECT_FALSE(Find("Tabs/Coins/Lock")->IsActive());
    for (int i = 0; i < 3; ++i) tab.SetSelected(true);  // the pop begins anew
    // The pop starts at 1 / 1.1, about 0.909. If a new pop began from the scale the last one had
    // reached, three calls would give about 0.751.
    EXPECT_NEAR(Find("Tabs/Coins/Text")->LocalScale().x, 1 / 1.1f, 0.001f);
    Play(1.1f);
    EXPECT_NEAR(Find("Tabs/Coins/Text")->LocalScale().x, 1, 0.001f);
    marks.SetRedTipShow(true);
    EXPECT_TRUE(Find("Tabs/Coins/RedMark")->IsActive());
}

TEST_F(PanelsTest, AListGlidesToOneOfItsRows) {
    Templates::AddText(R"(<node name="Long" from="ScrollList"><node name="View"><JumpScrollView/>
        <node name="Rows"><Rows/><node name="Row" from="Row"/></node></node></node>)",
                       "test");
    SceneObject& list = *Templates::Make("Long", screen);
    ::Rows& rows = *list.Find("View/Rows")->Get<::Rows>();
    // Only the number of rows matters, so twenty zeros serve as data and nothing is filled in.
    rows.Show(std::vector<int>(20), [](Parts, int) {});
    Play(0.1f);
    list.Find("View")->Get<JumpScrollView>()->JumpToTarget(*rows[5]);
    Play(2);
    float windowTop = list.Get<Widget>()->Area().max.y;
    // AreaBelow measures the row relative to the list, so both upper edges can be compared
    // directly. The row at index 5 has to end at the top of the window.
    EXPECT_NEAR(Widget::AreaBelow(*rows[5], list).max.y, windowTop, 1);
}

// ---- what panels give ----

class GainTest : public IslandTest {
protected:
    GainTest() {
        AddSamplePanel();
        Kind("Test_Seed");
        // The list is static and would otherwise bring along what earlier tests left owed.
        LootOrbManager::lootorbList.clear();
        panel = UIUtil::Get<SlidingPanel>("SamplePanel");
        UIUtil::OpenView(panel);
        Frames(30);
    }
    // Counts the names owed to a level. A level without a record owes nothing and gives 0.
    static size_t Owed(const std::string& level) {
        const SaveData_BringHome* owed = LootOrbManager::GetLootorb(level);
        return owed ? owed->m_DrawnObjectName.size() : 0;
    }
    static int Orbs() {
        auto all = DrawnObject::GetAllDrawnObjects();
        return int(std::count_if(all.begin(), all.end(), [](DrawnObject* each) { return each->Get<LootOrb>(); }));
    }
    Ref<SlidingPanel> panel;
};

TEST_F(GainTest, ObjectsComeOutWhenThePanelCloses) {
    LootOrbManager::AddLootorb("Level_Home", "Test_Other");  // what something else owes stays owed
    Gain(Reward("Test_Seed", 2), panel->Object());
    Gain(Reward("Test_Seed", 1, "Level_Townland"), panel->Object());
    // Home owes the one from before and the two seeds, 3 in all. The board stays empty as long as
    // the panel is open.
    EXPECT_EQ(Owed("Level_Home"), 3u);
    EXPECT_EQ(Orbs(), 0);
    UIUtil::CloseCurrentView();
    Frames(60);
    // The two seeds come out together in one orb. That takes Home from 3 to 1, while Townland's
    // seed stays owed.
    EXPECT_EQ(Orbs(), 1);
    EXPECT_EQ(Owed("Level_Home"), 1u);
    EXPECT_EQ(Owed("Level_Townland"), 1u);
}

TEST_F(GainTest, ThingsTakeTheSlotsInTurn) {
    auto& basket = *panel->Object().GetInChildren<FlysCtrl>(SceneObject::WithInactive);
    // Writes one digit per slot, the number of active things in it: "211" means two in the first
    // slot and one in each of the others.
    auto lying = [&] {
        std::string counts;
        for (SceneObject* slot : basket.itemPos)
            counts += std::to_string(std::count_if(slot->Children().begin(), slot->Children().end(),
                                                   [](SceneObject* each) { return each->IsActive(); }));
        return counts;
    };
    // Three things fill the three slots, and the fourth begins again at the first, which gives
    // "211".
    basket.AddItemInfos("Test_Seed", {}, 3);
    basket.AddSelectItem(RarityID::Rare, "Test_Seed", {}, 1);
    Frames(80);
    EXPECT_EQ(lying(), "211");
    auto* unknown = basket.Object().Find("Bag")->GetInChildren<FlyShowItem>();
    ASSERT_TRUE(unknown);
    EXPECT_EQ(unknown->showIcon->picture.Name(), "rarity|7");
    EXPECT_TRUE(unknown->rareObj->IsActive());
    EXPECT_FALSE(unknown->epicObj->IsActive());
    // The slots are empty at once, but the orb is looked for two frames later.
    basket.OnHide();
    EXPECT_EQ(lying(), "000");
    Frames(2);
    EXPECT_EQ(Orbs(), 1);

    Templates::AddText(R"(<node name="Plane" active="false"><FlyShow itemPos="A, B" flyTran="Picture" cloneItem="Item"/>
        <node name="A"/><node name="B"/><node name="Picture"/>
        <node name="Item"><UIShowItem showIcon="Icon"/><node name="Icon"><Sprite/></node></node></node>)",
                       "test");
    auto& plane = *Templates::Make("Plane", &panel->Object())->Get<FlyShow>();
    // Only Test_Seed was given a kind. Of the three names two arrive, one in each slot.
    plane.AddItemByRewardPanel(std::vector<std::string>{"Test_Seed", "Test_Unknown", "Test_Seed"});
    plane.OnShow();
    EXPECT_EQ(plane.itemPos[0]->Children().size(), 1u);
    EXPECT_EQ(plane.itemPos[1]->Children().size(), 1u);
}

// The island was saved before its scene ended.
TEST_F(GainTest, ObjectsStayOwedWhenTheSceneEnds) {
    Gain(Reward("Test_Seed", 2), panel->Object());
    // Tells the closing panel that the scene is ending. Objects put on the board now would miss
    // the save, so they must stay in the list of what is owed.
    Game::IsChangingScenes = true;
    UIUtil::SceneExitCleanup();
    EXPECT_EQ(Orbs(), 0);
    EXPECT_EQ(Owed("Level_Home"), 2u);
    // The flag is static and would carry over into later tests.
    Game::IsChangingScenes = false;
}

// Each once, whether it has a bar, a flight, or neither.
TEST_F(GainTest, EveryCurrencyIsCredited) {
    using enum CurrencyID;
    for (CurrencyID each : {Emblems, Stone, Premium, Winnower, Sun, Booster_Bomb, LotteryTick_Premium, LotteryTick_Coin,
                            LotteryTick_Limit, LotteryScore_Premium}) {
        int before = Currencies::GetCurrencyAmount(each);
        Gain({each, 3}, panel->Object());
        // Read right after the call with the panel still open: a currency doesn't wait for the
        // close as objects do.
        EXPECT_EQ(Currencies::GetCurrencyAmount(each), before + 3) << ToText(each);
    }
    Frames(10);
}
