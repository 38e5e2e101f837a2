/*
 * Gives creatures their templates and animation, and the steps for carrying things to a place,
 * wandering and getting into position for a fight. Each activity is a small state machine whose
 * update method does one step per call and moves the sub-state on. A carried thing goes from
 * CarryAndDrop through thinking, walking and arriving to DropCarriedItemNow; with no room on
 * arrival, the creature thinks again. Wandering uses the same drop states and the same idle timer,
 * so the two can't run side by side. SetToIdle clears all sub-states and is the common way out.
 */
#include "features/creatures/Being.h"

#include "engine/animation/Figure.h"
#include "engine/host/Clock.h"
#include "engine/resources/Templates.h"
#include "features/creatures/Component_MonsterHome.h"
#include "features/creatures/Component_RotatesWithMovement.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/loot/LootOrb.h"

DESCRIBE(Being)

using UseState = BeingSubState_UseObjectStateID;
using DropState = BeingSubState_DropItemID;
using CellState = BeingSubState_InteractWithCellID;
using BattleState = BeingSubstate_InBattleID;

// ---- what it is made of ----

static std::string TemplateOf(const ExcelRow& row, const char* component, const char* base) {
    const std::string &name = row["Prefab"].String(), &figure = row["Figure"].String();
    // No template is built for a row without a figure, or for a name that already has one: the
    // existing template wins.
    if (figure.empty() || Templates::Has(name)) return "";
    // An empty cell in the table counts as scale 1.
    const float scale = row["Scale"].HasValue() ? row["Scale"].Float() : 1;
    return fmt::format(R"(<node name="{}" from="{}" scale="{}"><{}/><Figure shape="figures/{}" skin="{}"/></node>)",
                       name, base, scale, component, figure, row["Skin"].String());
}

// Reads each row into a definition from make, base data first and then the fields of its own kind.
// The template texts are gathered over all tables and added in one piece at the end, or not at all
// if there are none.
void BeingDefinition::Load(const std::vector<std::string>& tables, std::unique_ptr<BeingDefinition> (*make)(),
                           const char* component, const char* base) {
    std::string templates;
    ReadTables(tables, "Prefab", [&](const ExcelRow& row) {
        templates += TemplateOf(row, component, base);
        std::unique_ptr<BeingDefinition> kind = make();
        kind->LoadRowBaseData(row);
        kind->ReadRow(row);
        AddDefinitionToDictionary(std::move(kind));
    });
    if (!templates.empty()) Templates::AddText("<templates>" + templates + "</templates>", "the tables of creatures");
}

void Being::Created() {
    FlipController = Object().GetOrAdd<Component_RotatesWithMovement>();
    m_figure = Object().GetInChildren<Figure>(SceneObject::WithInactive);
    DrawnObject::Created();
}

void Being::EachFrame() {
    DrawnObject::EachFrame();
    ShowClip();
}

void Being::ShowClip() {
    if (!m_figure || IsDoomed()) return;
    std::string_view clip = Clip();
    // m_clip keeps the clip that was asked for, even if the figure lacks it and plays "idle"
    // instead. So a missing clip starts "idle" once and not anew on every frame.
    if (std::exchange(m_clip, clip) != clip) m_figure->Play(m_figure->Has(clip) ? clip : "idle", true);
}

void Being::PlayAppearance() {
    if (!m_figure) return;
    // Noting "idle" already now keeps ShowClip from cutting off "show" as long as Clip() answers
    // "idle". A different clip still takes over at once.
    m_clip = "idle";
    m_figure->Play("show");
    m_figure->Queue("idle", true);
}

void Being::DestroyDrawnObject(DeathReasonID deathReason) {
    // What the creature carries must find a place before its carrier goes. While scenes change or
    // the game shuts down there is no board worth putting it on, so this is skipped.
    if (!m_destroyedProperly && !Game::IsChangingScenes && !Game::IsShuttingDown) TryForceDropCarriedItem(true);
    DrawnObject::DestroyDrawnObject(deathReason);
}

// ---- questions ----

bool Being::BadActionTarget() const {
    if (!m_actionTarget || m_actionTarget->IsDoomed()) return true;
    // A target taken up by a merge is bad only if its harvest can run out; otherwise the creature
    // may keep to it.
    bool merges =
        m_actionTarget->State() == MatchStateID::Matching || m_actionTarget->State() == MatchStateID::ReservedForMatch;
    return merges && m_actionTarget->Definition->HarvestIsExhaustible();
}

bool Being::IsOverDeadTile() const {
    const Cell* below = Board::Instance()->GetCell(Position2D(), HasCategory(CategoryID::CarpetDrawn),
                                                   HasCategory(CategoryID::WallDrawn));
    return below && below->Dead();
}

void Being::SetFlipTarget(DrawnObject* target) {
    // Null clears the target, while one that fails Verify leaves the previous target in place.
    if (FlipController && (!target || target->Verify())) FlipController->FlipTarget = target;
}

// ---- walking ----

bool Being::HasWalkedTo(Vec2 place, float speed, float tolerance) {
    // Counts as arrived when the rest is less than this frame's step plus the tolerance, so the
    // creature doesn't overshoot. At speed 2 and a frame of 0.05 seconds that is 0.1. It doesn't
    // move in that case, which is why callers that need the exact spot set the position
    // themselves.
    if ((place - Position2D()).Length() < Clock::FrameTime() * speed + tolerance) return true;
    MoveRootTowardAtSpeed(place, speed);
    return false;
}

// Reads m_actionTarget without a check, so it has to be set; BadActionTarget tells whether it
// still is.
void Being::Update_EnRoute(float moveSpeed, float range) {
    if (HasWalkedTo(m_actionTarget->Position2D(), moveSpeed, range))
        BeingSubState_UseObjectState = UseState::JustArrivedAtObject;
}

void Being::Update_InteractWithCell_EnRoute(float interactionRange, float speed) {
    Vec2 center = m_targetCell->Center();
    // Measured before the step, so arrival is judged by where the creature stood when the call
    // began.
    float distance = (center - Position2D()).Length();
    MoveRootTowardAtSpeed(center, speed);
    if (distance < BeingDef().CarrySpeed * Clock::FrameTime() + interactionRange)
        BeingSubState_InteractingWithCellState = CellState::JustArrived;
}

// Leaves m_carryObject alone: whoever gives the thing away has to empty it first. It also forgets
// the chosen cell, so that must be used before this is called.
void Being::SetToIdle() {
    m_actionTarget = nullptr;
    BeingSubState_UseObjectState = UseState::NONE;
    BeingSubState_DropItemState = DropState::NONE;
    BeingSubState_InteractingWithCellState = CellState::NONE;
    BeingSubstate_InBattleState = BattleState::NONE;
    m_metaCellToTravelTo = {};
    m_targetCell = nullptr;
    m_idleTimer.Reset();
    DetachProgressBar();
}

// ---- taking a thing to its place ----

void Being::EnterPausingToThink() {
    BeingSubState_DropItemState = DropState::PausingToThink;
    m_idleTimer.Reset();
}

// Both sides have to know of the carrying: the creature keeps the object, and the object is told
// its carrier. The walk starts only after a pause for thought.
void Being::CarryAndDrop(DrawnObject& object) {
    AutonomyLevel = AutonomyLevelID::Autonomous;
    m_carryObject = object;
    object.YouAreBeingCarried(*this);
    EnterPausingToThink();
}

void Being::BeingUpdate_DropItem() {
    switch (BeingSubState_DropItemState) {
        case DropState::PausingToThink:
            // The carried object may have gone in the meantime, and then there is nothing left to
            // bring.
            if (!m_carryObject) return SetToIdle();
            if (m_idleTimer.Done()) return PickDropPlace();
            return m_idleTimer.Update(Clock::FrameTime());
        case DropState::EnRoute:
            if (!m_metaCellToTravelTo) return EnterPausingToThink();
            if (!HasWalkedTo(m_metaCellToTravelTo.Center, BeingDef().CarrySpeed, 0)) return;
            // HasWalkedTo is content with being up to one step away, so the last bit is made up
            // here.
            SetRootPosition(m_metaCellToTravelTo.Center);
            BeingSubState_DropItemState = DropState::JustArrived;
            return;
        case DropState::JustArrived:
            if (!m_carryObject) return SetToIdle();
            // Somebody else may have been quicker.
            if (m_metaCellToTravelTo && !m_metaCellToTravelTo.Occupied() &&
                !Board::Instance()->BoardTooFullFor(*m_carryObject->Definition, m_carryObject->m_IsFlip, true))
                return DropCarriedItemNow(false);
            // The place was taken or the board has filled up: the thing stays in hand, and a new
            // place is sought after another pause.
            return EnterPausingToThink();
        case DropState::NONE:
            return;
    }
}

FootprintSearch Being::RoomFor(const DrawnObject& object) const {
    // A thing that needs no cells is treated as one tile, whatever its size. The carpet and wall
    // flags are those of the creature, which decides the layer that is searched.
    bool onCells = object.Definition->RequiresCellPlacement;
    return {.width = onCells ? object.WidthInTiles() : 1,
            .height = onCells ? object.HeightInTiles() : 1,
            .isCarpet = HasCategory(CategoryID::CarpetDrawn),
            .isWallDrawn = HasCategory(CategoryID::WallDrawn)};
}

// At home things always go beside their kind, elsewhere half of them.
void Being::PickDropPlace() {
    // Needs a carried object, which BeingUpdate_DropItem has checked just before.
    FootprintSearch search = RoomFor(*m_carryObject);
    m_metaCellToTravelTo = Game::InAHomeArea() || Globals::Chance(0.5f) ? PlaceBesideItsKind(search) : MetaCell();
    if (!m_metaCellToTravelTo) m_metaCellToTravelTo = PlaceNearMe(search, true);
    // With no place or a full board the state stays at PausingToThink, and the reset timer makes
    // the creature wait before it tries again.
    if (!m_metaCellToTravelTo ||
        Board::Instance()->BoardTooFullFor(*m_carryObject->Definition, m_carryObject->m_IsFlip, true))
        m_idleTimer.Reset();
    else
        BeingSubState_DropItemState = DropState::EnRoute;
}

// Looks for objects of the same type first, and only if there are none for others of the same
// chain. One of them is picked at random and a free place sought near it. An empty result sends
// PickDropPlace on to PlaceNearMe.
MetaCell Being::PlaceBesideItsKind(const FootprintSearch& search) const {
    const Board& board = *Board::Instance();
    const MatchObjectDefinition& kind = *m_carryObject->Definition;
    std::vector<MetaCell> kin = board.GetMetaCellsWithOccupantOfType(kind, false);
    if (kin.empty() && kind.HasChain())
        kin = board.GetMetaCellsWithOccupantOfSameChainAs(kind.EnglishChainName, kind.ChainPosition, false);
    if (kin.empty()) return {};
    FootprintSearch beside = search;
    // The centre is the cell of the kin itself, which is occupied.
    beside.allowOverlapOfCenter = false;
    beside.adjacency = CellAdjacencySearchTypeID::PreferAdjacent;
    return board.GetEmptyMetaCellNearWithMeta(Globals::RandomElement(kin), beside);
}

MetaCell Being::PlaceNearMe(const FootprintSearch& search, bool aroundMySize) const {
    return Board::Instance()->GetMetaCellNear(Position2D(), aroundMySize ? WidthInTiles() : 1,
                                              aroundMySize ? HeightInTiles() : 1, search);
}

// Needs a carried object and a chosen m_metaCellToTravelTo. The object is put down before
// SetToIdle, which would forget the cell. JustDroppedCarryItem comes last, so a state it sets is
// not wiped out again.
void Being::DropCarriedItemNow(bool wasForcedByPlayerInteraction) {
    DrawnObject& dropped = *std::exchange(m_carryObject, nullptr);
    dropped.BeDroppedFromCarry(m_metaCellToTravelTo);
    SetToIdle();
    JustDroppedCarryItem(dropped, wasForcedByPlayerInteraction);
}

void Being::DestroyCarryObjectWhileCarried() {
    // Emptied before the destruction, so that nothing called from there finds the creature still
    // carrying it.
    std::exchange(m_carryObject, nullptr)->DestroyDrawnObject();
    SetToIdle();
}

// Tries a free place nearby, then a loot orb, and destroys the object without one only if that is
// allowed. False means that the creature still holds it; empty hands count as success.
bool Being::TryForceDropCarriedItem(bool destroyObjectIfNoRoom) {
    if (!m_carryObject) return true;
    DrawnObject& carried = *m_carryObject;
    bool isFull = Board::Instance()->BoardTooFullFor(*carried.Definition, carried.m_IsFlip, true);
    if (MetaCell place = isFull ? MetaCell() : PlaceNearMe(RoomFor(carried), false)) {
        m_metaCellToTravelTo = place;
        DropCarriedItemNow(true);
        return true;
    }
    carried.YouAreGoingToBeDroppedIntoLootOrbFromCarry();
    if (!LootOrb::CreateFromInstance(carried) && !destroyObjectIfNoRoom) return false;
    DestroyCarryObjectWhileCarried();
    return true;
}

// ---- wandering ----

void Being::SetToWander() {
    SetToIdle();
    // After SetToIdle, which would set this state back to NONE.
    BeingSubState_DropItemState = DropState::PausingToThink;
}

void Being::BeingUpdate_Wander() {
    float speed = BeingDef().WalkSpeed * BeingDefinition::k_WanderSpeedFactor;
    switch (BeingSubState_DropItemState) {
        case DropState::PausingToThink:
            if (!m_idleTimer.Done()) return m_idleTimer.Update(Clock::FrameTime());
            PickWanderDestination();
            BeingSubState_DropItemState = DropState::EnRoute;
            return;
        case DropState::EnRoute:
            if (!HasWalkedTo(m_travelDestination, speed, 0)) return;
            SetRootPosition(m_travelDestination);
            BeingSubState_DropItemState = DropState::JustArrived;
            return;
        case DropState::JustArrived:
            // One walk is all: to wander on, SetToWander has to be called again.
            return SetToIdle();
        case DropState::NONE:
            return;
    }
}

void Being::PickWanderDestination() {
    constexpr float chanceNearHome = 0.75f, radius = 3;
    if (Game::InAHomeArea() && m_beingHomeObject && Globals::Chance(chanceNearHome)) {
        float x = Globals::Random(-radius, radius);
        // Each axis gets its own offset between -3 and 3, so the goal lies in a square around the
        // home and may be more than 3 away. If it falls outside the board, a random point on open
        // land is taken instead.
        m_travelDestination = m_beingHomeObject->Position2D() + Vec2{x, Globals::Random(-radius, radius)};
        if (Board::Instance()->InBounds_WorldSpaceByPos(m_travelDestination, true)) return;
    }
    m_travelDestination = Board::Instance()->GetRandomPointOnOpenLand();
}

// ---- fighting ----

void Being::ChooseDesiredAttackPosition() {
    // Without a range the error is logged and the earlier offset stays as it was.
    if (!Definition->AttackDistanceRange) {
        DebugTool::LogError("Being does not have an attack range specified in data: {}", Definition->PrefabName);
        return;
    }
    constexpr float yRangeOfX = 0.33f;
    // y is at most a third or so of x, which puts the attacker beside its target rather than above
    // or below it: for x 3, y lies between 0 and 0.99. The signs are drawn afterwards.
    float x = Definition->AttackDistanceRange->Random(), y = Globals::Random(0, x * yRangeOfX);
    x = Globals::RandomSignFlip(x);
    y = Globals::RandomSignFlip(y);
    if (!Board::Instance()->InBounds_WorldSpaceByWorld(x, y)) x = -x;
    m_attackPositionOffsetFromTarget = {x, y};
}

void Being::BeingUpdate_Attack_GetIntoPosition(DrawnObject& target, float speed) {
    constexpr float tolerance = 0.5f;
    // Worked out anew on each call, so the creature follows a target that moves. A target at (4,
    // 2) with the offset (-3, 0.5) is attacked from (1, 2.5), and being within 0.5 of that is
    // enough.
    Vec2 place = target.Position2D() + m_attackPositionOffsetFromTarget;
    if ((place - Position2D()).Length() < tolerance)
        BeingSubstate_InBattleState = BattleState::JustArrivedAtTarget;
    else
        MoveRootTowardAtSpeed(place, speed);
}

// Keeps to the offset from ChooseDesiredAttackPosition while the target moves; m_actionTarget has
// to be set.
void Being::MaintainAttackPosition(float maximumSpeed) {
    MoveRootToward_WithRubberBand(m_actionTarget->Position2D() + m_attackPositionOffsetFromTarget, 0.5f, maximumSpeed);
}
