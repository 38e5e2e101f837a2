// Plays a level as somebody would who takes what lies nearest: joins five alike, else three, brings two living things
// to a dead one, and taps what gives.
#pragma once

#include <functional>
#include <map>
#include <string>

struct GreedyPlayer {
    double seconds = 0, waited = 0;  // that it played, and of these without anything to do
    int merges = 0;
    std::string stuck;  // why it gave up; empty when the level was won

    // Until the level ends or the time is over. Who plays for stars makes what wins the level last.
    void Play(double most, bool forStars = false);
    // Or until so many missions more are done; it makes what they ask for first. No pause between two may be longer.
    void FollowMissions(int count, double most, double longestPause);
    // As somebody who sees the game for the first time: it does what guides say, knows only what is on the screen, and
    // moves on by "Find" alone. It tells at which minute of the game which level, guide and panel came by itself.
    void Learn(const std::function<bool()>& isOver, double most);
    bool works = false;    // it also mends, digs, collects rewards and looks around
    int untilGuide = 0;    // it stops before what this guide shows
    std::string missions;  // that were done, with the minute of each
    std::string Report() const;

private:
    bool holdsBack = false;
    bool isLarge = false;  // the island doesn't fit on the screen
    bool isNew = false;    // it knows nothing else than the screen
    bool AskFind(int turn);
    bool CloseWhatIsOpen();
    bool MakeMove(std::map<std::string, double>& futile);
};
