// What someone who looks at the game can tell. The driver plays by it, and its scripts test it. Features add
// headers of their own, as MissionSpectator.h.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Spectator {

// Something that stands on the board.
struct Thing {
    std::string name;  // of its definition
    int island = 0;    // the number of the one to which its kind belongs; 0: everywhere
    int x = 0, y = 0, width = 0,
        height = 0;  // its lower left cell and its size in cells; no size when it stands off the grid
    std::string state;
    bool isDead = false;  // as the land below it
    bool canMove = false, canMerge = false;
    bool gives = false;  // a tap brings something
    Ref<SceneObject> object;
};

// The level that can be played now; empty while none is.
std::string Level();
std::vector<Thing> Things();
// How many there are of each kind, also in orbs, chests and sites and on the way here; not what only drifts by.
std::map<std::string, int> Belongings();
// Nothing on the board moves, merges, or waits to be dropped.
bool IsBoardAtRest();
// The land without fog.
struct Spot {
    int x = 0, y = 0;
    bool isFree = false;  // for a thing to stand there
};
std::vector<Spot> Land();
// How an island away from home stands.
struct Progress {
    std::string wanted;  // what must be made
    int score = 0, deadCells = 0, merges = 0;
    std::vector<std::string> starsLeft;  // their goals, as "A 3/5"
    bool isWon = false, isLost = false;
};
Progress LevelProgress();
// The middle of a cell in the world; none where there is no such cell.
std::optional<Vec3> CellPlace(int x, int y);
// What the camera shows: the cell in the middle of the screen (-1 beside the board), and half the height in units.
struct View {
    int x = -1, y = -1;
    float zoom = 0;
};
View Camera();

// The full-screen panel that is open, and the dialogs, the front one first. Empty when there is none.
std::string Panel();
std::vector<std::string> Dialogs();

// Each currency, energy too, by its name.
std::map<std::string, int64_t> Currencies();

}  // namespace Spectator
