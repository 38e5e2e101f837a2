/*
 * Keeps the book of who holds a board object and what their dealings do to it, from being carried
 * to being killed. A harvester passes two gates: it takes one of a limited number of slots in
 * m_harvesters, then enters the general list m_users, and it has to leave both when done. Harvest
 * then drops the loot and spends a charge, and the last charge sets the object dying. Damage runs
 * through UpdateHP, which shows a temporary health bar and hands over to DieFromNoHP near zero.
 * State changes go through the DrawnObject that Drawn() returns.
 */
#include "game/objects/ObjectUse.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/parts/Component_ProjectileLauncher.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/TvTamselHud.h"
#include "game/ui/motion/ObjectAnim.h"

DEFINE_DUTY(ObjectUse)

// ---- carrying ----

void ObjectUse::YouAreBeingCarried(DrawnObject& carrier) {
    DrawnObject& self = Drawn();
    self.SetMatchState(MatchStateID::BeingCarried);
    // The height set below subtracts the local offset times this same size, so scale and position
    // must use one constant. With the carrier at y 10, its top 2 above and a local offset of 0.5,
    // the root lands at 10 + 2 - 0.4 * 0.5 = 11.8.
    self.SetLocalScaleToXOnLargestSide(k_CarryObjectSize);
    if (self.Renderer() && carrier.Renderer()) self.Renderer()->sortingLayer = carrier.Renderer()->sortingLayer;
    // On its head, though it bends down now.
    self.SetRootPosition(carrier.X(), carrier.Y() + carrier.m_originalHeightOffsetToTop -
                                          k_CarryObjectSize * self.m_localPositionAnimTarget->LocalPosition().y);
    // Hung under the carrier's animated part rather than its root, so that it follows the
    // carrier's animation as well.
    self.m_root->SetParent(carrier.m_localPositionAnimTarget);
    ObjectAnim::PlayNewObjectAppear(self, false);
}

// Undoes what YouAreBeingCarried set up: parent, state and sorting layer. An object that needs a
// cell occupies the target and is animated to it; for others targetMetaCell is ignored and they
// just grow back where they were let go.
void ObjectUse::BeDroppedFromCarry(const MetaCell& targetMetaCell) {
    DrawnObject& self = Drawn();
    self.m_root->SetParent(nullptr);
    if (self.Definition->RequiresCellPlacement) {
        self.OccupyMetaCell(targetMetaCell);
        ObjectAnim::PlayDropFromCarry(self, targetMetaCell.X(), targetMetaCell.Y());
    } else
        ObjectAnim::PlayDropFromCarry_ScaleUpOnly(self);
    self.SetMatchState(MatchStateID::Idle);
    if (self.Renderer()) self.Renderer()->sortingLayer = self.m_originalSortingLayerID;
    self.TryAddTapArrow();
    self.TryPlayUniqueAppearSound();
}

// Takes no cell and plays no drop animation, as the object is going into an orb and not onto the
// board.
void ObjectUse::YouAreGoingToBeDroppedIntoLootOrbFromCarry() {
    Drawn().m_root->SetParent(nullptr);
    Drawn().SetMatchState(MatchStateID::Idle);
}

// ---- reservations ----

bool ObjectUse::IsUsedBy(const DrawnObject& user) const {
    return std::any_of(m_users.begin(), m_users.end(), [&](auto& each) { return each.Get() == &user; });
}
// Several users can hold the object at once, since a reservation just adds to the list. A
// successful call has to be paired with ReleaseFromUse.
bool ObjectUse::TryReserveForGeneralUse(DrawnObject& reserver) {
    if (!Drawn().AvailableForGeneralUse()) return false;
    if (DEBUG::CheckErrors_ThisIsASlowOperation && IsUsedBy(reserver)) {
        Log::Error("Adding a user from an object that is already reserving it. Object: {}. User: {}",
                   Drawn().Object().Name(), reserver.Object().Name());
        return false;
    }
    m_users.push_back(reserver);
    return true;
}
void ObjectUse::ReleaseFromUse(DrawnObject& user) {
    if (DEBUG::CheckErrors_ThisIsASlowOperation && !IsUsedBy(user))
        Log::Error("Trying to remove a user from an object that isn't using it. Object: {}. User: {}",
                   Drawn().Object().Name(), user.Object().Name());
    // Drops empty references along with the user, so users that vanished without releasing don't
    // pile up.
    std::erase_if(m_users, [&](auto& each) { return !each || each == &user; });
}

// A kind without the component counts as unavailable, so callers needn't test the pointer first.
bool ObjectUse::Build_IsAvailable() const { return Constructible && Drawn().AvailableForGeneralUse(); }
bool ObjectUse::WorkOnIsAvailable() const { return WorkableComponent && Drawn().AvailableForGeneralUse(); }
bool ObjectUse::TryReserveForBuild(DrawnObject& reserver) {
    return Build_IsAvailable() && TryReserveForGeneralUse(reserver);
}
// The autonomy level matters for harvesting alone; breaking and building are open to both levels
// alike.
bool ObjectUse::HasActionsAvailable(AutonomyLevelID forAutonomyLevel) const {
    const DrawnObject& self = Drawn();
    return (self.Definition->DragonBreakable && self.AvailableForGeneralUse()) ||
           Harvest_IsAvailable(forAutonomyLevel) || Build_IsAvailable();
}

bool ObjectUse::EnemeyCanTargetForUse() const { return Drawn().AvailableForGeneralUse(); }
// Unlike a reservation by a creature, this changes the state, which UpdateHP reads later when the
// object dies.
bool ObjectUse::TryClaimForEnemyAction() {
    if (!Drawn().AvailableForGeneralUse()) return false;
    Drawn().SetMatchState(MatchStateID::ReservedByEnemy);
    return true;
}
// One that began to die meanwhile goes on dying.
void ObjectUse::UnclaimByEnemy() {
    if (Drawn().State() == MatchStateID::ReservedByEnemy) Drawn().SetMatchState(MatchStateID::Idle);
}

// The range is a square around the object, not a circle, and its edge is outside. With range 2, a
// target 1.9 away on both axes is in reach although it is about 2.7 away in a straight line.
bool ObjectUse::InRangeToAttack(const DrawnObject& target) const {
    float range = Drawn().Definition->AttackInitiationRange;
    return std::abs(target.X() - Drawn().X()) < range && std::abs(target.Y() - Drawn().Y()) < range;
}

// ---- harvest ----

bool ObjectUse::Harvest_IsAvailable(AutonomyLevelID autonomyLevel) const {
    const DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    if (!kind.HarvestLoot || !self.AvailableForGeneralUse()) return false;
    bool autonomous = autonomyLevel == AutonomyLevelID::Autonomous;
    // This and the next test bind creatures acting on their own; the player can still send one.
    if (autonomous && kind.HarvestRequiresDeadLand && !Board::Instance()->HasDeadCells()) return false;
    if (autonomous && kind.PreventHomeAutonomyHarvest && (Game::InAHomeArea() || Game::InAnEventArea())) return false;
    if (!HarvestSlotsAvailable(autonomyLevel) || (m_harvestTimeoutTimer && m_harvestTimeoutTimer->Going()))
        return false;
    if (!kind.HarvestIsExhaustible()) return true;
    if (m_harvesters.empty() && m_harvestChargesLeft < 1) return false;
    // Creatures acting alone don't outnumber the charges: with 2 charges and 2 harvesters, a third
    // is refused, while one sent by the player passes.
    return !autonomous || int(m_harvesters.size()) < m_harvestChargesLeft;
}

// A yes to the player is a prospect, not a promise: an autonomous harvester in a full list counts
// as a slot to be won, but it may still refuse to leave when TakeHarvestSlot asks it.
bool ObjectUse::HarvestSlotsAvailable(AutonomyLevelID autonomyLevel) const {
    if (int(m_harvesters.size()) < Drawn().Definition->MaxConcurrentHarvesters) return true;
    return autonomyLevel == AutonomyLevelID::UserDirected &&
           std::any_of(m_harvesters.begin(), m_harvesters.end(),
                       [](auto& each) { return each && each->IsAutonomous(); });
}

bool ObjectUse::TryReserveForHarvest(DrawnObject& reserver, AutonomyLevelID autonomyLevel) {
    if (!Harvest_IsAvailable(autonomyLevel) || !TakeHarvestSlot(reserver, autonomyLevel)) return false;
    if (TryReserveForGeneralUse(reserver)) return true;
    // The slot was taken first, so it is given back when the general reservation fails; otherwise
    // it would stay occupied by a creature that isn't harvesting.
    std::erase_if(m_harvesters, [&](auto& each) { return each == &reserver; });
    return false;
}

// Whom the player sends pushes out one that came by itself.
bool ObjectUse::TakeHarvestSlot(DrawnObject& reserver, AutonomyLevelID autonomyLevel) {
    // Empty references go first, or vanished harvesters would count towards the limit.
    std::erase_if(m_harvesters, [](auto& each) { return !each; });
    bool full = int(m_harvesters.size()) >= Drawn().Definition->MaxConcurrentHarvesters;
    // Loops over a copy because a creature that is sent to idle may release its reservation, which
    // erases from m_harvesters in the middle of the loop. One success is enough, so the others
    // keep working.
    if (full && autonomyLevel == AutonomyLevelID::UserDirected)
        for (auto& each : std::vector(m_harvesters)) {
            if (!each || !each->IsAutonomous() || !each->SetToIdleIfInterruptible(false)) continue;
            full = false;
            break;
        }
    // Also reached when autonomous harvesters are present but none of them could be interrupted.
    if (full) {
        DebugTool::LogError(
            "Trying to add harvester to reservation list m_harvesters, but it's full of all user-directed monsters.");
        return false;
    }
    m_harvesters.push_back(reserver);
    return true;
}

void ObjectUse::ReleaseFromHarvestReservation(DrawnObject& harvester) {
    std::erase_if(m_harvesters, [&](auto& each) { return !each || each == &harvester; });
    ReleaseFromUse(harvester);
}

// Checks neither availability nor reservation, so the caller must hold a valid one; HarvestLoot in
// particular must be set. The loot is dropped before the charge is spent, because the last charge
// starts the object's death.
DrawnObject* ObjectUse::Harvest() {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    GameActionHandler::RegisterAction(GameActionTypeID::HarvestFrom, &self);
    DrawnObject* loot = kind.HarvestLoot.Get()->Drop();
    if (kind.HarvestTimeoutSeconds > 0) {
        m_harvestTimeoutTimer = Timer(kind.HarvestTimeoutSeconds);
        self.WakeUp();
    }
    if (kind.HarvestIsExhaustible()) {
        --m_harvestChargesLeft;
        self.RefreshShrinkScaleFromTapOrHarvest();
        if (m_harvestChargesLeft < 1) HarvestExhausted();
    }
    return loot;
}

void ObjectUse::HarvestExhausted() { Drawn().TrySetToSetToDying(DeathReasonID::HarvestedAway); }

// ---- hit points ----

bool ObjectUse::DoDamage(float delta) { return UpdateHP(-delta); }

// Takes a signed change, negative for damage, and returns true just when this call killed the
// object. Changes under 0.001 are ignored, and so is whatever comes after Killed is set, so death
// and its loot happen once.
bool ObjectUse::UpdateHP(float delta) {
    DrawnObject& self = Drawn();
    if (self.Killed || std::abs(delta) < 0.001f) return false;
    HP += delta;
    TryShowHealthMeter();
    // What is left at or below 0.01 counts as dead, so rounding can't leave an object alive on a
    // sliver: 5 HP less 4.995 dies.
    if (HP > 0.01f) {
        UpdateHealthMeter();
        // A further hit starts the display time over. There is no timer when the bar was attached
        // for another purpose.
        if (m_meterTimeout) m_meterTimeout->Reset();
        return false;
    }
    // Must be read before DieFromNoHP, which moves the object out of this state.
    if (self.State() == MatchStateID::ReservedByEnemy)
        TvTamselHud::SetExpression(TvTamselHud::Expression::Worried, 0.2f);
    HP = 0;
    self.DieFromNoHP();
    return true;
}

void ObjectUse::TryShowHealthMeter() {
    if (m_meter) return;
    constexpr float secondsShown = 6;
    m_meterTimeout = Timer(secondsShown);
    Drawn().WakeUp();
    AttachProgressBar("Ui_InWorld_ProgressMeter_HP_Normal", true, 0);
    // Still empty if the object already carried a meter that isn't recorded in m_meter, as
    // AttachProgressBar then leaves the field alone.
    if (!m_meter) return;
    // Who can take more has a longer bar, and none is shorter than this.
    constexpr int least = 100;
    // With a prefab bar 300 wide, 50 starting HP and a highest value of 200, the share is 0.25 and
    // the width 0.25 * 200 + 100 = 150. The toughest kind gets the full 300.
    float share = float(Drawn().Definition->StartingHP) / float(MatchObjectDefinition::s_maxStartingHPFound);
    m_meter->SetBarWidth(int(share * float(std::max(0, m_meter->BarWidth() - least))) + least);
}

void ObjectUse::UpdateHealthMeter() {
    if (!m_meter) return;
    int full = Drawn().Definition->StartingHP;
    // A kind with no starting HP would otherwise divide by zero.
    m_meter->SetProgress(HP / float(std::max(full, 1)));
    // The label doesn't fall below 1 while the object lives: 0.4 HP would be cut to 0 but is shown
    // as 1.
    m_meter->SetLabel(fmt::format("{} {}/{}", ScriptLocalization::Get("Script/LifeLabel"), std::max(int(HP), 1), full));
}

// Advances by one frame's time, so it is meant to run once a frame. Clearing the timer also makes
// ShowsHealth return false.
void ObjectUse::UpdateHealthMeterTimeout() {
    if (!m_meterTimeout) return;
    m_meterTimeout->Update(Clock::FrameTime());
    if (!m_meterTimeout->Done()) return;
    m_meterTimeout.reset();
    DetachProgressBar();
}

void ObjectUse::DieFromNoHP() {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.Definition;
    // Set before loot and effects, so damage arriving during them is turned away by UpdateHP.
    self.Killed = true;
    GameActionHandler::RegisterAction(GameActionTypeID::DestroyFromNoHP, &self);
    if (kind.BreaksInto && kind.BreakIntoCountRange)
        for (int left = kind.BreakIntoCountRange->Random(); left > 0; --left)
            DrawnObject::CreateAtPointAndSwoopToFreeCell(kind.BreaksInto.Get()->DropPrefab(), self.Position2D());
    auto dropAround = [&](const LootTableRef& loot, int count) {
        for (; loot && count > 0; --count) loot.Get()->TryDropWithinRadius(self, -1, true);
    };
    dropAround(kind.OnDefeated_Loot1, 1);
    // The second loot drops a random number of times, and not at all without a count range.
    dropAround(kind.OnDefeated_Loot2, kind.OnDefeated_Loot2CountRange ? kind.OnDefeated_Loot2CountRange->Random() : 0);
    if (!kind.DieVFXPrefabName.empty()) Globals::CreateFromPrefabAt(kind.DieVFXPrefabName, self.DrawnObjectPosition());
    // Kept because the object may be destroyed on the next line, while the sound still needs its
    // position.
    Vec3 place = self.Position();
    // Dying gradually is tried first; if that is refused, the object is removed at once.
    if (!self.TrySetToSetToDying(DeathReasonID::NoHPLeft)) self.DestroyDrawnObject(DeathReasonID::NoHPLeft);
    if (!kind.SFX_Bundle_Destroyed.empty())
        AudioManager::Instance()->PlayAt4(kind.SFX_Bundle_Destroyed, BundlePlayTypeID::Random, place, 1);
    else if (!kind.SFX_Destroyed.empty())
        AudioManager::Instance()->PlayAt(kind.SFX_Destroyed, place, 1);
}

// ---- the bar ----

Component_ProgressMeter* ObjectUse::GetProgressBar() const { return m_meter; }

Component_ProgressMeter* ObjectUse::AttachProgressBar(const std::string& barPrefabName, bool searchForLabelToUpdate,
                                                      float verticalOffset, SceneObject* overrideRelativePosition) {
    DrawnObject& self = Drawn();
    // An existing meter is returned unchanged, so the prefab, offset and label arguments have no
    // effect then.
    if (Component_ProgressMeter* there = self.Object().Get<Component_ProgressMeter>()) {
        DebugTool::LogError("Trying to attach a new progress meter in DrawnObject {} but there already is one!",
                            self.Object().Name());
        return there;
    }
    m_meter = self.Object().Add<Component_ProgressMeter>();
    m_meter->Init(overrideRelativePosition ? *overrideRelativePosition : *self.m_root, barPrefabName,
                  self.m_originalHeightOffsetToTop + verticalOffset, searchForLabelToUpdate);
    return m_meter;
}

void ObjectUse::DetachProgressBar() {
    if (m_meter) m_meter->DetachProgressBar();
    // Clearing the field lets the next hit put up a new health bar.
    m_meter = nullptr;
}

void ObjectUse::FindLauncher() {
    DrawnObject& self = Drawn();
    // Inactive children are searched too, so a launcher that is switched off at this moment is
    // still found.
    m_projectileLauncher = self.Object().GetInChildren<Component_ProjectileLauncher>(SceneObject::WithInactive);
    if (m_projectileLauncher)
        m_projectileLauncher->Init(self);
    else
        DebugTool::LogError(
            "Prefab for {} has projectile data, but has no Component_ProjectileLauncher on it. That should be attached "
            "to "
            "a separate game object at the location of projectile origin under the ",
            self.m_root->Name());
}
void ObjectUse::CleanUpProjectiles() {
    if (m_projectileLauncher) m_projectileLauncher->StopShooting();
}
