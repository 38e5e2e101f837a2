// Keyholes on the board: the object that fits one opens the fog of its group.
#pragma once

#include "engine/host/Log.h"
#include "game/board/FogGroupID.h"

class MatchObjectDefinition;
class MetaCell;

class CloudDungeon {
public:
    static void MakeCellKeyhole(const MetaCell& place, FogGroupID fogGroupId, const MatchObjectDefinition& key) {
        UNBUILT("the keyholes of cloud dungeons");
    }
    static void UnlockCloudDungeon(FogGroupID fogGroupId) { UNBUILT("the keyholes of cloud dungeons"); }
};
