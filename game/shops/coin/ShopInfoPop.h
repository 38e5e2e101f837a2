// Tells what a gift box may hold, over whatever is open: a line for each kind of things, ShopPieceItem.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Event.h"

class MatchObjectDefinition;

class ShopInfoPop {
public:
    static void Show(const MatchObjectDefinition& box, Callback<> closed = {}) {
        UNBUILT("what a gift box may hold");
        closed();
    }
};
