// The board of the level being played: four layers of cells, the way between grid and world, and the searches by which
// everything finds its place.
//
//     Board& board = *Board::Instance();
//     if (Cell* cell = board.GetCell(object.X(), object.Y())) …
//     MetaCell place = board.GetEmptyMetaCellNearWithVec2(from, 1, 1, {.width = 2, .height = 2});
//     if (place) …
//
// A cell (x, y) covers [x, x + 1) by [y, y + 1) of the grid; (0, 0) is the lowest corner of the diamond on the screen.
// All of it is reckoned in single precision, as saves and maps expect: look-ups round down, walls and footprints
// truncate.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/board/Cell.h"
#include "game/board/FogMap.h"
#include "game/board/MapData.h"
#include "game/board/MetaCell.h"
#include "game/board/TvGrid.h"
#include "game/core/Singletons.h"

class Level;
struct SaveData_Board;
struct SaveData_DrawnObject;

ENUMERATION(CellProximitySearchTypeID, RandomFromAll, PreferCloser)  // from all rings, or from the first that has any
ENUMERATION(CellAdjacencySearchTypeID, PreferAdjacent, AllowAll)     // in line with what is in the middle, or not
ENUMERATION(DeadCellSearchID, Any, NeedsHealing)

namespace Structs {

// One segment of a wall. The positions are in the world.
struct WallBound {
    int wallPaperID = 0;
    TvIndex firstCellIndex, endPaperCellIndex;  // the latter: the last cell that its wallpaper reaches
    float minCellXPos = 0, maxCellXPos = 0, minCellYPos = 0, maxCellYPos = 0;
    std::string ToString() const;
};
struct BoardOutPosStc {
    Vec2 position;  // in the grid
    Enums::BoardPointType boardPointType = Enums::BoardPointType::Ground;
};

}  // namespace Structs

// Where to look for a free place, and for how large a one.
struct FootprintSearch {
    bool allowOverlapOfCenter = true;  // of the cells around which it looks
    int searchCellRadius = -1;         // in rings of cells; below 0 to the edge of the board
    int width = 1, height = 1;
    CellProximitySearchTypeID proximity = CellProximitySearchTypeID::PreferCloser;
    CellAdjacencySearchTypeID adjacency = CellAdjacencySearchTypeID::AllowAll;
    bool allowDeadCells = false, allowOccupiedCells = false, allowStickyCells = true;
    bool isCarpet = false, isWallDrawn = false;
};

class Board : public Component, public SingleMono<Board> {
    DESCRIBED(Board, Component)
public:
    Board();
    ~Board() override;

    using Layer = Enums::BoardPointType;
    using CellList = std::vector<Ref<Cell>>;  // in the order in which they joined

    // ---- set up from a map, and from the save of the level when there is one ----
    void LoadNewBoard(Level& levelOwner, std::shared_ptr<const MapData> mapData);
    SaveData_Board GetSaveDataObject() const;
    // Records that couldn't be restored for want of their definition; they are saved again as they are.
    const std::vector<std::shared_ptr<SaveData_DrawnObject>>& UnknownObjects() const { return unknownObjects; }
    static bool LoadedFromSave();
    // Four layers without cells.
    void InitCell(int widthCells, int heightCells);
    // A living, empty cell made from a template. None when there is no such template.
    Cell* CreateCell(const std::string& prefabName, int x, int y, Layer layer = Layer::Ground);
    void SetAllCellDirectionalLinks();
    // A square under fog has a cell of its own kind, on which nothing can stand.
    Cell* CreateFogCell(const std::string& prefabName, int x, int y);
    // A square whose fog has gone.
    void LoadCellDuringGameplay_Unfogged(int x, int y, bool loadDeath);
    // The squares that a large object in a fogged one covers beside it.
    std::vector<TvIndex> Fog_PreLoadCellEntity_GetDependentCellCoords(int x, int y) const;
    void AdditivelyAddBoardLayerFromData(Enums::MapTileLayerID layerID, const MapData& mapData);
    bool FogCellHasOccoptAndStatic(int fogIndexX, int fogIndexY) const;
    Component_FilledWithDeath& AddDeathComponentToCell(Cell& cell);

    int m_widthInCells = 0, m_heightInCells = 0;
    int m_totalCellCount = 0;  // without the squares that have no ground
    bool PlayObjectAppearAnimsOnLoad() const { return m_totalCellCount < 151; }
    std::vector<std::string> LevelEggPrefabNames;  // the eggs that the map places
    std::unique_ptr<FogMap> m_fogMap = std::make_unique<FogMap>();
    std::shared_ptr<const MapData> m_mapData;

    // ---- cells by what they are ----
    CellList AllCells;
    CellList LivingCells, DeadCells;  // without and with dead land
    CellList EmptyCells, UsingCells;  // without an occupant; occupied, dead or a locked keyhole
    CellList EmptyLivingCells_Ground, EmptyLivingCells_Wall, EmptyLivingCells_Capter;
    CellList OutterRingCells, OutterRingDeadCells;
    bool HasDeadCells() const { return !DeadCells.empty(); }
    void SetLandHealthStats(int& unhealedCellCount, int& healedCellCount, int& foggedCellCount) const;
    int GetHealedCellCount() const;
    int GetInitialHealedCellCount() const { return _initialHealedCellCount; }
    void LogTotalDeadTilePoints() const;

    // ---- grid and world ----
    Vec2 MapGridToWorld(float x, float y) const { return grid.GetPosition2D({x, y}); }
    // The middle of so many cells with their lower left one there; on a wall they stand upright.
    Vec2 CenterOf(int x, int y, Layer layer, int width = 1, int height = 1) const;
    Structs::BoardOutPosStc MapWorldToGrid(Vec2 worldCoords, bool isCarpet = false, bool isWallDrawn = false) const;
    const TvIsometric& Isometric() const { return grid; }

    Box m_bounds;
    Box m_boundsWideForOffGridObjects;  // three cells more on each side
    float CenterX() const { return m_bounds.Center().x; }
    float CenterY() const { return m_bounds.Center().y; }
    static Vec3 CentralParticleLocator();
    Vec2 GetRandomPointOnOpenLand() const;

    // ---- cells by place ----
    Cell* GetCellWithBoard(int x, int y, Layer layer = Layer::Ground) const { return layers[int(layer)].Get(x, y); }
    Cell* GetCellWithBoard(int x, int y, bool errorOnOutofBounds, bool errorOnInternalNull,
                           Layer layer = Layer::Ground) const;
    // Under a point of the world; a point beside all walls counts as that of the cell (0, 0).
    Cell* GetCell(float worldX, float worldY, bool isCarpet = false, bool isWallDrawn = false) const;
    Cell* GetCell(Vec2 world, bool isCarpet = false, bool isWallDrawn = false) const {
        return GetCell(world.x, world.y, isCarpet, isWallDrawn);
    }
    Cell* GetCellWithWord(float worldX, float worldY, bool errorOnOutofBounds, bool errorOnInternalNull,
                          bool isCarpet = false, bool isWallDrawn = false) const;
    Vec3 GetCellPostion(int x, int y, Layer layer) const;
    const TvGrid<Ref<Cell>>& GetBoardCells(Layer layer) const { return layers[int(layer)]; }

    bool InBoundsByIndex(int x, int y, bool alsoCheckForNullInternalCells, Layer layer = Layer::Ground) const;
    bool InBoundsByCellSpace(Vec2 cellSpace, bool alsoCheckForNullInternalCells, Layer layer = Layer::Ground) const;
    bool InBounds_WorldSpaceByPos(Vec2 world, bool alsoCheckForNullInternalCells = false,
                                  bool isWallDrawn = false) const;
    bool InBounds_WorldSpaceByWorld(float worldX, float worldY, bool alsoCheckForNullInternalCells = false,
                                    bool isWallDrawn = false) const {
        return InBounds_WorldSpaceByPos({worldX, worldY}, alsoCheckForNullInternalCells, isWallDrawn);
    }
    bool InWideBounds_WorldSpace(Vec3 pos) const { return m_boundsWideForOffGridObjects.Contains(pos.Flat()); }

    // ---- footprints; empty ones where there is no place ----
    bool WouldMetaCellBeOutOfBounds_OrOverNullCell(int x, int y, int width, int height, Layer layer, bool isWallDrawn,
                                                   bool isCarpet) const;
    bool WouldMetaCellBeOverNullCell(int x, int y, int width, int height, Layer layer) const;
    static bool IsSameBoardType(bool isWallDrawn, bool isCarpet, Layer layer);
    MetaCell GetMetaCell(int x, int y, int width, int height, Layer layer = Layer::Ground, bool isWallDrawn = false,
                         bool isCarpet = false) const;
    // The one nearest to lying with its middle there, whatever stands on it.
    MetaCell GetMetaCell_CenteredOnWorld(float worldX, float worldY, int width, int height,
                                         bool errorIfOverNullCell = false, bool isWallDrawn = false,
                                         bool isCarpet = false, bool isFlip = false,
                                         const MetaCell& current = {}) const;
    MetaCell GetMetaCell_CenteredOnDrawn(float worldX, float worldY, const DrawnObject& forObject,
                                         bool errorIfOverNullCell = false, const MetaCell& current = {}) const;
    MetaCell GetClosestMetaCellToScreenCenter(bool isWallDrawn, bool isCarpet, bool isFlip = false,
                                              const MetaCell& current = {}) const;
    static int GetLowerLeftMetaCellCornerIndex(float metaCellCenterCoordinate, int dimensionSizeInCells);

    // ---- free places, ring by ring ----
    MetaCell GetEmptyMetaCellNearWithMeta(const MetaCell& searchAround, const FootprintSearch& search) const;
    MetaCell GetEmptyMetaCellNearWithVec2(Vec2 lowerLeftCellSearchAnchorWorld, int innerCellWidth, int innerCellHeight,
                                          const FootprintSearch& search) const;
    MetaCell GetMetaCellNear(Vec2 lowerLeftCellSearchAnchorWorld, int innerCellWidth, int innerCellHeight,
                             const FootprintSearch& search) const;
    std::vector<Cell*> GetCellRing(Cell& center, int radius, Layer layer = Layer::Ground) const;
    int MaxCellCountToEdgeOfBoardFrom(const Cell& start) const;
    // The nearest cell that exists; on a wall also empty. The layer is that of the cell.
    Cell* GetCellNear(Vec2 nearWorld, bool isCarpet, bool isWallDrawn, Layer& layer) const;
    Cell* GetEmptyCellNear(Vec2 nearPosition, int searchCellRadius = -1,
                           CellProximitySearchTypeID searchType = CellProximitySearchTypeID::PreferCloser,
                           bool allowDeadCells = false, bool isCarpet = false, bool isWallDrawn = false) const;
    // Somewhere in such a cell; the given point when there is none.
    Vec2 GetEmptyWorldPointNear(Vec2 nearPosition, int searchCellRadius = -1,
                                CellProximitySearchTypeID searchType = CellProximitySearchTypeID::PreferCloser,
                                bool allowDeadCells = false, bool isCarpet = false, bool isWallDrawn = false) const;

    // ---- is there room? ----
    bool BoardTooFullFor(const MatchObjectDefinition& definition, bool isFlip = false, bool isFixPos = false);
    bool BoardTooFullForByPrefabName(const std::string& prefabName, bool isFlip = false);
    bool CheckLeftWall(const MatchObjectDefinition& definition);
    // The wall on which the last of these found room is the left one.
    bool IsCheckLeftWallEmpty() const { return m_EmptyWallBoard == Layer::LeftWall; }
    bool BoardTooFullForBeingToMakeNewObjects() const { return BoardFreeCount() < 6; }
    bool BoardTooFullForBeingToHarvest() const { return BoardFreeCount() < 4; }
    // In spite of its name true while there is room for one more.
    bool BoardTooFullForCreat() const { return BoardFreeCount() > 0; }
    int BoardFreeCount() const { return int(EmptyLivingCells_Ground.size()); }
    int BoardLeftFreeCount(int resourcesCount) const { return BoardFreeCount() - resourcesCount; }

    // ---- what stands where ----
    std::vector<MetaCell> GetMetaCellsWithOccupantOfType(const MatchObjectDefinition& defToMatch,
                                                         bool allowDeadCells) const;
    std::vector<MetaCell> GetMetaCellsWithOccupantOfSameChainAs(const std::string& chain, int chainIndexToBiasToward,
                                                                bool allowDeadCells) const;
    std::vector<Cell*> GetDeadCellsClosestTo(Vec2 searchStart, int numToFind,
                                             DeadCellSearchID deadSearchType = DeadCellSearchID::Any) const;
    Cell* GetRandomEmptyCell() const;
    Cell* GetRandomLivingCell(bool preferEmpty) const;
    void UpdateOffGridMatchLocations(const std::vector<DrawnObject*>& objectsOfType);

    // ---- walls ----
    // None where the level has no such wall.
    std::optional<std::vector<Structs::WallBound>> m_LeftWallBoundList, m_RightWallBoundList;
    struct WallHit {
        const Structs::WallBound* wallBound = nullptr;
        Layer boardPointType = Layer::Ground;
    };
    WallHit CheckWallType(Vec2 worldCoords) const;
    Vec3 GetWallPaperPos(int x, int y, int startIndex, Layer layer) const;
    Ref<SceneObject> m_WallPaperParents;

    // ---- looks ----
    void ChangeCellSort(int x, int y, bool isChangeOcc, bool isChangeCell);
    void ResetCellSort(int x, int y, bool isChangeOcc, bool isChangeCell);
    void SetShowCellSprite(bool isShow);
    // Holds what belongs to the UI but stands in the world: meters, popups, counters.
    static SceneObject* InWorldUIRoot();
    // The effect over a level of which little still lives; off while the number is below 0.
    static inline int k_tilesLeftAtWhichToAddLevelDyingVFX = -1;
    void TryAddLevelDyingVFX();
    void TryRemoveLevelDyingVFX();
    void ResetLevelData();

private:
    friend class Cell;

    // What the searches ask of a cell, so that they needn't visit it.
    enum Mark : uint8_t { Exists = 1, Fog = 2, Taken = 4, DeadLand = 8, Sticky = 16, Locked = 32 };
    struct Spot {
        int x, y;
        int distance;  // squared
    };
    // A rectangle of the grid that stays the same while rings are walked around it.
    struct Middle {
        int x, y, width, height;
    };

    void ChooseGrid();
    void LockInBounds();
    void AddWallBounds(bool isLeft);
    Vec2 OnWall(int x, int y, bool isLeft, int width, int height) const;
    int GetFirstWallIndex(int otherIndex, int otherXIndex, bool isLeft) const;
    Box BoundsOf(const TvIndex (&corners)[4], int margin) const;

    // Whether such a footprint lies there, on cells that exist and have none of the marks.
    bool Fits(int x, int y, int width, int height, Layer layer, uint8_t without) const;
    static uint8_t Forbidden(const FootprintSearch& search);
    void FindRing(const Middle& middle, int radius, const FootprintSearch& search, Layer layer,
                  std::vector<Spot>& ring) const;
    Cell* NearestCell(Vec2 world, Layer layer, uint8_t without) const;
    bool HasRoom(const CellList& corners, Layer layer, int width, int height) const;

    void SurveySavedCells();
    enum class Squares { All, NotSaved };
    void LoadBoardLayerFromData(Enums::MapTileLayerID layerID, Squares squares);
    void LoadCellFromMapData(const TiledTile* tile, int x, int y, Enums::MapTileLayerID layerID);
    void LoadCellFromMapData_Death(const TiledTile& tile, int x, int y);
    void LoadCellFromMapData_Entities(const TiledTile& tile, int x, int y);
    void LoadFromSave_DeathLayer();
    void LoadFromSave_EntitiesLayer();
    void GatherEggDataFromMapEntitiesLayer();
    void SetCellDirectionalLinks(int x, int y);
    void SetCellDirectionalLinks_PlusNeighbors(int x, int y);
    void InitOutterRingDeadCells();
    Cell* GetFirstCellInLine(int x, int y, int xDelta, int yDelta, Layer layer) const;
    void SetCameraPositionIfNecessary();

    TvIsometric grid{1.25f, -1.25f, 0.7f, 0.7f};
    TvGrid<Ref<Cell>> layers[4];
    TvGrid<uint8_t> marks[4];
    mutable std::vector<Spot> ring;  // kept from search to search
    CellList hoveredCells;           // that have their list of what hovers there
    bool wallsStand = false;         // upright on the screen, as in the small town
    Layer m_EmptyWallBoard = Layer::Ground;
    Level* m_ownerLevel = nullptr;
    TvGrid<uint8_t> CellsThatHadSaveDataWithLastLoad;
    std::vector<std::shared_ptr<SaveData_DrawnObject>> unknownObjects;
    int _initialHealedCellCount = 0;
    Ref<SceneObject> dyingEffect;
    bool m_cameraLocationFoundInMapFile = false;
};
