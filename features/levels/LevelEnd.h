// How a level ends. A won one heals the rest of its land, counts stars and score, offers things to take home, and leads
// to the world map; a lost one is overrun by the dark.
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/SceneObject.h"

class LevelData;

namespace Enums {
ENUMERATION(WinStampTierID, NONE, Good, Great, Epic)
}

// Over the healed level: what the player has reached.
class VictoryScreen : public Component {
    DESCRIBED(VictoryScreen, Component)
public:
    void ShowStars(int most);
    void LightStar(int number);  // from 1
    void ShowScore(int highScore);
    void SetScore(int score);
    void Stamp(Enums::WinStampTierID quality);
    void ShowNewRecord();
};

class LevelEnd {
public:
    // What a score earns.
    static Enums::WinStampTierID StampOf(const LevelData& level, int score);
    // Writes the win or the loss of the current level into its row and owes its rewards to the home. All that is saved
    // at once with the end of the level's own save: a win counts once, however the game ends.
    static void LockIn(bool isWon);
};
