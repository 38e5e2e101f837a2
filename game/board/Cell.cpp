/*
 * Runs one square of the board: what stands on it, whether its land is dead, its keyhole, and the
 * walls and tufts at its edges. The cell's own fields are the source; Mark copies them into the
 * board's grid of flags, and the occupant and death methods also move the cell between the board's
 * lists, so a change has to reach whichever of these copies depend on it. Death comes in through
 * AddDeadeningProgress or MakeDead and leaves through CellReturnedToLife, which the death
 * component's revival event calls. Partner searches, healing and the unlocking of fog spread
 * through the four neighbor references.
 */
#include "game/board/Cell.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/save/records/BoardRecords.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Cell, groundPicture, VerticalFaceLocator, VerticalFacePrefabOverride, TuftLocators, TuftPrefabs, sticky)

void Cell::Initialize(Board& board, int xIndex, int yIndex, Enums::BoardPointType on,
                      const std::string& cellPrefabName) {
    SetEnabled(false);  // it steps only while something kills it
    m_board = &board;
    m_xIndex = xIndex;
    m_yIndex = yIndex;
    layer = on;
    m_PrefabName = cellPrefabName;
    Vec2 center = board.CenterOf(xIndex, yIndex, layer);
    Object().SetParent(&board.Object());
    // The y of the center doubles as the depth, so cells in different rows lie at different
    // depths.
    Object().SetPosition({center, center.y});
    // Comes last because the flags are written at the layer and indices set above.
    Mark();
}

// Builds the flags anew from the fields instead of switching single bits, so a flag vanishes once
// its cause is gone. It has to be called after each change to a field read here. A fogged cell
// with an occupant, for example, gets Exists, Fog and Taken.
void Cell::Mark() const {
    uint8_t marks = Board::Exists;
    if (isFogCell) marks |= Board::Fog;
    if (m_occupant) marks |= Board::Taken;
    // Tests the bare reference, not Dead(), so a doomed death component still marks the land until
    // the reference is cleared.
    if (m_deathComponent) marks |= Board::DeadLand;
    if (sticky) marks |= Board::Sticky;
    if (IsLockedKeyhole()) marks |= Board::Locked;
    m_board->marks[int(layer)].Set(m_xIndex, m_yIndex, marks);
}

std::string Cell::UniqueCellID() const { return fmt::format("Cell[{0},{1}]", m_xIndex, m_yIndex); }
std::string Cell::ToString() const {
    return UniqueCellID() + (m_occupant ? m_occupant->Object().Name() + ")" : "empty)");
}
void Cell::LogCell() const {
    DebugTool::Log("occupant: {}", m_occupant ? m_occupant->Object().Name() : "");
    DebugTool::Log("overlapOccupant: {}", m_overlapOccupant ? m_overlapOccupant->Object().Name() : "");
}

bool Cell::ContainsPoint(Vec3 position, bool isCarpet, bool isWallDrawn) const {
    Vec2 point = m_board->MapWorldToGrid(position.Flat(), isCarpet, isWallDrawn).position;
    // The sign is tested before the cast because int() cuts toward zero: -0.4 would become 0 and
    // wrongly match the first column or row.
    return point.x >= 0 && point.y >= 0 && int(point.x) == m_xIndex && int(point.y) == m_yIndex;
}

Box Cell::GroundArea() const {
    // Without a picture the result is a box with no extent at the cell's position.
    return groundPicture ? groundPicture->WorldBounds() : Box::Around(Object().Position(), {});
}

// ---- who may stand here ----

bool Cell::Occupied() const { return m_occupant; }
bool Cell::OverlapOccupied() const { return m_overlapOccupant; }
// Goes by the definition, not by the object's momentary state. CheckSingleCell uses it to stop the
// healing wave at such an occupant.
bool Cell::FullAndStatic() const {
    return m_occupant && !m_occupant->Definition->Draggable &&
           !m_occupant->HasCategory(CategoryID::TriggleDeathMission);
}

// Dead land takes nobody, a locked keyhole only its key.
bool Cell::Refuses(const DrawnObject& object) const {
    // The key is recognized by prefab name. With no key definition nothing fits, and a locked
    // keyhole then refuses every object.
    bool fits = KeyObjectDefinition && object.Definition->PrefabName == KeyObjectDefinition->PrefabName;
    return Dead() || (IsLockedKeyhole() && !fits);
}

bool Cell::CanBeOccupiedBy(const DrawnObject& newOccupant) const {
    // The present occupant counts as allowed, so an object may ask about the cell it already
    // stands on.
    return !Refuses(newOccupant) && (!m_occupant || m_occupant == &newOccupant);
}

bool Cell::CanBeOverlapOccupiedBy(const DrawnObject& newOccupant) const {
    if (Refuses(newOccupant)) return false;
    if (m_occupant) {
        const MatchObjectDefinition &there = *m_occupant->Definition, &coming = *newOccupant.Definition;
        // Two of a kind, or a wildcard on anything else.
        bool merge = coming.IsDurostone() ? !there.IsDurostone() : &there == &coming;
        // A failed kind test isn't final, since the occupant may still accept the newcomer by its
        // input category. For two durostones the merge test is false, so the category is their
        // only way in.
        if (!merge && !m_occupant->IsValidInputCategoryMatch(&newOccupant)) return false;
    }
    return !m_overlapOccupant || m_overlapOccupant == &newOccupant;
}

bool Cell::OccupantsCanBePushedOutAndOccupiedBy(const DrawnObject& pusher) const {
    // Stricter than Refuses: a locked keyhole turns away even its own key here, because this is
    // about pushing and not about placing.
    if (Dead() || IsLockedKeyhole()) return false;
    return !m_occupant || m_occupant == &pusher || m_occupant->IsInADraggableState();
}

bool Cell::HasAnyEmptyAdjacentLivingCells() const {
    for (const Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor && neighbor->EmptyAndAlive()) return true;
    return false;
}

// ---- occupants, and the lists of the board ----

static auto FindIn(Board::CellList& list, Cell& cell) {
    return std::find_if(list.begin(), list.end(),
                        [wanted = Ref<Cell>(cell)](const Ref<Cell>& each) { return each.Same(wanted); });
}
// The result tells whether the list changed. Callers chain on it, so a cell enters the second list
// only if it really left the first.
static bool Remove(Board::CellList& list, Cell& cell) {
    auto found = FindIn(list, cell);
    if (found == list.end()) return false;
    list.erase(found);
    return true;
}
// Keeps out duplicates, because Remove erases just one entry and a second would stay behind.
static bool AddOnce(Board::CellList& list, Cell& cell) {
    if (FindIn(list, cell) != list.end()) return false;
    list.push_back(cell);
    return true;
}

static Board::CellList& EmptyLivingFor(Board& board, const DrawnObject& object) {
    // Wall comes before carpet, so an object in both categories is counted in the wall list.
    if (object.HasCategory(CategoryID::WallDrawn)) return board.EmptyLivingCells_Wall;
    return object.HasCategory(CategoryID::CarpetDrawn) ? board.EmptyLivingCells_Capter : board.EmptyLivingCells_Ground;
}

bool Cell::SetOccupant(DrawnObject& newOccupant) {
    // A full cell is never overwritten, not even with the object it already holds; the caller has
    // to clear it first and check the result.
    if (m_occupant) {
        DebugTool::LogError(
            "Trying to set the occupant of a cell that's already full.\nExisting occupant: {0} \nNew occupant: {1}",
            m_occupant->Object().Name(), newOccupant.Object().Name());
        return false;
    }
    m_occupant = newOccupant;
    Mark();
    Remove(m_board->EmptyCells, *this);
    // Only a cell that was listed as empty living land moves to the used ones. Dead land was taken
    // off the ground list and put among the used cells when it died.
    if (Remove(EmptyLivingFor(*m_board, newOccupant), *this)) AddOnce(m_board->UsingCells, *this);
    // Called last, so that the object meets a cell whose reference, flags and lists already agree.
    newOccupant.TryAddDeathComponents();
    return true;
}

void Cell::ClearOccupant() {
    // Kept because its category picks the list to which the cell returns, and the goal below needs
    // it after the reference is gone.
    DrawnObject* former = m_occupant;
    m_occupant = nullptr;
    Mark();
    AddOnce(m_board->EmptyCells, *this);
    // Dead land stays among the used cells even when nothing stands on it. On living land that
    // held a ground object, the cell joins EmptyLivingCells_Ground and leaves UsingCells.
    if (former && !Dead() && AddOnce(EmptyLivingFor(*m_board, *former), *this)) Remove(m_board->UsingCells, *this);
    // The occupant must be cleared before the healing: if that revives the cell,
    // CellReturnedToLife reads m_occupant to choose between freeing the occupant and listing the
    // cell as empty.
    if (!Dead()) return;
    // Pulling something off dead land heals it.
    m_deathComponent->InstantHeal(k_pointMultiplierForHealingDeadTileByPullingObjectFromIt);
    if (former) GoalManager::MatchOnDeadLand(*former);
}

bool Cell::SetOverlapOccupant(DrawnObject& newOverlapOccupant) {
    if (m_overlapOccupant) {
        DebugTool::LogError(
            "Trying to set the Overlap Occupant of a cell that's already got one. Existing Overlap Occupant: {0} New "
            "Overlap Occupant: {1}",
            m_overlapOccupant->Object().Name(), newOverlapOccupant.Object().Name());
        return false;
    }
    // The overlapping object changes neither flags nor lists; for the board, only m_occupant makes
    // a cell taken.
    m_overlapOccupant = newOverlapOccupant;
    return true;
}
void Cell::ClearOverlapOccupant() { m_overlapOccupant = nullptr; }

void Cell::HighlightRed() {
    // Made on first use and then only switched on and off. It is tested again below since the
    // prefab may yield nothing.
    if (!m_redHighlight) m_redHighlight = Globals::CreateFromPrefabAt("Highlight_Red1x1", Object().Position());
    if (m_redHighlight) m_redHighlight->SetActive(true);
}
void Cell::Unhighlight() {
    if (m_redHighlight) m_redHighlight->SetActive(false);
}

// ---- merge partners ----

void Cell::RecursiveFindMatches(const MatchObjectDefinition& definition, Partners& matchPartners,
                                DrawnObject& requestor) const {
    // This walk claims what it finds, so the partners in the list are reserved for the requestor.
    // To ask without binding anything, use the NoReservation form.
    DrawnObject* occupant = m_occupant;
    if (!occupant) return;
    // Two durostones don't qualify by being the same kind; they need the category match.
    bool qualifies = (occupant->Definition == &definition && !definition.IsDurostone()) ||
                     requestor.IsValidInputCategoryMatch(occupant);
    // A claimed one refuses the next claim, by which the walk ends.
    if (!qualifies || !occupant->TryClaimForMatch(requestor)) return;
    matchPartners.push_back(occupant);
    if (occupant->m_metaCell)
        occupant->m_metaCell.FindAvailableMatchesFor_Recursive(definition, matchPartners, requestor);
    else
        DebugTool::LogError("ERROR: Found a match partner through a cell, but the partner's m_metaCell is null: {}",
                            occupant->Object().Name());
}

void Cell::RecursiveFindMatches_NoReservation(const MatchObjectDefinition& definition, Partners& matchPartners,
                                              DrawnObject& requestor, std::vector<const Cell*>& cellsChecked) const {
    // Nothing is claimed here, so the list of checked cells is what ends the walk. It must be one
    // list for the whole search, and a cell enters it before its occupant is judged, so cells that
    // don't match are also looked at once.
    if (std::find(cellsChecked.begin(), cellsChecked.end(), this) != cellsChecked.end()) return;
    cellsChecked.push_back(this);
    DrawnObject* occupant = m_occupant;
    if (!occupant || (occupant->Definition != &definition && !requestor.IsValidInputCategoryMatch(occupant))) return;
    matchPartners.push_back(occupant);
    if (occupant->m_metaCell)
        occupant->m_metaCell.FindAvailableMatchesFor_Recursive_NoReservation(definition, matchPartners, requestor,
                                                                             cellsChecked);
}

// ---- partners off the grid ----

void Cell::AddOffGridMatchObject(DrawnObject& object) { m_offGridMatchObjects.push_back(object); }

std::vector<DrawnObject*> Cell::GetOffGridObjectsAboveMe() const {
    std::vector<DrawnObject*> above;
    // Goes through every off-grid object and maps each with its own carpet and wall flags, because
    // the mapping to the grid depends on them.
    for (DrawnObject* object : DrawnObject::OffGridObjects)
        if (ContainsPoint(object->Position(), object->HasCategory(CategoryID::CarpetDrawn),
                          object->HasCategory(CategoryID::WallDrawn)))
            above.push_back(object);
    return above;
}

bool Cell::CheckForOffGridMatchPartners(DrawnObject& masterObject, Partners& matchPartners) const {
    DrawnObject* first = m_offGridMatchObjects.empty() ? nullptr : m_offGridMatchObjects.front().Get();
    if (!first || first->Definition != masterObject.Definition) return false;  // left from the search for another kind
    // The size is compared afterwards to tell whether this cell added anyone. Objects already
    // claimed add nothing on a second visit, so the result is then false.
    size_t before = matchPartners.size();
    for (DrawnObject* object : m_offGridMatchObjects)
        if (object && object != &masterObject && object->TryClaimForMatch(masterObject))
            matchPartners.push_back(object);
    return matchPartners.size() > before;
}

void Cell::RecursiveFindMatches_OffGrid(DrawnObject& masterObject, Partners& matchPartners) {
    // The search goes on only through cells that gave a new partner. This keeps the group
    // connected and ends the recursion, as neighbors that lead back to each other find nothing
    // left to claim.
    if (!CheckForOffGridMatchPartners(masterObject, matchPartners)) return;
    for (Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor) neighbor->RecursiveFindMatches_OffGrid(masterObject, matchPartners);
}

void Cell::FindAvailableMatchesFor_OffGrid(DrawnObject& masterObject, Partners& matchPartners) {
    // The result is ignored on purpose: the first cell may hold only the master object, which is
    // skipped, and its neighbors must still be searched.
    CheckForOffGridMatchPartners(masterObject, matchPartners);
    for (Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor) neighbor->RecursiveFindMatches_OffGrid(masterObject, matchPartners);
}

// ---- walls and tufts ----

static SceneObject* MakeAt(const std::string& prefabName, SceneObject& locator) {
    SceneObject* made = Globals::CreateFromPrefab(prefabName);
    // The local position is zeroed after the parent is set, because it is measured from the
    // parent; the piece then sits right on its locator.
    if (made) made->SetParent(&locator, false), made->SetLocalPosition({});
    return made;
}

// Below the front edges of the land one looks at its side.
bool Cell::InitWalls() {
    if (!VerticalFaceLocator) return false;
    bool atFront = !m_left || !m_down;
    // Nothing to do when the wall is already as it should be: present at the front, or absent
    // elsewhere. At the front without a wall the test is true == false, so the work goes on. The
    // result of the method tells whether something changed.
    if (atFront == bool(m_wall)) return false;
    if (!atFront) {
        m_wall->Destroy();
        m_wall = nullptr;
        return true;
    }
    std::string name = VerticalFacePrefabOverride;
    // A friend's camp is no level, but looks like the home.
    const Level* level = Game::CurrentLevel();
    const LevelData* row = level ? &level->Data() : LevelDataManager::Item(Globals::k_homeLevelID);
    // The cell's own override wins over the level's wall.
    if (row && name.empty()) name = row->FogCellWallPrefabName;
    if (name.empty()) return false;
    m_wall = MakeAt(name, *VerticalFaceLocator);
    return m_wall;
}

bool Cell::InitTufts() {
    if (TuftLocators.empty() || TuftPrefabs.empty()) return false;
    if (TuftLocators.size() != 4 || TuftPrefabs.size() != 4) {
        DebugTool::LogError("Cell has wrong number of tuft locators or tuft prefabs. Check the cell: {}",
                            Object().Name());
        return false;
    }
    bool changed = false;
    // The order up, right, down, left is fixed: entry n of TuftLocators, TuftPrefabs and m_tufts
    // belongs to neighbor n.
    const Cell* neighbors[] = {m_up, m_right, m_down, m_left};
    for (size_t side = 0; side < 4; ++side) {
        Ref<SceneObject>& tuft = m_tufts[side];
        // A tuft stands only on a side without a neighbor. Calling this again after the land has
        // grown removes those that now lie between two cells.
        if (neighbors[side] && tuft) {
            tuft->Destroy();
            tuft = nullptr;
            changed = true;
        } else if (!neighbors[side] && !tuft && !TuftPrefabs[side].empty()) {
            tuft = MakeAt(TuftPrefabs[side], *TuftLocators[side]);
            changed = true;
        }
    }
    return changed;
}

void Cell::InitWallsAndTufts() {
    bool walls = InitWalls();
    // InitTufts stands first in the condition so that it runs every time; behind the walls flag it
    // would be skipped whenever a wall had changed. The dead look is refreshed only if the set of
    // renderers may differ.
    if ((InitTufts() || walls) && Dead()) m_deathComponent->UpdateRendererSetAndAlignVisuals();
}

// ---- dead land ----

Component_FilledWithDeath* Cell::DeathComponent() const { return m_deathComponent; }
// A doomed component counts as no longer dead, although the reference may still be there.
bool Cell::Dead() const { return m_deathComponent && !m_deathComponent->IsDoomed(); }
int Cell::DeadLevelNumber() const {
    return Dead() && m_deathComponent->m_deadLevel ? m_deathComponent->m_deadLevel->Level : 0;
}
bool Cell::NeedsMoreHealing() const { return m_deathComponent && m_deathComponent->NeedsMoreHealing(); }

// The cell must not have a death component yet, because DeadCells takes it without looking for a
// duplicate. The caller still has to give the new component its level or its saved state.
Component_FilledWithDeath& Board::AddDeathComponentToCell(Cell& cell) {
    auto& death = cell.Object().Add<Component_FilledWithDeath>();
    cell.m_deathComponent = death;
    // This is the way back: the revival event leads to CellReturnedToLife, which undoes the list
    // changes made below.
    death.Event_OnRevived.Add(&cell, &Cell::CellReturnedToLife);
    cell.Mark();
    DeadCells.push_back(cell);
    if (cell.IsOutterRingCell) AddOnce(OutterRingDeadCells, cell);
    Remove(EmptyLivingCells_Ground, cell);
    Remove(LivingCells, cell);
    AddOnce(UsingCells, cell);
    return death;
}

void Cell::AddDeadeningProgress(float percentTowardDead, int maxPossibleDeadLevel) {
    if (Dead()) return;
    // Doses add up, with 1 as the limit: at 0.7 a dose of 0.2 gives 0.9 and shows the meter, while
    // one of 0.4 gives 1.1 and kills the land.
    m_deadeningProgressPercent += percentTowardDead;
    if (m_deadeningProgressPercent >= 1)
        MakeDead(Globals::RandomInt(1, maxPossibleDeadLevel));
    else
        TryShowDeadeningMeter();
}

void Cell::MakeDead(int deadLevel) {
    if (Dead()) return;
    if (deadLevel > DeadLevel::s_MaxDeadLevel) {
        DebugTool::LogError(
            "Trying to make cell dead in MakeDead() with dead level ({0}) that is higher than the maximum dead level "
            "of {1}",
            deadLevel, DeadLevel::s_MaxDeadLevel);
        deadLevel = DeadLevel::s_MaxDeadLevel;
    }
    // The land has to be dead before the objects on and above it are told, since they are to react
    // to its state.
    m_board->AddDeathComponentToCell(*this).InitDeadLevel(deadLevel, Object(), true);
    if (m_occupant) m_occupant->TryAddDeathComponents();
    for (DrawnObject* object : GetOffGridObjectsAboveMe()) object->TryAddDeathComponents();
    Tween::ShakeCamera_LandKilled();
    TryDestroyDeadeningMeter();
    m_board->TryAddLevelDyingVFX();
    // AddDeathComponentToCell has already taken this cell out of LivingCells, so an empty list
    // means that the last one has just died.
    if (m_board->LivingCells.empty()) Game::Instance()->Defeated();
}

void Cell::CellReturnedToLife() {
    // Cleared first, so that Dead() is false and the flags are right for everything called below.
    m_deathComponent = nullptr;
    Mark();
    Remove(m_board->DeadCells, *this);
    Remove(m_board->OutterRingDeadCells, *this);
    m_board->LivingCells.push_back(*this);
    m_board->TryRemoveLevelDyingVFX();
    // An occupied cell remains among the used ones; only an empty one goes back to the empty
    // living ground.
    if (m_occupant)
        m_occupant->TryRemoveDeathComponents();
    else if (AddOnce(m_board->EmptyLivingCells_Ground, *this))
        Remove(m_board->UsingCells, *this);
    for (DrawnObject* object : GetOffGridObjectsAboveMe()) object->TryRemoveDeathComponents();
    AudioManager::Instance()->PlayAt2("SFX_ReviveDeadLand", Object().Position(), 1);
    GoalManager::HealLandCell();
    // Other objects next to the revived cell are told. Comparing the occupants keeps an object
    // that covers several cells from being told as its own neighbor.
    for (Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor && neighbor->m_occupant && neighbor->m_occupant != m_occupant)
            neighbor->m_occupant->NeighborCellJustRevived(*this);
}

void Cell::TryInstantHeal() {
    if (Dead()) m_deathComponent->InstantHeal(1);
}
bool Cell::TryInfiniteHeal() {
    if (!Dead()) return false;
    m_deathComponent->HitByInfiniteHeal();
    return true;
}
bool Cell::TryInfiniteHealNeighbors() {
    bool healed = false;
    // There is no early exit, because every dead neighbor is to be hit, not just the first.
    for (Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor && neighbor->TryInfiniteHeal()) healed = true;
    return healed;
}
bool Cell::HasAnyLivingNeighbors() const {
    // Fog doesn't count as living, even where its land isn't dead.
    for (const Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()})
        if (neighbor && !neighbor->Dead() && !neighbor->isFogCell) return true;
    return false;
}

// Each cell passes it on once in its life.
void Cell::CheckCellDead(bool isFogIn) {
    if (hasBeChecked) return;
    // Set before the neighbors are visited; otherwise two adjoining cells would call each other
    // without end.
    hasBeChecked = true;
    for (Cell* neighbor : {m_left.Get(), m_right.Get(), m_up.Get(), m_down.Get()}) CheckSingleCell(neighbor, isFogIn);
}
void Cell::CheckSingleCell(Cell* neighbor, bool isFogIn) {
    if (!neighbor) return;
    // The wave heals dead land until it enters fog, and from there it passes only through fog. In
    // a row of dead A, dead B, living fog C and dead D, a wave from A heals B and marks C but
    // leaves D alone. A cell with a static occupant is still healed or marked, but the wave ends
    // there.
    if (!isFogIn && neighbor->Dead()) {
        neighbor->TryInstantHeal();
        if (!neighbor->FullAndStatic()) neighbor->CheckCellDead(false);
    } else if (neighbor->isFogCell) {
        neighbor->isUnlockDeath = true;
        if (!m_board->FogCellHasOccoptAndStatic(neighbor->m_xIndex, neighbor->m_yIndex)) neighbor->CheckCellDead(true);
    }
}

// ---- the meter of what kills it ----

void Cell::TryShowDeadeningMeter() {
    // Restarted before the early return, so each new dose keeps a meter that is already showing on
    // the screen for the full time.
    m_deadeningMeterTimeOutTimer.emplace(k_deadingMeterTimout);
    if (m_deadeningMeter) return;
    m_deadeningMeter = Object().Add<Component_ProgressMeter>();
    m_deadeningMeter->Init(Object(), "Ui_InWorld_ProgressMeter_DeadeningTile", 0.4f, true);
    // Turns on EachFrame, which runs the timeout and switches itself off again.
    SetEnabled(true);
}
// Only the display goes. The progress stays in m_deadeningProgressPercent, so a later dose builds
// on it.
void Cell::TryDestroyDeadeningMeter() {
    if (m_deadeningMeter) m_deadeningMeter->DetachProgressBar();
    m_deadeningMeter = nullptr;
    SetEnabled(false);
}
void Cell::EachFrame() {
    // If the meter is gone, this also disables the cell, so it stops stepping.
    if (!m_deadeningMeter) return TryDestroyDeadeningMeter();
    m_deadeningMeter->SetProgress(m_deadeningProgressPercent);
    m_deadeningMeterTimeOutTimer->Update(Clock::FrameTime());
    if (m_deadeningMeterTimeOutTimer->Done()) TryDestroyDeadeningMeter();
}

// ---- keyholes and fog ----

void Cell::MakeKeyhole(FogGroupID opens, const MatchObjectDefinition* key, bool unlocked) {
    isKeyhole = true;
    isUnlocked = unlocked;
    KeyedFogGroupId = opens;
    KeyObjectDefinition = key;
    // Follows the assignments because the Locked flag is computed from them.
    Mark();
}
void Cell::Unlock() {
    isUnlocked = true;
    Mark();
}
// A locked one counts as used.
void Cell::LeaveEmptyLists() {
    // Taken out of all four lists, since no occupant is there to tell which of them applies.
    for (auto* list : {&m_board->EmptyCells, &m_board->EmptyLivingCells_Capter, &m_board->EmptyLivingCells_Ground,
                       &m_board->EmptyLivingCells_Wall})
        Remove(*list, *this);
    AddOnce(m_board->UsingCells, *this);
}
FogGroupID Cell::FogGroup() const { return m_board->m_fogMap->GetFogGroupId(m_xIndex, m_yIndex); }

// ---- for guides ----

static void SetSortingLayer(SceneObject& root, const char* layer) {
    // Inactive children are included, so that parts switched on later appear in the right layer
    // too.
    for (Renderable* renderer : root.GetAllInChildren<Renderable>(SceneObject::WithInactive))
        renderer->sortingLayer = layer;
}

void Cell::ChangeSort(bool isChangeOcc, bool isChangeCell) { Run(ChangeSortSoon(isChangeOcc, isChangeCell)); }
Routine Cell::ChangeSortSoon(bool isChangeOcc, bool isChangeCell) {
    // The occupant is looked up only after the wait, as it may have changed or left in the
    // meantime.
    co_await WaitSeconds(0.01);
    if (isChangeOcc && m_occupant) {
        m_occupant->Object().SetLocalPosition({0, 0, -5});
        SetSortingLayer(m_occupant->Object(), "GuideMask");
    }
    if (isChangeCell && groundPicture) groundPicture->sortingLayer = "GuideMask";
}
void Cell::ResetSort(bool isChangeOcc, bool isChangeCell) {
    if (isChangeOcc && m_occupant) {
        // Puts back fixed values, not remembered ones: the occupant returns to local zero and its
        // renderers to the default layer, whatever they had before.
        m_occupant->Object().SetLocalPosition({});
        SetSortingLayer(m_occupant->Object(), "Default");
    }
    if (isChangeCell && groundPicture) groundPicture->sortingLayer = "Base Ground";
}
void Cell::ShowGroundPicture(bool show) {
    if (groundPicture) groundPicture->SetEnabled(show);
}

// ---- saving ----

SaveData_Cell Cell::GetSaveDataObject() const {
    SaveData_Cell record;
    record.m_xIndex = m_xIndex;
    record.m_yIndex = m_yIndex;
    // The death record is optional; its absence is what tells the loader that the land lives.
    if (m_deathComponent && m_deathComponent->DeadEnoughToSave())
        record.m_deathSaveData = m_deathComponent->GetSaveDataObject();
    // Key and fog group are stored as names, which InitFromLoadedData looks up again.
    if (isKeyhole) {
        record.m_isKeyhole = true;
        record.m_isUnlocked = isUnlocked;
        record.m_keyedFogGroupIdName = ToText(KeyedFogGroupId);
        if (KeyObjectDefinition) record.m_keyObjectPrefabName = KeyObjectDefinition->PrefabName;
    }
    record.m_IsFogDeathUnlock = isUnlockDeath;
    return record;
}

void Cell::InitFromLoadedData(const SaveData_Cell& saved) {
    // Goes around MakeDead, so loading dead land neither shakes the camera nor checks for defeat.
    if (saved.m_deathSaveData) m_board->AddDeathComponentToCell(*this).InitFromSave(*saved.m_deathSaveData, Object());
    if (saved.m_isKeyhole)
        MakeKeyhole(Globals::GetEnumValue<FogGroupID>(saved.m_keyedFogGroupIdName, "SaveData_Cell"),
                    MatchObjectDefinition::Find(saved.m_keyObjectPrefabName), saved.m_isUnlocked);
}
// Kept apart from InitFromLoadedData, which doesn't restore this flag; a full restore takes both
// calls.
void Cell::InitLoadedDataForUnlockData(const SaveData_Cell& saved) { isUnlockDeath = saved.m_IsFogDeathUnlock; }
