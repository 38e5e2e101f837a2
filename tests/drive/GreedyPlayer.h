// Plays a level as somebody would who takes what lies nearest: joins five alike, else three, brings two living things
// to a dead one, and taps what gives.
#pragma once

#include <string>

struct GreedyPlayer {
    double seconds = 0, waited = 0;  // that it played, and of these without anything to do
    int merges = 0;
    std::string stuck;  // why it gave up; empty when the level was won

    // Until the level ends or the time is over.
    void Play(double most);
    std::string Report() const;
};
