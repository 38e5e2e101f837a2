// A cup on the green stands for passes and races: it is there once the home island is large enough, also on older
// homes, and guide 33 leads to it.
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/CategoryID.h"

static constexpr int fromLevel = 11;

static void BringCup(Level& level) {
    if (!level.IsHomeLevel() || level.curLevel < fromLevel || !DrawnObject::ObjectsOf(CategoryID::Cap).empty()) return;
    const Cell* green = Board::Instance()->GetCellWithBoard(18, 13);
    const Vec3 place = green ? green->Object().Position() : Vec3();
    // With a full board it waits for another time.
    DrawnObject::CreateInFreeCell("Race_Cup",
                                  {.allowLootOrb = false, .searchCenter = &place, .swType = SwoopType::Output});
}
static const bool joined[]{Moments::LevelEntered.Join("the cup", BringCup),
                           Moments::IslandRose.Join("the cup", [](Level& level) {
                               if (level.curLevel == fromLevel) BringCup(level);
                           })};
