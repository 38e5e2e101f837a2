// Which tiles of the board lie under fog. Until fog can be opened, no level has any.
#pragma once

#include <memory>

#include "game/board/FogGroupID.h"

struct SaveData_Board;

class FogMap {
public:
    std::shared_ptr<const SaveData_Board> saved;  // whose fog goes back into the next save as it is

    FogGroupID GetFogGroupId(int x, int y) const { return FogGroupID::NONE; }
    bool FoggedAt(int x, int y) const { return false; }
    bool IsClearAt(int x, int y) const { return true; }
    // An area is being opened; meanwhile the board doesn't react to the finger.
    bool IsFogUnlocking() const { return false; }
    void UpdateFogLimit() {}
};
