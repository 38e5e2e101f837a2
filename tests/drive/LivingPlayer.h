// Somebody who lives on an island for hours or days, to tell what the tables bring: how fast the island rises,
// what comes in and goes out, what waits and what is missing. He plays the real game, but in steps of a quarter of a
// second and without a finger. What he does is the list in Habits.cpp.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>

class LivingPlayer {
public:
    void Play(int hours);                              // at a stretch: a line for each hour
    void BreakOff(double seconds);                     // in the middle of what he does
    void Visit(int perDay, double minutes, int days);  // a line for each day, and away from home also for each visit

private:
    // Of one currency.
    struct Flow {
        int64_t last = 0, in = 0, out = 0;    // since the last line
        std::map<std::string, int64_t> from;  // in all, by what he did meanwhile
    };
    void GoBack();
    void Live(double seconds);
    void Count(const std::string& doing);
    void Tell(const std::string& when);
    void TellAll() const;
    void TellReached(int visit);

    std::string island;  // where he lives
    std::map<std::string, Flow> flows;
    std::map<std::string, double> again;  // when he next thinks of it
    std::map<std::string, double> spent;  // seconds, in all
    std::set<std::string> reached;        // Habits::Reached
    std::map<int, double> risen;          // the minute of play at which the island reached each level
    std::map<std::string, double> grown;  // the same for the last step of each fish
    double played = 0, idle = 0, longestIdle = 0;
    double minutesWithEnergy = -1;  // of this visit, until the bar was empty
    int merges = 0, missions = 0;
    std::string asHeCame;  // panels that opened in the first minute of a visit
};
