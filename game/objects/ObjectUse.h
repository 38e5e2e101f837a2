// What creatures do with a board object: carry it, reserve it, harvest it, hurt it; with the bars that show it.
#pragma once

#include <vector>

#include "engine/scene/Ref.h"
#include "game/board/MetaCell.h"
#include "game/core/time/Timer.h"
#include "game/objects/ObjectDuty.h"
#include "game/objects/ObjectTypes.h"

class Component_Constructible;
class Component_ProgressMeter;
class Component_ProjectileLauncher;
class SceneObject;
class WorkableOn;

class ObjectUse : public ObjectDuty<ObjectUse> {
public:
    // ---- carrying ----
    static constexpr float k_CarryObjectSize = 0.4f;
    void YouAreBeingCarried(DrawnObject& carrier);
    void BeDroppedFromCarry(const MetaCell& targetMetaCell);
    void YouAreGoingToBeDroppedIntoLootOrbFromCarry();

    // ---- reservations: who uses the object; they don't change its state ----
    bool TryReserveForGeneralUse(DrawnObject& reserver);
    void ReleaseFromUse(DrawnObject& user);
    bool TryReserveForBuild(DrawnObject& reserver);
    bool IsUsedBy(const DrawnObject& user) const;
    bool HasUsers() const { return !m_users.empty(); }
    bool Build_IsAvailable() const;
    bool WorkOnIsAvailable() const;
    bool HasActionsAvailable(AutonomyLevelID forAutonomyLevel) const;
    bool EnemeyCanTargetForUse() const;
    bool TryClaimForEnemyAction();
    void UnclaimByEnemy();
    bool InRangeToAttack(const DrawnObject& target) const;
    virtual void DroppedOnPotentialActionObject(DrawnObject& potentialTarget, bool showFeedbackTextIfAvailable) {}

    // ---- harvest ----
    bool Harvest_IsAvailable(AutonomyLevelID autonomyLevel) const;
    bool HarvestSlotsAvailable(AutonomyLevelID autonomyLevel) const;
    bool TryReserveForHarvest(DrawnObject& reserver, AutonomyLevelID autonomyLevel);
    void ReleaseFromHarvestReservation(DrawnObject& harvester);
    DrawnObject* Harvest();  // the dropped loot
    void HarvestExhausted();
    // Whether one that harvests came by itself, and whether it lets itself be sent away.
    virtual bool IsAutonomous() const { return false; }
    virtual bool SetToIdleIfInterruptible(bool /*allowForceDropOfItem*/) { return false; }
    int m_harvestChargesLeft = 0, m_startingHarvestCharges = -1;

    // ---- hit points ----
    float HP = 0;
    bool DoDamage(float delta);  // whether it died of it
    bool UpdateHP(float delta);
    virtual void DieFromNoHP();
    bool HasDragonAttackers() const { return m_numDragonAttackers > 0; }
    void Attackers_DragonStartedAttacking() { ++m_numDragonAttackers; }
    void Attackers_DragonFinishedAttacking() { --m_numDragonAttackers; }

    // ---- the bar over it ----
    Component_ProgressMeter* AttachProgressBar(const std::string& barPrefabName, bool searchForLabelToUpdate,
                                               float verticalOffset, SceneObject* overrideRelativePosition = nullptr);
    void DetachProgressBar();
    Component_ProgressMeter* GetProgressBar() const;
    bool HasProgressMeter() const { return bool(m_meter); }
    bool ShowsHealth() const { return m_meterTimeout.has_value(); }
    Ref<Component_ProgressMeter> m_meter;

    // Found on the object when it is made.
    Ref<Component_Constructible> Constructible;
    Ref<WorkableOn> WorkableComponent;
    Ref<Component_ProjectileLauncher> m_projectileLauncher;
    void CleanUpProjectiles();

    std::optional<Timer> m_harvestTimeoutTimer;

protected:
    void FindLauncher();
    void UpdateHealthMeterTimeout();

private:
    bool TakeHarvestSlot(DrawnObject& reserver, AutonomyLevelID autonomyLevel);
    void TryShowHealthMeter();
    void UpdateHealthMeter();

    std::vector<Ref<DrawnObject>> m_users, m_harvesters;
    int m_numDragonAttackers = 0;
    std::optional<Timer> m_meterTimeout;
};
