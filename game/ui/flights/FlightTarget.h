// A number on the screen to which icons fly: it waits for them, then counts up to what it has meanwhile. Bars of
// currencies and experience are such targets, and so are the points of passes, races and events.
#pragma once

class FlightTarget {
public:
    virtual ~FlightTarget() = default;
    virtual void HoldNumber() = 0;            // until CountUp, whatever happens to the amount
    virtual void CountUp(float seconds) = 0;  // the first icon has landed; the last one will after so long
    virtual void IconLanded() {}              // each of them
};
