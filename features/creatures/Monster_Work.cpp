// What a dragon does by itself: it decides, and takes a step of its work in each frame.
#include "engine/host/Clock.h"
#include "features/creatures/Component_MonsterHome.h"
#include "features/creatures/Enemy.h"
#include "features/creatures/Monster.h"
#include "features/creatures/MonsterAnim.h"
#include "features/creatures/MonsterDefinition.h"
#include "game/board/Board.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/parts/Component_ProjectileLauncher.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

using Enums::MonsterStateID;
using UseState = BeingSubState_UseObjectStateID;
using BattleState = BeingSubstate_InBattleID;
constexpr AutonomyLevelID byItself = AutonomyLevelID::Autonomous;

// ---- the frame ----

void Monster::EachFrame() {
    Being::EachFrame();
    // Idle() is not the Idle state: it must hold for every step below, even for a fight or a
    // harvest. The base class gets its frame before this test, so it runs even while the dragon's
    // own work is held up.
    if (IsDoomed() || !CurrentLevel() || Game::IsSimulationPaused() || !Idle()) return;
    switch (MonsterState) {
        case MonsterStateID::Idle:
            return Update_Idle();
        case MonsterStateID::Attack:
            return Update_Attack();
        case MonsterStateID::Harvest:
            return Update_Harvest();
        case MonsterStateID::Build:
            return Update_Build();
        case MonsterStateID::WorkOn:
            return Update_WorkOn();
        case MonsterStateID::DropItem:
            return BeingUpdate_DropItem();
        case MonsterStateID::Wander:
            return BeingUpdate_Wander();
        // Sleep as a state covers the way to bed and the moment in the door; EnterHome takes over
        // after that.
        case MonsterStateID::Sleep:
            return Update_GoToBed();
        case MonsterStateID::Relax:
            return;
    }
}

std::string_view Monster::Clip() const {
    // Tested first, so a dragon at its target shows the work clip whatever the later tests would
    // say.
    if (BeingSubState_UseObjectState == UseState::UsingObject) return "work";
    bool isOnItsWay = BeingSubState_UseObjectState == UseState::EnRoute ||
                      BeingSubState_DropItemState == BeingSubState_DropItemID::EnRoute ||
                      MonsterState == MonsterStateID::Attack || !Idle();
    return isOnItsWay ? "fly" : "idle";
}

void Monster::SetToIdle() {
    Being::SetToIdle();
    // Overwrites the state that StopAction chooses by, so an action must be stopped before this is
    // called. The player's order ends here too, as the dragon acts for itself again.
    MonsterState = MonsterStateID::Idle;
    AutonomyLevel = byItself;
}

void Monster::SetToWander() {
    Being::SetToWander();
    MonsterState = MonsterStateID::Wander;
}

// ---- its own decisions ----

void Monster::Update_Idle() {
    // The camp switch counts in a home area alone; elsewhere the first flag decides.
    if (!Cheat_AllAutonomyOn || (!Game::CampAutonomyOn && Game::InAHomeArea())) return;
    if (!m_idleTimer.Done()) m_idleTimer.Update(Clock::FrameTime());
    // The timer runs on while the dragon is selected or highlighted, so it may decide in the first
    // frame after it is let go.
    if (m_idleTimer.Done() && !Selected() && !Highlighted()) ChooseAnAutonomousAction();
}

void Monster::ChooseAnAutonomousAction() {
    constexpr float chanceToRelax = 0.33f, chanceToBuild = 0.3f;
    // The order is the priority: fight, go to bed when tired, build, harvest, and otherwise wander
    // or wait.
    if (TryFight()) return;
    if (Game::InAHomeArea()) {
        if (m_workCapacityLeft < 1 || DEBUG::ForceAllMonstersToSleep) {
            // A tired dragon without a bed still returns here, so it never takes up building or
            // harvesting at home.
            if (!TryGoToBed()) PickFillerAction();
            return;
        }
        // None goes home just to rest.
        if ((IsBoardTooFullOfActiveMonsters() && Globals::Chance(chanceToRelax)) || DEBUG::ForceAllMonstersToRelax)
            DebugTool::Log("查找可用龙2: {0}", false);
    }
    // A Builder looks for a site each time it decides; the others do so with a chance of 0.3.
    bool builds = MonsterDef().MonsterType == Enums::MonsterTypeID::Builder || Globals::Chance(chanceToBuild);
    if (builds && Buildings::BuildingAvailableForWork())
        if (DrawnObject* site = Buildings::TryReserveABuildTarget(*this))
            return InitiateBuildOnReservedObject(*site, byItself);
    if (!TryHarvest()) PickFillerAction();
}

void Monster::PickFillerAction() {
    constexpr float wanderChanceIfOverDeadTiles = 0.2f;
    // Off dead tiles it wanders each time. Above one it wanders with a chance of 0.2 and otherwise
    // goes back to idle.
    if (!IsOverDeadTile() || Globals::Chance(wanderChanceIfOverDeadTiles))
        SetToWander();
    else
        SetToIdle();
}

bool Monster::CanAutonomouslyAttack(DrawnObject& target) const {
    // Enemies and things have different tests for being open to attack, but both must be in range.
    return (target.IsAnEnemy() ? target.BeingIsAttackable() : target.AvailableForGeneralUse()) &&
           InRangeToAttack(target);
}

// Enemies come before things that can be broken. One that shoots nothing would hover there for ever.
bool Monster::TryFight() {
    if (!Definition->Shoots()) return false;
    // A copy, so that dropping the targets out of reach leaves the shared list of enemies whole.
    List targets(Enemy::Enemies.begin(), Enemy::Enemies.end());
    auto isOutOfReach = [this](DrawnObject* each) { return !CanAutonomouslyAttack(*each); };
    std::erase_if(targets, isOutOfReach);
    if (targets.empty()) {
        targets = LivingDragonBreakables;
        std::erase_if(targets, isOutOfReach);
    }
    if (targets.empty()) return false;
    // At least one target is left at this point, so there is a closest one.
    InitiateAttackOn(*GetClosest(targets));
    return true;
}

bool Monster::HarvesterCapHit() {
    // A dragon that carries its harvest away still counts, so a place under the cap comes free
    // when it is done with the drop and not when the harvest ends.
    return CountNumInState(MonsterStateID::Harvest) + CountNumInState(MonsterStateID::DropItem) >=
           NumConcurrentHarvestersAllowed();
}

bool Monster::TryHarvest() {
    if (!MonsterDef().Harvests || HarvesterCapHit()) return false;
    // Of the first two dragons one always plays.
    if (Game::InAHomeArea() && TotalDragonPower == 2 &&
        CountNumInState(MonsterStateID::Harvest) + CountNumInState(MonsterStateID::DropItem) > 0)
        return false;
    // The check comes before any reservation, so a full board leaves the targets free for others.
    if (!Board::Instance()->BoardTooFullForBeingToHarvest()) return TryFindHarvestTarget();
    FloatingText::CreateInfoText(ScriptLocalization::Get("Script/Info_NeedMoreSpace"), InfoTextColorID::Red, *this);
    return false;
}

bool Monster::TryFindHarvestTarget() {
    auto tryEach = [this](List targets) {
        for (DrawnObject* each : Globals::RandomizedListCopy(std::move(targets))) {
            // The reservation is the test: the first target in random order that grants it is
            // taken, and the rest are not asked. StopHarvesting gives it back.
            if (!each->TryReserveForHarvest(*this, byItself)) continue;
            m_actionTarget = each;
            MonsterState = MonsterStateID::Harvest;
            BeingSubState_UseObjectState = UseState::EnRoute;
            AutonomyLevel = byItself;
            return true;
        }
        return false;
    };
    // It goes on with what the player gave it to do.
    if (m_userCampIntent.ItemsAvailableForIntent(MonsterStateID::Harvest) &&
        ((m_userCampIntent.Target && tryEach({m_userCampIntent.Target})) ||
         tryEach(ObjectsOf(m_userCampIntent.TargetDef))))
        return true;
    return tryEach(Harvestables);
}

// ---- going to bed ----

bool Monster::TryGoToBed() {
    DrawnObject* home = GetClosest(Component_MonsterHome::WithFreeBeds());
    // No bed is held for the dragon, which is why Update_GoToBed asks again in each frame.
    if (home) Start(MonsterStateID::Sleep, *home, byItself);
    return home;
}

// Somebody else may take the last bed meanwhile.
void Monster::Update_GoToBed() {
    constexpr float secondsInTheDoor = 0.5f;
    // Kept in a local, because StopGoingToBed clears the target before EnterHome is called.
    auto* home = BadActionTarget() ? nullptr : m_actionTarget->Get<Component_MonsterHome>();
    if (!home || !home->HasFreeBed()) {
        StopGoingToBed();
        return SetToIdle();
    }
    if (BeingSubState_UseObjectState == UseState::EnRoute) return WalkToTarget();
    // Arrival is handled in one frame: the state moves on at once, so the timer and the animation
    // start a single time.
    if (BeingSubState_UseObjectState == UseState::JustArrivedAtObject) {
        BeingSubState_UseObjectState = UseState::StartUsingObject;
        m_usageTimer.Set(secondsInTheDoor);
        return MonsterAnim::PlayGoInside(*this, *m_actionTarget, secondsInTheDoor);
    }
    m_usageTimer.Update(Clock::FrameTime());
    if (m_usageTimer.Going()) return;
    // Must come before EnterHome: it ends the shrinking and restores the scale, or the dragon
    // would come out flat.
    StopGoingToBed();
    home->EnterHome(*this, HomeEnterReasonID::Sleep, false);
}

// ---- harvesting ----

void Monster::WalkToTarget() {
    constexpr float haste = 5;  // of one that was sent
    // With a walk speed of 1.2, a dragon that acts for itself flies at 1.2 and one that was sent
    // at 6.
    Update_EnRoute(MonsterDef().WalkSpeed * (IsAutonomous() ? 1 : haste));
}

void Monster::Update_Harvest() {
    // Read before the state changes below, so the frame of arrival sets up the harvest and the
    // countdown begins in the next one.
    bool isUsing = BeingSubState_UseObjectState == UseState::UsingObject;
    // Selecting the target breaks off a harvest that has begun, but not the flight towards it.
    if (BadActionTarget() || (isUsing && m_actionTarget->Selected())) {
        StopHarvesting();
        return SetToIdle();
    }
    float needed = m_actionTarget->Definition->HarvestSeconds / MonsterDef().HarvestSpeedMultiplier;
    if (BeingSubState_UseObjectState == UseState::EnRoute) return WalkToTarget();
    if (!isUsing) {
        m_harvestSecondsLeft = needed;
        BeingSubState_UseObjectState = UseState::UsingObject;
        AttachProgressBar("Ui_InWorld_ProgressMeter_Harvest", false, 0);
        MonsterAnim::PlayHarvest(*this);
    } else if ((m_harvestSecondsLeft -= Clock::FrameTime()) <= 0)
        return FinishHarvest();
    // With 8 seconds needed and 2 left, the meter stands at 0.75. The test for zero avoids a
    // division by it.
    if (m_meter && needed > 0) m_meter->SetProgress((needed - m_harvestSecondsLeft) / needed);
}

void Monster::FinishHarvest() {
    DetachProgressBar();
    BeingSubState_UseObjectState = UseState::NONE;
    DrawnObject* harvested = m_actionTarget->Harvest();
    // Carrying changes the state to DropItem, but the target is still held; StopHarvesting
    // releases it below and doesn't look at the state.
    if (harvested) CarryAndDrop(*harvested);
    TryUseAWorkCapacity();
    StopHarvesting();
    // With something in its claws the dragon must stay in DropItem, so it goes idle just when the
    // harvest gave nothing.
    if (!harvested) SetToIdle();
}

void Monster::CarryAndDrop(DrawnObject& object) {
    MonsterState = MonsterStateID::DropItem;
    Being::CarryAndDrop(object);
    // Sets the pause of 0.5 to 1.5 seconds that Update_Idle counts down before the next decision.
    m_idleTimer.SetLeft(Globals::Random(0.5f, 1.5f));
}

void Monster::JustDroppedCarryItem(DrawnObject& object, bool wasForcedByPlayerInteraction) {
    // A dropped thing that can be built is taken on at once if the reservation succeeds, unless
    // the player forced the drop.
    if (!wasForcedByPlayerInteraction && object.Constructible && object.TryReserveForBuild(*this))
        InitiateBuildOnReservedObject(object, byItself);
}

// ---- building and working on things ----

void Monster::Update_Build() {
    if (BadActionTarget()) {
        StopBuilding();
        return SetToIdle();
    }
    if (BeingSubState_UseObjectState == UseState::EnRoute) return WalkToTarget();
    if (BeingSubState_UseObjectState == UseState::JustArrivedAtObject) {
        BeingSubState_UseObjectState = UseState::UsingObject;
        MonsterAnim::PlayBuild(*this);
        // The work is paid for on arrival, so a build that is broken off later has still cost one
        // action.
        return TryUseAWorkCapacity();
    }
    Component_Constructible* site = m_actionTarget->Constructible;
    // Selecting the target or the loss of its building part ends the work here, just as a finished
    // site does.
    if (!m_actionTarget->Selected() && site) {
        // A frame of 0.02 seconds with a multiplier of 1.5 adds 0.03.
        site->AddProgress(Clock::FrameTime() * MonsterDef().BuildSpeedMultiplier);
        if (!site->Done()) return;
    }
    StopBuilding();
    SetToIdle();
}

void Monster::Update_WorkOn() {
    if (BadActionTarget()) {
        StopWorkingOn();
        return SetToIdle();
    }
    if (BeingSubState_UseObjectState == UseState::EnRoute) return WalkToTarget();
    if (BeingSubState_UseObjectState == UseState::JustArrivedAtObject) {
        BeingSubState_UseObjectState = UseState::UsingObject;
        MonsterAnim::PlayBuild(*this);
        // The first round is paid for here and each further one when it begins. With 2 actions at
        // home, arrival leaves 1, the second round leaves 0, and the work ends after that round.
        TryUseAWorkCapacity();
        return m_workOnTimer.Reset();
    }
    m_workOnTimer.Update(Clock::FrameTime());
    bool isOver = m_actionTarget->Selected() || !m_actionTarget->WorkableComponent;
    if (!isOver) {
        // A round adds about the dragon's level in total: with 10 seconds, level 3 and a frame of
        // 0.02, this frame adds 0.006.
        float effort = Clock::FrameTime() / m_workOnTimer.OriginalTime() * float(Definition->VisibleLevel);
        m_actionTarget->WorkableComponent->AddWorkProgress(effort);
        if (!m_workOnTimer.Done()) return;
        // Asked at the end of a round, so a dragon whose last action is spent still finishes what
        // it paid for.
        isOver = m_workCapacityLeft < 1;
    }
    if (!isOver) {
        m_workOnTimer.Reset();
        return TryUseAWorkCapacity();
    }
    StopWorkingOn();
    SetToIdle();
}

// ---- fighting ----

void Monster::Update_Attack() {
    if (BadActionTarget()) {
        StopAttacking();
        return SetToIdle();
    }
    switch (BeingSubstate_InBattleState) {
        case BattleState::GetIntoPosition:
            return BeingUpdate_Attack_GetIntoPosition(*m_actionTarget, MonsterDef().FastSpeed);
        case BattleState::JustArrivedAtTarget:
            // The state moves on in the same step, so the dragon is counted once. StopAttacking
            // takes the count back just from the Attacking state.
            m_actionTarget->Attackers_DragonStartedAttacking();
            BeingSubstate_InBattleState = BattleState::Attacking;
            return;
        case BattleState::Attacking:
            return MaintainAttackPosition(MonsterDef().FastSpeed);
        default:
            DebugTool::LogError("Unhandled Attack State in Monster: {}", ToText(BeingSubstate_InBattleState));
            SetToIdle();
    }
}

// ---- the start of an action ----

void Monster::Start(MonsterStateID action, DrawnObject& target, AutonomyLevelID autonomyLevel) {
    // For a harvest or a build the caller must already hold the reservation, since nothing here
    // asks for it.
    m_actionTarget = target;
    MonsterState = action;
    BeingSubState_UseObjectState = UseState::EnRoute;
    AutonomyLevel = autonomyLevel;
    // Just a player's order is remembered, so a dragon's own choice doesn't replace what it was
    // last told to do.
    if (autonomyLevel == AutonomyLevelID::UserDirected) m_userCampIntent.Set(target, action);
}
void Monster::InitiateHarvestOnReservedObject(DrawnObject& target, AutonomyLevelID autonomyLevel) {
    Start(MonsterStateID::Harvest, target, autonomyLevel);
}
void Monster::InitiateBuildOnReservedObject(DrawnObject& target, AutonomyLevelID autonomyLevel) {
    Start(MonsterStateID::Build, target, autonomyLevel);
}
void Monster::InitiateWorkOnObject(DrawnObject& target, AutonomyLevelID autonomyLevel) {
    Start(MonsterStateID::WorkOn, target, autonomyLevel);
}

void Monster::InitiateAttackOn(DrawnObject& target) {
    SetFlipTarget(&target);
    MonsterState = MonsterStateID::Attack;
    BeingSubstate_InBattleState = BattleState::GetIntoPosition;
    m_actionTarget = target;
    // Shooting is switched on before the dragon is in position; a dragon without a launcher skips
    // it.
    if (m_projectileLauncher) m_projectileLauncher->StartShootingAt(target);
    ChooseDesiredAttackPosition();
}

// ---- its end ----

void Monster::StopHarvesting() {
    MonsterAnim::StopHarvest(*this);
    // The target is cleared before the release is called, so code that runs during the release
    // finds none, and a second stop releases nothing.
    if (m_actionTarget) std::exchange(m_actionTarget, nullptr)->ReleaseFromHarvestReservation(*this);
}
void Monster::StopBuilding() {
    MonsterAnim::StopBuild(*this);
    if (m_actionTarget) std::exchange(m_actionTarget, nullptr)->ReleaseFromUse(*this);
}
void Monster::StopWorkingOn() {
    MonsterAnim::StopBuild(*this);
    // There is no reservation to give back, so clearing the target is enough.
    m_actionTarget = nullptr;
}
void Monster::StopGoingToBed() {
    // The shrinking runs in this one state, so the test must come before the state is reset.
    if (BeingSubState_UseObjectState == UseState::StartUsingObject) MonsterAnim::StopGoInside(*this);
    BeingSubState_UseObjectState = UseState::NONE;
    m_actionTarget = nullptr;
}
void Monster::StopAttacking() {
    // Only one that has arrived was counted.
    if (m_actionTarget && BeingSubstate_InBattleState == BattleState::Attacking)
        m_actionTarget->Attackers_DragonFinishedAttacking();
    SetFlipTarget(nullptr);
    if (m_projectileLauncher && m_actionTarget) m_projectileLauncher->StopShootingAt(*m_actionTarget);
}

void Monster::StopAction() {
    // Chooses by the current state, so it must run before SetToIdle. Wandering and carrying have
    // nothing to undo here; a carried item is dealt with in SetToIdleIfInterruptible.
    switch (MonsterState) {
        case MonsterStateID::Attack:
            return StopAttacking();
        case MonsterStateID::Harvest:
            return StopHarvesting();
        case MonsterStateID::Build:
            return StopBuilding();
        case MonsterStateID::WorkOn:
            return StopWorkingOn();
        case MonsterStateID::Sleep:
            return StopGoingToBed();
        default:
            return;
    }
}

bool Monster::SetToIdleIfInterruptible(bool allowForceDropOfItem) {
    if (InAHome()) return false;
    // A carrying dragon gives way just when the caller allows the drop and the drop succeeds. On a
    // refusal nothing has been stopped yet.
    if (MonsterState == MonsterStateID::DropItem && !(allowForceDropOfItem && TryForceDropCarriedItem(false)))
        return false;
    // Stops first, while the state still names the action, so reservations, tweens and attacker
    // counts are undone.
    StopAction();
    SetToIdle();
    return true;
}

// ---- how much it can do ----

bool Monster::HasWorkCapacityAvailable() const { return m_workCapacityLeft >= 1 || !Game::InAHomeArea(); }
void Monster::RefreshWorkCapacity(int bonus) {
    // The initial value includes the bonus: a capacity of 5 and a bonus of 2 set both to 7.
    m_workCapacityLeft = m_workCapacityInitial = MonsterDef().WorkCapacity + bonus;
}
void Monster::TryUseAWorkCapacity() {
    if (!Game::InAHomeArea()) return;
    // Stays at zero when nothing is left, so an action begun without capacity can't push it below.
    m_workCapacityLeft = std::max(m_workCapacityLeft - 1, 0);
    Component_ObjectInfoBar::Retell(*this);
}
