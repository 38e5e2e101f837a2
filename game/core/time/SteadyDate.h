// A date by which a wait or a boost is measured. A clock that is set back takes the date along, so that nothing lasts
// longer than it should. Who saves one keeps `Passed`, too.
#pragma once

#include <limits>

#include "game/core/time/SyncTime.h"

class SteadyDate {
public:
    static constexpr double unknown = -std::numeric_limits<double>::infinity();

    SteadyDate() : SteadyDate(SyncTime::UtcNow()) {}
    explicit SteadyDate(Date date, double passed = unknown) : date(date), passed(passed) {}

    // Seconds since then; below 0 before it.
    double Passed() const {
        const Date now = SyncTime::UtcNow();
        const double since = (now - date).TotalSeconds();
        if (since < passed)
            date = now.AddSeconds(-passed);
        else
            passed = since;
        return passed;
    }
    Date When() const {
        Passed();
        return date;
    }

private:
    mutable Date date;
    mutable double passed;  // as far as anybody has seen
};
