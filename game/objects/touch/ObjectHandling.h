// What a board object does under the finger: selection, its target cells during a drag, what a drop does.
//
// The touch state machine (MasterObjectMover) decides what is a tap, a drag or a release and calls these.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"
#include "game/board/MetaCell.h"
#include "game/objects/ObjectDuty.h"

class Component_DragMomentum;
class SceneObject;
class Renderable;

class ObjectHandling : public ObjectDuty<ObjectHandling> {
public:
    virtual void Select();
    virtual void Deselect();
    bool Selected() const { return m_selected; }

    // ---- highlights ----
    void HighlightGreen();
    void RemoveHighlight();
    bool Highlighted() const { return bool(m_highlight); }
    void visibleHighlight(bool visible);
    void setMoveHightlightRed(bool red);
    void HightLightNewObj();
    void AddFloatingTrailingEffect();
    void AddSwoopEffect();
    void RemoveSwoopEffect();

    // ---- the target while the finger moves ----
    void StartingDrag();
    void StartMove() { StartingDrag(); }
    struct TargetOptions {
        bool createGreenArrowFeedback = false;
        bool expectCurrentTargetMetaCellToBeNull = false;
        bool forceOccupyNewTargetImmediately = false;
    };
    void UpdateDragOrClickTargetCell(MetaCell newTargetCell, TargetOptions options);
    void UpdateDragOrClickTargetCell(MetaCell newTargetCell) { UpdateDragOrClickTargetCell(newTargetCell, {}); }
    void OnDrag(Vec2 dragDelta);
    bool Dragging_CanBeMovedMOM() const;
    void MoveFailed();               // back to where the drag began
    void UpdateDrawnLayer(bool up);  // above its neighbours while it is dragged

    // ---- creatures dropped on things ----
    DrawnObject* GetDropTarget() const;
    DrawnObject* GetDropTargetUnder(Vec2 point) const;
    virtual bool UpdateDragTargetFeedback(DrawnObject& dropTarget) { return false; }
    void ShowDropTargetHighlight(DrawnObject& dropTarget, const std::string& infoText);
    static void HideDropTargetHighlightAndInfo();
    void ShowDeadDropAutoTapTargetFeedback();
    void CheckForDropOnMonsterActionTarget(bool showFeedbackTextIfAvailable);
    bool IsMostRecentDropTarget() const;

    // ---- the drop ----
    void PlayerDroppedFromDrag();
    bool TryOccupyTargetCell();
    bool TryOverlapOccupyTargetCell();
    void OccupyMetaCell(const MetaCell& newMetaCell, bool useOverlappingSlot = false);
    void OverlapOccupyMetaCell(const MetaCell& newMetaCell) { OccupyMetaCell(newMetaCell, true); }
    void VacateMetaCell();
    void SettleOnCells();  // at rest where it is, which may open a keyhole or start a merge
    void TryOccupyTargetMetaCellByPushingOccupants_OtherwiseInvalidPlacementDrop();
    bool TryOccupyTargetMetaCellByPushingOccupants();
    void ForcePushHomelessObjectToNewLocationOrOrb(const MetaCell& nearCell);
    void InvalidPlacementDrop();
    bool TrySwapObjectWith_OrMatchOverlap(DrawnObject* object);
    bool SwapMetaCellsWith(DrawnObject& object);
    void ClearCurrentPushList();

    void AddGreenArrow(float x, float y);
    void RemoveGreenArrow();

    // ---- the shovel ----
    void DoShovelableObjectEffect();
    void EndShovelableObjectEffect();
    void SetActiveState(bool active);  // dimmed or not

    MetaCell moveStartCell;
    Ref<Component_DragMomentum> m_dragMomentum;
    Ref<SceneObject> m_ShovelHighlightEffect;

    static void ForgetDropTarget();

private:
    MetaCell CurrentMetaCell() const;
    bool CheckFixable() const;
    void UpdatePushListForNewTargetMetaCell();
    void RemoveFromPushList(size_t index);
    void CheckForShovelObject();
    void CheckForShovelHovered();
    std::string HighlightName();

    bool m_selected = false;
    std::vector<Ref<DrawnObject>> m_pushList;  // who would have to go if it were dropped now
    Ref<SceneObject> m_highlight, m_highlight_newobj;
    Color m_highlightColor;
    Ref<SceneObject> m_floatingTrailingEffect, m_SwoopSwoopTrailingEffect;
    Ref<DrawnObject> m_greenDownArrow;
    std::map<const Renderable*, float> m_alphas;  // of what is dimmed

    // One for the whole board.
    static inline Ref<SceneObject> s_dropTargetHighlight;
    static inline Ref<DrawnObject> s_dropTargetMostRecentTarget;
};
