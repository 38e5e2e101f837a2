// The films that players may watch for a reward. There is one, and it lasts five seconds.
#pragma once

namespace Films {

// How they behave in tests and scripts.
struct Behaviour {
    bool fails = false;     // it can't be shown
    bool isSilent = false;  // nothing is shown or told
};
inline Behaviour behaviour;

}  // namespace Films
