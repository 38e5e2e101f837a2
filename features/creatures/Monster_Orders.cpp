// What the player tells dragons: dropped on a thing, called by a double tap, sent into a fight.
#include "features/creatures/Component_MonsterHome.h"
#include "features/creatures/Monster.h"
#include "features/creatures/MonsterDefinition.h"
#include "features/creatures/Shouts.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

using Enums::MonsterStateID;
using Enums::ShoutCategoryID;
constexpr AutonomyLevelID bySending = AutonomyLevelID::UserDirected;

bool DragonIntent::ItemsAvailableForIntent(MonsterStateID state) const {
    // The intent keeps the kind of thing as well as the thing itself, so it still holds after the
    // first target is gone, as long as another of that kind exists.
    return Game::InAHomeArea() && state == ActionType && TargetDef && !DrawnObject::ObjectsOf(TargetDef).empty();
}

static void Tell(const char* term, DrawnObject& over) {
    FloatingText::CreateInfoText(ScriptLocalization::Get(term), InfoTextColorID::Red, over);
}
static void MayShout(float chance, ShoutCategoryID category, Monster& dragon) {
    if (Globals::Chance(chance))
        Shouts::Shout(category, Enums::ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, dragon);
}
static bool CanBeBroken(const DrawnObject& target) {
    return target.Definition->DragonBreakable && target.AvailableForGeneralUse();
}

// ---- dropped on a thing ----

void Monster::DroppedOnPotentialActionObject(DrawnObject& target, bool showFeedbackTextIfAvailable) {
    constexpr float chanceOfShout = 0.05f;
    // A busy dragon ignores the drop, so callers that send one bring it to idle first.
    if (MonsterState != MonsterStateID::Idle) return;
    auto tellGoals = [&] { GameActionHandler::RegisterAction(GameActionTypeID::DropDragonOn, &target); };
    // Comes before the test for work capacity, so a tired dragon that shoots can still be sent to
    // break things.
    if (CanBeBroken(target) && Definition->Shoots()) {
        tellGoals();
        return InitiatePlayerDirectedAttackOn(target);
    }
    if (!HasWorkCapacityAvailable()) {
        if (showFeedbackTextIfAvailable) Tell("Script/Info_TooTired", *this);
        return;
    }
    // The order decides what happens to a thing that offers several kinds of work: build, then
    // harvest, then work on. The first two tests also make the reservation, so success must lead
    // straight to the matching Initiate call, whose Stop releases it. Working on a thing takes no
    // reservation.
    if (target.TryReserveForBuild(*this))
        InitiateBuildOnReservedObject(target, bySending);
    else if (target.TryReserveForHarvest(*this, bySending))
        InitiateHarvestOnReservedObject(target, bySending);
    else if (target.WorkOnIsAvailable())
        InitiateWorkOnObject(target, bySending);
    else
        return;
    // Reached just when one of the three kinds of work has begun, so a refused drop counts towards
    // no goal.
    tellGoals();
    MayShout(chanceOfShout, ShoutCategoryID::UserDirect, *this);
}

bool Monster::UpdateDragTargetFeedback(DrawnObject& dropTarget) {
    // Asks in the same order as the drop, but through the availability questions and not the
    // TryReserve calls, because a dragon that merely hovers must not hold the target.
    const char* action = CanBeBroken(dropTarget)                     ? "Script/ActionText_Destroy"
                         : dropTarget.Build_IsAvailable()            ? "Script/ActionText_Build"
                         : dropTarget.Harvest_IsAvailable(bySending) ? "Script/ActionText_Harvest"
                                                                     : nullptr;
    if (!action || MonsterState != MonsterStateID::Idle) {
        HideDropTargetHighlightAndInfo();
        return false;
    }
    // Takes away the first name that Select put there before the action is shown.
    ClearLabel();
    ShowDropTargetHighlight(dropTarget, ScriptLocalization::Get(action));
    return true;
}

void Monster::Select() {
    Being::Select();
    // Picking a dragon up ends its work and makes it drop what it carries, which leaves it idle
    // and ready for a drop on a target.
    SetToIdleIfInterruptible(true);
    SetLabel(firstName);
}
void Monster::Deselect() {
    Being::Deselect();
    if (!IsDoomed()) ClearLabel();
}

std::string Monster::GetDescriptionForInfoBar() const {
    // Matches TryUseAWorkCapacity, which takes nothing away outside a home area.
    std::string actions = Game::InAHomeArea()
                              ? ScriptLocalization::Format("Script/Dragon_ActionsLeft_Counted", m_workCapacityLeft,
                                                           MonsterDef().WorkCapacity)
                              : ScriptLocalization::Get("Script/Dragon_ActionsLeft_Unlimited");
    return actions + " " + Definition->DescriptionShort_Base();
}

// ---- called ----

Monster* Monster::FindAvailableDragon() {
    auto find = [](auto suits) -> Monster* {
        // SetToIdleIfInterruptible stands last because it really stops the dragon's work; one that
        // fails an earlier test must go on undisturbed. The loop runs over a copy, so it stays
        // valid if the list changes on the way. The dragon returned is already idle.
        for (Monster* each : std::vector(Monsters))
            if (each->IsAutonomous() && each->HasWorkCapacityAvailable() && suits(*each) &&
                each->SetToIdleIfInterruptible(true))
                return each;
        return nullptr;
    };
    Monster* found = find([](const Monster& each) {
        return each.MonsterState == MonsterStateID::Idle || each.MonsterState == MonsterStateID::Wander;
    });
    // The second round takes dragons from their own work too, but not out of a fight. Those under
    // a player's order stay out through IsAutonomous in both rounds.
    if (!found) found = find([](const Monster& each) { return each.MonsterState != MonsterStateID::Attack; });
    if (found || !KessaryAppConfig::MANUAL_WAKE_SLEEP_ENABLED) return found;
    for (Monster* each : std::vector(Monsters)) {
        if (!each->InAHome()) continue;
        // Wakes one sleeper at most: the first home that yields one ends the search.
        std::vector<Monster*> woken = each->HomeCurrentlyInside->Wake_N_Sleepers(1, 0);
        if (!woken.empty()) return woken.front();
    }
    return nullptr;
}

static void TellThatNoneIsFree(DrawnObject& target) {
    // Stays silent when somebody is already busy with the target, since the order is then being
    // met.
    if (!target.HasUsers() && !target.HasDragonAttackers()) Tell("Script/Info_NoDragonsAvailable", target);
}
static void SendTo(Monster& dragon, DrawnObject& target) {
    dragon.DroppedOnPotentialActionObject(target, true);
    target.Deselect();
    ++LevelUtils::levelStats.orderCount;
}

void Monster::TrySendDragonToInteractWithTarget_FromDoubleTap(DrawnObject& target) {
    // Asked before the search, because finding a dragon already interrupts it.
    if (!target.HasActionsAvailable(bySending)) return;
    if (Monster* dragon = FindAvailableDragon())
        SendTo(*dragon, target);
    else
        TellThatNoneIsFree(target);
}

void Monster::SendAllAvailableToWorkOn(DrawnObject& target) {
    if (!target.WorkOnIsAvailable()) return;
    bool sent = false;
    for (Monster* each : std::vector(Monsters)) {
        using enum MonsterStateID;
        // Dragons that build, work on something, fight or go to bed are left alone here, unlike in
        // FindAvailableDragon, which may take a builder.
        bool mayGo = each->MonsterState == Idle || each->MonsterState == Harvest || each->MonsterState == DropItem ||
                     each->MonsterState == Wander;
        // As in the search for one dragon, the call that interrupts comes after the plain tests.
        if (!mayGo || !each->IsAutonomous() || !each->HasWorkCapacityAvailable() ||
            !each->SetToIdleIfInterruptible(true))
            continue;
        SendTo(*each, target);
        sent = true;
    }
    if (!sent) TellThatNoneIsFree(target);
}

// ---- sent into a fight ----

void Monster::InitiatePlayerDirectedAttackOn(DrawnObject& target) {
    constexpr float chanceOfShout = 0.15f;
    InitiateAttackOn(target);
    MayShout(chanceOfShout, ShoutCategoryID::BattleCry, *this);
    if (SceneObject* mark = Globals::CreateFromPrefab("RedTarget")) {
        // The height is set in the world first, then read back as a local height under the
        // target's parent. The last step keeps it and replaces just x and z.
        mark->SetPosition({0, target.DrawnCenter().y, 0});
        mark->SetParent(target.Object().Parent());
        mark->SetLocalPosition({0, mark->LocalPosition().y, -1});
    }
    // InitiateAttackOn doesn't record this itself, because TryFight uses it for attacks that no
    // player ordered.
    m_userCampIntent.Set(target, MonsterStateID::Attack);
}

// Answers after the first one, if one is enough.
static void SendFighters(DrawnObject& target, bool all) {
    for (Monster* each : std::vector(Monster::Monsters)) {
        // Work capacity plays no part, so tired dragons fight as well. One already in a fight
        // keeps its target.
        if (!each->Definition->Shoots() || each->MonsterState == MonsterStateID::Attack ||
            !each->SetToIdleIfInterruptible(true))
            continue;
        each->InitiatePlayerDirectedAttackOn(target);
        if (!all) return;
    }
}
void Monster::TrySendAttackerToTarget(DrawnObject& target) { SendFighters(target, false); }
void Monster::TrySendAllAttackersToTarget(DrawnObject& enemy) { SendFighters(enemy, true); }

// The initialisers run at program start and join the handlers. A single tap sends one fighter at a
// breakable thing; a double tap sends a dragon to whatever action the target offers.
static const bool joined[]{
    Moments::TapConfirmed.Join("dragons",
                               [](DrawnObject& object) {
                                   if (CanBeBroken(object)) Monster::TrySendAttackerToTarget(object);
                               }),
    Moments::DoubleTapped.Join("dragons", Monster::TrySendDragonToInteractWithTarget_FromDoubleTap),
};

Monster* Monster::GetMostEligibleBuilder() {
    // The first round takes idle or wandering dragons, the second also busy ones outside a home.
    // Within a round the order of BestBuilders decides. With false as its argument, the last call
    // refuses a dragon that is carrying something.
    for (bool mayInterrupt : {false, true})
        for (Monster* each : std::vector(BestBuilders)) {
            bool isFree = each->MonsterState == MonsterStateID::Idle || each->MonsterState == MonsterStateID::Wander;
            if (each->Idle() && (isFree || (mayInterrupt && !each->InAHome())) && each->SetToIdleIfInterruptible(false))
                return each;
        }
    return nullptr;
}
