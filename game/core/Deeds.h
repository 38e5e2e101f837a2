// What the player does that tasks may count: missions, daily, weekly, newcomer, guide and VIP tasks, passes and
// activities. Whoever lets the player do something tells it once, and names none of them:
//
//     Deeds::Tell({DeedID::SpendCoins, price});
//     Deeds::Tell({DeedID::Merge, 1, &kind, &object.Object()});
//
// Each of them has a table from these deeds to its own kinds, in its own source:
//
//     static constexpr DeedCount<DailyTaskType> counts[]{{DeedID::BuyInShop, DailyTaskType::商店购买物品}, …};
//     static const bool joined = Deeds::Count("daily tasks", counts, DailyTaskManager::TryAddTaskValue);
#pragma once

#include "game/core/Moments.h"
#include "game/objects/definitions/CategoryID.h"

class MatchObjectDefinition;
class SceneObject;

enum class DeedID : int {
    // ---- merging and making ----
    Merge,            // any number of things; kind: what came of it first, with: what led it
    MergeFive,        // five or more, besides Merge; kind: what was merged
    UseRainbowStone,  // a merge led by one, besides Merge; kind: what it was merged with
    MakeObject,       // by a merge, a building, a tap, a purchase; kind: what was made

    // ---- on the board ----
    CatchFloating,      // a floating thing that drops something
    CollectIngredient,  // kind: the ingredient
    ReviveLand,         // dead land lives again under an object that missions name; kind: that object
    ClearFog,           // a whole area of it
    OpenGift,           // a box of any kind but the next three; kind: the box
    OpenFreeGift,
    OpenCharacterGift,
    OpenSeedBag,  // kind: the bag

    // ---- buildings and workers ----
    StartBuilding,          // by a worker, a super worker or energy; kind: the site
    FeedBuilding,           // a thing dropped on a finished building of its chain, as experience
    Produce,                // a building begins to make something
    Dig,                    // a round at a resource; kind: the resource
    DigOut,                 // the round that takes the last of it, besides Dig
    SendWorker,             // to any work, super workers too
    SpendSuperWorker,       // on a building that still needed all his time or more, besides SendWorker
    FinishWithSuperWorker,  // on one that he finished, besides SendWorker

    // ---- on the decoration island ----
    HarvestBalloons,
    HarvestEnergyPool,
    HarvestEnergyTree,
    HarvestMoneyTree,
    HarvestPremiumTree,
    PlaceOutdoors,  // as many as were placed
    PlaceIndoors,
    PlaceThisOutdoors,  // each of them again; kind: the decoration
    PlaceThisIndoors,

    // ---- orders and tasks ----
    CompleteOrder,          // of food
    CompleteActivityOrder,  // of an activity island's character; role: which one, from 1
    FinishMission,          // its reward is taken
    FinishDailyTasks,       // the reward for all of a day is taken
    LogInAnotherDay,        // the second and the third day

    // ---- gains, costs and chance; the count is the amount ----
    EarnCoins,
    SpendCoins,
    SpendPremium,
    SpendEnergy,
    BuyInShop,
    TakeFreeGiftInShop,
    DrawLuckyEnergy,
    DrawForCoins,  // in the lottery, as the next
    DrawForPremium,
};

struct Deed {
    DeedID id;
    int count = 1;
    const MatchObjectDefinition* kind = nullptr;
    SceneObject* object = nullptr;  // where it happened; what the player gains flies from there
    const MatchObjectDefinition* with = nullptr;
    int role = 0;
};

// What a deed counts for.
template <class Kind>
struct DeedCount {
    DeedID deed;
    Kind as;
    const char* only = nullptr;             // with this kind of thing alone
    CategoryID category = CategoryID::ANY;  // or with these; in a merge, by what led it
    int times = 1;
};

namespace Deeds {

inline void Tell(const Deed& deed) { Moments::Done(deed); }

bool IsWith(const Deed& deed, const char* only, CategoryID category);

// The feature hears of what is in its table: of the kind, the count, and the deed if it wants to.
template <class Kind, size_t N, class Add>
bool Count(const char* feature, const DeedCount<Kind> (&counts)[N], Add add) {
    return Moments::Done.Join(feature, [&counts, add](const Deed& deed) {
        for (const DeedCount<Kind>& each : counts) {
            if (each.deed != deed.id || !IsWith(deed, each.only, each.category)) continue;
            if constexpr (std::is_invocable_v<Add, Kind, int, const Deed&>)
                add(each.as, deed.count * each.times, deed);
            else
                add(each.as, deed.count * each.times);
        }
    });
}

}  // namespace Deeds
