/*
 * Turns the finger's movements into selecting, tapping, long-pressing and dragging one object at a
 * time. A state machine runs once a frame: a press takes an object, then either a release makes it
 * a tap or enough movement makes it a drag, and both end in DeselectActiveObject. Take is the
 * common way in, also for objects put straight into the player's hand, such as the shovel. One tap
 * timer serves long presses and double taps, so the places where it is reset matter. Other parts
 * of the game join in through Questions, which can refuse a step, and Moments, which are told of
 * it.
 */
#include "game/board/MasterObjectMover.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/ShovelObject.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/panels/UIUtil.h"

static DrawnObjectManager& Objects() { return *DrawnObjectManager::Instance(); }
static Vec2 Finger() { return InputManager::MouseFingerPositionWorldSpace().Flat(); }
static MetaCell CellsUnder(Vec2 point, const DrawnObject& object) {
    return Board::Instance()->GetMetaCell_CenteredOnDrawn(point.x, point.y, object, false, object.m_metaCell);
}
static bool IsOverBoard(Vec2 point, const DrawnObject& object) {
    return Board::Instance()->InBounds_WorldSpaceByPos(point, true, object.HasCategory(CategoryID::WallDrawn));
}

// ---- the frame ----

void MasterObjectMover::LateUpdate_Custom() {
    if (InputManager::Ui_HasPriority()) return;
    bool isPinch = InputManager::FingerCount() > 1;
    // When something covers the board, a dragged object is dropped at once. A finger still down is
    // then ignored until it lifts, so that the same touch can't select anything once the cover
    // goes.
    if (InputManager::IsBoardCovered()) {
        if (IsDraggingObject()) Drop(*m_activeObject);
        m_ignoringInputUntilMouseUp |= InputManager::IsDown();
        return;
    }
    // Stands before the pause test, so the lock is also released while the simulation is paused.
    if (m_ignoringInputUntilMouseUp) {
        m_ignoringInputUntilMouseUp = InputManager::IsDown() || isPinch;
        return;
    }
    if (Game::IsSimulationPaused()) return;
    // While the player pans or pinches, all holds still.
    const CameraManager& camera = *CameraManager::Instance();
    // A pan or pinch with nothing dragged ends the selection and locks input until all fingers are
    // up. During a drag the object stays held, and only these frames are skipped.
    if ((isPinch || camera.CameraBeingDragged()) && !IsDraggingObject()) {
        DeselectActiveObject();
        m_ignoringInputUntilMouseUp = true;
    }
    if (camera.CameraBeingDragged() || isPinch) return;
    // The camera may still turn this touch into a pan, so nothing new is selected yet.
    if (!m_activeObject && camera.CameraInPreDragBuffer()) return;

    // Frames that returned above don't count towards a long press or a double tap.
    m_tapTimer.Update(Clock::FrameTime());
    if (State == StateID::None) return Update_None();
    // Makes sure there is an object before the branches dereference it.
    if (!VerifyActiveObject()) return;
    // After a tap the state is ObjectSelected_NoMouseDown, which falls to the last branch: the
    // object is let go in the next frame that gets here.
    if (State == StateID::ObjectSelected_MouseDown)
        Update_MouseDown(*m_activeObject);
    else if (State == StateID::ObjectDragging)
        Update_Dragging(*m_activeObject);
    else
        DeselectActiveObject();
}

// Forgets both objects directly, without the Deselect, Moments::LetGo and OpenWaiting that an
// ordinary release brings.
void MasterObjectMover::SceneChangeCleanup() {
    State = StateID::None;
    m_activeObject = m_previousObject = nullptr;
}

// Not a pure test: an object that is dying or flying to the UI is let go here, and the state
// returns to None.
bool MasterObjectMover::VerifyActiveObject() {
    if (m_activeObject && !m_activeObject->IsDying() && !m_activeObject->IsFlyingToUI()) return true;
    DeselectActiveObject();
    return false;
}

bool MasterObjectMover::IsDraggingObject() const { return m_activeObject && State == StateID::ObjectDragging; }

// A panel would take it out of the player's hand.
static const bool keepsScreen =
    Questions::KeepsScreen.Join("a dragged thing", [] { return MasterObjectMover::Instance()->IsDraggingObject(); });

bool MasterObjectMover::HasSelectedObjectAndClickOnDifferentObject() const {
    return m_activeObject && InputManager::IsDown() && InputManager::ObjectUnderCursor() &&
           InputManager::ObjectUnderCursor() != m_activeObject;
}

bool MasterObjectMover::MainActionResidesInsideSelectionArea() {
    // Places are fractions of the screen. With a margin of 0.1, values from 0.1 to 0.9 would be
    // inside, both ends included.
    auto isInside = [](float place) {
        return place >= k_suppressSelectWithinPercentOfScreenEdge &&
               place <= 1 - k_suppressSelectWithinPercentOfScreenEdge;
    };
    return isInside(InputManager::MouseFingerXPercent()) && isInside(InputManager::MouseFingerYPercent());
}

// ---- selecting ----

void MasterObjectMover::Update_None() {
    // The margin at the screen's edge doesn't count while the scroll lock is active.
    if (!InputManager::IsDown() || !(Game::Instance()->ScrollLockActive() || MainActionResidesInsideSelectionArea()))
        return;
    DrawnObject* object = InputManager::ObjectUnderCursor();
    // Asked even when nothing lies under the finger, so a refusal also keeps a touch on bare
    // ground from closing the pops.
    if (!Questions::MayTouch(object)) return;
    if (object)
        TrySelectObject(*object);
    else
        Objects().CloseAllPop();
    CheckForTouchingDeadLand();
}

void MasterObjectMover::TrySelectObject(DrawnObject& target) {
    // Nothing can be picked up while fog is being unlocked.
    if (!target.IsInASelectableState() || Board::Instance()->m_fogMap->IsFogUnlocking) return;
    Take(target, StateID::ObjectSelected_MouseDown);
}

void MasterObjectMover::Take(DrawnObject& target, StateID state) {
    // Must come first, since letting go of the old object clears m_activeObject and State, which
    // are set for the new one below.
    if (m_activeObject && m_activeObject != &target) DeselectActiveObject();
    m_activeObject = &target;
    m_originalClickPoint = InputManager::MouseFingerPosition();
    target.Select();
    // The timer still runs from the last tap's release, so it has to be read before the reset. The
    // remembered object is emptied on every take: tapping A, then B, then A is no double tap.
    m_isSecondTap = std::exchange(m_tappedObject, nullptr) == &target && !m_tapTimer.Done();
    m_tapTimer.Reset();
    isShowDrawnChain = false;
    State = state;
    Moments::Held(target);
}

void MasterObjectMover::CheckForTouchingDeadLand() {
    Cell* cell = InputManager::CellUnderCursor();
    if (!cell || !cell->Dead()) return;
    Component_FilledWithDeath& land = *cell->DeathComponent();
    // Immune land answers a touch anywhere, other dead land only in home, event and challenge
    // areas.
    if (land.IsImmune() || Game::InAHomeArea() || Game::InAnEventArea() || Game::InAChallengeArea())
        land.TryShowMeterFromPlayerTouch();
}

// ---- the finger rests on it ----

void MasterObjectMover::Update_MouseDown(DrawnObject& object) {
    if (InputManager::IsDown()) {
        if (object.IsInADraggableState()) TryInitiatingObjectDrag(object);
        return;
    }
    // Set before the tap is reported, so that if the handler takes up another object, the state of
    // that new hold isn't overwritten.
    State = StateID::ObjectSelected_NoMouseDown;
    // A release after a long hold or a wide movement is no tap. For an object that may not be
    // dragged, movement doesn't count and only the time decides.
    if (MovedFarEnoughToInitiateDrag() || m_tapTimer.Done()) return;
    // Pops stay open when the object let go last is tapped again.
    if (&object != m_previousObject) Objects().CloseAllPop();
    m_tappedObject = object;
    if (m_isSecondTap)
        object.DoubleTapped();
    else
        object.Tapped();
    // Starts the span in which the next press counts as a second tap.
    m_tapTimer.Reset();
    isShowDrawnChain = false;
}

void MasterObjectMover::TryInitiatingObjectDrag(DrawnObject& object) {
    // Time held so far: with 0.5 on the timer at first and 0.2 left, 0.3 is passed on.
    Moments::Pressed(object, m_tapTimer.OriginalTime() - m_tapTimer.TimeLeft());
    if (MovedFarEnoughToInitiateDrag()) {
        State = StateID::ObjectDragging;
        object.StartingDrag();
        CheckCanFixTag(true);
        // A slow drag may begin after a long press has already shown the chain.
        CloseDrawnChain(object);
        Objects().CloseAllPop();
    } else if (m_tapTimer.Done())
        LongClickCall(object);
}

bool MasterObjectMover::MovedFarEnoughToInitiateDrag() const {
    if (!m_activeObject || !Questions::MayDrag(*m_activeObject)) return false;
    // Measured in inches rather than pixels, so the finger travels the same distance on a dense
    // screen as on a coarse one.
    float inches = InputManager::ScreenToInches((InputManager::MouseFingerPosition() - m_originalClickPoint).Length());
    return inches > k_screenInchesToInitiateObjectDrag;
}

void MasterObjectMover::LongClickCall(DrawnObject& object) {
    // This is called every frame once the timer has run out. The flag is set first, so the
    // question is asked once for each hold, whatever the answer.
    if (std::exchange(isShowDrawnChain, true) || Questions::TakesLongPress(object)) return;
    if (object.Definition->HasChain()) object.ShowDrawnChain();
}

void MasterObjectMover::CloseDrawnChain(DrawnObject& object) {
    // Clears the flag in any case, but calls the object only if a long press had set it. Safe to
    // repeat, as both starting a drag and letting go come here.
    if (std::exchange(isShowDrawnChain, false) && object.Definition && object.Definition->HasChain())
        object.CloseDrawnChain();
}

// ---- dragging ----

void MasterObjectMover::Update_Dragging(DrawnObject& object) {
    if (!InputManager::IsDown()) return Drop(object);
    Drag(object);
    Moments::Dragged(object);
}

void MasterObjectMover::Drag(DrawnObject& object) {
    if (object.IsIcon) return;  // who holds it out of the cells moves it
    Vec2 finger = Finger();
    MetaCell under = CellsUnder(finger, object);
    if (object.IsABeing()) {
        // It flies over the cells and pushes nobody away.
    } else if (object.RequiresCellPlacement() && IsOverBoard(finger, object)) {
        object.UpdateDragOrClickTargetCell(under);
        // With free drag the object follows the finger itself instead of only its target cells.
        if (Game::UseFreeDrag) object.SetRootPosition(finger);
        if (object.State() == MatchStateID::SwoopingToCell) object.m_userDirectedOnGridSwoop = true;
        // It takes the cells at once where it can lie, and else waits over those whom it may push away.
        const bool mayLie = object.m_metaCell == under || under.OccupantsCanBePushedOutAndOccupiedBy(object);
        if (!under.IsCap()) object.setMoveHightlightRed(!mayLie);
    } else {
        // Outside the board, or for an object that needs no cells, its own cells stand in when
        // none are found under the finger. With neither, it stays where it is.
        if (!under) under = object.m_metaCell;
        if (!under) return;
        object.UpdateDragOrClickTargetCell(under);
        if (checkDropEnabled((under.Center - finger).Length())) {
            object.SetRootPosition(finger);
            object.setMoveHightlightRed(true);
        }
    }
    if (!object.Dragging_CanBeMovedMOM()) return;
    // Taken before the object may be moved in the next line: from (2, 1) to a finger at (5, 3)
    // OnDrag still gets (3, 2), not zero.
    Vec2 delta = finger - object.Position2D();
    if (!object.m_metaCell) object.SetRootPosition(finger);
    object.OnDrag(delta);
}

void MasterObjectMover::Drop(DrawnObject& object) {
    if (object.IsIcon) return DeselectActiveObject();
    Vec2 finger = Finger();
    // Released outside the board, the shovel is removed altogether. Other objects fail their move
    // if no cells are near or the finger is too far from them.
    if (!IsOverBoard(finger, object)) {
        if (object.HasCategory(CategoryID::Shovel)) {
            RemoveShovelObjectEffect();
            RemoveShovelObject();
        } else {
            MetaCell nearest = CellsUnder(finger, object);
            if (!nearest || checkDropEnabled((nearest.Center - finger).Length())) object.MoveFailed();
        }
    }
    // Empty after the shovel was removed, and then the object must not be touched again.
    if (m_activeObject) {
        if (!object.HasCategory(CategoryID::LifeFlowerSeeds))
            AudioManager::Instance()->PlayAt1("SFX_LiyDown", object.Object());
        object.PlayerDroppedFromDrag();
    }
    // Needed even with no active object, since it resets the state and opens the panels that
    // waited for the drag to end.
    DeselectActiveObject();
}

// Away from the board an object leaves its cells only when the finger goes far enough; farther the more the camera
// shows.
bool MasterObjectMover::checkDropEnabled(float distance) {
    if (Game::UseFreeDrag) return true;
    const CameraManager& camera = *CameraManager::Instance();
    float range = camera.zoomMax - camera.zoomMin;
    // The limit runs from 1.6 at zoomMin to 1.8 at zoomMax, so 1.7 halfway. If both zooms are
    // equal, the division is skipped and 1.6 holds.
    return 1.6f + 0.2f * (range != 0 ? (camera.Zoom() - camera.zoomMin) / range : 0) < distance;
}

void MasterObjectMover::SetDragDrawnToMouse(DrawnObject& drawn) {
    InputManager::releaseHoveredObject();
    // Begins as a drag, with no press or tap before it. The finger should already be down, as the
    // next update drops the object otherwise.
    Take(drawn, StateID::ObjectDragging);
    if (!drawn.IsIcon) drawn.SetMatchState(MatchStateID::SwoopingToCell);
    CheckForTouchingDeadLand();
    CheckCanFixTag(true);
}

void MasterObjectMover::CheckCanFixTag(bool isStart) {
    // Works on the active object, so the closing call with false has to come before that object is
    // forgotten.
    if (!m_activeObject) return;
    if (m_activeObject->HasCategory(CategoryID::SuperWorker)) Objects().CheckFixBuildHightLight(isStart);
    m_activeObject->UpdateDrawnLayer(isStart);
}

// ---- letting go ----

void MasterObjectMover::DeselectIfActiveObject(DrawnObject& object, bool calledFromDrawnObjectDeselect) {
    if (m_activeObject == &object) DeselectActiveObject(calledFromDrawnObjectDeselect);
}

void MasterObjectMover::DeselectActiveObject(bool calledFromDrawnObjectDeselect) {
    // Remembered before State is cleared, because waiting panels may open only after a drag and
    // only once nothing is held.
    const bool wasDragging = State == StateID::ObjectDragging;
    if (wasDragging) CheckCanFixTag(false);
    State = StateID::None;
    if (m_activeObject) {
        CloseDrawnChain(*m_activeObject);
        // Emptied before Deselect is called: if that leads back to DeselectIfActiveObject, it
        // finds no match and doesn't start again.
        m_previousObject = std::exchange(m_activeObject, nullptr);
        // A reference of its own, because a handler may change m_previousObject. It is tested once
        // more after Deselect before LetGo gets it.
        Ref<DrawnObject> released = m_previousObject;
        if (!calledFromDrawnObjectDeselect) released->Deselect();
        if (released) Moments::LetGo(*released);
    }
    // See keepsScreen. The shovel is gone by now.
    if (wasDragging) UIUtil::OpenWaiting();
}

// ---- the shovel ----

void MasterObjectMover::CreateShovelObjectFromGUI() {
    ShovelObject::ForceComplete();
    // A shovel still in existence is taken up again. Only a new one is placed at the finger, and
    // if creation fails nothing is taken.
    if (!m_shovelObject) {
        m_shovelObject = DrawnObject::Create("Shovel");
        if (!m_shovelObject) return;
        m_shovelObject->SetRootPosition(Finger());
    }
    InputManager::releaseHoveredObject();
    Take(*m_shovelObject, StateID::ObjectDragging);
    m_shovelObject->StartingDrag();
    ShovelObject::AddTo(*m_shovelObject);
    // Each object shows its response to the shovel until RemoveShovelObjectEffect ends it.
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) each->DoShovelableObjectEffect();
}

void MasterObjectMover::RemoveShovelObject() {
    if (m_shovelObject) m_shovelObject->DestroyDrawnObject();
    // The active object is cleared along with the shovel, and Drop relies on this to skip the
    // landing.
    m_shovelObject = m_activeObject = nullptr;
}

void MasterObjectMover::RemoveShovelObjectEffect() {
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects()) each->EndShovelableObjectEffect();
}
