// Advertisements. Until they are built, none plays.
#pragma once

class AdManager {
public:
    static bool AdIsPlaying() { return false; }
};
