/*
 * Answers questions about a rectangle of board cells and passes changes of occupancy on to them,
 * fetching each cell from the board by its index whenever it is needed. The rectangle holds only
 * indices, size, layer and centre, so the answers follow the present state of the cells. Yes-or-no
 * questions mostly run through EachCell, which stops at the first cell that fails; "is there one"
 * is asked as the denial of "none is". An empty rectangle has a size of -1, so its walks visit
 * nothing and EachCell answers true: test HasCell() first where that matters.
 */
#include "game/board/MetaCell.h"

#include "game/board/Board.h"
#include "game/core/DebugTool.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

using Layer = Enums::BoardPointType;

// When either test fails, the members keep their defaults of -1 and HasCell() is false. Only a
// size below 1 is logged; a place the board refuses is passed over quietly.
MetaCell::MetaCell(int boardX, int boardY, int width, int height, Layer layer) {
    if (width < 1 || height < 1) {
        DebugTool::LogError("Trying to make MetaCell with less than a dimension of 1! Size requested: ({0}, {1})",
                            width, height);
        return;
    }
    if (!Board::Instance()->WouldMetaCellBeOverNullCell(boardX, boardY, width, height, layer))
        ResetCell(boardX, boardY, width, height, layer);
}
MetaCell::MetaCell(const Cell& cell) : MetaCell(cell.m_xIndex, cell.m_yIndex, 1, 1) {}

void MetaCell::ResetCell(int boardX, int boardY, int width, int height, Layer layer) {
    m_xCellIndexLowerLeft = boardX;
    m_yCellIndexLowerLeft = boardY;
    ResetCellBound(width, height);
    boardPointType = layer;
    Center = Board::Instance()->CenterOf(boardX, boardY, layer, width, height);
}
// Center isn't touched and still belongs to the former size; ResetCell renews both.
void MetaCell::ResetCellBound(int width, int height) {
    m_widthInCells = width;
    m_heightInCells = height;
}

// The offsets aren't held against the size: CellAt(m_widthInCells, 0) asks the board for the place
// just right of the rectangle.
Cell* MetaCell::CellAt(int x, int y) const {
    return Board::Instance()->GetCellWithBoard(m_xCellIndexLowerLeft + x, m_yCellIndexLowerLeft + y, boardPointType);
}

// The test is handed null where the board has no cell, so each caller decides what a gap means. A
// test that is there for its side effects must return true, or the walk ends early.
template <class Test>
bool MetaCell::EachCell(Test&& test) const {
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y)
            if (!test(CellAt(x, y))) return false;
    return true;
}

// ---- occupancy ----

bool MetaCell::Occupied() const {
    // One occupied cell is enough: in a 2x1 rectangle with only the right cell taken, the test
    // fails there, EachCell gives false and the answer is true. Gaps count as free.
    return !EachCell([](Cell* cell) { return !cell || !cell->Occupied(); });
}

// The sides aren't interchangeable: an object of 2x1 doesn't match a rectangle of 1x2.
bool MetaCell::VerifySizesMatch(const DrawnObject& object, bool showErrorOnMismatch) const {
    int width = object.WidthInTiles(), height = object.HeightInTiles();
    if (width == m_widthInCells && height == m_heightInCells) return true;
    if (showErrorOnMismatch)
        DebugTool::LogError("{0} Size mismatch in MetaCell. Object size: [{1}, {2}] and MetaCell Size: [{3}, {4}]",
                            object.Definition->PrefabName, width, height, m_widthInCells, m_heightInCells);
    return false;
}

// A gap doesn't stand in the way here, while the overlap and push tests below refuse it and
// SetOccupant reports it as a failure.
bool MetaCell::CanBeOccupiedBy(const DrawnObject& object) const {
    return VerifySizesMatch(object, true) &&
           EachCell([&](Cell* cell) { return !cell || cell->CanBeOccupiedBy(object); });
}
bool MetaCell::CanBeOverlapOccupiedBy(const DrawnObject& object) const {
    return VerifySizesMatch(object, true) &&
           EachCell([&](Cell* cell) { return cell && cell->CanBeOverlapOccupiedBy(object); });
}
bool MetaCell::OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const {
    return VerifySizesMatch(pusher, true) &&
           EachCell([&](Cell* cell) { return cell && cell->OccupantsCanBePushedOutAndOccupiedBy(pusher); });
}
// Without requireSizeParity a rectangle smaller than the object passes too, as long as its cells
// all hold that object.
bool MetaCell::IsFullyOccupiedBy(const DrawnObject& object, bool requireSizeParity) const {
    return (!requireSizeParity || VerifySizesMatch(object, true)) &&
           EachCell([&](Cell* cell) { return !cell || cell->m_occupant == &object; });
}

bool MetaCell::SetOccupant(DrawnObject& newOccupant) const {
    if (!VerifySizesMatch(newOccupant, true)) return false;
    bool isSuccess = true;
    // Not done with EachCell, because a refusal mustn't end the walk: the other cells still take
    // the object. After false it may therefore lie on some of the cells, and nothing is taken
    // back.
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            Cell* cell = CellAt(x, y);
            bool refused = !cell || !cell->SetOccupant(newOccupant);
            if (refused) isSuccess = false;
        }
    return isSuccess;
}

// The comma makes true out of a call whose result isn't used, so that the walk goes on to the last
// cell.
void MetaCell::SetOverlapOccupant(DrawnObject& object) const {
    if (VerifySizesMatch(object, true))
        EachCell([&](Cell* cell) { return !cell || (cell->SetOverlapOccupant(object), true); });
}

// Sizes aren't compared, and a cell that doesn't hold the object is logged without ending the
// walk. The main place is looked at before the overlap one, and only one of them is cleared per
// cell. The x and y in the message are offsets within the rectangle, not places on the board.
void MetaCell::Vacate(DrawnObject& object) const {
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            Cell* cell = CellAt(x, y);
            if (!cell) continue;
            if (cell->m_occupant == &object)
                cell->ClearOccupant();
            else if (cell->m_overlapOccupant == &object)
                cell->ClearOverlapOccupant();
            else
                DebugTool::LogError(
                    "{0} is trying to vacate a MetaCell, but it's not there. Instead found a cell inside that "
                    "contains: Occupant: {1} "
                    "and Overlap Occupant: {2}， xIndex: {3}, yIndex: {4}",
                    object.Object().Name(), cell->m_occupant ? cell->m_occupant->Object().Name() : "",
                    cell->m_overlapOccupant ? cell->m_overlapOccupant->Object().Name() : "", x, y);
        }
}

std::vector<DrawnObject*> MetaCell::GetOccupants() const {
    std::vector<DrawnObject*> occupants;
    EachCell([&](Cell* cell) {
        DrawnObject* occupant = cell ? cell->m_occupant.Get() : nullptr;
        // An object of 2x2 turns up in four cells, so the list is searched before adding. Overlap
        // occupants aren't gathered.
        if (occupant && std::find(occupants.begin(), occupants.end(), occupant) == occupants.end())
            occupants.push_back(occupant);
        return true;
    });
    return occupants;
}

// Only the lower left cell is asked; an object overlapping just the others goes unnoticed.
bool MetaCell::IsOverlapObject(const DrawnObject& object) const {
    const Cell* anchor = Anchor();
    return anchor && anchor->m_overlapOccupant == &object;
}

bool MetaCell::IsCap() const {
    return !EachCell(
        [](Cell* cell) { return !cell || !cell->m_occupant || !cell->m_occupant->HasCategory(CategoryID::Cap); });
}

bool MetaCell::MeetsRequirements(bool allowedToHaveOccupiedCells, bool allowedToHaveDeadCells,
                                 bool allowStickyCells) const {
    // With everything allowed no cell is looked at, so gaps and locked keyholes pass as well. Once
    // a single kind is forbidden, both of them fail the test.
    if (allowedToHaveOccupiedCells && allowedToHaveDeadCells && allowStickyCells) return true;
    return EachCell([&](Cell* cell) {
        return cell && (allowedToHaveOccupiedCells || !cell->Occupied()) && (allowedToHaveDeadCells || !cell->Dead()) &&
               (allowStickyCells || !cell->IsSticky()) && !cell->IsLockedKeyhole();
    });
}

// A cap on any of the cells keeps the whole rectangle unmarked.
void MetaCell::HighlightRed_AnyObstructingCells(const DrawnObject& object) const {
    if (IsCap()) return;
    EachCell([&](Cell* cell) {
        if (cell && !cell->CanBeOccupiedBy(object)) cell->HighlightRed();
        return true;
    });
}
// Only red is taken away; cells highlighted otherwise stay as they are.
void MetaCell::UnhighlightAnyRedCells() const {
    EachCell([](Cell* cell) {
        if (cell && cell->HighlightedRed()) cell->Unhighlight();
        return true;
    });
}

// ---- dead land ----

bool MetaCell::HasAnyDeadCells() const {
    return !EachCell([](Cell* cell) { return !cell || !cell->Dead(); });
}

// A gap ends the walk and gives 0. The division drops the fraction, but a sum above 0 gives at
// least 1: levels 1, 0, 0, 0 make 1 / 4 = 0, raised to 1, and 3, 2, 2, 2 make 9 / 4 = 2.
int MetaCell::GetAverageDeathLevel() const {
    int sum = 0;
    if (!HasCell() || !EachCell([&](Cell* cell) { return cell && (sum += cell->DeadLevelNumber(), true); })) return 0;
    return sum > 0 ? std::max(sum / Area(), 1) : 0;
}

void MetaCell::CheckCellDead() const {
    if (Cell* anchor = Anchor()) anchor->CheckCellDead(false);
    if (GoalManager::ProgressAllowed()) GoalManager::RefreshActiveGoals();  // it may have been the last dead land
}

// ---- geometry ----

bool MetaCell::LinesUp(int start, int size, int otherStart, int otherSize) {
    int end = start + size - 1, otherEnd = otherStart + otherSize - 1;
    return start == otherStart || end == otherEnd || (otherStart < start && start < otherEnd) ||
           (otherStart < end && end < otherEnd);
}
// Lining up along one axis is enough, however far apart the two lie along the other; both at once
// is true as well.
bool MetaCell::SharesXorYOverlap(const MetaCell& other) const {
    return LinesUp(m_xCellIndexLowerLeft, m_widthInCells, other.m_xCellIndexLowerLeft, other.m_widthInCells) ||
           LinesUp(m_yCellIndexLowerLeft, m_heightInCells, other.m_yCellIndexLowerLeft, other.m_heightInCells);
}

// The larger of the two distances between the centres counts, so a diagonal step is one ring: 3
// across and 1 up make 3. Each centre is mapped by the rules of its own layer.
float MetaCell::GetCellSeparationInCellRings(const MetaCell& otherCell) const {
    auto inGrid = [](const MetaCell& cell) {
        bool wall = cell.boardPointType == Layer::LeftWall || cell.boardPointType == Layer::RightWall;
        return Board::Instance()->MapWorldToGrid(cell.Center, cell.boardPointType == Layer::Carpet, wall).position;
    };
    Vec2 way = inGrid(*this) - inGrid(otherCell);
    return std::max(std::abs(way.x), std::abs(way.y));
}

// The tolerance makes near ties count as not closer: 2 against 2.0005 is false, 2 against 2.5 is
// true. An empty otherCell gives false too, so a search for the nearest has to take its first
// candidate without asking.
bool MetaCell::IsCloserToInCellRingCount(const MetaCell& otherCell, const MetaCell& compareTo) const {
    constexpr float k_separationToleranceToConsiderSameDistanceApart = 0.001f;
    return otherCell && GetCellSeparationInCellRings(compareTo) + k_separationToleranceToConsiderSameDistanceApart <
                            otherCell.GetCellSeparationInCellRings(compareTo);
}

// Rows play no part. Columns 2-3 against 3-4 are true, since 3 < 4; columns 3-4 against 2-4 are
// false, since the right ends are equal and the widths differ.
bool MetaCell::OverlapsLeftwardOn(const MetaCell& other) const {
    return !other || (m_xCellIndexLowerLeft == other.m_xCellIndexLowerLeft && m_widthInCells == other.m_widthInCells) ||
           CellIndex_Right() < other.CellIndex_Right();
}

// ---- merge partners ----

// The neighbours outside, cell after cell.
template <class Step>
void MetaCell::WalkBorder(Step&& step) const {
    // The four tests stand apart, so a corner cell steps out on more than one side: 1x1 makes four
    // steps, 2x2 makes eight. At the edge of the board a neighbour may be null, which the step has
    // to check.
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            const Cell* cell = CellAt(x, y);
            if (!cell) continue;
            if (x == 0) step(cell->m_left);
            if (x == m_widthInCells - 1) step(cell->m_right);
            if (y == 0) step(cell->m_down);
            if (y == m_heightInCells - 1) step(cell->m_up);
        }
}

// Starts in the lower left cell itself and then in each neighbour beyond the border, all adding to
// the same list. A Durostone on the lower left cell ends it before either.
void MetaCell::FindAvailableMatchesFor_Recursive(const MatchObjectDefinition& definition,
                                                 std::vector<Ref<DrawnObject>>& matchPartners,
                                                 DrawnObject& requesterToIgnore) const {
    const Cell* anchor = Anchor();
    if (anchor) {
        // No walk goes out from a wildcard.
        if (anchor->m_occupant && anchor->m_occupant->Definition->IsDurostone()) return;
        anchor->RecursiveFindMatches(definition, matchPartners, requesterToIgnore);
    }
    WalkBorder([&](const Cell* neighbor) {
        if (neighbor) neighbor->RecursiveFindMatches(definition, matchPartners, requesterToIgnore);
    });
}

// Starts from the neighbours only and doesn't look at what lies on the rectangle. The caller owns
// cellsChecked, and the same list is handed to every start, so bring an empty one for a fresh
// walk.
void MetaCell::FindAvailableMatchesFor_Recursive_NoReservation(const MatchObjectDefinition& definition,
                                                               std::vector<Ref<DrawnObject>>& matchPartners,
                                                               DrawnObject& requesterToIgnore,
                                                               std::vector<const Cell*>& cellsChecked) const {
    WalkBorder([&](const Cell* neighbor) {
        if (neighbor)
            neighbor->RecursiveFindMatches_NoReservation(definition, matchPartners, requesterToIgnore, cellsChecked);
    });
}
