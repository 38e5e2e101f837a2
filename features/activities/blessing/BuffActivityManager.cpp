/*
 * Turns energy spent at home into experience on the event's track and, while a light burns, marks
 * some of a parcel's things to come a step higher. CreatLVDrawnList rolls how many from the span
 * that RaisedBy gives for the burning level. The array at the end hooks the rest into the game
 * when the program starts: the event's course, the worker shown at a raised thing, and the
 * counting of energy.
 */
#include "features/activities/blessing/BuffActivityManager.h"

#include "engine/host/Random.h"
#include "engine/tween/After.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/buildings/WorkerManager.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/PendingOutputs.h"

static LimitedEvent& Blessing() { return MainlandActivityManager::eventMgr; }
// The same kind of activity can carry another buff, so the type of the buff is checked as well.
static bool IsOn() {
    return Blessing().IsTriggle(MainActivityType::BUFFActivity) &&
           Blessing().activityDefinition->MainActivityBuffType == Enums::BuffType::LVDrawnBuff;
}

// ---- what comes out of parcels ----

BuffActivityManager::Count BuffActivityManager::RaisedBy(int level) {
    // The index is the level, and the first entry only fills place 0. Levels below 1 or above 7
    // give none.
    static constexpr Count counts[]{{0, 0}, {1, 1}, {1, 1}, {1, 2}, {2, 2}, {2, 3}, {3, 3}, {3, 3}};
    return level > 0 && size_t(level) < std::size(counts) ? counts[level] : Count{0, 0};
}

std::vector<bool> BuffActivityManager::CreatLVDrawnList(const std::vector<std::string>& names) {
    std::vector<bool> rises(names.size());
    if (!IsOn() || !Blessing().IsBufffEffect() || !Game::InAHomeArea()) return rises;
    auto [least, most] = RaisedBy(Blessing().GetEffectBuffLevel());
    // The upper bound is exclusive, hence the + 1: level 5 rolls 2 or 3.
    int left = Random::Range(least, most + 1);
    // Things are taken from the front of the list. Unknown names and other categories stay false
    // and use up nothing, so fewer may rise than were rolled.
    for (size_t i = 0; i < names.size() && left > 0; ++i) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(names[i]);
        for (CategoryID each : {CategoryID::Build, CategoryID::Role, CategoryID::ActivityType, CategoryID::Crops})
            if (kind && kind->HasCategory(each)) rises[i] = true;
        left -= rises[i];
    }
    return rises;
}

// Somebody hammers at it for a moment.
static void ShowWork(DrawnObject& raised) {
    SceneObject* worker = WorkerManager::CreatWorkerDrawn(raised);
    if (!worker) return;
    constexpr float seconds = 1;
    // The worker may be gone before the second is over, so it is held by a Ref and checked.
    After(&raised, seconds, [worker = Ref(worker)] {
        if (worker) WorkerManager::RecycleWorker(*worker);
    });
}

// ---- its course ----

static const bool joined[]{
    ActivityKind::Join(MainActivityType::BUFFActivity,
                       {.begin = [] { return true; },
                        .visit = [] { Blessing().TriggleGuide(0); },
                        .firstResources = {0, 1},
                        .end = [] { Blessing().ToCoins(CategoryID::MainActivityDailyResource); }}),
    PendingOutputs::Raised.Join("the blessing", ShowWork),
    Moments::Done.Join("the blessing",
                       [](const Deed& deed) {
                           if (deed.id == DeedID::SpendEnergy && deed.count > 0 && IsOn() && !Blessing().isOver &&
                               Game::InAHomeArea())
                               Blessing().track.AddExp(deed.count);
                       }),
};
