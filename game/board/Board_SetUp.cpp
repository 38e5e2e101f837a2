// How a board comes from the level's map, and from its save when there is one; and what it gives back to the save.
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/DebugTool.h"
#include "game/core/GameLoader.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/ObjectRecord.h"
#include "game/ui/motion/ObjectAnim.h"

using Enums::MapTileLayerID;
using Layer = Enums::BoardPointType;

// A loaded record may still lack m_boardData, so code that reads saved cells has to test for that
// as well.
bool Board::LoadedFromSave() { return SaveData_Level::CurrentLoadedData != nullptr; }

// The order of the steps matters. Ground and walls come first, because dead land and objects need
// a cell to stand on. For both of those the save goes before the map, which then fills only the
// squares the save did not cover.
void Board::LoadNewBoard(Level& levelOwner, std::shared_ptr<const MapData> mapData) {
    m_ownerLevel = &levelOwner;
    m_mapData = std::move(mapData);
    ChooseGrid();
    InitCell(m_mapData->m_widthInCells, m_mapData->m_heightInCells);
    // Starts as the full rectangle; LoadCellFromMapData takes one off for each square without
    // ground. A 10 by 8 board with 5 open holes ends at 75. A hole under fog stays counted until
    // its fog goes.
    m_totalCellCount = m_widthInCells * m_heightInCells;
    // Has to run before the fog map is built and before the layers load, since both go by the
    // marks it sets.
    SurveySavedCells();
    const auto& saved = SaveData_Level::CurrentLoadedData;
    // Must exist before the first layer is loaded, because each square asks it whether it is
    // clear.
    m_fogMap = saved && saved->m_boardData
                   ? std::make_unique<FogMap>(*m_mapData, *saved->m_boardData, CellsThatHadSaveDataWithLastLoad)
                   : std::make_unique<FogMap>(*m_mapData);
    Moments::BoardBegins(*this, levelOwner);
    for (MapTileLayerID layer : {MapTileLayerID::Ground, MapTileLayerID::LeftWall, MapTileLayerID::RightWall})
        LoadBoardLayerFromData(layer, Squares::All);
    LockInBounds();
    // Set before any call to CenterAt below: with the horizontal lock on, the camera takes its
    // height from the middle of these bounds.
    CameraManager::Instance()->bounds = m_bounds;
    LoadFromSave_DeathLayer();
    // CreateCell has entered each new cell as empty. Those that are locked keyholes once the save
    // has been applied are taken out here, before any object is loaded.
    for (Cell* cell : AllCells)
        if (cell->IsLockedKeyhole()) cell->LeaveEmptyLists();
    // Reading the map for saved squares too would kill land again that the player had already
    // healed.
    LoadBoardLayerFromData(MapTileLayerID::Death, Squares::NotSaved);
    GatherEggDataFromMapEntitiesLayer();
    LoadFromSave_EntitiesLayer();
    LoadBoardLayerFromData(MapTileLayerID::Entities, Squares::NotSaved);
    // Waits until the cells of all layers are there; a link to a cell made later would stay null.
    SetAllCellDirectionalLinks();
    // Asks which cells are dead, so the dead land of both save and map has to be in place by now.
    InitOutterRingDeadCells();
    SetCameraPositionIfNecessary();
    _initialHealedCellCount = GetHealedCellCount();
    m_WallPaperParents = Object().Find("WallPapersBoard");
}

// Those that existed when the level was last saved take their dead land and objects from the save alone.
void Board::SurveySavedCells() {
    // Without saved board data no square is marked, and the map supplies everything.
    CellsThatHadSaveDataWithLastLoad = {m_widthInCells, m_heightInCells};
    if (LoadedFromSave() && SaveData_Level::CurrentLoadedData->m_boardData)
        for (const SaveData_Cell& cell : SaveData_Level::CurrentLoadedData->m_boardData->m_cellsData)
            CellsThatHadSaveDataWithLastLoad.Set(cell.m_xIndex, cell.m_yIndex, true);
}

// ---- tiles of the map ----

void Board::LoadBoardLayerFromData(MapTileLayerID layerID, Squares squares) {
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            if (squares == Squares::NotSaved && CellsThatHadSaveDataWithLastLoad.At(x, y)) continue;
            // Fogged squares are left out here and come in through
            // LoadCellDuringGameplay_Unfogged. An empty tile is passed on all the same, because a
            // missing ground tile changes the cell count.
            if (m_fogMap->IsClearAt(x, y)) LoadCellFromMapData(m_mapData->Layer(layerID).At(x, y), x, y, layerID);
        }
}

// Runs over the size of the map handed in and uses its coordinates unshifted on this board. The
// marks of saved squares are not consulted, only the fog.
void Board::AdditivelyAddBoardLayerFromData(MapTileLayerID layerID, const MapData& mapData) {
    for (int x = 0; x < mapData.m_widthInCells; ++x)
        for (int y = 0; y < mapData.m_heightInCells; ++y)
            if (m_fogMap->IsClearAt(x, y)) LoadCellFromMapData(mapData.Layer(layerID).At(x, y), x, y, layerID);
}

// Ground and wall tiles create cells; death and entity tiles need the ground cell of their square,
// so Ground has to be loaded before them. A tile for the camera's start is exempt, since it only
// names a place.
void Board::LoadCellFromMapData(const TiledTile* tile, int x, int y, MapTileLayerID layerID) {
    if (!tile) {
        // In the other layers an empty square is ordinary and changes nothing.
        if (layerID == MapTileLayerID::Ground) --m_totalCellCount;
        return;
    }
    if (layerID == MapTileLayerID::Ground)
        CreateCell(tile->PrefabName, x, y);
    else if (layerID == MapTileLayerID::LeftWall)
        CreateCell(tile->PrefabName, x, y, Layer::LeftWall);
    else if (layerID == MapTileLayerID::RightWall)
        CreateCell(tile->PrefabName, x, y, Layer::RightWall);
    else if (!GetCellWithBoard(x, y) && !tile->IsStartingCameraLocation)
        Log::Error(
            "Trying to load {0}, cell layer data in a square that has no ground tile (and thus a null cell). Index: "
            "({1},{2})",
            ToText(layerID), x, y);
    else if (layerID == MapTileLayerID::Death)
        LoadCellFromMapData_Death(*tile, x, y);
    else if (layerID == MapTileLayerID::Entities)
        LoadCellFromMapData_Entities(*tile, x, y);
}

// Gives null when the template is missing or holds no Cell. In the second case the object already
// made is destroyed, so that none is left in the scene without a place on the board. A template
// "Grass" at (3, 5) is named "Grass-3x5".
static Cell* MakeCell(const std::string& prefabName, int x, int y) {
    SceneObject* made = Globals::CreateFromPrefab(prefabName);
    Cell* cell = made ? made->Get<Cell>() : nullptr;
    if (!cell) {
        Log::Error("{} at ({}, {}) is no template of a cell", prefabName, x, y);
        if (made) made->Destroy();
        return nullptr;
    }
    made->SetName(fmt::format("{}-{}x{}", prefabName, x, y));
    return cell;
}

// A fog cell stands in the ground layer, where lookups by place find it, but it is not entered in
// the lists that CreateCell fills. It is marked before Initialize, which can therefore already
// tell it from a real cell.
Cell* Board::CreateFogCell(const std::string& prefabName, int x, int y) {
    Cell* cell = MakeCell(prefabName, x, y);
    if (!cell) return nullptr;
    layers[int(Layer::Ground)].Set(x, y, cell);
    cell->isFogCell = true;
    cell->Initialize(*this, x, y, Layer::Ground, prefabName);
    return cell;
}

// On failure it returns null and leaves the layer and the lists as they were. With wallsStand a
// ground cell calls this method once more for its carpet; that call has another layer, so it goes
// no deeper.
Cell* Board::CreateCell(const std::string& prefabName, int x, int y, Layer layer) {
    Cell* cell = MakeCell(prefabName, x, y);
    if (!cell) return nullptr;
    layers[int(layer)].Set(x, y, cell);
    cell->Initialize(*this, x, y, layer, prefabName);
    CellList& emptyLiving = layer == Layer::Ground   ? EmptyLivingCells_Ground
                            : layer == Layer::Carpet ? EmptyLivingCells_Capter
                                                     : EmptyLivingCells_Wall;
    // A new cell counts as empty and living, whatever the map or the save will put on it; dead
    // land and objects follow in later steps.
    for (CellList* list : {&EmptyCells, &emptyLiving, &LivingCells, &AllCells}) list->push_back(cell);
    // In the small town carpets lie on the ground.
    if (wallsStand && layer == Layer::Ground) CreateCell(prefabName, x, y, Layer::Carpet);
    return cell;
}

void Board::LoadCellFromMapData_Death(const TiledTile& tile, int x, int y) {
    if (tile.IsStartingCameraLocation) {
        Vec2 place = MapGridToWorld(float(x), float(y));
        CameraManager::Instance()->CenterAt(place.x, place.y);
        // Keeps SetCameraPositionIfNecessary from falling back to the middle of the board and
        // undoing the centring done here.
        m_cameraLocationFoundInMapFile = true;
    } else if (Cell* cell = GetCellWithBoard(x, y))
        AddDeathComponentToCell(*cell).InitDeadLevel(tile.DeadLevelValue, cell->Object(), true);
}

// What the tile names; on a level won before, what stands for it then.
static const MatchObjectDefinition* KindOf(const TiledTile& tile, const Level& level) {
    // Null when no definition bears the tile's name, or when the proxy's name has none; the caller
    // has to deal with both.
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(tile.PrefabName);
    const SceneObject* proxy = kind && level.Data().EverCompleted() ? kind->WinProxyPrefab() : nullptr;
    return proxy ? MatchObjectDefinition::Find(proxy->Name()) : kind;
}

void Board::LoadCellFromMapData_Entities(const TiledTile& tile, int x, int y) {
    if (tile.PrefabName.empty())
        return Log::Error("Level {0} has entity with null prefab. Tile GID: {1}", m_ownerLevel->ID, tile.ID);
    Guard("an object of the map", [&] {
        const MatchObjectDefinition* kind = KindOf(tile, *m_ownerLevel);
        if (!kind) throw std::runtime_error("there is no object " + tile.PrefabName);
        // The place covers the full width and height of the object, with (x, y) as the square it
        // is asked for.
        MetaCell place = GetMetaCell(x, y, kind->WidthInTiles(), kind->HeightInTiles());
        // On a keyhole square the object is not created. The anchor cell becomes a keyhole that is
        // given the fog group and the kind instead.
        if (const TiledTile* keyhole = m_mapData->Keyholes().At(x, y))
            return place.Anchor()->MakeKeyhole(keyhole->FogGroup, kind);
        auto start = std::chrono::steady_clock::now();
        DrawnObject* object = kind->CreateInMetaCell(place, true);
        if (DEBUG::PrintObjectCreationTimes) {
            std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
            Log::Error("{0} to create {1}", took.count(), kind->EnglishName);
        }
        if (!object) return;
        // Lowered between creation and MainInitialization, so the initialization runs with the
        // flag off.
        object->MakeImmuneToDeathOnCreation = false;
        object->MainInitialization();
    });
}

// Reads the map directly and asks neither fog nor save, so eggs still hidden and eggs on restored
// squares are listed too. Each prefab name is entered once, however many tiles use it.
void Board::GatherEggDataFromMapEntitiesLayer() {
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            const TiledTile* tile = m_mapData->Entities().At(x, y);
            const MatchObjectDefinition* kind = tile ? MatchObjectDefinition::Find(tile->PrefabName) : nullptr;
            if (kind && kind->IsEgg &&
                std::find(LevelEggPrefabNames.begin(), LevelEggPrefabNames.end(), kind->PrefabName) ==
                    LevelEggPrefabNames.end())
                LevelEggPrefabNames.push_back(kind->PrefabName);
        }
}

// ---- the save ----

void Board::LoadFromSave_DeathLayer() {
    if (!LoadedFromSave() || !SaveData_Level::CurrentLoadedData->m_boardData) return;
    for (const SaveData_Cell& saved : SaveData_Level::CurrentLoadedData->m_boardData->m_cellsData) {
        Cell* cell = GetCellWithBoard(saved.m_xIndex, saved.m_yIndex);
        // The save may name a square for which the map has given no cell; its record is passed
        // over.
        if (!cell) continue;
        // The land under fog is not there yet, so its saved state is handed to the fog cell for
        // the unlocking.
        if (cell->IsFogCell()) {
            cell->InitLoadedDataForUnlockData(saved);
            continue;
        }
        cell->InitFromLoadedData(saved);
        // The starting level comes from the map, as the saved land may be partly healed. A tile
        // with DeadLevelValue 3 starts at 3 even if less is left of it. A cell that is no longer
        // dead is skipped.
        const TiledTile* dead = m_mapData->Death().At(saved.m_xIndex, saved.m_yIndex);
        if (dead && cell->Dead()) cell->DeathComponent()->m_startingDeadLevel = dead->DeadLevelValue;
    }
}

void Board::LoadFromSave_EntitiesLayer() {
    // Gives the conditional below an lasting list on both sides, so the loop can walk the saved
    // records in place.
    static const std::vector<std::shared_ptr<SaveData_DrawnObject>> none;
    for (const auto& record : LoadedFromSave() ? SaveData_Level::CurrentLoadedData->m_drawnObjectsData : none) {
        // The saved name is translated by NameToday before the lookup. If nothing is found, kind
        // is null, no restoring is tried, and the record is kept further down.
        const auto* kind = MatchObjectDefinition::Find(DrawnObject::NameToday(record->m_prefabName));
        bool restored = kind && Guard("restoring " + record->m_prefabName, [&] {
                            // The checked position is written back into the record before the
                            // object is made from it.
                            if (record->m_position)
                                record->m_position = Globals::WideLevelBoundsCheck(*kind, *record->m_position);
                            DrawnObject::LoadFromSave_Entity(record, false);
                        });
        // A missing table or a broken object must not cost the player anything.
        if (restored || DrawnObject::GuidMap.ContainsKey(record->m_guid)) continue;
        // Kept as it is, unless an object with its number is already on the board; keeping it then
        // would give that object a second record.
        unknownObjects.push_back(record);
        // Moves the counter past the number of a kept record: with the counter at 40 and a record
        // 57 it becomes 58, so no later object gets 57. Records numbered 0 are served only after
        // the loop, when all kept numbers have been passed.
        DrawnObject::s_guidCounter = std::max(DrawnObject::s_guidCounter, record->m_guid + 1);
    }
    // Damaged ones have no number; in the save each needs its own.
    for (const auto& record : unknownObjects)
        if (!record->m_guid) record->m_guid = DrawnObject::s_guidCounter++;
    // Reached on a fresh level as well, since the method does not return early without a save.
    Moments::BoardRestored(*m_ownerLevel);
}

SaveData_Board Board::GetSaveDataObject() const {
    SaveData_Board record;
    // Only an estimate: AllCells also holds walls and carpets, while fog cells, which the loop
    // does save, are not entered there by CreateFogCell.
    record.m_cellsData.reserve(AllCells.size());
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y)
            if (const Cell* cell = GetCellWithBoard(x, y)) record.m_cellsData.push_back(cell->GetSaveDataObject());
    record.m_fogMapData = m_fogMap->GetSaveDataObject();
    return record;
}

// ---- neighbours ----

void Board::SetCellDirectionalLinks(int x, int y) {
    // Links stay within one layer, and y grows upward. At the rim this asks for places such as x =
    // -1, so GetCellWithBoard has to answer those with null.
    for (Layer layer : {Layer::Ground, Layer::LeftWall, Layer::RightWall}) {
        Cell* cell = GetCellWithBoard(x, y, layer);
        if (!cell) continue;
        cell->m_left = GetCellWithBoard(x - 1, y, layer);
        cell->m_right = GetCellWithBoard(x + 1, y, layer);
        cell->m_down = GetCellWithBoard(x, y - 1, layer);
        cell->m_up = GetCellWithBoard(x, y + 1, layer);
        // Follows the four links, so that it finds the neighbours already set.
        cell->InitWallsAndTufts();
    }
}

void Board::SetAllCellDirectionalLinks() {
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) SetCellDirectionalLinks(x, y);
}

// After a cell has been replaced, the four beside it still point to the old one or to null, so
// their links are renewed too.
void Board::SetCellDirectionalLinks_PlusNeighbors(int x, int y) {
    SetCellDirectionalLinks(x, y);
    for (TvIndex by : {TvIndex{1, 0}, TvIndex{-1, 0}, TvIndex{0, 1}, TvIndex{0, -1}})
        if (InBoundsByIndex(x + by.x, y + by.y, true)) SetCellDirectionalLinks(x + by.x, y + by.y);
}

// ---- the outer ring: from each place of the rim the first cell inward ----

Cell* Board::GetFirstCellInLine(int x, int y, int xDelta, int yDelta, Layer layer) const {
    // The starting place itself counts. At least one delta must be non-zero, or an empty place
    // inside the board would loop forever.
    for (; InBoundsByIndex(x, y, false, layer); x += xDelta, y += yDelta)
        if (Cell* cell = GetCellWithBoard(x, y, layer)) return cell;
    return nullptr;
}

void Board::InitOutterRingDeadCells() {
    int right = m_widthInCells - 1, top = m_heightInCells - 1;
    for (Layer layer : {Layer::Ground, Layer::LeftWall, Layer::RightWall}) {
        auto add = [&](int x, int y, int xDelta, int yDelta) {
            Cell* cell = GetFirstCellInLine(x, y, xDelta, yDelta, layer);
            // The first cell inward can be the same from two sides, as with a cell that juts out
            // at a corner; the flag lets it in once.
            if (!cell || cell->IsOutterRingCell) return;
            cell->IsOutterRingCell = true;
            OutterRingCells.push_back(cell);
            // Records the state at loading; land healed afterwards is not taken out here.
            if (cell->Dead()) OutterRingDeadCells.push_back(cell);
        };
        // Goes round clockwise from the top left, and each side leaves its last corner to the
        // next. On a 4 by 3 board that makes 3 + 2 + 3 + 2 = 10 places, with no corner asked
        // twice.
        for (int x = 0; x < right; ++x) add(x, top, 0, -1);
        for (int y = top; y > 0; --y) add(right, y, -1, 0);
        for (int x = right; x > 0; --x) add(x, 0, 0, 1);
        for (int y = 0; y < top; ++y) add(0, y, 1, 0);
    }
}

void Board::SetCameraPositionIfNecessary() {
    // The first source that exists wins: the saved camera, the level's own row, the map's
    // cameraStart, a start tile already met in the death layer, and last the middle of the board.
    if (LoadedFromSave() && SaveData_Level::CurrentLoadedData->m_cameraData) return;
    CameraManager& camera = *CameraManager::Instance();
    const LevelData& row = m_ownerLevel->Data();
    // x and y are world coordinates and z is the zoom; the map's cameraStart below is in squares
    // and has to be converted.
    if (row.StartCameraVars) {
        camera.CenterAt(row.StartCameraVars->x, row.StartCameraVars->y);
        float zoom = row.StartCameraVars->z;
        // On a 4x3 screen an override above zero replaces the zoom outright; otherwise the row's
        // zoom is multiplied.
        if (GameLoader::UseAspect4x3())
            zoom = row.StartZoom4x3Override > 0 ? row.StartZoom4x3Override : zoom * LevelData::StartZoomMultiplierIf4x3;
        camera.SetZoom(zoom);
    } else if (m_mapData->cameraStart) {
        Vec2 start = MapGridToWorld(float(m_mapData->cameraStart->x), float(m_mapData->cameraStart->y));
        camera.CenterAt(start.x, start.y);
    } else if (!m_cameraLocationFoundInMapFile)
        camera.CenterAt(CenterX(), CenterY());
}

// ---- how much of the land lives ----

void Board::SetLandHealthStats(int& unhealedCellCount, int& healedCellCount, int& foggedCellCount) const {
    unhealedCellCount = healedCellCount = foggedCellCount = 0;
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            // Fog is asked first, because a fog cell found there would say nothing about the land
            // below. Such land is judged by the map and counts as unhealed, so the totals overlap:
            // 10 fogged squares, 7 of them with ground, add 10 to fogged and 7 to unhealed.
            if (m_fogMap->FoggedAt(x, y)) {
                ++foggedCellCount;
                unhealedCellCount += m_mapData->Ground().At(x, y) != nullptr;
            } else if (const Cell* cell = GetCellWithBoard(x, y))
                ++(cell->Dead() ? unhealedCellCount : healedCellCount);
        }
}
int Board::GetHealedCellCount() const {
    int unhealed, healed, fogged;
    SetLandHealthStats(unhealed, healed, fogged);
    return healed;
}
void Board::LogTotalDeadTilePoints() const {
    int sum = 0;
    // Relies on each cell in DeadCells having a death component with a level.
    for (const Cell* cell : DeadCells) sum += cell->DeathComponent()->m_deadLevel->HP;
    Log::Info("Death Count: {}", sum);
}

// ---- fog that has gone ----

void Board::LoadCellDuringGameplay_Unfogged(int x, int y, bool loadDeath) {
    if (Cell* fog = GetCellWithBoard(x, y); fog && fog->IsFogCell()) {
        // Taken off the board before it is destroyed, so that no lookup finds a dying cell and the
        // new one meets a free square.
        layers[int(Layer::Ground)].Set(x, y, nullptr);
        marks[int(Layer::Ground)].Set(x, y, 0);
        fog->Object().Destroy();
    }
    // Ground comes first, because the other two need its cell.
    for (MapTileLayerID layer : {MapTileLayerID::Ground, MapTileLayerID::Death, MapTileLayerID::Entities})
        if (layer != MapTileLayerID::Death || loadDeath)
            LoadCellFromMapData(m_mapData->Layer(layer).Get(x, y), x, y, layer);
    SetCellDirectionalLinks_PlusNeighbors(x, y);
    ObjectAnim::PlayCellAppears(x, y);
}

static const MatchObjectDefinition* KindOnMap(const MapData& map, int x, int y) {
    const TiledTile* tile = map.Entities().Get(x, y);
    return tile ? MatchObjectDefinition::Find(tile->PrefabName) : nullptr;
}

// The map names a large object at one square only; this lists the others it covers, counting right
// and up. An object 2 wide and 3 high at (4, 5) gives (4,6), (4,7), (5,5), (5,6) and (5,7). The
// list is empty for no object, a single tile, or a kind that needs no cell.
std::vector<TvIndex> Board::Fog_PreLoadCellEntity_GetDependentCellCoords(int x, int y) const {
    const MatchObjectDefinition* kind = KindOnMap(*m_mapData, x, y);
    if (!kind || !kind->RequiresCellPlacement || kind->AreaInTiles() <= 1) return {};
    std::vector<TvIndex> others;
    for (int dx = 0; dx < kind->WidthInTiles(); ++dx)
        for (int dy = 0; dy < kind->HeightInTiles(); ++dy) {
            if (!InBoundsByIndex(x + dx, y + dy, false)) {
                Log::Error("It appears that a multitile object is extending beyond the  Obj: {0}, at ({1},{2})",
                           kind->PrefabName, x, y);
                // Gives up the whole list rather than returning the part that lies on the board.
                return {};
            }
            if (dx || dy) others.push_back({x + dx, y + dy});
        }
    return others;
}

// Asks the map, since the object is not created while the fog lasts. A square without a known
// object gives false.
bool Board::FogCellHasOccoptAndStatic(int fogIndexX, int fogIndexY) const {
    const MatchObjectDefinition* kind = KindOnMap(*m_mapData, fogIndexX, fogIndexY);
    return kind && !kind->Draggable;
}
