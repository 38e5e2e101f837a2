// The rectangle of cells of one layer that a board object covers.
//
// A plain value: several may describe the same rectangle and compare equal. One that would leave the board or cover a
// missing cell stays empty and tests false; occupancy itself lives in the cells.
#pragma once

#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"

class Cell;
class DrawnObject;
class MatchObjectDefinition;

namespace Enums {
ENUMERATION(BoardPointType, Ground, Carpet, LeftWall, RightWall)
}

class MetaCell {
public:
    MetaCell() = default;
    MetaCell(int boardX, int boardY, int width, int height,
             Enums::BoardPointType layer = Enums::BoardPointType::Ground);
    explicit MetaCell(const Cell& cell);

    bool HasCell() const { return m_widthInCells > 0; }
    explicit operator bool() const { return HasCell(); }
    // The layer and the centre aren't compared.
    bool operator==(const MetaCell& other) const {
        return m_xCellIndexLowerLeft == other.m_xCellIndexLowerLeft &&
               m_yCellIndexLowerLeft == other.m_yCellIndexLowerLeft && m_widthInCells == other.m_widthInCells &&
               m_heightInCells == other.m_heightInCells;
    }

    int m_xCellIndexLowerLeft = -1, m_yCellIndexLowerLeft = -1;
    int m_widthInCells = -1, m_heightInCells = -1;
    Vec2 Center;  // in the world
    Enums::BoardPointType boardPointType = Enums::BoardPointType::Ground;

    float X() const { return Center.x; }
    float Y() const { return Center.y; }
    int Area() const { return m_widthInCells * m_heightInCells; }
    int CellIndex_Right() const { return m_xCellIndexLowerLeft + m_widthInCells - 1; }
    Cell* CellAt(int x, int y) const;  // from the lower left; none where the board has no cell
    Cell* Anchor() const { return CellAt(0, 0); }
    Cell* OppositeAnchor() const { return CellAt(m_widthInCells - 1, m_heightInCells - 1); }

    // ---- occupancy; every operation walks the columns from the left, each from below ----
    bool Occupied() const;
    bool VerifySizesMatch(const DrawnObject& object, bool showErrorOnMismatch) const;
    bool CanBeOccupiedBy(const DrawnObject& object) const;
    bool CanBeOverlapOccupiedBy(const DrawnObject& object) const;
    bool OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const;
    bool IsFullyOccupiedBy(const DrawnObject& object, bool requireSizeParity) const;
    // Whether every cell existed and took the object; false too when the sizes don't match and nothing was set.
    bool SetOccupant(DrawnObject& newOccupant) const;
    void SetOverlapOccupant(DrawnObject& object) const;
    void Vacate(DrawnObject& object) const;
    std::vector<DrawnObject*> GetOccupants() const;  // each once, in walking order
    bool IsOverlapObject(const DrawnObject& object) const;
    bool IsCap() const;
    bool MeetsRequirements(bool allowedToHaveOccupiedCells, bool allowedToHaveDeadCells, bool allowStickyCells) const;
    void HighlightRed_AnyObstructingCells(const DrawnObject& object) const;
    void UnhighlightAnyRedCells() const;

    // ---- dead land ----
    bool HasAnyDeadCells() const;
    bool Dead() const { return HasAnyDeadCells(); }
    bool Alive() const { return !HasAnyDeadCells(); }
    int GetAverageDeathLevel() const;
    void CheckCellDead() const;

    // ---- geometry ----
    bool SharesXorYOverlap(const MetaCell& compareTo) const;
    static bool LinesUp(int start, int size, int otherStart, int otherSize);  // along one side
    float GetCellSeparationInCellRings(const MetaCell& otherCell) const;
    bool IsCloserToInCellRingCount(const MetaCell& otherCell, const MetaCell& compareTo) const;
    bool OverlapsLeftwardOn(const MetaCell& otherMetaCell) const;
    // Re-targets without the test of the board's bounds.
    void ResetCell(int boardX, int boardY, int width, int height, Enums::BoardPointType layer);
    void ResetCellBound(int width, int height);

    // ---- the walk to merge partners, out from the border ----
    void FindAvailableMatchesFor_Recursive(const MatchObjectDefinition& definition,
                                           std::vector<Ref<DrawnObject>>& matchPartners,
                                           DrawnObject& requesterToIgnore) const;
    // The same without claims; an object is listed once for each of its cells that the walk enters.
    void FindAvailableMatchesFor_Recursive_NoReservation(const MatchObjectDefinition& definition,
                                                         std::vector<Ref<DrawnObject>>& matchPartners,
                                                         DrawnObject& requesterToIgnore,
                                                         std::vector<const Cell*>& cellsChecked) const;

private:
    // All cells, or only those that pass: answers whether every one did.
    template <class Test>
    bool EachCell(Test&& test) const;
    template <class Step>
    void WalkBorder(Step&& step) const;
};
