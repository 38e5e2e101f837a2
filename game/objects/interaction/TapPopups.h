// What a tap opens in place of the tap behaviour: each feature joins with the condition under which it takes the tap.
//
// The first in the order of the ranks that holds takes it.
#pragma once

#include <functional>

class DrawnObject;

class TapPopups {
public:
    enum class Rank {
        FixBuild, RemoveFactory, Excavate, FactoryLeftTime, Gift, SuperWorker, CollectInfo, FoodMake, CompoundFour, ActivityRole,
        Race, CompoundFourLast, PushBall
    };
    // `take` answers whether it took the tap.
    static bool Add(Rank rank, const char* name, std::function<bool(DrawnObject&)> take);
    static bool TryOpenFor(DrawnObject& object);
};
