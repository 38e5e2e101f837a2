// Turns the player's finger into deeds on the board: selects what lies under a new press, tells a tap from a drag and a
// long press, moves the dragged object's target cells with the finger, and drops it.
#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"
#include "game/core/Singletons.h"
#include "game/core/time/Timer.h"

class DrawnObject;

namespace Enums {
ENUMERATION(ObjectMovementStateID, None, ObjectSelected_MouseDown, ObjectSelected_NoMouseDown,
            ObjectSelected_ReclickMouseDownOnSameObject, ObjectSelected_ReclickMouseDownOnNothingSelectable,
            ObjectSelected_ReclickMouseDownOnNewSelectableObject, MonsterSelected_ReclickMouseDownOnNonMonster,
            ObjectSwapTriggered_MouseStillDown, ObjectDragging)
}

class MasterObjectMover : public SingletonMgr<MasterObjectMover> {
public:
    void LateUpdate_Custom();  // each frame, once the touches are read
    void SceneChangeCleanup();

    bool IsDraggingObject() const;
    bool HasSelectedObjectAndClickOnDifferentObject() const;
    // Near the edge of the screen a press selects nothing, and the camera can be panned.
    static bool MainActionResidesInsideSelectionArea();
    void DeselectIfActiveObject(DrawnObject& object, bool calledFromDrawnObjectDeselect);
    // The one let go of last, by which a second tap on the same is told.
    Ref<DrawnObject> m_previousObject;

    // An object that was just made under the finger, as when it is pulled out of the bag.
    void SetDragDrawnToMouse(DrawnObject& drawn);

    // ---- the shovel, dragged from its button ----
    void CreateShovelObjectFromGUI();
    void RemoveShovelObject();
    void RemoveShovelObjectEffect();

private:
    using StateID = Enums::ObjectMovementStateID;
    static constexpr float k_screenInchesToInitiateObjectDrag = 0.1f;
    static constexpr float k_suppressSelectWithinPercentOfScreenEdge = 0.035f;

    void Update_None();
    void Update_MouseDown(DrawnObject& object);
    void Update_Dragging(DrawnObject& object);
    void Drag(DrawnObject& object);
    void Drop(DrawnObject& object);
    bool VerifyActiveObject();
    void TrySelectObject(DrawnObject& target);
    void Take(DrawnObject& target, StateID state);
    void TryInitiatingObjectDrag(DrawnObject& object);
    bool MovedFarEnoughToInitiateDrag() const;
    void LongClickCall(DrawnObject& object);
    void DeselectActiveObject(bool calledFromDrawnObjectDeselect = false);
    void CloseDrawnChain(DrawnObject& object);
    void CheckCanFixTag(bool isStart);
    static void CheckForTouchingDeadLand();
    static bool checkDropEnabled(float distance);

    StateID State = StateID::None;
    Ref<DrawnObject> m_activeObject, m_shovelObject;
    Timer m_tapTimer{0.6f};
    Ref<DrawnObject> m_tappedObject;  // another tap on it, before the timer is done, is a double tap
    bool m_isSecondTap = false;
    Vec2 m_originalClickPoint;
    bool isShowDrawnChain = false;             // the long press of this hold has been answered
    bool m_ignoringInputUntilMouseUp = false;  // the press began under a window
};
