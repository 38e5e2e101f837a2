// What a won level offers to take home.
#include "features/levels/BringHomeMenu.h"

#include "features/rewards/chests/VictoryChestManager.h"
#include "game/board/Level.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "tests/game/core/GameTest.h"

// Checks what is offered after a won level, and the chests that open with time, through
// BringHomeMenu, VictoryChestManager and the loot owed at home. Where a test changes a shared
// table it uses std::exchange to keep the old value, and writes that back at the end so that later
// tests see the game's own numbers.
class BringHomeTest : public GameTest {
protected:
    BringHomeTest() { EXPECT_TRUE(UntilInLevel()); }
    // The inventory is static and would carry its chests into the next test.
    ~BringHomeTest() override { VictoryChestManager::chestsInventory = {}; }
    // Gives zero also when no orb is owed at home.
    static size_t Owed(const char* kind) {
        const SaveData_BringHome* owed = LootOrbManager::GetLootorb(Globals::k_homeLevelID);
        return owed ? size_t(std::ranges::count(owed->m_DrawnObjectName, kind)) : 0;
    }
};

TEST_F(BringHomeTest, NothingIsFreeWhereTheLevelSaysSo) {
    LevelData& level = *LevelDataManager::LevelData["Level_Grasslands_5"];
    int most = std::exchange(level.MaxFreeLoot, 0);
    // Fifty rounds, since chance picks the offers. Even with a limit of zero, chests and kinds
    // that cost nothing may be free.
    for (int i = 0; i < 50; ++i)
        for (const BringHomeOffer& offer : BringHomeMenu::Offers(level, 3))
            EXPECT_TRUE(!offer.isFree || offer.kind->TakeHomeCost == 0 || offer.kind->PrefabName.starts_with("Chest_"))
                << offer.kind->PrefabName;
    level.MaxFreeLoot = most;
}

TEST_F(BringHomeTest, ChoosingPaysAndOwesAndCanBeTakenBack) {
    auto& kind = *MatchObjectDefinition::Find("Flower_3");
    int cost = std::exchange(kind.TakeHomeCost, 7);
    Currencies::SetCurrencyAmount(CurrencyID::Premium, 10, true);
    // The first offer is for two pieces and costs 7 in all, so 10 gems leave 3 and the second
    // offer fails.
    BringHomeOffer first{&kind, false, 2}, second{&kind};
    EXPECT_TRUE(first.Choose());
    EXPECT_FALSE(second.Choose()) << "3 gems are left";
    EXPECT_EQ(Owed("Flower_3"), 2u);
    first.Unchoose();
    // Taking back twice must refund only once: 10 gems, not 17.
    first.Unchoose();
    EXPECT_EQ(Owed("Flower_3"), 0u);
    EXPECT_EQ(Currencies::Premium(), 10);
    kind.TakeHomeCost = cost;
}

TEST_F(BringHomeTest, EachWinDrawsAnew) {
    Level& level = *Game::CurrentLevel();
    // Offers are kept together with their level's ID; the one planted here must go when that level
    // is won.
    BringHomeMenu::drawn = {level.ID, {{MatchObjectDefinition::Find("Flower_3")}}};
    Moments::LevelWon(level);
    EXPECT_TRUE(BringHomeMenu::drawn.offers.empty());
}

TEST_F(BringHomeTest, ChestsWaitInThreeSlots) {
    auto& kind = *MatchObjectDefinition::Find("Chest_2");
    // Two hours, to match the AddHours(-2) below. The old value kept in hours is in seconds.
    float hours = std::exchange(kind.TimedUnlockSeconds, 7200);
    for (int i = 0; i < VictoryChestManager::chestCount; ++i) {
        EXPECT_TRUE(VictoryChestManager::IsThereFreeSpace());
        VictoryChestManager::AddNewChestToInventory("Chest_2");
    }
    EXPECT_FALSE(VictoryChestManager::IsThereFreeSpace());
    auto& chest = VictoryChestManager::chestsInventory[1];
    EXPECT_EQ(chest.GetState(), VictoryChestState::Locked);
    VictoryChestManager::StartUnlocking(1);
    // One chest unlocks at a time, but one that is ready no longer holds up the next.
    EXPECT_FALSE(VictoryChestManager::CanStartUnlocking());
    EXPECT_EQ(chest.GetState(), VictoryChestState::Unlocking);
    // Moving the start back spares the wait; chest is a reference, so the inventory itself
    // changes.
    chest.m_timeUnlockStarted = chest.m_timeUnlockStarted.AddHours(-2);
    EXPECT_EQ(chest.GetState(), VictoryChestState::Ready);
    EXPECT_TRUE(VictoryChestManager::CanStartUnlocking());
    VictoryChestManager::CollectChest(1);
    EXPECT_TRUE(VictoryChestManager::IsThereFreeSpace());
    kind.TimedUnlockSeconds = hours;

    LevelData& home = *LevelDataManager::LevelData[Globals::k_homeLevelID];
    auto stats = std::exchange(home.HomeStats, std::make_shared<SaveData_HomeStats>());
    // The tiers begin at exactly 200 and 375.
    for (auto [healed, tier] : {std::pair(199, 0), {200, 1}, {374, 1}, {375, 2}}) {
        home.HomeStats->m_healedLand = healed;
        EXPECT_EQ(VictoryChestManager::GetCurrentTierIndex(), tier) << healed;
    }
    home.HomeStats = stats;
    LanguageManager::Initialize();
    // 90125 seconds: the hours run on past 24 instead of becoming days. Below a minute only the
    // seconds are shown.
    EXPECT_EQ(VictoryChestManager::FormatTimeSpanWithUnits(25 * 3600 + 125), "25h 2m 5s");
    EXPECT_EQ(VictoryChestManager::FormatTimeSpanWithUnits(59), "59s");
}
