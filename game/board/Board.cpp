// Grid and world: where a cell stands, which one lies under a point, and what the board's edges and walls are.
#include "game/board/Board.h"

#include "engine/ui/UIPanel.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"

DESCRIBE(Board)

using Layer = Enums::BoardPointType;

Board::Board() = default;
Board::~Board() = default;

static bool IsWall(Layer layer) { return layer == Layer::LeftWall || layer == Layer::RightWall; }

std::string Structs::WallBound::ToString() const {
    return fmt::format(
        "firstCellIndex:({0}, {1}) | endPaperCellIndex: ({2}, {3}) | minCellXPos:{4} | minCellYPos:{5} | "
        "maxCellXPos:{6} | "
        "maxCellYPos:{7}",
        firstCellIndex.x, firstCellIndex.y, endPaperCellIndex.x, endPaperCellIndex.y, minCellXPos, minCellYPos,
        maxCellXPos, maxCellYPos);
}

// ---- the grid ----

void Board::ChooseGrid() {
    wallsStand = m_ownerLevel && m_ownerLevel->Data().m_SubislandType == SubislandType::SmallTown;
    // C is half of A here, and the wall formulas rest on that: they go by C for half a cell and by
    // A for a whole one.
    if (wallsStand) grid = {0.625f, -0.625f, 0.3125f, 0.3125f};
}

// Layers and marks must have the same size, because InBoundsByIndex asks the marks while
// GetCellWithBoard asks the layers.
void Board::InitCell(int widthCells, int heightCells) {
    m_widthInCells = widthCells;
    m_heightInCells = heightCells;
    for (auto& layer : layers) layer = {widthCells, heightCells};
    for (auto& layer : marks) layer = {widthCells, heightCells};
}

Vec2 Board::CenterOf(int x, int y, Layer layer, int width, int height) const {
    if (IsWall(layer) && wallsStand) return OnWall(x, y, layer == Layer::LeftWall, width, height);
    if (IsWall(layer)) return MapGridToWorld(float(x) + 0.5f, float(y) + 0.5f);
    // The size is in cells and the result is the middle of the whole: something 2 by 1 at (3, 4)
    // has its middle at (4, 4.5) on the grid.
    return MapGridToWorld(float(x) + float(width) / 2, float(y) + float(height) / 2);
}

// Columns of cells stand upright, each on the lowest of its unbroken stack; the drawn size moves the middle along.
Vec2 Board::OnWall(int x, int y, bool isLeft, int width, int height) const {
    float C = grid.C, w = float(width), h = float(height);
    Vec2 ground = MapGridToWorld(float(x) + 0.5f, float(y) + 0.5f);
    if (isLeft) {
        // Counts half cells from the foot of the stack to the middle of this cell: 1 for the
        // lowest, and 2 * (4 - 2) + 1 = 5 for y = 4 on a stack that begins at 2.
        float k = float(2 * (y - GetFirstWallIndex(y, x, true)) + 1);
        return {ground.x + C * k + C * (w - 1), ground.y + C * k / 2 + C * (w / 2 + h - 1.5f)};
    }
    // The mirror of the left wall: here x climbs the stack, so width and height change places. For
    // one cell the last terms are zero, as 1 - 1 and 0.5 + 1 - 1.5, and only a larger size shifts
    // the middle.
    float k = float(2 * (x - GetFirstWallIndex(x, y, false)) + 1);
    return {ground.x - C * k - C * (h - 1), ground.y + C * k / 2 + C * (h / 2 + w - 1.5f)};
}

// Walks down from the given index to the first gap and answers the index above it: with 2, 3 and 4
// filled and 1 empty, 4 gives 2. The index runs along y on the left wall and along x on the right.
// Without a gap or a map it is 0.
int Board::GetFirstWallIndex(int otherIndex, int otherXIndex, bool isLeft) const {
    if (!m_mapData) return 0;
    for (int i = otherIndex; i >= 0; --i)
        if (!(isLeft ? m_mapData->LeftWall().Get(otherXIndex, i) : m_mapData->RightWall().Get(i, otherXIndex)))
            return i + 1;
    return 0;
}

Structs::BoardOutPosStc Board::MapWorldToGrid(Vec2 world, bool isCarpet, bool isWallDrawn) const {
    if (!isWallDrawn) return {grid.GridPointAt(world), isCarpet ? Layer::Carpet : Layer::Ground};
    WallHit hit = CheckWallType(world);
    if (!hit.wallBound) return {};
    TvIndex first = hit.wallBound->firstCellIndex;
    // On the left wall the column is counted from the left edge and the row from the sloping foot.
    // With A = 0.625, first cell (0, 2) and minCellXPos 0, the point (1.5, 3) gives 2.4 and 1.6
    // steps, so cell (2, 3). CheckWallType has seen to it that neither count is negative.
    float A = grid.A;
    if (hit.boardPointType == Layer::LeftWall)
        return {{float(first.x) + std::trunc((world.x - hit.wallBound->minCellXPos) / A),
                 float(first.y) + std::trunc((world.y - world.x / 2 - A * float(first.y)) / A)},
                Layer::LeftWall};
    // Mirrored: the foot falls towards the right, so half of x is added, and y is counted from the
    // right edge to the left.
    return {{float(first.x) + std::trunc((world.y + world.x / 2 - A * float(first.x)) / A),
             float(first.y) + std::trunc((hit.wallBound->maxCellXPos - world.x) / A)},
            Layer::RightWall};
}

Vec3 Board::CentralParticleLocator() {
    const Board& board = *Instance();
    return {board.CenterX(), board.CenterY(), -5};
}

Vec2 Board::GetRandomPointOnOpenLand() const {
    return AllCells.empty() ? Vec2{CenterX(), CenterY()} : Globals::RandomElement(AllCells)->Center();
}

// ---- the edges ----

Box Board::BoundsOf(const TvIndex (&corners)[4], int margin) const {
    // The margin pushes each corner outwards by whole cells: with 3, the first corner goes from
    // (0, 0) to (-3, -3).
    auto world = [&](int corner, int x, int y) {
        return MapGridToWorld(float(corners[corner].x + x * margin), float(corners[corner].y + y * margin));
    };
    // The corners must come in this order, since each gives just one edge: bottom, left, right,
    // top. LockInBounds keeps to it.
    float bottom = world(0, -1, -1).y, left = world(1, -1, 1).x, right = world(2, 1, -1).x, top = world(3, 1, 1).y;
    return Box::Around({left + (right - left) / 2, bottom + (top - bottom) / 2}, {right - left, top - bottom, 999999});
}

void Board::LockInBounds() {
    // Without corners from the level the whole grid counts, so InitCell must have set the size
    // before.
    TvIndex corners[4] = {{0, 0}, {0, m_heightInCells}, {m_widthInCells, 0}, {m_widthInCells, m_heightInCells}};
    if (m_ownerLevel) {
        const auto& given = m_ownerLevel->Data().BoardPoint;
        if (given.size() >= 4)
            std::copy_n(given.begin(), 4, corners);
        else if (!given.empty())
            Log::Error("The level {} gives its board fewer than four corners.", m_ownerLevel->ID);
    }
    m_bounds = BoundsOf(corners, 0);
    m_boundsWideForOffGridObjects = BoundsOf(corners, 3);
    // Cleared before the level is looked at, so no walls of an earlier one stay behind. A list
    // that remains unset means that the level has no wall on that side.
    m_LeftWallBoundList.reset();
    m_RightWallBoundList.reset();
    if (!m_ownerLevel) return;
    AddWallBounds(true);
    AddWallBounds(false);
}

void Board::AddWallBounds(bool isLeft) {
    const LevelData& row = m_ownerLevel->Data();
    const auto& segments = isLeft ? row.m_LeftWallPointList : row.m_RightWallPointList;
    const auto& papers = isLeft ? row.m_LeftWallPaperID : row.m_RightWallPaperID;
    const auto& extends = isLeft ? row.m_LeftWallPaperExtendCount : row.m_RightWallPaperExtendCount;
    if (segments.empty()) return;
    auto& bounds = (isLeft ? m_LeftWallBoundList : m_RightWallBoundList).emplace();
    Layer layer = isLeft ? Layer::LeftWall : Layer::RightWall;
    for (size_t i = 0; i < segments.size(); ++i) {
        const auto& segment = segments[i];
        if (segment.size() < 2) {
            Log::Error("The level {} has a wall without two cells.", m_ownerLevel->ID);
            // The index still moves on, so the following segments keep their own papers and
            // extensions.
            continue;
        }
        TvIndex first = segment[0], end = segment[1];
        // These are middles of cells on the wall, so the grid must have been chosen and the map be
        // there before.
        Vec2 start = CenterOf(first.x, first.y, layer), stop = CenterOf(end.x, end.y, layer);
        Structs::WallBound bound;
        bound.firstCellIndex = first;
        // A left wall starts at its left end, a right wall at its right end. Half a cell on each
        // side turns the middles into outer edges.
        bound.minCellXPos = (isLeft ? start.x : stop.x) - grid.C;
        bound.maxCellXPos = (isLeft ? stop.x : start.x) + grid.C;
        bound.minCellYPos = start.y - grid.C;
        bound.maxCellYPos = stop.y + grid.C;
        int extend = i < extends.size() ? extends[i] : 0;
        // The paper may reach past the last cell: along x on the left wall, along y on the right.
        // A missing entry counts as 0.
        bound.endPaperCellIndex = end + (isLeft ? TvIndex{extend, 0} : TvIndex{0, extend});
        bound.wallPaperID = i < papers.size() ? papers[i] : 0;
        DebugTool::Log("添加边界值 {}", bound.ToString());
        bounds.push_back(bound);
    }
}

// ---- walls ----

Board::WallHit Board::CheckWallType(Vec2 world) const {
    // Each is a band four cells high over a line that rises to the middle of the house.
    auto within = [&](const Structs::WallBound& bound, float foot) {
        // The right edge is left out, so where two bounds meet, a point on the border belongs to
        // just one of them.
        return bound.minCellXPos <= world.x && world.x < bound.maxCellXPos && foot <= world.y &&
               world.y <= foot + 4 * grid.A;
    };
    // The left walls are asked first and win where both would match. The bound in the answer leads
    // into the list, so it holds until LockInBounds builds that anew.
    if (m_LeftWallBoundList)
        for (const auto& bound : *m_LeftWallBoundList)
            if (within(bound, world.x / 2 + grid.A * float(bound.firstCellIndex.y))) return {&bound, Layer::LeftWall};
    if (m_RightWallBoundList)
        for (const auto& bound : *m_RightWallBoundList)
            if (within(bound, grid.A * float(bound.firstCellIndex.x) - world.x / 2)) return {&bound, Layer::RightWall};
    return {};
}

// Where there is no cell, the wall goes on from its start.
Vec3 Board::GetWallPaperPos(int x, int y, int startIndex, Layer layer) const {
    if (GetCellWithBoard(x, y, layer)) return GetCellPostion(x, y, layer);
    if (layer == Layer::LeftWall) {
        // A step along the wall is A aside and half of that up: with A = 0.625, three cells from
        // the start are 1.875 and 0.9375. The start must have a cell, as its position is read.
        float way = grid.A * float(x - startIndex);
        return GetCellPostion(startIndex, y, layer) + Vec3(way, way / 2);
    }
    float way = grid.A * float(y - startIndex);
    return GetCellPostion(x, startIndex, layer) + Vec3(-way, way / 2);
}

// ---- cells by place ----

Cell* Board::GetCellWithBoard(int x, int y, bool errorOnOutofBounds, bool errorOnInternalNull, Layer layer) const {
    // Out of bounds is an ordinary answer unless the caller asks for an error, so points from
    // anywhere may be tried.
    if (!GetBoardCells(layer).InBounds({x, y})) {
        if (errorOnOutofBounds) DebugTool::LogError("Trying to access Board Cell out of bounds: [{0}, {1}]", x, y);
        return nullptr;
    }
    Cell* cell = GetCellWithBoard(x, y, layer);
    // A place without carpet is normal and gives no error even when errors are wanted.
    if (!cell && errorOnInternalNull && layer != Layer::Carpet) {
        // Picked by the layer's number, so the order must follow BoardPointType; the empty name
        // stands where carpet would be.
        const char* names[] = {"GroundCell", "", "LeftCell", "RightCell"};
        DebugTool::LogError("Trying to access internal null Board {} at: [{}, {}]", names[int(layer)], x, y);
    }
    return cell;
}

Cell* Board::GetCell(float worldX, float worldY, bool isCarpet, bool isWallDrawn) const {
    return GetCellWithWord(worldX, worldY, false, false, isCarpet, isWallDrawn);
}
Cell* Board::GetCellWithWord(float worldX, float worldY, bool errorOnOutofBounds, bool errorOnInternalNull,
                             bool isCarpet, bool isWallDrawn) const {
    auto [point, layer] = MapWorldToGrid({worldX, worldY}, isCarpet, isWallDrawn);
    // Rounded down, not towards zero: -0.3 must become -1 and fall outside, not land in cell 0.
    return GetCellWithBoard(int(std::floor(point.x)), int(std::floor(point.y)), errorOnOutofBounds, errorOnInternalNull,
                            layer);
}

Vec3 Board::GetCellPostion(int x, int y, Layer layer) const {
    // Goes straight to the cell's object, so a cell must be there; GetWallPaperPos asks for it
    // first.
    return GetBoardCells(layer).Get(x, y)->Object().Position();
}

bool Board::InBoundsByIndex(int x, int y, bool alsoCheckForNullInternalCells, Layer layer) const {
    if (!marks[int(layer)].InBounds({x, y})) return false;
    // Both marks are looked at together: a cell that exists but lies in fog has both and fails,
    // just as one that doesn't exist.
    return !alsoCheckForNullInternalCells || (marks[int(layer)].At(x, y) & (Exists | Fog)) == Exists;
}
bool Board::InBoundsByCellSpace(Vec2 cellSpace, bool alsoCheckForNullInternalCells, Layer layer) const {
    // Asked before the conversion below, which would turn -0.4 into 0 and let it pass.
    if (cellSpace.x < 0 || cellSpace.y < 0) return false;
    return InBoundsByIndex(int(cellSpace.x), int(cellSpace.y), alsoCheckForNullInternalCells, layer);
}
bool Board::InBounds_WorldSpaceByPos(Vec2 world, bool alsoCheckForNullInternalCells, bool isWallDrawn) const {
    auto [point, layer] = MapWorldToGrid(world, false, isWallDrawn);
    // When a wall was asked for, the ground layer means that none was hit.
    if (isWallDrawn && layer == Layer::Ground) return false;
    return InBoundsByCellSpace(point, alsoCheckForNullInternalCells, layer);
}

// ---- looks ----

void Board::ChangeCellSort(int x, int y, bool isChangeOcc, bool isChangeCell) {
    if (Cell* cell = GetCellWithBoard(x, y)) cell->ChangeSort(isChangeOcc, isChangeCell);
}
void Board::ResetCellSort(int x, int y, bool isChangeOcc, bool isChangeCell) {
    if (Cell* cell = GetCellWithBoard(x, y)) cell->ResetSort(isChangeOcc, isChangeCell);
}
void Board::SetShowCellSprite(bool isShow) {
    for (Cell* cell : LivingCells) cell->ShowGroundPicture(isShow);
}

void Board::TryAddLevelDyingVFX() {
    // Made once and kept, however often this is called while few cells live.
    if (!dyingEffect && int(LivingCells.size()) <= k_tilesLeftAtWhichToAddLevelDyingVFX)
        dyingEffect = Globals::CreateFromPrefabAt("ParticleRoot_LevelIsDying", CentralParticleLocator());
}
void Board::TryRemoveLevelDyingVFX() {
    // Uses the same limit as above, so the effect begins at that number of cells and ends with one
    // more. Clearing the pointer lets it begin again later.
    if (!dyingEffect || int(LivingCells.size()) <= k_tilesLeftAtWhichToAddLevelDyingVFX) return;
    dyingEffect->Destroy();
    dyingEffect = nullptr;
}

SceneObject* Board::InWorldUIRoot() {
    // Kept between calls and looked for only while it is empty. Without a panel the answer is null
    // and the next call looks again.
    static Ref<SceneObject> root;
    if (!root) {
        if (UIPanel* panel = Instance()->Object().GetInChildren<UIPanel>())
            root = panel->Object();
        else
            DebugTool::LogError(
                "Could not find a game object on the Board instance that has a UI Panel for drawing in-world UI.");
    }
    return root;
}

void Board::ResetLevelData() {
    if (Level* level = Game::CurrentLevel()) level->SetState(Enums::LevelStateID::Resetting);
}
