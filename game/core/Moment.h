// A moment in the game in which features have a share. Each joins in its own source, and the core, which knows none of
// them, tells when the moment has come:
//
//     static const bool joined = Moments::NewDay.Join("daily tasks", [] { CheckRefresh(false); });
//
// Shares run by turn, then by name, each through a guard of its own. Where features must follow each other, Moments.h
// names their turns; a share without one comes after those.
#pragma once

#include <algorithm>
#include <climits>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/host/Log.h"

constexpr int AnyTurn = INT_MAX;  // after those that have one

template <class... Args>
class Moment {
public:
    using Share = std::function<void(Args...)>;

    bool Join(const char* feature, Share share) { return Join(AnyTurn, feature, std::move(share)); }
    template <class Turn>
    bool Join(Turn turn, const char* feature, Share share) {
        Entry entry{int(turn), feature, std::move(share)};
        auto place = std::upper_bound(entries.begin(), entries.end(), entry, [](const Entry& one, const Entry& other) {
            return std::pair(one.turn, one.feature) < std::pair(other.turn, other.feature);
        });
        entries.insert(place, std::move(entry));
        return true;
    }

    void operator()(Args... args) const {
        While([] { return true; }, args...);
    }
    // Only as long as it goes on: whom the moment is about may end in it.
    template <class Check>
    void While(Check&& goesOn, Args... args) const {
        for (size_t i = 0; i < entries.size() && goesOn(); ++i)
            Guard(entries[i].feature, [&] { entries[i].share(args...); });
    }

private:
    struct Entry {
        int turn;
        std::string_view feature;
        Share share;
    };
    std::vector<Entry> entries;
};
