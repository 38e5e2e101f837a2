// The time left until a deadline, on the label beside it.
//
//     time->CountTo(shop.nextGoods, [this] { Refresh(); });
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/core/time/TimeStamp.h"

class CountdownLabel : public Component {
    DESCRIBED(CountdownLabel, Component)
public:
    std::string term;  // a text with the time in it, as "New goods in {0}"; none: the time alone

    // `ended` is called once, also when the deadline is past already.
    void CountTo(const TimeStamp& deadline, Callback<> ended = {});
    // Other clocks tell how many seconds are left.
    void Count(std::function<double()> secondsLeft, Callback<> ended = {});

protected:
    void EachFrame() override;

private:
    std::function<double()> secondsLeft;
    Callback<> ended;
    int shown = -1;
};
