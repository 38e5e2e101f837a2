// Who leads the enemies of an island: what it plans, what it keeps, and the last wave.
#include "features/creatures/EnemyDirector.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "tests/game/objects/IslandTest.h"

// Gives the current level a scenario and a target of 600 seconds, then takes the director through
// setup, a save and restore, and the last wave. The level data is reached through a static call
// and does not belong to the fixture, so the destructor empties both fields again.
class EnemyDirectorTest : public IslandTest {
protected:
    EnemyDirectorTest() {
        Here().EnemyScenarioID = "Outskirts_Calm";
        Here().TimeTarget_Good = 600;
    }
    ~EnemyDirectorTest() override {
        Here().EnemyScenarioID.clear();
        Here().TimeTarget_Good = 0;
    }
    static LevelData& Here() { return Game::CurrentLevel()->Data(); }
};

TEST_F(EnemyDirectorTest, PlansItsBatchesAndFindsThemAgain) {
    EnemyDirector& director = *EnemyDirector::Instance();
    EXPECT_FALSE(director.GetSaveDataObject());
    Frames(10);
    ASSERT_TRUE(director.SetupComplete());
    auto saved = director.GetSaveDataObject();
    // 600 seconds times 0.8 leaves 480, and 6 / 1.5 makes 4 batches, so one is due every 480 / 4 =
    // 120 seconds.
    ASSERT_TRUE(saved);
    // 6 enemies in batches of 1.5 within 0.8 of the time.
    EXPECT_FLOAT_EQ(saved->m_normalSpawnIntervalSeconds, 120);
    saved->m_totalSpawned_Normal = 4;
    director.InitFromSaveData(*saved);
    EXPECT_EQ(director.GetSaveDataObject()->m_totalSpawned_Normal, 4);
    EXPECT_NEAR(director.GetSaveDataObject()->m_spawnTimer->m_timeLeft, 120, 1);
}

TEST_F(EnemyDirectorTest, ALostIslandIsOverrun) {
    EnemyDirector::Instance();
    Frames(10);
    EnemyDirector::SummonLastWave();
    Frames(2);
    EXPECT_EQ(Count("Nexus_Grubbet1_Root") + Count("Nexus_Grubbet2_Root"), 12);
}
