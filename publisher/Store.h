// The store where players pay: a window with the price, and nobody ever pays anything. What was bought is confirmed by
// a mail that is written in the same step, before the game hears of it.
#pragma once

namespace Store {

// How it behaves in tests and scripts.
struct Behaviour {
    bool fails = false;     // it takes no money
    bool isSilent = false;  // it never answers, though it may have been paid
    bool answersTwice = false;
    double answersAfter = 0;  // seconds
    int mailAfter = 0;        // seconds until the confirmation arrives
    bool asks = true;         // otherwise it sells at once, without its window
};
inline Behaviour behaviour;

}  // namespace Store
