/*
 * Counts the player's workers as currencies: one is charged when work begins and credited when it
 * ends, and each change lets the waiting repairs on the board refresh their notice. Super workers
 * stand apart, as board objects that a repair uses up. Two moments keep the count right: leaving
 * an island sends its workers home, and entering a home area compares those counted and those at
 * work in the saves with the number the player should have.
 */
#include "features/buildings/WorkerManager.h"

#include "features/buildings/BuildingParts.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "features/buildings/NormalWorker.h"
#include "features/guides/GuideSoftManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"

// The hire must be in force and the man himself at home; while he is out his currency is below 1.
static bool IsHiredWorkerHere() { return Currencies::IsVipWorkerEffective() && Currencies::VipWorker() >= 1; }

bool WorkerManager::HaveAvailabelWorker() { return Currencies::Worker() >= 1 || IsHiredWorkerHere(); }

bool WorkerManager::UseWorker(const MatchObjectDefinition* work) {
    if (!HaveAvailabelWorker()) return false;
    UseWorkerImmediately(work);
    return true;
}

// Charges without asking whether anybody is free, so callers check HaveAvailabelWorker first. The
// hired one is taken if he is here.
void WorkerManager::UseWorkerImmediately(const MatchObjectDefinition* work) {
    Deeds::Tell({.id = DeedID::SendWorker, .kind = work});
    Currencies::Charge(IsHiredWorkerHere() ? CurrencyID::VipWorker : CurrencyID::Worker, 1);
    CheckAllFixBuild();
}

bool WorkerManager::SendSuperWorker(DrawnObject& worker, DrawnObject& site) {
    auto* who = worker.Get<SuperWorker>();
    auto* repair = site.Get<Component_FixBuild>();
    // SuperWorkeSpeed comes last because it acts on the repair. If it refuses, the super worker is
    // not destroyed.
    if (!who || !repair || !repair->SuperWorkeSpeed(who->superWorkerTime)) return false;
    worker.DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    CheckAllFixBuild();
    return true;
}

void WorkerManager::ResetWorker() {
    // The hired one is out if a hire is recorded and his amount is below 1. While the hire is in
    // force he is credited first; after it, only once the player's own are back at k_firstWorkers.
    bool hiredIsOut = Currencies::s_vipWorkerEffectTime && Currencies::GetCurrencyAmount(CurrencyID::VipWorker) < 1;
    // Once his time is over the player's own come home first: they can go out again.
    if (!Currencies::IsVipWorkerEffective() && Currencies::Worker() < Currencies::k_firstWorkers) hiredIsOut = false;
    Currencies::Credit(hiredIsOut ? CurrencyID::VipWorker : CurrencyID::Worker, 1);
    CheckAllFixBuild();
}

// So many are at repairs and digs of a saved island.
static int CountAtWork(const SaveData_Level& island) {
    return int(std::ranges::count_if(island.m_drawnObjectsData, [](const auto& thing) {
        return thing && (Component_FixBuild::HadWorker(*thing) || Component_RemoveFactory::HadWorker(*thing));
    }));
}
static const bool leavesIsland = Moments::IslandLeft.Join("workers", [](SaveData_Level& island) {
    // Each saved thing sends home one worker at most: if the repair answers true, the dig is not
    // asked.
    for (const auto& thing : island.m_drawnObjectsData)
        if (thing && (Component_FixBuild::SendHome(*thing) || Component_RemoveFactory::SendHome(*thing)))
            WorkerManager::ResetWorker();
});

void WorkerManager::BringBackLost() {
    // Those there should be, less those at home. If k_firstWorkers were 1, with a hire recorded
    // and both amounts 0, 2 would be missing; one found at work in a save leaves 1 to credit.
    int missing = Currencies::k_firstWorkers + Currencies::s_vipWorkerEffectTime.has_value() - Currencies::Worker() -
                  Currencies::GetCurrencyAmount(CurrencyID::VipWorker);
    // Leaves before the loop, which loads the save of each home area.
    if (missing <= 0) return;
    for (const auto& [name, island] : LevelDataManager::LevelData)
        if (auto saved = island->IsAHomeArea ? Level::LoadSaveFileWithID(name) : nullptr)
            missing -= CountAtWork(*saved);
    // One at a time, since ResetWorker decides anew each time which of the two currencies is
    // short.
    for (; missing > 0; --missing) ResetWorker();
}
static const bool bringsBack = Moments::LevelEntered.Join("lost workers", [](Level& level) {
    if (level.Data().IsAHomeArea) WorkerManager::BringBackLost();
});

WorkerType WorkerManager::HasAnyWorker() {
    // Elsewhere repairs start with energy.
    if (!Game::InAHomeArea() || HaveAvailabelWorker()) return WorkerType::普通工人;
    return DrawnObject::ObjectsOf(CategoryID::SuperWorker).empty() ? WorkerType::空 : WorkerType::超级工人;
}

// The answer is the same for all sites, so it is worked out once before the loop.
void WorkerManager::CheckAllFixBuild() {
    WorkerType who = HasAnyWorker();
    for (DrawnObject* site : DrawnObject::ObjectsOf(CategoryID::FixBuild))
        if (auto* repair = site->Get<Component_FixBuild>()) repair->ShowFixNotice(who);
}

// Gives null when the prefab can't be created, so callers must check.
SceneObject* WorkerManager::CreatWorkerDrawn(DrawnObject& work) {
    SceneObject* figure = Globals::CreateFromPrefab("NormalWorke");
    if (!figure) return nullptr;
    figure->SetParent(&work.Object(), false);
    if (auto* worker = figure->Get<NormalWorker>()) worker->ShowWorker();
    return figure;
}
void WorkerManager::RecycleWorker(SceneObject& effect) {
    if (auto* worker = effect.Get<NormalWorker>())
        worker->HideWorker();
    else
        effect.Destroy();
}

// A super worker can start what nobody else can.
static const bool offersHelp =
    Moments::ObjectAppeared.Join(ObjectTurn::Repairs, "super workers", [](DrawnObject& object) {
        if (object.HasCategory(CategoryID::SuperWorker)) WorkerManager::CheckAllFixBuild();
    });

void WorkerManager::FlyWorker() {
    // Goes through a copy of the list, held by references: a tap may remove objects, and each is
    // checked again before its turn.
    for (const Ref<DrawnObject> each : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::NormalWorker)))
        if (each && !each->Dead()) each->Tapped();
    GuideSoftManager::CheckGuideSoftExcavate();
}
