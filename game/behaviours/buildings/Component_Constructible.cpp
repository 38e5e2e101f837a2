/*
 * Counts the work done on an object and shows it in a bar, and finds building sites for dragons.
 * AddWorkProgress brings the bar and EachFrame redraws or removes it, with framesSinceWork shared
 * between them.
 */
#include "game/behaviours/buildings/Component_Constructible.h"

#include "game/behaviours/components/Component_ProgressMeter.h"
#include "game/core/Globals.h"
#include "game/creatures/Monster.h"

DESCRIBE(Component_Constructible)
DESCRIBE(WorkableOn)

void WorkableOn::AddWorkProgress(float progress) {
    WorkProgress += progress;
    if (Done()) return;
    framesSinceWork = 0;
    DrawnObject& owner = *Get<DrawnObject>();
    if (!owner.HasProgressMeter()) owner.AttachProgressBar("Ui_InWorld_ProgressMeter_Build", false, 0);
}

void WorkableOn::EachFrame() {
    DrawnObject& owner = *Get<DrawnObject>();
    if (!owner.HasProgressMeter()) return;
    // New work sets the count back to zero, so the bar outlasts two frames without work and goes
    // in the third.
    if (++framesSinceWork > 2)
        owner.DetachProgressBar();
    else
        owner.m_meter->SetProgress(PercentDone());
}

bool Buildings::BuildingAvailableForWork() {
    return std::any_of(DrawnObject::Buildables.begin(), DrawnObject::Buildables.end(),
                       [](DrawnObject* each) { return each->Build_IsAvailable(); });
}

bool Buildings::TryReserveABuildTarget(Monster& monster, AutonomyLevelID autonomyLevel) {
    for (DrawnObject* each : Globals::RandomizedListCopy(DrawnObject::Buildables)) {
        // The site must accept the reservation before building begins on it; one that refuses is
        // passed over.
        if (!each->TryReserveForBuild(monster)) continue;
        monster.InitiateBuildOnReservedObject(*each, autonomyLevel);
        return true;
    }
    return false;
}
