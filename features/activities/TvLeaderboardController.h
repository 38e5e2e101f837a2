// What is left of the competitions.
#pragma once

#include <string>

class TvLeaderboardController {
public:
    static inline std::string PlayerName;  // kept in the settings
};
