// The player's best of the day and ever, the ranking, and matches against others. The game has no such contests yet.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"

struct URankUser {
    std::string nickName = "--", userId, score = "0";
    int rank = 0;
    bool mySelf = false;
};

struct URankData {
    std::string overTime, userCount, imageUrl;
    URankUser mSelf;
    std::vector<URankUser> rankUsers;
};

class URank {
public:
    static inline int highestScore = 0, highestDistance = 0;  // of today

    static void Read();  // a new day begins with none
    // Whether it is the best of the day.
    static bool SaveScore(int score);
    static bool SaveDistance(int distance);
    static float MaxScore();
    static float MaxDistance();
    static void HandlePlayerScoreOnGameOver(int score);

    // Never called back when there is no ranking.
    static void GetGameRank(Callback<const URankData&> callback);
    static std::string GetTimeFormatStr(int seconds);  // empty below a minute
};

class ArenaAPI {
public:
    static void getArenaList(Callback<const std::string&> callback);
    static void getArenarRival(Callback<const std::string&> callback);
    static void submitArenaResult(const std::string& rivalUid, const std::string& isWin, const std::string& myScore,
                                  const std::string& rivalScore, Callback<const std::string&> callback);
};
