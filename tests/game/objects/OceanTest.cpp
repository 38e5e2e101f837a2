// Who is hungry on the ocean island, what feeding brings, and who can be swapped.
#include "features/ocean/Component_FishFeedHint.h"
#include "features/ocean/FishIslandManager.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "tests/game/objects/IslandTest.h"

// Checks how kelp leaves, hungry fish and gifts hang together in the FishIslandManager. Hunger is
// read from the hint a fish carries: leaves in store let fish show it, and feeding takes the hint
// and a leaf away and adds to the count that earns gift boxes. Boxes and swapped fish are handed
// over as records in the LootOrbManager's static list. Tests that fill this list clear it at the
// end, or the next would find gifts it never earned.
class OceanTest : public IslandTest {
protected:
    FishIslandManager& ocean = *FishIslandManager::Instance();
    // Weak references: a fish that is destroyed turns to null here, which Hungry relies on to skip
    // it.
    std::vector<Ref<DrawnObject>> fish;
    std::vector<DrawnObject*> Hungry() const {
        std::vector<DrawnObject*> found;
        for (const Ref<DrawnObject>& each : fish)
            if (each && Component_FishFeedHint::Of(*each)) found.push_back(each);
        return found;
    }
};

TEST_F(OceanTest, AsManyFishAreHungryAsThereAreLeaves) {
    for (const char* kind : {"FishNormal_1_1", "FishNormal_2_1", "FishNormal_3_1", "FishRare_1_1"})
        fish.push_back(Put(std::string("Fish\\") + kind, int(fish.size()), 0));
    ocean.CheckFeedAllFish();
    EXPECT_EQ(Hungry().size(), 0u);
    // Four fish and three leaves: one fish must stay without a hint.
    for (int leaf = 0; leaf < 3; ++leaf) ocean.AddKelpCount();
    EXPECT_EQ(Hungry().size(), 3u);
    // Fed twice within two seconds: nobody takes their place meanwhile.
    ocean.FeedFish(*Hungry()[0]);
    // Hungry is asked anew, so this is the second fish, as the first has lost its hint. Of three
    // hints one is left at once, although the fourth fish could take a free place.
    ocean.FeedFish(*Hungry()[0]);
    EXPECT_EQ(Hungry().size(), 1u);
    EXPECT_EQ(ocean.m_KelpCount, 1);
    // One that merged or was sold leaves its leaf to another.
    Hungry()[0]->DestroyDrawnObject();
    // Two leaves are eaten and one remains. The fish that held it is gone, so the hint passes to
    // the fourth fish, which takes a while.
    EXPECT_TRUE(Until([&] { return Hungry().size() == 1; }));
    EXPECT_EQ(ocean.m_FeedCount, 2);
}

TEST_F(OceanTest, EachFifteenFedFishSendABox) {
    struct Case {
        int fed, boxes, left;
    };
    for (const Case& each : {Case{14, 0, 14}, Case{15, 1, 0}, Case{44, 2, 14}}) {
        SCOPED_TRACE(each.fed);
        ocean.m_FeedCount = each.fed;
        // The list is static and would carry boxes from one case into the next.
        LootOrbManager::lootorbList.clear();
        ocean.ExchangeFeedGiftBox(Board::Instance()->Object());
        const SaveData_BringHome* owed = LootOrbManager::GetLootorb(ConstUtils::Level_Ocean);
        // Without a box there may be no record at all, which counts as zero. 44 fed fish give two
        // boxes for 30 of them and keep 14 towards the third.
        EXPECT_EQ(owed ? int(owed->m_DrawnObjectName.size()) : 0, each.boxes);
        EXPECT_EQ(ocean.m_FeedCount, each.left);
    }
    LootOrbManager::lootorbList.clear();
}

TEST_F(OceanTest, GrownFishAreSwappedWhereverTheyLive) {
    const std::string grown = "Fish\\FishNormal_1_5";
    fish = {Put(grown, 0, 0), Put("Fish\\FishNormal_1_4", 1, 0), Put("Fish\\FishRare_1_5", 2, 0)};
    // These two go to the pool and not onto the board. With the one that was put there the count
    // is three, while the fish at step 4 isn't counted.
    ocean.CreatSingleFish(grown, {}, true);
    ocean.CreatSingleFish(grown, {}, true);
    auto count = [&] { return ocean.GetExchangeFishDic()[RarityID::Uncommon]; };
    EXPECT_EQ(count(), (std::map<std::string, int>{{grown, 3}}));
    EXPECT_TRUE(ocean.GetExchangeFishDic()[RarityID::Rare].empty()) << "it has a step to go";
    auto swap = [&] {
        ocean.CreatFishExchangeGift(*MatchObjectDefinition::Find(grown),
                                    *MatchObjectDefinition::Find("Fish\\FishRare_2_6"), Board::Instance()->Object());
    };
    // Those of the lagoon go first.
    swap();
    swap();
    EXPECT_EQ(ocean.FishCountInPool(), 0);
    EXPECT_TRUE(fish[0]);
    // The pool is empty now, so the third swap takes the fish from the board. The fourth finds
    // none and must give nothing, hence three gifts for four swaps.
    swap();
    swap();
    Frames(2);
    EXPECT_FALSE(fish[0]);
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(ConstUtils::Level_Ocean);
    ASSERT_TRUE(owed);
    EXPECT_EQ(owed->m_DrawnObjectName, std::vector<std::string>(3, "Fish\\FishExchangeGift_Single_Rare_2"));
    LootOrbManager::lootorbList.clear();
}

TEST_F(OceanTest, ATapOnTheBubbleFeedsTheFishBelowIt) {
    fish = {Put("Fish\\FishNormal_1_5", 0, 0), Put("Fish\\FishNormal_1_5", 0, 1)};
    Component_FishFeedHint::Show(*fish[0]);
    Component_FishFeedHint::Show(*fish[1]);
    Frames(2);
    ocean.m_KelpCount = 2;
    // The tap goes to the hint's own place on the screen, not to the fish. The second fish stands
    // next to the first, so feeding the wrong one would show.
    Vec2 bubble = OnScreen(Component_FishFeedHint::Of(*fish[0])->Object().Position().Flat());
    Press(bubble);
    Lift(bubble);
    Frames(2);
    EXPECT_EQ(Hungry(), std::vector<DrawnObject*>{fish[1]});
    EXPECT_EQ(ocean.m_KelpCount, 1);
}

TEST_F(OceanTest, AChestThatOpensLeavesTheLandAsItWas) {
    Cell& beside = *Board::Instance()->GetCellWithBoard(center->m_xIndex + 1, center->m_yIndex);
    // The cell is dead before the box is put beside it, so it shows whether the opening heals
    // land.
    beside.MakeDead(1);
    Put("Fish\\FishNormal_1_SouvenirBox", 0, 0).DestroyDrawnObject();
    Frames(10);
    EXPECT_TRUE(beside.Dead());
}

TEST_F(OceanTest, ABedOfKelpGivesAllItsLeavesBeforeItTellsTheTime) {
    DrawnObject& bed = Put("Fish\\Factory_Kelp_5", 0, 0);
    for (int tap = 1; tap <= 3; ++tap) {
        Tap(bed);
        EXPECT_TRUE(UntilRest());
        // Each tap gives two leaves, so three taps give six.
        EXPECT_EQ(Count("Fish\\Ingredient_Kelp"), 2 * tap);
    }
    EXPECT_FALSE(DrawnObjectManager::Instance()->IsAnyPopOpen());
    // The bed is empty after three taps, and the fourth opens a window instead of giving more.
    Tap(bed);
    EXPECT_TRUE(Until([] { return DrawnObjectManager::Instance()->IsAnyPopOpen(); }));
}
