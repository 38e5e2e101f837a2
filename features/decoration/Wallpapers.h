// Wallpapers of the houses' walls. Segments of a wall with the same slot are papered together; the level keeps what is
// on each slot. The bag doesn't offer them yet.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/board/MetaCell.h"

class Board;
class MatchObjectDefinition;
namespace Structs {
struct WallBound;
}

namespace Wallpapers {

// The pieces along a segment from its first cell to its last: 1, 2, … up to the paper's width, and again.
std::vector<int> PiecesOn(const Structs::WallBound& segment, Enums::BoardPointType wall, int width);

// All that the level keeps, as it begins.
void CreatWallpapers();
// The slot there; below 0 beside the walls.
int SlotAt(Vec2 place);
const std::string& On(int slot);  // the paper's kind; empty without one
// Out of the bag onto a slot that is free, or says what is in the way.
bool SetWallPaper(int slot, const MatchObjectDefinition& paper);
void RemoveWallPaper(int slot);  // into the bag
void LeaveScene();

}  // namespace Wallpapers
