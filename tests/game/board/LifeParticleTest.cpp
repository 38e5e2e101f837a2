// What heals land beyond its need flies on to other dead land.
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/BoardRecords.h"
#include "tests/game/core/GameTest.h"

class LifeParticleTest : public GameTest {
protected:
    static int Particles() {
        int count = 0;
        for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
            if (each->Definition->PrefabName.starts_with("Life_Particle")) ++count;
        return count;
    }
    // Adds up what all dead cells still need, so that life which landed anywhere shows as a fall
    // of the sum.
    static float HitPoints() {
        float all = 0;
        for (Cell* cell : Board::Instance()->DeadCells)
            all += float(cell->DeathComponent()->GetSaveDataObject().m_HP_Target);
        return all;
    }
};

TEST_F(LifeParticleTest, AllThatIsTooMuchForOnePlaceReachesOthers) {
    ASSERT_TRUE(UntilInLevel());
    // Those heal land of their own accord.
    for (DrawnObject* each : std::vector(DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Lantern_Flower"))))
        each->DestroyDrawnObject();
    // Turns build on each other: what one has healed is gone from the dead cells, so the next
    // begins with less land near the camera.
    for (int turn = 0; turn < 10; ++turn) {
        float before = HitPoints();
        Cell* cell = Board::Instance()->GetDeadCellsClosestTo(CameraManager::Instance()->Position2D(), 1)[0];
        cell->DeathComponent()->HitByLifeParticle(100, 5);
        int quiet = 0;
        // One empty frame proves little, as new particles may set off from where others landed.
        // The count starts over whenever one is seen and must pass 150 frames in a row.
        ASSERT_TRUE(Until([&] { return (quiet = Particles() ? 0 : quiet + 1) > 150; }, 3000)) << "some fly for ever";
        // The sum must fall by exactly 100: less would mean life was lost on the way, more that
        // some was counted twice.
        EXPECT_EQ(before - HitPoints(), 100);
    }
    EXPECT_EQ(Log::ErrorCount(), 0);
}
