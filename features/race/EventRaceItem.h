// One who races: a neighbour, whose points grow with the hours, or the player.
#pragma once

#include <string>
#include <vector>

#include "game/save/records/SaveFields.h"

struct RaceParamData;

struct EventRaceItem {
    std::string name;  // the player has none
    int score = 0;
    int roleIconIndex = 0, frameIndex = 0;  // his head, and its frame
    static const SaveFields<EventRaceItem> fields;

    int rank = 0;  // isn't saved
    bool IsPlayer() const { return name.empty(); }

    // What an hour brings, while the player is there or away: a share of his own points and one of the player's. Who is
    // far ahead of a player who is there rests.
    void Grow(int playerScore, const RaceParamData& by, float bonus, bool isOnline);

    // So many neighbours from the list of names, the first one first; none, with an error, when there are too few.
    static std::vector<EventRaceItem> Draw(int count);
    // The best first, with the player among them: he stands before his equals.
    static std::vector<EventRaceItem> Rank(std::vector<EventRaceItem> others, int playerScore);
};
