// The ship at its mooring: it looks like the one that is being loaded, and what it still wants on the board has a mark.
// When another one comes, the last one turns and leaves first.
#pragma once

#include "features/orders/Guest.h"

class Figure;

class Component_MainActivityShip : public Guest {
    DESCRIBED(Component_MainActivityShip, Guest)
public:
    Ref<SceneObject> berth;   // where it floats
    float leavesIn = 1.8f;    // seconds
    Vec3 leavesBy{5, -3, 0};  // and how far

    void SetCurShip(int ship);           // at rest
    void ChengeShip(int ship);           // it arrives, unless it is there already
    static inline bool arrives = false;  // the first one has just come

protected:
    void Look() override;

private:
    void SetShip(bool arriving);
    int shown = 0;
    Ref<SceneObject> look;
};
