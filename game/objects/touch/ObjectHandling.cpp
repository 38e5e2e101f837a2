/*
 * Carries one object through the player's hands: selection, drag, drop, swap and the cells it
 * takes. m_metaCell is the place that it holds and m_targetMetaCell the place that it wants. While
 * the finger moves, UpdateDragOrClickTargetCell sets the target and occupies it if it is free, or
 * else lists the occupants to be pushed. Deselect then settles the object, pushes the occupants
 * out or sends the object back. The highlight of a drop target is static and shared by all
 * objects.
 */
#include "game/objects/touch/ObjectHandling.h"

#include "engine/animation/Figure.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tweens.h"
#include "game/assets/AudioManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/board/Component_DragMomentum.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/parts/ShovelObject.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/objects/touch/DropTakers.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/ObjectAnim.h"
#include "game/ui/motion/Timed.h"
#include "game/ui/motion/Tween.h"

DEFINE_DUTY(ObjectHandling)

static bool Floats(const DrawnObject& object) {
    // These kinds get no highlight when selected, keep their state when the target changes and
    // turn no cells red.
    return object.HasCategory(CategoryID::LifeFlowerSeeds) || object.HasCategory(CategoryID::LootOrbs);
}
static bool IsInSmallTown() { return DrawnObject::CurrentLevel() && DrawnObject::CurrentLevel()->IsSmallTown(); }

MetaCell ObjectHandling::CurrentMetaCell() const { return Drawn().m_metaCell; }

static bool IsOnCarpet(const DrawnObject& object) { return object.HasCategory(CategoryID::CarpetDrawn); }
static bool IsOnWall(const DrawnObject& object) { return object.HasCategory(CategoryID::WallDrawn); }

// ---- selection ----

void ObjectHandling::Select() {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    CameraManager::Instance()->ClearFollowTarget();
    m_selected = true;
    // The clip of the tap behaviour goes first; an empty one falls back to the common sound.
    std::string clip = kind.TapBehavior ? kind.TapBehavior->AudioClip() : "";
    AudioManager::Instance()->PlayAt(clip.empty() ? "SFX_SelectObject1" : clip, self.Position(), 1);
    if (!kind.HideInfoAndHighlight) {
        if (!Floats(self)) HighlightGreen();
        Component_ObjectInfoBar::Show(self);
        // The punch waits for no other scale animation: if one is playing it is left out, so that
        // two don't work on the same scale.
        if (!Tween::ObjectHasScaleAnimPlaying(self))
            Tween::PunchScale(self, "Selected", {.time = 0.5f, .xGrowth = 0.13f, .yGrowth = 0.2f});
        if (!kind.Draggable && !self.IsAnEnemy() && Game::InAHomeArea()) Moments::TipAsked("Tip_ImmovableObjects");
    }
    if (!kind.Selected_GameTip.empty()) Moments::TipAsked(kind.Selected_GameTip);
    if (LootOrb* orb = self.Object().Get<LootOrb>()) orb->SlecteLootorb();
}

void ObjectHandling::Deselect() {
    DrawnObject& self = Drawn();
    MasterObjectMover::Instance()->DeselectIfActiveObject(self, true);
    // This must be false before the target is updated below: with free drag,
    // UpdateDragOrClickTargetCell sends only an unselected object swooping.
    m_selected = false;
    RemoveHighlight();
    // An object that has to go back gets that cell as its target, with its own footprint, and the
    // rest of the release is skipped, pushing and settling included.
    if (const Cell* back = self.m_targetMetaCell ? Questions::GoesBackTo(self) : nullptr)
        return UpdateDragOrClickTargetCell(
            MetaCell(back->m_xIndex, back->m_yIndex, self.WidthInTiles(), self.HeightInTiles()));
    if (self.IsFlyingToUI() || self.IsDying()) return;
    DrawnObjectManager::Instance()->CloseMatchCount();
    bool swooping =
        self.State() == MatchStateID::SwoopingToCell || self.State() == MatchStateID::SwoopingToOffGridLocation;
    // A target that can't simply be occupied goes on to the takers and the pushing. An object
    // whose target is the place it holds settles at once, unless it is still swooping. Both places
    // are empty for an object off the grid, which counts as equal, so it settles too.
    if (self.m_targetMetaCell && self.m_targetMetaCell != self.m_metaCell &&
        !self.m_targetMetaCell.CanBeOccupiedBy(self))
        TryOccupyTargetMetaCellByPushingOccupants_OtherwiseInvalidPlacementDrop();
    else if (!swooping && self.m_targetMetaCell == self.m_metaCell)
        SettleOnCells();
    // The drop above can end with the object destroyed, as when it is shoved into an orb, so its
    // parts are left alone then.
    if (self.IsDoomed()) return;
    if (LootOrb* orb = self.Object().Get<LootOrb>()) orb->DeselectLootorb();
}

void ObjectHandling::SettleOnCells() {
    DrawnObject& self = Drawn();
    self.SetMatchState(MatchStateID::Idle);
    // Only its key comes to rest on a locked one.
    Cell* anchor = self.m_metaCell ? self.m_metaCell.Anchor() : nullptr;
    if (anchor && anchor->IsLockedKeyhole()) anchor->Unlock();
    self.TryActivateMatch();
}

// ---- highlights ----

// The footprints that have highlights of their own; others get the round one.
static std::string SizedHighlight(const std::string& color, const DrawnObject& object, const char* complaint) {
    // Width comes first: {3, 2} is three tiles wide and two high and gives Highlight_Brown3x2 for
    // "Brown". A footprint of {2, 3} is not in the set and gets the circle.
    static const std::set<std::pair<int, int>> known{{3, 3}, {3, 2}, {2, 2}, {2, 1}, {1, 2}, {1, 1}};
    int width = object.WidthInTiles(), height = object.HeightInTiles();
    if (object.RequiresCellPlacement()) {
        if (known.contains({width, height})) return fmt::format("Highlight_{}{}x{}", color, width, height);
        // A null complaint means that the circle is an accepted answer for an unlisted size, so
        // nothing is logged.
        if (complaint)
            DebugTool::LogError("Unhandled object dimensions for finding a {} highlight: {} ({},{})", complaint,
                                object.Object().Name(), width, height);
    }
    return fmt::format("Highlight Circle_{}1x1", color);
}

std::string ObjectHandling::HighlightName() {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    // The order of the cases decides the colour: an object that can't be dragged is brown even if
    // it can't be merged either, and only one that can do both gets to the selection prefabs
    // below.
    if (!kind.Draggable) return SizedHighlight("Brown", self, nullptr);
    if (!kind.Matchable()) {
        // Choosing the name also asks for a tip here: more than 2 means that at least three of the
        // kind exist, with no taps left on this one.
        if (Game::InAHomeArea() && DrawnObject::ObjectsOf(self.Definition).size() > 2 && self.m_tapsLeft == 0 &&
            !kind.InfiniteTaps)
            Moments::TipAsked("Tip_NonMatchingObjects");
        return SizedHighlight("Yellow", self, "Yellow");
    }
    if (!kind.RequiresCellPlacement) return "Highlight Circle";
    std::string name = fmt::format("Highlight_SelectedObject{}x{}", self.WidthInTiles(), self.HeightInTiles());
    // The name is built from the footprint, so it is checked before use; a size without a prefab
    // is logged and gets the general highlight.
    if (PrefabDB::PrefabExists(name)) return name;
    DebugTool::LogError(
        "Could not find a highlight prefab for object with these dimensions. Expected: {0} for object {1}", name,
        self.Object().Name());
    return "Highlight_SelectedObject";
}

void ObjectHandling::HighlightGreen() {
    // Without a highlight m_highlight stays null, which is why the methods that use it test it
    // first.
    if (IsInSmallTown()) return;
    RemoveHighlight();
    m_highlight = HangUnder(*Drawn().m_root, HighlightName());
    // The prefab's own colour is kept, so that setMoveHightlightRed can put it back after the red.
    if (SpriteRenderer* shown = m_highlight ? m_highlight->GetInChildren<SpriteRenderer>() : nullptr)
        m_highlightColor = shown->color;
}

void ObjectHandling::RemoveHighlight() {
    if (m_highlight) m_highlight->Destroy();
    m_highlight = nullptr;
}

void ObjectHandling::visibleHighlight(bool visible) {
    if (m_highlight) m_highlight->SetActive(visible);
}

void ObjectHandling::setMoveHightlightRed(bool red) {
    SpriteRenderer* shown = m_highlight ? m_highlight->GetInChildren<SpriteRenderer>() : nullptr;
    if (shown) shown->color = red ? Color{1, 0, 0, 1} : m_highlightColor;
}

void ObjectHandling::HightLightNewObj() {
    if (!m_highlight_newobj) m_highlight_newobj = HangUnder(*Drawn().m_root, "Highlight_NewObj");
}
void ObjectHandling::AddFloatingTrailingEffect() {
    if (!m_floatingTrailingEffect)
        m_floatingTrailingEffect = HangUnder(*Drawn().m_localPositionAnimTarget, "FloatingseedTrailingEffect");
}
void ObjectHandling::AddSwoopEffect() {
    DrawnObject& self = Drawn();
    // Loot orbs do get this trail, although Floats() counts them with the seeds.
    if (!self.Definition->Draggable || self.HasCategory(CategoryID::LifeFlowerSeeds) ||
        self.HasCategory(CategoryID::Shovel))
        return;
    if (!m_SwoopSwoopTrailingEffect) m_SwoopSwoopTrailingEffect = HangUnder(*self.m_root, "SwoopTrailingEffect");
}
void ObjectHandling::RemoveSwoopEffect() {
    if (!m_SwoopSwoopTrailingEffect) return;
    // The field is emptied first, so that a new swoop can hang up its own trail while this one
    // fades. Taken off the object, the old trail sends out no new particles and is destroyed a
    // little later, which leaves those already in the air time to die out.
    SceneObject& trail = *std::exchange(m_SwoopSwoopTrailingEffect, nullptr);
    trail.SetParent(nullptr);
    if (Particles* particles = trail.Get<Particles>()) particles->StopEmission();
    trail.Add<AutoDestroy>().SetDestroyTime(1);
}

void ObjectHandling::UpdateDrawnLayer(bool up) {
    DrawnObject& self = Drawn();
    if (self.HasCategory(CategoryID::LootOrbs) || self.HasCategory(CategoryID::Shovel)) return;
    // The shift is relative, so each call with true needs one with false: an order of 3 goes to 13
    // and back to 3, but two raises in a row make it 23. Hidden children move along, or they would
    // show up on the wrong layer later.
    for (Renderable* each : self.Object().GetAllInChildren<Renderable>(SceneObject::WithInactive))
        each->sortingOrder += up ? 10 : -10;
    if (self.m_meter) self.m_meter->UpdateSortLayer(up ? 10 : -10);
}

// ---- the target while the finger moves ----

void ObjectHandling::StartingDrag() {
    Drawn().EndJump();
    // Remembered for MoveFailed now, because the object occupies free targets during the drag and
    // m_metaCell moves with it.
    moveStartCell = CurrentMetaCell();
}

void ObjectHandling::UpdateDragOrClickTargetCell(MetaCell newTargetCell, TargetOptions options) {
    DrawnObject& self = Drawn();
    // No new target: the old one stays as it is, and only those waiting to be pushed are let go.
    if (!newTargetCell) return ClearCurrentPushList();
    // With a target already set, a forced update occupies the new cells at once, while the same
    // target again stops here and only lets the shovel follow the finger. Without one, the object
    // gets in through the test for free cells below, and callers that expect this say so to avoid
    // the error.
    if (self.m_targetMetaCell) {
        if (options.forceOccupyNewTargetImmediately)
            OccupyMetaCell(newTargetCell);
        else if (newTargetCell == self.m_targetMetaCell)
            return CheckForShovelHovered();
    } else if (!options.expectCurrentTargetMetaCellToBeNull && self.RequiresCellPlacement()) {
        DebugTool::LogError("Existing target metacell is null in UpdateDragTargetCell()");
    }
    // The red cells are reached through the stored target, so they are cleared before the next
    // line replaces it.
    self.m_targetMetaCell.UnhighlightAnyRedCells();
    self.m_targetMetaCell = newTargetCell;
    RemoveGreenArrow();
    self.ClearMatchPartners();
    // With free drag a selected object stays with the finger, and its swoop starts only on
    // release; otherwise it swoops to each new target.
    if (!(m_selected && Game::UseFreeDrag) && !Floats(self)) self.SetMatchState(MatchStateID::SwoopingToCell);

    // Free cells are taken at once, even while the object is still held, so there is nobody left
    // to push.
    if (newTargetCell.CanBeOccupiedBy(self)) {
        TryOccupyTargetCell();
        self.CheckForMatchPartners();
        if (options.createGreenArrowFeedback) AddGreenArrow(newTargetCell.X(), newTargetCell.Y());
        return ClearCurrentPushList();
    }
    bool canPush = newTargetCell.OccupantsCanBePushedOutAndOccupiedBy(self);
    // Where overlapping is allowed a merge goes first: with enough partners the object lies down
    // over the occupant. With too few, or where overlapping is not allowed, the occupants are only
    // listed for a push, which happens on release. If they can't be pushed either, the obstructing
    // cells turn red.
    if (newTargetCell.CanBeOverlapOccupiedBy(self)) {
        self.CheckForMatchPartners();
        if (self.EnoughMatchPartners()) {
            OverlapOccupyMetaCell(newTargetCell);
            return ClearCurrentPushList();
        }
        if (canPush) return UpdatePushListForNewTargetMetaCell();
    } else if (canPush) {
        self.CheckForMatchPartners();
        return UpdatePushListForNewTargetMetaCell();
    }
    if (!IsInSmallTown() && !self.HasCategory(CategoryID::Shovel) && !Floats(self))
        newTargetCell.HighlightRed_AnyObstructingCells(self);
    ClearCurrentPushList();
}

bool ObjectHandling::Dragging_CanBeMovedMOM() const { return Drawn().Idle(); }

void ObjectHandling::MoveFailed() {
    // The start is used once and then emptied, so that a later failure can't send the object back
    // to a place from an earlier drag.
    if (!moveStartCell) return;
    Drawn().SetSwoopType(SwoopType::Homing);
    UpdateDragOrClickTargetCell(moveStartCell);
    moveStartCell = {};
}

void ObjectHandling::OnDrag(Vec2 dragDelta) {
    DrawnObject& self = Drawn();
    if (m_dragMomentum) m_dragMomentum->OnDrag(dragDelta);
    // Objects on cells look for partners when their target changes; one without cells has to do so
    // on each step of the drag.
    if (!self.Definition->RequiresCellPlacement && !Floats(self)) self.CheckForMatchPartners_OffGrid();
    // A merge at hand goes before any action on a drop target, so none is looked for.
    if (self.EnoughMatchPartners()) return;
    DrawnObject* target = GetDropTarget();
    bool shown = target && UpdateDragTargetFeedback(*target);
    if (!shown && s_dropTargetHighlight && s_dropTargetHighlight->IsActive()) HideDropTargetHighlightAndInfo();
}

// ---- creatures dropped on things ----

DrawnObject* ObjectHandling::GetDropTarget() const {
    const DrawnObject& self = Drawn();
    DrawnObject* underFinger = GetDropTargetUnder(InputManager::MouseFingerPositionWorldSpace().Flat());
    // What lies under the finger wins only if it has an action that the player can order;
    // otherwise the search is repeated at the top of the dragged object.
    if (underFinger && underFinger->HasActionsAvailable(AutonomyLevelID::UserDirected)) return underFinger;
    // The offset at rest is scaled, the height to the top is not: with an original position of
    // (0.2, 0.5), a scale of (2, 2) and a height offset of 1, the point lies 0.4 to the right and
    // 2 above the position.
    return GetDropTargetUnder(
        self.Position2D() + Vec2{self.m_originalPosition.x * self.m_restingScale.x,
                                 self.m_originalPosition.y * self.m_restingScale.y + self.m_originalHeightOffsetToTop});
}

DrawnObject* ObjectHandling::GetDropTargetUnder(Vec2 point) const {
    DrawnObject* front = nullptr;
    for (DrawnObject* each : Globals::GetObjectsUnderWorldPoint(point.x, point.y)) {
        if (each == &Drawn() || each->IsAMonster()) continue;
        // The smaller Z lies in front; of two with the same Z the first one found stays.
        if (!front || each->Z() < front->Z()) front = each;
    }
    if (front) return front;
    // The occupant of the cell counts even if the point misses everything drawn.
    const Cell* cell = Board::Instance()->GetCell(point.x, point.y);
    return cell ? cell->m_occupant.Get() : nullptr;
}

void ObjectHandling::ShowDropTargetHighlight(DrawnObject& dropTarget, const std::string& infoText) {
    // The highlight bears the name of its prefab, so a target of the same size and colour brings
    // back the hidden one, and another size replaces it.
    std::string name = SizedHighlight("Blue", dropTarget, "blue");
    if (s_dropTargetHighlight && s_dropTargetHighlight->Name() == name)
        s_dropTargetHighlight->SetActive(true);
    else {
        if (s_dropTargetHighlight) s_dropTargetHighlight->Destroy();
        s_dropTargetHighlight = Globals::CreateFromPrefab(name);
        if (s_dropTargetHighlight) s_dropTargetHighlight->SetName(name);
    }
    if (s_dropTargetHighlight) s_dropTargetHighlight->SetPosition(dropTarget.Position());
    // Hiding the highlight doesn't clear this, so IsMostRecentDropTarget goes on answering true
    // until another target is shown or ForgetDropTarget is called.
    s_dropTargetMostRecentTarget = dropTarget;
    InLevel_UIEventHandler::ShowDropTargetInfo(dropTarget.PositionTopCenter(), infoText);
}

void ObjectHandling::HideDropTargetHighlightAndInfo() {
    if (s_dropTargetHighlight) s_dropTargetHighlight->SetActive(false);
    InLevel_UIEventHandler::HideDropTargetInfo();
}

void ObjectHandling::ForgetDropTarget() {
    // This only lets go of the highlight and doesn't destroy it.
    s_dropTargetHighlight = nullptr;
    s_dropTargetMostRecentTarget = nullptr;
}

bool ObjectHandling::IsMostRecentDropTarget() const { return s_dropTargetMostRecentTarget == &Drawn(); }

void ObjectHandling::ShowDeadDropAutoTapTargetFeedback() {
    ShowDropTargetHighlight(Drawn(), ScriptLocalization::Get("Script/Activate"));
}

void ObjectHandling::CheckForDropOnMonsterActionTarget(bool showFeedbackTextIfAvailable) {
    DrawnObject& self = Drawn();
    if (!self.IsAMonster() || !self.Idle()) return;
    if (DrawnObject* target = GetDropTarget())
        self.DroppedOnPotentialActionObject(*target, showFeedbackTextIfAvailable);
}

// ---- the drop ----

void ObjectHandling::PlayerDroppedFromDrag() {
    DrawnObject& self = Drawn();
    // The shovel digs or goes away; it doesn't count as a move and has no part in what follows.
    if (self.HasCategory(CategoryID::Shovel)) return CheckForShovelObject();
    ++LevelUtils::levelStats.movesCount;
    if (m_dragMomentum) m_dragMomentum->DragReleased();
    Board& board = *Board::Instance();
    bool onCells = self.RequiresCellPlacement(), mayLieFarOut = self.Definition->CanDropFarOutOfBounds;
    // Objects on cells are measured against the board, with the wall included for wall objects;
    // the others against wider bounds.
    bool outside = onCells ? !board.InBounds_WorldSpaceByPos(self.Position2D(), true, IsOnWall(self))
                           : !board.InWideBounds_WorldSpace(self.Position());
    // With free drag no swoop has started yet, so one on cells gets it here. Off the grid, an
    // object that may lie far out, or a freely dragged kind within bounds, stays where it was let
    // go and only its depth is updated; another one goes to a free cell when it is outside or free
    // drag is on.
    if (onCells) {
        if (Game::UseFreeDrag || outside) {
            self.SetMatchState(MatchStateID::SwoopingToCell);
            self.m_userDirectedOnGridSwoop = true;
        }
    } else if (mayLieFarOut || (self.Definition->freeDrag && !outside))
        self.UpdateZ(true);
    else if (Game::UseFreeDrag || outside)
        Globals::SwoopDropToFreeMetaCell(self);
    CheckForDropOnMonsterActionTarget(true);
    if (s_dropTargetHighlight && s_dropTargetHighlight->IsActive()) HideDropTargetHighlightAndInfo();
}

bool ObjectHandling::TryOccupyTargetCell() {
    DrawnObject& self = Drawn();
    MetaCell target = self.m_targetMetaCell;
    if (!target || !target.CanBeOccupiedBy(self)) return false;
    OccupyMetaCell(target);
    return true;
}

bool ObjectHandling::TryOverlapOccupyTargetCell() {
    DrawnObject& self = Drawn();
    MetaCell target = self.m_targetMetaCell;
    if (!target || !target.CanBeOverlapOccupiedBy(self)) return false;
    OverlapOccupyMetaCell(target);
    return true;
}

void ObjectHandling::OccupyMetaCell(const MetaCell& newMetaCell, bool useOverlappingSlot) {
    DrawnObject& self = Drawn();
    // Without the copy, VacateMetaCell could empty the argument before it is used.
    MetaCell to = newMetaCell;  // it may be this object's own field
    if (!to || !self.RequiresCellPlacement()) return;
    // An object that already holds all these cells keeps them; only the target is set.
    if (to.IsFullyOccupiedBy(self, true)) {
        self.m_targetMetaCell = to;
        return;
    }
    // The old cells must be left while m_metaCell still names them.
    VacateMetaCell();
    self.m_metaCell = to;
    self.m_targetMetaCell = to;
    if (useOverlappingSlot)
        to.SetOverlapOccupant(self);
    else
        to.SetOccupant(self);
}

void ObjectHandling::VacateMetaCell() {
    DrawnObject& self = Drawn();
    if (!self.m_metaCell) return;
    // A target elsewhere survives the leaving; only one equal to the cells being left goes with
    // them.
    if (self.m_metaCell == self.m_targetMetaCell) self.m_targetMetaCell = {};
    // The field is emptied before Vacate runs, so whatever that sets off already finds the object
    // without cells.
    std::exchange(self.m_metaCell, {}).Vacate(self);
}

void ObjectHandling::TryOccupyTargetMetaCellByPushingOccupants_OtherwiseInvalidPlacementDrop() {
    // A taker that accepts ends the drop here: nobody is pushed and the object isn't sent back.
    if (DropTakers::Take(Drawn())) return;
    if (!TryOccupyTargetMetaCellByPushingOccupants()) InvalidPlacementDrop();
}

bool ObjectHandling::CheckFixable() const {
    // One fixable object among the occupants is enough to forbid the push; the object itself may
    // be among them and doesn't count.
    for (DrawnObject* each : Drawn().m_targetMetaCell.GetOccupants())
        if (each != &Drawn() && each->Definition->IsFixable) return true;
    return false;
}

bool ObjectHandling::TryOccupyTargetMetaCellByPushingOccupants() {
    DrawnObject& self = Drawn();
    MetaCell target = self.m_targetMetaCell;
    // The empty target is ruled out first, because CheckFixable reads its occupants.
    if (!target || !target.OccupantsCanBePushedOutAndOccupiedBy(self) || CheckFixable()) return false;
    // The list is taken before anybody leaves, as the cells forget their occupants then. First all
    // of them leave, then this object moves in, and only then do they look for homes, so none can
    // settle on the cells just taken.
    std::vector<DrawnObject*> pushed = target.GetOccupants();
    std::erase(pushed, &self);
    for (DrawnObject* each : pushed) each->VacateMetaCell();
    UpdateDragOrClickTargetCell(target, {.forceOccupyNewTargetImmediately = true});
    for (DrawnObject* each : pushed) each->ForcePushHomelessObjectToNewLocationOrOrb(target);
    return true;
}

// The nearest empty place for an object, over the centre too, as far as the board goes.
static MetaCell FindHomeNear(const MetaCell& around, const DrawnObject& object, int radius = -1) {
    return Board::Instance()->GetEmptyMetaCellNearWithMeta(around,
                                                           {.allowOverlapOfCenter = true,
                                                            .searchCellRadius = radius,
                                                            .width = object.WidthInTiles(),
                                                            .height = object.HeightInTiles(),
                                                            .adjacency = CellAdjacencySearchTypeID::PreferAdjacent,
                                                            .isCarpet = IsOnCarpet(object),
                                                            .isWallDrawn = IsOnWall(object)});
}

static void ShoveIntoOrb(DrawnObject& object) {
    // The orb is made from the object, so it has to come before the destruction.
    LootOrb::CreateFromInstance(object);
    object.DestroyDrawnObject();
}

void ObjectHandling::ForcePushHomelessObjectToNewLocationOrOrb(const MetaCell& nearCell) {
    DrawnObject& self = Drawn();
    // Callers should have vacated the object already; one that still holds cells is logged, leaves
    // them and is moved all the same.
    if (self.m_metaCell) {
        DebugTool::LogError(
            "Calling ForcePushHomelessObjectToNewLocationOrOrb() on an object that still has a meta cell. That's "
            "unexpected.\nObject: {0} in cell {1}",
            self.Object().Name(), WriteValue(self.m_metaCell.Center));
        VacateMetaCell();
    }
    MetaCell home = FindHomeNear(nearCell, self);
    if (!home) return ShoveIntoOrb(self);
    // With no old target the update takes the path for an object without one, and the home, being
    // empty, is occupied there. The first option keeps this from being logged as an error.
    self.m_targetMetaCell = {};
    UpdateDragOrClickTargetCell(home,
                                {.expectCurrentTargetMetaCellToBeNull = true, .forceOccupyNewTargetImmediately = true});
}

// Newcomers are told why a thing goes back.
static void ExplainGreyLand() {
    constexpr const char* told = "GreyLandTold";
    constexpr int times = 3;
    const int before = UPlayerUtils::GetInt(told);
    // With 0, 1 or 2 saved the tip is shown and the count goes up by one; from 3 on it stays
    // silent. The count is saved before the tip is shown.
    if (before >= times) return;
    UPlayerUtils::Save(told, before + 1);
    TipsManager::ShowTipKey("Board/Land_Grey");
}

void ObjectHandling::InvalidPlacementDrop() {
    DrawnObject& self = Drawn();
    // Read now, because swoopTo replaces the target.
    const bool isOverGreyLand = self.m_targetMetaCell && self.m_targetMetaCell.Dead();
    bool scorePuzzle = Game::InAnEventArea_Type2_ScorePuzzle();
    self.m_targetMetaCell.UnhighlightAnyRedCells();
    auto swoopTo = [&](const MetaCell& place) {
        self.m_targetMetaCell = place;
        self.SetMatchState(MatchStateID::SwoopingToCell);
    };
    // Beside what is in the way, when that is nearer to it than where the object came from.
    const Cell* under = Board::Instance()->GetCell(self.X(), self.Y(), IsOnCarpet(self), IsOnWall(self));
    if (DrawnObject* occupant = under ? under->m_occupant.Get() : nullptr; occupant && occupant->m_metaCell) {
        // The search reaches 2 cells, or the whole board in a score puzzle, which also refuses
        // sticky cells and takes the place found whatever its distance. The footprint is this
        // object's own, while carpet or wall follows the occupant.
        MetaCell beside = Board::Instance()->GetEmptyMetaCellNearWithMeta(
            occupant->m_metaCell, {.allowOverlapOfCenter = false,
                                   .searchCellRadius = scorePuzzle ? -1 : 2,
                                   .width = self.WidthInTiles(),
                                   .height = self.HeightInTiles(),
                                   .adjacency = CellAdjacencySearchTypeID::PreferAdjacent,
                                   .allowStickyCells = !scorePuzzle,
                                   .isCarpet = IsOnCarpet(*occupant),
                                   .isWallDrawn = IsOnWall(*occupant)});
        if (beside && (scorePuzzle || beside.IsCloserToInCellRingCount(self.m_metaCell, occupant->m_metaCell)))
            return swoopTo(beside);
    }
    // Without a place beside something, an object that needs no cells stays where it was dropped.
    if (!self.RequiresCellPlacement()) return;
    MetaCell back = self.m_metaCell;
    // One that lies above another, or was never on the board, needs a place of its own; without room it waits in an
    // orb.
    if (!back || back.IsOverlapObject(self)) back = FindHomeNear(back ? back : self.m_targetMetaCell, self);
    if (!back) return ShoveIntoOrb(self);
    swoopTo(back);
    // The sound and the tip belong to the way back alone: an object placed beside another or
    // shoved into an orb has left the method before this.
    AudioManager::Instance()->PlayAt("SFX_InvalidPlacement", self.Position(), 1);
    if (isOverGreyLand) ExplainGreyLand();
}

// ---- swapping ----

bool ObjectHandling::TrySwapObjectWith_OrMatchOverlap(DrawnObject* object) {
    DrawnObject& self = Drawn();
    if (!object) return false;
    if (object == &self) {
        DebugTool::LogError("Trying to swap an object with itself: {}", self.Object().Name());
        return false;
    }
    // Both must stand on cells and be free to move, or nothing is touched and the answer is false.
    for (const DrawnObject* each : {static_cast<const DrawnObject*>(&self), static_cast<const DrawnObject*>(object)})
        if (!each->m_metaCell || !each->RequiresCellPlacement() || !each->IsInADraggableState()) return false;
    // Two of a kind are tried as a merge first, with partners counted as if this object already
    // lay on the other's cells. If there are too few, those found are let go again before the
    // swap.
    if (object->Definition == self.Definition && object->m_metaCell.CanBeOverlapOccupiedBy(self)) {
        if (self.CheckForEnoughMatchPartnersWithRespectToCell(object->m_metaCell)) {
            UpdateDragOrClickTargetCell(
                object->m_metaCell, {.createGreenArrowFeedback = true, .expectCurrentTargetMetaCellToBeNull = true});
            return true;
        }
        self.ClearMatchPartners();
    }
    return SwapMetaCellsWith(*object);
}

bool ObjectHandling::SwapMetaCellsWith(DrawnObject& object) {
    DrawnObject& self = Drawn();
    if (&object == &self) {
        DebugTool::LogError("Trying to run SwapMetaCellsWith() on the same object as itself: {}", self.Object().Name());
        return false;
    }
    // Both places are noted before either is left: they are the goals of the swap and also the way
    // back if it fails.
    MetaCell own = self.m_metaCell, others = object.m_metaCell;
    VacateMetaCell();
    object.VacateMetaCell();
    // A radius of 0 keeps the search to the other's place. If this object's footprint doesn't fit
    // there, say because a third object stands on a cell that it needs, both return and nothing
    // has changed.
    MetaCell there = FindHomeNear(others, self, 0);
    if (!there) {
        OccupyMetaCell(own);
        object.OccupyMetaCell(others);
        return false;
    }
    UpdateDragOrClickTargetCell(there, {.createGreenArrowFeedback = true,
                                        .expectCurrentTargetMetaCellToBeNull = true,
                                        .forceOccupyNewTargetImmediately = true});
    // The other gets the nearest place to the old one and not always that very place, since this
    // object may now cover part of it. Without any room it goes into an orb, and the swap still
    // counts as done.
    if (MetaCell home = FindHomeNear(own, object))
        object.UpdateDragOrClickTargetCell(
            home, {.expectCurrentTargetMetaCellToBeNull = true, .forceOccupyNewTargetImmediately = true});
    else
        ShoveIntoOrb(object);
    return true;
}

// ---- who would have to go ----

void ObjectHandling::UpdatePushListForNewTargetMetaCell() {
    std::vector<DrawnObject*> occupants = Drawn().m_targetMetaCell.GetOccupants();
    // Those no longer in the way are removed and newcomers added, while those in both lists stay
    // untouched, so their animation isn't stopped. Counting down keeps an erase from shifting
    // entries still to come: with 3 entries, i is 2, 1, 0.
    for (size_t i = m_pushList.size(); i-- > 0;)
        if (std::find(occupants.begin(), occupants.end(), m_pushList[i].Get()) == occupants.end())
            RemoveFromPushList(i);
    for (DrawnObject* each : occupants) {
        bool listed = std::any_of(m_pushList.begin(), m_pushList.end(), [&](auto& one) { return one == each; });
        if (!listed && each != &Drawn()) m_pushList.push_back(each);
    }
}

void ObjectHandling::RemoveFromPushList(size_t index) {
    // The copy outlives the erase. It may be empty when its object is gone; the entry still goes,
    // but there is no animation to stop.
    Ref<DrawnObject> removed = m_pushList[index];
    m_pushList.erase(m_pushList.begin() + index);
    if (removed) ObjectAnim::StopPushed(*removed);
}

void ObjectHandling::ClearCurrentPushList() {
    while (!m_pushList.empty()) RemoveFromPushList(m_pushList.size() - 1);
}

// ---- the green arrow ----

void ObjectHandling::AddGreenArrow(float x, float y) {
    if (!m_greenDownArrow) m_greenDownArrow = DrawnObject::Create("GreenDownArrow_Root");
    // If the arrow can't be created the move goes on without it.
    if (!m_greenDownArrow) return;
    m_greenDownArrow->SetRootPosition(x, y);
    ObjectAnim::PlayGreenArrowAppear(*m_greenDownArrow);
}

void ObjectHandling::RemoveGreenArrow() {
    if (m_greenDownArrow) m_greenDownArrow->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    m_greenDownArrow = nullptr;
}

// ---- the shovel ----

void ObjectHandling::CheckForShovelObject() {
    DrawnObject& self = Drawn();
    MasterObjectMover& mover = *MasterObjectMover::Instance();
    // The effect ends in either case, whether there is something to dig or not.
    mover.RemoveShovelObjectEffect();
    const Cell* anchor = self.m_targetMetaCell ? self.m_targetMetaCell.Anchor() : nullptr;
    DrawnObject* occupant = anchor ? anchor->m_occupant.Get() : nullptr;
    // With nothing under it that can be dug, the shovel itself is removed; otherwise it is left in
    // place while the question is asked.
    if (!occupant || !occupant->Definition->Shovelable) return mover.RemoveShovelObject();
    ShovelObject::AskToDig(*occupant);
}

void ObjectHandling::CheckForShovelHovered() {
    DrawnObject& self = Drawn();
    if (!self.HasCategory(CategoryID::Shovel)) return;
    Vec2 finger = InputManager::MouseFingerPositionWorldSpace().Flat();
    // Off the board nothing is reported, so the last hover stays as it was.
    if (!Board::Instance()->InBounds_WorldSpaceByPos(finger, true)) return;
    // This needs a target, as Anchor() is asked without a test; UpdateDragOrClickTargetCell comes
    // here only when one is set.
    const Cell* anchor = self.m_targetMetaCell.Anchor();
    ShovelObject::OnHoverAni(anchor ? anchor->m_occupant.Get() : nullptr);
}

void ObjectHandling::DoShovelableObjectEffect() {
    DrawnObject& self = Drawn();
    if (self.HasCategory(CategoryID::Shovel)) return;
    // What can't be dug fades and stands still, and what can be dug lights up.
    // EndShovelableObjectEffect makes the same choice to undo it, so both must keep the same
    // conditions.
    if (!self.Definition->Shovelable)
        SetActiveState(false);
    else if (m_ShovelHighlightEffect)
        m_ShovelHighlightEffect->SetActive(true);
}

void ObjectHandling::EndShovelableObjectEffect() {
    DrawnObject& self = Drawn();
    if (self.HasCategory(CategoryID::Shovel)) return;
    if (!self.Definition->Shovelable)
        SetActiveState(true);
    else if (m_ShovelHighlightEffect)
        m_ShovelHighlightEffect->SetActive(false);
}

void ObjectHandling::SetActiveState(bool active) {
    DrawnObject& self = Drawn();
    for (Renderable* each : self.Object().GetAllInChildren<Renderable>(SceneObject::WithInactive)) {
        auto* tinted = dynamic_cast<Tinted*>(each);
        if (!tinted) continue;
        Color color = tinted->Tint();
        // The first alpha seen is kept, as try_emplace doesn't overwrite: 0.8 fades to 0.5, a
        // second fade still remembers 0.8, and the way back restores it. A part with no stored
        // alpha, such as one added in between, keeps its tint on the way back.
        if (!active)
            m_alphas.try_emplace(each, color.a);
        else if (!m_alphas.contains(each))
            continue;
        tinted->SetTint(color.WithAlpha(active ? m_alphas[each] : 0.5f));
    }
    // Emptied so that the next fade notes the alphas anew and no pointers to parts are kept that
    // may be gone by then.
    if (active) m_alphas.clear();
    // The figures stop with the fading and run on when the object is active again.
    for (Figure* figure : self.Object().GetAllInChildren<Figure>(SceneObject::WithInactive)) figure->paused = !active;
}
