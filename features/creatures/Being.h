// What acts on the board by itself: the base of dragons and enemies.
//
// A creature decides what it does; here stand the steps of it, one call a frame: it walks to things, carries them to a
// good place, wanders, and keeps its place in a fight. Where a step has led shows in the state beside it.
#pragma once

#include "game/core/time/Timer.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

class Component_MonsterHome;
class Component_RotatesWithMovement;
class Figure;
struct FootprintSearch;

class BeingDefinition : public MatchObjectDefinition {
public:
    using MatchObjectDefinition::MatchObjectDefinition;
    static constexpr float k_WanderSpeedFactor = 0.65f;
    float WalkSpeed = 0, FastSpeed = 0, CarrySpeed = 0;  // in a second

protected:
    virtual void ReadRow(const ExcelRow& row) = 0;  // its own columns
    // All kinds of the tables. One without a template gets it: the row's "Figure", in its "Skin" and "Scale", with the
    // component that acts.
    static void Load(const std::vector<std::string>& tables, std::unique_ptr<BeingDefinition> (*make)(),
                     const char* component, const char* base = "Creature");
};

ENUMERATION(BeingSubState_UseObjectStateID, NONE, EnRoute, JustArrivedAtObject, StartUsingObject, UsingObject)
ENUMERATION(BeingSubState_DropItemID, NONE, PausingToThink, EnRoute, JustArrived)  // of a wander, too
ENUMERATION(BeingSubState_InteractWithCellID, NONE, EnRoute, JustArrived, Interacting)
ENUMERATION(BeingSubstate_InBattleID, NONE, GetIntoPosition, JustArrivedAtTarget, Attacking)

class Being : public DrawnObject {
    DESCRIBED(Being, DrawnObject)
public:
    bool IsABeing() const override { return true; }
    const BeingDefinition& BeingDef() const { return static_cast<const BeingDefinition&>(*Definition); }

    DrawnObject* ActionTarget() const { return m_actionTarget; }
    DrawnObject* CarriedObject() const { return m_carryObject; }
    bool BadActionTarget() const;
    bool IsOverDeadTile() const;

    virtual void SetToIdle();
    virtual void SetToWander();
    virtual void CarryAndDrop(DrawnObject& object);

    // Puts down what it carries, near by. Without room that goes into a loot orb, or else, if allowed, to nothing.
    bool TryForceDropCarriedItem(bool destroyObjectIfNoRoom);

    // What it carries stays where it was.
    void DestroyDrawnObject(DeathReasonID deathReason) override;
    using DrawnObject::DestroyDrawnObject;

    bool IsAutonomous() const override { return AutonomyLevel == AutonomyLevelID::Autonomous; }
    AutonomyLevelID AutonomyLevel = AutonomyLevelID::Autonomous;
    Ref<Component_MonsterHome> HomeCurrentlyInside;

protected:
    void Created() override;
    void EachFrame() override;

    // ---- facing ----
    void SetFlipTarget(DrawnObject* target);
    Ref<Component_RotatesWithMovement> FlipController;

    // ---- walking ----
    static constexpr float k_routeTargetDistanceTolerance = 0.4f;
    void Update_EnRoute(float moveSpeed, float range = k_routeTargetDistanceTolerance);
    void Update_InteractWithCell_EnRoute(float interactionRange, float speed);

    // ---- taking a thing to its place, and wandering ----
    void BeingUpdate_DropItem();
    void BeingUpdate_Wander();
    virtual void JustDroppedCarryItem(DrawnObject& /*object*/, bool /*wasForcedByPlayerInteraction*/) {}

    // ---- fighting ----
    void ChooseDesiredAttackPosition();
    void BeingUpdate_Attack_GetIntoPosition(DrawnObject& target, float speed);
    void MaintainAttackPosition(float maximumSpeed);

    // The clip that suits what it does now; its figure may lack all but "idle".
    virtual std::string_view Clip() const { return "idle"; }
    void PlayAppearance();

    Timer m_idleTimer{1.5f, 3.0f}, m_usageTimer{1.0f};
    BeingSubState_UseObjectStateID BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::NONE;
    BeingSubState_DropItemID BeingSubState_DropItemState = BeingSubState_DropItemID::NONE;
    BeingSubState_InteractWithCellID BeingSubState_InteractingWithCellState = BeingSubState_InteractWithCellID::NONE;
    BeingSubstate_InBattleID BeingSubstate_InBattleState = BeingSubstate_InBattleID::NONE;
    Ref<DrawnObject> m_actionTarget, m_carryObject;
    Ref<Cell> m_targetCell;
    Ref<DrawnObject> m_beingHomeObject;  // that it came out of last

private:
    // One frame of the way, at that speed. True, without a step, once the rest is shorter than one and the tolerance.
    bool HasWalkedTo(Vec2 place, float speed, float tolerance);
    void EnterPausingToThink();
    void PickDropPlace();
    MetaCell PlaceBesideItsKind(const FootprintSearch& search) const;
    MetaCell PlaceNearMe(const FootprintSearch& search, bool aroundMySize) const;
    FootprintSearch RoomFor(const DrawnObject& object) const;
    void DropCarriedItemNow(bool wasForcedByPlayerInteraction);
    void DestroyCarryObjectWhileCarried();
    void PickWanderDestination();
    void ShowClip();

    MetaCell m_metaCellToTravelTo;
    Vec2 m_travelDestination;
    Vec2 m_attackPositionOffsetFromTarget{-2, 0};
    Ref<Figure> m_figure;
    std::string_view m_clip;
};
