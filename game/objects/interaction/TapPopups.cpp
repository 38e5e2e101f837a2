#include "game/objects/interaction/TapPopups.h"

#include "game/objects/core/DrawnObject.h"

namespace {

struct Taker {
    TapPopups::Rank rank;
    const char* name;
    std::function<bool(DrawnObject&)> take;
};
std::vector<Taker>& Takers() {
    static std::vector<Taker> takers;
    return takers;
}

}  // namespace

bool TapPopups::Add(Rank rank, const char* name, std::function<bool(DrawnObject&)> take) {
    auto& takers = Takers();
    auto place = std::upper_bound(takers.begin(), takers.end(), rank, [](Rank rank, const Taker& each) { return rank < each.rank; });
    takers.insert(place, {rank, name, std::move(take)});
    return true;
}

bool TapPopups::TryOpenFor(DrawnObject& object) {
    for (const Taker& each : Takers()) {
        bool taken = false;
        Guard(each.name, [&] { taken = each.take(object); });
        if (taken) return true;
    }
    return false;
}
