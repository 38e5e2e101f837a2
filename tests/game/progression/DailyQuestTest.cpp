// The visitor's quest, as a save may hold one: chosen, shown, handed over and paid.
#include "features/tasks/DailyQuestManager.h"

#include "game/objects/loot/LootBundle.h"
#include "game/ui/dialogs/PopupManager.h"
#include "tests/game/objects/IslandTest.h"

// The quest lives in static state, so the constructor restores a fixed one for each test and the
// destructor restores an empty record, or the next test would start with this quest.
class DailyQuestTest : public IslandTest {
protected:
    using Quest = DailyQuestManager;

    // One of three Tree_2 is already collected, so two are missing, while three lie on the island:
    // one that is too many would show. With bonusChance at 100 the test can expect a fixed sum of
    // two rucksacks.
    DailyQuestTest() {
        Quest::Restore({.playerHasLookedAtQuest = true,
                        .hasActiveQuest = true,
                        .questId = "Acorns",
                        .questTextKey = "Daily_Quest_Giver_Intro_01",
                        .requestedItemId = "Tree_2",
                        .requestedItemCount = 3,
                        .collectedItemCount = 1,
                        .rewardedItemId = "Flower_3",
                        .rewardItemCount = 2,
                        .bonusChance = 100,
                        .bonusItemId = "Rock_3",
                        .bonusItemCount = 1});
        ship = Put("Miren_Ship", 3, 0);
        for (int x = 0; x < 3; ++x) Put("Tree_2", x, 2);
    }
    ~DailyQuestTest() override { Quest::Restore({}); }
    static void ClickIn(const std::string& path) { Scene::Find(path)->Get<Button>()->Click(); }
    Ref<DrawnObject> ship;
};

TEST_F(DailyQuestTest, ATradeTakesWhatIsNeededAndPaysOnce) {
    Tap(*ship);
    ASSERT_TRUE(Until([] { return PopupManager::ShownName() == "Modal_DailyQuest"; }));
    EXPECT_EQ(Scene::Find("Modal_DailyQuest/Progress/Text")->Get<Label>()->Text(), "1/3");
    ClickIn("Modal_DailyQuest/Buttons/Give");
    // The second call comes before a frame has passed. It must not take the third tree: 1 + 2 = 3
    // is all the quest asks for.
    Quest::CollectAvailableItemsFromCamp();
    Quest::CollectAvailableItemsFromCamp();
    Frames(120);
    EXPECT_EQ(Quest::quest.collectedItemCount, 3);
    EXPECT_EQ(Count("Tree_2"), 1) << "only two were needed";

    // Twice, like a double tap. A second payment would show in the number of rucksacks and in
    // numOfQuestsCompleted.
    Quest::CompleteQuest();
    Quest::CompleteQuest();
    EXPECT_TRUE(UntilRest());
    EXPECT_EQ(Count("QuestGiver_Rucksack") + Count("QuestGiver_Rucksack_Bonus"), 2);
    EXPECT_EQ(First("QuestGiver_Rucksack").CustomLootBundle().Count(), 2);
    EXPECT_FALSE(Quest::HasQuest());
    EXPECT_EQ(Quest::quest.numOfQuestsCompleted, 1);
}

TEST_F(DailyQuestTest, TheSameQuestDoesntComeTwiceInARow) {
    std::set<std::string> drawn;
    // The first round compares with Acorns from the constructor. Sixty rounds are enough for all
    // five quests to turn up, if the draw is fairly even.
    for (int i = 0; i < 60; ++i) {
        std::string before = Quest::quest.questId;
        Quest::ChooseNewQuest();
        EXPECT_NE(Quest::quest.questId, before);
        EXPECT_TRUE(MatchObjectDefinition::Find(Quest::quest.requestedItemId)) << Quest::quest.questId;
        EXPECT_TRUE(Quest::GetRewardItemDefinition()) << Quest::quest.questId;
        drawn.insert(Quest::quest.questId);
    }
    EXPECT_EQ(drawn, (std::set<std::string>{"Acorns", "Flowers", "Mushrooms", "Pebbles", "Shells"}))
        << "the others ask for levels that were won";
    EXPECT_FALSE(Quest::ShouldRefresh());
}

TEST_F(DailyQuestTest, OnlyOneShipStays) {
    // The newcomer has to go: the fixture's reference must still be valid after the count is back
    // to one.
    Put("Miren_Ship", -3, 0);
    Frames(5);
    EXPECT_EQ(Count("Miren_Ship"), 1);
    EXPECT_TRUE(ship);
}

TEST_F(DailyQuestTest, ItsRecordKeepsAQuestOnlyWhileThereIsOne) {
    SaveData_DailyQuest saved = Quest::quest;
    // Ten of the 19 fields are written only while hasActiveQuest is true. A new field changes one
    // or both numbers.
    EXPECT_EQ(SaveData_DailyQuest::fields.Export(saved).GetCount(), 19);
    saved.hasActiveQuest = false;
    EXPECT_EQ(SaveData_DailyQuest::fields.Export(saved).GetCount(), 9);
}
