// Fog that a key opens. The map puts the key on its keyhole: there a dark shape of it stands until the player brings
// the real one.
#pragma once

#include <string>

#include "game/board/FogGroupID.h"

class Cell;
class DrawnObject;

class CloudDungeon {
public:
    static bool IsCloudDungeonFogId(FogGroupID group) {
        return group >= FogGroupID::Key_A && group <= FogGroupID::Key_O;
    }
    static bool FitsKeyhole(const DrawnObject& possibleKey, const Cell& keyhole);
    static Cell* FindKeyholeCellForFogId(FogGroupID group);
    // A dark key over each that is locked.
    static void ShowKeyholes();
    // Its keyhole is open.
    static void UnlockCloudDungeon(FogGroupID group);
};
