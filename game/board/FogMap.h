// Which tiles of the board lie under fog. Until fog can be opened, no level has any.
#pragma once

#include "game/board/FogGroupID.h"

class FogMap {
public:
    FogGroupID GetFogGroupId(int x, int y) const { return FogGroupID::NONE; }
    bool FoggedAt(int x, int y) const { return false; }
    bool IsClearAt(int x, int y) const { return true; }
    // An area is being opened; meanwhile the board doesn't react to the finger.
    bool IsFogUnlocking() const { return false; }
    void UpdateFogLimit() {}
};
