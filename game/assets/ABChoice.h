// Which of the offered groups a player needs, and which of their parts before the game can begin.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/assets/QGameResItem.h"

struct ABPlayer {
    // What is saved of the journeys to the islands that follow each other.
    struct Chain {
        std::string running, last;                    // levels; empty without one
        std::vector<std::string> visited, specials;   // levels that are kept
        std::optional<Date> lastLeft, lastRefreshed;  // on the player's clock
    };
    int homeLevel = 1;
    Date now;
    std::optional<Chain> chain;                      // none without such a save
    std::optional<std::vector<std::string>> played;  // the groups of past activities; none for a new player
    std::vector<std::string> looks;                  // the groups that the player's looks need
    int firstChainIndex = 0;                         // where the chain begins, for developers

    static ABPlayer Present();  // whoever plays now, as the features know him; but for the level
};

struct ABChoice {
    struct Group {
        const QGameResItem* item;
        std::vector<const QGameResItemPart*> parts;
    };
    std::vector<Group> groups;
    std::vector<std::string> playedByLooks;  // to be added to the player's record
    std::string chainA, chainB;              // the groups of the present chain island
    bool resetsChainGuide = false;

    static ABChoice Of(const std::vector<QGameResItem>& list, const ABPlayer& player);
    // Whether the group is there for the whole game, not for an island: it is entered at the start.
    static bool IsStatic(const QGameResItem& item, const ABPlayer& player);
};
