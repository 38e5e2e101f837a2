// The energy of islands: it comes back with time, and whoever credits it to an island, the island has it.
#include "game/economy/Currencies.h"
#include "game/economy/EnergyManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "tests/game/core/GameTest.h"

// Moves the island's energy timer into the past or the future and checks how many points
// UpdateEnergy, RestoreEnergy and the credits make of it. A negative TimeStamp means that the next
// point is overdue by so many seconds. While the island is played, the level holds the energy;
// after SetLevel(nullptr), credits go to its save file.
class EnergyTest : public GameTest {
protected:
    // An island with room for 20 points, one each 100 seconds.
    EnergyTest() {
        EXPECT_TRUE(UntilInLevel());
        level = Game::CurrentLevel();
        level->Data().StartEnergy = 20;
        level->Data().EnergyRecoverTime = 100;
        level->curLevel = 1;
    }
    Level* level;
};

TEST_F(EnergyTest, ComesBackWhilePlaying) {
    level->m_CurLevelEnergy = 10;
    // The first point was due 250 seconds ago, the next two 150 and 50 ago: 10 + 3 = 13. The 50
    // seconds left over are not carried on; a full wait begins.
    level->m_EnergyTimeS = TimeStamp(-250);
    level->UpdateEnergy();
    EXPECT_EQ(level->m_CurLevelEnergy, 13);
    EXPECT_EQ(level->m_EnergyTimeS.SecondsLeft(), 100);

    Currencies::Credit(CurrencyID::Energy, 50);
    level->m_EnergyTimeS = TimeStamp(-250);
    level->UpdateEnergy();
    EXPECT_EQ(level->m_CurLevelEnergy, 63) << "what was won stays, but no more comes";

    // 63 - 43 = 20 is still full; the charge after it makes 19 and starts the wait anew.
    Currencies::Charge(CurrencyID::Energy, 43);
    Currencies::Charge(CurrencyID::Energy, 1);
    EXPECT_EQ(level->m_EnergyTimeS.SecondsLeft(), 100) << "the wait begins when the first point is missing";
    EXPECT_FALSE(Currencies::CanAfford(CurrencyID::Energy, 20));
    Currencies::Charge(CurrencyID::Energy, 30);
    EXPECT_EQ(level->m_CurLevelEnergy, 0);

    // No wait may be longer than the 100 seconds a point takes, so 7000 is cut to that.
    level->m_EnergyTimeS = TimeStamp(7000);
    level->UpdateEnergy();
    EXPECT_EQ(level->m_EnergyTimeS.SecondsLeft(), 100) << "the clock was set back";

    level->Data().EnergyRecoverTime = 0;
    level->m_EnergyTimeS = TimeStamp(-250);
    level->UpdateEnergy();
    EXPECT_EQ(level->m_CurLevelEnergy, 0) << "an island where it never comes back";
}

TEST_F(EnergyTest, ComesBackWhileThePlayerIsAway) {
    struct Case {
        int energy, left, away, then, next;
    };
    // Away for 260 seconds with 30 to go: one point after 30, two more in the 230 left, and 30
    // seconds towards the next, so 13 and 70. Unlike in UpdateEnergy, the rest counts here. At 20
    // or above nothing more comes.
    for (const Case& each : {Case{10, 30, 10, 10, 20}, Case{10, 30, 260, 13, 70}, Case{10, 30, 30, 11, 100},
                             Case{18, 30, 9999, 20, 555}, Case{25, 30, 9999, 25, 555}}) {
        // A mark that no sum below yields: finding 555 afterwards shows that the timer was not
        // touched.
        level->m_EnergyTimeS = TimeStamp(555);
        SaveData_Level saved;
        saved.m_LevelEnergy = each.energy;
        saved.m_LeftRecoverTime = each.left;
        saved.m_EnergyRecoverTimer = TimeStamp(-each.away).GetSaveDataObject();
        level->RestoreEnergy(saved);
        EXPECT_EQ(level->m_CurLevelEnergy, each.then) << each.away;
        EXPECT_EQ(level->m_EnergyTimeS.SecondsLeft(), each.next) << each.away;
    }
}

// It fills up while the machine sleeps; what is spent then and saved at once stays spent.
TEST_F(EnergyTest, ASaveRightAfterSpendingBringsNothingBack) {
    level->m_CurLevelEnergy = 10;
    level->m_EnergyTimeS = TimeStamp(-30000);
    level->UpdateEnergy();
    ASSERT_EQ(level->m_CurLevelEnergy, 20);
    Currencies::Charge(CurrencyID::Energy, 15);
    // The record must carry a fresh timer: with the old one, 30000 seconds behind, the island
    // would be full again at once.
    level->RestoreEnergy(*level->GetSaveDataObject());
    EXPECT_EQ(level->m_CurLevelEnergy, 5);
}

// The island being played saves what it has, over whatever its save got meanwhile.
TEST_F(EnergyTest, ReachesTheIslandItIsFor) {
    level->m_CurLevelEnergy = 5;
    EnergyManager::Instance()->ChangeEnergy("Level_Home", 7);
    EXPECT_EQ(level->m_CurLevelEnergy, 12);

    // What came back meanwhile comes first, up to 20 points.
    for (auto [energy, then] : {std::pair(30, 37), std::pair(5, 5 + 3 + 7), std::pair(18, 20 + 7)}) {
        SaveData_Level saved;
        saved.m_CurLevel = 1;
        saved.m_LevelEnergy = energy;
        // 250 seconds bring 3 points where there is room: 5 becomes 8, then 15. 18 stops at 20
        // before the 7 are added, and 30 just gets the 7.
        saved.m_EnergyRecoverTimer = TimeStamp(-250).GetSaveDataObject();
        TvSaveLoad::SaveLevelData(saved, "Level_Home");
        Game::Instance()->SetLevel(nullptr);
        Currencies::CreditEnergy("Level_Home", 7);
        EXPECT_EQ(Level::LoadSaveFileWithID("Level_Home")->m_LevelEnergy, then);
        Currencies::CreditEnergy("Level_Home", 7);  // that time has been counted
        EXPECT_EQ(Level::LoadSaveFileWithID("Level_Home")->m_LevelEnergy, then + 7);
    }
    EnergyManager::Instance()->ChangeEnergy("Level_Nowhere", 7);
}

TEST_F(EnergyTest, FloatingDropsAreCountedForADay) {
    EnergyManager& manager = *EnergyManager::Instance();
    manager.OnResetData();
    manager.AddMainRewardEnergyCount(199);
    EXPECT_TRUE(manager.IsCanAddMainRewardEnergy());
    manager.AddMainRewardEnergyCount(5);
    SaveData_PlayerData saved;
    manager.OnSave(saved);
    manager.OnLoad(saved);
    EXPECT_FALSE(manager.IsCanAddMainRewardEnergy());
    // The record now speaks of the day before, so its count of 204 no longer holds.
    --saved.m_MainRewardEnergyRefreshDay;
    manager.OnLoad(saved);
    EXPECT_TRUE(manager.IsCanAddMainRewardEnergy());
}
