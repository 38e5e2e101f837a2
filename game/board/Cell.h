// One tile of one layer of the board. It holds at most one occupant and one object dropped onto that to merge with it,
// tells who may stand on it, keeps the board's lists, dies and heals, and shows walls and tufts where it has no
// neighbour.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/board/FogGroupID.h"
#include "game/board/MetaCell.h"
#include "game/core/time/Timer.h"

class Board;
class Component_FilledWithDeath;
class Component_ProgressMeter;
class DrawnObject;
class MatchObjectDefinition;
struct SaveData_Cell;

class Cell : public Component {
    DESCRIBED(Cell, Component)
public:
    static inline float k_pointMultiplierForHealingDeadTileByPullingObjectFromIt = 1;
    static constexpr float k_deadingMeterTimout = 3;

    void Initialize(Board& board, int xIndex, int yIndex, Enums::BoardPointType layer,
                    const std::string& cellPrefabName);
    void InitWallsAndTufts();
    Box GroundArea() const;  // of its picture, in the world

    int m_xIndex = 0, m_yIndex = 0;
    Ref<Cell> m_left, m_right, m_up, m_down;  // in the same layer: x - 1, x + 1, y + 1, y - 1
    float X() const { return Center().x; }
    float Y() const { return Center().y; }
    Vec2 Center() const { return Object().Position().Flat(); }
    std::string UniqueCellID() const;
    std::string ToString() const;
    void LogCell() const;
    const std::string& PrefabName() const { return m_PrefabName; }
    bool ContainsPoint(Vec3 position, bool isCarpet = false, bool isWallDrawn = false) const;
    bool IsSticky() const { return sticky; }  // what stands on it can't be dragged
    Enums::BoardPointType Layer() const { return layer; }
    bool IsOutterRingCell = false;

    // ---- who stands here; only the meta cell sets and clears them ----
    Ref<DrawnObject> m_occupant, m_overlapOccupant;
    bool Occupied() const;
    bool OverlapOccupied() const;
    bool EmptyAndAlive() const { return !Occupied() && !DeathComponent() && !isFogCell; }
    bool FullAndStatic() const;
    bool CanBeOccupiedBy(const DrawnObject& newOccupant) const;
    bool CanBeOverlapOccupiedBy(const DrawnObject& newOccupant) const;
    bool OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const;
    bool SetOccupant(DrawnObject& newOccupant);  // false when it is taken
    void ClearOccupant();
    bool SetOverlapOccupant(DrawnObject& newOverlapOccupant);
    void ClearOverlapOccupant();
    bool HasAnyEmptyAdjacentLivingCells() const;
    void HighlightRed();
    void Unhighlight();
    bool HighlightedRed() const { return m_redHighlight && m_redHighlight->IsActive(); }

    // ---- objects that stand off the grid ----
    void ClearOffGridMatchObjects() { m_offGridMatchObjects.clear(); }
    void AddOffGridMatchObject(DrawnObject& object);
    std::vector<DrawnObject*> GetOffGridObjectsAboveMe() const;

    // ---- merge partners: each that qualifies and lets itself be claimed joins, and the walk goes on from it ----
    using Partners = std::vector<Ref<DrawnObject>>;
    void RecursiveFindMatches(const MatchObjectDefinition& definition, Partners& matchPartners,
                              DrawnObject& requestor) const;
    void RecursiveFindMatches_NoReservation(const MatchObjectDefinition& definition, Partners& matchPartners,
                                            DrawnObject& requestor, std::vector<const Cell*>& cellsChecked) const;
    // For a master that stands off the grid over this cell, after Board::UpdateOffGridMatchLocations for its kind.
    void FindAvailableMatchesFor_OffGrid(DrawnObject& masterObject, Partners& matchPartners);

    // ---- dead land ----
    Component_FilledWithDeath* DeathComponent() const;  // none while the cell lives
    bool Dead() const;
    int DeadLevelNumber() const;  // 0 while it lives
    bool NeedsMoreHealing() const;
    void AddDeadeningProgress(float percentTowardDead, int maxPossibleDeadLevel);
    void MakeDead(int deadLevel);
    void TryInstantHeal();
    bool TryInfiniteHeal();
    bool TryInfiniteHealNeighbors();
    bool HasAnyLivingNeighbors() const;
    // Heals the dead land that hangs together with this cell, and clears a way through fog beside it.
    void CheckCellDead(bool isFogIn);

    // ---- keyholes of cloud dungeons ----
    bool IsKeyhole() const { return isKeyhole; }
    bool IsUnlocked() const { return isUnlocked; }
    bool IsLockedKeyhole() const { return isKeyhole && !isUnlocked; }
    void MakeKeyhole(FogGroupID opens, const MatchObjectDefinition* key, bool unlocked = false);
    void Unlock();
    void LeaveEmptyLists();
    FogGroupID KeyedFogGroupId = FogGroupID::NONE;
    const MatchObjectDefinition* KeyObjectDefinition = nullptr;

    // ---- fog ----
    bool IsFogCell() const { return isFogCell; }
    FogGroupID FogGroup() const;
    bool Fogged() const { return FogGroup() != FogGroupID::NONE; }
    bool isUnlockDeath = false;  // dead land under the fog has been released

    // Above the mask of a guide, and back.
    void ChangeSort(bool isChangeOcc, bool isChangeCell);
    void ResetSort(bool isChangeOcc, bool isChangeCell);
    void ShowGroundPicture(bool show);

    SaveData_Cell GetSaveDataObject() const;
    void InitFromLoadedData(const SaveData_Cell& loadedCellData);
    void InitLoadedDataForUnlockData(const SaveData_Cell& loadedCellData);

protected:
    void EachFrame() override;

private:
    friend class Board;

    // ---- set by templates ----
    Ref<SpriteRenderer> groundPicture;
    Ref<SceneObject> VerticalFaceLocator;  // holds the wall below the front edge; a cell without it gets none
    std::string VerticalFacePrefabOverride;
    std::vector<Ref<SceneObject>> TuftLocators;  // up, right, down, left
    std::vector<std::string> TuftPrefabs;
    bool sticky = false;

    bool InitWalls();
    bool InitTufts();
    bool Refuses(const DrawnObject& object) const;
    bool CheckForOffGridMatchPartners(DrawnObject& masterObject, Partners& matchPartners) const;
    void RecursiveFindMatches_OffGrid(DrawnObject& masterObject, Partners& matchPartners);
    void CheckSingleCell(Cell* neighbor, bool isFogIn);
    void CellReturnedToLife();
    void TryShowDeadeningMeter();
    void TryDestroyDeadeningMeter();
    Routine ChangeSortSoon(bool isChangeOcc, bool isChangeCell);
    // Tells the board what its searches ask of a cell.
    void Mark() const;

    Board* m_board = nullptr;
    Enums::BoardPointType layer = Enums::BoardPointType::Ground;
    std::string m_PrefabName;
    Ref<SceneObject> m_redHighlight, m_wall;
    std::array<Ref<SceneObject>, 4> m_tufts;
    Partners m_offGridMatchObjects;
    Ref<Component_FilledWithDeath> m_deathComponent;
    Ref<Component_ProgressMeter> m_deadeningMeter;
    std::optional<Timer> m_deadeningMeterTimeOutTimer;
    float m_deadeningProgressPercent = 0;
    bool isKeyhole = false, isUnlocked = false, isFogCell = false, hasBeChecked = false;
};
