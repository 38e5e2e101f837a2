// Editing on the home-decoration island: which decoration is taken hold of, and whether it may be put down.
#pragma once

#include "game/core/Singletons.h"

class DrawnObject;

class MarketInputManager : public SingletonMgr<MarketInputManager> {
public:
    bool IsDragMarket = false;
    bool IsCanSetPos = false;
    Ref<DrawnObject> m_CurHaskClickDrawn;
    void ResetErrorDrawn() {}  // one that stands where it may not goes back
};
