// Where there is room: free cells and free places for objects of any size, ring by ring around a point.
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/core/DebugTool.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

using Layer = Enums::BoardPointType;
using Proximity = CellProximitySearchTypeID;

// ---- footprints ----

bool Board::Fits(int x, int y, int width, int height, Layer layer, uint8_t without) const {
    // The order matters: the bounds are tested first, so the loops read marks only on the board.
    // On a board 10 wide a footprint 2 wide fits at x = 8 but not at x = 9.
    const TvGrid<uint8_t>& cells = marks[int(layer)];
    if (x < 0 || y < 0 || x + width > m_widthInCells || y + height > m_heightInCells) return false;
    // One comparison asks two things of each square: that Exists is set, and that Fog and the bits
    // in without are clear. An occupied cell has the mark 1 + 4 = 5. With without = Taken, 5 & 7
    // is 5 and it fails; with without = 0, 5 & 3 is 1 and it passes.
    for (int cellY = y; cellY < y + height; ++cellY)
        for (int cellX = x; cellX < x + width; ++cellX)
            if ((cells.At(cellX, cellY) & (Exists | Fog | without)) != Exists) return false;
    return true;
}

uint8_t Board::Forbidden(const FootprintSearch& search) {
    // Whoever accepts occupied, dead and sticky cells alike accepts locked ones too. If even one
    // of the three is refused, Locked is refused with it: the defaults of FootprintSearch give 32
    // + 4 + 8 = 44.
    if (search.allowOccupiedCells && search.allowDeadCells && search.allowStickyCells) return 0;
    return uint8_t(Locked | (search.allowOccupiedCells ? 0 : Taken) | (search.allowDeadCells ? 0 : DeadLand) |
                   (search.allowStickyCells ? 0 : Sticky));
}

bool Board::IsSameBoardType(bool isWallDrawn, bool isCarpet, Layer layer) {
    // Ground suits every kind of object, even one for walls or carpets. The carpet layer asks for
    // isCarpet, and both wall layers ask for isWallDrawn.
    return layer == Layer::Ground || (layer == Layer::Carpet ? isCarpet : isWallDrawn);
}

bool Board::WouldMetaCellBeOverNullCell(int x, int y, int width, int height, Layer layer) const {
    // With no marks excluded, just existence and fog count, not what stands there. A footprint
    // that reaches past the edge of the board also gives true.
    return !Fits(x, y, width, height, layer, 0);
}
bool Board::WouldMetaCellBeOutOfBounds_OrOverNullCell(int x, int y, int width, int height, Layer layer,
                                                      bool isWallDrawn, bool isCarpet) const {
    return !IsSameBoardType(isWallDrawn, isCarpet, layer) || !Fits(x, y, width, height, layer, 0);
}

MetaCell Board::GetMetaCell(int x, int y, int width, int height, Layer layer, bool isWallDrawn, bool isCarpet) const {
    // The layer is all that is tested here. Whether the squares exist or are free is for the
    // caller to ask, by Fits or one of the two methods above.
    if (!IsSameBoardType(isWallDrawn, isCarpet, layer)) return {};
    return MetaCell(x, y, width, height, layer);
}

// ---- snapping ----

int Board::GetLowerLeftMetaCellCornerIndex(float center, int size) {
    // An odd size has a middle cell, and the centre lies somewhere in it: size 3 at 5.7 gives
    // int(4.7) = 4, so cells 4 to 6 around cell 5.
    if (size % 2 != 0) return int(center - float((size - 1) / 2));
    float corner = center - float((size - 2) / 2);
    int index = int(corner);
    // An even size has its middle on a line between cells, so the nearer line is chosen. Size 2 at
    // 5.7 gives corner 5 and the middle 6.0; at 5.3 it gives corner 4 and the middle 5.0. Exactly
    // one half goes to the lower one.
    return std::abs(corner) - std::abs(float(index)) > 0.5f ? index : index - 1;
}

// On a wall the one whose middle is nearest: cells lean there, so their rounded numbers tell too little.
static MetaCell NearestOnWall(const Board& board, Vec2 world, int width, int height, Layer wall) {
    MetaCell nearest;
    float least = std::numeric_limits<float>::max();
    for (int x = 0; x <= board.m_widthInCells - width; ++x)
        for (int y = 0; y <= board.m_heightInCells - height; ++y) {
            // Occupied places stay in the running; just those off the wall or under fog drop out.
            // If none is left, the result is the empty MetaCell.
            if (board.WouldMetaCellBeOverNullCell(x, y, width, height, wall)) continue;
            float distance = (board.CenterOf(x, y, wall, width, height) - world).Length();
            if (distance >= least) continue;
            least = distance;
            nearest = MetaCell(x, y, width, height, wall);
        }
    return nearest;
}

MetaCell Board::GetMetaCell_CenteredOnWorld(float worldX, float worldY, int width, int height, bool, bool isWallDrawn,
                                            bool isCarpet, bool, const MetaCell&) const {
    auto [point, layer] = MapWorldToGrid({worldX, worldY}, isCarpet, isWallDrawn);
    // Ground as the answer to a wall query means that the point lies beside all walls, and then
    // there is no place. Otherwise only the wall that was hit is searched.
    if (isWallDrawn)
        return layer == Layer::Ground ? MetaCell() : NearestOnWall(*this, {worldX, worldY}, width, height, layer);
    auto corner = [](float center, int size, int boardSize) {
        // The footprint is pushed back onto the board, first from the low edge and then from the
        // high one. Size 3 at 9.6 on a board of 10 gives corner 8, and as 8 + 3 > 10 it becomes 7.
        // A footprint larger than the board gets a negative corner, which Fits refuses.
        int index = std::max(GetLowerLeftMetaCellCornerIndex(center, size), 0);
        return index + size > boardSize ? boardSize - size : index;
    };
    int x = corner(point.x, width, m_widthInCells), y = corner(point.y, height, m_heightInCells);
    // What stands there is of no concern, so the result may be occupied. When a square is absent
    // or fogged, the ring search below starts from the middle of the corner cell; the added 0.5
    // keeps rounding from landing in a neighbour.
    if (Fits(x, y, width, height, layer, 0)) return MetaCell(x, y, width, height, layer);
    // The nearest that lies on cells, whatever they hold.
    return GetMetaCellNear(MapGridToWorld(float(x) + 0.5f, float(y) + 0.5f), 1, 1,
                           {.width = width,
                            .height = height,
                            .allowDeadCells = true,
                            .allowOccupiedCells = true,
                            .isCarpet = isCarpet,
                            .isWallDrawn = isWallDrawn});
}

MetaCell Board::GetMetaCell_CenteredOnDrawn(float worldX, float worldY, const DrawnObject& forObject,
                                            bool errorIfOverNullCell, const MetaCell& current) const {
    // Width and height depend on the flip, and the categories decide the layer, so a caller
    // needn't work out either for the object.
    const MatchObjectDefinition& kind = *forObject.Definition;
    return GetMetaCell_CenteredOnWorld(worldX, worldY, kind.WidthInTiles(forObject.m_IsFlip),
                                       kind.HeightInTiles(forObject.m_IsFlip), errorIfOverNullCell,
                                       kind.HasCategory(CategoryID::WallDrawn),
                                       kind.HasCategory(CategoryID::CarpetDrawn), forObject.m_IsFlip, current);
}

MetaCell Board::GetClosestMetaCellToScreenCenter(bool isWallDrawn, bool isCarpet, bool isFlip,
                                                 const MetaCell& current) const {
    Vec3 center = CameraManager::Instance()->ScreenCenterWorldCoords();
    return GetMetaCell_CenteredOnWorld(center.x, center.y, 1, 1, false, isWallDrawn, isCarpet, isFlip, current);
}

// ---- rings of footprints ----

static int SizeOrOne(int size, const char* what) {
    // A size below 1 is logged and the search goes on with 1, since FindRing adds the size of the
    // middle to the far edges of its rings.
    if (size >= 1) return size;
    DebugTool::LogError(
        "{} passed in as less than 1. 1 is minimum allowed. If you want to search from the middle, just set radius to "
        "0.",
        what);
    return 1;
}

// Around the edge of a rectangle from its upper left corner, clockwise, each place once.
template <class Visit>
static void WalkEdge(int left, int bottom, int right, int top, Visit&& visit) {
    // Each loop stops short of the corner with which the next begins, so a square of 3 by 3 gives
    // 2 + 2 + 2 + 2 = 8 places. For a single square no loop runs at all, which is why the callers
    // treat radius 0 by themselves.
    for (int x = left; x < right; ++x) visit(x, top);
    for (int y = top; y > bottom; --y) visit(right, y);
    for (int x = right; x > left; --x) visit(x, bottom);
    for (int y = bottom; y < top; ++y) visit(left, y);
}

// The nearest first. Of those equally far, two or three come in reverse, up to sixteen in the order of the walk.
template <class Spots>
static void SortByDistance(Spots& ring) {
    // std::sort promises no order among equals, so in a large ring the choice between equally near
    // places is not fixed by the walk.
    if (ring.size() > 16)
        return std::sort(ring.begin(), ring.end(),
                         [](const auto& a, const auto& b) { return a.distance < b.distance; });
    // The reversal comes before a sort that moves an entry past strictly farther ones only, so it
    // is what turns ties around. Distances 4, 4, 1 for A, B, C become C, B, A. Without it
    // GetMetaCellNear, which takes the front, would pick A before B.
    if (ring.size() < 4) std::reverse(ring.begin(), ring.end());
    for (size_t i = 1; i < ring.size(); ++i)
        for (size_t j = i; j > 0 && ring[j].distance < ring[j - 1].distance; --j) std::swap(ring[j], ring[j - 1]);
}

void Board::FindRing(const Middle& middle, int radius, const FootprintSearch& search, Layer layer,
                     std::vector<Spot>& ring) const {
    ring.clear();
    uint8_t without = Forbidden(search);
    auto take = [&](int x, int y) {
        if (!Fits(x, y, search.width, search.height, layer, without)) return;
        // The distance runs from lower left corner to lower left corner, not between the middles.
        // Squared whole numbers are enough for sorting and compare exactly.
        int byX = x - middle.x, byY = y - middle.y;
        ring.push_back({x, y, byX * byX + byY * byY});
    };
    // Radius 0 is one single place, with its corner on that of the middle, and needs no sorting.
    if (radius <= 0) return take(middle.x, middle.y);
    // Unless they may overlap the middle, those of the first ring touch it from outside.
    int outX = search.allowOverlapOfCenter ? 0 : 1 - search.width,
        outY = search.allowOverlapOfCenter ? 0 : 1 - search.height;
    // With the middle at (5, 5), 1 by 1, a footprint 2 wide and radius 1, corners run from x = 4
    // to 6 if overlap is allowed. If not, outX is -1 and they start at 3, covering 3 and 4. The
    // far side needs no such shift, as a footprint grows away from the middle there.
    WalkEdge(middle.x - radius + outX, middle.y - radius + outY, middle.x + radius + middle.width - 1,
             middle.y + radius + middle.height - 1, take);
    SortByDistance(ring);
}

MetaCell Board::GetMetaCellNear(Vec2 anchorWorld, int innerCellWidth, int innerCellHeight,
                                const FootprintSearch& search) const {
    Layer layer;
    // The search starts from a cell that exists, even if the point lies off the board. GetCellNear
    // also sets the layer on which all the rings are then walked.
    const Cell* anchor = GetCellNear(anchorWorld, search.isCarpet, search.isWallDrawn, layer);
    if (!anchor || !IsSameBoardType(search.isWallDrawn, search.isCarpet, layer)) return {};
    Middle middle{anchor->m_xIndex, anchor->m_yIndex, SizeOrOne(innerCellWidth, "innerCellWidth"),
                  SizeOrOne(innerCellHeight, "innerCellHeight")};
    // A negative radius becomes the distance to the farthest edge, so the whole layer can be
    // reached.
    int last = search.searchCellRadius < 0 ? MaxCellCountToEdgeOfBoardFrom(*anchor) : search.searchCellRadius;

    // Being in line along one axis is enough; a place that is in line on neither lies diagonally
    // to the middle.
    auto inLine = [&](const Spot& spot) {
        return MetaCell::LinesUp(spot.x, search.width, middle.x, middle.width) ||
               MetaCell::LinesUp(spot.y, search.height, middle.y, middle.height);
    };
    std::optional<Spot> best;
    for (int radius = 0; radius <= last; ++radius) {
        // The member ring serves as the buffer and is refilled for each radius, so best holds a
        // copy of the spot and not a pointer into it.
        FindRing(middle, radius, search, layer, ring);
        if (ring.empty()) continue;
        // The nearest place of the first ring that has any is kept as a fallback, should no place
        // in line turn up.
        if (!best) best = ring.front();
        if (search.adjacency == CellAdjacencySearchTypeID::AllowAll) break;
        auto preferred = std::find_if(ring.begin(), ring.end(), inLine);
        if (preferred != ring.end()) best = *preferred;
        // If ring 1 has just a diagonal place and ring 2 one in line, PreferCloser stops with the
        // diagonal one, while RandomFromAll goes on and takes that of ring 2. Nothing is drawn at
        // random here.
        if (preferred != ring.end() || search.proximity == Proximity::PreferCloser) break;
    }
    return best ? MetaCell(best->x, best->y, search.width, search.height, layer) : MetaCell();
}

MetaCell Board::GetEmptyMetaCellNearWithVec2(Vec2 anchorWorld, int innerCellWidth, int innerCellHeight,
                                             const FootprintSearch& search) const {
    // The copy overrides whatever the caller set for occupied cells. Forbidden then excludes Taken
    // and Locked in every case.
    FootprintSearch forEmpty = search;
    forEmpty.allowOccupiedCells = false;
    return GetMetaCellNear(anchorWorld, innerCellWidth, innerCellHeight, forEmpty);
}
MetaCell Board::GetEmptyMetaCellNearWithMeta(const MetaCell& searchAround, const FootprintSearch& search) const {
    const Cell* anchor = searchAround.Anchor();
    if (!anchor) return {};
    // The anchor's middle and the size together rebuild the rectangle around which to look. The
    // layer comes from the flags in search, not from searchAround, so the two have to agree.
    return GetEmptyMetaCellNearWithVec2(anchor->Center(), searchAround.m_widthInCells, searchAround.m_heightInCells,
                                        search);
}

// ---- single cells ----

std::vector<Cell*> Board::GetCellRing(Cell& center, int radius, Layer layer) const {
    if (radius <= 0) return {&center};
    std::vector<Cell*> found;
    // Squares without a cell are left out, so near an edge the ring holds fewer than 8 * radius
    // cells. Those that remain keep the clockwise order.
    WalkEdge(center.m_xIndex - radius, center.m_yIndex - radius, center.m_xIndex + radius, center.m_yIndex + radius,
             [&](int x, int y) {
                 if (InBoundsByIndex(x, y, true, layer)) found.push_back(GetCellWithBoard(x, y, layer));
             });
    return found;
}

int Board::MaxCellCountToEdgeOfBoardFrom(const Cell& start) const {
    // From (3, 2) on a board of 10 by 8 this is the largest of 3, 7, 2 and 6, so 7. Towards the
    // high edges it counts the starting square as well; the surplus ring costs a walk and finds
    // nothing.
    return std::max(
        {start.m_xIndex, m_widthInCells - start.m_xIndex, start.m_yIndex, m_heightInCells - start.m_yIndex});
}

// Column by column, as the cells were made; of two equally near ones the earlier stays.
Cell* Board::NearestCell(Vec2 world, Layer layer, uint8_t without) const {
    const TvGrid<uint8_t>& cells = marks[int(layer)];
    // These indices remain when no cell passes; GetCellNear counts on getting null for them.
    TvIndex nearest{-1, -1};
    float least = std::numeric_limits<float>::max();
    for (int x = 0; x < m_widthInCells; ++x)
        for (int y = 0; y < m_heightInCells; ++y) {
            if ((cells.At(x, y) & (Exists | Fog | without)) != Exists) continue;
            // Measured in the world and not in the grid, where a step along x or y needn't look
            // equally long in all directions.
            Vec2 way = CenterOf(x, y, layer) - world;
            float distance = way.x * way.x + way.y * way.y;
            if (distance < least) nearest = {x, y}, least = distance;
        }
    return GetCellWithBoard(nearest.x, nearest.y, layer);
}

Cell* Board::GetCellNear(Vec2 nearWorld, bool isCarpet, bool isWallDrawn, Layer& layer) const {
    auto [point, found] = MapWorldToGrid(nearWorld, isCarpet, isWallDrawn);
    // Beside all walls, the one counts on which there was room.
    bool isSubstitute = isWallDrawn && found == Layer::Ground;
    // This is the wall that the last BoardTooFullFor or CheckLeftWall left behind, so that
    // question has to come before the placing. It is still Ground if no wall had room.
    layer = isSubstitute ? m_EmptyWallBoard : found;
    uint8_t without = isWallDrawn ? Taken : 0;
    // Rounding down matters below zero: -0.3 becomes -1, off the board, where a cast would give
    // cell 0.
    int x = int(std::floor(point.x)), y = int(std::floor(point.y));
    Cell* under = GetCellWithBoard(x, y, layer);
    // The test of under comes first, as it keeps indices off the board away from the marks.
    if (under && (marks[int(layer)].At(x, y) & (Exists | Fog | without)) == Exists) return under;
    if (Cell* nearest = NearestCell(nearWorld, layer, without)) return nearest;
    // No cell of the layer passes, so the one under the point is returned though it is fogged or,
    // on a wall, taken. Callers must check the result again, as GetMetaCellNear and
    // GetEmptyCellNear do through Fits.
    if (under) return under;
    DebugTool::LogError("Ended with a null cell in GetCellNear(), which should be impossible.");
    // A last try for a point beside all walls: the right wall, this time with occupied cells
    // accepted.
    if (!isSubstitute) return nullptr;
    layer = Layer::RightWall;
    return InBoundsByIndex(x, y, true, layer) ? GetCellWithBoard(x, y, layer) : NearestCell(nearWorld, layer, 0);
}

Cell* Board::GetEmptyCellNear(Vec2 nearPosition, int searchCellRadius, Proximity searchType, bool allowDeadCells,
                              bool isCarpet, bool isWallDrawn) const {
    Layer layer;
    Cell* center = GetCellNear(nearPosition, isCarpet, isWallDrawn, layer);
    if (!center) return nullptr;
    int last = searchCellRadius < 0 ? MaxCellCountToEdgeOfBoardFrom(*center) : searchCellRadius;
    uint8_t without = allowDeadCells ? Taken : Taken | DeadLand;
    auto take = [&](int x, int y) {
        // The distance is left at 0, since the pick below is random and nothing gets sorted.
        if (Fits(x, y, 1, 1, layer, without)) ring.push_back({x, y, 0});
    };
    ring.clear();
    take(center->m_xIndex, center->m_yIndex);
    // PreferCloser ends with the first ring that has a free cell, and the centre counts as such a
    // ring: if it is free, it is the answer. RandomFromAll gathers every ring up to last, so far
    // cells are as likely as near ones.
    for (int radius = 1; radius <= last && (ring.empty() || searchType == Proximity::RandomFromAll); ++radius)
        WalkEdge(center->m_xIndex - radius, center->m_yIndex - radius, center->m_xIndex + radius,
                 center->m_yIndex + radius, take);
    if (ring.empty()) return nullptr;
    Spot found = Globals::RandomElement(ring);
    return GetCellWithBoard(found.x, found.y, layer);
}

Vec2 Board::GetEmptyWorldPointNear(Vec2 nearPosition, int searchCellRadius, Proximity searchType, bool allowDeadCells,
                                   bool isCarpet, bool isWallDrawn) const {
    const Cell* cell =
        GetEmptyCellNear(nearPosition, searchCellRadius, searchType, allowDeadCells, isCarpet, isWallDrawn);
    // The caller gets its own point back if there is no room, so the result alone doesn't tell
    // whether a cell was found.
    if (!cell) return nearPosition;
    Box area = cell->GroundArea();
    float x = Globals::Random(area.min.x, area.max.x);
    return {x, Globals::Random(area.min.y, area.max.y)};
}

// ---- is there room? ----

bool Board::HasRoom(const CellList& corners, Layer layer, int width, int height) const {
    // The corner of a free place is itself a free cell, so trying the listed cells misses none.
    // The wall list mixes both walls; only the numbers of a cell are used, and Fits tests them on
    // the given layer. Sticky cells count as room.
    return std::any_of(corners.begin(), corners.end(), [&](Cell* cell) {
        return Fits(cell->m_xIndex, cell->m_yIndex, width, height, layer, Taken | DeadLand | Locked);
    });
}

bool Board::BoardTooFullFor(const MatchObjectDefinition& definition, bool isFlip, bool isFixPos) {
    // Cleared first, so that no early return leaves the wall of an earlier question for
    // IsCheckLeftWallEmpty and GetCellNear.
    m_EmptyWallBoard = Layer::Ground;
    if (!definition.RequiresCellPlacement) return false;
    bool wall = definition.HasCategory(CategoryID::WallDrawn), carpet = definition.HasCategory(CategoryID::CarpetDrawn);
    const CellList& corners = wall ? EmptyLivingCells_Wall : carpet ? EmptyLivingCells_Capter : EmptyLivingCells_Ground;
    Layer layer = wall ? Layer::RightWall : carpet ? Layer::Carpet : Layer::Ground;
    int width = definition.WidthInTiles(isFlip), height = definition.HeightInTiles(isFlip), area = width * height;

    // A single cell needs no footprint, so the lists answer by themselves. For walls the right one
    // is asked before the left, and the first with a free cell is remembered.
    if (area == 1) {
        auto hasFree = [&](Layer on) {
            return std::any_of(corners.begin(), corners.end(),
                               [&](Cell* cell) { return cell->Layer() == on && !cell->IsLockedKeyhole(); });
        };
        if (!wall) return !hasFree(layer);
        for (Layer side : {Layer::RightWall, Layer::LeftWall})
            if (hasFree(side)) {
                m_EmptyWallBoard = side;
                return false;
            }
        return true;
    }
    // A cheap refusal before the search. With isFixPos two cells must be left over, so 2 by 2
    // needs 6 empty ones instead of 4. For walls the count covers both together, so passing it
    // proves nothing yet.
    if (int(corners.size()) < area + (isFixPos ? 2 : 0)) return true;
    if (HasRoom(corners, layer, width, height)) {
        if (wall) m_EmptyWallBoard = Layer::RightWall;
        return false;
    }
    // HasRoom has looked at the right wall only, so an object for walls gets its second chance on
    // the left one.
    return !wall || CheckLeftWall(definition);
}

// True means no room, as in BoardTooFullFor. On failure m_EmptyWallBoard keeps its value, so after
// a direct call it may still come from an earlier question.
bool Board::CheckLeftWall(const MatchObjectDefinition& definition) {
    // What hangs there is mirrored.
    if (!HasRoom(EmptyLivingCells_Wall, Layer::LeftWall, definition.WidthInTiles(true), definition.HeightInTiles(true)))
        return true;
    m_EmptyWallBoard = Layer::LeftWall;
    return false;
}

bool Board::BoardTooFullForByPrefabName(const std::string& prefabName, bool isFlip) {
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(prefabName);
    // An unknown name counts as too full, so nothing is made from it. The last argument asks for
    // the two spare cells when the object covers more than one.
    return !definition || BoardTooFullFor(*definition, isFlip, true);
}

// ---- what stands where ----

template <class Accepts>
static std::vector<MetaCell> PlacesOf(const Board& board, bool allowDeadCells, Accepts&& accepts) {
    std::vector<MetaCell> places;
    for (const Board::CellList* cells : {&board.LivingCells, &board.DeadCells}) {
        if (cells == &board.DeadCells && !allowDeadCells) break;
        for (Cell* cell : *cells) {
            DrawnObject* occupant = cell->m_occupant;
            // Every cell under a large object points to the same occupant. Counting it just at its
            // anchor lists an object of 2 by 2 once instead of four times. The anchor also decides
            // whether it belongs to living or dead land.
            if (occupant && occupant->m_metaCell.Anchor() == cell && accepts(*occupant->Definition))
                places.push_back(occupant->m_metaCell);
        }
    }
    return places;
}

std::vector<MetaCell> Board::GetMetaCellsWithOccupantOfType(const MatchObjectDefinition& defToMatch,
                                                            bool allowDeadCells) const {
    // Kinds are compared by address, so an equal copy of a definition would match nothing.
    return PlacesOf(*this, allowDeadCells, [&](const MatchObjectDefinition& kind) { return &kind == &defToMatch; });
}

std::vector<MetaCell> Board::GetMetaCellsWithOccupantOfSameChainAs(const std::string& chain, int chainIndexToBiasToward,
                                                                   bool allowDeadCells) const {
    std::vector<MetaCell> places = PlacesOf(*this, allowDeadCells, [&](const MatchObjectDefinition& kind) {
        return kind.HasChain() && kind.EnglishChainName == chain;
    });
    // A negative index means no preference, and the whole chain is returned.
    if (chainIndexToBiasToward < 0) return places;
    auto away = [&](const MetaCell& place) {
        // Anchor and occupant can be followed without a test, because PlacesOf has just found each
        // place through them.
        return std::abs(place.Anchor()->m_occupant->Definition->ChainPosition - chainIndexToBiasToward);
    };
    int least = INT_MAX;
    for (const MetaCell& place : places) least = std::min(least, away(place));
    // All places that share the least difference stay, on either side: with 3 wanted and positions
    // 2, 4 and 5 present, those at 2 and 4 remain.
    std::erase_if(places, [&](const MetaCell& place) { return away(place) != least; });
    return places;
}

std::vector<Cell*> Board::GetDeadCellsClosestTo(Vec2 searchStart, int numToFind,
                                                DeadCellSearchID deadSearchType) const {
    struct Found {
        float distance;
        Cell* cell;
    };
    std::vector<Found> dead;
    for (Cell* cell : DeadCells) {
        if (deadSearchType == DeadCellSearchID::NeedsHealing && !cell->NeedsMoreHealing()) continue;
        Vec2 way = cell->Center() - searchStart;
        dead.push_back({way.x * way.x + way.y * way.y, cell});
    }
    // The stable sort leaves equally far cells in the order of DeadCells, so the same board gives
    // the same choice.
    std::stable_sort(dead.begin(), dead.end(), [](const Found& a, const Found& b) { return a.distance < b.distance; });
    std::vector<Cell*> nearest;
    // The index is cast to int and not the number to size_t, so a negative numToFind gives an
    // empty list. Fewer cells than asked for come back when there are too few.
    for (size_t i = 0; i < dead.size() && int(i) < numToFind; ++i) nearest.push_back(dead[i].cell);
    return nearest;
}

Cell* Board::GetRandomEmptyCell() const { return Globals::RandomElement(EmptyCells); }
Cell* Board::GetRandomLivingCell(bool preferEmpty) const {
    // Without an empty ground cell the preference is dropped, so the cell returned may be
    // occupied.
    return Globals::RandomElement(preferEmpty && !EmptyLivingCells_Ground.empty() ? EmptyLivingCells_Ground
                                                                                  : LivingCells);
}

void Board::UpdateOffGridMatchLocations(const std::vector<DrawnObject*>& objectsOfType) {
    // The old lists go before the new ones are built, or an object that moved would stay listed in
    // its former cell. Each call thus replaces what the last one left, even for another type. The
    // member is emptied by the exchange, and cells that are gone by now are skipped.
    for (Cell* cell : std::exchange(hoveredCells, {}))
        if (cell) cell->ClearOffGridMatchObjects();
    for (DrawnObject* object : objectsOfType) {
        Cell* cell = GetCell(object->Position2D(), object->HasCategory(CategoryID::CarpetDrawn),
                             object->HasCategory(CategoryID::WallDrawn));
        if (!cell) continue;
        cell->AddOffGridMatchObject(*object);
        // Two objects over one cell enter it twice; at the next call it is simply cleared twice.
        hoveredCells.push_back(cell);
    }
}
