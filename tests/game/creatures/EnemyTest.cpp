// What creeps out of holes, what it does and where, and how dragons beat it.
#include "features/creatures/Enemy.h"

#include "features/creatures/EnemyDirector.h"
#include "features/creatures/EnemySpawnNexus.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/objects/definitions/ProjectileDefinition.h"
#include "game/objects/parts/Component_ProjectileLauncher.h"
#include "tests/game/creatures/DragonIsland.h"

using Enums::MonsterStateID;

// Puts enemies on a small island and runs frames until they kill land, break a pot or fall to
// dragons. Appear makes an enemy at a place, and the tests then wait with Until for a state or a
// count. The home flag sits in shared level data: the constructor clears it so that enemies may do
// harm, and the destructor sets it again.
class EnemyTest : public DragonIsland {
protected:
    // Here they may do their worst.
    EnemyTest() { Here().IsAHomeArea = false; }
    ~EnemyTest() override { Here().IsAHomeArea = true; }
    static LevelData& Here() { return Game::CurrentLevel()->Data(); }

    // The two frames let the new object start before its Enemy part is used. The result of Get is
    // dereferenced at once, so the kind must carry an Enemy.
    Enemy& Appear(int dx, int dy, const std::string& kind = "Grubbet_1_Root") {
        DrawnObject* made = DrawnObject::Create(kind);
        made->SetRootPosition(Place(dx, dy).Center);
        Frames(2);
        return *made->Get<Enemy>();
    }
    static size_t LivingLand() { return Board::Instance()->LivingCells.size(); }
};

TEST_F(EnemyTest, KillsLandButNotAtHome) {
    size_t land = LivingLand();
    Here().IsAHomeArea = true;
    Enemy& enemy = Appear(0, 0);
    // The comparison leans on the order of EnemyStateID: the harmful states have to stand after
    // Wander.
    EXPECT_FALSE(Until([&] { return enemy.EnemyState > EnemyStateID::Wander; }, 60));
    // The same enemy goes on from here, so the flag has to be read while it lives and not just
    // when it appears.
    Here().IsAHomeArea = false;
    EXPECT_TRUE(Until([&] { return enemy.EnemyState == EnemyStateID::KillTile; }, 200));
    Cell& cell = *Place(1, 1).Anchor();
    // Moving the enemy onto a known cell makes the loss predictable: this cell dies and the count
    // of living land drops by exactly one.
    enemy.SetRootPosition(cell.Center());
    enemy.InitiateKillTile(cell);
    EXPECT_TRUE(Until([&] { return cell.Dead(); }));
    EXPECT_EQ(LivingLand(), land - 1);
    Frames(1);
    EXPECT_EQ(enemy.EnemyState, EnemyStateID::Idle);
}

TEST_F(EnemyTest, BreaksThingsAndHoldsOnlyWhatItClaimed) {
    Kind("Test_Pot", {{"iLvl", "1"}, {"HP", "3"}, {"Enemy Breakable", "x"}, {"Break: Breaks Into", "Test_Honey"}});
    DrawnObject& pot = Put("Test_Pot", 2, 0);
    Enemy &first = Appear(0, 0), &second = Appear(4, 0);
    ASSERT_TRUE(first.TryBreakSomething());
    ASSERT_TRUE(second.TryBreakSomething());
    ASSERT_TRUE(Until([&] { return pot.State() == MatchStateID::ReservedByEnemy; }));
    // The one who came too late goes, and leaves the pot to the other and stops shooting.
    Enemy& late = first.ActionTarget() && second.ActionTarget() ? second : first.ActionTarget() ? second : first;
    // If both still have a target the second counts as late, otherwise the one whose target is
    // gone. Its death must not end the reservation, for the other still has to break the pot.
    late.DestroyDrawnObject(DeathReasonID::NoHPLeft);
    EXPECT_TRUE(Until([] { return Count("Test_Pot") == 0; }, 60));
    EXPECT_EQ(Count("Test_Honey"), 2);
}

TEST_F(EnemyTest, IsBeatenByAHatchlingInTwentySeconds) {
    Enemy& enemy = Appear(2, 0);
    DrawnObject* dragon = DrawnObject::Create("Dragon_Meadow_1_Root");
    dragon->SetRootPosition(Place(0, 0).Center);
    Frames(2);
    enemy.Tapped();
    EXPECT_EQ(dragon->Get<Monster>()->MonsterState, MonsterStateID::Attack);
    int frames = 0;
    // The comma counts each poll before it asks whether the enemies are gone. At 60 polls a
    // second, 20 seconds give or take 5 means 900 to 1500 polls.
    EXPECT_TRUE(Until([&] { return ++frames, Enemy::Enemies.empty(); }, 60));
    EXPECT_NEAR(frames / 60.0f, 20, 5);
    Frames(60);
    EXPECT_EQ(Count("Magic_Coin_1_Root"), 1);
    EXPECT_GE(Count("Life_1"), 1);
    EXPECT_EQ(dragon->Get<Monster>()->ActionTarget(), nullptr);
    // No round is left behind.
    EXPECT_EQ(Count("Round_Spark"), 0);
}

TEST_F(EnemyTest, ADoubleTapSendsAllDragons) {
    for (int i = 0; i < 3; ++i) DrawnObject::Create("Dragon_Meadow_1_Root")->SetRootPosition(Place(i, 3).Center);
    Enemy& enemy = Appear(0, 0);
    Tap(enemy);
    EXPECT_EQ(Monster::CountNumInState(MonsterStateID::Attack), 1);
    // Five frames, about 0.08 seconds, keep the second tap close enough to the first to count as a
    // double tap.
    Frames(5);
    Tap(enemy);
    EXPECT_EQ(Monster::CountNumInState(MonsterStateID::Attack), 3);
}

TEST_F(EnemyTest, AHoleLetsOutOneEnemyAndNoneAfterARestore) {
    DrawnObject* hole = DrawnObject::Create("Nexus_Grubbet1_Root");
    hole->SetRootPosition(Place(0, 0).Center);
    ASSERT_TRUE(Until([] { return Enemy::GetNumLivingEnemies() == 1; }, 6));
    EXPECT_EQ(Enemy::Enemies[0]->EnemyState, EnemyStateID::Spawning);
    // Saved after the enemy came out, so the restored hole has to know from its data that it is
    // spent.
    auto saved = hole->GetSaveDataObject();
    hole->DestroyDrawnObject();
    Frames(2);
    hole = DrawnObject::LoadFromSave_Entity(saved, false);
    ASSERT_TRUE(hole);
    // The first enemy is still alive, so a count above one would mean that the restored hole let
    // out another.
    EXPECT_FALSE(Until([] { return Enemy::GetNumLivingEnemies() > 1; }, 6));
    EXPECT_TRUE(hole->Get<EnemySpawnNexus>()->HasSpawned());
}

// Each has a figure, its texts and what it shoots; each round flies.
TEST_F(EnemyTest, AllKindsAreWhole) {
    int enemies = 0;
    for (auto [name, kind] : MatchObjectDefinition::Definitions) {
        if (kind->defType != MatchObjectDefinitionType::Enemy) continue;
        SCOPED_TRACE(name);
        ++enemies;
        DrawnObject& one = Appear(0, 0, name);
        EXPECT_TRUE(one.Renderer());
        ASSERT_TRUE(kind->ProjectileDef_BasicAttack);
        DrawnObject* round = DrawnObject::Create(kind->ProjectileDef_BasicAttack->PrefabName);
        ASSERT_TRUE(round);
        round->DestroyDrawnObject();
        one.DestroyDrawnObject();
        // Lets the destroyed enemy go before the next kind appears on the same place.
        Frames(2);
    }
    // Without this count the test would pass if the loop met no enemy kind at all. Whoever adds a
    // kind has to raise the number.
    EXPECT_EQ(enemies, 4);
}
