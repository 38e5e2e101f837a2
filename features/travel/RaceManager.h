// A race of an island: the player's points against those of others.
#pragma once

#include "engine/host/Log.h"
#include "features/activities/UIActivityEnum.h"

class RaceManager {
public:
    RaceManager() { UNBUILT("races"); }
    bool IsInEventTime() const { return false; }
    UIActivityEnum CurrentEventType = UIActivityEnum::无;  // what counts now
    void AddScore(int score) {}
};
