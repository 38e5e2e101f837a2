// The debug object: switches for building and testing that many features read.
#pragma once

#include "game/core/Singletons.h"

class CheatManager : public Component, public SingleMono<CheatManager> {
    DESCRIBED(CheatManager, Component)
public:
    bool useServerTime = true;              // the server's login time rules the clock
    bool UseEastTime = false;               // the game reads the time of UTC+8
    bool IsOpenDebug = false;               // the game's messages reach the console
    bool isUncheckStandingTimeout = false;  // a long stay in the background is forgiven

    void SetDebugTool();

protected:
    void Created() override;
};
